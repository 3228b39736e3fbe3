// Runs in the measured page before the app does: it makes calls slow, and notes when they came and went and when the screen changed.
const watched = window.watched = {
  /** What a call takes on the network, in ms. */
  delay: 300,
  calls: [],
  /** When the last new text stood on the screen. */
  drawn: 0,
  /** The longest time between two frames. */
  longest: 0,

  /** What has been noted, once all is answered and the screen stands still, but for a clock. */
  async seen() {
    const { calls } = watched
    const isCalm = () => performance.now() - Math.max(watched.drawn, ...calls.map(({ answered }) => answered)) > 500
    for (const end = performance.now() + 10_000; performance.now() < end && !isCalm();) await frame()
    const { drawn } = watched
    // where nothing is asked for, the page's own files
    const came = performance.getEntriesByType('resource').filter(({ initiatorType, responseEnd }) => !/img|css/.test(initiatorType) && responseEnd <= drawn)
    return { calls, drawn, came: Math.max(0, ...came.map(({ responseEnd }) => responseEnd)) }
  },

  /** Scrolls to the end of a list. What the longest frame took until more rows stood there, or `null` when none came. */
  async scrollOn() {
    watched.delay = 0
    const { length } = watched.calls
    watched.longest = 0
    scrollTo(0, document.documentElement.scrollHeight)
    for (const end = performance.now() + 1500; watched.calls.length === length;) {
      if (performance.now() > end) return null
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

/** The older interface has one address for all. */
function nameOf(address, body) {
  const form = new URLSearchParams(typeof body === 'string' ? body : '')
  return form.has('action') ? `${form.get('action')}/${form.get('m') ?? form.get('app')}` : new URL(address, location.href).pathname.split('/').pop()
}

const { open, send } = XMLHttpRequest.prototype
XMLHttpRequest.prototype.open = function (method, address, ...rest) {
  this.called = address
  open.call(this, method, address, ...rest)
}
XMLHttpRequest.prototype.send = function (body) {
  const name = nameOf(this.called, body)
  // the app asks for it when it begins, and no page waits for that
  if (name === 'url/geturl') return send.call(this, body)
  const call = { name, asked: performance.now(), answered: Infinity }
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
