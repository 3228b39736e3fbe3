import type { AmountRow, AppointmentAmounts } from '@contract/tasks'
import type { ServiceProduct } from '@contract/services'
import { mergeRecord } from './merging'
import { sum } from './money'

export type AmountField = 'amount' | 'performance' | 'product_num' | 'labor_costs' | 'nursing_costs'

/** Where a digit goes: one of the fields, or the row of a service. */
export type Place = AmountField | number

/** More digits than money has would lose their last ones. */
const LONGEST = 9

const usedUp = (rows: AmountRow[]) => sum(rows.map(({ amount }) => amount))

/** An empty sheet for the services of an appointment. */
export function newAmounts(services: Partial<ServiceProduct>[] = []): AppointmentAmounts {
  return {
    amount: '', performance: '', labor_costs: '', nursing_costs: '',
    product_num: services.length,
    product_arr: services.map(service => ({ ...service, amount: 0 })),
  }
}

/** The number of services and what they used up follow the rows. */
export function withRows(amounts: AppointmentAmounts, product_arr: AmountRow[]): AppointmentAmounts {
  return { ...amounts, product_arr, product_num: product_arr.length, nursing_costs: usedUp(product_arr) }
}

/** The sheet once other services are booked than those that it began with. What was typed stays. */
export function renewed(amounts: AppointmentAmounts, before: Partial<ServiceProduct>[] = [], now: Partial<ServiceProduct>[] = []): AppointmentAmounts {
  const whole = mergeRecord(newAmounts(before), amounts, newAmounts(now), () => {}, { product_arr: ({ product_id }) => product_id || 'none' })
  // a number was not typed
  return typeof amounts.product_num === 'number' ? { ...whole, product_num: whole.product_arr.length } : whole
}

/** What a place shows: nothing where the app itself has put 0. A row that is gone shows not even that. */
export function shown({ product_arr, ...fields }: AppointmentAmounts, place: Place): string | undefined {
  if (typeof place !== 'number') return fields[place] === 0 ? '' : String(fields[place])
  const row: AmountRow | undefined = product_arr[place]
  return row && (Number(row.amount) ? String(row.amount) : '')
}

function put(amounts: AppointmentAmounts, place: Place, value: string): AppointmentAmounts {
  if (typeof place !== 'number') return { ...amounts, [place]: value }
  const product_arr = amounts.product_arr.map((row, at) => at === place ? { ...row, amount: value } : row)
  return { ...amounts, product_arr, nursing_costs: usedUp(product_arr) }
}

export function typeDigit(amounts: AppointmentAmounts, place: Place, digit: string) {
  const before = shown(amounts, place)
  return before === undefined || before.length >= LONGEST ? amounts : put(amounts, place, before + digit)
}

export function eraseDigit(amounts: AppointmentAmounts, place: Place) {
  const before = shown(amounts, place)
  return before ? put(amounts, place, before.slice(0, -1)) : amounts
}
