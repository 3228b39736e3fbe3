import { globalData } from '@/common/globalData'

/** Unread staff messages. The app's icon always shows the same number. */
export function setMsgReadNum(count: number) {
  globalData.msgReadNum = Math.max(0, count)
  // #ifdef APP-PLUS
  plus.runtime.setBadgeNumber(globalData.msgReadNum)
  // #endif
}
