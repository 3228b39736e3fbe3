import { onScopeDispose } from 'vue'

/** Lower than this is no keyboard, but a bar of the browser. */
const KEYBOARD = 120

/** Says when the device's keyboard comes and goes. It can go while its field keeps the focus. */
export function useKeyboard(changed: (up: boolean) => void) {
  // #ifdef APP-PLUS
  const follow = ({ height }: { height: number }) => changed(height > 0)
  uni.onKeyboardHeightChange(follow)
  onScopeDispose(() => uni.offKeyboardHeightChange(follow))
  // #endif

  // #ifdef H5
  const view = window.visualViewport
  let whole = view?.height ?? 0
  const measure = () => {
    const height = view?.height ?? 0
    whole = Math.max(whole, height)
    changed(height < whole - KEYBOARD)
  }
  view?.addEventListener('resize', measure)
  onScopeDispose(() => view?.removeEventListener('resize', measure))
  // #endif
}
