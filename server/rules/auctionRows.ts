import type { AuctionRow } from '../../contract/auctions'
import { timeText } from '../../src/rules/dates'
import { money } from '../../src/rules/money'
import type { Session } from '../session'
import type { Auction } from '../world/auctions'
import { goodsOf, hasPaid, isGone, orderOf, paidDeposits, runs, winnerOf } from './auctions'
import { past, wholeSeconds } from './flashSales'

export const whoAsks = (session: Session) => session.visitor ? 0 : session.person.id

function markFor(session: Session, auction: Auction) {
  if (!past(auction.begins)) return 0
  if (runs(auction)) return 1
  const winner = winnerOf(auction)
  if (!winner) return 5
  if (winner !== whoAsks(session)) return 2
  return orderOf(session.world, auction) ? 4 : 3
}

export function auctionRow(session: Session, auction: Auction): AuctionRow {
  const { world } = session
  const { name, cover } = goodsOf(world, auction)
  const mark = markFor(session, auction)
  const order = mark === 4 ? orderOf(world, auction) : undefined
  return {
    id: auction.id,
    title: name,
    imgurl: session.picture(cover),
    price: money(auction.price),
    add_price: money(auction.add_price),
    pepole: paidDeposits(auction).length,
    starttime: timeText(auction.begins),
    endtime: timeText(auction.ends),
    lefttime: Math.max(0, wholeSeconds(mark ? auction.ends : auction.begins) - Date.now()) / 1000,
    mark,
    is_promise: hasPaid(auction, whoAsks(session)) ? 1 : 0,
    is_pay: order?.paid ? 1 : 0,
    is_buy: order?.paid ? 1 : 0,
    trade_no: mark >= 3 ? world.orders.find(({ id }) => id === auction.order_id)?.sNo ?? '' : '',
  }
}

const soonest = (one: Auction, other: Auction) => one.ends.getTime() - other.ends.getTime()
/** What runs comes before what is over, which begins with the latest. */
export function running({ world }: Session) {
  const begun = world.auctions.filter(({ begins }) => past(begins)).sort(soonest)
  return [...begun.filter(runs), ...begun.filter(one => !runs(one)).reverse()]
}

export const runningAuctions = (session: Session) => running(session).filter(auction => runs(auction) && !isGone(session.world, auction))
