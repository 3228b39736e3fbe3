import type { Nothing, Once } from './envelope'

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
  accept_appointment: boolean | number
  is_accept_push: boolean | number
}

/** The staff's own account, and who helps. */
export interface AccountApi {
  '/api/mch/home/changeBindWx': { fields: { code: string }, data: Nothing }
  '/api/mch/user/getUserInfo': { fields: Nothing, data: OwnProfile }
  '/api/mch/user/editUserInfo': { fields: OwnProfile, data: Nothing }
  /** Both answer the text to show. */
  '/api/mch/home/changePassword': Once<{ fields: { old_password: string, password: string, password_confirmation: string }, data: string }>
  '/api/mch/home/changePhone': Once<{ fields: { new_phone: string, new_phone_code: string }, data: string }>
  /** Cancels the account; the answer is the text to show. */
  '/api/mch/home/unsubscribe': { fields: { phone: string, phone_code: string }, data: string }
  '/api/mch/home/customerService': { fields: Nothing, data: ServiceContact[] }
}
