import type { Id } from './envelope'

/** A store's client. */
export interface Customer {
  id: Id
  user_name: string
  mobile: string
}

export interface CustomersApi {
  '/api/mch/user/detail': { fields: { id: Id, bind_mch_id: Id | string }, data: Customer }
}
