/*
 * Plays group buying through the table of actions as different people would call it, then checks
 * orders, groups, balances and stock. A person made by as acts through call, which runs catchUp
 * first, so overdue orders and groups are dealt with before the action. The helper buy opens the
 * payment page and places the order but leaves paying to the test, because much of what is tested
 * happens between the two. Time passes by setting created or ends back.
 */
import { beforeEach, expect, it } from 'vitest'
import { REFUND } from '../../src/rules/afterSale'
import type { Answerer } from '../answers'
import { catchUp } from '../catchUp'
import { logIn } from '../rules/logins'
import { refund } from '../rules/refunds'
import { balanceOf, walletFor } from '../rules/wallet'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld, type World } from '../world'
import { CLOSED } from '../world/orders'
import { actions } from '.'

let world: World
beforeEach(() => world = createWorld())

function as(mobile: string) {
  const person = world.people.find(one => one.mobile === mobile)!
  const { access_id } = logIn(new Session(world, readSettings(), '', ''), person)
  const session = new Session(world, readSettings(), 'http://shop.test', access_id)
  // Not everybody in the world has an address, and these orders are sent to one. The copy gets an
  // id of its own and the person's user_id.
  if (!world.addresses.some(({ user_id }) => user_id === person.id)) world.addresses.push({ ...world.addresses[0], id: person.id + 1000, user_id: person.id })
  const call = (name: string, fields: object) => {
    catchUp(world)
    // The action is looked up by name at run time, so its type is lost and each test states the
    // shape it reads.
    return (actions[name as keyof typeof actions] as Answerer)(fields, session) as Record<string, never>
  }
  return { person, call, balance: () => balanceOf(walletFor(world, person.id)) }
}

/**
 * Joins the waiting group T1. With frompage and ptcode left blank the same fields open a new group
 * instead.
 */
const join = { pid: 22, cid: 2200, num: 1, groupnum: 2, activity_no: 1, platform_activities_id: 0, frompage: 'cantuan', ptcode: 'T1', address_id: '' }

function buy({ call }: ReturnType<typeof as>, purchase: Partial<typeof join> = {}) {
  const asked = { ...join, ...purchase }
  // A refusal may come from here already, so expecting buy to throw covers both this page and the
  // placing.
  call('groupbuy/payfor', asked)
  // The fields are fixed once, so again sends an identical order.
  const place = () => call('groupbuy/createOrder', { ...asked, pro_id: asked.pid, sizeid: asked.cid, man_num: asked.groupnum, opened: 1 }) as unknown as { order: string, total: string }
  const order = place()
  // Pays the total that placing answered, and only when the test calls it.
  return { ...order, again: place, pay: () => call('pay/wallet_pay', { sNo: order.order, payment_money: order.total, password: '123456' }) }
}

it('the last place goes to one, who completes the group; the other is refused and keeps the money', () => {
  const [first, second] = [as('13800138000'), as('13800138002')]
  const order = buy(first)
  // The first order is not paid yet, but it already holds the last place.
  expect(() => buy(second)).toThrow('满员')
  expect(second.balance()).toBe(1000)
  order.pay()
  // The payment moves both orders of the group on, the one that was waiting as well as the new
  // one.
  expect(world.orders.filter(({ group }) => group === 1).map(({ status }) => status)).toEqual([1, 1])
  expect(first.balance()).toBe(1000 - Number(order.total))
})

it('a place that is not paid for is free again, and the same order sent twice is placed once', () => {
  const [first, second] = [as('13800138000'), as('13800138002')]
  const before = world.orders.length
  const order = buy(first)
  expect(order.again().order).toBe(order.order)
  expect(world.orders.length).toBe(before + 1)
  // No catchUp is needed here, because the second person's first call runs it and frees the place.
  world.orders.find(({ sNo }) => sNo === order.order)!.created = new Date(Date.now() - 31 * 60_000)
  buy(second).pay()
  expect(world.groups[0].state).toBe('full')
})

it('a place that waits for its money does not make a member; who let it lapse can join again, and finds other groups when it is too late', () => {
  const [late, other] = [as('13800138000'), as('13800138002')]
  const seen = () => {
    const { groupmsg: { ptstatus, isSelf } } = late.call('groupbuy/group', { sNo: 'PT990', activity_no: 1 }) as unknown as { groupmsg: { ptstatus: number, isSelf: boolean } }
    return [ptstatus, isSelf]
  }
  const order = buy(late)
  expect(seen()).toEqual([1, false])
  // While the first order waits for its money, the same person cannot place another in this group.
  expect(() => buy(late)).toThrow('还没有付款')
  world.orders.find(({ sNo }) => sNo === order.order)!.created = new Date(Date.now() - 31 * 60_000)
  catchUp(world)
  expect(seen()).toEqual([1, false])
  buy(other).pay()
  // Status 3 is what somebody outside a full group reads; a member reads 2, as the next test
  // shows.
  expect(seen()).toEqual([3, true])
})

