import type { CheckoutChoices } from '../../contract/checkout'
import { COUPONS } from '../../src/rules/coupons'
import { cutMoney, decimal, money, sum, times } from '../../src/rules/money'
import { MOST } from '../../src/rules/skus'
import { num, refuse, type Sent } from '../answers'
import type { Session } from '../session'
import type { World } from '../world'
import type { CartRow, Coupon, Goods, Sku } from '../world/goods'
import type { Order } from '../world/orders'
import { chosenAddress } from './addresses'
import { notSold } from './catalogue'
import { covers, isBegun, isExpired } from './coupons'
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
  /** What is bought was set aside: it is sold also when the rest has left the shelf. */
  aside?: boolean
  /** Why so many pieces are not sold like this now. */
  notSold?: (pieces: number) => string
  /** It was ordered: a place or a piece goes with the order. */
  taken?: (order: Order) => void
}

export interface Line {
  goods: Goods
  sku: Sku
  num: number
  /** What one piece costs this shopper. */
  price: number
  cart?: CartRow
}

export interface OwnCoupon extends Coupon {
  received: number
  /** What it takes off. */
  off: number
}

export interface ShopBill {
  shop_id: number
  lines: Line[]
  /** Goods at what they cost everybody, and at what this shopper pays. */
  full: number
  goods: number
  freight: number
  /** The shop does not deliver these goods to the address. */
  undelivered: boolean
  /** The person's coupons that count here, the chosen one, and what it takes off the goods. */
  usable: OwnCoupon[]
  coupon?: OwnCoupon
  off: number
  subtotal: number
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
export const bought = (product: unknown): Record<string, unknown> => Object.assign({}, ...parsed<Record<string, unknown>[]>(product, []))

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

/** A coupon for members is worth an amount, or else a discount; their gifts are orders of their own. */
function reduction({ activity_type, money, discount }: Coupon, goods: number, freight: number) {
  if (activity_type === COUPONS.freight) return freight
  if (activity_type === COUPONS.money || activity_type === COUPONS.members && money) return Math.min(money, goods)
  return Number(cutMoney(times(goods, sum([1, -discount]))))
}

/** `amountOf`: what the order holds of the goods that a coupon counts for. */
function couponsOf({ world, person }: Session, shop_id: number, amountOf: (coupon: Coupon) => number, freight = 0): OwnCoupon[] {
  return world.received
    .filter(({ user_id, used }) => user_id === person.id && !used)
    .flatMap(({ id, coupon_id }) => world.coupons
      .filter(coupon => coupon.id === coupon_id && coupon.mch_id === shop_id && amountOf(coupon) > 0 && coupon.from <= amountOf(coupon) && coupon.activity_type !== COUPONS.gift && isBegun(coupon) && !isExpired(coupon))
      .map(coupon => ({ ...coupon, received: id, off: reduction(coupon, amountOf(coupon), freight) })))
    // one that takes nothing off is kept for another order, such as free freight for what is collected
    .filter(({ off }) => off > 0)
}

/** What goods of a full-reduction activity take off: once for each activity that they come up to. */
function reductionOf({ reductions }: World, lines: Line[]) {
  const now = Date.now()
  return sum(reductions.filter(({ begins, ends }) => begins.getTime() <= now && ends.getTime() > now).map(({ goods_ids, from, money }) => {
    const goods = sum(lines.filter(({ goods }) => goods_ids.includes(goods.id)).map(({ price, num }) => times(price, num)))
    return goods >= from ? money : 0
  }))
}

/** What an order costs, from the server's own records: the same for showing it and for placing it. */
export function reckon(session: Session, choices: Sent<CheckoutChoices>, offer?: Offer) {
  const lines = linesOf(session, choices, offer)
  const pickup = num(choices.self_lifting) === 1
  const address = chosenAddress(session, choices.address_id)
  const picked = parsed<Record<string, unknown>>(choices.mch_coupons, {})

  const bills = [...new Set(lines.map(({ goods }) => goods.mch_id))].map((shop_id): ShopBill => {
    const own = lines.filter(({ goods }) => goods.mch_id === shop_id)
    const goods = sum(own.map(({ price, num }) => times(price, num)))
    const delivery = pickup || !address ? 0 : freightTo(session.world, own.map(line => line.goods), address.province)
    const postage = delivery ?? 0
    const usable = offer ? [] : couponsOf(session, shop_id, coupon => sum(own.filter(one => covers(coupon, one.goods)).map(({ price, num }) => times(price, num))), postage)
    const coupon = usable.find(({ received }) => received === num(picked[shop_id]))
    const free = coupon?.activity_type === COUPONS.freight
    const freight = free ? 0 : postage
    const off = free ? 0 : coupon?.off ?? 0
    return {
      shop_id, lines: own, goods, freight, usable, coupon, off,
      undelivered: delivery === undefined,
      full: sum(own.map(({ sku, num }) => times(sku.price, num))),
      subtotal: sum([goods, freight, -off]),
    }
  })

  const goods = sum(bills.flatMap(bill => [bill.goods, -bill.off]))
  const usable = offer && !offer.coupons ? [] : couponsOf(session, 0, () => goods, sum(bills.map(({ freight }) => freight)))
  const coupon = usable.find(({ received }) => received === num(choices.coupon_id))
  const { from = 0, money: most = 0 } = offer?.reduction ?? {}
  const reduce = offer ? goods >= from ? most : 0 : reductionOf(session.world, lines)
  const rate = offer && !offer.fixed ? memberRate(session) : 1
  const net = money(times(sum([goods, -(coupon?.off ?? 0), -reduce]), rate))
  /** What is taken off the order as a whole. */
  const off = sum([goods, -Number(net)])
  return { bills, address, usable, coupon, reduce, rate, off, total: sum([...bills.map(({ subtotal }) => subtotal), -off]) }
}

/** Splits an amount in proportion to others, to the cent. */
export function shares(amount: number, among: number[]) {
  if (!among.length) return []
  const whole = sum(among)
  const parts = among.map(one => Number(cutMoney(whole ? decimal(amount).times(one).div(whole).toString() : 0)))
  parts[parts.length - 1] = sum([amount, ...parts.slice(0, -1).map(part => -part)])
  return parts
}
