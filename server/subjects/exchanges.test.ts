/*
 * Exercises exchanging points for goods against a world built anew before each test. The helper
 * exchange settles, places the order through pointsMall and hands back a way to send the same
 * fields again, while payment goes through checkout. Points, balance and remaining pieces are read
 * together by stands, so that one comparison shows whether something was taken, kept or given
 * back.
 */
import { beforeEach, expect, it } from 'vitest'
import type { PlacedOrder } from '../../contract/checkout'
import { REFUND } from '../../src/rules/afterSale'
import { catchUp } from '../catchUp'
import { logIn } from '../rules/logins'
import { pointsOf } from '../rules/points'
import { refund } from '../rules/refunds'
import { balanceOf, walletOf } from '../rules/wallet'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld, type World } from '../world'
import type { PointsGoods } from '../world/points'
import { checkout } from './checkout'
import { pointsMall } from './pointsMall'

let world: World
let shopper: Session
let goods: PointsGoods
/**
 * Without a token it gives the session that logIn starts from; the access_id from there makes the
 * shopper's own session.
 */
const sessionOf = (token = '') => new Session(world, readSettings(), '', token)
const stands = () => [pointsOf(world, shopper.person.id), balanceOf(walletOf(shopper)), goods.num]

beforeEach(() => {
  world = createWorld()
  shopper = sessionOf(logIn(sessionOf(), world.people[0]).access_id)
  goods = world.pointsGoods[0]
  // The expected figures count from these: 500 - 150 = 350 points, 1000 - 9.9 = 990.1 money and 3
  // - 1 = 2 pieces.
  Object.assign(goods, { points: 150, money: 9.9, num: 3 })
  // This template adds nothing to the total, which is therefore the money of the goods alone,
  // 9.90.
  world.goods.find(({ id }) => id === goods.goods_id)!.freight_id = 3
})

function exchange(seen = goods.points) {
  const choices = { id: goods.id, self_lifting: 0 }
  const { total } = pointsMall['integral/settlement'](choices, shopper) as { total: string }
  const fields: PlacedOrder & { id: number, integral: number } = { ...choices, integral: seen, remarks: [], total, opened: 1 }
  // Each call sends the same fields object, so a second one repeats the request rather than making
  // a new one.
  const send = () => pointsMall['integral/place'](fields, shopper) as { sNo: string, order_id: number, total: string }
  return { ...send(), send }
}

it('takes points and money for one piece, once, whatever a member pays elsewhere', () => {
  expect(stands()).toEqual([500, 1000, 3])
  const order = exchange()
  expect(order.total).toBe('9.90')
  // its answer was lost
  expect(order.send().sNo).toBe(order.sNo)
  const pay = (password: string) => checkout['pay/wallet_pay']({ sNo: order.sNo, payment_money: 9.9, password }, shopper)
  // A wrong password must leave the order payable, as the next payment shows.
  expect(() => pay('000000')).toThrow('支付密码错误')
  pay('123456')
  expect(() => pay('123456')).toThrow('请勿重复付款')
  expect(stands()).toEqual([350, 990.1, 2])
  expect(world.orders.at(-1)).toMatchObject({ status: 1, otype: 'integral' })
})

it('gives points and goods back when the money does not come in time', () => {
  const { sNo } = exchange()
  expect(() => checkout['pay/']({ sNo, total: 9.9, title: '', type: 'aliPay' }, shopper)).toThrow('请使用余额支付')
  // An order this old is long past its time to pay, so catchUp closes it.
  world.orders.at(-1)!.created = new Date(0)
  catchUp(world)
  expect(stands()).toEqual([500, 1000, 3])
  expect(pointsMall['integral/my_exchange']({ page: 1 }, shopper)).toEqual({ list: [] })
})

it('completes at once what costs points alone', () => {
  // With no money to pay there is no payment step: placing alone brings the order to status 1.
  goods.money = 0
  exchange()
  expect(world.orders.at(-1)).toMatchObject({ status: 1, z_price: 0 })
  expect(stands()).toEqual([350, 1000, 2])
})

it('takes no other number of points than the shopper saw', () => {
  const before = stands()
  expect(() => exchange(100)).toThrow('积分有变动')
  expect(stands()).toEqual(before)
})

it.each([
  ['points are missing', { points: 501 }, '积分不足'],
  ['none are left', { num: 0 }, '已兑完'],
  ['they are off the shelf', { status: 3 }, '已下架'],
])('refuses when %s, and takes nothing', (_, change, why) => {
  // The change comes after the common setup and before stands, so 501 points are one more than the
  // shopper holds.
  Object.assign(goods, change)
  const before = stands()
  expect(() => exchange()).toThrow(why)
  expect(stands()).toEqual(before)
})

it('gives the points back with the money of goods that were returned, once', () => {
  const { sNo } = exchange()
  checkout['pay/wallet_pay']({ sNo, payment_money: 9.9, password: '123456' }, shopper)
  const order = world.orders.at(-1)!
  const [{ id: line_id }] = order.lines
  const request = { id: 9000, line_id, re_type: REFUND, r_type: 0, amount: 9.9, content: '', photos: [], created: new Date(), r_content: '' }
  world.afterSales.push(request)
  refund(world, { order, lines: order.lines }, request, 9.9)
  expect(stands()).toEqual([500, 1000, 3])
  expect(order.status).toBe(6)
})
