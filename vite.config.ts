import { fileURLToPath } from 'node:url'
import uniModule from '@dcloudio/vite-plugin-uni'
import uniPages, { PageContext } from '@uni-helper/vite-plugin-uni-pages'
import { defineConfig } from 'vite'
import { serverStandIn } from './server/development'

// the plugin is a CommonJS module
const uni = (uniModule as unknown as { default?: typeof uniModule }).default ?? uniModule

const routes = {
  dts: false,
  homePage: 'pages/index/privacy',
  exclude: ['**/parts/**'],
  subPackages: ['src/pagesA', 'src/pagesB', 'src/pagesC'],
}

export default defineConfig(async () => {
  // the app's plugin reads the route table as soon as it starts: in a fresh clone there is none yet
  await new PageContext(routes).updatePagesJSON()
  return {
    // props keep reacting when a control takes them apart
    plugins: [uniPages(routes), uni({ vueOptions: { script: { propsDestructure: true } } }), serverStandIn()],
    resolve: {
      alias: { '@contract': fileURLToPath(new URL('contract', import.meta.url)) },
    },
    // the first load names every file of the app: what is tiny travels with what needs it
    build: { rollupOptions: { output: { experimentalMinChunkSize: 6000 } } },
    server: { port: Number(process.env.PORT) || 5173, strictPort: true, host: true },
  }
})
