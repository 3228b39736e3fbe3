import { randomInt } from 'node:crypto'
import type { CheckoutActions, PaymentWays, PayState } from '../../contract/checkout'
import { money, sum } from '../../src/rules/money'
import { num, refuse, Refusal, type Answerer, type Answers } from '../answers'
import { parsed, reckon, shares, walletOf, type OwnCoupon, type ShopBill } from '../checkout'
import { matches, newToken } from '../secrets'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Order } from '../world/orders'
import { addressBook } from './addresses'
import { ordersOf } from './orders'

const WAYS: PaymentWays = { wallet_pay: 1, app_wechat: 1, aliPay: 1, baidu_pay: 0 }

const couponRow = ({ received, name, off, activity_type }: OwnCoupon) => ({ id: received, name, money: money(off), activity_type })

function payState(session: Session): PayState {
  const { balance, pay_password } = walletOf(session)
  return { payment: WAYS, user_money: money(balance), password_status: pay_password ? 1 : 0 }
}

/** The address that was chosen, or else the default one. */
function addressOf(session: Session, address_id: unknown) {
  const own = addressBook(session)
  return own.find(({ id }) => id === num(address_id)) ?? own.find(({ is_default }) => is_default) ?? own[0]
}

/** The stores where an order can be collected; one of several shops is always sent. */
function storesOf({ world }: Session, bills: ShopBill[]) {
  return bills.length === 1 ? world.branches.filter(({ mch_id }) => mch_id === bills[0].shop_id) : []
}

const placeOf = ({ name, sheng, shi, xian, address }: World['branches'][number]) => `${name} ${sheng}${shi}${xian}${address}`

/** The orders to pay under a number: one order's own, or that of several placed together. */
function billOf(session: Session, sNo: unknown) {
  const orders = ordersOf(session).filter(order => [order.sNo, order.payment].includes(String(sNo)))
  if (!orders.length) refuse('订单不存在')
  const open = orders.filter(({ status }) => status === 0)
  const paid = !open.length && orders.some(order => order.paid)
  if (!open.length && !paid) refuse('订单已关闭，请重新下单')
  return { orders: open, total: sum(open.map(({ z_price }) => z_price)), paid }
}

/** The same, when it is about to be paid the amount that the shopper saw. */
function unpaid(session: Session, sNo: unknown, amount: unknown) {
  const bill = billOf(session, sNo)
  if (bill.paid) refuse('订单已支付，请勿重复付款')
  if (money(String(amount)) !== money(bill.total)) refuse('订单金额有变动，请返回后重新付款')
  return bill
}

export function markPaid(orders: Order[]) {
  for (const order of orders) {
    order.paid = new Date()
    order.status = order.self_lifting ? 2 : 1
    if (order.self_lifting) order.extraction_code = String(randomInt(100_000, 1_000_000))
  }
}

function takeStock({ lines }: ShopBill, world: World) {
  for (const { goods, sku, num, cart } of lines) {
    sku.stock -= num
    goods.volume += num
    if (cart) world.cart = world.cart.filter(row => row !== cart)
  }
}

function toPay(orders: Order[]) {
  const [first] = orders
  return {
    order_id: first.id,
    sNo: orders.length > 1 ? first.payment : first.sNo,
    total: money(sum(orders.map(({ z_price }) => z_price))),
    title: first.lines[0].name,
  }
}

const orderDetails: Answerer<CheckoutActions['order/order_details']> = ({ order_id }, session) => {
  const order = ordersOf(session).find(({ id }) => id === num(order_id)) ?? refuse('订单不存在')
  const { id, sNo, z_price, self_lifting, lines } = order
  return { id, sNo, z_price: money(z_price), self_lifting, list: lines.map(({ name }) => ({ p_name: name })), ...payState(session) }
}

