/*
 * Plays the shop and the shopper against one simulated world and checks what is left behind: order
 * states, wallet and shop balances, stock, points and the refusals on the way. A fresh world and
 * one unpaid order are set up before each test, and the helpers read both at the moment they are
 * called. Several tests write a later state straight into the order instead of walking there, so
 * those fields have to agree with each other. Balances are compared as differences from a figure
 * taken earlier in the same test, since the world starts with money in it.
 */
import { beforeEach, expect, it } from 'vitest'
import type { SoldDetail, SoldOrders } from '../../contract/soldOrders'
import { soldButtons, soldState } from '../../src/rules/soldOrders'
import { callAs } from '../calls'
import { askedBack } from '../rules/afterSales'
import { pointsOf } from '../rules/points'
import { purseOf } from '../rules/purses'
import { balanceOf, walletFor } from '../rules/wallet'
import { createWorld, type World } from '../world'
import type { Order } from '../world/orders'

let world: World
/** Three goods, ordered and not yet paid; the shop keeps its books from here. */
let order: Order
beforeEach(() => {
  world = createWorld()
  // The first person is left out as the shopper. The order is picked while it still has status 1
  // and is then set back to 0, so it has real lines and a consignee but counts as unpaid.
  order = world.orders.find(({ lines, status, user_id }) => status === 1 && lines.length === 3 && user_id !== world.people[0].id)!
  Object.assign(order, { status: 0, paid: undefined, created: new Date() })
})

/**
 * Sends calls in the name of whoever has this mobile number. It reads the world when it is called,
 * so a caller made in one test must not be kept for the next.
 */
const as = (mobile: string) => callAs(world, mobile)
const buyerOf = () => world.people.find(({ id }) => id === order.user_id)!
const earned = () => purseOf('merchant 1').balance(world, 'merchant 1')
/**
 * What the shopper's wallet holds now. It falls when the order is paid and rises with refunds, so
 * tests write money - kept() for what was spent and kept() - money for what came back.
 */
const kept = () => balanceOf(walletFor(world, order.user_id))
/** The shop pays goods back by itself: all that it can, or a part. */
function payBack(id: number, part?: string) {
  // The refundable sum is read first and sent along as refundNum, because order_refund refuses
  // when that figure no longer matches. The result is the sum from before this payment: a call
  // with the part '10' still returns the full earlier figure.
  const shop = as('13800138000')
  const { list } = shop('mch/order_info', { sNo: order.sNo }) as unknown as { list: { id: number, refundNum: string }[] }
  const { refundNum } = list.find(line => line.id === id)!
  shop('mch/order_refund', { order_details_id: id, money: part ?? refundNum, refundNum })
  return refundNum
}

/**
 * Whole cents make the sums comparable: in floating point 0.29 * 100 is 28.999999999999996, which
 * rounds to 29.
 */
const cents = (amount: number) => Math.round(amount * 100)

