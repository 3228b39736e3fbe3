import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'

const changed = (file: string) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0

/** When something in a folder was changed last. The route table does not count: each build writes it. */
function newest(folder: string) {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter(file => file !== 'pages.json')
  return Math.max(...files.map(file => changed(join(folder, file))))
}

const told = new Set<string>()

/** Says once when the roads are about to walk a build that is older than the code. */
export function tellAge(build: string) {
  if (told.has(build)) return
  told.add(build)
  const made = changed(join(build, 'index.html')) || changed(join(build, 'manifest.json'))
  if (made && made < Math.max(newest('src'), newest('contract'))) console.warn(`${build} is older than the code: build it anew, or the roads walk the old app.`)
}
