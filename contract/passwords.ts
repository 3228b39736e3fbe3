import type { Change, Nothing, Once } from './envelope'

/** How somebody's account is secured; 1: there is such a password. */
export interface Security {
  mobile: string
  has_password: number
  has_pay_password: number
}

export interface PasswordActions {
  'user/security': { fields: Nothing, data: Security }
  'login/forget_zhanghao': { fields: { zhanghao: string }, data: { mobile: string } }
  /** Refuses with 220. */
  'user/secret_key': { fields: { phone: string }, data: Nothing }
  'login/forget_code': { fields: { phone: string, keyCode: string }, data: Nothing }
  /** A code for the wallet's password goes to the person's own phone. */
  'user/pay_code': { fields: Nothing, data: Nothing }
  /** The first password of a wallet. */
  'user/set_pay_password': Once<Change<{ fields: { keyCode: string, password: string }, data: Nothing }>>
  /** Another one for a wallet that has a password. */
  'user/change_pay_password': Once<Change<{ fields: { keyCode: string, password: string }, data: Nothing }>>
  'login/forgotpassword': Once<Change<{ fields: { phone: string, password: string, keyCode: string }, data: Nothing }>>
}
