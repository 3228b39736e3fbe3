import type { CheckoutAnswer, PayResult } from '@contract/checkout'
import { decimal, money, times, type Amount } from './money'
import type { Price } from './orders'

/** Whether an order gets to where it is sent. */
export const DELIVERED = 1
export const NOT_DELIVERED = 2
export const NO_ADDRESS = 3

/** A wallet payment is refused with 0 or with the code of an error; whatever has no code was not paid either. */
export function wasPaid(code: number) {
  return code > 0 && code < 400
}

export function isFree(amount: Amount) {
  return decimal(amount).eq(0)
}

/** A factor as Chinese shops write it: 0.92 reads "9.2". */
export function tenths(factor: Amount) {
  return String(times(factor, 10))
}

type Reduction = Pick<CheckoutAnswer, 'bargain' | 'is_subtraction' | 'is_distribution' | 'reduce_money' | 'reduce_name'>

/** What a full-reduction offer gives: an amount, or else a gift by its name. */
export function reductionText({ bargain, is_subtraction, is_distribution, reduce_money, reduce_name }: Reduction, isDistribution: boolean) {
  if (bargain || isDistribution || is_distribution === 1 || is_subtraction !== 1) return ''
  if (isFree(reduce_money)) return reduce_name ?? ''
  return reduce_name ? '' : String(reduce_money)
}

/** The record of the last payment: JSON text, or for points the record itself. Without one nothing is known. */
export function readResult(kept: string | PayResult): Partial<PayResult> {
  if (typeof kept !== 'string') return kept ?? {}
  try {
    const result: PayResult = JSON.parse(kept)
    return { ...result, total: money(result.total) }
  }
  catch {
    return {}
  }
}

/** What was paid: money, points, or both. */
export function paidPrice({ total, total_score }: Partial<PayResult>, withPoints: boolean): Price | undefined {
  if (withPoints) return isFree(total) ? { points: total_score } : { money: total, points: total_score }
  return total === undefined ? undefined : { money: total }
}
