import type { OrderToPay, PaymentWays } from './checkout'
import type { Change, Code, Codeless, Nothing } from './envelope'

/** Money that came to a shopper's wallet, or left it: the type says which. */
export interface WalletEntry { type: Code, add_date: string, money: Code }

export interface WalletActions {
  'user/details': {
    fields: Nothing
    data: {
      user_money: string
      unit: string
      /** The newest; more follow with `user/wallet_detailed`. */
      list: WalletEntry[]
      /** 1: a withdrawal is being looked at. */
      status: Code
    }
  }
  /** What follows on the entries that `user/details` gave. */
  'user/wallet_detailed': Codeless<{ fields: { page: number }, data: { list: WalletEntry[] } }>
  'recharge/index': { fields: Nothing, data: { payment: PaymentWays, hint: string } }
  /** Sent again after a lost answer it is one top-up. */
  'recharge/recharge': Change<{ fields: { money: string, attempt: string }, data: OrderToPay }>
}
