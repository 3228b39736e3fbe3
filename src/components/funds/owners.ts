import type { BankCard, NewBankCard, NewWithdrawal, WithdrawalTerms, Withdrawn } from '@contract/funds'
import { act, commit } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'

/** Whose money it is: how its pages ask the server. */
export interface FundsOwner {
  /** Asked with an attempt, also what became of that. */
  terms: (attempt?: string) => Promise<Answer<WithdrawalTerms>>
  sendCode: () => Promise<Answer<unknown>>
  withdraw: (fields: NewWithdrawal) => Promise<Answer<Withdrawn>>
  addCard: (fields: NewBankCard) => Promise<Answer<BankCard>>
}

export const merchantFunds: FundsOwner = {
  terms: attempt => act('mch/withdrawal_terms', { attempt }),
  sendCode: () => act('mch/withdrawal_code', {}),
  withdraw: fields => commit('mch/withdraw', fields),
  addCard: fields => commit('MchBank/addBank', fields),
}
