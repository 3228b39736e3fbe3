import { money, sum, type Amount } from './money'

/** A bid adds at least the auction's step to the latest price. */
export const lowestBid = (latest: Amount, step: Amount) => money(sum([latest, step]))
