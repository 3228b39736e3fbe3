/*
 * Plays whole purchases through the calls of buyer and shops and checks that prices, discounts,
 * refunds, coupons and balances agree to the cent. Before each test a new world is made, in which
 * the buyer gets a membership and an address. The order helper fills the cart, settles and places;
 * the tests then pay, send, return and refund through the same calls as the app. Some tests set
 * fields of the world directly to reach a state quickly, and the exact amounts rest on the goods
 * and freight that createWorld supplies.
 */
import { beforeEach, expect, it } from 'vitest'
import type { OrderDetail } from '../../contract/orders'
import type { SoldDetail } from '../../contract/soldOrders'
import { money, sum, times } from '../../src/rules/money'
import { callAs } from '../calls'
import { commissionsOf } from '../rules/commission'
import { purseOf } from '../rules/purses'
import { balanceOf, walletFor } from '../rules/wallet'
import { createWorld, type World } from '../world'
import type { Coupon } from '../world/goods'
import type { Order } from '../world/orders'

/** A member buys of two shops. */
const BUYER = '13800138003'
const SHOPS: Record<number, string> = { 1: '13800138000', 2: '13900139000' }

let world: World
let user_id: number
let buyer: ReturnType<typeof callAs>
// The buyer borrows copies of the first membership and address. The address number 900 is the one
// that order sends along, so the two must stay the same.
beforeEach(() => {
  world = createWorld()
  user_id = world.people.find(({ mobile }) => mobile === BUYER)!.id
  buyer = callAs(world, BUYER)
  world.memberships.push({ ...world.memberships[0], user_id })
  world.addresses.push({ ...world.addresses[0], id: 900, user_id })
})

const shopOf = ({ shop_id }: Order) => callAs(world, SHOPS[shop_id])
const kept = () => balanceOf(walletFor(world, user_id))
/**
 * The purse taken for merchant 1 is used just for its balance method; the second argument says
 * whose balance is read.
 */
const earned = (shop_id: number) => purseOf('merchant 1').balance(world, `merchant ${shop_id}`)

/** Puts goods into the cart, each with its number of pieces, and orders them with all coupons that the buyer holds. */
function order(goods: [goods_id: number, pieces: number][], coupons: Partial<Coupon>[] = []) {
  // Coupons are numbered from 900 upwards, and the received copy has the same number. They run
  // from 0 to about 28 hours from now, so they are valid during the test. What the test gives is
  // spread last and overrides these defaults.
  coupons.forEach((one, at) => {
    const id = 900 + at
    world.coupons.push({ ...world.coupons[0], id, from: 0, ends: new Date(Date.now() + 1e8), ...one })
    world.received.push({ id, coupon_id: id, user_id, used: '' })
  })
  // Replaces the whole cart, so nothing from an earlier order stays in it. The line takes the
  // number of the goods, and the sku is found by the rule goods times 100: goods 4 has sku 400.
  world.cart = goods.map(([goods_id, num]) => ({ id: goods_id, user_id, goods_id, sku_id: goods_id * 100, num }))
  // Maps a shop to the coupon used there, with 0 for the platform, whose coupon is also sent as
  // coupon_id. There is room for one coupon per shop; a second with the same mch_id would replace
  // the first.
  const mch_coupons = Object.fromEntries(coupons.map(({ mch_id = 0 }, at) => [mch_id, 900 + at]))
  const choices = { cart_id: goods.map(([id]) => id).join(','), address_id: 900, mch_coupons: JSON.stringify(mch_coupons), coupon_id: mch_coupons[0] }
  // One purchase can create several orders, one for each shop, so everything added after this
  // length belongs to it.
  const before = world.orders.length
  const { total } = buyer('order/settlement', choices)
  const placed = buyer('order/place', { ...choices, total })
  return { sNo: String(placed.sNo), total: String(total), orders: world.orders.slice(before) }
}

const send = ({ sNo, shop_id }: Order, ids: number[]) => callAs(world, SHOPS[shop_id])('mch/order_send', { sNo, order_details_id: ids.join(','), express: '顺丰速运', express_num: 'SF1' })

