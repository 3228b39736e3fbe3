import { randomInt } from 'node:crypto'
import type { CheckoutActions, PaymentWays } from '../../contract/checkout'
import { money, sum } from '../../src/rules/money'
import { num, refuse, Refusal, type Answerer, type Answers } from '../answers'
import { reckon, shares, walletOf, type OwnCoupon, type ShopBill } from '../checkout'
import { matches, newToken } from '../secrets'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Order } from '../world/orders'
import { addressBook, addressText } from './addresses'
import { ordersOf } from './orders'

const WAYS: PaymentWays = { wallet_pay: 1, app_wechat: 1, aliPay: 1, baidu_pay: 0 }

const couponRow = ({ received, name, money, activity_type }: OwnCoupon) => ({ id: received, name, money, activity_type })

function payState(session: Session) {
  const { balance, pay_password } = walletOf(session)
  return { payment: WAYS, user_money: money(balance), password_status: pay_password ? 1 : 0 }
}

function shopName({ world }: Session, shop_id: number) {
  return world.merchants.find(({ id }) => id === shop_id)?.name ?? ''
}

/** The unpaid orders under a number: one order's own, or that of several placed together. */
export function unpaid(session: Session, sNo: string) {
  const orders = ordersOf(session).filter(order => order.sNo === sNo || order.payment === sNo)
  if (!orders.length) refuse('订单不存在')
  const open = orders.filter(({ status }) => status === 0)
  if (!open.length) refuse(orders.some(({ paid }) => paid) ? '订单已支付，请勿重复付款' : '订单已关闭，请重新下单')
  return { orders: open, total: sum(open.map(({ z_price }) => z_price)) }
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

const orderDetails: Answerer<CheckoutActions['order/order_details']> = ({ order_id }, session) => {
  const order = ordersOf(session).find(({ id }) => id === num(order_id)) ?? refuse('订单不存在')
  const { id, sNo, z_price, lines } = order
  return { id, sNo, z_price: money(z_price), list: lines.map(({ name }) => ({ p_name: name })), ...payState(session) }
}

export const checkout: Answers<CheckoutActions> = {
  'order/settlement': (choices, session) => {
    const { bills, usable, total } = reckon(session, choices)
    const own = addressBook(session)
    const [only] = bills
    const wallet = walletOf(session)
    const flash = bills.length === 1 && only.lines.some(({ price, sku }) => price !== sku.price && price !== sku.vip_price)
    return {
      pro: bills.map(bill => ({
        shop_id: bill.shop_id,
        shop_name: shopName(session, bill.shop_id),
        list: bill.lines.map(({ goods, sku, num, price }) => ({
          img: session.picture(goods.img_arr[0]),
          product_title: goods.name,
          name: sku.path.join(' '),
          price: money(flash ? price : sku.price),
          membership_price: money(!flash && price === sku.vip_price ? price : 0),
          num,
        })),
        freight_price: money(bill.freight),
        coupon_list: bill.usable.map(couponRow),
        shop_subtotal: money(bill.subtotal),
        grade_rate_amount: flash ? 0 : sum([bill.full, -bill.goods]),
      })),
      address: own.find(({ is_default }) => is_default) ?? own[0],
      shop_id: bills.length === 1 && session.world.branches.some(({ mch_id }) => mch_id === only.shop_id) ? only.shop_id : 0,
      is_grade: wallet.grade_rate < 1,
      bargain: false,
      seckill: flash,
      coupon_list: usable.map(couponRow),
      total: money(total),
      grade_rate: flash ? 1 : wallet.grade_rate,
      freightt: money(sum(bills.map(({ freight }) => freight))),
      ...payState(session),
    }
  },

  'order/place': (fields, session) => {
    const { world, person } = session
    const { bills, coupon, off, total } = reckon(session, fields)
    if (money(fields.total as string) !== money(total)) refuse('价格有变动，请确认后重新提交')
    const pickup = num(fields.self_lifting) === 1
    const branch = pickup ? world.branches.find(({ id, mch_id }) => id === num(fields.shop_address_id) && mch_id === bills[0].shop_id) : undefined
    if (pickup && !branch) refuse('请选择自提门店')
    const address = world.addresses.find(({ id, user_id }) => id === num(fields.address_id) && user_id === person.id)
    if (!pickup && !address) refuse('请选择收货地址')
    const collector = typeof fields.consignee === 'string' ? JSON.parse(fields.consignee) as { name?: string, tel?: string } : {}
    if (pickup && !(collector.name && collector.tel)) refuse('请填写提货人和手机号')
    const remarks: unknown[] = typeof fields.remarks === 'string' ? JSON.parse(fields.remarks) : []
    const created = new Date()
    const payment = `P${created.getTime()}${randomInt(100, 1000)}`
    const parts = shares(off, bills)

    const orders = bills.map((bill, at): Order => {
      takeStock(bill, world)
      const order: Order = {
        id: nextId(world.orders),
        sNo: `GM${created.getTime()}${randomInt(100, 1000)}`,
        user_id: person.id,
        shop_id: bill.shop_id,
        status: 0,
        otype: 'GM',
        lines: bill.lines.map(({ goods, sku, num, price }, line) => ({
          id: created.getTime() % 1e9 * 10 + at * 100 + line,
          goods_id: goods.id, sku_id: sku.id, name: goods.name, size: sku.path.join(' '), img: goods.img_arr[0],
          price, num, comments_type: 0, r_status: 1, re_type: 0, r_type: null,
        })),
        freight: bill.freight,
        coupon_money: sum([bill.off, parts[at]]),
        coupon_name: [bill.coupon?.name, coupon?.name].filter(Boolean).join(' '),
        z_price: sum([bill.subtotal, -parts[at]]),
        remark: String(remarks[at] ?? '').slice(0, 200),
        self_lifting: pickup ? 1 : 0,
        branch_id: branch?.id ?? 0,
        extraction_code: '',
        consignee: address && !pickup
          ? { name: address.name, tel: address.tel, address: addressText(address) }
          : { name: String(collector.name), tel: String(collector.tel), address: branch?.address ?? '' },
        delivery_status: 0,
        created,
        payment,
      }
      world.orders.push(order)
      return order
    })
    for (const used of [coupon, ...bills.map(bill => bill.coupon)]) {
      const row = world.received.find(({ id }) => id === used?.received)
      if (row) row.used = true
    }
    const [first] = orders
    return { order_id: first.id, sNo: orders.length > 1 ? payment : first.sNo, total: money(total), title: first.lines[0].name }
  },

  'order/check_status': ({ order_id }, session) => {
    const order = ordersOf(session).find(({ id }) => id === num(order_id)) ?? refuse('订单不存在')
    unpaid(session, order.sNo)
    return {}
  },

  'order/order_details': orderDetails,
  'groupbuy/order_details': orderDetails,
  'bargain/order_details': orderDetails,
  'pthd_groupbuy/order_details': orderDetails,

  'pay/': ({ sNo, total }, session) => {
    const bill = unpaid(session, String(sNo))
    if (money(total) !== money(bill.total)) refuse('订单金额有变动，请刷新后再试')
    const token = newToken()
    session.world.payments.push({ token, user_id: session.person.id, sNo: String(sNo), total: bill.total })
    return { url: `${session.origin}/operator/pay/${token}`, orderInfo: token }
  },

  /** Here success is any code from 1 to 399, and a refusal is 0 with its text in `err`. */
  'pay/wallet_pay': ({ sNo, payment_money, password }, session) => {
    try {
      const { orders, total } = unpaid(session, String(sNo))
      const wallet = walletOf(session)
      if (!matches(password, wallet.pay_password)) refuse('支付密码错误')
      if (money(payment_money) !== money(total)) refuse('订单金额有变动，请刷新后再试')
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
