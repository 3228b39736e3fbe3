import { onShow, onTabItemTap } from '@dcloudio/uni-app'
import { tick } from '@/platform/device'

const SHOPPER = [0, 1, 2]
const STAFF = [3, 4, 5, 6, 7]

/** Who has left the tab meanwhile has another bar, or none: the next tab sees to it. */
const fail = () => {}

/** Draws the tabs of the side that is open: the bar forgets them when it was away. */
let draw = () => {}
let away = false

function show(shown: number[], hidden: number[], selectedColor: string) {
  draw = () => {
    for (const index of shown) uni.setTabBarItem({ index, visible: true, fail })
    for (const index of hidden) uni.setTabBarItem({ index, visible: false, fail })
    uni.setTabBarStyle({ selectedColor, fail })
  }
  if (away) showTabBar(true)
  else draw()
}

/** A notice may need the whole screen. */
export function showTabBar(shown: boolean) {
  if (shown !== away) return
  away = !shown
  if (shown) uni.showTabBar({ fail, success: () => draw() })
  else uni.hideTabBar({ fail })
}

/** For every page of the shopper's tab bar: the bar holds the tabs of the side that is open. */
export function useMallTab() {
  onShow(() => show(SHOPPER, STAFF, '#FB8D37'))
}

/** For every page of the staff's tab bar. */
export function useStaffTab() {
  onShow(() => show(STAFF, SHOPPER, '#000000'))
  onTabItemTap(tick)
}
