import type { Codeless, Id, Nothing } from './envelope'
import type { Scope } from './staff'

/** A store as pickers offer it. */
export interface StoreOption {
  id: Id
  mch_name: string
  store_name: string
  /** Who is in charge; empty while nobody is. */
  manager?: string
}

/** A member of staff as lists show one. */
export interface StaffMember {
  id: Id
  user_id: Id
  name: string
  phone: string
  headimgurl: string
  /** The face that the person has at WeChat. */
  wx_headimgurl?: string
  /** 1 staff, 2 boss, any other is somebody who leads. */
  rule: number
  /** The role in words. */
  rule_name: string
  /** The viewing scope, as `is_boss` has it. */
  identity: Scope | undefined
  mch_id: Id
  mch_store_id: Id
  mch_store_name: string
}

/** Somebody of a store, as pickers offer them. */
export interface StaffOption { user_id: Id, user_name: string, job_title?: string, img?: string }

/** Looks for names, one page at a time. */
export interface PagedSearch { search: string, page: number, limit: number, is_page: boolean }

/** A store with its picture. */
export interface PicturedStore { id: Id, name: string, img: string }

export interface StoresApi {
  '/api/mch/mchStore/getMchEmployeeList': { fields: { mch_store_id: Id, only_emp?: boolean } & Partial<PagedSearch>, data: StaffOption[] }
  /** The stores that the person may look at. */
  '/api/mch/user/myCustomerHomepage': { fields: { is_boss?: number } & Partial<PagedSearch>, data: { mchStore: StoreOption[] } }
  '/api/mchMember/storeList': { fields: Nothing, data: PicturedStore[] }
  /** Nothing where a login is not known to belong to a merchant. */
  '/api/store/getInfo': Codeless<{ fields: Nothing, data: { mch_id: Id, mch_name: string, recommend_en?: string } | null }>
  '/api/mchEmployee/getList': { fields: { page: number, limit: number, mch_store_id: Id | '' }, data: { list: StaffMember[], count?: number } }
}
