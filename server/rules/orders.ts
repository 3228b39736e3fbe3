import { sum } from '../../src/rules/money'
import { ORDERS } from '../../src/rules/orders'
import type { Session } from '../session'
import type { World } from '../world'
import { CLOSED, PAY_WITHIN, isOneOf, type Order, type PaidBy } from '../world/orders'
import { isHere, keptOf, leftOf, toCollect } from './afterSales'
import { kindOf } from './orderKinds'
import { payBack, putBackLine, release } from './orderSteps'
import { enter } from './purses'
import { ENTRY, type Payable } from './wallet'

export const whereTo = ({ consignee: { place, address } }: Order) => place.replace(/-/g, '') + address

export function markPaid(world: World, order: Order, by: PaidBy, from_wallet?: number) {
  Object.assign(order, { paid: new Date(), paid_by: by, from_wallet })
  for (const { goods_id, num } of order.lines) {
    const goods = world.goods.find(({ id }) => id === goods_id)
    if (goods) goods.volume += num
  }
  const { paid = release } = kindOf(order.otype)
  paid(order, world)
}

/** What an order has taken is free for others again. */
function putBack(world: World, order: Order) {
  for (const line of order.lines) putBackLine(world, line)
  kindOf(order.otype).freed?.(order, world)
}

/** Coupons of an order that came to nothing: a shop's come back with it, the platform's with the last order of the payment. */
function giveCouponsBack(world: World, { sNo, payment }: Order) {
  const over = world.orders.every(order => order.payment !== payment || order.status === CLOSED)
  for (const coupon of world.received) {
    if (coupon.used === sNo || over && coupon.used === payment) coupon.used = ''
  }
}

export function earn(world: World, { shop_id, sNo }: Order, money: number) {
  if (money) enter(world, `merchant ${shop_id}`, money, money > 0 ? '商城订单' : '售后退款', `订单 ${sNo}`)
}

/** With the last review an order is complete; so is one without anything to review. The end of a group's order says that its group came about. */
export function completeReviewed(order: Order) {
  if (order.status === ORDERS.received && order.lines.every(({ comments_type }) => comments_type !== 1)) order.status = order.group ? ORDERS.finished : ORDERS.reviewed
}

/** The shopper has the goods: they can be reviewed, unless they came from the points mall, and the shop gets what was not paid back. */
export function receive(world: World, order: Order) {
  order.status = ORDERS.received
  if (!order.exchange) for (const line of keptOf(world, order)) line.comments_type = 1
  completeReviewed(order)
  earn(world, order, leftOf(world, order))
}

/** Once nothing is left to send, an order goes on: to the shopper, or, where nothing more will come to them, to its end. */
export function goOn(world: World, order: Order) {
  if (!isOneOf(order.status, ORDERS.unshipped, ORDERS.shipped)) return
  const kept = keptOf(world, order)
  if (!kept.length && order.lines.every(line => isHere(order, line))) {
    order.status = CLOSED
    kindOf(order.otype).freed?.(order, world)
    giveCouponsBack(world, order)
    // what is left is the freight of something that never left
    payBack(world, order, leftOf(world, order))
  }
  else if (!kept.length || order.collected && order.collected >= toCollect(world, order)) receive(world, order)
  else if (order.status === ORDERS.unshipped && kept.every(line => !isHere(order, line))) order.status = ORDERS.shipped
}

/** Ends an order nobody will pay: its goods can be sold again. */
export function close(world: World, order: Order) {
  order.status = CLOSED
  putBack(world, order)
  giveCouponsBack(world, order)
}

/** Closes the orders whose time to pay is over. */
export function closeLapsed(world: World) {
  for (const order of world.orders) {
    if (order.status === ORDERS.unpaid && order.created.getTime() + PAY_WITHIN < Date.now()) close(world, order)
  }
}

/** The orders to pay under a number: one order's own, or that of several placed together. */
export function ordersToPay(world: World, user_id: number, sNo: string): Payable | undefined {
  const orders = world.orders.filter(order => order.user_id === user_id && !order.deleted && [order.sNo, order.payment].includes(sNo))
  if (!orders.length) return undefined
  const open = orders.filter(({ status }) => status === ORDERS.unpaid)
  return {
    state: open.length ? 'open' : orders.some(({ paid }) => paid) ? 'paid' : 'closed',
    total: sum(open.map(({ z_price }) => z_price)),
    entry: ENTRY.spent,
    refused: open.map(order => kindOf(order.otype).refuses?.(order, world)).find(Boolean),
    walletOnly: open.some(({ otype }) => kindOf(otype).walletOnly),
    split: orders.every(({ otype }) => kindOf(otype).split),
    pay: (by, part) => open.forEach(order => markPaid(world, order, by, part)),
  }
}

/** The person's orders, newest first. */
export function ordersOf({ world, person }: Session): Order[] {
  return world.orders
    .filter(({ user_id, deleted }) => user_id === person.id && !deleted)
    .sort((one, other) => other.created.getTime() - one.created.getTime())
}
