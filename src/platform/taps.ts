import { openedPage } from './pages'

/**
 * So long, in ms, what has just come up under a finger takes no tap: it may be the second half of a double one, and
 * was meant for what stood there before. The styles call it `$double-tap`, and see to it for whatever has a role; the
 * build gives one to all that can be tapped.
 *
 * What folds, is ticked or switched says how it stands (`aria-expanded`, `aria-checked`, `aria-pressed`) and rests when
 * that changes. Steppers and the keys of a keypad do not, so each tap on them counts. A control that lies over something
 * else to tap stands in an element with `role="none"`: that never rests, and the second tap ends there.
 */
export const DOUBLE_TAP = 350

/** For a save that is answered at once, where the next tap on the same spot does something again: the other half of a double one is over then. */
export const tapped = () => new Promise(resolve => setTimeout(resolve, DOUBLE_TAP))

/** What is drawn anew rests by its styles. This is for what a layer, a dialog or another page has uncovered. */
export function rest() {
  // #ifdef H5
  document.body.classList.toggle('uncovered')
  // #endif
  // #ifdef APP-PLUS
  const page = openedPage() as unknown as { $getAppWebview: () => PlusWebviewWebviewObject } | undefined
  page?.$getAppWebview().evalJS(`document.body.classList.toggle('uncovered')`)
  // #endif
}

let left = 0

/** A page was left: a phone's own tab bar may have come up. */
export function leavePage() {
  left = Date.now()
  rest()
}

/** Whether the tab bar takes a tap. A browser's rests by the styles. */
export function barRests() {
  // #ifdef APP-PLUS
  return Date.now() - left < DOUBLE_TAP
  // #endif
  // #ifndef APP-PLUS
  return false
  // #endif
}
