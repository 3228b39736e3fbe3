import type { Codeless, Id, Nothing } from './envelope'

export interface SpecialCompetency {
  special_function: string
}

export interface LoginAnswer {
  access_id: string
  mch_id: Id
  bind_mch_id: Id
  /** A login by password tells these two. */
  orgId?: Id
  special_competencies?: SpecialCompetency[]
  /** 1: the store is approved. */
  mch_status: number
  mch_status_msg: string
}

export interface WechatLoginAnswer {
  /** Names the WeChat identity while it has no account. */
  key: string
  /** 1: the identity belongs to an account, told in `login_info`. */
  type: number
  login_info?: Omit<LoginAnswer, 'mch_status' | 'mch_status_msg'>
}

export interface LoginApi {
  '/api/mch/noLogin/appInit': Codeless<{ fields: Nothing, data: { ios_is_open_wechat: number }[] }>
  /** With the `key` of a WeChat identity the account is bound to it. */
  '/api/mch/authorization/login': { fields: { phone: string, password: string, key?: string }, data: LoginAnswer }
  '/api/mch/authorization/sendPhoneCode': { fields: { phone: string, type: number }, data: { message?: string } }
  '/api/mch/authorization/phoneCodeLogin': { fields: { phone: string, phone_code: string }, data: LoginAnswer }
  '/api/mch/authorization/socialStore': { fields: { code: string }, data: WechatLoginAnswer }
  /** A browser's login by WeChat. */
  '/api/socials/wechat/authorizations': { fields: { code?: string, store_id: string, ip: string }, data: { access_id: string } }
  /** Signs in the screen that shows a code. */
  '/api/mch/user/scanQrCodeLogin': { fields: { key: string, time: string }, data: Nothing }
}

export interface LoginActions {
  /** The names of the two agreements. */
  'login/index': { fields: Nothing, data: { Agreement: string, Agreement_1: string } }
}
