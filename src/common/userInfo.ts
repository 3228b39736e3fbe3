import { get } from './req/network'
import { stored } from './storage'

/** Reads the signed-in member anew; the device keeps the record for the pages that only look into it. */
export async function loadUserInfo() {
  const { code, data } = await get('/api/mch/home/getUserInfo', {})
  if (code !== 0) return undefined
  stored.set('userinfo', data)
  return data
}
