import { setLang } from '@/language/pack'
import { closeSplash, lockPortrait } from '@/platform/device'
import { attachMouse } from '@/platform/mouse'
import { attachPush } from '@/platform/push'
import { DorvaneCommon } from './dorvaneCommon'
import { takeReferral, watchRoutes } from './routes'
import { stored } from './storage'
import { store } from './store'
import { askPhone } from './userInfo'

/** The app's launch. Nothing here waits: the first page may load before any of it is done. */
export function start(query: Record<string, string> = {}) {
  watchRoutes()
  // a damaged link that was followed before would fail every call
  if (/[^\w-]/.test(String(stored.get('mch_id')))) stored.set('mch_id', stored.get('shop_id'))
  takeReferral(query)
  attachPush()
  attachMouse()
  setTimeout(closeSplash, 1200)
  lockPortrait()
  stored.remove('hasGrade')
  stored.set('url', DorvaneCommon.DVN_API_URL)
  store.access_id = stored.get('access_id')
  store.login = stored.get('login')
  store.shop_id = stored.get('shop_id')
  store.user_phone = stored.get('user_phone')
  setLang()
  uni.getSystemInfo({
    success({ statusBarHeight = 0, language = '' }) {
      store.data_height = statusBarHeight
      stored.set('data_height', statusBarHeight)
      if (!stored.get('language') && language.toLowerCase().includes('en')) stored.set('language', 'en')
      setLang()
    },
  })
  void DorvaneCommon.getDVNApiUrl()
  void DorvaneCommon.bindFollowed()
  if (store.access_id && !store.user_phone) void askPhone()
}
