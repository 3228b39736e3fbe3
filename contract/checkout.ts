import type { ShippingAddress } from './addresses'
import type { CouponKind } from './coupons'
import type { Beyond, Change, Code, Codeless, Extra, Id, Nothing, RefusesInside } from './envelope'

export interface CheckoutItem {
  img: string
  product_title: string
  color?: string
  name: string
  size?: string
  price: Code
  membership_price: Code
  num: number
  /** The shop does not deliver it to the address. */
  undelivered?: boolean
}

/** A coupon that counts for the order at hand; `money` is what it takes off. */
export interface CheckoutCoupon {
  id: Id
  name: string
  money: Code
  activity_type: CouponKind
}

export interface CheckoutShopGroup {
  shop_id: Id
  shop_name: string
  list: CheckoutItem[]
  freight_price: Code
  /** 1 delivered or collected, 2 the shop does not deliver to the address, 3 what it costs is known once there is an address. */
  delivery?: number
  coupon_list: CheckoutCoupon[]
  /** What full reductions take off its goods. */
  reduce_money?: Code
  shop_subtotal: string
  grade_rate_amount: Code
}

/** What a shopper has chosen for an order. Amounts are never sent: the server reckons them. */
export interface CheckoutChoices {
  /** The purchase that buy-now registered, as JSON text; or else the rows of the cart, joined by ",". */
  product?: string
  cart_id?: string
  /** "PM": of the platform's flash sale, not of a shop's. */
  type?: Beyond<string>
  /** Chosen coupon by shop. */
  mch_coupons?: Record<string, Id>
  /** The coupon for the whole order. */
  coupon_id?: Id
  /** Where it is sent; the default address unless one is chosen. */
  address_id?: Id | ''
  /** 1: collected at the store `shop_address_id`. */
  self_lifting: number
  shop_address_id?: Id | ''
  /** When the page was opened: whatever is sent from there orders once, also after a lost answer. */
  opened?: number
}

/** Which ways to pay are open, 1 each. Alipay has two names. */
export interface PaymentWays {
  wallet_pay: Code
  app_wechat: Code
  aliPay?: Code
  alipay?: Code
  baidu_pay: Code
}

/** What the shopper can pay with. */
export interface PayState {
  payment: PaymentWays
  user_money: Code
  /** 0: the shopper has no wallet password yet. */
  password_status?: Code
}

export interface CheckoutAnswer extends PayState {
  pro: CheckoutShopGroup[]
  address?: ShippingAddress
  /** The merchant at whose stores the order can be collected, when `shop_status` is 1, and the chosen store. */
  shop_id: Id
  shop_status: number
  shop_list: { id: Id, address: string }
  is_grade: boolean
  total: string
  /** Coupons for the whole order. */
  coupon_list: CheckoutCoupon[]
  /** A bargain or a flash sale: discounts and freight count for the order as a whole. */
  bargain: boolean
  seckill: boolean
  freightt: Code
  /** Member rate; 1 for none. */
  grade_rate: number
  /** 1: a full-reduction offer applies, with an amount or the name of its gift. */
  is_subtraction?: number
  reduce_money?: Code
  reduce_name?: string
  /** 1: goods that were shared for a reward, with the factor and the amount of their discount. */
  is_distribution?: number
  discount?: number
  total_discount?: Code
  /** The page has ordered this before, though its answer was lost. */
  placed?: PlacedBefore
  /** What it has ordered before is closed. */
  closed?: boolean
}

/** An order that waits for its payment. Orders of several shops that were placed together have one number to pay. */
export interface OrderToPay {
  order_id: Id
  sNo: string
  total: string
  title: string
  /** Numbers of all the orders that are paid with it. */
  orders?: string[]
  /** Its payment names it again, as it came. */
  order_list?: unknown
  /** The page had ordered it before, in another form. That one stays, and the settlement shows it. */
  changed?: boolean
}

/** What the result of a payment shows. */
export interface PayResult {
  order_id: Id
  total: Code
  sNo: string
  /** Points paid. */
  total_score?: Code
  /** 1: waits at a store. */
  self_lifting?: Code
}

/**
 * What the channel's own payment takes, by its names: for Alipay a signed text, alone or as `orderInfo`. A browser pays at `url`,
 * where there is one.
 */
export type PaymentAnswer = string | Record<string, unknown>

/** A settled order with what it takes to place it. */
export interface PlacedOrder extends CheckoutChoices {
  consignee?: { name: string, tel: string }
  /** The address as the shopper saw it. */
  sent_to?: string
  remarks: string[]
  /** The amount that the shopper saw. */
  total: string
}

/** An order as it was sent. It stays so, and waits for its payment, unless it is `paid` already. */
export interface PlacedBefore extends OrderToPay, Pick<PlacedOrder, 'self_lifting' | 'mch_coupons' | 'coupon_id' | 'remarks' | 'consignee'> {
  paid?: boolean
}

type OrderLoad = Codeless<{
  fields: { order_id: Id, app: string, m: string }
  data: Omit<PayState, 'password_status'> & {
    id: Id
    sNo: string
    z_price: Code
    list: { p_name: string }[]
    password_status: Code | undefined
    self_lifting: Code | undefined
    /** Nobody has paid it, and nobody can any more. */
    closed: boolean | undefined
    /** Why it cannot be paid now, though it is still open. */
    refused: string | undefined
    /** Where it is sent by now: its shop may have changed that. */
    address_xq: string | undefined
  }
}>

interface PaidOrder { order_id: Id, parameter: string }

/** A place in a group; without a code it opens one. The key of its order is written like this. */
interface PaidPlace { orde_id: Id, pro_id: Id, man_num: number, grade_rate: Code, activity_no: Id, ptcode?: string }

export interface CheckoutActions {
  'order/settlement': { fields: CheckoutChoices, data: CheckoutAnswer }
  'order/place': Change<{ fields: PlacedOrder, data: OrderToPay }>
  /** For what no list of orders holds, such as a deposit. Refused when it cannot be paid, now or any more. */
  'order/check_status': Extra<{ fields: { sNo: string }, data: { paid: boolean, total?: Code, user_money?: Code } }>
  'order/order_details': OrderLoad
  'groupbuy/order_details': OrderLoad
  'bargain/order_details': OrderLoad
  'pthd_groupbuy/order_details': OrderLoad
  /** Payment through a channel outside; this area has no operation. */
  'pay/': {
    fields: {
      total: Code
      sNo: string
      title: string
      type: string
      code: string
      store_type: number
      /** What is in it, as the order said it. */
      order_list?: unknown
      /** What the wallet gives as soon as this is paid, against its password. */
      balance?: Beyond<Code>
      password?: Beyond<string>
    }
    data: PaymentAnswer
  }
  'pay/wallet_pay': RefusesInside<Change<{
    fields: { m: string, type: string, sNo: string, payment_money: Code, password: Beyond<string> } & (PaidOrder | PaidPlace)
    data: Nothing
    more: { err: string }
  }>>
}
