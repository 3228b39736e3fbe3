import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'

const MARK = 'node_modules/.installed-lock'

const [major] = process.versions.node.split('.').map(Number)
if (major < 20) {
  console.error(`This needs Node 20 or newer; here is ${process.version}.`)
  process.exit(1)
}
// whatever starts with this has exactly the packages of the lock file
const lock = readFileSync('package-lock.json', 'utf8')
if (!existsSync(MARK) || readFileSync(MARK, 'utf8') !== lock) {
  console.log('Installing packages, about half a minute the first time …')
  const { status } = spawnSync('npm', ['ci', '--no-progress', '--loglevel=error'], { stdio: 'inherit', shell: process.platform === 'win32' })
  if (status !== 0) {
    console.error('The packages could not be installed: see above.')
    process.exit(1)
  }
  writeFileSync(MARK, lock)
}
