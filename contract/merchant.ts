import type { Beyond, Change, Code, Codeless, Id, Nothing } from './envelope'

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
  /** What the shop in the mall says of itself, and what it sells. */
  shop_information: string | undefined
  shop_range: string | undefined
  /** What could be withdrawn now, "0.00" without money; empty for whoever does not look after it. */
  cashable_money: string | undefined
}

/** The shop in the mall, and how it goes today. */
export interface ShopDashboard {
  shop_id: Id
  /** 1: orders can be collected here. */
  mch_status: Code
  /** 1: the merchant sells goods of its own; 2: goods of the platform. */
  commodity_setup?: Code[]
  /** Why the shop was refused. */
  review_result: string
  logo: string
  name: string
  shop_information: string
  /** Orders of today, those to ship, and requests that wait for the shop. */
  order_num: number
  order_num1: number
  order_num2: number
  visitor_num: number
  /** For whoever looks after the money. */
  income?: string
  account_money?: string
}

export interface MerchantApi {
  '/api/mch/mchStore/getMchInfo': Codeless<{ fields: Nothing, data: Merchant }>
  '/api/mch/mchStore/editMchBusinessScope': { fields: { scope_ids: Id[] }, data: Nothing }
  /** 0: plain staff; anybody else looks after the merchant. A shopper is neither. */
  '/api/mchEmployee/info': Codeless<{ fields: Nothing, data: { is_boss?: number } }>
}

/** What can be changed of it. `is_open`: 1 open, 2 closed. */
export interface MerchantChanges { tel?: string, is_open?: Beyond<number>, address?: Beyond<string>, shop_information?: string, shop_range?: string }

export interface MerchantActions {
  /** `status`: 0 no shop yet, 1 in review, 2 open, 3 refused. */
  'mch/index': { fields: Nothing, data: { status: number, mch_data?: ShopDashboard } }
  /** What is sent is changed; a logo arrives as a file. */
  'mch/set_shop': Change<{ fields: { shop_id: Id | string, file?: string } & MerchantChanges, data: Nothing }>
  /** Closes the shop for good. */
  'mch/cancellation_shop': Change<{ fields: { shop_id: Id | string }, data: Nothing }>
}
