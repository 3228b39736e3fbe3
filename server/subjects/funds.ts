/*
 * Offers the same wallet, withdrawal and bank card steps to shops and to shoppers. For each side
 * fundsOf builds a set of answers from a function that derives the owner from the session, and the
 * table assigns them to the calls.
 */
import type { FundsActions } from '../../contract/funds'
import { keepsFunds } from '../../src/rules/staff'
import { refuse, type Answers } from '../answers'
import { fundsOf } from '../rules/funds'

/**
 * The key names the shop and not the person, so staff who may see funds share one. The word in
 * front keeps shop 1 apart from shopper 1.
 */
const merchant = fundsOf(({ person }) => keepsFunds(person) ? `merchant ${person.mch_id}` : refuse('没有查看资金的权限'))

/** Everybody looks after the own wallet. */
const shopper = fundsOf(({ person }) => `shopper ${person.id}`, { oneByOne: true })

export const funds: Answers<FundsActions> = {
  'mch/my_wallet': merchant.wallet,
  'mch/withdrawal_terms': merchant.terms,
  'mch/withdrawal_code': merchant.code,
  'mch/withdraw': merchant.withdraw,
  'mch/withdrawals': merchant.withdrawals,
  'mch/withdrawal': merchant.withdrawal,
  'mch/del_withdrawal': merchant.remove,
  'mch/funds_records': merchant.records,
  'MchBank/addBank': merchant.addCard,
  'MchBank/bankList': merchant.cards,
  'MchBank/bank': merchant.card,
  'MchBank/editBank': merchant.editCard,
  'MchBank/delBank': merchant.removeCard,
  'user/withdrawal_terms': shopper.terms,
  'user/withdrawal_code': shopper.code,
  'user/withdraw': shopper.withdraw,
  'user/addBank': shopper.addCard,
  'user/bank_list': shopper.cards,
  'user/bank': shopper.card,
  'user/editBank': shopper.editCard,
  'user/delBank': shopper.removeCard,
}
