import type { MediaSet } from './careRecords'
import type { Codeless, Id, Nothing, Once } from './envelope'

/** Diaries are sorted by the service that they are about. */
export interface DiaryLabel { id: Id, server_name: string }

/** A case diary as a list shows it. */
export interface DiaryCard {
  id: Id
  /** Before and after. */
  cover: string[]
  cover_num: number
  title: string
  /** The member of staff who wrote it. */
  headimgurl: string
  user_name: string
  /** The customer. */
  spoke_name: string
  store_name: string
}

/** One visit of the customer, with what it changed. */
export interface CaseVisit {
  /** The server's, once it is saved. */
  id?: Id
  /** How many times the customer had been there, as somebody wrote it. */
  title: string
  /** A day; the server may add the time. */
  record_day: string
  content: string
  before: MediaSet
  after: MediaSet
  /** Who wrote it down. */
  create_user_name?: string
}

/** What a treatment did for a customer, from the first photo to the last visit. */
export interface CaseDiary {
  /** The server's, once it is saved. */
  id?: Id
  title: string
  /** The service. */
  item_id: Id | null
  item_name: string
  label_type: Id | null
  /** The customer: only the merchant's own staff are told. */
  spoke_name?: string
  spoke_user_id?: Id | ''
  before_img: string
  after_img: string
  operate_day: string
  postoperative: CaseVisit[]
  /** Who wrote it; only the merchant's own staff are told. */
  user_id?: Id
}

export interface DiariesApi {
  '/api/mch/spokesman/getSpokesmanLabel': Codeless<{ fields: Nothing, data: DiaryLabel[] }>
  '/api/mch/spokesman/spokesmansHomepage': {
    fields: {
      page: number
      /** 0 for all. */
      label_id?: Id
      pageSize?: number
      /** Of a member of staff, or of a store. */
      type?: 'employee' | 'mch_store'
      user_id?: Id
      mch_store_id?: Id
      limit?: number
    }
    data: { list: DiaryCard[], count?: number }
  }
  /** Answers whoever has the link. */
  '/api/mch/spokesman/showNewJournal': { fields: { id: Id }, data: CaseDiary & { id: Id | undefined } }
  /** Begins a diary, or changes the one with that `id`: it is sent whole, with all its visits. */
  '/api/mch/spokesman/newJournal': Once<{ fields: CaseDiary, data: Nothing }>
}
