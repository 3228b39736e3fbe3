import './packages.mjs'
import { spawnSync } from 'node:child_process'

/** The builds that the roads walk through, in `dist/tests/`. Every test puts its own server in the place of the phone's. */
const BUILDS = {
  browser: { platform: 'h5' },
  phone: { platform: 'app', server: 'http://phone.test' },
}

// they know the stand-in alone, whatever is set for a release
const free = Object.fromEntries(Object.entries(process.env).filter(([name]) => !name.startsWith('VITE_')))

const named = process.argv.slice(2)
// both write the route table: one follows the other
for (const name of named.length ? named : Object.keys(BUILDS)) {
  const { platform, server = '' } = BUILDS[name]
  const { status } = spawnSync(process.execPath, ['node_modules/@dcloudio/vite-plugin-uni/bin/uni.js', 'build', '-p', platform, '--outDir', `dist/tests/${name}`], {
    stdio: 'inherit',
    env: { ...free, FOR_TESTS: '1', VITE_SERVER: server },
  })
  if (status !== 0) process.exit(1)
}
