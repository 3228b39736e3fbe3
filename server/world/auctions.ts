import type { Goods } from './goods'
import type { PaidBy } from './orders'
import type { Person } from './people'

export interface AuctionDeposit {
  sNo: string
  user_id: number
  money: number
  created: Date
  /** How its money came; it goes back the same way. */
  paid_by?: PaidBy
  returned?: boolean
}

/** One piece for whoever bids the most; it is set aside from the shop's stock. */
export interface Auction {
  id: number
  goods_id: number
  sku_id: number
  /** Starting price, the least that a bid adds, and what everybody pays before the first bid. */
  price: number
  add_price: number
  promise: number
  begins: Date
  ends: Date
  deposits: AuctionDeposit[]
  /** The last one is the highest. */
  bids: { user_id: number, price: number, created: Date }[]
  /** It has ended, and the money of the others has gone back. */
  settled?: boolean
  /** Its goods had left the shelf by then: nobody has won it. */
  withdrawn?: boolean
  /** The winner's order; one that was closed unpaid is followed by another. */
  order_id?: number
}

export interface Auctions { auctions: Auction[] }

const MINUTE = 60_000

/** When it ends, in minutes from now; how long it runs; its bidders in turn, by their place among the people. */
type Plan = [ends: number, lasts: number, bidders: number[]]

const PLANS: Plan[] = [
  [5, 120, [4, 6, 4]],
  [47, 300, []],
  [180, 600, [3, 6]],
  [600, 900, [6, 8, 3, 8, 3]],
  [1500, 2000, [7]],
  // over: won by the first of the people, lost, and without a bid
  [-3, 1440, [5, 0, 5, 0]],
  [-90, 1440, [0, 6]],
  [-200, 1440, []],
  // these begin in three minutes, and later
  [63, 60, []],
  [1680, 240, []],
  [3120, 240, []],
]

export function seedAuctions(people: Person[], goods: Goods[], now: Date): Auctions {
  const at = (minutes: number) => new Date(now.getTime() + minutes * MINUTE)
  const offered = goods.filter(({ id, status, skus }) => id > 30 && status === 2 && skus[0].stock > 1)
  return {
    auctions: PLANS.map(([ends, lasts, bidders], place): Auction => {
      const { id: goods_id, skus: [sku] } = offered[place]
      const [price, add_price, promise] = [Math.round(sku.price * 0.3), 5, 20]
      sku.stock--
      return {
        id: place + 1, goods_id, sku_id: sku.id, price, add_price, promise,
        begins: at(ends - lasts),
        ends: at(ends),
        deposits: [...new Set(bidders)].map(bidder => ({ sNo: `YJ${place + 1}${people[bidder].id}`, user_id: people[bidder].id, money: promise, created: at(ends - lasts + 1), paid_by: 'channel' })),
        bids: bidders.map((bidder, turn) => ({
          user_id: people[bidder].id,
          price: price + add_price * (turn + 1),
          created: at(Math.min(ends, 0) - (bidders.length - turn) * 7),
        })),
      }
    }),
  }
}
