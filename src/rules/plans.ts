import type { PlanCustomer, TargetMonth } from '@contract/plans'
import { parseTime } from './dates'
import type { Lists } from './merging'

export const [PERFORMANCE, CONSUMPTION, CARE] = [1, 2, 3]

/** What a row can be made; care comes from the server alone. */
export const PLAN_TYPES = [{ value: PERFORMANCE, label: '业绩目标' }, { value: CONSUMPTION, label: '消耗目标' }]

const monthNumber = (date: Date) => date.getFullYear() * 12 + date.getMonth()

/** Why the plan of a month, such as "2024-05", cannot be changed; nothing when it can. */
export function planFault(own: boolean, date: string, foreign = '仅限本人修改!', now = new Date()) {
  if (!own) return foreign
  return monthNumber(parseTime(date)) < monthNumber(now) ? '已过期，不可修改!' : ''
}

const whole = (typed: number | string) => Math.trunc(Number(typed)) || 0

/** What a customer's card comes to; parts of a yuan do not count. */
export function cardTotals({ sublist }: PlanCustomer) {
  const amountsOf = (type: number) => sublist.reduce((total, row) => row.type === type ? total + whole(row.amount) : total, 0)
  return {
    amounts: amountsOf(PERFORMANCE),
    expendAmounts: amountsOf(CONSUMPTION),
    arrived_nums: sublist.reduce((total, { arrived_num }) => total + whole(arrived_num), 0),
  }
}

/** Ten thousand and more in short: 12345 reads "1.23W". */
export function shortNumber(value: number) {
  return value < 10_000 ? String(value) : `${Number((value / 10_000).toFixed(2))}W`
}

/** What keeps a plan from being handed in; care needs neither an amount nor a service. */
export function missingIn(cards: PlanCustomer[]) {
  if (!cards.length) return '请先填写计划!'
  for (const { customer_name, sublist } of cards) {
    for (const { type, amount, arrived_num, product_id } of sublist) {
      if (type === CARE) continue
      if (!Number(amount) && !(type === CONSUMPTION && arrived_num)) return `${customer_name}目标金额为空!`
      if (!product_id) return `${customer_name}项目为空!`
    }
  }
  return ''
}

/** A plan is handed in whole. A customer may have several cards: they are told apart by their order. */
export const PLAN_LISTS: Lists<Pick<TargetMonth, 'plan_data'>> = { plan_data: { id: ({ customer_id }) => customer_id, lists: { sublist: ({ id }) => id } } }
