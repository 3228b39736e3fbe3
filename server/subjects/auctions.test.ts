/*
 * Plays auctions through from the deposit to the paid order, calling the handlers directly against
 * a fresh world held in shared variables. A shopper must pay the deposit before bidding, and time
 * passes only when a test moves a date and calls catchUp, which settles what has ended or lapsed.
 * The results are read from three sides: the marks on the detail page, the wallet balances, and
 * the stock of the auctioned piece. Two shoppers suffice, one to win and one to lose.
 */
import { beforeEach, expect, it } from 'vitest'
import { catchUp } from '../catchUp'
import { leaveAuctions } from '../rules/auctions'
import { findPayable, unpaid } from '../rules/payables'
import { balanceOf, walletFor } from '../rules/wallet'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld, type World } from '../world'
import type { Auction } from '../world/auctions'
import { auctions } from './auctions'
import { checkout } from './checkout'

let world: World
let auction: Auction
/** Two shoppers. */
let one: Session
let other: Session

/**
 * The nickname itself serves as the login token, so the session finds its person through the entry
 * made in world.logins just before.
 */
function as(name: string) {
  const { id } = world.people.find(({ nickname }) => nickname === name)!
  world.logins.set(name, id)
  return new Session(world, readSettings(), '', name)
}

const balance = ({ person }: Session) => balanceOf(walletFor(world, person.id))
const bid = (session: Session, price: string) => auctions['auction/bid']({ id: auction.id, price }, session)
const detail = (session: Session) => auctions['auction/detail']({ id: auction.id }, session) as { from_mark: number, form_type: number, jp_status: number }
const stock = () => world.goods.flatMap(({ skus }) => skus).find(({ id }) => id === auction.sku_id)!.stock

function payWallet(session: Session, sNo: string, total: string | number) {
  return checkout['pay/wallet_pay']({ sNo, payment_money: total, password: '123456' }, session)
}

/**
 * Asking for the deposit yields its number and total, and paying needs both, so the order of the
 * two calls is fixed.
 */
function payDeposit(session: Session) {
  const { sNo, total } = auctions['auction/promise']({ id: auction.id }, session) as { sNo: string, total: string }
  payWallet(session, sNo, total)
}

/**
 * Setting the end to now is not enough: refunds and the returned piece come about only when
 * catchUp runs.
 */
function end() {
  auction.ends = new Date()
  catchUp(world)
}

beforeEach(() => {
  world = createWorld()
  auction = world.auctions.find(({ bids, begins }) => !bids.length && begins < new Date())!
  // Fixed amounts make the limits computable: with a price of 50 and a step of 5 the first bid
  // must reach 55, so 54.99 is refused.
  Object.assign(auction, { price: 50, add_price: 5, promise: 20 })
  one = as('林知夏')
  other = as('周予安')
})

it('takes bids from who has paid the deposit, each higher than the last by the step', () => {
  expect(() => bid(one, '55')).toThrow('请先缴纳竞拍押金')
  expect(detail(one)).toMatchObject({ form_type: 1, jp_status: 1 })
  payDeposit(one)
  payDeposit(other)
  expect(detail(one)).toMatchObject({ form_type: 2, jp_status: 1 })

  expect(() => bid(one, '54.99')).toThrow('最低出价 ¥55.00')
  expect(() => bid(one, 'all')).toThrow('请输入正确的出价金额')
  void bid(one, '55')
  // two at once: the second one hears of the first
  expect(() => bid(other, '55')).toThrow('最新价 ¥55.00，最低出价 ¥60.00')
  // The last price is 55 by now, so 55 + 5 = 60 is just enough.
  void bid(other, '60')
  // sent again after a lost answer
  void bid(other, '60.00')
  // Three bids were accepted without an error but only two are recorded: the repeated 60.00 equals
  // the shopper's own latest bid and adds nothing.
  expect(auction.bids.map(({ price }) => price)).toEqual([55, 60])
})

it('asks for one deposit, and for none once it is over', () => {
  const first = auctions['auction/promise']({ id: auction.id }, one) as { sNo: string }
  // A second request returns the same number and total, so a shopper never has two deposits open
  // for one auction.
  expect(auctions['auction/promise']({ id: auction.id }, one)).toEqual(first)
  end()
  // The number was issued while the auction ran, yet it can no longer be paid after the end.
  expect(() => unpaid(world, one.person.id, first.sNo, '20')).toThrow('竞拍已结束')
  expect(() => auctions['auction/promise']({ id: auction.id }, other)).toThrow('竞拍已结束')
})

