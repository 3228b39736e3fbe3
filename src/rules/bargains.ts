/*
 * Turns a bargain's status, time left, amounts and order flags into the names of texts, times and
 * buttons, and into where a tap leads. One group of functions serves goods on offer, another the
 * shopper's own bargains, and the last picks the next step for owner or friend. They keep no state
 * and mostly return at the first condition that holds, so the order of the checks is part of the
 * rules.
 */
import type { BargainProgress, BargainRecord } from '@contract/bargains'
import { decimal, type Amount } from './money'

/**
 * Amounts may come as text, and "0.00" would be truthy, so they are compared as decimals.
 */
const has = (amount: Amount) => decimal(amount).gt(0)

/** What a row says of the price: "moneyArr" stands for the amounts cut and left. */
type Standing = 'moneyArr' | 'lowest' | 'nolowest' | 'timeout' | 'payment' | 'payment1' | 'account_paid'

const missed = ({ original_price }: BargainRecord) => has(original_price) ? 'nolowest' : 'timeout'

/** Goods on offer: what the shopper has come to with them. */
export function offerStanding(row: BargainRecord): Standing | undefined {
  const { priceDown, leftTime, status } = row
  if (has(priceDown)) return 'moneyArr'
  // Without time left, status 2 has no text here.
  if (leftTime > 0 && status === 2) return 'lowest'
  return status === -2 ? missed(row) : undefined
}

/** What a time counts to. */
type TimeName = 'overdue' | 'startAfter' | 'endAfter' | 'finish' | 'cancelOrder'

export function offerTime({ leftTime, status, isbegin }: BargainRecord): TimeName {
  if (leftTime > 0 && status === 2) return 'overdue'
  return isbegin === 0 ? 'startAfter' : 'endAfter'
}

export interface RowButton {
  name?: 'bargainBtn' | 'continueBtn' | 'notBegun' | 'hasEnded' | 'Bargaining_success' | 'Bargaining_failed'
  /** Where it leads; without that a tap counts for the row. */
  to?: 'progress' | 'confirmation' | 'order'
  grey?: boolean
}

export function offerButton({ isbegin, leftTime, status }: BargainRecord): RowButton | undefined {
  // This comes before the time: goods that have not begun can have a positive leftTime, which
  // would otherwise open the progress.
  if (isbegin === 0) return { name: 'notBegun', grey: true }
  if (leftTime > 0) return { name: status === 0 ? 'bargainBtn' : 'continueBtn', to: 'progress' }
  // At exactly 0 there is neither a running nor an ended button.
  return leftTime < 0 ? { name: 'hasEnded', grey: true } : undefined
}

const isOrdered = ({ hasorder }: BargainRecord) => hasorder === 1
const awaitsPayment = (row: BargainRecord) => row.gopay === 1 && isOrdered(row)

/** The shopper's own bargain: what it has come to, and whether the prices stand above that. */
export function ownStanding(row: BargainRecord): { prices?: boolean, text?: Standing } {
  const { status, original_price, leftTime, gopay } = row
  if (status === 1 && has(original_price)) return { prices: true, text: 'moneyArr' }
  if (leftTime > 0 && status === 2) return { text: gopay === 1 ? 'payment' : 'lowest' }
  if (status === -1) return { prices: true, text: missed(row) }
  // Reached only when no time is left, since the check of status 2 above takes the rest.
  if (status === 2 && !isOrdered(row)) return { text: 'payment1' }
  if (awaitsPayment(row)) return { text: 'payment' }
  return { text: status === 3 ? 'account_paid' : undefined }
}

/** The time of the shopper's own bargain, and whether it still matters. */
export function ownTime(row: BargainRecord): { live: boolean, name?: TimeName } {
  // A time is live in three cases: status 1 with time left, status 2 without an order, or an order
  // that awaits payment. The name follows the status alone, so an ordered status 2 still has
  // "cancelOrder" while live is false.
  const { leftTime, status } = row
  return {
    live: leftTime > 0 && status === 1 || status === 2 && !isOrdered(row) || awaitsPayment(row),
    name: status === 2 ? 'cancelOrder' : status === 1 ? 'finish' : undefined,
  }
}

export function ownButton(row: BargainRecord): RowButton {
  const { leftTime, status } = row
  if (leftTime > 0 && status === 1) return { name: 'continueBtn', to: 'progress' }
  if (status === 2 && !isOrdered(row)) return { name: 'Bargaining_success', to: 'confirmation' }
  if (awaitsPayment(row)) return { name: 'Bargaining_success', to: 'order' }
  if (status === -1) return { name: 'Bargaining_failed' }
  // Only an ordered bargain that awaits no payment gets here; its button leads on but has no name.
  if (status === 2) return { to: 'progress' }
  return status === 3 ? { name: 'Bargaining_success', to: 'progress' } : { name: 'Bargaining_success', grey: true }
}

export interface NextStep {
  name: 'friendShare' | 'friendSuccess' | 'share' | 'toPay' | 'obligation' | 'orderDetails' | 'finished' | 'helpFriend' | 'seeMore'
  to?: 'share' | 'pay' | 'order' | 'help' | 'more'
  light?: boolean
}

/** What owner or friend can do with a bargain now. */
export function nextStep({ list, friend, friendOver, order_id }: BargainProgress): NextStep | undefined {
  const { leftTime, hasorder, gopay, status } = list
  // Zero in original_price means that nothing is left to cut.
  const lowest = !has(list.original_price)
  if (friendOver && !lowest) return { name: 'friendShare', to: 'share' }
  if (friend && friendOver) return { name: 'friendSuccess' }
  if (leftTime > 0 && !friend && !lowest) return { name: 'share', to: 'share' }
  // The owner's steps at the lowest price come before the check for time, so a bargain with
  // leftTime -1 and no order still gives "toPay", not "finished".
  if (!friend && lowest) {
    // Either sign of an order, the flag or the id, is enough to skip this step.
    if (!hasorder && !order_id) return { name: 'toPay', to: 'pay' }
    if (gopay === 1) return { name: 'obligation', to: 'order' }
    if (status === 2) return { name: 'orderDetails', to: 'order' }
  }
  if (leftTime <= 0) return { name: 'finished', light: true }
  if (friend && !lowest) return { name: 'helpFriend', to: 'help' }
  // Left here are bargains at the lowest price with time left; a friend sees more at status -1,
  // and otherwise there is no step.
  return status === -1 && friend ? { name: 'seeMore', to: 'more' } : undefined
}
