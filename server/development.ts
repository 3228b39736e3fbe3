import { getRequestListener } from '@hono/node-server'
import type { Plugin } from 'vite'
import { createServer } from './app'

/** Changing the server's code starts it anew; who was logged in stays so. */
const kept = globalThis as { standInLogins?: Map<string, number> }

/** The server stand-in inside the development server: one process, one address. */
export function serverStandIn(): Plugin {
  return {
    name: 'server-stand-in',
    apply: 'serve',
    configureServer(development) {
      const { fetch, world } = createServer()
      world.logins = kept.standInLogins ??= world.logins
      const answer = getRequestListener(fetch, { overrideGlobalObjects: false })
      development.middlewares.use((request, response, next) => {
        if (/^\/(api|index\.php|uploads|operator|H5)\b/.test(request.url ?? '')) void answer(request, response)
        else next()
      })
    },
  }
}
