import type { CheckoutChoices } from '../contract/checkout'
import { cutMoney, sum, times } from '../src/rules/money'
import { num, refuse, type Sent } from './answers'
import type { Session } from './session'
import type { CartRow, Coupon, Goods, Sku } from './world/goods'

export interface Line {
  goods: Goods
  sku: Sku
  num: number
  /** What one piece costs this shopper. */
  price: number
  cart?: CartRow
}

export interface ShopBill {
  shop_id: number
  lines: Line[]
  /** Goods at what they cost everybody, and at what this shopper pays. */
  full: number
  goods: number
  freight: number
  /** The person's coupons that count here, and the chosen one. */
  usable: OwnCoupon[]
  coupon?: OwnCoupon
  off: number
  subtotal: number
}

export interface OwnCoupon extends Coupon {
  received: number
}

export const walletOf = ({ world, person }: Session) =>
  world.wallets.find(({ user_id }) => user_id === person.id) ?? refuse('钱包尚未开通')

/** The choice of one product, as JSON of `[{ pid }, { cid }, { num }, { sec_id }]`. */
function bought(text: string) {
  try {
    return Object.assign({}, ...JSON.parse(text)) as { pid?: unknown, cid?: unknown, num?: unknown, sec_id?: unknown }
  }
  catch {
    return refuse('订单内容有误，请重新选择商品')
  }
}

function line(session: Session, goods_id: unknown, sku_id: unknown, pieces: unknown, sec_id?: unknown): Line {
  const { world } = session
  const goods = world.goods.find(({ id }) => id === num(goods_id)) ?? refuse('商品不存在')
  if (goods.status === 3 || goods.recycle) refuse(`${goods.name} 已下架`)
  const sku = goods.skus.find(({ id }) => id === num(sku_id)) ?? refuse('请选择商品规格')
  const count = num(pieces)
  if (!Number.isInteger(count) || count < 1) refuse('购买数量有误')
  if (count > sku.stock) refuse(`${goods.name} 库存不足，仅剩 ${sku.stock} 件`)
  const sale = sec_id ? world.flashSales.find(({ id, goods_id: on }) => id === num(sec_id) && on === goods.id) : undefined
  if (sale && sale.ends.getTime() < Date.now()) refuse('秒杀已结束')
  const member = goods.active === 1 && walletOf(session).grade_rate < 1
  return { goods, sku, num: count, price: sale?.price ?? (member ? sku.vip_price : sku.price) }
}

export function linesOf(session: Session, { product, cart_id }: Sent<CheckoutChoices>): Line[] {
  if (product) {
    const { pid, cid, num: pieces, sec_id } = bought(String(product))
    return [line(session, pid, cid, pieces, sec_id)]
  }
  const wanted = String(cart_id ?? '').split(',').map(Number)
  const rows = session.world.cart.filter(({ id, user_id }) => user_id === session.person.id && wanted.includes(id))
  if (!rows.length) refuse('请选择要结算的商品')
  return rows.map(row => ({ ...line(session, row.goods_id, row.sku_id, row.num), cart: row }))
}

function couponsOf({ world, person }: Session, shop_id: number, goods: number): OwnCoupon[] {
  return world.received
    .filter(({ user_id, used }) => user_id === person.id && !used)
    .flatMap(({ id, coupon_id }) => world.coupons.filter(coupon => coupon.id === coupon_id).map(coupon => ({ ...coupon, received: id })))
    .filter(({ mch_id, from }) => mch_id === shop_id && from <= goods)
}

function reduction(coupon: OwnCoupon | undefined, goods: number, freight: number) {
  if (!coupon) return 0
  if (coupon.activity_type === 1) return freight
  if (coupon.activity_type === 2) return Math.min(coupon.money, goods)
  return Number(cutMoney(times(goods, 1 - coupon.discount)))
}

function chosenCoupons(text: unknown): Record<string, unknown> {
  try {
    return typeof text === 'string' && text ? JSON.parse(text) : {}
  }
  catch {
    return {}
  }
}

/** What an order costs, from the server's own records: the same for showing it and for placing it. */
export function reckon(session: Session, choices: Sent<CheckoutChoices>) {
  const lines = linesOf(session, choices)
  const pickup = num(choices.self_lifting) === 1
  const picked = chosenCoupons(choices.mch_coupons)

  const bills = [...new Set(lines.map(({ goods }) => goods.mch_id))].map((shop_id): ShopBill => {
    const own = lines.filter(({ goods }) => goods.mch_id === shop_id)
    const goods = sum(own.map(({ price, num }) => times(price, num)))
    const freight = pickup ? 0 : Math.max(...own.map(({ goods }) => goods.freight))
    const usable = couponsOf(session, shop_id, goods)
    const coupon = usable.find(({ received }) => received === num(picked[shop_id]))
    const off = reduction(coupon, goods, freight)
    return {
      shop_id, lines: own, goods, freight, usable, coupon, off,
      full: sum(own.map(({ sku, num }) => times(sku.price, num))),
      subtotal: sum([goods, freight, -off]),
    }
  })

  const goods = sum(bills.map(bill => bill.goods))
  const usable = couponsOf(session, 0, goods)
  const coupon = usable.find(({ received }) => received === num(choices.coupon_id))
  const off = reduction(coupon, goods, 0)
  return { bills, usable, coupon, off, total: sum([...bills.map(({ subtotal }) => subtotal), -off]) }
}

/** Splits what the platform's coupon takes off among the shops, to the cent. */
export function shares(off: number, bills: ShopBill[]) {
  const goods = sum(bills.map(bill => bill.goods))
  const parts = bills.map(bill => Number(cutMoney(goods ? times(off, bill.goods / goods) : 0)))
  parts[parts.length - 1] = sum([off, ...parts.slice(0, -1).map(part => -part)])
  return parts
}
