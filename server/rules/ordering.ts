/*
 * Shows what a checkout would cost and turns it into orders, one for each shop. Both `settlement`
 * and `place` first ask `placedBefore` whether the page, known by its `opened` number, has ordered
 * already, and answer from those orders if so. Otherwise they let `reckon` work out the bills;
 * `place` then checks address, delivery, price and collection before it stores the orders, takes
 * the stock and uses up the coupons. Orders placed together share one `payment` number and one
 * `placed` record, from which a later `settlement` rebuilds the page.
 */
import { randomInt } from 'node:crypto'
import type { CheckoutAnswer, CheckoutChoices, OrderToPay, PaymentWays, PlacedOrder } from '../../contract/checkout'
import { sentTo } from '../../src/rules/addresses'
import { DELIVERED, NO_ADDRESS, NOT_DELIVERED } from '../../src/rules/checkout'
import { money, sum, times } from '../../src/rules/money'
import { ORDERS } from '../../src/rules/orders'
import { num, refuse, type Sent } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import { CLOSED, type Address, type Order, type Placing } from '../world/orders'
import { shippingAddress } from './addresses'
import { parsed, reckon, type Offer, type OwnCoupon, type ShopBill } from './checkout'
import { credit } from './commission'
import { discountsOf, netOf, worthOf } from './discounts'
import { isMember } from './membership'
import { kindOf } from './orderKinds'
import { markPaid, ordersOf, whereTo } from './orders'
import { balanceOf, walletOf } from './wallet'

const WAYS: PaymentWays = { wallet_pay: 1, app_wechat: 1, aliPay: 1, baidu_pay: 0 }

/**
 * The id is that of the coupon as this person received it, the same one that `place` looks for in
 * `world.received`.
 */
const couponRow = ({ received, name, off, activity_type }: OwnCoupon) => ({ id: received, name, money: money(off), activity_type })

/** What the person can pay with. */
export function payState(session: Session, walletOnly = false) {
  const wallet = walletOf(session)
  return { payment: walletOnly ? { ...WAYS, app_wechat: 0, aliPay: 0 } : WAYS, user_money: money(balanceOf(wallet)), password_status: wallet.pay_password ? 1 : 0 }
}

const consigneeAt = ({ name, tel, province, city, county, address }: Address) =>
  ({ name, tel, place: [province, city, county].filter(Boolean).join('-'), address })

/** The stores where an order can be collected; one of several shops is always sent. */
function storesOf({ world }: Session, bills: ShopBill[]) {
  // For several shops the list is empty, which makes `place` refuse collection, as no store can be
  // found.
  return bills.length === 1 ? world.branches.filter(({ mch_id }) => mch_id === bills[0].shop_id) : []
}

const placeOf = ({ name, sheng, shi, xian, address }: World['branches'][number]) => `${name} ${sheng}${shi}${xian}${address}`

function takeStock({ lines }: ShopBill, world: World) {
  for (const { sku, num, cart } of lines) {
    sku.stock -= num
    // Only the very row that the line came from leaves the cart; a line without a cart row touches
    // nothing there.
    if (cart) world.cart = world.cart.filter(row => row !== cart)
  }
}

/** What is left to pay of orders that were placed together; all of them once nothing is. */
function dueOf(orders: Order[]) {
  // With one of two orders paid, only the other is returned; with both paid, both are. So the
  // result is empty only if `orders` was, and `toPay` can rely on a first one.
  const open = orders.filter(({ status }) => status === ORDERS.unpaid)
  return open.length ? open : orders
}

const reducedBy = ({ lines }: ShopBill) => sum(lines.map(({ off }) => off?.reduction))

function toPay(placed: Order[]): OrderToPay {
  const orders = dueOf(placed)
  const [first] = orders
  // Several open orders are paid under their common `payment` number, a single one under its own
  // `sNo`, even if it was placed along with others.
  return {
    order_id: first.id,
    sNo: orders.length > 1 ? first.payment : first.sNo,
    total: money(sum(orders.map(({ z_price }) => z_price))),
    title: first.lines[0].name,
    orders: orders.map(({ sNo }) => sNo),
  }
}