it('gives the losers their deposits at the end, the way they came, and the winner with the paid order', () => {
  const before = [balance(one), balance(other)]
  payDeposit(one)
  const { sNo } = auctions['auction/promise']({ id: auction.id }, other) as { sNo: string }
  // This deposit is paid through the channel instead of the wallet, so its refund must show up in
  // channelRefunds and leave the wallet balance alone.
  findPayable(world, other.person.id, sNo).pay('channel')
  void bid(other, '55')
  void bid(one, '80')
  end()
  // A second run finds the auction settled already and must not refund again; the balances below
  // would show it.
  catchUp(world)

  expect(() => bid(other, '90')).toThrow('竞拍已结束')
  expect([detail(one).from_mark, detail(other).from_mark]).toEqual([3, 2])
  // The winner is still short of the 20, which stays held until the order is paid. The loser's
  // wallet was never touched.
  expect([balance(one), balance(other)]).toEqual([before[0] - 20, before[1]])
  expect(world.channelRefunds).toContainEqual(expect.objectContaining({ sNo, money: 20 }))

  // The total has to come from a settlement first, because placing sends it along. A different
  // value of opened stands for another opening of the order page.
  const order = (session: Session, opened = 1) => {
    const settled = auctions['auction/settlement']({ id: auction.id, self_lifting: 0 }, session) as { total: string }
    return { id: auction.id, self_lifting: 0, remarks: [], total: settled.total, opened }
  }
  expect(() => order(other)).toThrow('您没有拍得这件商品')
  const left = stock()
  const fields = order(one)
  const placed = auctions['auction/place'](fields, one) as { sNo: string, total: string }
  expect(auctions['auction/place'](fields, one)).toEqual(placed)
  // The same fields return the order already placed, while another opening is refused as long as
  // that order stands.
  expect(() => auctions['auction/place']({ ...fields, opened: 2 }, one)).toThrow('订单已提交')
  // The line costs the winning bid of 80. Stock does not move, since the auctioned piece was out
  // of it before the order.
  expect([world.orders.at(-1)!.lines[0].price, stock()]).toEqual([80, left])

  // it lapses unpaid: the piece waits for another order of the winner
  world.orders.at(-1)!.created = new Date(0)
  catchUp(world)
  // The lapsed order does not put the piece back on sale: the mark stays 3 and the stock is
  // unchanged, so the winner can order again.
  expect([detail(one).from_mark, stock()]).toEqual([3, left])
  const again = auctions['auction/place'](order(one, 3), one) as { sNo: string, total: string }
  payWallet(one, again.sNo, again.total)
  // The deposit went out and came back, -20 + 20, so only the order total is missing from the
  // wallet.
  expect(balance(one)).toBeCloseTo(before[0] - Number(again.total))
  expect([detail(one).from_mark, world.orders.at(-1)!.status]).toEqual([4, 1])
  expect(walletFor(world, one.person.id).entries.map(({ type }) => type)).toEqual([14, 26, 4, 27])
})

it('returns a piece that nobody wanted to the shop', () => {
  const left = stock()
  end()
  catchUp(world)
  // Without a winner the held piece goes back, which raises the stock by exactly one.
  expect([stock(), detail(one).from_mark]).toEqual([left + 1, 5])
})

it('takes no money for goods that have left the shelf, and gives back what was paid; whoever has won before still has them', () => {
  const goods = world.goods.find(({ id }) => id === auction.goods_id)!
  const won = world.auctions.find(({ bids, ends }) => bids.length && ends < new Date())!
  // The last bid decides who wins, so adding one to an auction that is over makes this shopper its
  // winner.
  won.bids.push({ user_id: one.person.id, price: 80, created: new Date() })
  catchUp(world)
  const before = balance(one)
  payDeposit(one)
  void bid(one, '55')
  const { sNo } = auctions['auction/promise']({ id: auction.id }, other) as { sNo: string }
  // Both goods leave the shelf at once: those of the running auction, and those already won in the
  // other.
  goods.status = world.goods.find(({ id }) => id === won.goods_id)!.status = 3
  expect(() => unpaid(world, other.person.id, sNo, '20')).toThrow('已下架')
  expect(() => auctions['auction/promise']({ id: auction.id }, other)).toThrow('已下架')
  expect(() => bid(one, '60')).toThrow('已下架')
  end()
  catchUp(world)
  expect([detail(one).from_mark, balance(one)]).toEqual([5, before])
  // The earlier win can still be settled, for one piece, although its goods have the same status
  // as those refused above.
  expect(auctions['auction/settlement']({ id: won.id, self_lifting: 0 }, one)).toMatchObject({ pro: [{ list: [{ num: 1 }] }] })
})

it('a shop closes once nobody bids for its goods, and who has won but not bought has the deposit back', () => {
  const before = balance(one)
  payDeposit(one)
  void bid(one, '55')
  const { mch_id } = world.goods.find(({ id }) => id === auction.goods_id)!
  expect(() => leaveAuctions(world, mch_id)).toThrow('进行中的竞拍')
  // Ending every auction makes sure that none of this shop's is left running, whichever they are.
  for (const running of world.auctions) running.ends = new Date()
  catchUp(world)
  leaveAuctions(world, mch_id)
  // Leaving cancels the win that was not yet ordered: the mark turns to 5 and the 20 are back in
  // the wallet.
  expect([detail(one).from_mark, balance(one)]).toEqual([5, before])
})
