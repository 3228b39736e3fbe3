import { existsSync } from 'node:fs'
import { isAbsolute, relative } from 'node:path'
import type { Plugin } from 'vite'

const isOurs = (file: string) => !relative(process.cwd(), file).startsWith('..')

/** No page asks for these: with a `#` in it an address leads out of the project, and the others hold what is the developer's own. */
function isPrivate(address: string) {
  try {
    return /#|\/\.(git|env)/i.test(decodeURIComponent(address))
  }
  catch {
    return true
  }
}

/** The development server hands out the project's files and no others. The framework lifts this limit, and `?raw` goes around it. */
export function ownFiles(): Plugin {
  return {
    name: 'own-files',
    apply: 'serve',
    config: { order: 'post', handler: () => ({ server: { fs: { strict: true } } }) },
    configureServer({ middlewares }) {
      middlewares.use((request, response, next) => {
        if (!isPrivate(request.url ?? '')) return next()
        response.statusCode = 403
        response.end()
      })
    },
    load: {
      order: 'pre',
      handler(id) {
        const file = id.replace(/[?#].*/s, '')
        if (isAbsolute(file) && !isOurs(file) && existsSync(file)) throw new Error('No file of this project.')
      },
    },
  }
}
