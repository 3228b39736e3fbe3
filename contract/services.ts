import type { Id } from './envelope'

/** A service that the merchant's stores offer. */
export interface ServiceProduct {
  product_id: Id
  product_name: string
}

export interface ServicesApi {
  '/api/mch/user/getServiceProductList': { fields: { mch_id: Id | string }, data: { data: ServiceProduct[] } }
  '/api/mch/user/addServiceProductTag': { fields: { mch_id: Id | string, product_name: string }, data: ServiceProduct }
}
