import type { ComponentPublicInstance } from 'vue'

/** So far below the screen a control counts as seen, in px: what it calls for is there in time. */
const AHEAD = 300

/** Calls `seen` when a part of a control comes near the screen, and at once when it is there already. Returns how to stop. */
export function whenSeen(control: ComponentPublicInstance, selector: string, seen: () => void, reach = { top: 0, bottom: AHEAD }): () => void {
  // #ifdef H5
  // while the browser is busy, coming and going arrive together
  const watcher = new IntersectionObserver(changes => changes.some(({ isIntersecting }) => isIntersecting) && seen(), { rootMargin: `${reach.top}px 0px ${reach.bottom}px` })
  const root: Element = control.$el
  const part = root.matches(selector) ? root : root.querySelector(selector)
  if (part) watcher.observe(part)
  return () => watcher.disconnect()
  // #endif
  // #ifndef H5
  const observer = uni.createIntersectionObserver(control).relativeToViewport(reach)
  // what only touches the edge counts: nothing more is said when it comes further in
  observer.observe(selector, ({ boundingClientRect: part, relativeRect: sight }) => void (part.right > part.left && part.top <= sight.bottom && part.bottom >= sight.top && seen()))
  return () => observer.disconnect()
  // #endif
}

/** Whoever has scrolled past a control of the page stands at it again. */
export function backTo(selector: string) {
  uni.createSelectorQuery().select(selector).boundingClientRect((place) => {
    if (!Array.isArray(place) && Number(place?.top) < 0) void uni.pageScrollTo({ selector, duration: 0 })
  }).exec()
}

/** Asks the page on which a control stands: the one on top has no answer for it. */
export function queryIn(control: ComponentPublicInstance | null | undefined) {
  // the framework's types leave out the page
  const queryOn = uni.createSelectorQuery as (page?: ComponentPublicInstance | null) => UniApp.SelectorQuery
  return queryOn(control?.$root).in(control)
}

/** Where a part of a control is drawn, in px from the top left of the screen. */
export function placeOf(control: ComponentPublicInstance | null | undefined, selector: string) {
  return new Promise<{ left: number, top: number, width: number, height: number }>((resolve) => {
    queryIn(control).select(selector).boundingClientRect((place) => {
      const { left = 0, top = 0, width = 0, height = 0 } = (Array.isArray(place) ? place[0] : place) ?? {}
      resolve({ left, top, width, height })
    }).exec()
  })
}

/** Where the parts of a control that a selector finds are drawn, in their order. */
export function placesOf(control: ComponentPublicInstance | null | undefined, selector: string) {
  return new Promise<{ top: number, height: number }[]>((resolve) => {
    queryIn(control).selectAll(selector).boundingClientRect((places) => {
      resolve([places ?? []].flat().map(({ top = 0, height = 0 }) => ({ top, height })))
    }).exec()
  })
}

/** How far the page was scrolled, in px. */
export function pageScroll() {
  return new Promise<number>((resolve) => {
    uni.createSelectorQuery().selectViewport().scrollOffset(place => resolve((Array.isArray(place) ? place[0] : place)?.scrollTop ?? 0)).exec()
  })
}
