import type { Id, Nothing } from './envelope'
import type { SpecialCompetency } from './login'

/** The signed-in member of staff. */
export interface StaffUser {
  id: Id
  /** Viewing scope: 0 staff, 1 boss, 2 store manager, 3 team leader, 4 patrol manager, 5 partner. */
  is_boss: number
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
