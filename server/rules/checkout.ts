import type { CheckoutChoices } from '../../contract/checkout'
import { COUPONS } from '../../src/rules/coupons'
import { cutMoney, money, sum, times } from '../../src/rules/money'
import { MOST } from '../../src/rules/skus'
import { num, refuse, type Sent } from '../answers'
import type { Session } from '../session'
import type { World } from '../world'
import type { CartRow, Coupon, Goods, Sku } from '../world/goods'
import type { Discounts, Order } from '../world/orders'
import { chosenAddress } from './addresses'
import { notSold } from './catalogue'
import { covers, isBegun, isExpired } from './coupons'
import { netOf, shares, takeOff, worthOf, type Priced } from './discounts'
import { freightTo } from './freight'
import { memberRate, priceFor } from './membership'

/** What makes a purchase different from an ordinary one. Its discounts and freight count for the order as a whole. */
export interface Offer {
  otype: string
  /** What one piece costs, whoever buys it. */
  price: number
  /** Members pay no less. */
  fixed?: boolean
  /** Coupons count for it, too. */
  coupons?: boolean
  reduction?: { from: number, money: number }
  /** What is bought was set aside or promised: it is sold also when the rest has left the shelf. */
  aside?: boolean
  /** Why so many pieces are not sold like this now. */
  notSold?: (pieces: number) => string
  /** It was ordered: a place or a piece goes with the order. */
  taken?: (order: Order) => void
}

export interface Line extends Priced {
  goods: Goods
  sku: Sku
  cart?: CartRow
}

export interface OwnCoupon extends Coupon {
  received: number
  /** What it takes off. */
  off: number
}

/** What one shop sells of a payment. */
export interface ShopBill {
  shop_id: number
  lines: Line[]
  freight: number
  /** What the shop does not deliver to the address. */
  undelivered: Line[]
  /** The person's coupons of this shop that count here, and the chosen one. */
  usable: OwnCoupon[]
  coupon?: OwnCoupon
  /** Its part of what is taken off the payment as a whole. */
  off: Discounts
  total: number
}

/** Reads a field that holds JSON text. */
export function parsed<Value>(text: unknown, otherwise: Value): Value {
  try {
    return JSON.parse(String(text || 'null')) ?? otherwise
  }
  catch {
    return otherwise
  }
}

function line(session: Session, goods_id: unknown, sku_id: unknown, pieces: unknown, offer?: Offer): Line {
  const { world } = session
  const goods = world.goods.find(({ id }) => id === num(goods_id)) ?? refuse('商品不存在')
  const why = notSold(world, goods, offer?.aside)
  if (why) refuse(`${goods.name} ${why}`)
  const sku = goods.skus.find(({ id }) => id === num(sku_id)) ?? refuse('请选择商品规格')
  const count = num(pieces)
  if (!Number.isInteger(count) || count < 1 || count > MOST) refuse('购买数量有误')
  const missed = offer?.notSold?.(count)
  if (missed) refuse(missed)
  if (count > sku.stock) refuse(`${goods.name} 库存不足${sku.stock ? `，仅剩 ${sku.stock} 件` : ''}`)
  return { goods, sku, num: count, price: offer?.price ?? priceFor(session, goods, sku.price) }
}

/** What buy-now registered: a list of one-key records. */
export const bought = (product: unknown): Record<string, unknown> => Object.assign({}, ...[parsed<Record<string, unknown>[]>(product, [])].flat())

export function linesOf(session: Session, { product, cart_id }: Sent<CheckoutChoices>, offer?: Offer): Line[] {
  if (product) {
    const { pid, cid, num: pieces } = bought(product)
    return [line(session, pid, cid, pieces, offer)]
  }
  const wanted = String(cart_id ?? '').split(',').map(Number)
  const rows = session.world.cart.filter(({ id, user_id }) => user_id === session.person.id && wanted.includes(id))
  if (!rows.length) refuse('请选择要结算的商品')
  return rows.map(row => ({ ...line(session, row.goods_id, row.sku_id, row.num), cart: row }))
}

