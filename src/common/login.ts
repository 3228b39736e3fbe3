import type { Id } from '@contract/envelope'
import type { LoginAnswer, SpecialCompetency } from '@contract/login'
import { ref } from 'vue'
import { pack, t } from '@/language/pack'
import { setMsgReadNum } from '@/platform/badge'
import { openAnew } from '@/platform/history'
import { openedPage } from '@/platform/pages'
import { confirmed, toast } from './feedback'
import { globalData } from './globalData'
import { anyWritten } from './layers'
import { stored } from './storage'
import { store } from './store'

/** The action API answered that it does not know the stored login. */
export const loginLapsed = ref(false)

/** Counts the logins on this device. */
let logins = 0

const texts = pack({
  changed: t('登录状态已在另一个窗口改变，请重新打开本页', 'Somebody logged in or out in another window. Please open this page again'),
  open: t('重新打开', 'Open again'),
  full: t('存储空间已满，下次打开时需要重新登录', 'The storage is full: you will have to log in again the next time'),
})

/** In another tab of the browser somebody has logged in: what this one shows and would save may not be theirs. */
const isOutdated = () => !!store.access_id && !!stored.get('access_id') && store.login !== stored.get('login')

/** Their number says whose login it is, of the staff and of shoppers alike. */
export function keepPhone(mobile: string) {
  store.user_phone = mobile
  if (!isOutdated()) stored.set('user_phone', mobile)
}

/** The same person, who has logged in anew there, goes on here, too. */
export function followLogin() {
  if (!isOutdated() || !store.user_phone || store.user_phone !== stored.get('user_phone')) return
  store.login = stored.get('login')
  store.access_id = stored.get('access_id')
  loginLapsed.value = false
}

/**
 * Called for each request. An answer counts only for the login that it was asked with: it neither ends the next one nor
 * shows its records there. From an outdated tab nothing is sent.
 */
export function forThisLogin<Result>(arrived: (result: Result) => void, dropped: (reason: { errMsg: string }) => void) {
  followLogin()
  if (isOutdated()) {
    void confirmed(texts.changed, { yes: texts.open }).then(yes => yes && openAnew())
    throw { errMsg: 'abort' }
  }
  const asker = stored.get('access_id') && logins
  return (result: Result) => asker === '' || asker === logins ? arrived(result) : dropped({ errMsg: 'abort' })
}

interface Interrupted {
  page: unknown
  /** Whoever was writing, as far as the server has said who that is; a visitor is nobody yet. */
  writer?: Pick<typeof store, 'user_id' | 'user_phone'>
}

/** Where somebody was writing when they had to log in. */
let interrupted: Interrupted | undefined

/** Opens the login alone, and over the page where somebody asks for it or has written something. While one is opening no other does. */
export function openLogin(url: string, over = anyWritten()) {
  if (globalData.InhibitQequest) return
  globalData.InhibitQequest = true
  const now = { writer: store.access_id ? { user_id: store.user_id, user_phone: store.user_phone } : undefined }
  // whose login did not get through the last time is still the same
  interrupted = anyWritten() ? { ...!store.access_id && writing() || now, page: openedPage() } : undefined
  const fail = () => void (globalData.InhibitQequest = false)
  if (over) uni.navigateTo({ url, fail })
  else uni.reLaunch({ url, fail })
}

/** What was being written when the login was opened over it: whose it is, and the way back there. */
export function writing() {
  const text = interrupted
  const below = getCurrentPages().findIndex(page => page === text?.page)
  if (!text || below < 0) return undefined
  return {
    ...text,
    goBack() {
      interrupted = undefined
      uni.navigateBack({ delta: getCurrentPages().length - 1 - below })
    },
  }
}

/** Rights by name; a missing name means the right is absent. */
export function staffRights(list: SpecialCompetency[] = []) {
  return Object.fromEntries(list.map(right => [right.special_function, true as const]))
}

/** What a person leaves on this device beside the login, in the staff's part of the app and in the mall. */
function forgetPerson() {
  stored.remove('bind_mch_id', 'orgId', 'authority', 'userinfo', 'user_id', 'stores', 'user_phone')
  stored.remove('history', 'OldKeys', 'chooseAddress', 'address_default', 'dvn_address_id_def', 'shop_address_id', 'payRes')
  stored.remove('edit_flag', 'edit_grade', 'tui_id', 'order_list', 'level', 'vip_model_close_time', 'sign_reminded')
  stored.remove('_up1', '_up2', 'is_boss', 'plugin', 'categoryPath', 'shopData', 'wechat_key')
  Object.assign(store, { user_phone: '', user_id: '', address_id: '', address_id_def: '', cart_ordered: '' })
  store.unheard.clear()
  globalData.userInfoName = ''
  setMsgReadNum(0)
}

/** The merchant whose records this login looks after. */
export function keepMerchant(mch_id: Id | '') {
  stored.set('mch_id', mch_id)
  stored.set('shop_id', mch_id)
  store.shop_id = mch_id
}

/** Every login goes through here. Nothing of the person who was logged in before is left. */
export function writeLogin(login: Partial<Omit<LoginAnswer, 'mch_id'>> & { access_id: string, mch_id: Id | '' }) {
  logins++
  // a visitor who logs in has searched for these words
  const own = !stored.get('access_id') && stored.get('history')
  forgetPerson()
  if (own) stored.set('history', own)
  stored.set('login', store.login = Date.now())
  stored.set('store_type', '2')
  stored.set('recommend_en', '')
  keepMerchant(login.mch_id || '')
  for (const key of ['orgId', 'bind_mch_id'] as const) {
    const value = login[key]
    if (value !== undefined) stored.set(key, value)
  }
  stored.set('authority', staffRights(login.special_competencies))
  // last: a device that is full by now keeps no login without its merchant
  stored.set('access_id', login.access_id)
  store.access_id = login.access_id
  loginLapsed.value = false
  if (!stored.keeps('access_id')) toast(texts.full)
}

/** The server goes on with another token for the same login; whether there is one. */
export function renewToken(access_id: string) {
  if (!stored.get('access_id')) return false
  stored.set('access_id', access_id)
  store.access_id = access_id
  return true
}

/** Whether a token that the server does not know is the newest one. */
export const isNewest = (access_id: string) => access_id === stored.get('access_id')

/** Ends the login on this device. */
export function dropLogin() {
  logins++
  stored.remove('access_id', 'store_type', 'mch_id', 'shop_id', 'recommend_en', 'followed')
  forgetPerson()
  store.access_id = ''
  store.shop_id = ''
}

/** The member's own store: the login names it, and the member's record whenever it is read. */
export const ownStore = () => stored.get('orgId') || ''

/** The shop that this login looks after. */
export const ownShop = () => stored.get('shop_id')
