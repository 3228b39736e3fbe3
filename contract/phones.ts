import type { Change, Nothing, Once } from './envelope'

/** Ways to a shopper's phone number beside the SMS code for a new one. */
export interface PhonesActions {
  /** The code went to the number whose orders, addresses and coupons come to this account. */
  'user/synchronize': Once<Change<{ fields: { mobile: string, keyCode: string }, data: Nothing }>>
  /** Opens the number that WeChat has told, which comes sealed. */
  'login/getWxInfo': { fields: { session_key: string, encryptedData: string, iv: string }, data: { phoneNumber: string } }
  /** Binds a number that was opened like this; `y_phone` stays empty. */
  'user/bind_phone': Change<{ fields: { y_phone: string, x_phone: string }, data: Nothing }>
}
