import { statusBarHeight } from './device'
import { openedAddress, openedPage } from './pages'

/** Whether a text is the address of a web page; scripts and files of the device are not. */
export function isWebAddress(url: unknown): url is string {
  return typeof url === 'string' && /^https?:\/\/[^/\\?#\s]/i.test(url)
}

/** The whole address that the page on top was opened at. */
export function pageAddress(): string {
  // #ifdef H5
  return location.href
  // #endif
  // #ifndef H5
  return openedAddress()
  // #endif
}

/**
 * Shows a web page inside the page on top, below its title bar, cut off from the app's own functions.
 * In a browser the page's `web-view` does this.
 */
export function showInside(url: string, bar = 44) {
  // #ifdef APP-PLUS
  const apart = { 'plusrequire': 'none' as const, 'uni-app': 'none', 'top': `${statusBarHeight + bar}px` }
  const child = plus.webview.create('', 'custom-webview', apart)
  child.loadURL(url)
  const page = openedPage() as unknown as { $getAppWebview: () => PlusWebviewWebviewObject }
  const webview = page.$getAppWebview()
  webview.append(child)
  setTimeout(() => webview.children()[0]?.setStyle({ scalable: true }), 1000)
  // #endif
  void [url, bar]
}

/** A page that is shown inside the app could move it by the framework's messages. Has to be called before the framework listens. */
export function keepApart() {
  // #ifdef H5
  addEventListener('message', (event: MessageEvent<{ type?: string } | undefined>) => {
    if (event.data?.type === 'WEB_INVOKE_APPSERVICE') event.stopImmediatePropagation()
  })
  // #endif
}

/** Whose site a web address leads to. */
export const siteOf = (url: string) => /^https?:\/\/(?:[^/?#\\]*@)?([^/?#\\]+)/i.exec(url)?.[1].toLowerCase() ?? ''

/** Gives the whole window to an outside address. */
export function leaveFor(url: string) {
  // #ifdef H5
  location.replace(url)
  // #endif
  // #ifdef APP-PLUS
  showInside(url)
  // #endif
}
