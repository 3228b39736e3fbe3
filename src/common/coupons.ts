import type { GoodsCoupon } from '@contract/goods'
import { goods } from '@/language/goods'
import { toast } from './feedback'
import { loggedIn, tell } from './gate'
import { commit } from './req/action'
import { useRowSubmit } from './submits'

/** Coupons of a list that are received with a tap, each on its own. */
export function useReceipt() {
  return useRowSubmit((coupon: GoodsCoupon) => coupon.id, async (coupon) => {
    if (!await loggedIn()) return
    const answer = await commit('coupon/receive', { id: coupon.id })
    if (!answer.ok) return tell(answer)
    coupon.point = '可用商品'
    toast(goods.goodsDet.received)
  })
}
