/*
 * Tests flash sales through checkout, where a purchase carries the id of the sale, and through the
 * lists that flashSales answers. Before each test a new world is made and the sale of goods 4
 * picked from it; the tests then change that world directly. The helper order settles first and
 * places with the total it was told, and its again sends the same fields once more, as a client
 * does that got no answer.
 */
import { beforeEach, expect, it } from 'vitest'
import type { CheckoutAnswer, PlacedOrder } from '../../contract/checkout'
import { money, sum, times } from '../../src/rules/money'
import { catchUp } from '../catchUp'
import { logIn } from '../rules/logins'
import { markPaid } from '../rules/orders'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld, type World } from '../world'
import type { FlashSale } from '../world/flashSales'
import { checkout } from './checkout'
import { flashSales } from './flashSales'

let world: World
let sale: FlashSale
const sessionOf = (token = '') => new Session(world, readSettings(), '', token)
const as = (name: string) => sessionOf(logIn(sessionOf(), world.people.find(({ nickname }) => nickname === name)!).access_id)
/**
 * Counts from now: minutes(-31) lies 31 minutes back, minutes(5) five minutes ahead.
 */
const minutes = (from: number) => new Date(Date.now() + from * 60_000)

beforeEach(() => {
  world = createWorld()
  sale = world.flashSales.find(({ goods_id }) => goods_id === 4)!
})

/** Records travel as text. */
const consignee = JSON.stringify({ name: '林知夏', tel: '13800138000' }) as never
/**
 * The sale is read when this is called, so it works only after the setup has picked one. Without
 * sec_id the purchase would not name the sale.
 */
const purchase = (num: number) => JSON.stringify([{ pid: 4 }, { cid: 400 }, { num }, { sec_id: sale.id }])

function order(name: string, num = 1, opened = 1) {
  const shopper = as(name)
  // Collecting at a branch keeps freight out of these orders.
  const choices = { product: purchase(num), self_lifting: 1, shop_address_id: world.branches[0].id }
  const { total } = checkout['order/settlement'](choices, shopper) as { total: string }
  const fields: PlacedOrder = { ...choices, consignee, remarks: [], total, opened }
  return { ...checkout['order/place'](fields, shopper) as { sNo: string, order_id: number }, again: () => checkout['order/place'](fields, shopper) }
}

it('gives the last piece to one of two people, once, and to the other when the first does not pay', () => {
  // With one piece left, the unpaid first order is enough to refuse the second person.
  sale.num = 1
  const goods = world.goods.find(({ id }) => id === 4)!
  const sold = goods.volume
  const first = order('林知夏')
  expect(world.orders.at(-1)).toMatchObject({ otype: 'MS', status: 0 })
  expect(() => order('陈小满')).toThrow('秒杀商品已抢光')
  // the answer was lost: it is the same order, not another piece
  expect(first.again()).toMatchObject({ sNo: first.sNo })

  // One minute past the 30 that an order may wait, so catchUp closes it and the piece returns to
  // the sale.
  world.orders.find(({ sNo }) => sNo === first.sNo)!.created = minutes(-31)
  catchUp(world)
  expect([sale.num, goods.volume]).toEqual([1, sold])
  // the shop asks less from everybody by now
  goods.skus[0].price = 5
  order('陈小满')
  const placed = world.orders.at(-1)!
  // The line costs 5, the shop's lowered price, because a sale price above the ordinary one does
  // not count.
  expect([sale.num, placed.lines[0].price]).toEqual([0, 5])
  // Sold volume rises with the payment and not with the order, which is why the lapsed order left
  // it unchanged.
  markPaid(world, placed, 'wallet')
  expect(goods.volume).toBe(sold + 1)
})

