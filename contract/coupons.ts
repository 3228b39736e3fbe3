import type { CheckoutAnswer, CheckoutChoices, OrderToPay, PlacedOrder } from './checkout'
import type { Change, Code, Id, Listing, Nothing } from './envelope'

/** Kinds of coupons, by the code that `activity_type` holds. */
export interface CouponKinds { freight: 1, money: 2, discount: 3, members: 4, gift: 5 }
export type CouponKind = CouponKinds[keyof CouponKinds]

/** A coupon in a shopper's hands. */
export interface OwnCoupon {
  id: Id
  name: string
  /** In place of an empty name. */
  product_title?: string
  activity_type: CouponKind
  money: Code
  discount: Code
  limit: string
  expiry_time: string
  Instructions: string
  imgurl?: string
  valid?: string
  /** A gift's order, which goes on as it came, and the grade that it belongs to. */
  order_list?: unknown
  level?: Code
  /** 0: the platform's. */
  mch_id: Code
  /** 2: `url` is a page on top, else one of the tab bar. */
  skip_type: Code
  url: string
}

/** One that can be received. */
export interface OfferedCoupon {
  id: Id
  name: string
  activity_type: CouponKind
  money: Code
  discount: Code
  limit: string
  /** "立即领取", "已抢光" or "去使用"; empty where nothing can be done. */
  point: string
  url: string
}

/** A gift on its way to its order. */
interface GiftOrder { order_list: unknown, level: Code }

/** A coupon in the answer that has them all says less, and leads on by its `url` alone. */
type Extras = 'id' | 'imgurl' | 'valid' | 'order_list' | 'level' | 'mch_id' | 'skip_type'
type Terse = Omit<OwnCoupon, Extras> & { [Name in Extras]: OwnCoupon[Name] | undefined }
export type ListedCoupon = Omit<OwnCoupon, Extras> & Partial<Pick<OwnCoupon, Extras>>

export interface CouponsActions {
  'coupon/gift': { fields: CheckoutChoices & GiftOrder, data: CheckoutAnswer }
  'coupon/gift_order': Change<{ fields: PlacedOrder & GiftOrder, data: OrderToPay }>
  /** By state: 0 not used, 1 used, 2 expired. */
  'coupon/mycoupon': Listing<{ fields: { type: number }, data: { list: OwnCoupon[] } }>
  /** The same in one answer. */
  'Coupon/mycoupon': Listing<{ fields: Nothing, data: { list1: Terse[], list2: Terse[], list3: Terse[] } }>
  /** `type` 1: the platform's, 2: the shops'. */
  'coupon/index': { fields: { type: number, page: number }, data: { list: OfferedCoupon[] } }
}