/** An offer is shown with what all its pieces cost together: before any discount, and for a member after them all. */
const wholePrice = ({ lines, total, freight }: ShopBill, rate: number) => ({ price: money(worthOf(lines)), membership_price: money(rate < 1 ? sum([total, -freight]) : 0) })

/** What the choices make of an order. */
function shownAs(session: Session, choices: Sent<CheckoutChoices>, { bills, address, usable, rate, total }: ReturnType<typeof reckon>, offer?: Offer): CheckoutAnswer {
  const reduce = sum(bills.map(reducedBy))
  const pickup = num(choices.self_lifting) === 1
  const stores = storesOf(session, bills)
  const store = stores.find(({ id }) => id === num(choices.shop_address_id))
  // In `delivery`, lines that cannot be delivered outweigh everything else, and a missing address
  // matters only if nothing is collected. `grade_rate_amount` is what membership saves: 100
  // lowered to 90, two pieces, gives 20. With an offer it is 0. An offer that allows coupons is
  // shown as `seckill`, one that does not as `bargain`.
  return {
    pro: bills.map(bill => ({
      shop_id: bill.shop_id,
      shop_name: session.world.merchants.find(({ id }) => id === bill.shop_id)?.name ?? '',
      list: bill.lines.map(({ goods, sku, num, price }) => ({
        img: session.picture(goods.cover),
        product_title: goods.name,
        name: sku.path.join(' '),
        ...offer ? wholePrice(bill, rate) : { price: money(sku.price), membership_price: money(price < sku.price ? price : 0) },
        num,
        ...bill.undelivered.some(line => line.sku === sku) && { undelivered: true },
      })),
      freight_price: money(bill.freight),
      delivery: bill.undelivered.length ? NOT_DELIVERED : pickup || address ? DELIVERED : NO_ADDRESS,
      coupon_list: bill.usable.map(couponRow),
      reduce_money: money(reducedBy(bill)),
      shop_subtotal: money(sum([netOf(bill.lines), bill.freight])),
      grade_rate_amount: money(offer ? 0 : sum(bill.lines.map(({ sku, price, num }) => times(sum([sku.price, -price]), num)))),
    })),
    address: address && shippingAddress(address),
    shop_id: bills[0].shop_id,
    shop_status: stores.length ? 1 : 0,
    shop_list: store ? { id: store.id, address: placeOf(store) } : { id: 0, address: '' },
    is_grade: isMember(session),
    total: money(total),
    coupon_list: usable.map(couponRow),
    bargain: !!offer && !offer.coupons,
    seckill: !!offer?.coupons,
    freightt: money(sum(bills.map(({ freight }) => freight))),
    grade_rate: rate,
    is_subtraction: reduce ? 1 : 0,
    reduce_money: reduce,
    total_discount: money(sum(bills.map(({ off }) => off.member))),
    ...payState(session, kindOf(offer?.otype ?? '').walletOnly),
  }
}

/**
 * A page that sends no `opened` number, or 0, never matches an earlier order, so each request from
 * it counts as a new one.
 */
const orderedFrom = (session: Session, opened: unknown) => num(opened) ? ordersOf(session).filter(({ placed }) => placed?.opened === num(opened)) : []

/** What a page has ordered last. Once nothing of it waits for its payment, and something was closed without one, it is over: the same again is another order. */
function placedBefore(session: Session, opened: unknown) {
  const all = orderedFrom(session, opened)
  // A page can have ordered more than once; only the orders sharing the payment number of the
  // first in the list are looked at.
  const orders = all.filter(({ payment }) => payment === all[0].payment)
  const left = orders.filter(({ status }) => status !== CLOSED)
  // Of two orders, one paid and one closed unpaid, the result is empty and the page may order
  // again. If one still waits, or all were paid, those not closed are returned and no second order
  // arises.
  return left.every(({ paid }) => paid) && orders.some(({ paid }) => !paid) ? [] : left
}