export const checkout: Answers<CheckoutActions> = {
  'order/settlement': (choices, session) => {
    const { bills, sale, usable, reduce, rate, total } = reckon(session, choices)
    const stores = storesOf(session, bills)
    const store = stores.find(({ id }) => id === num(choices.shop_address_id))
    return {
      pro: bills.map(bill => ({
        shop_id: bill.shop_id,
        shop_name: session.world.merchants.find(({ id }) => id === bill.shop_id)?.name ?? '',
        list: bill.lines.map(({ goods, sku, num, price }) => ({
          img: session.picture(goods.img_arr[0]),
          product_title: goods.name,
          name: sku.path.join(' '),
          price: money(sale?.price ?? sku.price),
          membership_price: money(!sale && price < sku.price ? price : 0),
          num,
        })),
        freight_price: money(bill.freight),
        coupon_list: bill.usable.map(couponRow),
        shop_subtotal: money(bill.subtotal),
        grade_rate_amount: money(sale ? 0 : sum([bill.full, -bill.goods])),
      })),
      address: addressOf(session, choices.address_id),
      shop_id: bills[0].shop_id,
      shop_status: stores.length ? 1 : 0,
      shop_list: store ? { id: store.id, address: placeOf(store) } : { id: 0, address: '' },
      is_grade: walletOf(session).grade_rate < 1,
      total: money(total),
      coupon_list: usable.map(couponRow),
      bargain: false,
      seckill: !!sale,
      freightt: money(sum(bills.map(({ freight }) => freight))),
      grade_rate: rate,
      is_subtraction: reduce ? 1 : 0,
      reduce_money: reduce,
      ...payState(session),
    }
  },

  'order/place': (fields, session) => {
    const { world, person } = session
    const request = JSON.stringify(fields)
    const before = ordersOf(session).filter(order => order.request === request)
    if (before.length) return toPay(before)

    const { bills, coupon, off, total } = reckon(session, fields)
    if (money(fields.total) !== money(total)) refuse('价格有变动，请确认后重新提交')
    const pickup = num(fields.self_lifting) === 1
    const store = storesOf(session, bills).find(({ id }) => id === num(fields.shop_address_id))
    const address = addressOf(session, fields.address_id)
    const collector = parsed(fields.consignee, { name: '', tel: '' })
    if (pickup && !store) refuse('请选择自提门店')
    if (pickup && !(collector.name && collector.tel)) refuse('请填写提货人和手机号')
    if (!pickup && !address) refuse('请选择收货地址')
    const consignee = pickup
      ? { name: String(collector.name), tel: String(collector.tel), address: store ? placeOf(store) : '' }
      : { name: address.name, tel: address.tel, address: address.address_xq }

    const remarks = parsed<unknown[]>(fields.remarks, [])
    const created = new Date()
    const payment = `P${created.getTime()}${randomInt(100, 1000)}`
    const parts = shares(off, bills.map(({ goods }) => goods))
    let lineId = Math.max(0, ...world.orders.flatMap(({ lines }) => lines.map(({ id }) => id)))

    const orders = bills.map((bill, at): Order => ({
      id: nextId(world.orders),
      sNo: `GM${created.getTime()}${randomInt(10, 100)}${at}`,
      user_id: person.id,
      shop_id: bill.shop_id,
      status: 0,
      otype: bill.lines[0].sale ? 'MS' : 'GM',
      lines: bill.lines.map(({ goods, sku, num, price }) => ({
        id: ++lineId, goods_id: goods.id, sku_id: sku.id, name: goods.name, size: sku.path.join(' '), img: goods.img_arr[0],
        price, num, comments_type: 0,
      })),
      freight: bill.freight,
      coupon_money: sum([bill.off, parts[at]]),
      coupon_name: [bill.coupon?.name, coupon?.name].filter(Boolean).join(' '),
      z_price: sum([bill.subtotal, -parts[at]]),
      remark: String(remarks[at] ?? '').slice(0, 200),
      self_lifting: pickup ? 1 : 0,
      branch_id: pickup && store ? store.id : 0,
      extraction_code: '',
      consignee,
      parcels: [],
      delivery_status: 0,
      created,
      payment,
      request,
    }))
    world.orders.push(...orders)
    for (const bill of bills) takeStock(bill, world)
    const used = [coupon, ...bills.map(bill => bill.coupon)].map(one => one?.received)
    for (const row of world.received) {
      if (used.includes(row.id)) row.used = payment
    }
    return toPay(orders)
  },

  'order/check_status': ({ sNo }, session) => ({ paid: billOf(session, sNo).paid }),

  'order/order_details': orderDetails,
  'groupbuy/order_details': orderDetails,
  'bargain/order_details': orderDetails,
  'pthd_groupbuy/order_details': orderDetails,

  'pay/': ({ sNo, total: amount, type, title }, session) => {
    const { orders, total } = unpaid(session, sNo, amount)
    const token = newToken()
    session.world.payments.push({ token, type: String(type), title: String(title), orders, total })
    return { url: `${session.origin}/operator/pay/${token}`, orderInfo: token }
  },

  /** Here success is any code from 1 to 399, and a refusal is 0 with its text in `err`. */
  'pay/wallet_pay': ({ sNo, payment_money, password }, session) => {
    try {
      const { orders, total } = unpaid(session, sNo, payment_money)
      const wallet = walletOf(session)
      if (!matches(password, wallet.pay_password)) refuse('支付密码错误')
      if (wallet.balance < total) refuse('余额不足，请选择其他支付方式')
      wallet.balance = sum([wallet.balance, -total])
      markPaid(orders)
      return {}
    }
    catch (error) {
      if (error instanceof Refusal) throw new Refusal(error.message, 0, { err: error.message })
      throw error
    }
  },
}
