import type { Change, Code, Id, Nothing, Once, RefusesInside } from './envelope'

/** An activity of the mall that merchants enter their goods in. */
export interface PlatformActivity {
  id: Id
  name: string
  image: string
  /** "pt" group buy, "ms" flash sale. */
  type: string
  /** 1 not begun, 2 under way, 3 over. */
  status: number
  /** 1: the merchant takes part. */
  status1: number
  starttime: string
  endtime: string
  join_starttime: string
  join_endtime: string
  /** Rules of a group buy. */
  group_man?: Code
  group_time?: Code
  group_kai_num?: Code
  group_can_num?: Code
  group_can_again?: Code
  /** Rules of a flash sale. */
  free_freight?: Code
  buy_time1?: Code
  default_num?: Code
}

/** Goods of a merchant in one of their sizes, which can be entered. */
export interface CandidateProduct {
  id: Id
  attr_id: Id
  img: string
  name: string
  attr: string
  price: Code
  costprice: Code
  num: Code
}

/** One that was picked: what it will cost in the activity, and how many there will be. */
export interface CheckedProduct extends CandidateProduct {
  act_price: string
  act_num: string
}

/** A product that was entered in an activity. */
export interface ActivityProduct {
  id: Id
  img: string
  group_title: string
  names: string
  price: Code
  costprice: Code
  /** Its stock in the activity, with what is sold of it, and what there is in all. */
  num: Code
  sold: Code
  num1: Code
  /** 0 not submitted, 1 under review, 2 approved, 3 refused. */
  audit_status: number
  reason: string
}

/** A class of goods, with the classes within it. */
export interface ClassWithin { cid: Id, pname: string, res: { cid: Id, pname: string }[] }

export interface Brand { brand_id: Id, brand_name: string }

type Mine = { mch_id: Id | string }
type OneActivity = { platform_activities_id: Id | string }
type Entry = Change<{
  /** `data`: JSON text of a list of {`id` (of the size), `price`, `num`, `pid`}. */
  fields: Mine & OneActivity & { activityType: string, id: Id | string, data: string, audit_status: number }
  data: Nothing
}>

export interface PlatformActivitiesActions {
  'platform_activities/index': { fields: Mine & { page: number }, data: PlatformActivity[] }
  'platform_activities/activity_details': { fields: { id: Id }, data: PlatformActivity[] }
  'platform_activities/listdetail': RefusesInside<{
    fields: Mine & OneActivity & { activityType: string, page: number, cid: Id | '', brand_id: Id | '', product_title: string }
    data: { code?: number, message?: string, pro: CandidateProduct[], attr?: ClassWithin[], brand_class_list?: Brand[] }
  }>
  'platform_activities/add_pt_pro': RefusesInside<Entry>
  'platform_activities/add_ms_pro': RefusesInside<Entry>
  'platform_activities/modify_pro': Once<Change<{ fields: OneActivity & { id: Id, type: number, activityType: string, num: Code, price: Code }, data: Nothing }>>
  /** What the merchant has entered: `tab` 0 approved, 1 the others. `show`: more can be entered now. */
  'platform_activities/my_pro': { fields: Mine & OneActivity & { tab: number, page: number }, data: { list: ActivityProduct[], show?: boolean } }
  'platform_activities/del_pro': Change<{ fields: { id: Id }, data: Nothing }>
  /** 1 submits, 0 withdraws. */
  'platform_activities/audit_pro': Change<{ fields: { id: Id, audit_status: number }, data: Nothing }>
}
