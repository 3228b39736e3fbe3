import type { Id, Nothing } from './envelope'
import type { StaffOption } from './stores'

/** A caption and what stands under it. */
export interface Caption { title: string, content: string }

/** What is known of a customer's spending. */
export type Figure = 'last_pay_amount' | 'last_pay_date' | 'this_year_amount' | 'last_year_amount' | 'before_last_year_amount' | 'this_year_target'

/** A store's client, as her own page shows her. */
export interface CustomerRecord {
  user_name: string
  mobile: string
  headimgurl: string
  /** How long she has been a customer. */
  customerAge: string
  /** 1 to 4. */
  consumerType: number | undefined
  consumerState: number | undefined
  /** Summary; "客户类型" is the grade. */
  stage: Caption[]
  /** "暂未添加" before the first visit. */
  lastarriveTime: string
  Register_data: string
  create_user_name: string
  instro: string
  /** What is left of her packages: lines joined by "|". */
  account_info: string
  beautician: Pick<StaffOption, 'user_id' | 'user_name'>[]
  consultant: Pick<StaffOption, 'user_id' | 'user_name'>[]
  store_id: Id
  /** The six figures in their order; empty where nothing is known. */
  orderLists: Caption[]
}

export interface CustomerChange {
  consumerType?: number
  consumerState?: number
  lastarriveTime?: string
  instro?: string
  account_info?: string
}

/** A grade or a state to choose. */
export interface Level { value: number, name: string }

/** A field of the store's own form about a customer. */
export interface ProfileFormField {
  /** What is asked. */
  field: string
  /** Its key; "points" is the place on the map. */
  name: string
  form_type: 'text' | 'select' | 'checkbox' | 'textarea' | 'map'
  /** Several options are joined by ",", and so are longitude and latitude. */
  name_value: string | string[] | null
  /** Options to choose from. */
  setting?: string[]
}

export interface FormOption { value: string, label: string }

/** A field on its way back, with what the form has made of it. */
export type FilledField = Omit<ProfileFormField, 'setting'> & { setting?: FormOption[] | string[], edit: false, selectShow: boolean }

export interface CustomerRecordApi {
  '/api/mch/user/detail': { fields: { id: Id, bind_mch_id: Id | string }, data: CustomerRecord }
  /** Changes what is sent, and nothing else. */
  '/api/mch/user/instroSave': { fields: { id: Id } & CustomerChange, data: Nothing }
  '/api/mch/user/levelTypeLists': { fields: Nothing, data: { consumerType: Level[], consumerState: Level[] } }
  '/api/mch/customer/changeCustomerName': { fields: { user_id: Id, user_name: string }, data: Nothing }
  /** 1 consultants, 2 technicians; they take the place of those before. */
  '/api/mch/customer/changeCustomerUser': { fields: { user_ids: Id[], customer_id: Id, type: 1 | 2 }, data: Nothing }
  '/api/mch/customer/editCustomerInfoValue': { fields: { user_id: Id, field: Figure, value: string }, data: Nothing }
  '/api/mch/user/userDiyDetail': { fields: { user_id: Id }, data: ProfileFormField[] }
  '/api/mch/user/saveDetail': { fields: { user_id: Id, form: FilledField[] }, data: Nothing }
}
