import { createHash } from 'node:crypto'
import type { SharingApi } from '../../contract/sharing'
import { open, type Answers } from '../answers'
import { newToken } from '../secrets'

/** WeChat gives the operator a ticket that signs the addresses of its pages. */
const ticket = newToken()

export const sharing: Answers<SharingApi> = {
  '/api/wxJssdk/config': open(({ url }) => {
    const nonceStr = newToken()
    const timestamp = Math.floor(Date.now() / 1000)
    const signature = createHash('sha1').update(`jsapi_ticket=${ticket}&noncestr=${nonceStr}&timestamp=${timestamp}&url=${String(url)}`).digest('hex')
    return { appId: 'stand-in', timestamp, nonceStr, signature }
  }),
}
