import type { Change, Code, Id, Nothing } from './envelope'

/** A payment that a shop has collected on the spot. */
export interface CollectionRecord {
  sourceNickname: string
  time: string
  money: string
  /** 1: done. */
  status: Code
  text: string
}

type Shop = { shop_id: Id | string }

export interface CollectionsActions {
  /** A code that somebody scans and pays; its picture lies below the static base. */
  'mch/cashier': Change<{ fields: Shop & { type: string, money: string, remark: string }, data: { code_url: string, id: Id } }>
  /** The code is paid no more. */
  'mch/refresh': Change<{ fields: Shop & { id: Id }, data: Nothing }>
  /** By day, the newest first. */
  'mch/collection_record': { fields: Shop & { page: number, pagesize: number }, data: { list: Record<string, CollectionRecord[]> } }
}
