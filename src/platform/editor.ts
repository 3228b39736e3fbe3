import type { ComponentPublicInstance } from 'vue'

// #ifdef H5
// the phone package carries these files; a browser would fetch them from their makers' address
import quill from '@dcloudio/uni-app-vite/lib/template/__uniappquill.js?url'
import imageResize from '@dcloudio/uni-app-vite/lib/template/__uniappquillimageresize.js?url'

function run(src: string) {
  return new Promise((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), { src, onload: resolve, onerror: reject })
    document.body.appendChild(script)
  })
}

/** Texts of a store hold no program code that would want its colours. */
const hljs = { highlightAuto: (value: string) => ({ value: value.replace(/[<&]/g, letter => `&#${letter.charCodeAt(0)};`) }) }
// #endif

/** Brings what the platform's text editor is made of. Completes with whether it can be shown. */
export async function editorReady() {
  // #ifdef H5
  // the editor looks for it while it loads
  Object.assign(window, { hljs })
  try {
    if (!('Quill' in window)) await run(quill)
    if (!('ImageResize' in window)) await run(imageResize)
  }
  catch {
    return false
  }
  // #endif
  return true
}

// #ifdef H5
interface Engine { history: { clear: () => void } }
// #endif

/** "Undo" leads back to the text that stands in a page's editors now, and no further. */
export function beginHistory(control: ComponentPublicInstance | null | undefined) {
  // #ifdef H5
  for (const { __quill } of document.querySelectorAll<HTMLElement & { __quill?: Engine }>('.ql-container')) __quill?.history.clear()
  // #endif
  // #ifdef APP-PLUS
  const page = control?.$root as unknown as { $getAppWebview: () => PlusWebviewWebviewObject } | undefined
  page?.$getAppWebview().evalJS(`document.querySelectorAll('.ql-container').forEach(one => one.__quill && one.__quill.history.clear())`)
  // #endif
  void control
}
