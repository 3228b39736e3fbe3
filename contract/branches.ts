import type { Change, Code, Id, Nothing, Once } from './envelope'

/** A store of a merchant, as its staff and shoppers see it. */
export interface StoreBranch {
  id: Id
  name: string
  /** Who is in charge; empty while nobody is. */
  manager: string
  /** The store's own number. */
  mobile: string
  img: string
  /** Opening and closing time joined by "~", such as "09:30~21:00"; empty until they are chosen. */
  business_hours: string
  sheng: string
  shi: string
  xian: string
  address: string
  is_default: number
}

/** A store with all that its form changes. */
export interface BranchRecord extends Omit<StoreBranch, 'business_hours'> {
  manager_mobile: string
  /** The first one holds them. */
  business_hours: string[]
  /** 1 open, 0 closed. */
  business_status?: Code
  longitude: string
  latitude: string
}

/** What is sent of a store. */
export interface BranchForm {
  name: string
  manager?: string
  manager_mobile?: string
  mobile: string
  img: string
  business_hours: string
  business_status?: Code
  /** Province, city and county, joined by "-". */
  city_all: string
  address: string
  longitudeNum?: string
  latitudeNum?: string
  is_default: number
}

/** The merchant; the server knows it by the login, too. */
type Own = { shop_id: Id | string }

export interface BranchesActions {
  'mch/see_my_store': { fields: Own, data: { list: StoreBranch[] } }
  'mch/edit_store_page': { fields: Own & { id: Id }, data: { list: BranchRecord } }
  'mch/add_store': Once<Change<{ fields: Own & BranchForm, data: Nothing }>>
  /** Only what is sent is changed. */
  'mch/edit_store': Change<{ fields: Own & BranchForm & { id: Id }, data: Nothing }>
  'mch/del_store': Change<{ fields: Own & { id: Id }, data: Nothing }>
}
