import { sum } from '../../src/rules/money'
import { RECEIVED, type Orders } from './orders'
import type { Person } from './people'

/** Whose money it is: a kind of owner, and its id. */
export type Owner = `${string} ${number}`

export interface Card {
  id: number
  owner: Owner
  user_name: string
  bank_name: string
  bank_number: string
  branch: string
  is_default: number
}

export interface Withdrawal {
  id: number
  owner: Owner
  attempt: string
  money: number
  /** Part of the money. */
  s_charge: number
  bank_name: string
  bank_number: string
  /** 0 under review, 1 done, 2 refused. */
  status: number
  /** The card is in the name of whoever asked. */
  own: boolean
  added: Date
  examined?: Date
  refuse: string
}

/** Money or points that came to an owner, or left: what there is is their sum. */
export interface FundsEntry {
  id: number
  owner: Owner
  type_name: string
  remake: string
  /** Below 0: it left. */
  price: number
  integral: number
  created: Date
}

/** An amount that somebody pays a shop on the spot, by a code. */
export interface Collection {
  id: number
  mch_id: number
  /** What the code names it by. */
  token: string
  money: number
  remark: string
  created: Date
  /** Another code has taken its place. */
  over?: boolean
  paid?: Date
  /** By which the payment counts once. */
  attempt?: string
}

export interface Funds {
  collections: Collection[]
  cards: Card[]
  withdrawals: Withdrawal[]
  fundsEntries: FundsEntry[]
}

const MCH = 1
const owner: Owner = `merchant ${MCH}`
const DAY = 24 * 3_600_000

/** A shop earns what is not paid back, once the shopper has the goods. */
function seedIncome({ orders, afterSales }: Pick<Orders, 'orders' | 'afterSales'>, now: Date): Omit<FundsEntry, 'id'>[] {
  return orders.filter(({ status }) => RECEIVED.includes(status)).map(({ shop_id, sNo, z_price, lines, created }) => {
    const back = afterSales.filter(({ line_id, r_type }) => [4, 9].includes(r_type) && lines.some(({ id }) => id === line_id))
    return {
      owner: `merchant ${shop_id}`, type_name: '商城订单', remake: `订单 ${sNo}`, price: sum([z_price, ...back.map(({ amount }) => -amount)]), integral: 0,
      created: new Date(Math.min(created.getTime() + 2 * DAY, now.getTime())),
    }
  })
}

export function seedFunds(people: Person[], sold: Pick<Orders, 'orders' | 'afterSales'>, now: Date): Funds {
  const ago = (days: number, hour = 10) => new Date(now.getFullYear(), now.getMonth(), now.getDate() - days, hour, 20)
  const boss = people.find(({ mch_id }) => mch_id === MCH)!
  const entries = seedIncome(sold, now)
  entries.push(
    { owner, type_name: '活动赠送', remake: '平台活动赠送积分', price: 0, integral: 200, created: ago(6, 9) },
    { owner, type_name: '积分兑换', remake: '兑换门店物料', price: 0, integral: -80, created: ago(2, 9) },
    { owner, type_name: '提现', remake: '提现到招商银行', price: -2000, integral: 0, created: ago(9, 15) },
    { owner, type_name: '提现', remake: '提现到招商银行', price: -500, integral: 0, created: ago(12, 15) },
    { owner, type_name: '提现退回', remake: '提现审核未通过，金额已退回', price: 500, integral: 0, created: ago(11, 11) },
  )
  return {
    collections: [],
    cards: [{ id: 1, owner, user_name: boss.nickname, bank_name: '招商银行', bank_number: '6225880100002668', branch: '杭州文三路支行', is_default: 1 }],
    withdrawals: [
      { id: 1, owner, attempt: '', money: 2000, s_charge: 12, bank_name: '招商银行', bank_number: '6225880100002668', status: 1, own: true, added: ago(9, 15), examined: ago(8, 11), refuse: '' },
      { id: 2, owner, attempt: '', money: 500, s_charge: 3, bank_name: '招商银行', bank_number: '6225880100002668', status: 2, own: false, added: ago(12, 15), examined: ago(11, 11), refuse: '开户姓名与银行卡不一致' },
    ],
    fundsEntries: entries.sort((one, other) => one.created.getTime() - other.created.getTime()).map((entry, at) => ({ ...entry, id: at + 1 })),
  }
}
