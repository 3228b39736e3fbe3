import { spawn } from 'node:child_process'
import { needChromium } from './chromium.mjs'
import { needPackages } from './packages.mjs'

/** Runs one tool; its words are shown whole when it fails, and live when it is the last one running. */
function run(title, args, { live = false, env = {} } = {}) {
  const started = Date.now()
  return new Promise((resolve) => {
    const tool = spawn('npx', ['--no-install', ...args], { stdio: live ? 'inherit' : 'pipe', shell: process.platform === 'win32', env: { ...process.env, ...env } })
    let said = ''
    for (const stream of [tool.stdout, tool.stderr]) stream?.on('data', chunk => said += chunk)
    tool.on('exit', (code) => {
      console.log(`${code === 0 ? '✓' : '✗'} ${title} (${Math.round((Date.now() - started) / 1000)} s)`)
      if (code !== 0) console.log(said)
      resolve(code === 0)
    })
  })
}

needPackages()
needChromium()

/** Both builds write the route table: one follows the other. */
async function buildApps() {
  return await run('browser app', ['uni', 'build', '-p', 'h5'])
    // every test puts its own server in the place of this one
    && run('phone package', ['uni', 'build', '-p', 'app', '--outDir', 'dist/phone'], { env: { VITE_SERVER: 'http://phone.test' } })
}

console.log('Checking lint, types and rules, and building the browser app and the phone package …')
const checks = await Promise.all([
  run('lint', ['eslint', '.']),
  run('types', ['vue-tsc', '--noEmit']),
  run('rules', ['vitest', 'run']),
  buildApps(),
])

if (!checks.every(Boolean)) process.exit(1)
console.log('Walking the roads through the app …')
process.exit(await run('roads', ['playwright', 'test', ...process.argv.slice(2)], { live: true }) ? 0 : 1)