/** The person's coupons of a shop, or of the platform, that count for goods; `costOf` says at what price. */
function couponsOf({ world, person }: Session, shop_id: number, lines: Line[], costOf: (lines: Line[]) => number, freight: number): OwnCoupon[] {
  return world.received
    .filter(({ user_id, used }) => user_id === person.id && !used)
    .flatMap(({ id, coupon_id }) => world.coupons
      .filter(coupon => coupon.id === coupon_id && coupon.mch_id === shop_id && coupon.activity_type !== COUPONS.gift && isBegun(coupon) && !isExpired(coupon))
      .map(coupon => ({ ...coupon, received: id, off: offOf(coupon, lines.filter(({ goods }) => covers(coupon, goods)), costOf, freight) })))
    // one that takes nothing off is kept for another order, such as free freight for what is collected
    .filter(({ off }) => off > 0)
}

/** A coupon for members is worth an amount, or else a discount; their gifts are orders of their own. */
function offOf({ activity_type, money, discount, from }: Coupon, covered: Line[], costOf: (lines: Line[]) => number, freight: number) {
  const cost = costOf(covered)
  if (!cost || cost < from) return 0
  if (activity_type === COUPONS.freight) return freight
  const off = activity_type === COUPONS.money || activity_type === COUPONS.members && money ? money : Number(cutMoney(times(cost, sum([1, -discount]))))
  return Math.min(off, netOf(covered))
}

/** Full reductions come first: once for each activity that its goods come up to. A promotion has its own. */
function reduce({ reductions }: World, lines: Line[], offer?: Offer) {
  const now = Date.now()
  const running = reductions.filter(({ begins, ends }) => begins.getTime() <= now && ends.getTime() > now)
    .map(({ goods_ids, ...reduction }) => ({ ...reduction, of: lines.filter(({ goods }) => goods_ids.includes(goods.id)) }))
  const own = offer?.reduction ? [{ ...offer.reduction, of: lines }] : []
  for (const { from, money, of } of offer ? own : running) {
    if (worthOf(of) >= from) takeOff(of, 'reduction', money)
  }
}

const isFree = (coupon?: OwnCoupon) => coupon?.activity_type === COUPONS.freight

/**
 * What an order costs, from the server's own records: the same for showing it and for placing it.
 * Each discount takes from what those before it have left: first the goods' own, then those of the payment as a whole.
 */
export function reckon(session: Session, choices: Sent<CheckoutChoices>, offer?: Offer) {
  const lines = linesOf(session, choices, offer)
  const pickup = num(choices.self_lifting) === 1
  const address = chosenAddress(session, choices.address_id)
  const picked = parsed<Record<string, unknown>>(choices.mch_coupons, {})
  reduce(session.world, lines, offer)

  const shops = [...new Set(lines.map(({ goods }) => goods.mch_id))].map((shop_id) => {
    const own = lines.filter(({ goods }) => goods.mch_id === shop_id)
    const costs = own.map(({ goods }) => pickup || !address ? 0 : freightTo(session.world, goods, address.province))
    const undelivered = own.filter((_, at) => costs[at] === undefined)
    // sent together, they cost as much as the dearest of them
    const freight = undelivered.length ? 0 : Math.max(...costs as number[])
    const usable = offer ? [] : couponsOf(session, shop_id, own, worthOf, freight)
    const coupon = usable.find(({ received }) => received === num(picked[shop_id]))
    if (coupon && !isFree(coupon)) takeOff(own.filter(({ goods }) => covers(coupon, goods)), 'coupon', coupon.off)
    return { shop_id, lines: own, usable, coupon, freight: isFree(coupon) ? 0 : freight, undelivered }
  })

  const usable = offer && !offer.coupons ? [] : couponsOf(session, 0, lines, netOf, sum(shops.map(({ freight }) => freight)))
  const coupon = usable.find(({ received }) => received === num(choices.coupon_id))
  const parts = shares(isFree(coupon) ? 0 : coupon?.off ?? 0, shops.map(shop => netOf(shop.lines)))
  const rate = offer && !offer.fixed ? memberRate(session) : 1
  const bills = shops.map((shop, at): ShopBill => {
    const freight = isFree(coupon) ? 0 : shop.freight
    const goods = sum([netOf(shop.lines), -parts[at]])
    const net = Number(money(times(goods, rate)))
    return { ...shop, freight, off: { platform: parts[at], member: sum([goods, -net]) }, total: sum([net, freight]) }
  })
  return { bills, address, usable, coupon, rate, total: sum(bills.map(({ total }) => total)) }
}
