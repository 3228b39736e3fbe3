import type { Change, Code, Codeless, Id, Nothing, Once } from './envelope'

/** Goods of the platform that a shop can sell as a group buy or a flash sale. */
export interface ProductActivity {
  activity_id: Id
  product_id: Id
  product_name: string
  product_img: string
  /** Of a group buy, for the largest group. */
  min_price?: Code
  /** Of a flash sale. */
  seconds_price?: Code
}

/** Goods of the platform that a shop does not sell yet. */
export interface PlatformGoods { id: Id, imgurl: string, product_title: string, price: Code, num: number }

export interface ActivityMusic { id: Id, name: string, music_url: string }

export interface ProductActivitiesApi {
  '/api/productActivity/getList': Codeless<{
    /** `activity_type`: 1 group buy, 3 flash sale. `status`: 0 all, 1 not started, 2 running, 3 ended. */
    fields: { shop_id: Id | string, page: number, limit: number, activity_type: number, status: number, product_name: string }
    data: { list: ProductActivity[], count?: number }
  }>
  '/api/productActivity/getMusicList': Codeless<{ fields: Nothing, data: ActivityMusic[] }>
  /** `activity_id`: ids joined by ",". Times without seconds, such as "2024-05-01 10:00". */
  '/api/productActivity/addProduct': Once<{
    fields: { shop_id: Id | string, activity_type: number, activity_id: string, freight_id: Id | '', start_time: string, end_time: string, music_id: Id | '' }
    data: Nothing
  }>
}

export interface ProductActivitiesActions {
  /** Whether the shop has a freight template. */
  'mch/add_goods_page': { fields: { shop_id: Id | string }, data: { freight_status: boolean } }
  'mch/platform_merchandise': { fields: { shop_id: Id | string, page: number, cid: Id, brand: string, name: string }, data: { list: PlatformGoods[] } }
  /** They become the shop's own, on the shelf. `ids` joined by ",". */
  'mch/choose_merchandise': Change<{ fields: { shop_id: Id | string, ids: string }, data: Nothing }>
}