it('both balances are right to the cent: a lowered price, two parcels, and one item that comes back', () => {
  const [shop, buyer] = [as('13800138000'), as(buyerOf().mobile)]
  const [income, money] = [earned(), kept()]
  const { sNo, lines } = order
  // The price can be lowered while the order is unpaid. From here 300.10 is the sum that counts: a
  // payment naming 999 is refused, and once 300.10 is paid the price is fixed.
  shop('mch/order_edit', { sNo, z_price: '300.10' })
  expect(() => buyer('pay/wallet_pay', { sNo, payment_money: '999', password: '123456' })).toThrow('金额有变动')
  buyer('pay/wallet_pay', { sNo, payment_money: '300.10', password: '123456' })
  expect(() => shop('mch/order_edit', { sNo, z_price: '1' })).toThrow('不能再改价')

  const send = (ids: number[]) => shop('mch/order_send', { sNo, order_details_id: ids.join(','), express: '顺丰速运', express_num: 'SF1A' })
  // Two of the three lines go out first. Sending one of them again is refused, and the order keeps
  // status 1 until the last line has left; the parcels then hold 2 and 1 lines.
  send([lines[0].id, lines[1].id])
  expect(() => send([lines[1].id])).toThrow('不能发货')
  expect(order.status).toBe(1)
  send([lines[2].id])
  expect([order.status, order.parcels.map(({ lines: inside }) => inside.length)]).toEqual([2, [2, 1]])
  buyer('order/receive', { order_id: order.id })
  // The shop's balance is compared after the shopper has confirmed receipt, and has then grown by
  // the full 30010 cents.
  expect(cents(earned() - income)).toBe(30010)

  const { refund_price } = buyer('order/return_goods', { order_details_id: lines[0].id })
  buyer('order/return_apply', { order_details_id: lines[0].id, refund_type: 1, refund_price, content: '不合适', re_photo: '[]' })
  const order_details_id = lines[0].id
  // A return is paid when the goods are on their way back, not before. The request has merely been
  // asked for here, so the refund meets the state check; agreeing and the shopper's parcel have to
  // come first.
  expect(() => shop('mch/return_refund', { order_details_id, money: refund_price })).toThrow('状态已改变')
  shop('mch/return_agree', { order_details_id })
  buyer('order/return_send', { id: world.afterSales.at(-1)!.id, express: '中通快递', express_num: 'ZT1', name: '苏禾', tel: '13800138003' })
  // The state is right by now, so this refusal comes from the upper limit on the amount. It leaves
  // the request as it was, and the correct sum goes through on the next line.
  expect(() => shop('mch/return_refund', { order_details_id, money: '9999' })).toThrow('退款金额应在')
  shop('mch/return_refund', { order_details_id, money: refund_price })
  expect(() => shop('mch/return_refund', { order_details_id, money: refund_price })).toThrow('状态已改变')
  // Shopper and shop must agree: what the one has spent and what the other has earned are both
  // 30010 cents less the refund.
  expect(cents(money - kept())).toBe(30010 - cents(Number(refund_price)))
  expect(cents(earned() - income)).toBe(30010 - cents(Number(refund_price)))
})

it.each([500, 5])('where nothing leaves the shop, the last refund brings the freight back, and the order is closed: %d', (z_price) => {
  const buyer = as(buyerOf().mobile)
  const money = kept()
  const stock = () => order.lines.map(({ sku_id }) => world.goods.flatMap(({ skus }) => skus).find(({ id }) => id === sku_id)!.stock)
  // Stock is read before the payment and later expected to be higher by the number of pieces in
  // each line, so paying must not take anything from stock itself.
  const before = stock()
  order.z_price = z_price
  buyer('pay/wallet_pay', { sNo: order.sNo, payment_money: order.z_price, password: '123456' })
  // Three separate refunds have to add up to exactly what was paid, whether that is 500 or 5, so
  // no cent may be lost when the price is shared among the lines.
  for (const { id } of order.lines) payBack(id)
  expect([order.status, cents(kept())]).toEqual([6, cents(money)])
  expect(stock()).toEqual(before.map((left, at) => left + order.lines[at].num))
  // A closed order still opens for the shop, which is how payBack gets its figure, but the refund
  // itself is refused.
  expect(() => payBack(order.lines[0].id)).toThrow('已经关闭')
})

it('the freight comes back by itself where nothing leaves, in whatever order the requests are met', () => {
  const [shop, buyer] = [as('13800138000'), as(buyerOf().mobile)]
  Object.assign(order, { status: 1, paid: new Date(), paid_by: 'wallet' })
  const money = kept()
  for (const { id } of order.lines) {
    const { refund_price } = buyer('order/return_goods', { order_details_id: id })
    buyer('order/return_apply', { order_details_id: id, refund_type: 2, refund_price, content: '买多了', re_photo: '[]' })
  }
  // The lines are answered out of order on purpose. The shop names the bare price of the goods in
  // all three answers, yet the wallet must end up with the whole z_price, so the difference has to
  // be added by the refund that finishes the order.
  for (const at of [2, 0, 1]) {
    const { id, price, num } = order.lines[at]
    shop('mch/return_refund', { order_details_id: id, money: String(price * num) })
  }
  expect([order.status, cents(kept() - money)]).toEqual([6, cents(order.z_price)])
})

