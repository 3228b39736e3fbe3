import { onHide, onShow } from '@dcloudio/uni-app'
import { onScopeDispose } from 'vue'
import { afterSaves } from './req/saves'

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
