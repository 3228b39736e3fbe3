import type { Id } from './envelope'

/** What somebody did in a shop. */
export interface VisitorEntry { headimgurl: string, zhanghao: string, event: string, add_time: string }

/** The visitors of a day, each with all that they did. */
export interface VisitorSection { time: string, res: VisitorEntry[][] }

export interface ShopCustomersActions {
  /** The first page is 0. Today, yesterday, the day before and earlier; `num` is the number of entries. */
  'mch/shop_customer': { fields: { shop_id: Id | string, page: number }, data: { num?: number, list: { list1?: VisitorSection, list2?: VisitorSection, list3?: VisitorSection, list4?: VisitorSection } } }
}