// Two pieces at 100 make 200, which earns the reduction of 30. A member at 0.9 pays 170 * 0.9 =
// 153.00; with the coupon of 20 taken off first it is 150 * 0.9 = 135.00. At rate 1 no membership
// price is shown, hence 0.00.
it.each<[what: string, rate: number, coupon: number, membership_price: string]>([
  ['for everybody', 1, 20, '0.00'],
  ['for a member', 0.9, 0, '153.00'],
  ['for a member with a coupon', 0.9, 20, '135.00'],
])('what is shown before it is ordered adds up: %s', (_, rate, coupon, membership_price) => {
  const shopper = as('林知夏')
  const user_id = shopper.person.id
  world.memberships = [{ ...world.memberships[0], user_id }]
  world.grades.forEach(grade => grade.rate = rate)
  // The list is replaced and not extended, so no other coupon of the world can affect the sums.
  world.coupons = [{ ...world.coupons[0], id: 1, mch_id: 0, activity_type: 2, money: coupon, from: 0, ends: minutes(5) }]
  world.received = [{ id: 1, coupon_id: 1, user_id, used: '' }]
  Object.assign(sale, { price: 100, reduction: { from: 200, money: 30 } })

  const shown = checkout['order/settlement']({ product: purchase(2), self_lifting: 0, coupon_id: 1 }, shopper) as CheckoutAnswer
  const [item] = shown.pro[0].list
  expect(item).toMatchObject({ price: '200.00', membership_price })
  // Each discount is turned negative, so that one sum of price, discounts and freight must give
  // the total shown.
  const off = [shown.reduce_money, coupon, shown.total_discount].map(one => times(one, -1))
  expect(money(sum([item.price, ...off, shown.freightt]))).toBe(shown.total)
})

// Begin and end are minutes from now, and type is 1 for running, 0 for over and 2 for still to
// come. An end of 0 is this moment, which already counts as over.
it.each([
  ['has begun and not ended', -5, 5, 1, ''],
  ['has ended', -5, 0, 0, '秒杀已结束'],
  ['is still to come', 5, 9, 2, '秒杀还没有开始'],
])('sells while its slot %s', (_, begins, ends, type, why) => {
  const slot = world.flashSlots.find(({ id }) => id === sale.slot_id)!
  Object.assign(slot, { begins: minutes(begins), ends: minutes(ends) })
  const place = () => order('林知夏', 2)
  if (why) expect(place).toThrow(why)
  else expect(place).not.toThrow()
  // The slot is asked for by id, so its sales are listed even when it is not running.
  const { list } = flashSales['seckill/seckillhome']({ id: slot.id }, sessionOf()) as { list: { id: number, type: number }[] }
  expect(list).toContainEqual(expect.objectContaining({ id: sale.id, type }))
})

it('lists what the shop has sold to others as sold out, and no sale of a closed shop', () => {
  const goods = world.goods.find(({ id }) => id === 4)!
  const listed = () => (flashSales['seckill/seckillhome']({ id: '' }, sessionOf()) as { list: { id: number, num: number }[] }).list.find(({ id }) => id === sale.id)
  // The sale's own num is left alone: the listed number must also respect what the shop still has
  // in stock.
  for (const sku of goods.skus) sku.stock = 0
  expect(listed()).toMatchObject({ num: 0 })
  world.merchants.find(({ id }) => id === goods.mch_id)!.closed = true
  expect(listed()).toBeUndefined()
})

it('lists the sales of the shops apart from the platform\'s, whose orders are of another kind', () => {
  const goodsOf = (area: 'seckill' | 'pthd_seckill') => (flashSales[`${area}/seckillhome`]({ id: '' }, sessionOf()) as { list: { pro_id: number }[] }).list.map(({ pro_id }) => pro_id)
  expect(goodsOf('seckill')).toContain(4)
  expect(goodsOf('pthd_seckill')).not.toContain(4)
  expect(goodsOf('pthd_seckill')).toContain(35)
  // This mark alone moves the sale to the platform's side, so the same purchase becomes a PM order
  // instead of MS.
  sale.platform_activities_id = 1
  order('林知夏')
  expect(world.orders.at(-1)).toMatchObject({ otype: 'PM' })
})
