import type { Codeless, Id, Nothing } from './envelope'

/** A store that another system shared with the merchant, and what was decided about it. */
export interface SharedStore {
  id: Id
  name: string
  /** These go back as they came. */
  mch_id: unknown
  store_id: unknown
  contacts_id: unknown
  share_log_id: unknown
  status: unknown
  created_at: unknown
  updated_at: unknown
  /** 0 undecided, 1 a new store, 2 merged into one that exists. */
  create_or_merge: number
  /** The store that it is merged into. */
  merge_id: Id | ''
  /** The name of that store from then on; nothing is said of it after a merger was taken back. */
  merge_name?: string
  /** Ticked. */
  type?: boolean
}

/** A store that the merchant has. */
export interface ExistingStore { id: Id, mch_id: Id, name: string, store_id: Id }

export interface SharedStoresApi {
  /** Whether shared stores wait for a decision. */
  '/api/mch/mchStore/crmShareContacts': { fields: Nothing, data: { exists: boolean } }
  '/api/mch/mchStore/crmShareContactsConfirmList': Codeless<{ fields: Nothing, data: { no_confirm_list: Omit<SharedStore, 'type'>[], exists_list: ExistingStore[] } }>
  '/api/mch/mchStore/crmShareContactsConfirmSave': { fields: { no_confirm_list: SharedStore[] }, data: Nothing }
}
