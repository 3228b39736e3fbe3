/** From the first look at the staff home the tab bar holds the staff side's five items. */
export function showStaffTabs() {
  for (const index of [3, 4, 5, 6, 7]) uni.setTabBarItem({ index, visible: true })
  for (const index of [0, 1, 2]) uni.setTabBarItem({ index, visible: false })
  uni.setTabBarStyle({ selectedColor: '#000000' })
}
