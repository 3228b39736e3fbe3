import { fileURLToPath } from 'node:url'
import uniModule from '@dcloudio/vite-plugin-uni'
import uniPages, { PageContext } from '@uni-helper/vite-plugin-uni-pages'
import { createCompoundExpression, createSimpleExpression, type NodeTransform } from '@vue/compiler-core'
import { defineConfig, loadEnv } from 'vite'
import { phoneConsent } from './scripts/consent'
import { steadyMessages } from './scripts/messages'
import { ownAddresses } from './scripts/ownAddresses'
import { ownFiles } from './scripts/ownFiles'
import { sharedRoutes } from './scripts/routes'
import { contractShapes } from './scripts/shapes'
import { typing } from './scripts/typing'
import { serverStandIn } from './server/development'

// the plugin is a CommonJS module
const uni = (uniModule as unknown as { default?: typeof uniModule }).default ?? uniModule

const routes = {
  dts: false,
  homePage: 'pages/index/privacy',
  exclude: ['**/parts/**'],
  subPackages: ['src/pagesA', 'src/pagesB', 'src/pagesC'],
}

/** Browsers and web views from 2020 on, which many phones still have: the build puts younger language into their words. */
const OLDEST = ['chrome78', 'safari13']

/** A text field ends where its page says so, and not at the framework's 140 characters. */
const endless: NodeTransform = (node) => {
  if (!('tag' in node) || !['input', 'textarea'].includes(node.tag)) return
  const { loc, props } = node
  const names = props.map(prop => 'arg' in prop ? prop.arg?.loc.source : prop.name)
  if (!names.includes('maxlength')) props.push({ type: 6, name: 'maxlength', nameLoc: loc, value: { type: 2, content: '-1', loc }, loc })
}

/** Whatever can be tapped has a role: the styles keep it from the second half of a double tap. */
const tappable: NodeTransform = (node) => {
  if (!('tag' in node) || !['view', 'text', 'image', 'img'].includes(node.tag)) return
  const { loc, props } = node
  const taps = props.some(prop => prop.type === 7 && prop.name === 'on' && prop.exp && prop.arg?.loc.source === 'click')
  const named = props.some(prop => (prop.type === 7 ? prop.arg?.loc.source : prop.name) === 'role')
  if (taps && !named) props.push({ type: 6, name: 'role', nameLoc: loc, value: { type: 2, content: 'generic', loc }, loc })
}

/** A picture that did not arrive leaves a quiet place until another try brings it (`lostPictures`). */
const patient: NodeTransform = (node) => {
  if (!('tag' in node) || !['image', 'img'].includes(node.tag)) return
  const { loc, props } = node
  for (const prop of props) {
    if (prop.type !== 7 || prop.name !== 'bind' || prop.arg?.loc.source !== 'src' || !prop.exp) continue
    const address = prop.exp.loc.source
    prop.exp = createCompoundExpression([createSimpleExpression('_ctx.$arrives', false, loc), '(', prop.exp, ')'], prop.exp.loc)
    props.push({ type: 7, name: 'on', arg: createSimpleExpression('error', true, loc), exp: createSimpleExpression(`$isLost(${address})`, false, loc), modifiers: [], loc })
    return
  }
}

/** The tests' builds read no settings of a release: here lies no `.env`. */
const envDir = process.env.FOR_TESTS ? 'tests' : process.cwd()

export default defineConfig(async ({ mode }) => {
  const given = loadEnv(mode, envDir)
  if (process.env.UNI_PLATFORM === 'app' && !given.VITE_SERVER) {
    console.error('A phone package needs the address of its server: VITE_SERVER=https://… npm run build:app')
    process.exit(1)
  }
  // the app's plugin reads the route table as soon as it starts: in a fresh clone there is none yet
  await new PageContext(routes).updatePagesJSON()
  return {
    envDir,
    // props keep reacting when a control takes them apart
    plugins: [uniPages(routes), uni({ vueOptions: { script: { propsDestructure: true }, template: { compilerOptions: { nodeTransforms: [endless, tappable, patient] } } } }), contractShapes(), phoneConsent(given), ownAddresses(given), sharedRoutes(), steadyMessages(), typing(OLDEST), serverStandIn(), ownFiles()],
    resolve: {
      alias: { '@contract': fileURLToPath(new URL('contract', import.meta.url)) },
    },
    // The first load names every file of the app: what is tiny travels with what needs it. What the framework draws itself
    // lies in one file that every page waits for. So `film` plays videos, `selectSheet` offers choices and `previewPictures`
    // shows pictures, in place of its `video`, `picker`, action sheet and preview.
    build: { target: OLDEST, rollupOptions: { output: { experimentalMinChunkSize: 6000 } } },
    // found on the first visit to a page that needs one, each of these would load the app anew
    optimizeDeps: { include: ['@noble/ciphers/aes', '@vant/area-data', 'big.js', 'gcoord', 'tyme4ts', 'xss'] },
    // the stand-in's own answers say that a phone package may read them; the project's files are for nobody else
    server: { port: Number(process.env.PORT) || 5173, strictPort: true, host: !!process.env.LAN, cors: false },
  }
})
