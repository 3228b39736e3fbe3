import type { LoginAnswer } from '@contract/login'
import { DorvaneCommon } from './dorvaneCommon'
import { busy, toast } from './feedback'
import { takeAsked, tell } from './gate'
import { orInstead } from './loads'
import { dropLogin, keepMerchant, writeLogin, writing } from './login'
import type { Answer } from './req/answer'
import { get, save } from './req/network'
import { relaunch, STAFF_HOME } from './routes'
import { stored } from './storage'
import { store } from './store'
import { askPhone, loadUserInfo } from './userInfo'

const STORE_CONFIRMATION = '/pages/pagestore/condition/storeAffirm'

/** What a login ends with; nothing when it led nowhere. */
export type WayOn = (() => void) | undefined

/** A login leads back to where it was asked for, or else to the staff home. */
export const toStaffHome = () => relaunch(takeAsked() || STAFF_HOME)

/** The way on after a login that did not prove the store: contacts shared by another merchant are confirmed first. */
export async function crmShareContacts(): Promise<WayOn> {
  const { code, data } = await save('/api/mch/mchStore/crmShareContacts', {})
  if (code === 401) return undefined
  return data?.exists === true ? () => relaunch(STORE_CONFIRMATION, {}, toStaffHome) : toStaffHome
}

/** The way on after a login: whoever was writing when they had to log in goes back to that, and all others to what `next` brings. */
export async function wayOn(next: () => WayOn | Promise<WayOn>): Promise<WayOn> {
  const text = writing()
  if (!text) return next()
  if (text.writer) {
    const same = await isBack(text.writer)
    if (same === undefined) {
      // whose text it is has to be known before they go back to it
      dropLogin()
      toast((await phone).message)
      return undefined
    }
    if (!same) return next()
  }
  takeAsked()
  return text.goBack
}

/** Whether the same person has logged in; nothing when the server did not say who it is. */
async function isBack({ user_id, user_phone }: Pick<typeof store, 'user_id' | 'user_phone'>) {
  const member = user_id && await loadUserInfo()
  if (member) return member.id === user_id
  const { data, lost } = await phone
  if (lost) return undefined
  return !!user_phone && data?.data?.user.mobile === user_phone
}

/** Whose login it is. */
let phone: ReturnType<typeof askPhone>

/** Keeps a login on this device with whose it is, and ties the older interface to its merchant. */
export function keepLogin(login: Parameters<typeof writeLogin>[0]) {
  writeLogin(login)
  phone = askPhone()
  void loadUserInfo()
  void DorvaneCommon.refreshUrlConfig()
  void DorvaneCommon.bindFollowed()
}

/** Keeps a login that brought its token alone: whose it is, is asked with that. Completes with whether it is known. */
export async function keepToken(access_id: string) {
  writeLogin({ access_id, mch_id: '' })
  phone = askPhone()
  const [merchant] = await Promise.all([orInstead(() => get('/api/store/getInfo', {}), () => undefined), loadUserInfo()])
  if (merchant?.lost) {
    if (stored.get('access_id') === access_id) dropLogin()
    return false
  }
  // a shopper has none
  const mch_id = merchant?.ok && merchant.data?.mch_id || ''
  keepMerchant(mch_id)
  stored.set('bind_mch_id', mch_id)
  void DorvaneCommon.refreshUrlConfig()
  void DorvaneCommon.bindFollowed()
  return true
}

/** The way on, once a message has been read. */
export async function afterReading(message: string, way: () => void) {
  toast(message)
  await new Promise(resolve => setTimeout(resolve, 1000))
  return way
}

/** Logs in. Completes with the way on: to the review notice while the store is not approved, else what `next` brings. */
export async function enter(logIn: () => Promise<Answer<LoginAnswer>>, next: () => WayOn | Promise<WayOn>): Promise<WayOn> {
  const answer = await busy('登录中...', logIn)
  if (!answer.ok) {
    tell(answer)
    return undefined
  }
  keepLogin(answer.data)
  if (answer.data.mch_status === 1) return wayOn(next)
  return afterReading(answer.data.mch_status_msg, () => relaunch('/pages/login/review'))
}