it('the freight stays where some of the goods leave after all', () => {
  const [shop, buyer] = [as('13800138000'), as(buyerOf().mobile)]
  Object.assign(order, { status: 1, paid: new Date(), paid_by: 'wallet' })
  const money = kept()
  const [sent, ...others] = order.lines
  // One application covers the three lines, but the shop answers line by line, so the ids are
  // joined here and used one at a time below.
  const order_details_id = order.lines.map(({ id }) => id).join(',')
  const { refund_price } = buyer('order/return_goods', { order_details_id })
  // While nothing has left and everything is asked back, the offer is the full price of the order,
  // freight included.
  expect(Number(refund_price)).toBe(order.z_price)
  buyer('order/return_apply', { order_details_id, refund_type: 2, refund_price, content: '买多了', re_photo: '[]' })
  for (const { id } of others) {
    const { return_info: { refundNum } } = shop('mch/return_info', { order_details_id: id }) as unknown as { return_info: { refundNum: string } }
    shop('mch/return_refund', { order_details_id: id, money: refundNum })
  }
  // Refusing the last request means that this line will be sent after all. The wallet has then
  // gained the price of the other two lines and no freight.
  shop('mch/return_refuse', { order_details_id: sent.id, reason: '已经打包', type: 0 })
  expect(cents(kept() - money)).toBe(cents(others.reduce((all, { price, num }) => all + price * num, 0)))
})

it('goods are paid back once, in parts too; a request that was refused before costs the shop nothing', () => {
  const [shop, buyer] = [as('13800138000'), as(buyerOf().mobile)]
  const [income, money] = [earned(), kept()]
  const { sNo, lines: [asked, sent, left] } = order
  const sku = world.goods.flatMap(({ skus }) => skus).find(({ id }) => id === left.sku_id)!
  const { stock } = sku
  // The price is set to 800 inside the argument, which is evaluated before the call, so the
  // payment already meets the new price.
  buyer('pay/wallet_pay', { sNo, payment_money: Object.assign(order, { z_price: 800 }).z_price, password: '123456' })

  const order_details_id = asked.id
  const { refund_price } = buyer('order/return_goods', { order_details_id })
  // The same line is asked for twice: the first request is refused, the second paid. The second
  // round reuses the refund_price from before the refusal and it is still accepted. The fields for
  // both answers travel together, and each handler picks its own.
  for (const answer of ['mch/return_refuse', 'mch/return_refund']) {
    buyer('order/return_apply', { order_details_id, refund_type: 2, refund_price, content: '买多了', re_photo: '[]' })
    shop(answer, { order_details_id, reason: '马上发货', type: 0, money: refund_price })
  }
  expect(() => payBack(asked.id)).toThrow('已经全部退回')

  const whole = payBack(left.id, '10')
  // The sum in whole was read before 10 was paid back, so it is out of date now and the call is
  // refused. This is what stops a page that was opened earlier from paying twice.
  expect(() => shop('mch/order_refund', { order_details_id: left.id, money: '10', refundNum: whole })).toThrow('可退金额有变动')
  expect([order.status, sku.stock]).toEqual([1, stock])
  // Stock moves when the line has been paid back in full. After the first 10 it was unchanged;
  // with the rest it rises by the pieces of this line.
  payBack(left.id)
  expect(sku.stock).toBe(stock + left.num)

  // Two lines are gone from the price: the sum for the first, and for the third the full figure
  // from before its two part payments. The remaining line is sent, and both balances must show
  // 80000 cents less this sum.
  const back = cents(Number(refund_price)) + cents(Number(whole))
  shop('mch/order_send', { sNo, order_details_id: String(sent.id), express: '顺丰速运', express_num: 'SF1' })
  buyer('order/receive', { order_id: order.id })
  expect([cents(money - kept()), cents(earned() - income)]).toEqual([80000 - back, 80000 - back])
})

