/*
 * Gives the withdrawal and card pages one set of calls, whoever owns the money. `useWithdrawal`
 * gets such an object and never names an endpoint itself. `fundsOwner` picks the merchant for
 * 'store' and the shopper for any other or absent type; it never returns `commissionFunds`, which
 * has to be passed directly.
 */
import type { BankCard, EditedCard, KnownCard, NewBankCard, NewWithdrawal, WithdrawalTerms } from '@contract/funds'
import type { Id } from '@contract/envelope'
import { act, commit } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { distribution_tocashFlow } from '@/language/distribution'
import { myFinance, myWallet } from '@/language/funds'

/** Whose money it is: how its pages ask the server. */
export interface FundsOwner {
  /** Where withdrawals are listed. */
  listed: () => string
  /**
   * Read again after a withdrawal whose answer was lost: `useWithdrawal` takes it as paid if
   * `money` fell by exactly the amount sent. The first of `cards` is chosen when none is yet.
   */
  terms: () => Promise<Answer<WithdrawalTerms>>
  sendCode: () => Promise<Answer<unknown>>
  /**
   * A lost answer must stay distinguishable from a refusal: a refusal is told at once, while a
   * lost one leads to a look at the balance. The `id` becomes part of the result handed to the
   * caller.
   */
  withdraw: (fields: NewWithdrawal) => Promise<Answer<{ id: Id }>>
  addCard: (fields: NewBankCard) => Promise<Answer<BankCard>>
  cards: () => Promise<Answer<BankCard[]>>
  card: (id: Id) => Promise<Answer<KnownCard>>
  /**
   * Answers with a whole `BankCard`, the shape in which `keepCard` of `useWithdrawal` replaces the
   * entry with the same id.
   */
  editCard: (fields: EditedCard) => Promise<Answer<BankCard>>
  removeCard: (id: Id) => Promise<Answer<unknown>>
  /** One of the cards is where money goes first. */
  hasDefault?: boolean
}

export const merchantFunds: FundsOwner = {
  // A function, so the title is looked up when asked for, not when this module loads.
  listed: () => myFinance.title,
  terms: () => act('mch/withdrawal_terms', {}),
  sendCode: () => act('mch/withdrawal_code', {}),
  withdraw: fields => commit('mch/withdraw', fields),
  addCard: fields => commit('MchBank/addBank', fields),
  cards: () => act('MchBank/bankList', {}),
  card: id => act('MchBank/bank', { id }),
  editCard: fields => commit('MchBank/editBank', fields),
  removeCard: id => commit('MchBank/delBank', { id }),
  hasDefault: true,
}

export const shopperFunds: FundsOwner = {
  listed: () => myWallet.title,
  terms: () => act('user/withdrawal_terms', {}),
  sendCode: () => act('user/withdrawal_code', {}),
  withdraw: fields => commit('user/withdraw', fields),
  addCard: fields => commit('user/addBank', fields),
  cards: () => act('user/bank_list', {}),
  card: id => act('user/bank', { id }),
  editCard: fields => commit('user/editBank', fields),
  removeCard: id => commit('user/delBank', { id }),
}

/** Commission goes to the shopper's cards. */
export const commissionFunds: FundsOwner = {
  ...shopperFunds,
  // These entries must follow the spread, or the shopper's would win. The card calls are
  // inherited, so changing them in `shopperFunds` changes them here too.
  listed: () => distribution_tocashFlow.title,
  terms: () => act('commcenter/withdrawal_terms', {}),
  sendCode: () => act('commcenter/withdrawal_code', {}),
  withdraw: fields => commit('commcenter/withdraw', fields),
}

/** The pages of a wallet serve the merchant's money, too: their address says so. */
export const fundsOwner = (type = '') => type === 'store' ? merchantFunds : shopperFunds
