import type { LoginAnswer } from '@contract/login'
import { DorvaneCommon } from './dorvaneCommon'
import { toast } from './feedback'
import { writeLogin } from './login'
import { save } from './req/network'
import { relaunch, STAFF_HOME } from './routes'

const STORE_CONFIRMATION = '/pages/pagestore/condition/storeAffirm'

/** After a login that did not prove the store: contacts shared by another merchant are confirmed first. */
export async function crmShareContacts() {
  const { code, data } = await save('/api/mch/mchStore/crmShareContacts', {})
  if (code === 401) return
  relaunch(data?.exists === true ? STORE_CONFIRMATION : STAFF_HOME)
}

/** Keeps a login on this device, and ties the older interface to its merchant. */
export function keepLogin(login: Parameters<typeof writeLogin>[0]) {
  writeLogin(login)
  void DorvaneCommon.refreshUrlConfig()
}

/** Keeps a login and goes on: to the review notice while the store is not approved, else to `next`. */
export function enter(login: LoginAnswer, next: () => void) {
  keepLogin(login)
  if (login.mch_status === 1) return next()
  toast(login.mch_status_msg)
  setTimeout(() => relaunch('/pages/login/review'), 1000)
}
