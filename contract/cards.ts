import type { Id } from './envelope'

/** What a customer says about a member of staff, or about a store. */
export interface CardReview {
  img: string
  consumerName: string
  service_arr: string[]
  /** Date and time. */
  add_time: string
  /** 0 to 5. */
  stars: number
  content: string
  shopname: string
  /** The member of staff; in a store's reviews the customer. */
  user_name: string
  headimgurl: string
}

export interface StaffCard {
  /** Of the staff account. */
  id: Id
  user_id: Id
  headimgurl: string
  employeeName: string
  job_title: string
  desc: string
  mch_store_id: Id
  shopName: string
  address: string
  latitude: number | string
  longitude: number | string
  shopTel: string
}

export interface StoreCardInfo {
  mch_store_id: Id
  shopname: string
  /** Opening and closing time joined by "~". */
  business_hours: string
  address: string
  latitude: number | string
  longitude: number | string
  manager_mobile: string
}

export interface CardEmployee { user_id: Id, headimgurl: string, employeeName: string, job_title: string, desc: string }

export interface StoreCard { store_info: StoreCardInfo, employee_list: CardEmployee[] }

export interface CardsApi {
  /** Without `user_id`: the person's own card. */
  '/api/mch/home/getPersonCard': { fields: { user_id?: Id | string }, data: StaffCard }
  '/api/mch/home/getMchStoreCard': { fields: { mch_store_id: Id }, data: StoreCard }
  '/api/mch/home/getCardComment': {
    fields: { type: 'employee' | 'mch_store', page: number, limit: number, user_id?: Id | string, mch_store_id?: Id }
    data: CardReview[]
    more: { total: number }
  }
}
