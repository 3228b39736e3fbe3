import type { Beyond, Change, Code, Id, Nothing } from './envelope'

/** States of an order, by the code that `status` holds: who received goods can review them, a group that failed pays back. */
export interface OrderStates {
  unpaid: 0, unshipped: 1, shipped: 2, received: 3, cancelled: 4, reviewed: 5, closed: 6, lapsed: 7, done: 8
  grouping: 9, groupUnrefunded: 10, groupFailed: 11, finished: 12
}
export type OrderStatus = OrderStates[keyof OrderStates]

export interface MallOrderItem {
  id: Id
  p_id: Id
  p_name: string
  size: string
  imgurl: string
  p_price: Code
  /** Points part of the price. */
  integral: Code
  num: Code
  shop_id?: Id
  shop_name?: string
  /** 1 may be reviewed, 2 may get a follow-up review. */
  comments_type: Code
  /** 4 after-sale under way, 6 finished. */
  r_status: Code
  /** 1 return and refund, 2 refund only, 3 exchange. */
  re_type: Code
  /** Progress of the after-sale; null without one. */
  r_type: Code | null
  prompt?: string
}

/** The gift of a full-reduction offer. */
export interface Gift {
  product_title: string
  num: Code
  imgurl: string
}

/** One order that a shopper placed with one shop. */
export interface MallOrder {
  id: Id
  sNo: string
  status: OrderStatus
  otype: string
  shop_id: Id
  shop_name: string
  /** The goods rows carry their own shops. */
  ismch?: boolean
  /** Shown instead of the state's text. */
  codetext?: string
  list: MallOrderItem[]
  sum: number
  z_price: Code
  pt_price?: Code
  /** The money of a group that failed is back. */
  refund: boolean | undefined
  spz_price?: Code
  jp?: { jp_price: Code }
  /** Points paid. */
  allow?: Code
  subtraction_list?: Gift | Gift[]
  /** "1": collected at the store against a pickup code. */
  self_lifting: Code
  sale_type?: Code
  /** 1: the shopper has asked the shop to ship. */
  delivery_status: Code
  /** Some of its goods are on their way, while others wait. */
  partly_sent: boolean | undefined
  /** The number under which it is paid, alone or with other orders. */
  payment: string | undefined
  coupon_name?: string
}

/** What makes an order cost less: a full reduction, the shop's coupon, the platform's, a promotion's price for members, or the shop has lowered the price; below 0 it has raised it. */
export interface OrderDiscount {
  kind: 'reduction' | 'coupon' | 'platform' | 'member' | 'lowered'
  /** Of a coupon. */
  name?: string
  money: Code
}

/** One order with what only its own page shows. */
export interface OrderDetail extends MallOrder {
  consignee: { name: string, tel: string, address: string }
  /** The store where a pickup order waits. */
  branch?: { name: string, address: string, mobile: string }
  freight: Code
  discounts: OrderDiscount[]
  /** Goods rows that an after-sale request can be made for now. */
  returnable: Id[]
  remark: string
  created: string
  paid: string
  /** Seconds left to pay. */
  left: number
}

export interface PickupReceipt {
  sNo: string
  por_list: { img: string, product_title: string, p_price: Code, size: string, num: Code }[]
  num: number
  z_price: Code
  /** 2: waiting for pickup, the code is valid. */
  status: Code
  extraction_code: string
  /** Below the static base. */
  extraction_code_img: string
}

/** What happened to a parcel, and when. */
export interface TraceStep { context: string, ftime: string }

/** One parcel of an order. */
export interface LogisticsParcel {
  /** Tracking number. */
  courier_num: string
  kuaidi_name: string
  pro_list: { img: string, num: Code }[]
  /** The newest step first. */
  list: TraceStep[]
}

type OneOrder = { order_id: Id }

export interface OrdersActions {
  /** With `keyword`: orders whose number, shop or goods hold it. */
  'order/index': {
    fields: {
      page: number
      order_type: string
      keyword?: Beyond<string>
      /** Only orders of these kinds, joined by ",". */
      otype?: Beyond<string>
    }
    data: { order: MallOrder[] }
  }
  'order/order_info': { fields: OneOrder, data: OrderDetail }
  'order/cancel': Change<{ fields: OneOrder, data: Nothing }>
  'order/remind': Change<{ fields: OneOrder, data: Nothing }>
  'order/receive': Change<{ fields: OneOrder, data: Nothing }>
  'order/delete': Change<{ fields: OneOrder, data: Nothing }>
  /** `id` is the order number. */
  'order/logistics': { fields: { id: string, o_source: Code, type: string }, data: LogisticsParcel[] }
  'order/extraction': { fields: OneOrder, data: PickupReceipt }
}
