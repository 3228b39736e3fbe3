import type { Id, Nothing } from './envelope'
import type { SpecialCompetency } from './login'

/** Viewing scopes, by the code that `is_boss` and `identity` hold. */
export interface Scopes { staff: 0, boss: 1, manager: 2, leader: 3, patrol: 4, partner: 5 }
export type Scope = Scopes[keyof Scopes]

/** The signed-in member of staff. */
export interface StaffUser {
  id: Id
  is_boss: Scope
  nickname: string
  mobile: string
  headimgurl: string
  mch_store_id: Id
  mch_info: { name: string, mch_store_name: string }
  rule_type: number
  month_score: number
  pass_mark: number
  total_score: number
  /** 1 to 4. */
  level: number
  special_competencies: SpecialCompetency[]
  /** 1: a WeChat account is bound, of this name. */
  is_bind_wx: number
  wx_nickname: string
  /** Of a login inside WeChat. */
  session_key?: string
  /** Where customers are read in from a spreadsheet. */
  import_url?: string
  /** 1: the account has a password. */
  is_exist_password: number
}

export interface StaffApi {
  '/api/mch/home/getUserInfo': { fields: Nothing, data: StaffUser }
}
