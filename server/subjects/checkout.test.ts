/*
 * Checks that an order is made once even if its answer was lost and the request is sent again,
 * changed or not. The tests run settlement, placing, payment and cancelling through call, as the
 * first person of a fresh world, and compare what that person holds before and after. Other tests
 * cover an address that changed after it was shown, and a joint purchase of which one shop closes
 * its part. The kinds of order with their own pages go through one shared table.
 */
import { beforeEach, expect, it } from 'vitest'
import type { CheckoutAnswer, OrderToPay } from '../../contract/checkout'
import type { GroupPurchase, GroupSettlement } from '../../contract/groups'
import { sentTo } from '../../src/rules/addresses'
import { money, sum } from '../../src/rules/money'
import { settled } from '../../src/rules/groups'
import { callAs } from '../calls'
import { isOnSale } from '../rules/catalogue'
import { pointsOf } from '../rules/points'
import { balanceOf, walletFor } from '../rules/wallet'
import { createWorld, type World } from '../world'
import type { Person } from '../world/people'

let world: World
let person: Person
let call: ReturnType<typeof callAs>
// A new world for each test keeps orders and balances of one from reaching the next. The two
// unused coupons are the ones that wanted spends.
beforeEach(() => {
  world = createWorld()
  person = world.people[0]
  call = callAs(world, person.mobile)
  world.received = [{ id: 1, coupon_id: 1, user_id: person.id, used: '' }, { id: 3, coupon_id: 3, user_id: person.id, used: '' }]
})

/**
 * Builds the list of one-key objects in which a purchase is sent; pid 4 gives cid 400. Without
 * sec_id the last object is empty, because JSON.stringify leaves out undefined.
 */
const product = (pid: number, sec_id?: number) => JSON.stringify([{ pid }, { cid: pid * 100 }, { num: 1 }, { sec_id }])
/**
 * A snapshot of what an order can take or add: balance, points, number of orders and unused
 * coupons. Comparing two of them shows whether a repeated request cost anything.
 */
const held = () => ({ money: balanceOf(walletFor(world, person.id)), points: pointsOf(world, person.id), orders: world.orders.length, coupons: world.received.filter(({ used }) => !used).length })

const wanted = { mch_coupons: JSON.stringify({ 1: 1 }), coupon_id: 3, self_lifting: 0, remarks: JSON.stringify(['放门口']), opened: 7 }

// Each change is laid over the choices of the first request. "the same" is the one case whose
// second answer must not carry changed, and the test tells it by that name.
it.each<[what: string, change: object]>([
  ['the same', {}],
  ['another address', { address_id: 2 }],
  ['another remark', { remarks: JSON.stringify(['']) }],
  ['a store', { self_lifting: 1, shop_address_id: 1, consignee: JSON.stringify({ name: '周予安', tel: '13900000000' }) }],
  ['no coupon', { mch_coupons: '{}', coupon_id: '' }],
])('after a lost answer %s orders nothing more: what was sent first stays, and is paid once', (what, change) => {
  const before = held()
  world.cart = [{ id: 1, user_id: person.id, goods_id: 4, sku_id: 400, num: 1 }]
  const choices = { ...wanted, cart_id: '1' }
  const { total } = call<CheckoutAnswer>('order/settlement', choices)
  // changed is taken off so that order holds just the fields that the second answer has to repeat.
  const { changed: _, ...order } = call<OrderToPay>('order/place', { ...choices, total })

  const again = { ...choices, ...change }
  // The total stays that of the first settlement, even where the change drops the coupons, and the
  // answer must still name the first order.
  expect(call('order/place', { ...again, total })).toEqual({ ...order, ...what !== 'the same' && { changed: true } })
  const shown = call<CheckoutAnswer>('order/settlement', again)
  // Even when address 2, a store or no coupon is asked for, the page has to show address 1 and the
  // coupons and remark first sent.
  expect(shown).toMatchObject({ total, address: { id: 1 }, placed: { ...order, self_lifting: 0, mch_coupons: { 1: 1 }, coupon_id: 3, remarks: ['放门口'] } })
  call('pay/wallet_pay', { sNo: order.sNo, payment_money: total, password: '123456' })
  // The second payment must fail, and the snapshot below proves that the total left the wallet
  // once.
  expect(() => call('pay/wallet_pay', { sNo: order.sNo, payment_money: total, password: '123456' })).toThrow('请勿重复付款')
  // Both coupons are spent, so none is left; points are untouched and there is one order more.
  expect(held()).toEqual({ ...before, money: sum([before.money, -total]), orders: before.orders + 1, coupons: 0 })
})

it('goes to no other address than the one that was shown', () => {
  const choices = { product: product(4), self_lifting: 0, remarks: '[]', opened: 7 }
  const { total, address } = call<CheckoutAnswer>('order/settlement', choices)
  // known is the world's own record, while address is what the settlement answered. Changing the
  // first makes the two differ, as if the address had been edited after the page was shown.
  const known = world.addresses.find(({ id }) => id === address!.id)!
  Object.assign(known, { address: '刚改的路 1 号' })
  // sent_to is built from the address as it was shown, so the edited record no longer agrees with
  // it.
  expect(() => call('order/place', { ...choices, total, address_id: address!.id, sent_to: sentTo(address!) })).toThrow('收货地址有变动')
  call('address/del_adds', { addr_id: address!.id })
  // A deleted address is refused even when sent_to is not given.
  expect(() => call('order/place', { ...choices, total, address_id: address!.id })).toThrow('收货地址有变动')
  // Settling again with the deleted id must offer something else, not the address that is gone.
  expect(call<CheckoutAnswer>('order/settlement', { ...choices, address_id: address!.id }).address).not.toEqual(address)
})

