import { sum } from '../../src/rules/money'
import { AGREED, ASKED, EXCHANGED, GIVEN_BACK, REFUND_REFUSED, REFUNDED, REJECTED, REPLACED, requestKinds, RETURN_REFUSED, RETURNED_REFUNDED, SENT_BACK } from '../../src/rules/afterSale'
import { ORDERS } from '../../src/rules/orders'
import type { World } from '../world'
import { PAID, RECEIVED, type AfterSale, type Order, type OrderLine } from '../world/orders'
import { netOf, shares } from './discounts'

/** How a request stands, in words. */
export const PROMPTS: Record<number, string> = {
  [ASKED]: '等待商家审核', [AGREED]: '商家已同意，请寄回商品', [RETURN_REFUSED]: '商家拒绝了申请', [SENT_BACK]: '等待商家收货', [REFUNDED]: '退款成功',
  [REJECTED]: '商家拒收退回的商品', [REFUND_REFUSED]: '商家拒绝退款', [RETURNED_REFUNDED]: '退款成功', [GIVEN_BACK]: '商家已寄回商品', [REPLACED]: '商家已寄出新商品', [EXCHANGED]: '售后已完成',
}

export const COURIERS = ['顺丰速运', '中通快递', '圆通速递', '申通快递', '韵达速递', '京东快递', '邮政 EMS']

/** What the shop refused can be asked for again, once the goods are with the shopper. */
const REFUSED = [RETURN_REFUSED, REFUND_REFUSED, GIVEN_BACK]
const PAID_BACK = [REFUNDED, RETURNED_REFUNDED]
const MET = [...PAID_BACK, EXCHANGED]

export const isRefused = ({ r_type }: AfterSale) => REFUSED.includes(r_type)

/** The newest request for goods: an older one was refused. */
export const requestFor = ({ afterSales }: World, { id }: OrderLine) => afterSales.filter(({ line_id }) => line_id === id).pop()

/** What the newest request makes of an order line: 1 nothing is open, 4 it is under way, 6 it was met. */
export function returnState(world: World, line: OrderLine) {
  const newest = requestFor(world, line)
  if (!newest) return { r_status: 1, re_type: 0, r_type: null }
  const { re_type, r_type } = newest
  return { re_type, r_type, r_status: isRefused(newest) || newest.part ? 1 : MET.includes(r_type) ? 6 : 4 }
}

const refundsOf = ({ afterSales }: World, { id }: OrderLine) => afterSales.filter(({ line_id, r_type }) => line_id === id && PAID_BACK.includes(r_type))

/** What open requests ask for of the money that a shop has already. */
export const askedBack = (world: World, shop_id: number) => sum(world.orders
  .filter(order => order.shop_id === shop_id && RECEIVED.includes(order.status))
  .flatMap(({ lines }) => lines.filter(line => returnState(world, line).r_status === 4).map(line => requestFor(world, line)?.amount)))

/** The money is back: nobody gets these goods. */
export const isRefunded = (world: World, line: OrderLine) => refundsOf(world, line).some(({ part }) => !part)

/** What has gone back for goods; what was asked for and refused before does not count. */
export const paidBack = (world: World, line: OrderLine) => sum(refundsOf(world, line).map(({ amount }) => amount))

/** Goods that have not left the shop. */
export function isHere({ self_lifting, status, collected, parcels }: Order, { id }: OrderLine) {
  return self_lifting ? status === ORDERS.shipped && !collected : !parcels.some(({ lines }) => lines.includes(id))
}

/** Pieces of a line that have not left the shop. Nobody says which goods were handed over at the store: they count as some that are kept. */
export function piecesHere(world: World, order: Order, line: OrderLine) {
  if (isHere(order, line)) return line.num
  return order.self_lifting && order.status === ORDERS.shipped ? Math.min(line.num, toCollect(world, order) - (order.collected ?? 0)) : 0
}

/** Lines of one order. */
export interface Place { order: Order, lines: OrderLine[] }

/** Points that an exchange took, and that can come back. */
export const hasPoints = ({ exchange }: Order) => !!exchange && !exchange.back

/** What was paid for the goods of each line. */
export const paidFor = (order: Order) => shares(Math.max(0, sum([order.z_price, -order.freight])), order.lines.map(line => netOf([line])))

/** What was paid for a line and is not back. */
const restOf = (world: World, order: Order, line: OrderLine) => sum([paidFor(order)[order.lines.indexOf(line)], -paidBack(world, line)])

/**
 * The most that can come back for each line: its share of what was paid for the goods, as far as no other request has
 * asked for it, and it is not back. Where nothing of the order leaves the shop, the freight comes back with the last of its goods.
 * Once it is `paid`, only what is back counts: what others ask for may leave after all.
 */
export function mostOf(world: World, { order, lines }: Place, paid = false) {
  const asked = world.afterSales.filter(request => order.lines.some(({ id }) => id === request.line_id)
    && (PAID_BACK.includes(request.r_type) || !paid && !isRefused(request) && !lines.some(({ id }) => id === request.line_id)))
  const goods = Math.max(0, sum([order.z_price, -order.freight]))
  const nothingLeaves = order.lines.every(line => isHere(order, line) && (lines.includes(line) || asked.some(({ line_id, part }) => line_id === line.id && !part)))
  const last = lines[lines.length - 1]
  let left = Math.max(0, sum([nothingLeaves ? order.z_price : goods, ...asked.map(({ amount }) => -amount)]))
  return lines.map((line) => {
    const freight = nothingLeaves && line === last ? sum([order.z_price, -goods]) : 0
    const most = Math.max(0, Math.min(sum([restOf(world, order, line), freight]), left))
    left = sum([left, -most])
    return most
  })
}

/** Goods that the shopper may have: what still lies in the store cannot come back. */
const hasLeft = (order: Order, line: OrderLine) => RECEIVED.includes(order.status) || !isHere(order, line)

/** What can still be asked for: nothing while a request is under way, or once it was met. */
export function kindsOf(world: World, place: Place) {
  const { order, lines } = place
  const open = PAID.includes(order.status) && lines.every(line => returnState(world, line).r_status === 1)
  const sent = open && lines.every(line => hasLeft(order, line))
  const paid = sum(mostOf(world, place)) > 0 || hasPoints(order)
  return { refund_only_status: open && paid, return_refund_status: sent && paid, exchange_goods_status: sent, orderType: order.otype }
}

/** The goods of an order that something can be asked for. */
export const returnable = (world: World, order: Order) => order.lines.filter(line => requestKinds(kindsOf(world, { order, lines: [line] })).length)

export const keptOf = (world: World, { lines }: Order) => lines.filter(line => !isRefunded(world, line))

/** What was paid and did not go back. */
export const leftOf = (world: World, { z_price, lines }: Order) => sum([z_price, ...lines.map(line => -paidBack(world, line))])

/** Pieces that are handed over at the store, in all. */
export const toCollect = (world: World, order: Order) => keptOf(world, order).reduce((all, { num }) => all + num, 0)
