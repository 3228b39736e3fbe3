/*
 * Hands the app its update notice, or 0 if there is none, and keeps the member's push id.
 */
import type { DeviceApi } from '../../contract/device'
import { refuse, type Answers } from '../answers'

export const device: Answers<DeviceApi> = {
  '/api/mch/appUpdateInfo': (_, { world }) => world.appUpdate ?? 0,

  '/api/mch/home/updateCid': ({ cid }, { person }) => {
    if (!cid) refuse('缺少推送标识')
    person.cid = cid
    return {}
  },
}
