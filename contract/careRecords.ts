import type { Id, Nothing, Once } from './envelope'
import type { ServiceProduct } from './services'

/** Pictures or one film of how something looked, before a service or after it. */
export interface MediaSet {
  /** 1 pictures, 2 a film; none while it is empty. */
  file_type: 1 | 2 | null
  file_path: string[]
  /** So many files it may hold: nine pictures or one film, where nothing is said. */
  max?: number
}

/** What is written down about one service. */
export interface ServiceEntry extends ServiceProduct {
  /** It belongs to the record. */
  status: boolean
  /** Its pictures are offered to the case diaries. */
  is_spokesman: boolean
  title: string
  /** How the customer felt about it. */
  content: string
  before: MediaSet
  after: MediaSet
}

/** The part of the care log's form that becomes a record of one type. */
export interface RecordSection {
  /** Type of the record, as in `CommunicationRecord`. */
  id: number
  name: string
  description: string
  /** Switched on. */
  status: boolean
  /** Offered at all. */
  showItem: boolean
  content: string
  img_list: string[]
  product_list: ServiceEntry[]
  /** When to be reminded of the customer. */
  next_date?: string
  is_spokesman?: boolean
}

/** A set without files is sent as an empty object. */
export interface SentEntry extends Omit<ServiceEntry, 'before' | 'after'> {
  before: MediaSet | Nothing
  after: MediaSet | Nothing
}

export interface SentSection extends Omit<RecordSection, 'product_list'> {
  type: number
  product_list: SentEntry[]
}

export interface CareRecordsApi {
  '/api/mch/user/saveCommunication': Once<{
    /** Either the sections of the whole form, or one record. One that names a task finishes it. */
    fields: { user_id: Id, data?: SentSection[], order_id?: Id | '', user_task_id?: Id, type?: number, content?: string, img_list?: string[] }
    data: Nothing
  }>
  /** Texts that an act of care can begin with. */
  '/api/mch/user/careMenu': { fields: Nothing, data: { careMenuData: { xiangmuname: string }[], count: number } }
}
