import type { Codeless, Id, Nothing, Once } from './envelope'

/** A table of a store that people fill in on the web. */
export interface StoreTable {
  id: Id
  title: string
  created_at: string
}

export interface NewStoreTable {
  title: string
  /** Days such as "2024-05-01". */
  start: string
  end: string
  /** The supplier, and the item of it. */
  ps_id: Id
  condition_id: Id
  mch_store_id: Id
}

export interface StoreTablesApi {
  '/api/crm/seckill/seckillList': Codeless<{ fields: { store_id: Id }, data: StoreTable[] }>
  '/api/crm/seckill/addOrModify': Once<{ fields: NewStoreTable, data: Nothing }>
}
