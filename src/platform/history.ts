interface Router {
  resolve: (url: string) => { matched: unknown[] }
  options: { history: { go: (places: number, seen: boolean) => void } }
}

/** Told of each link that is followed while the app is open in a browser: its page opens without the app. */
export function onLink(followed: (url: string) => void) {
  // #ifdef H5
  addEventListener('popstate', ({ state }) => state || followed(location.hash), true)
  // #endif
  void followed
}

let leaving: Promise<void> | undefined

/**
 * Called before a page opens in place of all others. A browser keeps the places of these in its history, and its way
 * back would lead into them; completes when they are left.
 */
export function leavePlaces(url: string): Promise<void> | undefined {
  // #ifdef H5
  const { $router } = getApp() as unknown as { $router: Router }
  const above = getCurrentPages().length - 1
  if (leaving || above < 1 || !$router.resolve(url).matched.length) return leaving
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
    $router.options.history.go(-above, false)
  })
  // #endif
  void url
  return leaving
}
