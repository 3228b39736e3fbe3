import type { Codeless, Nothing, Once } from './envelope'

/** Somebody of the operator who helps the stores. */
export interface ServiceContact {
  job_title: string
  headimgUrl: string
  server_name: string
  description: string
  phone?: string
  /** The contact's WeChat, and the page that adds it. */
  wechat_code?: string
  wechat_imgUrl?: string
}

/** What the staff change of themselves. */
export interface OwnProfile {
  headimgurl: string
  user_name: string
  /** May carry a time after a blank. */
  birthday: string
  /** As the server has it, until the person changes it into true or false. */
  accept_appointment: boolean | number | string
  is_accept_push: boolean | number | string
}

/** The staff's own account, and who helps. */
export interface AccountApi {
  '/api/mch/home/changeBindWx': { fields: { code: string }, data: Nothing }
  /** The profile may stand beside `data`. */
  '/api/mch/user/getUserInfo': Codeless<{ fields: Nothing, data: Partial<OwnProfile>, more: OwnProfile }>
  '/api/mch/user/editUserInfo': { fields: OwnProfile, data: Nothing }
  /** Both answer the text to show. */
  '/api/mch/home/changePassword': Once<{ fields: { old_password: string, password: string, password_confirmation: string }, data: string }>
  '/api/mch/home/changePhone': Once<{ fields: { new_phone: string, new_phone_code: string }, data: string }>
  /** Cancels the account; the answer is the text to show. */
  '/api/mch/home/unsubscribe': { fields: { phone: string, phone_code: string }, data: string }
  '/api/mch/home/customerService': { fields: Nothing, data: ServiceContact[] }
}