/** The shop pays back all that it can. */
function payBack(of: Order, at: number) {
  // Asks the shop's own order page how much can still be refunded for the line at this position,
  // pays back exactly that, and returns it for the test to compare.
  const shop = shopOf(of)
  const { id, refundNum } = shop<SoldDetail>('mch/order_info', { sNo: of.sNo }).list[at]
  shop('mch/order_refund', { order_details_id: id, money: refundNum, refundNum })
  return refundNum
}

it('two shops, every discount, a lowered price and goods that come back: both pages and all balances say the same', () => {
  // Balances are read before the purchase, because the last check compares differences and not
  // absolute amounts.
  const [wallet, one, two] = [kept(), earned(1), earned(2)]
  // 满 200 减 30 counts for the first goods alone
  const { sNo, total, orders: [first, second] } = order([[4, 1], [2, 1], [3, 2]], [{ mch_id: 1, activity_type: 2, money: 30 }, { mch_id: 0, activity_type: 3, discount: 0.95 }])
  // The sum of the two orders below: 246.42 and 113.62.
  expect(total).toBe('360.04')
  // The shop's coupon of 30 is shared by what is left after the reduction: 208.28 and 72.68. The
  // first share is 22.239, cut to 22.23, and the last line takes the remaining 7.77, so the shares
  // add up to 30 exactly.
  expect(first.lines.map(({ price, off }) => [price, off])).toEqual([[238.28, { reduction: 30, coupon: 22.23 }], [72.68, { coupon: 7.77 }]])
  // The platform's 5% is taken after the shop's discounts. For the first order 250.96 gives 12.54,
  // and 238.42 plus 8 freight makes 246.42. For the second, 119.60 less 5.98 makes 113.62 without
  // freight.
  expect([first, second].map(({ z_price, off }) => [z_price, off?.platform])).toEqual([[246.42, 12.54], [113.62, 5.98]])

  const shop = shopOf(first)
  // Lowers the first order by 10 before it is paid, so the buyer then owes 236.42 plus 113.62,
  // which is 350.04.
  shop('mch/order_edit', { sNo: first.sNo, z_price: '236.42' })
  buyer('pay/wallet_pay', { sNo, payment_money: '350.04', password: '123456' })

  const own = buyer<OrderDetail>('order/order_info', { order_id: first.id })
  expect(own.discounts.map(({ kind, money: off }) => [kind, off])).toEqual([['reduction', '30.00'], ['coupon', '30.00'], ['platform', '12.54'], ['lowered', '10.00']])
  const goods = own.list.map(({ p_price, num }) => times(p_price, num))
  // The page has to add up by itself: goods 310.96 plus freight 8, less 30, 30, 12.54 and 10, is
  // 236.42.
  expect(money(sum([...goods, own.freight, ...own.discounts.map(({ money: off }) => times(off, -1))]))).toBe(own.z_price)
  expect(shop('mch/order_info', { sNo: first.sNo })).toMatchObject({
    spz_price: money(sum(goods)), z_freight: own.freight, preferential_amount: '30.00', coupon_price: '30.00', platform_money: '12.54', lowered: '10.00', z_price: own.z_price,
  })

  for (const each of [first, second]) {
    send(each, each.lines.map(({ id }) => id))
    buyer('order/receive', { order_id: each.id })
  }
  const free = () => shop('mch/withdrawal_terms', {}).money
  const before = free()
  // The second line goes back by request of the buyer, the first later by the shop alone, so both
  // ways of refunding meet in one order.
  const order_details_id = first.lines[1].id
  const { refund_price } = buyer('order/return_goods', { order_details_id })
  buyer('order/return_apply', { order_details_id, refund_type: 1, refund_price, content: '不合适', re_photo: '[]' })
  // until it is decided, the shop cannot take that money out
  expect(sum([before, -free()])).toBe(Number(refund_price))
  // The return has a fixed course: the shop agrees, the buyer sends the goods, the shop refunds.
  // The request just made is the last in afterSales, which is how its id is found.
  shop('mch/return_agree', { order_details_id })
  buyer('order/return_send', { id: world.afterSales.at(-1)!.id, express: '中通快递', express_num: 'ZT1', name: '苏禾', tel: BUYER })
  shop('mch/return_refund', { order_details_id, money: refund_price })
  // The first two come to 228.42, the 236.42 paid less 8 freight, so the lowered price is spread
  // over both lines without losing a cent.
  expect([refund_price, payBack(first, 0), payBack(second, 0)]).toEqual(['59.09', '169.33', '113.62'])
  // the freight of what was sent stays with the shop
  expect([sum([wallet, -kept()]), sum([earned(1), -one]), sum([earned(2), -two])]).toEqual([8, 8, 0])
})