it('a complete group stays complete when somebody is paid back, and each reads the price of their own size', () => {
  const boss = as('13800138000')
  // goods is declared further down, which works because the test body runs after the whole module
  // has been read.
  const [small, large] = goods().skus
  const order = buy(boss, { cid: large.id })
  order.pay()
  const seen = () => boss.call('groupbuy/group', { sNo: order.order, activity_no: 1 }) as unknown as { price: string, groupmsg: { ptstatus: number, isSelf: boolean, groupmember: object[] } }
  const complete = { price: (large.price * 0.8).toFixed(2), groupmsg: { ptstatus: 2, isSelf: true, groupmember: [{}, {}] } }
  // If both sizes cost the same, the price check could not tell whose size is shown.
  expect(large.price).not.toBe(small.price)
  expect(seen()).toMatchObject(complete)
  const placed = world.orders.at(-1)!
  const request = { id: 9000, line_id: placed.lines[0].id, re_type: REFUND, r_type: 0, amount: 0, content: '', photos: [], created: new Date(), r_content: '' }
  world.afterSales.push(request)
  refund(world, { order: placed, lines: placed.lines }, request, placed.z_price)
  expect(placed.status).toBe(CLOSED)
  // The refunded order is closed, yet the group still counts two members and keeps its status.
  expect(seen()).toMatchObject(complete)
})

it('a group pays no more than the shop asks from everybody', () => {
  // A level price far above the shop's own must give way to the price of the size.
  world.groupActivities[0].levels = [{ man: 2, factor: 1, price: 9999 }]
  buy(as('13800138000'))
  expect(world.orders.at(-1)!.lines[0].price).toBe(goods().skus[0].price)
})

it('a group that runs out of time pays everybody back, and its goods can be sold again', () => {
  const boss = as('13800138000')
  // Read before buying, so the comparison at the end holds only if the piece has come back.
  const stock = world.goods.find(({ id }) => id === 22)!.skus[0].stock
  // One of three has paid, so this group cannot fill before its time is up.
  buy(boss, { frompage: '', ptcode: '', groupnum: 3 }).pay()
  expect(boss.balance()).toBeLessThan(1000)
  // One millisecond in the past is enough for catchUp to end the group and pay its member back.
  world.groups.at(-1)!.ends = new Date(Date.now() - 1)
  catchUp(world)
  expect([boss.balance(), world.orders.at(-1)!.status, world.goods.find(({ id }) => id === 22)!.skus[0].stock]).toEqual([1000, 11, stock])
})

it('once the pieces of an activity are gone nobody opens a group, but the open one fills', () => {
  // A single piece is too little for a new group of two, while the group already open may still
  // take its second member.
  world.groupActivities[0].size = { sku_id: 2200, num: 1 }
  expect(() => buy(as('13800138002'), { frompage: '', ptcode: '' })).toThrow('拼团商品已抢光')
  buy(as('13800138000')).pay()
  expect(world.groups[0].state).toBe('full')
})

/**
 * Changes a purchase from joining to opening; the size and the group of two still come from join.
 */
const opened = { pid: 22, activity_no: 1, frompage: '', ptcode: '' }
const goods = () => world.goods.find(({ id }) => id === 22)!

// The last column is the order's status afterwards: an ended offer closes it with 6, while goods
// off the shelf or a closed shop leave it unpaid at 0.
it.each([
  ['the offer has ended', () => world.groupActivities[0].ends = new Date(), '订单已关闭', 6],
  ['its goods left the shelf', () => goods().status = 3, '已下架', 0],
  ['the shop has closed', () => world.merchants[0].closed = true, '店铺已打烊', 0],
])('nobody pays for a group that will not be full: %s', (_, end, why, status) => {
  const boss = as('13800138000')
  const order = buy(boss, opened)
  // Runs between placing and paying, so an order that was accepted must be judged again when the
  // money is due.
  end()
  expect(order.pay).toThrow(why)
  // the page says so before anybody types a password
  expect(() => boss.call('order/check_status', { sNo: order.order })).toThrow(why)
  // A status of 6 expects the page to say closed, and 0 expects it to give the reason for
  // refusing.
  expect(boss.call('groupbuy/order_details', { order_id: world.orders.at(-1)!.id })).toMatchObject(status ? { closed: true } : { refused: expect.stringContaining(why) })
  expect([boss.balance(), world.orders.at(-1)!.status]).toEqual([1000, status])
})

it('goods that left the shelf mark an open group, which nobody joins or opens any more; a complete one stays as it is', () => {
  const [first, second] = [as('13800138000'), as('13800138002')]
  buy(first).pay()
  buy(second, opened).pay()
  // By now the first group is full and the second person's own still lacks a member, so one change
  // meets both cases.
  goods().status = 3
  const seen = (sNo: string) => {
    const { isshow, groupmsg: { ptstatus } } = second.call('groupbuy/group', { sNo, activity_no: 1 }) as unknown as { isshow: boolean, groupmsg: { ptstatus: number } }
    return [isshow, ptstatus]
  }
  // The full group still reads as shown with 3. The open one keeps status 1, but its isshow has
  // turned false.
  expect([seen('PT990'), seen(world.orders.at(-1)!.sNo)]).toEqual([[true, 3], [false, 1]])
  const { list } = second.call('groupbuy/grouphome', { page: 1, navType: 1 }) as unknown as { list: { product_id: number }[] }
  expect(list.some(({ product_id }) => product_id === 22)).toBe(false)
})
