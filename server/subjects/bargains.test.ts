/*
 * Follows a bargain from its first cut through the cuts of friends to the order at the lowest
 * price, with the handlers called directly on a fresh world. Most tests lean on a prepared
 * bargaining that one more cut completes, so they need not play a long series of cuts. Deadlines
 * are tested by moving dates into the past; unpaid orders lapse when catchUp runs.
 */
import { beforeEach, expect, it } from 'vitest'
import { REFUND } from '../../src/rules/afterSale'
import { catchUp } from '../catchUp'
import { NEW_PHONE } from '../rules/codes'
import { logIn } from '../rules/logins'
import { markPaid } from '../rules/orders'
import { refund } from '../rules/refunds'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld, type World } from '../world'
import { PAY_WITHIN } from '../world/orders'
import { bargains } from './bargains'
import { goods } from './goods'
import { phones } from './phones'

let world: World
beforeEach(() => void (world = createWorld()))

const [OWNER, FRIEND, OTHER] = ['13800138000', '13800138001', '13800138002']
/**
 * Logging in needs a session of its own, so a visitor's comes first and its access_id becomes the
 * token of the real one.
 */
function as(mobile: string) {
  const visitor = new Session(world, readSettings(), '', '')
  return new Session(world, readSettings(), '', logIn(visitor, world.people.find(person => person.mobile === mobile)!).access_id)
}

/** One cut above its lowest price. */
const nearly = () => world.bargainings[0]
const start = (mobile: string) => bargains['bargain/start']({ bargain_id: 1 }, as(mobile)) as { order_no: string, bargain_money: string }
const help = (mobile: string, { order_no }: { order_no: string } = nearly()) => bargains['bargain/help']({ order_no }, as(mobile))
/**
 * Reads the bargain as the goods page shows it: 4 before this shopper has started, 0 while the
 * cutting goes on.
 */
const stateOnGoodsPage = async (mobile: string) => (await goods['product/index']({ pro_id: 5, type: 'KJ', bargain_id: '1' }, as(mobile)) as { bargain: { brStatus: number } }).bargain.brStatus

/**
 * Settles first, because placing must send the total that was shown. The bargaining defaults to
 * the nearly finished one, which belongs to OWNER.
 */
function order(mobile: string, { order_no }: { order_no: string } = nearly()) {
  const session = as(mobile)
  const choices = { order_no, self_lifting: 0 }
  const { total } = bargains['bargain/settlement'](choices, session) as { total: string }
  return bargains['bargain/place']({ ...choices, total, remarks: [], opened: 1 }, session) as { order_id: number, total: string }
}

it('is started once, with a first cut, however often it is opened', async () => {
  expect(await stateOnGoodsPage(FRIEND)).toBe(4)
  const first = start(FRIEND)
  expect(Number(first.bargain_money)).toBeGreaterThan(0)
  // Opening it again returns the same bargaining and cuts nothing, so the price cannot be lowered
  // by repeated starts.
  expect(start(FRIEND)).toEqual({ order_no: first.order_no, bargain_money: 0 })
  expect(await stateOnGoodsPage(FRIEND)).toBe(0)
})

it('reaches its lowest price by friends who cut once each, and is then ordered once', () => {
  const started = start(FRIEND)
  help(OTHER, started)
  expect(() => help(OTHER, started)).toThrow('您已经帮忙砍过了')
  expect(() => help(FRIEND, started)).toThrow('这是您自己的砍价')

  // One cut is still missing, so even the owner cannot order yet. The next cut takes off the
  // remaining 7.00 and reaches the lowest price.
  expect(() => order(OWNER)).toThrow('还没有砍到底价')
  expect(help(OTHER)).toEqual({ bargain_money: '7.00' })
  expect(() => help(FRIEND)).toThrow('已经砍到底价了')
  // To anybody but its owner the bargaining does not exist, whether or not it is finished.
  expect(() => order(FRIEND)).toThrow('砍价不存在')
  const placed = order(OWNER)
  // sent again after a lost answer
  expect(bargains['bargain/place']({ order_no: nearly().order_no, self_lifting: 0, total: placed.total, remarks: [], opened: 1 }, as(OWNER))).toEqual(placed)
  expect(world.orders.at(-1)).toMatchObject({ id: placed.order_id, otype: 'KJ', lines: [{ price: 19, num: 1 }] })
})

