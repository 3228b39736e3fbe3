import type { ShippingAddress } from './addresses'
import type { Id, Nothing } from './envelope'
import type { Code } from './orders'

export interface CheckoutItem {
  img: string
  product_title: string
  color?: string
  name: string
  size?: string
  price: Code
  membership_price: Code
  num: number
}

export interface CheckoutCoupon {
  id: Id
  name: string
  money: number
  activity_type: number
}

export interface CheckoutShopGroup {
  shop_id: Id
  shop_name: string
  list: CheckoutItem[]
  freight_price: Code
  coupon_list: CheckoutCoupon[]
  shop_subtotal: string
  grade_rate_amount: Code
}

/** What a shopper has chosen for an order. Amounts are never sent: the server reckons them. */
export interface CheckoutChoices {
  /** The purchase that buy-now registered, as JSON text; or else the rows of the cart, joined by ",". */
  product?: string
  cart_id?: string
  /** Chosen coupon by shop, as JSON text. */
  mch_coupons?: Record<string, Id>
  /** The platform's coupon. */
  coupon_id?: Id
  /** 1: collected at a store. */
  self_lifting: number
}

/** Which ways to pay are open, 1 each. */
export interface PaymentWays {
  wallet_pay: number
  app_wechat: number
  aliPay: number
  baidu_pay: number
}

export interface CheckoutAnswer {
  pro: CheckoutShopGroup[]
  address?: ShippingAddress
  /** The merchant whose stores the order can be collected at; 0 for none. */
  shop_id: Id
  is_grade: boolean
  bargain: boolean
  seckill: boolean
  coupon_list: CheckoutCoupon[]
  total: string
  /** Of the order-level block: member rate, freight, full reduction. */
  grade_rate: number
  freightt: Code
  payment: PaymentWays
  user_money: Code
  /** 0: the shopper has no wallet password yet. */
  password_status: number
}

/** An order that waits for its payment. */
export interface OrderToPay {
  order_id: Id
  sNo: string
  total: string
}

export interface PaymentAnswer {
  /** Where a browser pays. */
  url: string
  /** What the platform's own payment takes. */
  orderInfo: string
}

type OrderLoad = {
  fields: { order_id: Id, app: string, m: string }
  data: { id: Id, sNo: string, z_price: Code, payment: PaymentWays, user_money: Code, password_status: number, list: { p_name: string }[] }
}

export interface CheckoutActions {
  'order/settlement': { fields: CheckoutChoices, data: CheckoutAnswer }
  'order/place': {
    fields: CheckoutChoices & { address_id?: Id, shop_address_id?: Id, consignee?: { name: string, tel: string }, remarks: string[], total: string }
    data: OrderToPay & { title: string }
  }
  'order/check_status': { fields: { order_id: Id }, data: Nothing }
  'order/order_details': OrderLoad
  'groupbuy/order_details': OrderLoad
  'bargain/order_details': OrderLoad
  'pthd_groupbuy/order_details': OrderLoad
  /** Payment through a channel outside; this area has no operation. */
  'pay/': { fields: { total: Code, sNo: string, title: string, type: string, code: string, store_type: number }, data: PaymentAnswer }
  'pay/wallet_pay': {
    fields: { m: string, type: string, order_id: Id, sNo: string, parameter: string, payment_money: Code, password: string }
    data: Nothing
    more: { err: string }
  }
}
