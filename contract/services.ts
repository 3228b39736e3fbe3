import type { Id } from './envelope'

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
  '/api/mch/user/addServiceProductTag': { fields: { mch_id: Id | string, product_name: string }, data: ServiceProduct }
  /** The first row is no category: it holds the services that stand in none. */
  '/api/mch/mchStore/getServiceProductItemList': { fields: { mch_id?: Id | string }, data: ServiceCategory[] }
}