it('ends with its time: nobody cuts any more, and who reached the lowest price at the end still has the time to order', () => {
  const [activity] = world.bargains
  help(FRIEND)
  // The cutting was completed before this moment, so the order two lines on still goes through
  // although a new start is refused.
  activity.ends = new Date(Date.now() - 1000)
  expect(() => start(OTHER)).toThrow('砍价活动已结束')
  order(OWNER)

  const placed = world.orders.at(-1)!
  placed.created = new Date(Date.now() - PAY_WITHIN - 1000)
  // Both dates lie one second beyond PAY_WITHIN: the old order lapses in catchUp, and the time to
  // order, counted from reaching the lowest price, is over as well.
  nearly().reached = placed.created
  catchUp(world)
  expect(() => order(OWNER)).toThrow('砍价已超时')

  // With the lowest price no longer reached, the ended activity alone decides, and a friend's cut
  // is refused.
  nearly().reached = undefined
  expect(() => help(OTHER)).toThrow('砍价已结束')
})

it('sells the last piece to one of two; it is free again when that order is not paid', () => {
  const sku = world.goods.flatMap(({ skus }) => skus).find(({ id }) => id === 500)!
  const [mine, theirs] = world.bargainings
  help(FRIEND)
  theirs.user_id = as(OTHER).person.id
  // Placing an order needs an address, and the new owner of the second bargaining gets a copy of
  // an existing one under an id of its own.
  world.addresses.push({ ...world.addresses[0], id: 9, user_id: theirs.user_id })
  sku.stock = 1
  // This order takes the single piece, leaving 0, so the other finished bargaining is refused
  // until the unpaid order lapses.
  order(OWNER, mine)
  expect(() => order(OTHER, theirs)).toThrow('库存不足')
  world.orders.at(-1)!.created = new Date(0)
  catchUp(world)
  expect(order(OTHER, theirs).total).toBe('27.00')
  expect(sku.stock).toBe(0)
})

it('never costs more than the shop asks; what the shop has paid back is not ordered again, and is over in the list, as what is sold out before it was ordered', () => {
  const sku = world.goods.flatMap(({ skus }) => skus).find(({ id }) => id === 500)!
  // The shop now asks 15, less than the bargain's lowest price of 19. A first cut therefore has
  // nothing to take off, and the order line below costs 15.
  sku.price = 15
  expect(start(FRIEND).bargain_money).toBe('0.00')
  help(FRIEND)
  const status = () => (bargains['bargain/mine']({ page: 1 }, as(OWNER)) as { list: { status: number }[] }).list[0].status
  const { stock } = sku
  sku.stock = 0
  expect(status()).toBe(-2)
  const offered = (mobile: string) => (bargains['bargain/index']({ page: 1 }, as(mobile)) as { list: { bargain_id: number }[] }).list.some(({ bargain_id }) => bargain_id === 1)
  // Sold out, the activity still shows for the one who takes part in it, but not for a shopper
  // without a bargaining.
  expect([OWNER, OTHER].map(offered)).toEqual([true, false])
  sku.stock = stock
  order(OWNER)
  const placed = world.orders.at(-1)!
  expect(placed.lines[0].price).toBe(15)
  markPaid(world, placed, 'wallet')
  expect(status()).toBe(3)
  const request = { id: 9000, line_id: placed.lines[0].id, re_type: REFUND, r_type: 0, amount: 0, content: '', photos: [], created: new Date(), r_content: '' }
  world.afterSales.push(request)
  refund(world, { order: placed, lines: placed.lines }, request, placed.z_price)
  // After the refund the status falls back to that of a lost bargain, while order_id stays. That
  // link is what keeps it from being ordered a second time.
  expect([status(), nearly().order_id]).toEqual([-2, placed.id])
})

it('goes over with an account, unless there is one for the same goods already', async () => {
  // The id is read before the accounts are joined, so the check does not depend on which mobile
  // number the account has afterwards.
  const { id } = as(FRIEND).person
  const sync = () => phones['user/synchronize']({ mobile: OWNER, keyCode: '1' }, as(FRIEND))
  // The code is planted directly under its purpose and number, valid for one minute, so none has
  // to be sent.
  world.codes.set(`${NEW_PHONE} ${OWNER}`, { code: '1', until: Date.now() + 60_000 })
  start(FRIEND)
  await sync()
  // FRIEND already has a bargaining for activity 1, so only the one for 7 is added and 1 is not
  // doubled.
  expect(world.bargainings.filter(({ user_id }) => user_id === id).map(({ bargain_id }) => bargain_id)).toEqual([7, 1])
})
