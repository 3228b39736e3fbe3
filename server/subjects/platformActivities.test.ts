/*
 * Runs one scenario for a group purchase (pt) and for a flash sale (ms), each in a new world. A
 * size is entered and approved, then bought within and beyond its stock, in a size that was not
 * entered, and up to a personal limit. The flash sale goes on to raise the stock through
 * modify_pro, including requests that are sent again.
 */
import { expect, it } from 'vitest'
import type { Answerer } from '../answers'
import { catchUp } from '../catchUp'
import { logIn } from '../rules/logins'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld } from '../world'
import { actions } from '.'

const PRICE = 71.19

it.each([['pt', 3], ['ms', 4]])('what is entered (%s) sells in its own size, for its own price, and as often as there is stock for it', (type, activity_id) => {
  const world = createWorld()
  const person = world.people.find(({ mobile }) => mobile === '13800138000')!
  // This first session only serves to log in; the calls use the second one, which carries the
  // access_id.
  const { access_id } = logIn(new Session(world, readSettings(), '', ''), person)
  const session = new Session(world, readSettings(), '', access_id)
  const call = (name: string, fields: object) => {
    catchUp(world)
    return (actions[name as keyof typeof actions] as Answerer)(fields, session) as Record<string, never>
  }
  const goods = world.goods.find(({ mch_id, skus, active }) => mch_id === 1 && active === 1 && skus.length > 1)!
  const [entered, other] = goods.skus
  // Differs from PRICE, so 71.19 in an answer shows that the entered price was used and not that
  // of the shop.
  entered.price = 88.99
  const fields = { id: activity_id, platform_activities_id: activity_id, activityType: type, data: JSON.stringify([{ id: entered.id, price: PRICE, num: 2, pid: goods.id }]) }
  const enter = () => call(`platform_activities/add_${type}_pro`, fields)
  enter()
  // Sent twice on purpose: a single entry has to remain.
  enter()
  expect(world.activityEntries).toHaveLength(1)
  // Dated a minute back so that the next catchUp approves the entry, after which its activity or
  // sale can be picked up as the last one in the world.
  world.activityEntries[0].submitted = new Date(Date.now() - 60_000)
  catchUp(world)
  const begins = new Date(Date.now() - 1000)

  if (type === 'pt') {
    const activity = world.groupActivities.at(-1)!
    activity.begins = begins
    const { attribute_list } = call('pthd_groupbuy/detail', { activity_no: activity.id })
    expect(attribute_list).toEqual([expect.objectContaining({ cid: entered.id, Stock: 2 })])
    const buy = (sizeid: number, num: number) => call('pthd_groupbuy/payfor', { pid: goods.id, cid: sizeid, num, groupnum: 2, activity_no: activity.id })
    expect(buy(entered.id, 2)).toMatchObject({ proattr: { price: '71.19' } })
    expect(() => buy(entered.id, 3)).toThrow('仅剩 2 件')
    expect(() => buy(other.id, 1)).toThrow('请选择商品规格')
    const [order] = world.orders
    // Five failed groups use up the five turns, so the next attempt is refused although none of
    // them succeeded.
    for (let id = 9001; id <= 9005; id++) {
      world.groups.push({ id, code: String(id), activity_id: activity.id, man: 2, state: 'failed' })
      world.orders.push({ ...order, id, user_id: person.id, status: 11, group: id })
    }
    expect(() => buy(entered.id, 1)).toThrow('每人最多开团 5 次')
  }
  else {
    const sale = world.flashSales.at(-1)!
    world.flashSlots.at(-1)!.begins = begins
    const { attribute_list } = call('product/index', { pro_id: goods.id, type: 'PM', id: sale.id })
    expect(attribute_list).toEqual([expect.objectContaining({ cid: entered.id, Stock: 2, price: '71.19' })])
    const buy = (cid: number, num: number) => call('product/immediately_cart', { product: JSON.stringify([{ pid: goods.id }, { cid }, { num }, { sec_id: sale.id }]) })
    expect(() => buy(entered.id, 2)).not.toThrow()
    expect(() => buy(entered.id, 3)).toThrow('仅剩 2 件')
    expect(() => buy(other.id, 1)).toThrow('这个规格不参加秒杀')

    const [order] = world.orders
    // One piece is already ordered, so 1 more reaches the limit of 2 and 2 more would exceed it.
    Object.assign(order, { user_id: person.id, status: 1, sec_id: sale.id, lines: [{ ...order.lines[0], num: 1 }] })
    expect(() => buy(entered.id, 1)).not.toThrow()
    expect(() => buy(entered.id, 2)).toThrow('每人限购 2 件')

    // both are sold, and one is left in the shop
    Object.assign(sale, { num: 0 })
    // With 2 sold and 1 in stock, 4 is refused because 4 - 2 is more than 1, while 3 just fits.
    entered.stock = 1
    const add = (num: number, attempt?: string) => call('platform_activities/modify_pro', { id: world.activityEntries[0].id, num, attempt })
    expect(() => add(4)).toThrow('不能大于商品库存')
    add(3)
    expect(sale).toMatchObject({ num: 1, max_num: 3 })

    // the answer to 2 more is lost, a colleague adds 4, and what is sent again is 5
    entered.stock = 99
    const attempt = (num: number) => add(num, 'one')
    // Raises the total from 3 to 5 and records 2 as added under this attempt.
    attempt(3 + 2)
    add(5 + 4)
    // 11 less the 2 already recorded is 9, the total reached by then, so nothing is added.
    attempt(9 + 2)
    expect(sale.max_num).toBe(9)
    // 14 - 2 = 12, which is 3 more than 9, so num goes from 7 to 10.
    attempt(9 + 5)
    expect(sale).toMatchObject({ num: 10, max_num: 12 })
  }
})
