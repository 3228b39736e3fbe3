import type { Caption, Level } from './customerRecord'
import type { Id, Nothing, Once } from './envelope'

/** A number with its name. */
export interface Tile { name: string, value: number }

/** One step of the sales funnel: `num2` of `num1` customers stand in it. */
export interface FunnelStage { title: string, num1: number, num2: number, ratio: string }

export interface Funnel {
  /** Performance: the target, and what was achieved. */
  top: { num1: number, num2: number }
  line_01: FunnelStage
  line_02: FunnelStage
  line_03: FunnelStage
  line_04: FunnelStage
  line_05: FunnelStage
  /** What the whole comes to. */
  line_06: { title: string, ratio: string }
}

export type FunnelPeriod = 'this_month' | 'last_month' | 'next_month'

/** An option of a filter; empty for any. */
export interface FilterOption { name: string, value: string | number }

/** One thing to filter by; `id` is the key that the choice is sent under. */
export interface FilterGroup { id: string, name: string, submenu: FilterOption[] }

/** An entry of a tree to choose from, of up to three levels. */
export interface FilterBranch { name: string, submenu?: FilterBranch[] }

export type FilterMenu = { name: string } & (
  { type: 'filter' | 'radio', submenu: FilterGroup[] } | { type: 'hierarchy', submenu: FilterBranch[] }
)

/** What the customers are filtered by: a value for each group of the menu, and the tags. */
export type CustomerScreen = Record<string, string | number | Id[] | null>

/** A customer as the list shows her. */
export interface CustomerRow {
  id: Id
  user_name: string
  headimgurl: string
  /** When her record was made. */
  registerTime: string
  /** Where she stands in the sales cycle. */
  stage_str: string
  consultant: string[]
  beautician: string[]
  /** Day of the last visit. */
  lastarriveTime: string
  stage: Caption[]
  tag_arr: { name: string }[]
  instro: string
  /** 1: this person may delete her. */
  is_del: number
}

/** A customer as a search finds her. */
export interface FoundCustomer { id: Id, user_name: string, mobile: string, consumerType: number }

export interface NewCustomer {
  orgId?: Id
  name: string
  mobile: string
  consumerType?: Level['value']
  beautician: Id[]
  consultant: Id[]
  add_tag_ids?: Id[]
  stage_id: Id | null
  instro: string
  /** Days; the month and the day may have one digit. */
  cread_date: string
  last_date: string | null
}

export interface CustomersApi {
  '/api/mch/user/myCustomerNumber': { fields: { store_id: Id }, data: { user_count: number, user_business_list: Tile[], arrival_times_list: Tile[] } }
  /** Nothing for a store that has no figures. */
  '/api/mch/mchStore/getMchCustomerDataStatic': { fields: { date_type: FunnelPeriod, mch_store_id: Id }, data: Funnel | Nothing }
  '/api/mch/user/listInit': { fields: Nothing, data: { filterData: FilterMenu[] } }
  '/api/mch/user/getCustomerList': {
    fields: { page: number, limit: number, screen: CustomerScreen, search: string, orgId?: Id, bind_mch_id: Id | string }
    data: { total?: number, data: CustomerRow[] }
  }
  '/api/mch/customer/delCustomerInfo': { fields: { user_id: Id }, data: Nothing }
  '/api/mch/user/SearchCustomers': { fields: { name: string, shop_id?: Id | '', mch_id?: Id | string, page: number, limit: number }, data: { data: FoundCustomer[] } }
  '/api/mch/user/myCustomerAdd': Once<{ fields: NewCustomer, data: Nothing }>
}