it('nothing takes off more than is left; what costs nothing waits for no payment, and each coupon comes back with what it was for', () => {
  const used = () => world.received.filter(one => one.user_id === user_id).map(one => !!one.used)
  // Without freight the totals consist of goods alone, so a coupon larger than the goods can bring
  // an order down to exactly 0.
  world.freightTemplates.forEach(({ rules }) => rules.forEach(rule => rule.freight = 0))
  const { sNo, total, orders: [first, second] } = order([[4, 1], [3, 1]], [{ mch_id: 1, activity_type: 2, money: 999 }, { mch_id: 0, activity_type: 2, money: 9.8 }])
  // The coupon of 999 stops at 0, and that order goes straight to status 1. The platform's 9.8
  // then falls wholly on the other order, 59.80 less 9.80, which stays at status 0 until it is
  // paid.
  expect([total, first.z_price, first.status, second.z_price, second.status]).toEqual(['50.00', 0, 1, 50, 0])
  buyer('pay/wallet_pay', { sNo, payment_money: total, password: '123456' })
  payBack(first, 0)
  // The shop's coupon is free again once its order is refunded, but the platform's stays used
  // while the second order stands. It returns with that order's refund below, and the wallet is
  // back at 1000.
  expect([first.status, used()]).toEqual([6, [false, true]])
  payBack(second, 0)
  expect([second.status, used(), kept()]).toEqual([6, [false, false], 1000])
})

it('what arrived in the first parcel can be sent back, what still lies in the store cannot', () => {
  const { sNo, total, orders: [placed] } = order([[4, 1], [2, 1]])
  buyer('pay/wallet_pay', { sNo, payment_money: total, password: '123456' })
  const [sent, waiting] = placed.lines
  // Sends one of the two lines, so a single order holds both a sent and a waiting line. The rule
  // is thus tested for each line, not for the order.
  send(placed, [sent.id])
  const kinds = (id: number) => buyer('order/return_method', { order_details_id: id })
  expect(kinds(sent.id)).toMatchObject({ refund_only_status: true, return_refund_status: true, exchange_goods_status: true })
  expect(kinds(waiting.id)).toMatchObject({ refund_only_status: true, return_refund_status: false, exchange_goods_status: false })
  // of a flash sale nothing can be asked for before it has come
  placed.otype = 'MS'
  expect(buyer('order/order_info', { order_id: placed.id })).toMatchObject({ returnable: [sent.id] })
})

it('commission follows what was paid', () => {
  const { orders: [placed] } = order([[4, 1]])
  const [{ price }] = placed.lines
  // Sets the paid state directly instead of going through payment. The buyer paid a quarter of the
  // price plus freight, so a quarter of the reward of 60 is due, which is 15; the freight does not
  // raise it.
  Object.assign(placed, { otype: 'FX', reward: 60, referrer: world.people[0].id, status: 1, paid: new Date(), z_price: sum([price / 4, placed.freight]) })
  expect(commissionsOf(world, world.people[0].id).find(one => one.order === placed)?.money).toBe(15)
})

it('goods go back to a shop without stores by its own address', () => {
  const { orders: [placed] } = order([[3, 1]])
  // With no branches left, the address can come just from the shop itself.
  world.branches = []
  const shop = world.merchants.find(({ id }) => id === 2)!
  // The dashes between province, city and district disappear in the answer, while the one in the
  // house number must stay, so removing every dash would fail here.
  Object.assign(shop, { address: '浙江省-杭州市-西湖区 文三路 3-501', tel: '0571-1' })
  world.afterSales.push({ ...world.afterSales[0], id: 900, line_id: placed.lines[0].id })
  expect(buyer('order/return_address', { id: 900 })).toMatchObject({ address: '浙江省杭州市西湖区文三路 3-501', phone: '0571-1', name: shop.realname })
})
