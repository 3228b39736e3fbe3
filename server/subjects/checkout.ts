/*
 * Takes an order from its settlement to its payment. Settling and placing are handed to the
 * ordering rules together with a function that finds a flash offer, so both judge the offer alike.
 * Payment then goes one of two ways: wholly from the wallet, or through a payment recorded under a
 * token, with part of it from the wallet if the order allows. Both ways first ask unpaid for what
 * is still owed.
 */
import type { CheckoutActions } from '../../contract/checkout'
import { money, sum } from '../../src/rules/money'
import { ORDERS } from '../../src/rules/orders'
import { num, Refusal, refuse, type Answerer, type Answers } from '../answers'
import { flashOffer } from '../rules/flashSales'
import { payState, place, settlement } from '../rules/ordering'
import { kindOf } from '../rules/orderKinds'
import { ordersOf, whereTo } from '../rules/orders'
import { openWallet, payable, payFromWallet, unpaid } from '../rules/payables'
import { newToken } from '../secrets'

/**
 * Shared by four kinds of order; kindOf(otype) brings in what differs. An order is closed when it
 * is no longer unpaid and was never paid, and a reason to refuse it is sought just while it can
 * still be paid.
 */
const orderDetails: Answerer<CheckoutActions['order/order_details']> = ({ order_id }, session) => {
  const order = ordersOf(session).find(({ id }) => id === num(order_id)) ?? refuse('订单不存在')
  const { id, sNo, z_price, self_lifting, lines, otype, status, paid } = order
  const { walletOnly, refuses } = kindOf(otype)
  return {
    id, sNo, z_price: money(z_price), self_lifting, list: lines.map(({ name }) => ({ p_name: name })), closed: status !== ORDERS.unpaid && !paid,
    refused: status === ORDERS.unpaid ? refuses?.(order, session.world) : '',
    address_xq: self_lifting ? undefined : whereTo(order),
    ...payState(session, walletOnly),
  }
}

export const checkout: Answers<CheckoutActions> = {
  'order/settlement': (choices, session) => settlement(session, choices, () => flashOffer(session, choices.product, choices.type)),
  'order/place': (fields, session) => place(session, fields, () => flashOffer(session, fields.product, fields.type)),

  'order/check_status': ({ sNo }, session) => {
    const { state, total } = payable(session.world, session.person.id, sNo)
    return { paid: state === 'paid', total: money(total), user_money: payState(session).user_money }
  },

  'order/order_details': orderDetails,
  'groupbuy/order_details': orderDetails,
  'bargain/order_details': orderDetails,
  'pthd_groupbuy/order_details': orderDetails,

  'pay/': ({ sNo, total: amount, type, title, balance: part, password }, session) => {
    const { world, person, origin } = session
    const balance = num(part)
    // The sum of both parts is handed over, so 70 from outside and 30 from the wallet are
    // presented as 100.
    const { total, walletOnly, split } = unpaid(world, person.id, sNo, sum([amount, balance]))
    if (walletOnly) refuse('请使用余额支付')
    if (balance) {
      // A split needs an order that allows it and a part above 0 and below the total; for a total
      // of 100, a balance of 100 is refused here.
      if (!split || balance < 0 || balance >= total) refuse('请选择其他支付方式')
      // This comes before the payment is recorded, so if it throws no payment is left behind.
      openWallet(session, balance, password)
    }
    const token = newToken()
    // The row keeps the whole total and the wallet's part. The address given out ends in its
    // token, which leads back to this row.
    world.payments.push({ token, type: String(type), title: String(title), user_id: person.id, sNo: String(sNo), total, balance })
    const url = `${origin}/operator/pay/${token}`
    return type === 'app_wechat' ? { url, appid: 'wx', partnerid: '1', prepayid: token, package: 'Sign=WXPay', noncestr: token, timestamp: 1, sign: token } : { url, orderInfo: token }
  },

  /** Here success is any code from 1 to 399, and a refusal is 0 with its text in `err`. */
  'pay/wallet_pay': ({ sNo, payment_money, password }, session) => {
    try {
      payFromWallet(session, unpaid(session.world, session.person.id, sNo, payment_money), password)
      return {}
    }
    catch (error) {
      // A Refusal alone is reshaped. Any other error goes on as it is, so a failure in the program
      // does not look like a refused payment.
      if (error instanceof Refusal) throw new Refusal(error.message, 0, { err: error.message })
      throw error
    }
  },
}