it('of an order that nobody has paid there is nothing to pay back', () => {
  const { list } = as('13800138000')<SoldDetail>('mch/order_info', { sNo: order.sNo })
  expect(list.map(({ refundNum }) => refundNum)).toEqual(order.lines.map(() => '0.00'))
})

it('an order ends where nothing more comes to the shopper', () => {
  const [first, ...others] = order.lines
  // The parcel carries the three lines, so the goods are with the courier. Paying them all back
  // ends the order in status 5, not in 6 as when nothing has left.
  Object.assign(order, { status: 2, paid: new Date(), paid_by: 'wallet', parcels: [{ courier: '', number: '', lines: order.lines.map(({ id }) => id), steps: [] }] })
  for (const { id } of order.lines) payBack(id)
  expect(order.status).toBe(5)

  // two pieces were handed over at the store, and the rest is paid back
  world.afterSales = []
  // The earlier requests were cleared so that the lines count as not yet refunded. With first.num
  // pieces collected, the first line is with the shopper and the other two still wait, so paying
  // those back leaves a completed order with status 3.
  Object.assign(order, { status: 2, self_lifting: 1, parcels: [], collected: first.num })
  for (const { id } of others) payBack(id)
  expect(order.status).toBe(3)
})

it('a coupon for some goods lowers what comes back for these alone', () => {
  const buyer = as(buyerOf().mobile)
  const { user_id } = order
  const [covered, other] = world.goods.filter(({ mch_id, mch_status, status, active }) => mch_id === 1 && mch_status === 2 && status === 2 && active === 1)
  // The coupon takes 10 off and names one good in its range. The other good lies in the same cart,
  // so a discount spread over the whole order would show up in its refund.
  const coupon = { ...world.coupons[0], id: 900, mch_id: 1, activity_type: 2, money: 10, from: 0, ends: new Date(Date.now() + 1e8), range: { type: 2, ids: [covered.id] } }
  world.coupons.push(coupon as typeof world.coupons[0])
  world.received.push({ id: 900, coupon_id: 900, user_id, used: '' })
  world.addresses.push({ ...world.addresses[0], id: 900, user_id })
  world.cart.push(...[covered, other].map(({ id, skus }) => ({ id: 900 + id, user_id, goods_id: id, sku_id: skus[0].id, num: 1 })))
  const choices = { cart_id: [covered, other].map(({ id }) => 900 + id).join(','), address_id: 900, mch_coupons: '{"1":900}' }
  const { total } = buyer('order/settlement', choices)
  buyer('order/place', { ...choices, total })
  const placed = world.orders.at(-1)!
  Object.assign(placed, { status: 3, paid: new Date(), paid_by: 'wallet' })
  // The lines are asked about one at a time. With one piece each, the covered good comes back at
  // its price less 10 and the other at its full price.
  const back = placed.lines.map(({ id }) => Number(buyer('order/return_goods', { order_details_id: id }).refund_price))
  expect(back).toEqual([placed.lines[0].price - 10, placed.lines[1].price])
})

it('a compensation is paid once, and leaves the goods with the shopper, who can still send them back', () => {
  const [shop, buyer] = [as('13800138000'), as(buyerOf().mobile)]
  const [line] = order.lines
  const order_details_id = line.id
  Object.assign(order, { status: 2, paid: new Date(), paid_by: 'wallet', parcels: [{ courier: '', number: '', lines: order.lines.map(({ id }) => id), steps: [] }] })
  const money = kept()
  const half = (line.price * line.num / 2).toFixed(2)
  buyer('order/return_apply', { order_details_id, refund_type: 2, refund_price: half, content: '有瑕疵', re_photo: '[]' })
  // The refundable sum that the shop must confirm is the half which the open request asks for. The
  // attempt marks both calls below as the same one.
  const refund = { order_details_id, money: half, refundNum: half, attempt: 'one' }
  shop('mch/order_refund', refund)
  // The repeated call is answered without paying again, so the wallet gains one half. The same
  // attempt with another amount is not a repeat and is refused.
  shop('mch/order_refund', refund)
  expect(() => shop('mch/order_refund', { ...refund, money: '1' })).toThrow('已经成功')
  expect([order.status, cents(kept() - money)]).toEqual([2, cents(Number(half))])

  buyer('order/receive', { order_id: order.id })
  expect(line.comments_type).toBe(1)
  expect(buyer('order/return_method', { order_details_id })).toMatchObject({ return_refund_status: true })
  // One half has been paid and the other is still open, so a return of the goods is offered at the
  // remaining half.
  expect(Number(buyer('order/return_goods', { order_details_id }).refund_price)).toBe(Number(half))
})

