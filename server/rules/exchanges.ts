/*
 * Lists goods that can be had for points and carries an exchange through its order. exchangeOf
 * prepares the offer, whose taken step takes one piece and the points and notes both on the order.
 * exchangeOrders later counts the sale when the order is paid, or undoes these steps when it is
 * freed. The note in order.exchange links the two halves: without it neither the offered goods nor
 * the points to return can be found.
 */
import type { PointsGoods } from '../../contract/pointsMall'
import { money } from '../../src/rules/money'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import type { World } from '../world'
import type { Order } from '../world/orders'
import type { PointsGoods as Offered } from '../world/points'
import { SHELF, shelfOf, sizeOf } from './catalogue'
import type { Offer } from './checkout'
import { release, type OrderKind } from './orderSteps'
import { movePoints, pointsOf } from './points'

/** Points go back with the money, once. */
export function givePointsBack(world: World, { user_id, exchange }: Order) {
  // Marking the exchange before the points move makes a second call do nothing, whichever step it
  // comes from.
  if (!exchange || exchange.back) return
  exchange.back = true
  movePoints(world, user_id, '兑换取消，积分退回', exchange.points)
}

const offeredIn = ({ pointsGoods }: World, { exchange }: Order) => pointsGoods.find(({ id }) => id === exchange?.id)

/** An exchange that comes to nothing gives back what was taken for it. */
export const exchangeOrders: OrderKind = {
  walletOnly: true,
  paid(order, world) {
    const goods = offeredIn(world, order)
    if (goods) goods.sales++
    release(order, world)
  },
  freed(order, world) {
    const goods = offeredIn(world, order)
    if (goods) {
      goods.num++
      // Only payment raised the sales, so an unpaid order gives back its piece alone: num goes
      // from 4 to 5 and sales stay.
      if (order.paid) goods.sales--
    }
    // This stands outside the check above, so the points return even where the offered goods are
    // no longer listed.
    givePointsBack(world, order)
  },
}

function goodsOf({ goods }: World, { goods_id, sku_id }: Offered) {
  const found = goods.find(({ id }) => id === goods_id) ?? refuse('商品不存在')
  return { goods: found, sku: sizeOf(found, sku_id) ?? refuse('商品规格不存在') }
}

const find = ({ pointsGoods }: World, id: unknown) => pointsGoods.find(one => one.id === num(id)) ?? refuse('商品不存在')

function pointsRow(session: Session, offered: Offered): PointsGoods {
  const { goods, sku } = goodsOf(session.world, offered)
  return {
    id: offered.id,
    imgurl: session.picture(goods.cover),
    product_title: goods.name,
    money: money(offered.money),
    integral: offered.points,
    price: money(sku.price),
    sales: offered.sales,
    status: offered.status === SHELF.off ? SHELF.off : shelfOf(goods),
    num: Math.min(offered.num, sku.stock),
  }
}

/** What the points mall shows, and one of its goods. */
export const offeredForPoints = (session: Session) => session.world.pointsGoods.map(one => pointsRow(session, one))

export function goodsForPoints(session: Session, id: unknown) {
  const offered = find(session.world, id)
  return { row: pointsRow(session, offered), ...goodsOf(session.world, offered) }
}

/** One piece for points. `spent` also asks whether the shopper has them. */
export function exchangeOf({ world, person }: Session, id: unknown, spent = false): { product: string, points: number, offer: Offer } {
  const offered = find(world, id)
  const { goods_id, sku_id, points, money: price } = offered
  // This only compares; the points are not taken until the offer's taken step runs.
  if (spent && pointsOf(world, person.id) < points) refuse('积分不足')
  return {
    product: JSON.stringify([{ pid: goods_id }, { cid: sku_id }, { num: 1 }]),
    points,
    offer: {
      otype: 'integral',
      price,
      fixed: true,
      // Status and number are read when this is called, not when the offer was made, so a change
      // in between still counts.
      notSold: () => offered.status === SHELF.off ? '商品已下架' : offered.num < 1 ? '商品已兑完' : '',
      taken(order) {
        // The order keeps the points charged now, so givePointsBack returns that amount even if
        // the offer asks for more or less later.
        order.exchange = { id: offered.id, points }
        offered.num--
        movePoints(world, person.id, '积分兑换', -points)
      },
    },
  }
}