/** What was shown of a payment: an order that is closed since has taken its goods along, and one that is paid by itself its price. */
function leftOf(shown: CheckoutAnswer, orders: Order[]): CheckoutAnswer {
  const due = dueOf(orders)
  // Each shop has one entry in `pro` and one order, so equal counts mean that everything is still
  // to be paid, or that all of it has been.
  if (due.length === shown.pro.length) return shown
  // Goods follow the orders that are not closed, but the total follows those still due. If shop A
  // is paid and B is not, both stay listed and only B counts towards the total.
  return {
    ...shown,
    pro: shown.pro.filter(({ shop_id }) => orders.some(order => order.shop_id === shop_id)),
    total: money(sum(due.flatMap(order => [order.z_price, discountsOf(order).lowered]))),
    total_discount: money(sum(orders.map(({ off }) => off?.member))),
  }
}

/** An order before it is placed, or as it was, when it is there though its answer was lost. */
export function settlement(session: Session, choices: Sent<CheckoutChoices>, offerOf?: () => Offer | undefined): CheckoutAnswer {
  const before = placedBefore(session, choices.opened)
  const [first] = before
  if (first?.placed) {
    const { placed: { shown, choices: sent }, otype } = first
    const { refuses, walletOnly } = kindOf(otype)
    // Only an order that waits for its money is asked; one already paid is shown even if its kind
    // would take no payment now.
    const why = first.status === ORDERS.unpaid && refuses?.(first, session.world)
    if (why) refuse(why)
    const left = leftOf(shown, before)
    // the shop may have changed it since
    const address = shown.address && !first.self_lifting ? { ...shown.address, address_xq: whereTo(first) } : shown.address
    // Remarks belong to shops by position, so they must be dropped along with the shops that
    // `leftOf` took out: with the second of three gone, the first and third remain. The lookup
    // works because `leftOf` keeps the same entry objects.
    const remarks = sent.remarks.filter((_, at) => !shown.pro[at] || left.pro.includes(shown.pro[at]))
    // The payment state is read anew and has to come after `left`, whose stored balance dates from
    // when the order was placed.
    return { ...left, address, ...payState(session, walletOnly), placed: { ...toPay(before), ...sent, remarks, paid: before.every(({ paid }) => paid) } }
  }
  const offer = offerOf?.()
  // `closed` tells the page that it has ordered before, though nothing of that is left to go on
  // with.
  return { ...shownAs(session, choices, reckon(session, choices, offer), offer), closed: orderedFrom(session, choices.opened).length > 0 }
}

