import { createSSRApp } from 'vue'
import App from './App.vue'
import { anyWritten, closeLayer, holdsBack } from '@/common/layers'
import { pictureFrame } from '@/common/lostPictures'
import { decoded, relaunch, toOpenAgain } from '@/common/routes'
import { guardBack, onTyped } from '@/platform/history'
import { keepApart } from '@/platform/webview'

export function createApp() {
  keepApart()
  guardBack(holdsBack, anyWritten, closeLayer)
  onTyped(url => relaunch(toOpenAgain(url)))
  const app = createSSRApp(App)
  Object.assign(app.config.globalProperties, pictureFrame)
  // #ifdef APP-PLUS
  // a phone hands a page its query as it stands in the address, a browser decodes it
  app.mixin({
    beforeCreate() {
      const query = this.$attrs.__pageQuery as Record<string, string> | undefined
      for (const key in query) query[key] = decoded(query[key])
    },
  })
  // #endif
  return { app }
}
