/*
 * Tests freight as shoppers meet it, in settling and placing an order, and as a seller does, in
 * the templates of a shop. The shopper's tests change address, goods and cart in a new world and
 * read price and delivery mark back from checkout. The seller's test saves one template repeatedly
 * and then tries what must be refused.
 */
import { beforeEach, expect, it } from 'vitest'
import type { CheckoutAnswer } from '../../contract/checkout'
import { NO_ADDRESS, NOT_DELIVERED } from '../../src/rules/checkout'
import { logIn } from '../rules/logins'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld, type World } from '../world'
import { checkout } from './checkout'
import { freight } from './freight'

let world: World
const sessionOf = (token = '') => new Session(world, readSettings(), '', token)
const as = (name: string) => sessionOf(logIn(sessionOf(), world.people.find(({ nickname }) => nickname === name)!).access_id)

beforeEach(() => {
  world = createWorld()
})

/**
 * In this world the size asked for has the id of the goods times 100, so goods 3 go with cid 300.
 */
const product = (pid: number) => JSON.stringify([{ pid }, { cid: pid * 100 }, { num: 1 }])
const settle = (choices = {}) => checkout['order/settlement']({ product: product(1), self_lifting: 0, ...choices }, as('林知夏')) as CheckoutAnswer

// A freight of 0.00 stands both for free delivery and for none at all; only the delivery mark
// tells them apart.
it.each([
  ['浙江省', 1, '8.00', 1],
  ['西藏自治区', 1, '18.00', 1],
  ['西藏自治区', 3, '0.00', 1],
  ['台湾省', 1, '0.00', NOT_DELIVERED],
])('to %s goods %i are sent for %s', (province, pid, freight, delivery) => {
  world.addresses[0].province = province
  const { pro, freightt, total } = settle({ product: product(pid) })
  expect([pro[0].freight_price, freightt, pro[0].delivery]).toEqual([freight, freight, delivery])
  const place = () => checkout['order/place']({ product: product(pid), self_lifting: 0, remarks: [], total, opened: 1 }, as('林知夏'))
  // Settling still answers for a province that is not served, and the refusal comes with placing.
  if (delivery === NOT_DELIVERED) expect(place).toThrow('不配送')
  else place()
  // After a refusal the last order is still an older one, with other goods.
  expect(world.orders.at(-1)!.lines[0].goods_id === pid).toBe(delivery !== NOT_DELIVERED)
})

it('the chosen address counts, the dearest goods of a shop, and none of it where the order is collected', () => {
  const [near, far] = world.addresses
  far.province = '新疆维吾尔自治区'
  world.goods[0].freight_id = 3
  world.cart = [1, 2].map(goods_id => ({ id: goods_id, user_id: near.user_id, goods_id, sku_id: goods_id * 100, num: 1 }))
  // Both cart lines belong to one shop, so they come back as one row with one freight.
  const freight = (choices: object) => settle({ product: '', cart_id: '1,2', ...choices }).pro.map(({ freight_price, delivery }) => [freight_price, delivery])
  expect(freight({})).toEqual([['8.00', 1]])
  expect(freight({ address_id: far.id })).toEqual([['0.00', NOT_DELIVERED]])
  expect(freight({ address_id: far.id, self_lifting: 1 })).toEqual([['0.00', 1]])
  // one of them goes there, and the other one is named
  world.goods[1].freight_id = 1
  expect(settle({ product: '', cart_id: '1,2', address_id: far.id }).pro[0].list.map(({ undelivered = false }) => undelivered)).toEqual([true, false])
  const order = { cart_id: '1,2', address_id: far.id, self_lifting: 0, remarks: [], total: '' }
  // The pattern is tied to the start of the message, so it must name the goods that cannot be
  // sent, not their neighbour in the cart.
  expect(() => checkout['order/place'](order, as('林知夏'))).toThrow(new RegExp(`^${world.goods[0].name} 不配送`))
  world.addresses = []
  expect(freight({})).toEqual([['0.00', NO_ADDRESS]])
})

it('a template has one price for each province, is saved once, and cannot be changed while goods carry it', () => {
  const boss = as('林知夏')
  const rule = (amount: string, ...ids: string[]) => ({ freight: amount, freight_sheng: { name: '', id: ids.join() } })
  // Returns a function, so that toThrow can run it. The attempt is the same each time, which makes
  // later calls repeats of one saving unless more says otherwise.
  const save = (rules: object[], more = {}) => () => freight['mch/save_freight']({ shop_id: 1, attempt: 'a', name: '偏远', rules: JSON.stringify(rules) as never, is_default: 1, ...more }, boss)
  for (const [rules, refusal] of [
    [[], '请添加运费规则'],
    [[rule('5')], '请添加运费规则'],
    [[rule('5', '330000', '310000'), rule('6', '310000')], '每个省份只能有一个运费'],
    [[rule('-5', '330000')], '有误'],
  ] as [object[], string][]) expect(save(rules)).toThrow(refusal)
  // Sent twice, yet the list below holds a single template of this name.
  save([rule('5', '330000')])()
  save([rule('5', '330000')])()
  const list = () => (freight['mch/freight_list']({ shop_id: 1, page: 1, pagesize: 20 }, boss) as { list: object[] }).list
  // the switch counts as it was sent last
  save([rule('5', '330000')], { is_default: 0 })()
  expect(list()[0]).toMatchObject({ name: '标准运费', is_default: 1 })
  save([rule('5', '330000')])()
  expect(list()).toMatchObject([{ name: '偏远', is_default: 1, is_use: 0 }, { name: '标准运费', is_default: 0, is_use: 1 }, { name: '江浙沪包邮' }])

  expect(save([rule('5', '330000')], { id: 1 })).toThrow('正在使用')
  expect(() => freight['mch/del_freight']({ id: 1 }, boss)).toThrow('正在使用')
  // Template 2 is not among those of the boss's shop, so it is refused as if it did not exist.
  expect(() => freight['mch/freight']({ id: 2 }, boss)).toThrow('不存在')
  expect(() => freight['mch/freight_list']({}, as('陈小满'))).toThrow('没有管理商品的权限')

  // One entry may hold several ids joined by commas. Here three provinces are taken, and 34 - 3 =
  // 31 are left.
  const left = freight['mch/get_sheng']({ sel_city: JSON.stringify(['330000,310000', '110000']) }, boss) as { GroupID: string }[]
  expect([left.length, left.some(({ GroupID }) => ['330000', '310000', '110000'].includes(GroupID))]).toEqual([31, false])
})