/** Places what was settled: once for each page that it is sent from. */
export function place(session: Session, fields: Sent<PlacedOrder>, offerOf?: () => Offer | undefined): OrderToPay {
  const { world, person } = session
  const request = JSON.stringify(fields)
  const before = placedBefore(session, fields.opened)
  // A repeated request gets the orders that exist and places nothing. If its fields differ from
  // those stored, `changed` says that the answer belongs to the earlier choices.
  if (before.length) return { ...toPay(before), ...before[0].placed?.request !== request && { changed: true } }

  // who sends it again has what it offers already
  const offer = offerOf?.()
  // Kept whole, so that the view stored in `placed` and the orders come from one and the same
  // calculation.
  const reckoned = reckon(session, fields, offer)
  const { bills, address, coupon, rate, total } = reckoned
  const pickup = num(fields.self_lifting) === 1
  // another phone can have changed or deleted the one that was shown
  const isOther = num(fields.address_id) && address?.id !== num(fields.address_id) || fields.sent_to && address && fields.sent_to !== sentTo(shippingAddress(address))
  // Who collects the goods needs no address, so a change to it does not matter then.
  if (!pickup && isOther) refuse('收货地址有变动，请确认后重新提交')
  const undelivered = bills.flatMap(bill => bill.undelivered)
  if (undelivered.length) refuse(`${undelivered.map(({ goods }) => goods.name).join('、')} 不配送到该地区，请更换收货地址`)
  // not every page says what it showed: it learns from the order what that costs
  if (fields.total !== undefined && money(fields.total) !== money(total)) refuse('价格有变动，请确认后重新提交')
  const store = storesOf(session, bills).find(({ id }) => id === num(fields.shop_address_id))
  const collector = parsed(fields.consignee, { name: '', tel: '' })
  if (pickup && !store) refuse('请选择自提门店')
  if (pickup && !(collector.name && collector.tel)) refuse('请填写提货人和手机号')
  // The last refusal for a missing address is reached only when the order is to be sent, as the
  // other branch never looks at `address`.
  const consignee = pickup
    ? { name: String(collector.name), tel: String(collector.tel), place: '', address: store ? placeOf(store) : '' }
    : consigneeAt(address ?? refuse('请选择收货地址'))

  // The place in this list is the place of the shop's bill, so an empty remark has to stay as an
  // empty string instead of being removed.
  const remarks = parsed<unknown[]>(fields.remarks, []).map(one => String(one ?? '').slice(0, 200))
  // All orders of this call hold the same record. It is made before the stock is taken, so it
  // keeps the page as the shopper saw it.
  const placed: Placing = {
    opened: num(fields.opened),
    request,
    shown: shownAs(session, fields, reckoned, offer),
    choices: { self_lifting: pickup ? 1 : 0, mch_coupons: parsed(fields.mch_coupons, {}), coupon_id: coupon?.received, remarks, consignee: pickup ? collector : undefined },
  }
  const created = new Date()
  const payment = `P${created.getTime()}${randomInt(100, 1000)}`
  // Line ids run on over all orders: if the highest is 41, the first new line gets 42. The 0
  // covers a world without orders.
  let lineId = Math.max(0, ...world.orders.flatMap(({ lines }) => lines.map(({ id }) => id)))

  // Names, prices and discounts are copied into the lines, so later changes to the goods leave the
  // order alone. The position at the end of `sNo` keeps orders of the same moment apart even if
  // their random digits agree.
  const orders = bills.map((bill, at): Order => ({
    id: nextId(world.orders),
    sNo: `GM${created.getTime()}${randomInt(10, 100)}${at}`,
    user_id: person.id,
    shop_id: bill.shop_id,
    status: ORDERS.unpaid,
    otype: offer?.otype ?? 'GM',
    lines: bill.lines.map(({ goods, sku, num, price, off }) => ({
      id: ++lineId, goods_id: goods.id, sku_id: sku.id, name: goods.name, size: sku.path.join(' '), img: goods.cover,
      price, num, off, comments_type: 0,
    })),
    freight: bill.freight,
    off: bill.off,
    rate,
    coupons: { coupon: bill.coupon?.name, platform: coupon?.name },
    z_price: bill.total,
    remark: remarks[at] ?? '',
    self_lifting: pickup ? 1 : 0,
    branch_id: pickup && store ? store.id : 0,
    extraction_code: '',
    consignee,
    parcels: [],
    delivery_status: 0,
    created,
    payment,
    placed,
  }))
  // The refusals written in this function all stand above this line, so none of them can leave
  // orders stored with the stock not yet taken.
  world.orders.push(...orders)
  for (const bill of bills) takeStock(bill, world)
  orders.forEach(order => credit(world, order, fields.product))
  orders.forEach(order => offer?.taken?.(order))
  // A shop's coupon is marked with the number of that shop's order, the platform's with the common
  // payment number, since it applies to the orders together.
  for (const row of world.received) {
    const at = bills.findIndex(bill => bill.coupon?.received === row.id)
    if (at >= 0) row.used = orders[at].sNo
    else if (coupon?.received === row.id) row.used = payment
  }
  // what costs nothing waits for no payment
  for (const order of orders) if (!order.z_price) markPaid(world, order, 'wallet')
  // Orders at 0 are marked paid by now, so the answer names only the rest, or all of them with a
  // total of 0 if nothing cost anything.
  return toPay(orders)
}
