import { fileURLToPath } from 'node:url'
import { defineConfig, type Plugin } from 'vitest/config'
import { contractShapes } from './scripts/shapes'

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** Keeps what the app's build keeps for one platform of `#ifdef` and `#ifndef`. */
function platform(name: 'H5' | 'APP-PLUS'): Plugin {
  const block = /\/\/ #(ifdef|ifndef) (.+)\n([\s\S]*?)\/\/ #endif/g
  return {
    name: 'platform',
    enforce: 'pre',
    transform: (code, id) => id.includes('/src/')
      ? code.replace(block, (_, kind, names, body) => names.split(/\s*\|\|\s*/).includes(name) === (kind === 'ifdef') ? body : '')
      : undefined,
  }
}

// The rules know the stand-in alone, whatever is set for a release: in this folder lies no `.env`.
const envDir = 'tests'
for (const name in process.env) if (name.startsWith('VITE_')) delete process.env[name]

function project(name: string, forPlatform: Parameters<typeof platform>[0], include: string[], exclude: string[] = []) {
  return {
    envDir,
    plugins: [platform(forPlatform), contractShapes()],
    resolve: { alias: { '@contract': at('contract'), '@': at('src') } },
    // a busy machine takes its time
    test: { name, include, exclude, setupFiles: ['tests/runtime.ts'], testTimeout: 180_000 },
  }
}

/** Rules run as in a browser; what only a phone does is tested in `*.phone.test.ts`. */
export default defineConfig({
  envDir,
  test: {
    projects: [
      project('browser', 'H5', ['{src,server}/**/*.test.ts'], ['**/*.phone.test.ts']),
      project('phone', 'APP-PLUS', ['src/**/*.phone.test.ts']),
    ],
  },
})
