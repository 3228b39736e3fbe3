import { spawn } from 'node:child_process'
import './packages.mjs'
import { needChromium } from './chromium.mjs'

/** Runs one tool; its words are shown whole when it fails, and live when it is the last one running. */
function run(title, [command, ...args], { live = false } = {}) {
  const started = Date.now()
  return new Promise((resolve) => {
    const tool = spawn(command, args, { stdio: live ? 'inherit' : 'pipe', shell: process.platform === 'win32' })
    let said = ''
    for (const stream of [tool.stdout, tool.stderr]) stream?.on('data', chunk => said += chunk)
    tool.on('exit', (code) => {
      console.log(`${code === 0 ? '✓' : '✗'} ${title} (${Math.round((Date.now() - started) / 1000)} s)`)
      if (code !== 0) console.log(said)
      resolve(code === 0)
    })
  })
}

needChromium()

console.log('Checking lint, types and rules, and building the browser app and the phone package …')
const checks = await Promise.all([
  run('lint', ['npx', 'eslint', '.']),
  run('types', ['npx', 'vue-tsc', '--noEmit']),
  run('rules', ['npx', 'vitest', 'run']),
  run('browser app and phone package', ['npm', 'run', 'build:tests']),
])

if (!checks.every(Boolean)) process.exit(1)
console.log('Walking the roads through the app …')
process.exit(await run('roads', ['npx', 'playwright', 'test', ...process.argv.slice(2)], { live: true }) ? 0 : 1)
