import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'

const changed = (file: string) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0

/** When something in a folder was changed last. The route table does not count: each build writes it. */
function newest(folder: string) {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter(file => file !== 'pages.json')
  return Math.max(...files.map(file => changed(join(folder, file))))
}

const told = new Set<string>()

/** Roads walk a build of their own. Says once when it is older than the code. */
export function needBuild(name: 'browser' | 'phone') {
  const build = `dist/tests/${name}`
  const made = changed(join(build, 'index.html')) || changed(join(build, 'manifest.json'))
  if (!made) throw new Error(`There is no ${build} to walk through: npm run build:tests ${name}`)
  if (told.has(name)) return
  told.add(name)
  if (made < Math.max(newest('src'), newest('contract'))) console.warn(`${build} is older than the code. Without \`npm run build:tests ${name}\` the roads walk the old app.`)
}
