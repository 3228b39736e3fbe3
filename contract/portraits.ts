import type { Id, Nothing, Once } from './envelope'

/** How a label is drawn beside a portrait, in px from the top left of the picture's box. Other devices draw it as it was stored. */
export interface LabelView {
  /** The point that it marks. */
  clientX: number
  clientY: number
  /** Where its bubble stands: 0 left, 1 right. */
  type: 0 | 1
  lineWidth: number
  /** The line's angle in degrees, clockwise from the direction to the right. */
  rotateNum: number
  /** From the point to the left edge of the bubble. */
  boxLeft: number
  /** How far the bottom of the bubble lies above the line. */
  boxBtom: number
  bgColor: string
  value: string
}

/** A mark on a portrait: a category of services for this place of the customer. */
export interface PortraitLabel {
  id: Id
  item_id: Id
  item_name: string
  /** 1: the customer has had it. */
  is_expend: 0 | 1
  view_info: LabelView
}

export interface BodyPortrait {
  id: Id
  url: string
  name: string
  info: PortraitLabel[]
}

/** What somebody of the staff plans with a customer for a month. */
export interface CustomerItemPlan {
  /** Such as "2024-05". */
  date: string
  /** 1 performance, anything else consumption. */
  type: number
  product_name: string
  amount: number
  arrived_num: number
  user_name: string
  headimgurl: string
  mch_store_name: string
  c_user_name: string
}

export interface PortraitsApi {
  '/api/mch/mchStore/getBodyPortraitList': { fields: { user_id: Id }, data: BodyPortrait[] }
  /** `id` 0 makes a new label. */
  '/api/mch/mchStore/saveBodyPortraitInfo': Once<{ fields: Omit<PortraitLabel, 'id'> & { id: Id, portrait_id: Id, user_id: Id }, data: Nothing }>
  '/api/mch/mchStore/delBodyPortraitInfo': { fields: { p_info_id: Id }, data: Nothing }
  '/api/mch/customer/getCustomerItemPerformancePlan': { fields: { customer_id: Id, page: number, limit: number, item_id: Id }, data: { data: CustomerItemPlan[] } }
}
