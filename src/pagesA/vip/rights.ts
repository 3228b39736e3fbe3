import { picture } from '@/common/settings'
import { vip } from '@/language/membership'

/** What the members of a grade get. */
export function rightsOf(rate: number | string) {
  const [before, after, ...others] = vip.vipRights
  return [`${before}${rate}${after}`, ...others].map(name => ({ name, image: picture('icon1/vip_v.png') }))
}
