/*
 * Takes one shop through picking a flash sale offer in a fresh world and checks what that leaves
 * in goods, flash sales and slots. The steps build on each other: refused periods come first, then
 * the same period twice, then one attempt sent with two periods, and the later checks count what
 * those calls left behind. At the end a person without a shop is refused, and the sale is looked
 * up on the flash sale page.
 */
import { expect, it } from 'vitest'
import type { ProductActivity } from '../../contract/productActivities'
import { timeText } from '../../src/rules/dates'
import { isOnSale } from '../rules/catalogue'
import { logIn } from '../rules/logins'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld } from '../world'
import { flashSales } from './flashSales'
import { productActivities, productActivitiesActions } from './productActivities'

const HOUR = 3_600_000

it('what a shop picks becomes its own goods, sold in the period; sent again, and in another period, they are the same', () => {
  const world = createWorld()
  const sessionOf = (token = '') => new Session(world, readSettings(), '', token)
  const boss = sessionOf(logIn(sessionOf(), world.people[0]).access_id)
  const after = (hours: number) => timeText(new Date(Date.now() + hours * HOUR)).slice(0, -3)
  const { list: [offer], count } = productActivities['/api/productActivity/getList']({ page: 1, limit: 10, activity_type: 3, status: 0 }, boss) as { list: ProductActivity[], count: number }
  expect([count, offer.min_price]).toEqual([15, undefined])
  // Gives back a function instead of calling at once, because toThrow needs something to call. The
  // steps that should succeed add a second pair of brackets.
  const add = (from: number, to: number, more = {}) => () => productActivities['/api/productActivity/addProduct']({
    activity_type: 3, activity_id: String(offer.activity_id), freight_id: 1, start_time: after(from), end_time: after(to), music_id: 2, ...more,
  }, boss)

  expect(add(2, 1)).toThrow('结束时间要晚于开始时间')
  expect(add(-2, -1)).toThrow('已经过去')
  expect(add(1, 2, { freight_id: 2 })).toThrow('请先添加运费模板')
  add(-30, 60)()
  add(-30, 60)()
  // Both calls carry attempt "a", so the second moves the sale from 100–110 hours ahead to 70–80.
  // The limit of 90 hours below lies between the two starts, so a slot left over from the first
  // would be noticed.
  add(100, 110, { attempt: 'a' })()
  add(70, 80, { attempt: 'a' })()
  expect(world.flashSlots.some(({ begins }) => begins.getTime() > Date.now() + 90 * HOUR)).toBe(false)
  const copies = world.goods.filter(({ copied }) => copied)
  expect(copies).toMatchObject([{ mch_id: 1, freight_id: 1, volume: 0 }])
  expect(isOnSale(copies[0])).toBe(true)
  const skus = world.goods.flatMap(goods => goods.skus.map(({ id }) => id))
  expect(new Set(skus).size).toBe(skus.length)
  // Four accepted calls leave two sales: one for the period sent twice, one for the attempt that
  // was moved.
  expect(world.flashSales.filter(({ goods_id }) => goods_id === copies[0].id)).toMatchObject([{ music: 'audio/2.mp3' }, {}])

  const shopless = sessionOf(logIn(sessionOf(), world.people.find(({ mobile }) => mobile === '13800138008')!).access_id)
  expect(() => productActivitiesActions['mch/choose_merchandise']({ ids: '1' }, shopless)).toThrow('申请开店')

  const slot_id = world.flashSales.find(({ goods_id }) => goods_id === copies[0].id)!.slot_id
  const home = flashSales['seckill/seckillhome']({ id: slot_id }, boss) as { list: object[], time_list: { id: number, endtime: string }[] }
  expect(home.list).toMatchObject([{ pro_id: copies[0].id, type: 1 }])
  expect(home.time_list.find(({ id }) => id === slot_id)!.endtime).toBe('23:59:59')
})
