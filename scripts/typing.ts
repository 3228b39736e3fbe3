import { readFile } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'
import { transformWithEsbuild, type Plugin } from 'vite'

/** Fields understand what people type and paste, and stay in sight meanwhile, in a browser and in the pages of a phone: `typedText.js` says what. */
export function typing(target: string[]): Plugin {
  const file = fileURLToPath(new URL('typedText.js', import.meta.url))
  const script = async () => (await transformWithEsbuild(await readFile(file, 'utf8'), file, { minify: true, sourcemap: false, target })).code
  return {
    name: 'typing',
    transformIndexHtml: async () => [{ tag: 'script', children: await script() }],
    generateBundle: {
      order: 'post',
      async handler(_, files) {
        const page = files['__uniappview.html']
        if (page?.type === 'asset') page.source = String(page.source).replace('<head>', `<head><script>${await script()}</script>`)
      },
    },
  }
}
