import { randomInt } from 'node:crypto'
import { lowestBid } from '../../src/rules/auctions'
import { money, type Amount } from '../../src/rules/money'
import { ORDERS } from '../../src/rules/orders'
import { num, refuse, type Sent } from '../answers'
import type { Session } from '../session'
import type { World } from '../world'
import type { Auction, AuctionDeposit } from '../world/auctions'
import type { Order } from '../world/orders'
import { isOnSale, notSold, sizeOf } from './catalogue'
import type { Offer } from './checkout'
import { past } from './flashSales'
import { payBack, release, type OrderKind } from './orderSteps'
import { ENTRY, type Payable } from './wallet'

export const findAuction = ({ auctions }: World, id: unknown) => auctions.find(one => one.id === num(id)) ?? refuse('竞拍不存在')

export const goodsOf = ({ goods }: World, { goods_id }: Auction) => goods.find(({ id }) => id === goods_id) ?? refuse('商品不存在')

export const skuOf = (world: World, auction: Auction) => sizeOf(goodsOf(world, auction), auction.sku_id) ?? refuse('商品已下架')

const isOver = ({ ends }: Auction) => past(ends)
export const runs = (auction: Auction) => past(auction.begins) && !isOver(auction)

export const latestPrice = ({ bids, price }: Auction) => bids.at(-1)?.price ?? price
export const winnerOf = (auction: Auction) => isOver(auction) && !auction.withdrawn ? auction.bids.at(-1)?.user_id : undefined
export const paidDeposits = ({ deposits }: Auction) => deposits.filter(({ paid_by }) => paid_by)
export const hasPaid = (auction: Auction, user_id: number) => paidDeposits(auction).some(one => one.user_id === user_id)

/** The winner's order, unless nobody paid for it: then there can be another one. */
export const orderOf = ({ orders }: World, { order_id }: Auction) => orders.find(({ id, status, paid }) => id === order_id && (paid || status !== ORDERS.closed))

/** It is under way or to come, or its winner has not paid yet. */
export const canStillBuy = (world: World, auction: Auction) => !isOver(auction) || !!winnerOf(auction) && !orderOf(world, auction)?.paid

function giveBack(world: World, deposit: AuctionDeposit) {
  if (!deposit.paid_by || deposit.returned) return
  deposit.returned = true
  payBack(world, deposit, deposit.money, ENTRY.depositBack)
}

/** When an auction ends everybody but the winner has the deposit back; a piece that nobody has won returns to the shop. */
export function endAuctions(world: World) {
  for (const auction of world.auctions) {
    if (auction.settled || !isOver(auction)) continue
    auction.settled = true
    auction.withdrawn = !isOnSale(goodsOf(world, auction))
    const winner = winnerOf(auction)
    for (const deposit of auction.deposits) {
      if (deposit.user_id !== winner) giveBack(world, deposit)
    }
    if (!winner) skuOf(world, auction).stock++
  }
}

/** A shop closes once nobody bids for its goods. Whoever has won, and not bought yet, gets the deposit back. */
export function leaveAuctions(world: World, mch_id: number) {
  const own = world.auctions.filter(auction => goodsOf(world, auction).mch_id === mch_id)
  if (own.some(auction => !isOver(auction) && paidDeposits(auction).length)) refuse('店铺还有进行中的竞拍，不能关闭')
  for (const auction of own.filter(one => winnerOf(one) && !orderOf(world, one))) {
    auction.withdrawn = true
    for (const deposit of auction.deposits) giveBack(world, deposit)
    skuOf(world, auction).stock++
  }
}

/** Whoever takes part could not have what they win. */
export const isGone = (world: World, auction: Auction) => !!notSold(world, goodsOf(world, auction))

/** Why it takes neither a deposit nor a bid now. */
function whyClosed(world: World, auction: Auction) {
  if (!runs(auction)) return isOver(auction) ? '竞拍已结束' : '竞拍尚未开始'
  const goods = goodsOf(world, auction)
  const why = notSold(world, goods)
  return why && `${goods.name} ${why}`
}

function checkOpen(world: World, auction: Auction) {
  const why = whyClosed(world, auction)
  if (why) refuse(why)
}

/** The deposit of who is asking, to be paid once. */
export function depositFor({ world, person }: Session, id: unknown) {
  const auction = findAuction(world, id)
  checkOpen(world, auction)
  const known = auction.deposits.find(({ user_id }) => user_id === person.id)
  if (known) return known
  const created = new Date()
  const deposit: AuctionDeposit = { sNo: `YJ${created.getTime()}${randomInt(100, 1000)}`, user_id: person.id, money: auction.promise, created }
  auction.deposits.push(deposit)
  return deposit
}

export function depositToPay(world: World, user_id: number, sNo: string): Payable | undefined {
  for (const auction of world.auctions) {
    const deposit = auction.deposits.find(one => one.sNo === sNo && one.user_id === user_id)
    if (!deposit) continue
    const over = whyClosed(world, auction)
    return {
      state: deposit.paid_by ? 'paid' : over ? 'closed' : 'open',
      total: deposit.money,
      over,
      entry: ENTRY.deposit,
      pay: by => deposit.paid_by = by,
    }
  }
  return undefined
}

export function bid({ world, person }: Session, id: unknown, offered: Amount) {
  const auction = findAuction(world, id)
  const { bids, add_price } = auction
  const price = num(offered)
  const last = bids.at(-1)
  // sent again after a lost answer
  if (last?.user_id === person.id && last.price === price) return
  checkOpen(world, auction)
  if (!hasPaid(auction, person.id)) refuse('请先缴纳竞拍押金')
  if (!/^\d{1,8}(\.\d{1,2})?$/.test(String(offered))) refuse('请输入正确的出价金额')
  const lowest = lowestBid(latestPrice(auction), add_price)
  if (price < Number(lowest)) refuse(`最新价 ¥${money(latestPrice(auction))}，最低出价 ¥${lowest}`)
  bids.push({ user_id: person.id, price, created: new Date() })
}

/** The winner's purchase: one piece, at the price of the last bid. */
export function buyWon<Fields extends object, Result>(
  { world, person }: Session,
  fields: Sent<Fields> & { id?: unknown },
  then: (purchase: Sent<Fields> & { product: string }, offer: Offer) => Result,
) {
  const auction = findAuction(world, fields.id)
  if (winnerOf(auction) !== person.id) refuse('您没有拍得这件商品')
  const sku = skuOf(world, auction)
  const purchase = { ...fields, product: JSON.stringify([{ pid: auction.goods_id }, { cid: sku.id }, { num: 1 }]) }
  const offer: Offer = {
    otype: 'JP',
    price: latestPrice(auction),
    aside: true,
    notSold: () => orderOf(world, auction) ? '订单已提交，请到我的订单中查看' : '',
    taken: ({ id }) => auction.order_id = id,
  }
  const { stock } = sku
  // the piece that was set aside is on sale for the winner alone
  sku.stock++
  try {
    return then(purchase, offer)
  }
  finally {
    sku.stock = stock
  }
}

const auctionOf = ({ auctions }: World, { id }: Order) => auctions.find(({ order_id }) => order_id === id)

export const auctionOrders: OrderKind = {
  paid(order, world) {
    release(order, world)
    for (const deposit of auctionOf(world, order)?.deposits ?? []) giveBack(world, deposit)
  },
  // who has not paid can order again: the piece stays set aside
  freed(order, world) {
    const auction = auctionOf(world, order)
    if (auction && !order.paid) skuOf(world, auction).stock--
  },
}
