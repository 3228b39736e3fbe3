import type { Change, Id, Nothing } from './envelope'
import type { Code } from './orders'

/** The account that a merchant's stores belong to. */
export interface Merchant {
  name: string
  logo: string
  /** Whose account it is. */
  realname: string
  tel: string
  /** Where the merchant is reached: province, city and county joined by "-", a blank, and the street. */
  address: string
  /** 1 open; anything else: closed. */
  is_open: Code
  scope_ids: Id[]
  scope_str: string
}

export interface MerchantApi {
  '/api/mch/mchStore/getMchInfo': { fields: Nothing, data: Merchant }
  '/api/mch/mchStore/editMchBusinessScope': { fields: { scope_ids: Id[] }, data: Nothing }
}

export interface MerchantActions {
  /** What is sent is changed; a logo arrives as a file. `is_open`: 1 open, 2 closed. */
  'mch/set_shop': Change<{ fields: { shop_id: Id | string, tel?: string, is_open?: number, address?: string, file?: string }, data: Nothing }>
}
