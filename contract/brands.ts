import type { Code, Codeless, Id, Nothing, Once } from './envelope'

/** Something a brand offers to stores that work with it. */
export interface BrandItem {
  item_id: Id
  item_name: string
  item_pic: string
  /** Other than 1: it cannot be had at present. */
  brand_status: Code
}

export interface BrandGroup {
  brand_id: Id
  brand_name: string
  remarks: string
  class_items: BrandItem[]
}

/** What is told about an item, in HTML. */
export interface ItemContent {
  item_desc?: string
  education_support?: string
  effect_comparison_chart?: string
  customer_stories?: string
}

export interface ItemDetail {
  item_pic: string
  item_name: string
  desc: string
  /** How the merchant works with it, the newest first. -1 overdue, 0 not at all, 1 together, 3 under review, 4 refused, anything else on trial. */
  items_join: { status: Code }[]
  content: ItemContent
  /** Whoever stands here is asked in person, in place of the application. */
  contact_information?: {
    phone: string
    wx_signal: string
    /** Picture of a WeChat code. */
    wx_url: string
  }
}

export interface ItemApplication {
  item_id: Id
  apply_name: string
  check_name: string
  apply_mobile: string
  /** Province, city and county, joined by "-". */
  apply_city: string
  apply_desc: string
}

export interface BrandsApi {
  '/api/mch/brandShop/brandShowData': Codeless<{ fields: Nothing, data: BrandGroup[] }>
  /** The first one is the item. */
  '/api/mch/brandShop/brandShowDataDetail': Codeless<{ fields: { item_id: Id }, data: ItemDetail[] }>
  '/api/mch/brandShop/brandShopCreateData': Once<{ fields: ItemApplication, data: Nothing }>
}
