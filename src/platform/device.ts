/** "android", "ios", or the name of a desktop system. */
export function os() {
  return uni.getSystemInfoSync().platform
}

export function isIos() {
  return os() === 'ios'
}

/** Height in px that the system's status bar takes from the top of a page. */
export const statusBarHeight = uni.getSystemInfoSync().statusBarHeight ?? 0

/** Where a page begins below its title, in px. */
export const headBottom = statusBarHeight + 44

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

/** What a finger feels at a tap on the tab bar. */
export function tick() {
  // #ifdef APP-PLUS
  if (!isIos()) return uni.vibrateShort({ fail() {} })
  const UIImpactFeedbackGenerator = plus.ios.importClass('UIImpactFeedbackGenerator')
  const generator = new UIImpactFeedbackGenerator()
  const medium = 1
  generator.init(medium)
  generator.impactOccurred()
  // #endif
}

let takenOver = false

/** On Android a native message without text sends the app to the background, where it goes on. */
export function backgroundByToast() {
  // #ifdef APP-PLUS
  if (takenOver || isIos()) return
  takenOver = true
  const show = plus.nativeUI.toast
  plus.nativeUI.toast = (text, options) => {
    if (text) show(text, options)
    else plus.android.invoke(plus.android.runtimeMainActivity(), 'moveTaskToBack', false)
  }
  // #endif
}

/** Ends the app. A browser keeps its page. */
export function quit() {
  // #ifdef APP-PLUS
  if (isIos()) plus.ios.importClass('UIApplication').sharedApplication().performSelector('exit')
  else plus.runtime.quit()
  // #endif
}
