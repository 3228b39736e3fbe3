import { spawn, spawnSync } from 'node:child_process'
import { createServer } from 'node:net'
import './packages.mjs'

const port = Number(process.env.PORT) || 5173

const ACCOUNTS = ` and log in:

  13800138000  boss of several stores     13800138001  store manager
  13800138002  employee                   13900139000  boss of another merchant
  13800138009  boss, store in review      13800138008  boss without a store
  password Abc123, SMS code ${process.env.SMS_CODE || '123456'}, payment password 123456

What you enter lasts until this stops, or until the code in server/ changes.`

const realServer = server => `.

The app talks to ${server}, as VITE_SERVER says, and not to the stand-in: what you do there is real.`

function portTaken() {
  return new Promise((resolve) => {
    const probe = createServer()
    probe.once('error', () => resolve(true))
    probe.listen(port, () => probe.close(() => resolve(false)))
  })
}

if (await portTaken()) {
  console.error(`Port ${port} is taken: stop what runs there, or choose another one with PORT=${port + 1} npm start.`)
  process.exit(1)
}

console.log('Starting the app with its server …')
const { loadEnv } = await import('vite')
const { VITE_SERVER: server } = loadEnv('development', process.cwd())
const app = spawn(process.execPath, ['node_modules/@dcloudio/vite-plugin-uni/bin/uni.js', '-p', 'h5'], {
  env: { ...process.env, PORT: String(port) },
  stdio: ['inherit', 'pipe', 'inherit'],
})

let ready = false
let ending = false
app.stdout.on('data', (chunk) => {
  const text = String(chunk)
  if (ready && !ending) process.stdout.write(text)
  if (ready || !text.includes('ready in')) return
  ready = true
  console.log(`\nOpen http://localhost:${port} (best as a phone: 375 px wide)${server ? realServer(server) : ACCOUNTS}\n`)
})
app.on('exit', code => process.exit(code ?? 0))
function end(signal) {
  ending = true
  app.kill(signal)
}
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, end)
// not every signal that ends npm reaches this
if (process.env.npm_lifecycle_event && process.platform !== 'win32') {
  const npm = npmAbove()
  setInterval(() => isAlive(npm) || end('SIGTERM'), 1000).unref()
}

/** npm, or the shell between it and this, which outlives it. */
function npmAbove() {
  const shell = spawnSync('ps', ['-o', 'ppid=,args=', '-p', String(process.ppid)], { encoding: 'utf8' }).stdout ?? ''
  return shell.includes('start.mjs') ? parseInt(shell) : process.ppid
}

function isAlive(pid) {
  try {
    return process.kill(pid, 0)
  }
  catch {
    return false
  }
}
