import { ref } from 'vue'
import { useTimers } from '@/common/timers'
import { useTouch } from '@/common/touches'

/** Further than this the page behind counts as open. */
const OPENED = 100
/** So far up closes it again. */
const CLOSING = -40
/** How long the layer moves on by itself, in ms. */
const SETTLING = 300

/**
 * The home's front layer, drawn down to uncover the stores' scores. `uncovered` is called when it has come to rest
 * below the screen: what costs time waits until no finger is on it.
 */
export function useDrag(uncovered: () => void) {
  const { after } = useTimers()
  const pageHeight = ref(0)
  const headerPosition = ref<'fixed' | 'absolute'>('absolute')
  /** The finger is on the layer: it follows at once, without a transition. */
  const dragging = ref(false)
  const navHeight = uni.getSystemInfoSync().windowHeight
  const { begin: beginTouch, way } = useTouch()
  let scrollNum = 0
  /** A finger that scrolls the page up to its top does not go on to move the layer. */
  let fromTop = false

  /** The browser's own scrolling would take the finger away. */
  function move(event: TouchEvent, to: number) {
    event.preventDefault?.()
    dragging.value = true
    headerPosition.value = 'absolute'
    pageHeight.value = to
  }

  function touchStart(event: TouchEvent) {
    beginTouch(event)
    fromTop = scrollNum < 2
  }

  function touchMove(event: TouchEvent) {
    const { y: d, sideways } = way(event)
    // rows and strips inside it are drawn sideways
    if (sideways !== false || !fromTop || scrollNum >= 2) return
    if (d > 0 && pageHeight.value < navHeight) move(event, d / 2)
    else if (pageHeight.value > OPENED && d < 0) move(event, navHeight + d / 2)
    else if (pageHeight.value < OPENED && d < 0) headerPosition.value = 'fixed'
  }

  function touchEnd(event: TouchEvent) {
    const { y: d } = way(event)
    dragging.value = false
    const open = pageHeight.value > OPENED && d >= CLOSING
    pageHeight.value = open ? navHeight : 0
    if (open) after(SETTLING, uncovered)
  }

  function backHome() {
    pageHeight.value = 0
  }

  function scrolled(scrollTop: number) {
    scrollNum = scrollTop
    if (scrollTop >= 2) headerPosition.value = 'fixed'
  }

  return { pageHeight, headerPosition, dragging, navHeight, touchStart, touchMove, touchEnd, backHome, scrolled }
}
