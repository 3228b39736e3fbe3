import type { Change, Id, Listing, Nothing } from './envelope'
import type { ShopGoods } from './shops'

export interface PreferredStore {
  /** The shop. */
  id: Id
  logo: string
  name: string
  /** 2: closed. */
  is_open: number
  quantity_on_sale: number
  quantity_sold: number
  collection_num: number
}

export interface ReducedGoods { id: Id, imgurl: string, product_title: string, price: string }

export interface SimilarGoods { id: Id, imgurl: string, product_title: string, mch_name: string, vip_price: string, vip_yprice: string }

/** Goods that a shopper keeps as favourites. `recycle` 1: deleted meanwhile. */
export interface FavouriteGoods { p_id: Id, imgurl: string, recycle: number, product_title: string, mch_name: string, vip_price: string, vip_yprice: string }
export interface FavouriteShop { mch_id: Id, img: string, mch_name: string, collection_num: number }

/** A city or a district. */
export interface Area { G_CName: string, GroupID: string }

export interface ListsActions {
  /** All cities below the letters of an index. */
  'index/city_list': { fields: object, data: { city_list: Record<string, Area[]> } }
  'index/area_list': { fields: { GroupID: string }, data: { area_list: Area[] } }
  /** `type` 0: everything on sale; 1: new goods; 2: what is recommended. */
  'index/pro_list': { fields: { type: number, page: number }, data: { list: ShopGoods[] } }
  'index/recommend_stores': { fields: { longitude: number | '', latitude: number | '', page: number }, data: PreferredStore[] }
  /** The goods of one full-reduction activity; its times are local. */
  'subtraction/index': { fields: { id: Id | string, page: number, pagesize: number }, data: { starttime?: string, endtime?: string, list: ReducedGoods[] } }
  /** `mch_status` 1: shops can be favourites too. */
  'collection/index': Listing<{ fields: Nothing, data: { list: FavouriteGoods[], mch_list: FavouriteShop[], mch_status: number, is_grade: boolean } }>
  /** `type` 1: goods; 2: shops. Ids joined by ",". */
  'collection/cancel': Change<{ fields: { type: number, ids: string }, data: Nothing }>
  /** One product, and goods of its class. */
  'collection/similar': {
    fields: { pro_id: Id | string, page: number }
    data: { product?: { imgurl: string, product_title: string, price: string }, list: SimilarGoods[], is_grade?: boolean }
  }
}
