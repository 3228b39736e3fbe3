import type { GoodsCoupon } from '@contract/goods'
import { toast } from '@/common/feedback'
import { loggedIn, tell } from '@/common/gate'
import { commit } from '@/common/req/action'
import { useRowSubmit } from '@/common/submits'
import { goods } from '@/language/goods'
import { tapped } from '@/platform/taps'

/** None are left. */
const NONE_LEFT = 110

type Offer = Pick<GoodsCoupon, 'id' | 'point'>

/** Coupons of a list that are received with a tap, each on its own. `received` is what they say afterwards. */
export function useReceipt(coupons: () => Offer[] | undefined, received = '可用商品') {
  return useRowSubmit((coupon: Offer) => coupon.id, async ({ id }) => {
    if (!await loggedIn()) return
    const answer = await commit('coupon/receive', { id })
    // the list may have been read anew meanwhile
    const say = (point: string) => coupons()?.filter(one => one.id === id).forEach(one => one.point = point)
    if (answer.code === NONE_LEFT) say('已抢光')
    if (!answer.ok) return tell(answer)
    say(received)
    toast(goods.goodsDet.received)
    await tapped()
  })
}
