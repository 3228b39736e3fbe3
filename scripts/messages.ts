import type { Plugin } from 'vite'

const MESSAGE = /"name": "uni-fade"(?=\s*\}, \{\s*default: \(\) => \[withDirectives\(createVNode\("uni-toast")/

/**
 * A browser's messages and covers come and go at once. While one fades, the framework counts on the next frame: on a busy
 * device it missed what happened meanwhile, and a cover stayed for ever.
 */
export function steadyMessages(): Plugin {
  return {
    name: 'steady-messages',
    transform(code) {
      if (!code.includes('createVNode("uni-toast"')) return undefined
      const steady = code.replace(MESSAGE, '"css": false')
      if (steady === code) {
        throw new Error('The framework writes its messages in another way now. The app works without `steadyMessages()` in vite.config.ts; on a busy device, a browser may then keep a message or cover on the screen.')
      }
      return { code: steady, map: null }
    },
  }
}
