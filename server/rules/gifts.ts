/*
 * Handles the gifts that come with a membership grade, from giving one to ordering it. A gift is
 * shown as a coupon whose `order_list` holds its id; `giftOf` turns that list back into a product
 * and an offer for the checkout. The gift's `order_id` is the shared state: `taken` sets it,
 * `freed` clears it, and the coupon's state follows from it.
 */
import type { OwnCoupon } from '../../contract/coupons'
import { COUPONS } from '../../src/rules/coupons'
import { addDays, dayText } from '../../src/rules/dates'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Gift, Grade } from '../world/memberships'
import { parsed, type Offer } from './checkout'
import { isExpired } from './coupons'
import { membershipOf } from './membership'
import type { OrderKind } from './orderSteps'

/** So many days a member has to ask for it. */
const DAYS = 30

export function giveGift(world: World, user_id: number, grade_id: number) {
  world.gifts.push({ id: nextId(world.gifts), user_id, grade_id, ends: addDays(new Date(), DAYS) })
}

/** A gift whose order comes to nothing can be asked for again. */
export const giftOrders: OrderKind = {
  split: true,
  // Once `order_id` is cleared the gift counts as not used again, unless it has expired meanwhile;
  // its end date stays as it was.
  freed({ id }, { gifts }) {
    for (const gift of gifts) {
      if (gift.order_id === id) gift.order_id = undefined
    }
  },
}

const gradeOf = ({ grades }: World, { grade_id }: Gift): Grade => grades.find(({ id }) => id === grade_id) ?? refuse('礼品不存在')
const goodsOf = ({ goods }: World, { gift }: Grade) => goods.find(({ id }) => id === gift.goods_id) ?? refuse('礼品已下架')

/** The member's gifts among the coupons: 0 not used, 1 used, 2 expired. */
export function giftCoupons(session: Session, state: number): OwnCoupon[] {
  const { world, person } = session
  // The order is looked at before the date, so a used gift stays used after its end.
  return world.gifts.filter(gift => gift.user_id === person.id && (gift.order_id ? 1 : isExpired(gift) ? 2 : 0) === state).map((gift) => {
    const grade = gradeOf(world, gift)
    const { name, img_arr } = goodsOf(world, grade)
    return {
      id: gift.id, name, activity_type: COUPONS.gift, money: 0, discount: 0, limit: '', expiry_time: dayText(gift.ends), Instructions: '',
      imgurl: session.picture(img_arr[0]), valid: dayText(gift.ends),
      order_list: [gift.id], level: grade.level, mch_id: 0, skip_type: 2, url: '/pagesB/coupon/mycoupon',
    }
  })
}

/** The gift that a coupon stands for, as a purchase. */
export function giftOf({ world, person }: Session, order_list: unknown): { product: string, offer: Offer } {
  const [asked] = parsed<unknown[]>(order_list, [])
  // The id comes from the caller, so the gift also has to belong to the person.
  const gift = world.gifts.find(({ id, user_id }) => id === num(asked) && user_id === person.id) ?? refuse('礼品不存在')
  const { level, gift: { goods_id, sku_id, price } } = gradeOf(world, gift)
  return {
    product: JSON.stringify([{ pid: goods_id }, { cid: sku_id }, { num: 1 }]),
    offer: {
      otype: 'VIP',
      price,
      fixed: true,
      aside: true,
      // Looks at the gift and the membership when it is called, not when the offer was made. A
      // gift of level 3 is refused to a member of level 2, but given at level 3 or 4.
      notSold() {
        if (gift.order_id) return '礼品已领取，请到我的订单中查看'
        if (isExpired(gift)) return '礼品已过期'
        const now = membershipOf(world, person.id)?.grade
        if (!now) return '会员已到期，续费后可以领取礼品'
        return now.level < level ? `您目前是${now.name}，升级后可以领取这份礼品` : ''
      },
      taken: ({ id }) => gift.order_id = id,
    },
  }
}
