import type { GroupPrice, GroupPurchase, GroupSettlement } from '@contract/groups'
import type { CheckoutAnswer } from '@contract/checkout'
import { NOT_DELIVERED } from './checkout'
import { cutMoney, money, sum, times } from './money'

/** Sizes of a group in ascending order. */
export const sizesOf = (levels: Record<string, GroupPrice[]>) => Object.keys(levels).map(Number).sort((one, other) => one - other)

/** What one piece costs in a group of this size: the chosen one, or the cheapest. */
export function priceIn(levels: Record<string, GroupPrice[]>, man: number, cid?: number) {
  const prices = levels[man] ?? []
  return (prices.find(({ attr_id }) => attr_id === cid) ?? prices[0])?.start_price
}

/**
 * A purchase in a group as every confirmation shows it. The server's price counts, and the total is reckoned whenever it answers:
 * it is rounded, while the member price is cut.
 */
export function settled({ num, price: before }: GroupPurchase, answer: GroupSettlement): CheckoutAnswer {
  const { buymsg, mch_data, proattr, payment, password_status, money: user_money } = answer
  const goods = times(proattr.price ?? before, num)
  const rate = Number(answer.grade_rate) || 1
  const net = times(goods, rate)
  const shown = cutMoney(net)
  const member = rate < 1
  return {
    payment, password_status, user_money,
    pro: [{
      shop_id: mch_data.id, shop_name: mch_data.name, freight_price: answer.yunfei, delivery: answer.delivery, coupon_list: [], shop_subtotal: money(goods), grade_rate_amount: 0,
      list: [{ img: proattr.image, product_title: proattr.pro_name, name: proattr.size, price: money(goods), membership_price: member ? shown : 0, num, undelivered: answer.delivery === NOT_DELIVERED }],
    }],
    // whoever has no address gets an empty one
    address: buymsg?.id ? { ...buymsg, addr_id: buymsg.id, is_default: 0 } : undefined,
    shop_id: mch_data.id,
    shop_status: 0,
    shop_list: { id: 0, address: '' },
    is_grade: member,
    total: money(sum([money(net), answer.yunfei])),
    total_discount: money(sum([goods, -Number(shown)])),
    coupon_list: [],
    bargain: true,
    seckill: false,
    freightt: answer.yunfei,
    grade_rate: rate,
    placed: answer.placed,
    closed: answer.closed,
  }
}
