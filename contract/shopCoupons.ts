import type { CouponKind } from './coupons'
import type { Change, Code, Codeless, Id, Nothing, Once } from './envelope'

/** A coupon as its shop writes it. */
export interface CouponForm {
  /** 0 while none is chosen. */
  activity_type: CouponKind | 0
  name: string
  /** How many there are in all, and how many one shopper may receive. */
  circulation: string
  receive: string
  money: string
  /** Such as "8.5": 85 of 100 are paid. */
  discount: string
  /** Goods amount from which it counts. */
  z_money: string
  /** 1 all goods, 2 some, 3 some classes. */
  type: number
  /** Ids of the goods or classes, joined by ",". */
  chosen: string
  /** First and last day, such as "2024-05-01". */
  start_time: string
  end_time: string
  Instructions: string
}

export interface IssuedCoupon {
  id: Id
  name: string
  /** Its kind, in words. */
  activity_type: string
  money: Code
  discount: Code
  z_money: Code
  start_time: string
  end_time: string
  circulation: number
  /** How many are left. */
  num: number
  /** 3: expired. */
  status: number
}

export interface CouponGoods { id: Id, imgurl: string, product_title: string, price: Code, num: Code }

export interface CouponReceipt { headimgurl: string, user_name: string, add_time: string, receive: number }

type Shop = { shop_id: Id | string }

export interface ShopCouponsActions {
  /** What a new coupon can be, or one that is edited; `limit_type` 1: the shop says how many each shopper may receive. */
  'mch/coupon_page': { fields: Shop & { id?: Id }, data: { type_list: string[], type_index: CouponKind[], limit_type: number, receive: string, coupon?: CouponForm } }
  'mch/coupon_save': Once<Change<{ fields: Shop & CouponForm & { id?: Id }, data: Nothing }>>
  'mch/coupon_list': { fields: Shop & { page: number }, data: { list: IssuedCoupon[] } }
  'mch/coupon_del': Change<{ fields: Shop & { id: Id }, data: Nothing }>
  /** The shop's goods whose name holds a word, or those with these ids, joined by ",". */
  'mch/coupon_goods': { fields: Shop & { name?: string, ids?: string, page: number }, data: { list: CouponGoods[] } }
  'coupon/see_coupon': Codeless<{ fields: { mch_id: Id | string, id: Id, page: number }, data: { list: CouponReceipt[] } }>
}
