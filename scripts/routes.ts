import type { Plugin } from 'vite'

const DEFINED = /const (\w+)Loader = \(\)=>import\('([^']+)'\).*\nconst \1 = defineAsyncComponent.*\n?/g
const OPENED = /component:\{setup\(\)\{.*renderPage\((\w+),query\)\}\},\s*loader: \1Loader,/g

const PAGE = `
function page(read){
  const loader = () => read().then(file => setupPage(file.default || file))
  const shown = defineAsyncComponent(extend({loader}, AsyncComponentOptions))
  return {loader, component: {setup(){
    const app = getApp()
    const query = app && app.$route && app.$route.query || {}
    return () => renderPage(shown, query)
  }}}
}
`

/** The framework writes the same code for each route of the browser app, and every first load carries them all: here they share it. */
export function sharedRoutes(): Plugin {
  return {
    name: 'shared-routes',
    // each route names its files, too
    outputOptions: options => process.env.UNI_PLATFORM === 'h5'
      ? { ...options, chunkFileNames: 'assets/[hash:8].js', assetFileNames: 'assets/[hash:8][extname]' }
      : options,
    transform(code) {
      if (!code.includes('.__uniRoutes=[')) return undefined
      const files = new Map<string, string>()
      const shared = code
        .replace(DEFINED, (_, name, file) => (files.set(name, file), ''))
        .replace(OPENED, (_, name) => `...page(()=>import('${files.get(name)}')),`)
      if (!files.size || /\w+Loader\b/.test(shared)) {
        throw new Error('The framework writes its routes in another way now. The app works without `sharedRoutes()` in vite.config.ts; its first load is then about 11 KB heavier.')
      }
      return { code: shared + PAGE, map: null }
    },
  }
}
