import { readFileSync } from 'node:fs'
import { dirname, join, resolve } from 'node:path'
import { parse } from 'vue/compiler-sfc'

const source = resolve('src')
const placeOf = (path, from) => path.startsWith('@/') ? join(source, path.slice(2)) : join(dirname(from), path)
const controlsOf = text => [...text.matchAll(/^import (\w+) from '([^']+\.vue)'/gm)].map(([, name, path]) => ({ name, path }))
const tagOf = name => name.replace(/\B[A-Z]/g, letter => `-${letter}`).toLowerCase()

/** Classes of what a control's template begins with, and of what that control begins with in turn. */
function outermost(file) {
  const text = readFileSync(file, 'utf8')
  const elements = parse(text).descriptor.template?.ast.children.filter(({ type }) => type === 1) ?? []
  return elements.flatMap(({ tag, props }) => {
    const within = controlsOf(text).find(({ name }) => tagOf(name) === tag)
    const classes = props.filter(({ name, arg }) => name === 'class' || arg?.content === 'class').flatMap(({ value, exp }) => value?.content.split(' ') ?? exp?.content.match(/[\w-]+(?='|:)/g) ?? [])
    return [...classes, ...within ? outermost(placeOf(within.path, file)) : []]
  })
}

/** A style reaches the outermost element of a control that its file holds: the two never share a name. */
export default {
  create: ({ filename, sourceCode: { text }, report }) => ({
    Program(node) {
      const styles = text.slice(text.indexOf('<style'))
      for (const { name, path } of controlsOf(text)) {
        const shared = outermost(placeOf(path, filename)).filter(own => new RegExp(`(?<!:deep\\()\\.${own}(?![\\w-])`).test(styles))
        if (shared.length) report({ node, message: `.${shared.join(', .')} also styles what \`${name}\` begins with: give it another name.` })
      }
    },
  }),
}
