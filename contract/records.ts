import type { Beyond, Id, Nothing, Once } from './envelope'

export interface RecordComment {
  id: Id
  user_name: string
  content: string
  /** The reader may delete it. */
  is_del: boolean
}

/** What the feed shows of every entry. */
interface FeedEntry {
  id: Id
  create_user_id: Id
  headimgurl: string
  user_name: string
  mch_store_id: Id
  mch_store_name: string
  content: string
  is_like: boolean
  like_num?: number
  comment_num?: number
  comment_arr?: RecordComment[]
  is_best: boolean
  is_del: boolean
  created_at: string
}

/** An entry of a customer's care log. */
export interface CommunicationRecord extends FeedEntry {
  /** 1 service, 2 return visit, 3 sales plan, 4 course of treatment, 5 photos, 6 care. */
  type: number
  /** Names of the services. */
  product_arr?: string[]
  amount?: number
  /** The customer. */
  c_user_name: string
  img_list?: string[]
}

/** What a member of staff has practised. */
export interface PracticeRecord extends FeedEntry {
  type: '语音' | '文字' | '视频'
  file_path?: string[]
  /** Seconds of a voice clip. */
  duration?: number
}

export type FeedRow = CommunicationRecord | PracticeRecord

type OfRecord = { comm_id: Id }
type OfPractice = { practice_id: Id }

export interface RecordsApi {
  '/api/mch/customer/getCommunicationList': {
    /** What was written by somebody, or about a customer; `customer_id` narrows it to what is about that one. */
    fields: { user_id?: Id, customer_id?: Beyond<Id>, page: number, limit: number, is_best: boolean, type: number, product_id?: Id, item_id?: Id }
    data: CommunicationRecord[]
    more: { total: number }
  }
  '/api/mch/employee/getEmployeePracticeList': {
    /** What the staff have practised, or one member for a plan, `plan_list_id`; on one day or ever. */
    fields: { mch_store_id?: Id, join_id?: string, plan_list_id?: Id, user_id?: Id, limit: number, page: number, date: string }
    data: { data: PracticeRecord[] }
  }
  '/api/mch/employee/clickCommunicationLike': { fields: OfRecord, data: Nothing }
  '/api/mch/employee/clickEmployeePracticeLike': { fields: OfPractice, data: Nothing }
  '/api/mch/employee/clickCommunicationBest': { fields: OfRecord, data: Nothing }
  '/api/mch/employee/clickEmployeePracticeBest': { fields: OfPractice, data: Nothing }
  '/api/mch/employee/addCommunicationComment': Once<{ fields: OfRecord & { content: string }, data: Nothing }, 'comm_id' | 'content'>
  '/api/mch/employee/addEmployeePracticeComment': Once<{ fields: OfPractice & { content: string }, data: Nothing }, 'practice_id' | 'content'>
  '/api/mch/employee/delCommunicationComment': { fields: { comment_id: Id }, data: Nothing }
  '/api/mch/employee/delEmployeePracticeComment': { fields: { comment_id: Id }, data: Nothing }
  '/api/mch/user/delCommunication': { fields: { id: Id }, data: Nothing }
}
