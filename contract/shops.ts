import type { Change, Code, Id, Listing, Nothing } from './envelope'
import type { GoodsCoupon } from './goods'

/** The head of a shop's own page. */
export interface ShopFront {
  shop_logo: string
  shop_name: string
  /** 2: closed. */
  is_open: Code
  /** 0: not a favourite of the shopper. */
  collection_status: Code
  quantity_on_sale: number
  /** Its branches, the nearest first; `distance` in km, empty while the shopper's place is not known. */
  shop_list: { address: string, distance: string }[]
  coupon_list: GoodsCoupon[]
  banner: { image: string, url: string }[]
}

export interface ShopGoods {
  id: Id
  imgurl: string
  /** It may stand under `name`. */
  product_title: string
  name?: string
  /** 3: off the shelf. */
  status: Code
  /** 0: sold out. */
  num?: Code
  /** Not 0: the shopper pays the member price. */
  grade: Code
  vip_price: string
  vip_yprice: string
}

export interface GoodsClass { pname: string, cid: Id }

type OneShop = { shop_id: Id | string }

export interface ShopsActions {
  'store/index': { fields: OneShop & { longitude: number | '', latitude: number | '' }, data: ShopFront }
  /** `type` 1: what the shop recommends; 2: everything. */
  'store/goods': { fields: OneShop & { type: number, page: number }, data: { list: ShopGoods[] } }
  'store/classes': Listing<{ fields: OneShop, data: { list: GoodsClass[] } }>
  'store/collection': Change<{ fields: OneShop & { on: number }, data: Nothing }>
}
