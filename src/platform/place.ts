import type { ComponentPublicInstance } from 'vue'

/** So far below the screen a control counts as seen, in px: what it calls for is there in time. */
const AHEAD = 300

/** Calls `seen` when a control comes near the screen, and at once when it is there already. Returns how to stop. */
export function whenSeen(control: ComponentPublicInstance, selector: string, seen: () => void): () => void {
  // #ifdef H5
  // while the browser is busy, coming and going arrive together
  const watcher = new IntersectionObserver(changes => changes.some(({ isIntersecting }) => isIntersecting) && seen(), { rootMargin: `0px 0px ${AHEAD}px` })
  watcher.observe(control.$el)
  return () => watcher.disconnect()
  // #endif
  // #ifndef H5
  const observer = uni.createIntersectionObserver(control).relativeToViewport({ bottom: AHEAD })
  observer.observe(selector, ({ intersectionRatio }) => void (intersectionRatio > 0 && seen()))
  return () => observer.disconnect()
  // #endif
}

/** So far from the screen a control still counts as near, in px: a quick finger does not get there first. */
const NEAR = 1500

/** Says whether a control is near the screen, and how high it is, whenever that changes. Returns how to stop. */
export function watchNear(control: ComponentPublicInstance, selector: string, change: (near: boolean, height: number) => void): () => void {
  // #ifdef H5
  const watcher = new IntersectionObserver((changes) => {
    const { isIntersecting, boundingClientRect: { height } } = changes[changes.length - 1]
    // a page under another one has no height
    if (height) change(isIntersecting, height)
  }, { rootMargin: `${NEAR}px 0px` })
  watcher.observe(control.$el)
  return () => watcher.disconnect()
  // #endif
  // #ifndef H5
  const observer = uni.createIntersectionObserver(control).relativeToViewport({ top: NEAR, bottom: NEAR })
  observer.observe(selector, ({ boundingClientRect: { top, bottom }, relativeRect }) => {
    if (bottom > top) change(bottom >= relativeRect.top && top <= relativeRect.bottom, bottom - top)
  })
  return () => observer.disconnect()
  // #endif
}

/** Whoever has scrolled past a control of the page stands at it again. */
export function backTo(selector: string) {
  uni.createSelectorQuery().select(selector).boundingClientRect((place) => {
    if (!Array.isArray(place) && Number(place?.top) < 0) void uni.pageScrollTo({ selector, duration: 0 })
  }).exec()
}

/** Where a part of a control is drawn, in px from the top left of the screen. */
export function placeOf(control: ComponentPublicInstance | null | undefined, selector: string) {
  return new Promise<{ left: number, top: number, width: number, height: number }>((resolve) => {
    uni.createSelectorQuery().in(control).select(selector).boundingClientRect((place) => {
      const { left = 0, top = 0, width = 0, height = 0 } = (Array.isArray(place) ? place[0] : place) ?? {}
      resolve({ left, top, width, height })
    }).exec()
  })
}
