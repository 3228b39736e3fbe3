import { randomInt } from 'node:crypto'
import { sum } from '../../src/rules/money'
import type { World } from '../world'
import { RECEIVED, type Order, type OrderLine } from '../world/orders'
import { ENTRY, move, walletFor } from './wallet'

/** What is different about the orders of a kind. */
export interface OrderKind {
  /** Its money has come. An ordinary order is complete then. */
  paid?: (order: Order, world: World) => void
  /** Why it cannot be paid now, although it waits for its money. */
  refuses?: (order: Order, world: World) => string
  /** It will not be delivered: what it held beside its goods is free again. */
  freed?: (order: Order, world: World) => void
  /** Its money comes from the shopper's wallet. */
  walletOnly?: boolean
  /** The wallet can pay a part, and a channel outside the rest. */
  split?: boolean
}

/** Six digits that no other order of the shop is collected by. */
function newCode(world: World, shop_id: number): string {
  const code = String(randomInt(100_000, 1_000_000))
  return world.orders.some(one => one.shop_id === shop_id && one.extraction_code === code) ? newCode(world, shop_id) : code
}

/** An order that is complete waits to be sent, or to be collected. */
export function release(order: Order, world: World) {
  order.status = order.self_lifting ? 2 : 1
  if (order.self_lifting) order.extraction_code = newCode(world, order.shop_id)
}

/** Money goes back the way it came: to the wallet, or through the channel that it was paid through. */
export function payBack(world: World, paid: Pick<Order, 'sNo' | 'user_id' | 'paid_by' | 'from_wallet'>, money: number, type: number = ENTRY.refund) {
  const { sNo, user_id, paid_by, from_wallet = 0 } = paid
  const own = paid_by === 'wallet' ? money : Math.min(from_wallet, money)
  move(walletFor(world, user_id), type, own)
  if (from_wallet) paid.from_wallet = sum([from_wallet, -own])
  if (own < money) world.channelRefunds.push({ sNo, user_id, money: sum([money, -own]), created: new Date() })
}

export function putBackLine(world: World, { sku_id, num }: OrderLine) {
  const sku = world.goods.flatMap(({ skus }) => skus).find(({ id }) => id === sku_id)
  if (sku) sku.stock += num
}

/** The shop has an order's money once the shopper has the goods. */
export const hasEarned = ({ status }: Order) => RECEIVED.includes(status)
