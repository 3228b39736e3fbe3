import type { GoodsCoupon } from '@contract/goods'
import { toast } from '@/common/feedback'
import { loggedIn, tell } from '@/common/gate'
import { commit } from '@/common/req/action'
import { useRowSubmit } from '@/common/submits'
import { goods } from '@/language/goods'
import { tapped } from '@/platform/taps'

/** None are left. */
const NONE_LEFT = 110

/** Coupons of a list that are received with a tap, each on its own. `received` is what they say afterwards. */
export function useReceipt(received = '可用商品') {
  return useRowSubmit((coupon: Pick<GoodsCoupon, 'id' | 'point'>) => coupon.id, async (coupon) => {
    if (!await loggedIn()) return
    const answer = await commit('coupon/receive', { id: coupon.id })
    if (answer.code === NONE_LEFT) coupon.point = '已抢光'
    if (!answer.ok) return tell(answer)
    coupon.point = received
    toast(goods.goodsDet.received)
    await tapped()
  })
}
