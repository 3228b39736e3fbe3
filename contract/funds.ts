import type { Change, Codeless, Id, Nothing, Once } from './envelope'

export interface WalletSummary {
  account_money: string
  integral_money: string
  all_money: string
  /** HTML that explains the wallet. */
  illustrate: string
}

export interface BankCard {
  id: Id
  Bank_name: string
  /** Its last digits. */
  Bank_card_number: string
}

export interface NewBankCard {
  user_name: string
  bank_number: string
  bank_name: string
  branch: string
  is_default: number
}

/** What a withdrawal has to keep to, and where it can go. */
export interface WithdrawalTerms {
  /** What can be withdrawn. */
  money: string
  /** What stays of the balance until requests for returns are decided. */
  held?: string
  min_amount: string
  /** The most that leaves at once, where there is a limit. */
  max_amount?: string
  service_charge: string
  /** Where the code goes. */
  phone: string
  /** The default card first. */
  cards: BankCard[]
}

export interface NewWithdrawal {
  money: string
  bank_id: Id
  keyCode: string
  /** The same when somebody sends it again. */
  attempt: string
}

/** A withdrawal that was asked for, and the card that it goes to. */
export interface Withdrawn extends Omit<BankCard, 'id'> {
  id?: Id
  money: string
}

export interface WithdrawalRow {
  id: Id
  type_name: string
  addtime: string
  /** 0 under review, 1 done, 2 refused. */
  status: number
  money: string
}

export interface FundsRow {
  type_name: string
  remake: string
  /** 1 in, 2 out. */
  status: number
  price: string
  integral: string
  addtime: string
  /** What there was afterwards. */
  account_money: string
  integral_money: string
}

/** The rows of a day. */
export interface DayGroup<Row> { time: string, res: Row[] }

export interface WithdrawalDetail {
  status: number
  list: {
    money: string
    s_charge: string
    Bank_name: string
    Bank_card_number: string
    add_date: string
    examine_date: string
    refuse: string
  }
}

/** A card as its owner edits it. */
export interface KnownCard extends BankCard { user_name: string, branch: string, is_default: number }

export interface EditedCard extends Omit<NewBankCard, 'bank_number'> {
  id: Id
  /** Only when it was typed anew. */
  bank_number?: string
}

export type Terms = { fields: Nothing, data: WithdrawalTerms }
export type Withdraw = Change<{ fields: NewWithdrawal, data: { id: Id } }>
type Cards = { fields: Nothing, data: BankCard[] }
type OneCard = { fields: { id: Id }, data: KnownCard }
/** A number that is known already puts its card right. */
type AddCard = Once<Change<{ fields: NewBankCard, data: BankCard }>>
type EditCard = Change<{ fields: EditedCard, data: BankCard }>
type RemoveCard = Change<{ fields: { id: Id }, data: Nothing }>

export interface FundsActions {
  'mch/my_wallet': { fields: { shop_id: Id | string }, data: WalletSummary }
  'mch/withdrawal_terms': Terms
  'mch/withdrawal_code': { fields: Nothing, data: Nothing }
  'mch/withdraw': Withdraw
  /** `status` -1: all. Ten days a page. */
  'mch/withdrawals': { fields: { page: number, status: number }, data: { list: DayGroup<WithdrawalRow>[] } }
  'mch/withdrawal': { fields: { id: Id }, data: WithdrawalDetail }
  'mch/del_withdrawal': Change<{ fields: { id: Id }, data: Nothing }>
  /** Money, or with `type` 3 points. Ten days a page. */
  'mch/funds_records': { fields: { page: number, type: number }, data: { list: DayGroup<FundsRow>[] } }
  'MchBank/addBank': AddCard
  'MchBank/bankList': Codeless<Cards>
  'MchBank/bank': OneCard
  'MchBank/editBank': EditCard
  'MchBank/delBank': RemoveCard
  'user/withdrawal_terms': Terms
  'user/withdrawal_code': { fields: Nothing, data: Nothing }
  'user/withdraw': Withdraw
  'user/addBank': AddCard
  'user/bank_list': Codeless<Cards>
  'user/bank': OneCard
  'user/editBank': EditCard
  'user/delBank': RemoveCard
}
