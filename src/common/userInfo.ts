import type { StaffUser } from '@contract/staff'
import { get } from './req/network'
import { stored } from './storage'

let asking: Promise<StaffUser | undefined> | undefined

async function ask() {
  const { code, data } = await get('/api/mch/home/getUserInfo', {})
  asking = undefined
  if (code !== 0) return undefined
  stored.set('userinfo', data)
  return data
}

/**
 * Reads the signed-in member anew; the device keeps the record for the pages that only look into it.
 * A page and its controls that ask at the same moment share one answer.
 */
export function loadUserInfo() {
  asking ??= ask()
  return asking
}

/** The signed-in member as the device knows it. Right after a login, and while the record is being read anew, the server's answer counts. */
export async function knownUser() {
  return await asking || stored.get('userinfo') || await loadUserInfo()
}
