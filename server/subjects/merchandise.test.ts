import { expect, it } from 'vitest'
import type { MerchantProduct } from '../../contract/merchandise'
import { logIn } from '../rules/logins'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld } from '../world'
import { merchandise } from './merchandise'

it('what was read before somebody else\'s change is not saved over it', () => {
  const world = createWorld()
  const sessionOf = (token = '') => new Session(world, readSettings(), '', token)
  const boss = sessionOf(logIn(sessionOf(), world.people[0]).access_id)
  const [goods] = world.goods
  Object.assign(goods, { status: 3, mch_status: 4 })
  const one = { shop_id: 1, p_id: goods.id }

  const { edited, ...product } = merchandise['mch/merchandise'](one, boss) as MerchantProduct & { edited: string }
  const save = (attempt: string, proName: string) => () => merchandise['mch/save_merchandise']({ ...one, attempt, edited, submit: 0, product: JSON.stringify({ ...product, proName }) as never }, boss)
  save('first', '新名字')()
  expect(save('second', goods.name)).toThrow('内容已被别人修改')
  const { stock } = goods.skus[0]
  goods.skus[0].stock -= 3
  save('first', '新名字')()
  expect(goods.skus[0].stock).toBe(stock - 3)
  expect(goods.name).toBe('新名字')

  const submit = () => merchandise['mch/submit_audit']({ ...one, mch_status: 4 }, boss)
  submit()
  expect(submit).toThrow('商品状态已更新')
  expect(goods.mch_status).toBe(1)

  const choices = goods.skus.map(({ path }) => path.join())
  const add = () => merchandise['mch/up_stock']({ ...one, number: choices.map(() => 5).join(), choices: JSON.stringify(choices) as never }, boss)
  add()
  goods.skus[0].path = ['别的规格']
  expect(add).toThrow('请重新打开页面')
})