it('a shop that closes its order of several takes its goods along; the others are paid, and found by that payment', () => {
  // One article on sale from merchant 1 and one from merchant 2, so that placing splits into two
  // orders.
  const shops = [1, 2].map(mch_id => world.goods.find(goods => goods.mch_id === mch_id && isOnSale(goods))!)
  // The rows get ids 1 and 2, which cart_id names below.
  world.cart = shops.map(({ id: goods_id, skus: [{ id: sku_id }] }, at) => ({ id: at + 1, user_id: person.id, goods_id, sku_id, num: 1 }))
  const choices = { cart_id: '1,2', self_lifting: 0, remarks: JSON.stringify(['一', '二']), opened: 7 }
  const { total } = call<CheckoutAnswer>('order/settlement', choices)
  const { sNo } = call<OrderToPay>('order/place', { ...choices, total })
  // The two newest orders are taken in the order of the shops: the first is closed, the second
  // stays open. Both are live objects, so their status can be read at the end.
  const [closed, open] = world.orders.slice(-2)
  callAs(world, '13800138000')('mch/order_close', { sNo: closed.sNo })

  const left = call<CheckoutAnswer>('order/settlement', choices)
  // Asking again with the same choices must leave just shop 2, its price and its own remark.
  expect(left).toMatchObject({ pro: [{ shop_id: 2 }], total: money(open.z_price), placed: { sNo: open.sNo, total: money(open.z_price), remarks: ['二'] } })
  // The number from placing is still used, although one of its orders is closed, with the total
  // that remains.
  call('pay/wallet_pay', { sNo, payment_money: left.total, password: '123456' })
  const found = call<{ order: { sNo: string }[] }>('order/index', { page: 1, order_type: '', keyword: sNo })
  // Both orders must be found by that number. They are sorted because the sequence is not what is
  // tested; the closed one stays at 6 and the paid one is at 1.
  expect([found.order.map(one => one.sNo).sort(), closed.status, open.status]).toEqual([[closed.sNo, open.sNo].sort(), 6, 1])
})

const group: GroupPurchase = { pid: 22, cid: 2200, num: 1, price: '', groupnum: 2, activity_no: 1, platform_activities_id: 0, frompage: 'cantuan', ptcode: 'T1' }

// purchase is a function because this table is read before beforeEach has made a world. It also
// prepares the world where a case needs it, such as points goods with a single piece left, which a
// second order could not get.
it.each<[kind: string, settle: string, place: string, purchase: () => object]>([
  ['a flash sale', 'order/settlement', 'order/place', () => ({ product: product(4, world.flashSales.find(({ goods_id }) => goods_id === 4)!.id) })],
  ['an exchange, the last piece', 'integral/settlement', 'integral/place', () => ({ id: Object.assign(world.pointsGoods[0], { num: 1, points: 150, money: 9.9 }).id })],
  ['a bargain', 'bargain/settlement', 'bargain/place', () => ({ order_no: Object.assign(world.bargainings[0], { reached: new Date() }).order_no })],
  ['an auction', 'auction/settlement', 'auction/place', () => ({ id: 6 })],
  ['a gift', 'coupon/gift', 'coupon/gift_order', () => {
    // 1e8 milliseconds are nearly 28 hours, so the gift cannot run out during the test.
    world.gifts.push({ id: 900, user_id: person.id, grade_id: 2, ends: new Date(Date.now() + 1e8) })
    return { order_list: '[900]' }
  }],
  ['a place in a group', 'groupbuy/payfor', 'groupbuy/createOrder', () => ({ ...group, pro_id: group.pid, sizeid: group.cid, man_num: group.groupnum })],
])('%s is ordered once, too, whatever is changed after a lost answer', (_, settle, place, purchase) => {
  const choices = { ...purchase(), self_lifting: 0, address_id: 1, opened: 7 }
  const settlement = (address_id: number): CheckoutAnswer => {
    const answer = call<CheckoutAnswer | GroupSettlement>(settle, { ...choices, address_id })
    // A group's settlement has a shape of its own, recognised by yunfei; settled turns it into the
    // common one so that the same expectations fit every case.
    return 'yunfei' in answer ? settled(group, answer) : answer
  }
  const { total } = settlement(1)
  // Taken after purchase has prepared the world, so the preparations do not count as a difference.
  const before = held()
  call(place, { ...choices, total })
  const after = held()
  expect(call(place, { ...choices, total, address_id: 2 })).toMatchObject({ changed: true })
  // Address 2 is asked for, but the order already placed went to address 1 and is shown with it.
  expect(settlement(2)).toMatchObject({ total, address: { id: 1 }, placed: { order_id: world.orders.at(-1)!.id, total } })
  expect(held()).toEqual(after)
  expect(after.orders).toBe(before.orders + 1)

  // cancelled, it gives everything back, and can be ordered from the same page
  call('order/cancel', { order_id: world.orders.at(-1)!.id })
  // Money, points and coupons must be back as before. The order count is not, since a cancelled
  // order stays in the list.
  expect(held()).toEqual({ ...before, orders: after.orders })
  // The total is settled anew after the cancelling, this time for address 2, which is now free to
  // be chosen.
  call(place, { ...choices, total: settlement(2).total, address_id: 2 })
  expect(held()).toEqual({ ...after, orders: after.orders + 1 })
})
