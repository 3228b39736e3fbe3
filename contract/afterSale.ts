import type { Change, Code, Id, Nothing, Once } from './envelope'

/** The bought goods that an after-sale request is about. */
export interface ReturnedGoods { image: string, p_name: string, size: string, p_price: string, integral: Code | undefined, num: number }

/** A request: refund, return or exchange. `re_type` and `r_type` are those of its order row. */
export interface AfterSaleRecord {
  id: Id
  pid: Id
  order_id: Id
  sNo: string
  shop_id: Id
  shop_name: string
  ismch?: boolean
  prompt: string
  imgurl: string
  p_name: string
  size: string
  p_price: Code
  /** Points that were paid beside it. */
  integral?: Code
  num: Code
  re_type: Code
  r_type: Code
  r_status: Code
}

export interface Shipment { express: string, express_num: string, add_data: string }
export interface ReturnAddress { address: string, name: string, phone: string }

export interface AfterSaleDetail {
  info: {
    /** The progress, as text. */
    type: string
    /** The shop's reason or remark. */
    r_content: string
    p_name: string
    r_sNo: string
    re_time: string
    re_type: Code
    /** The shopper's reason. */
    content: string
    re_photo: string[]
    p_price: string
  }
  /** What the shop sent. */
  return_info: Shipment
  /** What the shopper sent back. */
  send_info: Shipment & { name: string, tel: string }
  store_info: ReturnAddress
  record: { text: string, time: string }[]
}

/** Which kinds of request the server allows for goods of an order of a kind. */
export interface AllowedRequests { refund_only_status: boolean, return_refund_status: boolean, exchange_goods_status: boolean, orderType: string }

/** One row of an order, or several of the same order joined by ",". */
type Rows = { order_details_id: Id | string }
type OneRequest = { id: Id, pid: Id }

export interface AfterSaleActions {
  'order/return_method': { fields: Rows, data: AllowedRequests & { list: ReturnedGoods[], self_lifting: string, status: Code } }
  /** `refund_price` is the most that can come back. */
  'order/return_goods': { fields: Rows, data: { list: ReturnedGoods[], refund_price: string } }
  /** `re_photo` is the JSON text of a list of uploaded pictures. */
  'order/return_apply': Once<Change<{
    fields: Rows & { refund_type: number, refund_price: string, content: string, re_photo: string }
    data: { product_title: string[], sNo: string, time: string }
  }>>
  'order/return_list': { fields: { page: number, keyword: string }, data: { list: AfterSaleRecord[] } }
  'order/Returndetail': { fields: OneRequest, data: AfterSaleDetail }
  'order/return_cancel': Change<{ fields: { id: Id }, data: Nothing }>
  /** The replacement has arrived. */
  'order/return_receive': Change<{ fields: { id: Id }, data: Nothing }>
  'order/return_address': { fields: OneRequest, data: ReturnAddress & { express: string[] } }
  'order/return_send': Once<Change<{ fields: OneRequest & { express: string, express_num: string, name: string, tel: string }, data: Nothing }>>
}
