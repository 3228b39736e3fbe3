import type { Code, Codeless, Id, Nothing } from './envelope'
import type { Scope } from './staff'

/** A right that the boss gives to one member of staff. */
export interface SpecialRight {
  title: string
  /** 1 on, 0 off. */
  status?: Code | null
}

/** A staff account with all that its form changes. It goes back whole. */
export interface StaffProfile {
  id: Id
  user_id: Id
  name: string
  headimgurl: string
  phone: string
  mch_store_id: Id
  mch_store_name: string
  rule: number
  rule_name: string
  identity: Scope
  /** Whom a team leader looks after. */
  team_user_arr: { id: Id, user_name: string }[]
  team_user_ids: Id[]
  /** Stores of a patrol manager or partner. */
  mch_store_arr: { id: Id, name: string }[]
  mch_store_ids: Id[]
  /** May carry a time after a blank. */
  birthday: string
  chinese_zodiac: string
  constellation: string
  joined_date: string
  job_title: string
  /** First year in the trade. */
  working_year: number | string
  be_good_at: Id[]
  be_good_at_list: string[]
  accept_appointment: number
  /** 1: an employee sees the appointments of the whole store. */
  employeeViewable: number
  /** 1: the person stands on the store's card. */
  is_open_card: number
  desc: string
  special_function_list: SpecialRight[]
}

export interface FormOption { id: number, name: string }

export interface StaffFormOptions {
  mch_store_list: FormOption[]
  rule_list: FormOption[]
  be_go_at_list: FormOption[]
}

export interface StaffAccountsApi {
  '/api/mchEmployee/editInit': { fields: Nothing, data: StaffFormOptions }
  '/api/mchEmployee/editDetail': Codeless<{ fields: { id: Id | string }, data: { form: StaffProfile } }>
  '/api/mchEmployee/changeEmployeeInfo': { fields: { form: StaffProfile }, data: Nothing }
  /** Both answer in words. */
  '/api/mchEmployee/removeEmployee': { fields: { id: Id }, data: string }
  '/api/mchEmployee/changeEmployeeStore': { fields: { user_id: Id, mch_store_id: Id }, data: string }
  /** Only the rights are changed. */
  '/api/mchMember/employeeAuthoritySave': { fields: { form: StaffProfile }, data: Nothing }
  /** Every device of these people has to log in anew. */
  '/api/mch/home/loginAgain': { fields: { user_id: Id[] }, data: Nothing }
}
