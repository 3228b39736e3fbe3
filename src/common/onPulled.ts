import { onPullDownRefresh, onShow } from '@dcloudio/uni-app'

/** Reads a page anew when somebody pulls it down. */
export function onPulled(refresh = (): unknown => undefined) {
  onPullDownRefresh(async () => {
    await refresh()
    uni.stopPullDownRefresh()
  })
  // a browser ends only the circle of the page on top: one that was left turning has to go, too
  onShow(() => uni.stopPullDownRefresh())
}
