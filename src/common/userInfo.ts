import type { StaffUser } from '@contract/staff'
import { keepPhone, staffRights } from './login'
import { ownSteps } from './onward'
import { act } from './req/action'
import { get } from './req/network'
import { savesBegun } from './req/saves'
import { stored } from './storage'
import { store } from './store'

/** What is being asked, by the login that it is asked for. */
const asking = new Map<string, Promise<StaffUser | undefined>>()

/** What was saved since the device's record was asked for may have changed it. */
let savesKnown = 0

async function ask(access_id: string): Promise<StaffUser | undefined> {
  const own = ownSteps()
  const saves = savesBegun()
  const { ok, data } = await get('/api/mch/home/getUserInfo', {})
  // whoever asks after a save shares this answer, and it may be older
  if (ok && saves !== savesBegun()) return own(() => ask(access_id))
  asking.delete(access_id)
  if (!ok) return undefined
  store.user_id = data.id
  if (data.mobile) keepPhone(data.mobile)
  stored.set('userinfo', data)
  stored.set('user_id', data.id)
  savesKnown = saves
  // somebody may have been moved to another store since the login
  if (data.mch_store_id) stored.set('orgId', data.mch_store_id)
  stored.set('authority', staffRights(data.special_competencies))
  return data
}

/** Asks for the number of whoever is logged in, who may work for no store. A server may refuse once what it answers the next moment. */
export async function askPhone() {
  const read = () => act('user/index', { mobile: '' })
  const first = await read()
  const answer = first.ok || first.lost ? first : await read()
  if (answer.ok) keepPhone(answer.data.data.user.mobile)
  return answer
}

/** The signed-in member as far as the device knows it at once: what depends on it stands in its place from the start. */
export const rememberedUser = () => stored.get('userinfo') || undefined

/**
 * Reads the signed-in member anew; the device keeps the record for the pages that only look into it.
 * A page and its controls that ask at the same moment share one answer.
 */
export function loadUserInfo(): Promise<StaffUser | undefined> {
  const access_id = stored.get('access_id')
  const shared = asking.get(access_id)
  const own = ownSteps()
  // it ends with the page that has asked for it: who waits on another one asks again there
  if (shared) return shared.then(user => user ?? own(loadUserInfo))
  const answer = ask(access_id)
  asking.set(access_id, answer)
  return answer
}

/** The signed-in member; where the record is being read anew, as the server has it now. */
export async function currentUser() {
  return await asking.get(stored.get('access_id')) || stored.get('userinfo') || await loadUserInfo()
}

/** The signed-in member as the device knows it: nothing waits for more. Right after a login or a save the server's answer counts. */
export async function knownUser() {
  const known = stored.get('userinfo')
  return known && savesKnown === savesBegun() ? known : currentUser()
}
