import type { GoodsCoupon } from '../../contract/goods'
import { dayText } from '../../src/rules/dates'
import { times } from '../../src/rules/money'
import type { Session } from '../session'
import type { World } from '../world'
import type { Coupon, Goods } from '../world/goods'
import { classChain, CLASSES } from './catalogue'

/** It counts to the end of its last day. */
export const isExpired = ({ ends }: Pick<Coupon, 'ends'>) => dayText(ends) < dayText(new Date())
export const isBegun = ({ begins }: Coupon) => !begins || begins.getTime() <= Date.now()

/** Whether shoppers can still receive it. */
export const isOffered = (coupon: Coupon) => !coupon.gone && !isExpired(coupon)

/** Whether a coupon counts for goods; one for a class counts for all below it. */
export function covers({ range }: Coupon, { id, cid }: Goods) {
  if (!range) return true
  return range.type === 2 ? range.ids.includes(id) : classChain(cid).some(one => range.ids.includes(one.cid))
}

/** From what amount on it counts, and whether for all goods. */
export const limitOf = ({ from, range }: Coupon) => `${from ? `满 ${from} 元可用` : '无门槛'}${range ? '，限部分商品' : ''}`

const NAMED = 3

/** The goods or classes that a coupon counts for; nothing for one that counts for all. */
export function rangeOf({ goods }: World, { range }: Coupon) {
  if (!range) return ''
  const names = range.type === 2
    ? goods.filter(({ id }) => range.ids.includes(id)).map(({ name }) => name)
    : CLASSES.filter(({ cid }) => range.ids.includes(cid)).map(({ pname }) => `${pname}类商品`)
  return `限${names.slice(0, NAMED).join('、')}${names.length > NAMED ? '等' : ''}。`
}

/** The forms that a coupon has had: who received an older one keeps that. */
export const formsOf = ({ coupons }: World, { id, first = id }: Coupon) => coupons.filter(one => (one.first ?? one.id) === first)

/** Who has received a coupon, in whatever form. */
export function receiptsOf(world: World, coupon: Coupon) {
  const forms = formsOf(world, coupon).map(({ id }) => id)
  return world.received.filter(({ coupon_id }) => forms.includes(coupon_id))
}

/** How many more somebody may receive. */
export const mayReceive = (world: World, coupon: Coupon, user_id: number) => (coupon.each ?? 1) - receiptsOf(world, coupon).filter(one => one.user_id === user_id).length

export function couponsOf({ world }: Session, goods: Pick<Goods, 'mch_id'>) {
  return world.coupons.filter(coupon => (coupon.mch_id === 0 || coupon.mch_id === goods.mch_id) && isOffered(coupon))
}

export function couponRow(session: Session, coupon: Coupon): GoodsCoupon {
  const received = !session.visitor && mayReceive(session.world, coupon, session.person.id) <= 0
  return {
    id: coupon.id,
    name: coupon.name,
    activity_type: coupon.activity_type,
    money: coupon.money,
    discount: times(coupon.discount, 10),
    limit: limitOf(coupon),
    point: received ? '可用商品' : coupon.left ? '立即领取' : '已抢光',
  }
}
