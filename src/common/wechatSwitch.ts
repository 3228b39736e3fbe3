import { isIos } from '@/platform/device'
import { get } from './req/network'

/** 1 where WeChat is offered; on iOS the server says so. */
export async function wechatSwitch() {
  if (!isIos()) return 1
  const { ok, data } = await get('/api/mch/noLogin/appInit', {})
  return ok ? data[0]?.ios_is_open_wechat ?? 0 : 0
}
