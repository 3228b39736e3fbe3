import type { CheckoutAnswer, CheckoutChoices, OrderToPay, PayState, PlacedOrder } from './checkout'
import type { Change, Code, Codeless, Id, Nothing } from './envelope'
import type { ShopSummary } from './goods'

/**
 * How an auction stands for who is asking: 0 has not begun, 1 runs, 2 went to somebody else, 3 was won and waits for
 * the order, 4 was won and ordered, 5 ended without a winner.
 */
export type AuctionMark = number

export interface AuctionRow {
  id: Id
  title: string
  imgurl: string
  /** Starting price, and the least that a bid adds. */
  price: Code
  add_price: Code
  /** People who take part. */
  pepole: number
  /** Local date and time. */
  starttime: string
  endtime: string
  /** Seconds until it begins, or ends. */
  lefttime: number | undefined
  mark: AuctionMark
  /** 1: the shopper has paid its deposit. */
  is_promise: number
  /** 1: its goods are paid, and nothing can be bid any more. */
  is_pay: number
  /** With mark 4, 1: the order is paid. */
  is_buy: number
  /** The order that the winner has placed; one that was closed unpaid is followed by another. */
  trade_no: string
}

export interface AuctionBid {
  user_name: string
  price: Code
  add_time: string
}

export interface AuctionDetail {
  id: Id
  imgurl: string
  title: string
  price: Code
  current_price: Code
  market_price: Code
  pepole: number
  /** The deposit. */
  promise: Code
  add_price: Code
  /** The chosen size and colour. */
  attr: string
  /** HTML. */
  content: string
  /** Who has won. */
  user_name: string
  product_id: Id
}

export interface AuctionAnswer {
  order: AuctionDetail
  from_mark: AuctionMark
  startTime: string
  endTime: string
  lefttime: number
  /** Nobody has won it, or its goods are not sold now. */
  is_invalid: boolean
  is_promise: number
  /** What the button opens: 0 nothing yet, 1 the form that pays the deposit, 2 the form for a bid. */
  form_type: number
  /** 0: not begun, 1: bids are taken, 2: over. */
  jp_status: number
  /** 1: the newest bid is the shopper's own. */
  formMy_old: number
  /** 1: nobody has bid yet. */
  bid_money: number
  /** Bids of the shopper, and of everybody, the newest first. */
  res_my: AuctionBid[]
  res_ove: AuctionBid[]
  shop_list: ShopSummary
  /** What the deposit can be paid with; visitors have nothing. */
  pay?: PayState
}

interface OfAuction { id: Id }

export interface AuctionsActions {
  /** "ready", "running" or "my"; an auction that has ended stays under "running". */
  'auction/index': Codeless<{ fields: { type: string, page: number }, data: { list: AuctionRow[] } }>
  'auction/detail': { fields: OfAuction, data: AuctionAnswer }
  /** The deposit that is to be paid before the first bid: the same one, however often it is asked for. */
  'auction/promise': Change<{ fields: OfAuction, data: OrderToPay }>
  /** The same bid sent again, after a lost answer, counts once. */
  'auction/bid': Change<{ fields: OfAuction & { price: string }, data: Nothing }>
  /** The winner's order, as `order/settlement` and `order/place` have it for goods. */
  'auction/settlement': { fields: CheckoutChoices & OfAuction, data: CheckoutAnswer }
  'auction/place': Change<{ fields: PlacedOrder & OfAuction, data: OrderToPay }>
  'auction/record': Codeless<{ fields: OfAuction, data: { res?: AuctionBid[] } }>
  /** HTML. */
  'auction/rule': Codeless<{ fields: Nothing, data: { my_rule: string } }>
}
