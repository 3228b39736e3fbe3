import { onHide, onShow } from '@dcloudio/uni-app'
import { onScopeDispose } from 'vue'
import { afterSaves } from './req/saves'

/** Calls `read` whenever the page is shown, once the saves under way have been answered: what it reads then holds them. */
export function onShown(read: () => unknown) {
  let gone = false
  onShow(() => void afterSaves(() => gone || read()))
  onScopeDispose(() => gone = true)
}

/** Calls `back` when somebody is on the page again who had left it for another one; also in a control, for as long as that stands. */
export function onReturn(back: () => unknown) {
  let left = false
  let gone = false
  onHide(() => void (left = true))
  onShow(() => {
    if (left && !gone) void afterSaves(() => gone || back())
    left = false
  })
  onScopeDispose(() => gone = true)
}