it('of goods that are partly collected, the rest is in stock again once it was paid back', () => {
  const [line] = order.lines
  // One line of three pieces costs 100 and one piece has been collected. The two that wait are
  // worth two thirds, 66.66 once the fraction of a cent is dropped.
  Object.assign(order, { lines: [Object.assign(line, { num: 3 })], z_price: 100, freight: 0, status: 2, self_lifting: 1, paid: new Date(), paid_by: 'wallet', collected: 1 })
  const sku = world.goods.flatMap(({ skus }) => skus).find(({ id }) => id === line.sku_id)!
  const { stock } = sku
  payBack(line.id, '10')
  expect([order.status, sku.stock]).toEqual([2, stock])
  // 10 and 56.66 make 66.66, which settles the two waiting pieces. Stock rises by 2 and not by 3,
  // because the collected piece stays with the shopper.
  payBack(line.id, '56.66')
  expect([order.status, sku.stock]).toEqual([5, stock + 2])
})

it('goods that wait at the store are not handed over while their money is asked for', () => {
  const [shop, buyer] = [as('13800138000'), as(buyerOf().mobile)]
  const order_details_id = order.lines[0].id
  Object.assign(order, { status: 2, self_lifting: 1, extraction_code: '99887766', paid: new Date(), paid_by: 'wallet' })
  buyer('order/return_apply', { order_details_id, refund_type: 2, refund_price: '1.00', content: '买多了', re_photo: '[]' })
  const handOver = () => shop('mch/sweep_extraction_code', { extraction_code: '99887766' })
  // A request for as little as 1.00 on one line holds up the handover of the whole order. Once the
  // shop has refused it, the same code works.
  expect(handOver).toThrow('请先处理申请再核销')
  shop('mch/return_refuse', { order_details_id, reason: '已经备好', type: 0 })
  handOver()
  expect(order.status).toBe(3)
})

it('the points of an exchange come back with all that was paid beside them, and alone where nothing was', () => {
  const [shop, buyer] = [as('13800138000'), as(buyerOf().mobile)]
  const points = pointsOf(world, order.user_id)
  // The order is cut down to one line and that line's id is read in the same statement, so
  // settling this line settles the order.
  const [{ id }] = order.lines = order.lines.slice(0, 1)
  Object.assign(order, { status: 3, paid: new Date(), paid_by: 'wallet', exchange: { id: 1, points: 150 }, parcels: [{ courier: '', number: '', lines: [id], steps: [] }] })
  // A single cent does not bring the points back; they follow with the payment that completes the
  // refund, 150 at once.
  payBack(id, '0.01')
  expect(pointsOf(world, order.user_id)).toBe(points)
  payBack(id)
  expect(pointsOf(world, order.user_id)).toBe(points + 150)

  world.afterSales = []
  // Points alone were given this time. The refundable sum is 0, so an empty amount is accepted and
  // the 300 points return: 150 from before and 300 now make 450.
  Object.assign(order, { status: 1, z_price: 0, freight: 0, exchange: { id: 1, points: 300 }, parcels: [] })
  buyer('order/return_apply', { order_details_id: id, refund_type: 2, refund_price: '', content: '买多了', re_photo: '[]' })
  shop('mch/return_refund', { order_details_id: id, money: '' })
  expect([order.status, pointsOf(world, order.user_id)]).toEqual([6, points + 450])
})

