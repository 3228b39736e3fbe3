import type { CouponKind } from './coupons'
import type { Change, Code, Id, Listing, Nothing, Once } from './envelope'

export interface SkuBean {
  /** The SKU's id. */
  cid: Id
  /** One value of each attribute group, joined by ",". */
  path: string
  price: string
  Stock: number
  /** A picture of its own. */
  img?: string
}

export interface AttrGroup {
  attrName: string
  attr: { attributeValue: string }[]
}

/** What the sheet of sizes and colours needs of a product. */
export interface SkuPickerData {
  name: string
  imgurl: string
  price: string
  attrList: AttrGroup[]
  skuBeanList: SkuBean[]
  /** What is left of all sizes together, where they share it. */
  num?: number
}

export interface Product {
  name: string
  /** One line under the name. */
  subtitle?: string
  img_arr: string[]
  price: string
  yprice: string
  vip_price: string
  vip_yprice: string
  volume: number
  /** The detail, as HTML. */
  content: string
  brand_name: string
  cat_name: string
  /** "3" off the shelf. */
  status: Code
  /** "1" deleted. */
  recycle: Code
  /** 0: sold out. */
  num?: Code
  /** "1" distribution goods. */
  is_distribution: Code
  canbuy: number
  /** Who shares it. */
  user_id: Id | ''
  /** Of a flash sale: seconds until it begins or ends, how many it has sold, and pictures of buyers. */
  lefttime?: number
  sales_room?: number
  avatar_list?: string[]
  /** What its page plays, and what remarks on it are about. */
  background_music?: string
  seckill_activity_id?: Id
  product_id?: Id
  sku_id?: Id
}

export interface ShopSummary {
  shop_id: Id
  shop_logo: string
  shop_name: string
  quantity_on_sale: number
  quantity_sold: number
  collection_num: number
  /** 2: closed. */
  is_open: number
}

/** What is different when goods are opened as a bargain. */
export interface BargainPrices {
  /** How many have won it. */
  cs_num: number
  /** The lowest price, and the one before any cut. */
  cs_price: string
  cs_yprice: string
}

/** How a bargain stands. */
export interface Bargain {
  /** Seconds until it begins, or ends; nothing while that is not known. */
  leftTime?: number
  brStatus: number
  isbegin: number
  content: string
}

/** What a buyer says about goods. */
export interface GoodsComment {
  id: Id
  /** Empty when the buyer stays unnamed. */
  user_name: string
  /** 1: so does a buyer whose name is here. */
  anonymous?: number
  headimgurl: string
  add_time: string
  /** The bought size and colour. */
  attribute_str: string
  content: string
}

export interface ProductAnswer extends Partial<BargainPrices> {
  pro: Product
  qj_price: string
  attrList: AttrGroup[]
  attribute_list: SkuBean[]
  /** A favourite of the shopper. */
  type: boolean
  /** 1 member prices, 6 can only be bought at once. */
  active: Code
  /** 1: the shopper has a member grade. */
  is_grade: Code
  shop_list: ShopSummary
  coupon_str: string[]
  coupon_status: number
  /** The newest few of `commentsTotal`. */
  comments: GoodsComment[]
  commentsTotal: number
  access_id: string
  /** State of a flash sale now: 1 in progress, 2 coming, 0 over. */
  navType: number | undefined
  bargain: Bargain | undefined
}

export interface GoodsCoupon {
  id: Id
  name: string
  activity_type: CouponKind
  money: number
  /** Ten times the factor. */
  discount: number
  limit: string
  /** "立即领取", "可用商品" or "已抢光". */
  point: string
}

export interface ProductFields {
  pro_id: Id
  /** KJ bargain, PM and MS flash sale, FX distribution; ordinary goods name none. */
  type?: string
  navType?: string
  id?: string
  attr_id?: string
  bargain_id?: string
}

export interface GoodsActions {
  'product/index': { fields: ProductFields, data: ProductAnswer }
  /** Registers a purchase before it is confirmed. */
  'product/immediately_cart': { fields: { product: string }, data: Nothing }
  'product/collection': Change<{ fields: { pro_id: Id, on: number }, data: Nothing }>
  'coupon/goods': Listing<{ fields: { pro_id: Id }, data: { list: GoodsCoupon[] } }>
  'coupon/receive': Once<Change<{ fields: { id: Id }, data: Nothing }>, 'id'>
  'getcode/share': { fields: { proId: Id, href: string, share_type?: number }, data: { imgUrl?: string }, more: { imgUrl: string } }
}
