/*
 * Runs the seller's product actions directly on a newly made world and then looks at the records
 * in that world. Both tests load a product together with its `edited` mark, send it back changed,
 * and expect either a refusal or changed goods. The first goes through overlapping edits, repeated
 * requests and restocking; the second takes away a size that a promotion refers to.
 */
import { beforeEach, expect, it } from 'vitest'
import type { MerchantProduct } from '../../contract/merchandise'
import { logIn } from '../rules/logins'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld, type World } from '../world'
import { auctions } from './auctions'
import { bargains } from './bargains'
import { merchandise } from './merchandise'
import { pointsMall } from './pointsMall'

let world: World
let boss: Session

beforeEach(() => {
  // Tests change the world's records in place, so each one needs a world of its own.
  world = createWorld()
  // Logging in takes a session itself, so one without a token comes first, and the `access_id` it
  // yields is the token of the boss's session.
  const sessionOf = (token = '') => new Session(world, readSettings(), '', token)
  boss = sessionOf(logIn(sessionOf(), world.people[0]).access_id)
})

it('what was read before somebody else\'s change is not saved over it', () => {
  const [goods] = world.goods
  Object.assign(goods, { status: 3, mch_status: 4 })
  const one = { shop_id: 1, p_id: goods.id }

  // The mark is split off because it travels beside the product, not inside its JSON.
  const { edited, ...product } = merchandise['mch/merchandise'](one, boss) as MerchantProduct & { edited: string }
  // Each call sends the same `edited`, read before any save; only the attempt tells a repeat from
  // somebody else's change.
  const save = (attempt: string, proName: string) => () => merchandise['mch/save_merchandise']({ ...one, attempt, edited, submit: 0, product: JSON.stringify({ ...product, proName }) as never }, boss)
  save('first', '新名字')()
  expect(save('second', goods.name)).toThrow('内容已被别人修改')
  const { stock } = goods.skus[0]
  // Three pieces go between the save and its repeat. The repeat still carries the old stock and
  // must not bring them back.
  goods.skus[0].stock -= 3
  save('first', '新名字')()
  expect(goods.skus[0].stock).toBe(stock - 3)
  expect(goods.name).toBe('新名字')

  const submit = () => merchandise['mch/submit_audit']({ ...one, mch_status: 4 }, boss)
  // The first call finds status 4 and moves it to 1. The second still claims 4 and is refused, so
  // it does not undo the first.
  submit()
  expect(submit).toThrow('商品状态已更新')
  expect(goods.mch_status).toBe(1)

  const choices = goods.skus.map(({ path }) => path.join())
  const add = () => merchandise['mch/up_stock']({ ...one, number: choices.map(() => 5).join(), choices: JSON.stringify(choices) as never }, boss)
  add()
  // The choices were noted under the old name, so the same restocking no longer matches the sizes.
  goods.skus[0].path = ['别的规格']
  expect(add).toThrow('请重新打开页面')
})

it.each<[string, boolean, (world: World) => { goods_id: number, sku_id: number }]>([
  ['an auction under way', false, ({ auctions }) => auctions[0]],
  ['an auction whose winner has not paid', false, ({ auctions }) => auctions[5]],
  ['an auction that nobody won', true, ({ auctions }) => auctions[7]],
  ['a bargain under way', false, ({ bargains }) => bargains[0]],
  ['a bargain that is over', true, ({ bargains }) => bargains[1]],
  ['the points mall', false, ({ pointsGoods }) => pointsGoods[1]],
  ['the points mall, off its shelf', true, ({ pointsGoods }) => Object.assign(pointsGoods[1], { status: 3 })],
  ['a gift of members', false, ({ grades }) => grades[0].gift],
])('whether a size can go that is in %s: %s. What is over can still be looked at', (_, goes, promoted) => {
  const { goods_id, sku_id } = promoted(world)
  const goods = world.goods.find(({ id }) => id === goods_id)!
  // Makes the goods the shop's own and editable, so that only the promotion can stand in the way
  // of the save.
  Object.assign(goods, { mch_id: 1, freight_id: 1, status: 3, mch_status: 4 })
  const one = { shop_id: 1, p_id: goods_id }
  const { edited, attr_group: [group, ...others], ...product } = merchandise['mch/merchandise'](one, boss) as MerchantProduct & { edited: string }
  const { path: [value] } = goods.skus.find(({ id }) => id === sku_id)!
  // The value has to leave both the group's list and the combinations that begin with it.
  const without = {
    ...product,
    attr_group: [{ ...group, attr_list: group.attr_list.filter(({ attr_name }) => attr_name !== value) }, ...others],
    attr_arr: product.attr_arr.filter(({ attr_list: [{ attr_name }] }) => attr_name !== value),
  }
  const save = () => merchandise['mch/save_merchandise']({ ...one, attempt: 'first', edited, submit: 0, product: JSON.stringify(without) as never }, boss)
  if (!goes) return expect(save).toThrow('正在参加活动')
  save()
  expect(goods.skus.map(({ id }) => id)).not.toContain(sku_id)
  // Nothing is compared here: a page that throws because the size is gone fails the test.
  for (const page of [1, 2]) {
    bargains['bargain/index']({ page }, boss)
    bargains['bargain/mine']({ page }, boss)
    pointsMall['integral/index']({ page }, boss)
  }
  for (const { id } of world.auctions) auctions['auction/detail']({ id }, boss)
})
