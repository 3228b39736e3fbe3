/*
 * Shows coupons to receive, lists the ones a person holds, and settles or places orders for gift
 * coupons. Held coupons come from joining the person's receipts in world.received with
 * world.coupons, with the gift coupons put in front. Gift orders use the ordinary settlement and
 * place, given the product and offer that giftOf finds for the order_list.
 */
import type { CouponsActions, OwnCoupon } from '../../contract/coupons'
import { dayText } from '../../src/rules/dates'
import { times } from '../../src/rules/money'
import { num, open, pageOf, type Answers } from '../answers'
import { shopsIn } from '../rules/catalogue'
import { isBegun, isExpired, isOffered, limitOf, mayReceive, rangeOf, receiptsOf } from '../rules/coupons'
import { giftCoupons, giftOf } from '../rules/gifts'
import { place, settlement } from '../rules/ordering'
import type { Session } from '../session'
import type { Coupon } from '../world/goods'

const PLATFORM = 1

/** Where it is used. */
const placeOf = ({ mch_id }: Coupon) => mch_id ? `/pagesA/store/store?shop_id=${mch_id}` : '/pages/tabBar/home'

/** 0 not used, 1 used, 2 expired. */
function ownCoupons(session: Session, state: number): OwnCoupon[] {
  const { world, person } = session
  const coupons = world.received.filter(({ user_id }) => user_id === person.id).flatMap(({ id, coupon_id, used }) => world.coupons.filter(one => one.id === coupon_id).flatMap((coupon) => {
    // Being used outweighs being expired: a coupon used last month whose end has since passed is
    // still 1, not 2.
    const now = used ? 1 : isExpired(coupon) ? 2 : 0
    if (now !== state) return []
    const shop = world.merchants.find(one => one.id === coupon.mch_id)
    // The id is that of the receipt, not of the coupon, so two receipts of one coupon stay apart.
    // Both dates appear only while a coupon with a beginning has not begun; otherwise just the end
    // is shown.
    return [{
      id, name: coupon.name, activity_type: coupon.activity_type, money: coupon.money, discount: times(coupon.discount, 10), limit: limitOf(coupon),
      expiry_time: coupon.begins && !isBegun(coupon) ? `${dayText(coupon.begins)} 至 ${dayText(coupon.ends)}` : dayText(coupon.ends), Instructions: rangeOf(world, coupon) + (coupon.about || (shop ? `仅限购买${shop.name}的商品时使用，每单限用一张。` : '全场商品可用，每单限用一张。')),
      mch_id: coupon.mch_id, skip_type: 0, url: placeOf(coupon),
    }]
  }))
  return [...giftCoupons(session, state), ...coupons]
}

/**
 * Takes the four optional fields out and puts them back, so that each entry has these keys,
 * undefined where the coupon has none.
 */
const inOneAnswer = (session: Session, state: number) => ownCoupons(session, state).map(({ imgurl, valid, order_list, level, ...coupon }) => ({ ...coupon, imgurl, valid, order_list, level }))

export const coupons: Answers<CouponsActions> = {
  'coupon/gift': ({ order_list, ...choices }, session) => {
    const { product, offer } = giftOf(session, order_list)
    // product stands after the spread, so it replaces any product sent with the request.
    return settlement(session, { ...choices, product }, () => offer)
  },

  'coupon/gift_order': (fields, session) => {
    return place(session, { ...fields, product: giftOf(session, fields.order_list).product }, () => giftOf(session, fields.order_list).offer)
  },

  'coupon/mycoupon': ({ type }, session) => ({ list: ownCoupons(session, num(type)) }),
  'Coupon/mycoupon': (_, session) => ({ list1: inOneAnswer(session, 0), list2: inOneAnswer(session, 1), list3: inOneAnswer(session, 2) }),

  'coupon/index': open(({ type, page }, session: Session) => {
    const { world, visitor } = session
    const shops = shopsIn(world)
    const offered = world.coupons.filter(coupon => (num(type, PLATFORM) === PLATFORM ? !coupon.mch_id : shops.has(coupon.mch_id)) && isOffered(coupon))
    return {
      list: pageOf(offered, page, 10).map((coupon) => {
        const own = visitor ? [] : receiptsOf(world, coupon).filter(({ user_id }) => user_id === session.person.id)
        // The button text depends on what the person holds. Once nothing more may be received, an
        // unused receipt gives 去使用 and none unused gives an empty text. Otherwise what is left of
        // the coupon decides, which is also the case for visitors, whose own list is empty.
        return {
          id: coupon.id, name: coupon.name, activity_type: coupon.activity_type, money: coupon.money, discount: times(coupon.discount, 10), limit: limitOf(coupon),
          point: own.length && mayReceive(world, coupon, session.person.id) <= 0 ? own.some(({ used }) => !used) ? '去使用' : '' : coupon.left ? '立即领取' : '已抢光',
          url: placeOf(coupon),
        }
      }),
    }
  }),
}
