import { beforeEach, expect, it } from 'vitest'
import type { CheckoutAnswer } from '../contract/checkout'
import { NO_ADDRESS, NOT_DELIVERED } from '../src/rules/checkout'
import { Session } from './session'
import { readSettings } from './settings'
import { checkout } from './subjects/checkout'
import { logIn } from './subjects/login'
import { createWorld, type World } from './world'

let world: World
const sessionOf = (token = '') => new Session(world, readSettings(), '', token)
const as = (name: string) => sessionOf(logIn(sessionOf(), world.people.find(({ nickname }) => nickname === name)!).access_id)

beforeEach(() => {
  world = createWorld()
})

const product = (pid: number) => JSON.stringify([{ pid }, { cid: pid * 100 }, { num: 1 }])
const settle = (choices = {}) => checkout['order/settlement']({ product: product(1), self_lifting: 0, ...choices }, as('林知夏')) as CheckoutAnswer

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
  if (delivery === NOT_DELIVERED) expect(place).toThrow('不配送')
  else place()
  expect(world.orders.at(-1)!.lines[0].goods_id === pid).toBe(delivery !== NOT_DELIVERED)
})

it('the chosen address counts, the dearest goods of a shop, and none of it where the order is collected', () => {
  const [near, far] = world.addresses
  far.province = '新疆维吾尔自治区'
  world.goods[0].freight_id = 3
  world.cart = [1, 2].map(goods_id => ({ id: goods_id, user_id: near.user_id, goods_id, sku_id: goods_id * 100, num: 1 }))
  const freight = (choices: object) => settle({ product: '', cart_id: '1,2', ...choices }).pro.map(({ freight_price, delivery }) => [freight_price, delivery])
  expect(freight({})).toEqual([['8.00', 1]])
  expect(freight({ address_id: far.id })).toEqual([['0.00', NOT_DELIVERED]])
  expect(freight({ address_id: far.id, self_lifting: 1 })).toEqual([['0.00', 1]])
  world.addresses = []
  expect(freight({})).toEqual([['0.00', NO_ADDRESS]])
})
