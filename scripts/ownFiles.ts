import { existsSync } from 'node:fs'
import { isAbsolute, relative } from 'node:path'
import type { Plugin } from 'vite'

const isOurs = (file: string) => !relative(process.cwd(), file).startsWith('..')

/** The development server hands out the project's files and no others. The framework lifts this limit, and `?raw` goes around it. */
export function ownFiles(): Plugin {
  return {
    name: 'own-files',
    apply: 'serve',
    config: { order: 'post', handler: () => ({ server: { fs: { strict: true } } }) },
    load: {
      order: 'pre',
      handler(id) {
        const file = id.replace(/[?#].*/s, '')
        if (isAbsolute(file) && !isOurs(file) && existsSync(file)) throw new Error('No file of this project.')
      },
    },
  }
}
