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
      if (steady === code) throw new Error('the framework writes its messages in another way now')
      return { code: steady, map: null }
    },
  }
}
