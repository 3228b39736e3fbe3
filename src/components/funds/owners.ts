import { act, commit } from '@/common/req/action'

/** Whose money it is: how a withdrawal asks the server, and where its pages are. */
export const merchantFunds = {
  terms: () => act('mch/withdrawal_terms', {}),
  sendCode: () => act('mch/withdrawal_code', {}),
  withdraw: (fields: Parameters<typeof commit<'mch/withdraw'>>[1]) => commit('mch/withdraw', fields),
  addCard: (fields: Parameters<typeof commit<'MchBank/addBank'>>[1]) => commit('MchBank/addBank', fields),
}

export type FundsOwner = typeof merchantFunds
