import { onLoad } from '@dcloudio/uni-app'
import { globalData } from '@/common/globalData'
import { orInstead } from '@/common/loads'
import { keepMerchant, ownShop } from '@/common/login'
import { onward } from '@/common/onward'
import { get, post } from '@/common/req/network'
import { MALL_HOME, relaunch } from '@/common/routes'
import { stored } from '@/common/storage'
import { store } from '@/common/store'
import { useTimers } from '@/common/timers'
import { putOff } from '@/subjects/mediaLabels'
import { setMsgReadNum } from '@/platform/badge'
import { getCidTimer } from '@/platform/push'
import { installation, testVersion } from '@/platform/update'

/**
 * The merchant that the login has named, also where the server names none later. Whoever has left it is refused as staff; nothing while
 * that is not known.
 */
async function ownMerchant() {
  if (!ownShop()) return ''
  const member = await orInstead(() => get('/api/mch/home/getUserInfo', {}), () => undefined)
  if (!member) return ''
  return member.ok ? ownShop() : undefined
}

/** What the home looks after for the whole app, at every return to it. */
export function useChecks() {
  const { after } = useTimers()

  onLoad(() => void after(2000, getCidTimer))

  async function getUnreadMessage() {
    const { ok, data } = await get('/api/mch/message/getUnReadMessageCount', {})
    if (ok) setMsgReadNum(data.count)
  }

  /** Without an update the person is asked, once, what material is of interest. */
  async function detectionVersion() {
    const go = onward()
    const answer = await post('/api/mch/appUpdateInfo', installation())
    if (!answer.ok) return
    if (answer.data !== 0) return testVersion(answer)
    if (putOff.value === store.login) return
    const { ok, data } = await post('/api/mch/media/isDiyLabel', {})
    if (ok && !data) go(() => relaunch('/pages/index/InterestLabel'))
  }

  async function storeName() {
    const go = onward()
    const { ok, data } = await get('/api/store/getInfo', {})
    if (!ok || !data) return
    const mch_id = data.mch_id || await ownMerchant()
    if (mch_id === undefined) return
    // who works for no store, or does so no more, is a shopper
    if (!mch_id) {
      keepMerchant('')
      return go(() => relaunch(MALL_HOME))
    }
    stored.set('categoryPath', `/pages/tabBar/home?mch_id=${mch_id}`)
    stored.set('shopData', { ...data, mch_id })
    globalData.userInfoName = data.mch_name
  }

  function check() {
    void getUnreadMessage()
    void storeName()
    void detectionVersion()
  }

  return { check }
}
