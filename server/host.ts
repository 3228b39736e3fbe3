import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono, type MiddlewareHandler } from 'hono'
import { createServer } from './app'
import type { Settings } from './settings'

const browserApp = serveStatic({ root: 'dist/tests/browser' })

/** A built app and its server at one address, on a free port unless one is named. */
export async function host(port = 0, built: MiddlewareHandler = browserApp, settings?: Settings) {
  const { fetch, world } = createServer(undefined, settings)
  const app = new Hono()
    .use('*', built)
    .all('*', context => fetch(context.req.raw))
  const server = await new Promise<ReturnType<typeof serve>>((resolve) => {
    const starting = serve({ fetch: app.fetch, port, hostname: '127.0.0.1' }, () => resolve(starting))
  })
  return {
    world,
    origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    close: () => new Promise(resolve => server.close(resolve)),
  }
}
