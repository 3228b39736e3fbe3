import type { AuctionRow } from '@contract/auctions'
import { money, sum, type Amount } from './money'

/** A bid adds at least the auction's step to the latest price. */
export const lowestBid = (latest: Amount, step: Amount) => money(sum([latest, step]))

/** The moment that comes in so many seconds: clocks of phones differ from the server's. */
export const after = (seconds: number) => new Date(Date.now() + seconds * 1000)

type Standing = Pick<AuctionRow, 'mark' | 'is_buy'>

export interface WayIn {
  to: 'detail' | 'result' | 'order' | 'orders'
  /** Place of the question that comes first. */
  ask?: number
}

/** Where an auction of the mall's list leads. */
export function wayIn({ mark, is_buy, is_pay }: Standing & Pick<AuctionRow, 'is_pay'>): WayIn {
  if (mark === 1 && is_pay === 1) return { to: 'result', ask: 0 }
  if (mark === 3) return { to: 'order', ask: 1 }
  if (mark === 4 && is_buy !== 1) return { to: 'orders', ask: 2 }
  return { to: [2, 4, 5].includes(mark) || is_pay === 1 ? 'result' : 'detail' }
}

export interface OwnStanding {
  /** The time left, or when it ended. */
  time?: 'left' | 'end'
  state?: 'fail' | 'success' | 'auction'
  hint?: 'tishi1' | 'tishi2' | 'tishi3'
  /** The order can be opened. */
  order?: boolean
}

/** What a shopper's own list says of an auction. */
export function ownStanding({ mark, is_buy, trade_no }: Standing & Pick<AuctionRow, 'trade_no'>): OwnStanding {
  switch (mark) {
    case 1: return { time: 'left' }
    case 2: return { time: 'end', state: 'fail' }
    case 3: return { time: is_buy === 0 ? 'end' : undefined, ...trade_no ? { state: 'auction', hint: 'tishi3' } : { state: 'success' }, order: true }
    case 4: return [0, 1].includes(is_buy) ? { time: 'end', state: 'success', hint: is_buy ? undefined : 'tishi1', order: true } : { order: true }
    case 5: return { time: 'end', state: 'auction', hint: 'tishi2' }
    default: return { time: 'end' }
  }
}
