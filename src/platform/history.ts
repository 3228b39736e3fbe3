import { store } from '@/common/store'

interface Router {
  resolve: (url: string) => { matched: unknown[] }
  options: { history: { go: (places: number, seen: boolean) => void, state: { position: number } } }
}

/** What a browser keeps of a page: the page before it, and how it was opened. */
interface Place { back?: string | null, __type__?: string, position: number, begun?: Record<string, string> }

/** The app itself goes back. */
let expected = false
export const expectBack = () => void (expected = true)

/** A browser that has loaded a page anew still knows the one that it was opened over, and goes back there; whether it does. */
export function backInBrowser() {
  // #ifdef H5
  const { back, __type__ = '' } = (history.state ?? {}) as Place
  if (!back || !['navigateTo', 'redirectTo'].includes(__type__)) return false
  expectBack()
  history.back()
  return true
  // #endif
  // #ifndef H5
  return false
  // #endif
}

/**
 * What is begun on the page that is being set up: `first`, or what a browser that loads it anew has kept under this name.
 * `keep` says how it stands by now. Whoever has logged in since begins anew.
 */
export function begunHere<Begun>(name: string, first: Begun): { begun: Begun, keep: (now: Begun) => void } {
  // #ifdef H5
  const key = () => name + store.user_phone
  const { position, begun: { [key()]: kept } = {} } = history.state as Place
  const keep = (now: Begun) => {
    const place = history.state as Place
    // another page may lie on top by then
    if (place.position === position) history.replaceState({ ...place, begun: { ...place.begun, [key()]: JSON.stringify(now) } }, '')
  }
  if (!kept) keep(first)
  return { begun: kept ? JSON.parse(kept) : first, keep }
  // #endif
  // #ifndef H5
  return { begun: first, keep: () => {} }
  // #endif
}

let leaving: Promise<void> | undefined

/**
 * Called before a page opens in place of all others. A browser keeps the places of these in its history, and its way
 * back would lead into them; completes when they are left. An address that was typed has a place of its own.
 */
export function leavePlaces(url: string): Promise<void> | undefined {
  // #ifdef H5
  const { $router } = getApp() as unknown as { $router: Router }
  const above = getCurrentPages().length - 1
  if (leaving || above < 1 || !history.state || !$router.resolve(url).matched.length) return leaving
  leaving = new Promise((resolve) => {
    const left = () => {
      clearTimeout(patience)
      removeEventListener('popstate', left)
      leaving = undefined
      resolve()
    }
    // whatever a browser makes of its history, the next page opens
    const patience = setTimeout(left, 500)
    addEventListener('popstate', left)
    expectBack()
    $router.options.history.go(-above, false)
  })
  // #endif
  void url
  return leaving
}

/**
 * Calls `open` when somebody types or pastes another address while the app runs: the framework would keep a page of
 * the same kind as it is. Has to be called before the framework listens.
 */
export function onTyped(open: (url: string) => void) {
  // #ifdef H5
  addEventListener('popstate', (event) => {
    if (event.state) return
    event.stopImmediatePropagation()
    const { $router } = getApp() as unknown as { $router: Router }
    const url = location.hash.replace(/^#?\/?/, '/')
    // its place lies above the one before: without that the way back would seem to lead nowhere, as it does from a page that there is not
    if ($router.resolve(url).matched.length) $router.options.history.state.position++
    open(url)
  })
  // #endif
  void open
}

/**
 * A browser's own way back would leave the page with all that lies on it: while something on top `holds` it, `close` is called instead.
 * Before a reload loses what is `written`, the browser asks by itself. Has to be called before the framework listens.
 */
export function guardBack(holds: () => boolean, written: () => boolean, close: () => void) {
  // #ifdef H5
  let returning = false
  addEventListener('popstate', (event: PopStateEvent & { state: { position: number } | null }) => {
    const own = expected
    expected = false
    if (own || !event.state) return
    const { $router } = getApp() as unknown as { $router: Router }
    const places = $router.options.history.state.position - event.state.position
    if (places < 0 || places > 0 && !holds()) return
    // the page stays, so the framework has to know neither of the way back nor of that to the page again
    event.stopImmediatePropagation()
    if (places) history.go(places)
    else if (returning) close()
    returning = !!places
  })
  addEventListener('beforeunload', (event) => {
    if (!written()) return
    event.preventDefault()
    // browsers before 2023 look at this alone
    event.returnValue = true
  })
  // #endif
  void [holds, written, close]
}

/** Loads the app anew, with the page that is open. */
export function openAnew() {
  // #ifdef H5
  location.reload()
  // #endif
}
