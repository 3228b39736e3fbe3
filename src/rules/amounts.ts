import type { AmountRow, AppointmentAmounts } from '@contract/tasks'
import type { ServiceProduct } from '@contract/services'
import { sum } from './money'

export type AmountField = 'amount' | 'performance' | 'product_num' | 'labor_costs' | 'nursing_costs'

/** Where a digit goes: one of the fields, or the row of a service. */
export type Place = AmountField | number

/** More digits than money has would lose their last ones. */
const LONGEST = 9

/** The rows' sum and number follow the rows. */
export function withRows(amounts: AppointmentAmounts, product_arr: AmountRow[]): AppointmentAmounts {
  return { ...amounts, product_arr, product_num: product_arr.length, nursing_costs: sum(product_arr.map(({ amount }) => amount)) }
}

/** An empty sheet for the services of an appointment. */
export function newAmounts(services: ServiceProduct[] = []): AppointmentAmounts {
  return {
    amount: '', performance: '', labor_costs: '', nursing_costs: '',
    product_num: services.length,
    product_arr: services.map(service => ({ ...service, amount: 0 })),
  }
}

function put(amounts: AppointmentAmounts, place: Place, value: number | string): AppointmentAmounts {
  if (typeof place !== 'number') return { ...amounts, [place]: value }
  const product_arr = amounts.product_arr.map((row, at) => at === place ? { ...row, amount: value } : row)
  return { ...amounts, product_arr, nursing_costs: sum(product_arr.map(({ amount }) => amount)) }
}

function at(amounts: AppointmentAmounts, place: Place) {
  return typeof place === 'number' ? amounts.product_arr[place]?.amount : amounts[place]
}

export function typeDigit(amounts: AppointmentAmounts, place: Place, digit: string) {
  const before = at(amounts, place)
  if (before === undefined || String(before).length >= LONGEST) return amounts
  const fresh = typeof place === 'number' && !Number(before)
  return put(amounts, place, fresh ? digit : `${before}${digit}`)
}

export function eraseDigit(amounts: AppointmentAmounts, place: Place) {
  const before = at(amounts, place)
  return before === undefined ? amounts : put(amounts, place, String(before).slice(0, -1))
}
