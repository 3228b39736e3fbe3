import type { Id, Nothing, Once } from './envelope'

/** A service that the merchant's stores offer. */
export interface ServiceProduct {
  product_id: Id
  product_name: string
}

/** A category of services. */
export interface ServiceCategory {
  item_id: Id
  item_name: string
  product_arr: ServiceProduct[]
}

export interface ServicesApi {
  '/api/mch/user/getServiceProductList': { fields: { mch_id: Id | string }, data: { data: ServiceProduct[] } }
  '/api/mch/user/addServiceProductTag': Once<{ fields: { mch_id: Id | string, product_name: string }, data: ServiceProduct }, 'product_name'>
  '/api/mch/user/delServiceProductTag': { fields: { product_id: Id }, data: Nothing }
  '/api/mch/mchStore/addServiceProductItem': Once<{ fields: { name: string, product_ids: Id[] }, data: Nothing }>
  '/api/mch/mchStore/setServiceProductItem': { fields: { name: string, item_id: Id, product_ids: Id[] }, data: Nothing }
  '/api/mch/mchStore/delServiceProductItem': { fields: { item_id: Id }, data: Nothing }
  /** The first row is no category: it holds the services that stand in none. */
  '/api/mch/mchStore/getServiceProductItemList': { fields: { mch_id?: Id | string }, data: ServiceCategory[] }
}
