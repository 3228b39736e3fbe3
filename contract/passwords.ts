import type { Nothing } from './envelope'

export interface PasswordActions {
  'login/forget_zhanghao': { fields: { zhanghao: string }, data: { mobile: string } }
  /** Refuses with 220. */
  'user/secret_key': { fields: { phone: string }, data: Nothing }
  'login/forget_code': { fields: { phone: string, keyCode: string }, data: Nothing }
  'login/forgotpassword': { fields: { phone: string, password: string, keyCode: string }, data: Nothing }
}
