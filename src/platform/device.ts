/** "android", "ios", or the name of a desktop system. */
export function os() {
  return uni.getSystemInfoSync().platform
}

export function isIos() {
  return os() === 'ios'
}

/** Height in px that the system's status bar takes from the top of a page. */
export const statusBarHeight = uni.getSystemInfoSync().statusBarHeight ?? 0

export function closeSplash() {
  // #ifdef APP-PLUS
  plus.navigator.closeSplashscreen()
  // #endif
}

export function lockPortrait() {
  // #ifdef APP-PLUS
  plus.screen.lockOrientation('portrait-primary')
  // #endif
}

/** Ends the app. A browser keeps its page. */
export function quit() {
  // #ifdef APP-PLUS
  if (isIos()) plus.ios.importClass('UIApplication').sharedApplication().performSelector('exit')
  else plus.runtime.quit()
  // #endif
}
