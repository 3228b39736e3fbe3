import type { Change, Code, Id, Nothing, Once } from './envelope'

/** Goods of an order, as the shop that sold them sees them. */
export interface SoldItem {
  id: Id
  imgurl: string
  p_name: string
  size: string
  p_price: Code
  num: Code
  otype: string
  /** 1: it may be sent now. */
  r_status: Code
  /** Progress of its request; null without one. */
  r_type: Code | null
  /** 1 return and refund, 2 refund only, 3 exchange. */
  re_type: Code
  /** How the request stands, and what is asked for, in words. */
  prompt: string
  type: string
  /** The most that can be paid back for it. */
  refundNum: Code
  /** What was paid back for it already. */
  refunded: Code | undefined
}

/** An order that somebody placed with the shop. Each list numbers its states in its own way. */
export interface SoldOrder {
  id: Id
  sNo: string
  status: Code
  /** "1": collected at a store. */
  self_lifting: Code
  z_price: Code
  /** Points paid beside the money. */
  allow?: Code
  pay_time: string
  /** An unpaid order may be changed. */
  order_status: Code
  /** 2: others send it. */
  self_type?: Code
  /** The shop ticks in the list what it sends. */
  fhRadios: boolean
  /** Whose shared link led to it, if any. */
  recommend_user_name: string
  /** The customer. */
  name: string
  /** Its day, or that of the request, such as "2024-05-01". */
  time: string
  list: SoldItem[]
}

export interface SoldOrders {
  /** False: who asks may only look at them. */
  manages?: boolean
  list: SoldOrder[]
  /** Today, as the orders name their days. */
  now?: string
  payment_num?: number
  send_num?: number
  return_num?: number
}

/** One order with what only its own page shows. */
export interface SoldDetail {
  manages?: boolean
  sNo: string
  add_time: string
  status: Code
  self_lifting: Code
  otype: string
  order_status: Code
  sale_type?: Code
  user_name: string
  name: string
  mobile: string
  sheng: string
  shi: string
  xian: string
  address: string
  remarks: string
  list: { id: Id, pic: string, p_name: string, size: string, p_price: Code, num: Code, r_status: Code, refundNum: Code, refunded: Code | undefined }[]
  allow?: Code
  spz_price: Code
  coupon_price?: Code
  discount_type?: string
  preferential_amount?: Code
  grade_rate?: Code
  grade_rate_amount?: Code
  coupon_money?: Code
  coupon_name?: string
  comm_discount?: Code
  reduce_money?: Code
  /** What the platform's coupon took off, whatever the kind of the order. */
  platform_money?: Code
  platform_name?: string
  /** What the shop has lowered the price by; below 0 it has raised it. */
  lowered?: Code
  z_freight: Code
  z_price: Code
}

interface Parcel { express: string, express_num: string, add_data: string }

/** A request for one goods row, as whoever decides about it sees it. */
export interface ReturnRequest {
  /** False: who asks may not answer it. */
  manages?: boolean
  goods_list: { img: string, p_name: string, size: string, p_price: Code, integral?: Code, num: Code }
  return_info: {
    r_sNo: string
    re_time: string
    re_type: Code
    /** What was asked for. */
    re_apply_money: Code
    /** The most that can be paid back. */
    refundNum: Code
    content: string
    re_photo: string[]
    /** Its progress. */
    type: Code
    auditType: string
    audit_time: string
    r_content: string
    /** What was paid back. */
    p_price: Code
  }
  /** What the shopper sent back, and what the shop sent then. */
  send_info: Parcel
  send_info1: Parcel
}

export interface OrderCodeInfo {
  order?: { name: string, mobile: string, add_time: string, sNo: string }
  order_detail?: { product_price: Code, buy_num: Code }
  order_code?: { use_num: Code, num_amount: Code, status_txt: string }
  product?: { img: string, title: string }
}

/** One goods row, by which its request is known too. */
type OneRow = { order_details_id: Id }

type Boxed<Fields extends object> = Once<Change<{ fields: Fields, data: Nothing }>>

export interface SoldOrdersActions {
  /** `order_type` as in the shopper's own list, and "return" for the requests: each is an entry with the goods it is about. */
  'mch/order_list': {
    fields: { page: number, order_type: string, keyword?: string, platform_activities_id?: Id, time_start?: string, time_end?: string, mch_store_id?: Id }
    data: SoldOrders
  }
  /** The same for orders of these kinds, joined by ",". */
  'mch/promotion_orders': { fields: { page: number, order_type: string, otype: string }, data: SoldOrders }
  'mch/order_info': { fields: { sNo: string }, data: SoldDetail }
  'mch/order_close': Change<{ fields: { sNo: string }, data: Nothing }>
  /** Only what is sent is changed. */
  'mch/order_edit': Change<{
    fields: { sNo: string, sheng?: string, shi?: string, xian?: string, address?: string, remarks?: string, z_price?: string }
    data: Nothing
  }>
  'mch/couriers': { fields: Nothing, data: string[] }
  /** Sends some goods of an order; their rows are joined by ",". */
  'mch/order_send': Boxed<{ sNo: string, order_details_id: string, express: string, express_num: string }>
  /** Pays back without, or before, a request; `refundNum` is the most that was known then. */
  'mch/order_refund': Boxed<OneRow & { money: string, refundNum: Code }>
  'mch/return_info': { fields: OneRow, data: ReturnRequest }
  'mch/return_agree': Change<{ fields: OneRow, data: Nothing }>
  /** `type`: how far the request was when its page was read. */
  'mch/return_refuse': Boxed<OneRow & { reason: string, type: Code }>
  'mch/return_refund': Boxed<OneRow & { money: string }>
  /** New goods for an exchange, or back what the shop did not take. */
  'mch/return_send': Boxed<OneRow & { express: string, express_num: string }>
  /** Hands over what waits at the store. The server refuses it while a refund of that is asked for: nothing else does. */
  'mch/sweep_extraction_code': Once<Change<{ fields: { shop_id: Id, extraction_code: string }, data: { order_id: Id, p_price: Code, sNo: string } }>, 'extraction_code'>
}

export interface SoldOrdersApi {
  '/api/orderCode/getOrderCodeInfo': { fields: { code: string }, data: OrderCodeInfo }
  /** The same by a code that was typed; the data are what to tell. */
  '/api/orderCode/exchangeOrderCode': Once<{ fields: { code: string }, data: string }, 'code'>
}