it('a promotion lists what became of a request, with nothing more to do once it is over', () => {
  const [{ id }] = order.lines
  Object.assign(order, { otype: 'pt', status: 1, paid: new Date() })
  const listed = (r_type: number) => {
    // The list of requests is replaced by one copy with the wanted state, so the first row of the
    // page is bound to be this one.
    world.afterSales = [{ ...world.afterSales[0], id: 900, line_id: id, re_type: 2, r_type }]
    const [row] = as('13800138000')<SoldOrders>('mch/promotion_orders', { page: 1, otype: 'pt', order_type: 'return' }).list
    return [soldState(row, 'promotion'), soldButtons(row, 'promotion')]
  }
  expect([0, 4, 8].map(listed)).toEqual([['returnReview', ['audit']], ['agreeRefund', []], ['refusedRefund', []]])
})

it('a shop\'s people see its orders, and only who looks after it changes them', () => {
  const { sNo } = order
  const [employee, stranger] = [as('13800138002'), as('13900139000')]
  expect(employee('mch/order_info', { sNo })).toMatchObject({ sNo, manages: false })
  expect(() => employee('mch/order_close', { sNo })).toThrow('没有管理门店的权限')
  // Someone from outside the shop gets the same answer for reading and for closing, and so does
  // not learn that the order exists.
  for (const name of ['mch/order_info', 'mch/order_close']) expect(() => stranger(name, { sNo })).toThrow('订单不存在')
  expect(order.status).toBe(0)
})

it('after lost answers a request stands as it was said last, and so does the parcel that goes back', () => {
  const buyer = as(buyerOf().mobile)
  const [{ id: order_details_id }] = order.lines
  Object.assign(order, { status: 1, paid: new Date(), paid_by: 'wallet' })
  const apply = (content: string, refund_price: string) => buyer('order/return_apply', { order_details_id, refund_type: 2, refund_price, content, re_photo: '[]', attempt: 'one' })
  apply('买多了', '2.00')
  // The same attempt with other words replaces the first request instead of adding a second one:
  // one request remains, with the later text and an amount of 1.
  apply('买错了', '1.00')
  const requests = world.afterSales.filter(({ line_id }) => line_id === order_details_id)
  expect(requests).toMatchObject([{ content: '买错了', amount: 1 }])

  const [request] = requests
  // Puts the request into the state of an agreed return. From then on the shopper can no longer
  // reword it, even under the old attempt.
  Object.assign(request, { re_type: 1, r_type: 1 })
  expect(() => apply('不想要了', '1.00')).toThrow('商家已经处理了')
  const send = (express_num: string) => buyer('order/return_send', { id: request.id, express: '中通快递', express_num, name: '苏禾', tel: '13800138003', attempt: 'two' })
  send('ZT1')
  send('ZT2')
  // The request has moved on since the parcel was reported. Repeating the last message must
  // neither fail nor pull the state back from 9.
  request.r_type = 9
  send('ZT2')
  expect(request).toMatchObject({ r_type: 9, sent: { express_num: 'ZT2' } })
})

it('a return that was agreed to and never sent back can still be refused, and holds no money back any more', () => {
  const [{ id: line_id }] = order.lines
  Object.assign(order, { status: 5, paid: new Date(), paid_by: 'wallet' })
  world.afterSales.push({ id: 9000, line_id, re_type: 1, r_type: 1, amount: 10, content: '不喜欢', photos: [], created: new Date(), r_content: '' })
  // The sum that open requests hold back is taken with the new request of 10 included, so a
  // successful refusal has to lower it by 10.
  const held = askedBack(world, 1)
  const refuse = (type: number) => as('13800138000')('mch/return_refuse', { order_details_id: line_id, reason: '一直没有寄回', type })
  // the page was read before somebody agreed
  expect(() => refuse(0)).toThrow('售后状态已改变')
  // Naming the current state, 1, lets the refusal through. The request ends as 2 and its 10 are no
  // longer counted.
  refuse(1)
  expect([world.afterSales.at(-1)!.r_type, askedBack(world, 1)]).toEqual([2, held - 10])
})
