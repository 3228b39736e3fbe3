// Runs in the measured page before the app does: it makes calls slow, and notes when they came and went and when the screen changed.
const watched = window.watched = {
  /** What a call takes on the network, in ms. */
  delay: 300,
  calls: [],
  /** When the last new text stood on the screen. */
  drawn: 0,
  /** The longest time between two frames. */
  longest: 0,

  /** What has been noted, once the screen stands still, but for a clock. */
  async seen() {
    for (let wait = 0; wait < 60 && performance.now() - watched.drawn < 500; wait++) await frame()
    const { calls, drawn } = watched
    const came = performance.getEntriesByType('resource').filter(({ initiatorType, responseEnd }) => initiatorType === 'xmlhttprequest' && responseEnd <= drawn)
    return { calls, drawn, came: Math.max(0, ...came.map(({ responseEnd }) => responseEnd)) }
  },

  /** Scrolls to the end of a list. What the longest frame took until more rows stood there, or `null` when none came. */
  async scrollOn() {
    watched.delay = 0
    const { length } = watched.calls
    watched.longest = 0
    scrollTo(0, document.documentElement.scrollHeight)
    for (let wait = 0; watched.calls.length === length; wait++) {
      if (wait > 40) return null
      await frame()
    }
    for (let calm = 0; calm < 5; calm++) {
      const before = performance.now()
      await frame()
      if (performance.now() - before > 40 || watched.calls.some(({ answered }) => answered === Infinity)) calm = 0
    }
    return watched.longest
  },
}

const frame = () => new Promise(requestAnimationFrame)

const { send } = XMLHttpRequest.prototype
XMLHttpRequest.prototype.send = function (body) {
  const call = { asked: performance.now(), answered: Infinity }
  watched.calls.push(call)
  this.addEventListener('readystatechange', () => {
    if (this.readyState === 4) call.answered = performance.now()
  })
  setTimeout(() => send.call(this, body), watched.delay)
}

const inSight = (node) => {
  const element = node.nodeType === 1 ? node : node.parentElement
  if (!element?.isConnected || !element.textContent.trim()) return false
  const { top, bottom, width } = element.getBoundingClientRect()
  return width > 0 && bottom > 0 && top < innerHeight
}
new MutationObserver((changes) => {
  const fresh = changes.flatMap(({ type, target, addedNodes }) => type === 'characterData' ? [target] : [...addedNodes])
  requestAnimationFrame(() => {
    // the frame itself still has to be drawn
    if (fresh.some(inSight)) setTimeout(() => watched.drawn = performance.now())
  })
}).observe(document, { childList: true, characterData: true, subtree: true })

let last = performance.now()
requestAnimationFrame(function next() {
  const now = performance.now()
  watched.longest = Math.max(watched.longest, now - last)
  last = now
  requestAnimationFrame(next)
})
