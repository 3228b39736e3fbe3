import type { OrderToPay, PaymentWays, PayResult } from '@contract/checkout'
import type { Code } from '@contract/envelope'
import { computed, reactive } from 'vue'
import { busy, confirmed, toast } from '@/common/feedback'
import { needsLogin, tell } from '@/common/gate'
import { onward } from '@/common/onward'
import { act, commit } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { asSent } from '@/common/req/attempts'
import { MALL_HOME, openPage, replacePage } from '@/common/routes'
import { stored } from '@/common/storage'
import { store } from '@/common/store'
import { useSubmit } from '@/common/submits'
import { costly, useCostly } from '@/common/unsaved'
import { order_pay as texts, showModal } from '@/language/checkout'
import { groupOrder } from '@/language/group'
import { order as orders } from '@/language/orders'
import { dorvapay, type Channel, type PaymentEnd } from '@/platform/payment'
import { wasPaid } from '@/rules/checkout'
import { money, sum } from '@/rules/money'
import { broughtStanding } from './broughtStanding'
import { orderStanding, type Standing } from './orderStanding'
import { usePayWays, type PayWay } from './payWays'
import { useTill } from './till'
import { useWalletPassword } from './walletPassword'

/** The order lists that hold what was not paid, by the order's kind. */
const UNPAID: Record<string, string> = {
  pt: '/pagesA/group/groupOrder?status=1',
  PP: '/pagesA/group/groupOrder?status=1&a_type=1',
}

/** Where a paid order leads, by its kind: whoever has a place in a group invites friends to it. */
const RESULTS: Record<string, (sNo: string) => void> = {
  pt: sNo => replacePage('/pagesA/group/group_end', { sNo }),
  PP: sNo => replacePage('/pagesA/group/group_end', { sNo, a_type: 1 }),
  MS: () => replacePage('/pagesB/seckill/payResult'),
  PM: () => replacePage('/pagesB/seckill/payResult'),
}

const WITHOUT_MONEY = { type: 'wallet_pay', channel: undefined } as const

/** Where the pages that pay differ. */
export interface PaySteps {
  /** Waits for what the page still asks the server; whether it is what the shopper has tapped on. */
  _settled?: () => Promise<boolean>
  /** Creates the order, which may record how it is going to be paid; says itself why there is none. */
  _getPayOrderInfo?: (pay_type: keyof PaymentWays) => Promise<OrderToPay | undefined>
  /** It costs no money: what was created is complete. */
  _free?: () => boolean
  /** The ways to pay that the page offers, out of those that are open. */
  _ways?: (open: PaymentWays) => PaymentWays
  /** What the wallet gives beside a channel outside. */
  _part?: () => number
  /** The wallet's payment. */
  _wallet_pay?: (password: string) => Promise<Pick<Answer<unknown>, 'code' | 'message' | 'lost'> & { err?: string }>
  /** Where it is listed, when its kind does not say it. */
  _listed?: () => string
  /** Where a paid order leads, when its kind does not say it. */
  _paid?: () => void
  /** The order was closed before it was paid, or is `refused` for now: the page can place another one. */
  _closed?: (refused?: boolean) => void
  /** It costs something else by now. */
  _changed?: () => void
  /** Whether it goes elsewhere than the page has shown until now. */
  _moved?: (address_xq?: string) => boolean
  /** Whether its payment has come, by what that brings, where no list of orders holds what was to be paid. Nothing while it is not known. */
  _brought?: () => Promise<boolean | undefined>
  /** Takes over from a payment that failed, where no list of unpaid orders holds what was to be paid. */
  _pay_fail?: () => void
}

/** The road from the submit button of an order to its payment, the same for every page that sells something. */
export function useOrderPay(steps: PaySteps = {}) {
  const order = reactive({
    total: '' as Code,
    sNo: '',
    order_id: 0,
    payTitle: '',
    /** Numbers of all that is paid with it. */
    orders: undefined as string[] | undefined,
    order_list: undefined as unknown,
    /** Kind of the order, as its list names it. */
    ordertype: '',
    self_lifting: 0 as Code,
  })
  const { flags, user_money, poor, show_pay_way, keepBalance, chooseWay: choose, _checkSelectPayWay } = usePayWays(() => order.total, () => !!steps._part?.(), steps._ways)
  const { isOpen, announce } = useTill()
  /** The sheet in which it was about to be paid was closed. */
  let cancelled = false
  const cancel = () => void (cancelled = true)
  /** Whoever was told of this one that nobody knows whether it is paid decides: the next tap goes on with it. */
  let doubted = ''

  /** What the password is asked for. */
  const from_wallet = computed(() => {
    const part = steps._part?.()
    return part ? money(part) : String(order.total)
  })
  const { pay_display, askPassword, check_pay_password, wallet_pay_cancel } = useWalletPassword()

  function _wallet_pay(password: string) {
    const { order_id, sNo, total } = order
    return commit('pay/wallet_pay', { m: 'wallet_pay', type: 'wallet_pay', order_id, sNo, parameter: 'order', payment_money: total, password })
  }

  async function _orderUseWalletPay() {
    const password = !cancelled && await askPassword()
    if (!password) return false
    const answer = await busy(texts.Tips[1], () => (steps._wallet_pay ?? _wallet_pay)(password), false)
    if (wasPaid(answer.code)) return true
    const paid = !!answer.lost && await arrived()
    if (paid === false && await renew()) {
      // emptied elsewhere: what helps then depends on the ways that are open
      if (poor.value && isOpen()) await _checkSelectPayWay()
      // nothing is left to pay where no server told how it stands
      else announce(() => toast(answer.lost && order.sNo ? texts.notPaid : answer.err || answer.message))
    }
    return !!paid
  }

  async function _check_order_status(): Promise<Answer<Standing>> {
    const answer = await (steps._brought ? broughtStanding(order.sNo, steps._brought) : orderStanding(order))
    if (answer.ok) keepBalance(answer.data.user_money)
    return answer
  }

  /** Not every server tells how something stands that no list of orders holds: then what it says to the payment counts. */
  const isUntold = ({ data }: Answer<Standing>) => !!data?.untold

  /** Whether nobody can pay it, which its shop or its record says: another refusal says nothing of the order. */
  function isClosed({ message, data }: Answer<Standing>) {
    if (!data?.over) return false
    announce(() => toast(message))
    steps._closed?.(data.over === 'refused')
    return true
  }

  /** Whether it still costs what is shown: the shop may have changed the price. The next tap pays the new one. */
  function isSame(total: Code = order.total) {
    const same = money(total) === money(order.total)
    if (!same) {
      order.total = total
      steps._changed?.()
    }
    return same
  }

  /** After a refusal, which the price or a login that ended can be the reason of: whether the order is still there to be paid. */
  async function renew() {
    const answer = await _check_order_status()
    if (isUntold(answer)) {
      forget()
      steps._closed?.()
      return true
    }
    if (isClosed(answer)) return false
    if (needsLogin(answer)) {
      tell(answer)
      return false
    }
    if (answer.ok && !answer.data.paid) {
      if (answer.data.total === undefined) steps._changed?.()
      else isSame(answer.data.total)
    }
    return true
  }

  /**
   * Whether the money has come, which only the server knows: a payment can be left, and its answer lost, after it went through.
   * As long as that is not clear the shopper is told so and can ask again; nothing, when they leave it at that.
   * `end`: what the channel says, which counts where the server does not know better.
   */
  async function arrived(end?: PaymentEnd): Promise<boolean | undefined> {
    const pending = end === 'pending'
    // who has given it up themselves, or was told that it failed, needs no warning
    const check = end && !pending ? _check_order_status : () => asSent(_check_order_status())
    const answer = await busy(texts.checking, check, false)
    const paid = answer.ok ? answer.data.paid ?? (end && false) : undefined
    if (paid || paid === false && !pending) return paid
    if (isUntold(answer) && !pending) return false
    // whoever has gone elsewhere meanwhile has already decided
    if (!isOpen() || isClosed(answer)) return undefined
    const { hint, payUnknown, again, later } = showModal
    return await confirmed(payUnknown, { title: hint, yes: again, no: later }) ? arrived(end) : undefined
  }

  async function _notUserWalletPay({ type, channel }: { type: string, channel: Channel }) {
    const { sNo, payTitle: title, order_list } = order
    const balance = steps._part?.() || undefined
    const password = balance && await askPassword()
    if (balance && !password) return false
    const total = balance ? money(sum([order.total, -balance])) : order.total
    const payment = await busy(texts.Tips[1], () => act('pay/', { total, sNo, title, type, code: 'app', store_type: 2, order_list, balance, password: password || undefined }), false)
    // nothing is paid yet, and nobody pays on another page what they have left
    if (!isOpen() || cancelled) return false
    if (!payment.ok) {
      if (await renew()) tell(payment)
      return false
    }
    const go = onward()
    const end = await dorvapay.app_pay(channel, payment.data)
    const paid = end === 'paid' || await arrived(end)
    if (paid !== false || !isOpen()) return !!paid
    // who has thought better of it can choose another way
    if (end === 'cancelled') toast(texts.cancelled)
    else await _pay_fail(go)
    return false
  }

  async function _pay_fail(go: ReturnType<typeof onward>) {
    if (steps._pay_fail) return go(steps._pay_fail)
    const { hint, payFail, confirm, cancel } = showModal
    const see = await confirmed(payFail, { title: hint, yes: confirm, no: cancel })
    go(() => {
      if (!see) return openPage(MALL_HOME)
      store.status = 1
      replacePage(UNPAID[order.ordertype] ?? '/pages/order/myOrder?status=1')
    })
  }

  /** It waits for its payment from now on. */
  const keepOrder = ({ title, orders, ...created }: OrderToPay) => void Object.assign(order, created, { payTitle: title, orders })

  /** Whether there is an order that waits for its payment, or that was paid without this page hearing of it. */
  async function ready(pay_type: keyof PaymentWays): Promise<'open' | 'paid' | undefined> {
    if (!order.sNo) {
      const created = await steps._getPayOrderInfo?.(pay_type)
      if (!created) return undefined
      keepOrder(created)
      return 'open'
    }
    const answer = await busy(texts.checking, _check_order_status, false)
    if (answer.ok) {
      if (answer.data.paid) return 'paid'
      const moved = steps._moved?.(answer.data.address_xq) && texts.newAddress
      const repriced = !isSame(answer.data.total) && texts.newPrice + money(order.total)
      if (!moved && !repriced) return 'open'
      toast([moved, repriced].filter(Boolean).join('\n'))
      return undefined
    }
    if (isUntold(answer) || steps._brought && !answer.lost && doubted === order.sNo) return 'open'
    if (isClosed(answer)) return undefined
    // who was only offline has not been warned
    if (!answer.lost) doubted = order.sNo
    tell(answer)
    return undefined
  }

  function seen() {
    store.cart_ordered = ''
    announce(() => toast(texts.Tips[2], 1000))
    return true
  }

  function showResult() {
    const { order_id, total, sNo, self_lifting, ordertype } = order
    const result: PayResult = { order_id, total, sNo, self_lifting }
    stored.set('payRes', JSON.stringify(result))
    const toResult = RESULTS[ordertype]
    if (steps._paid) steps._paid()
    else if (toResult) toResult(sNo)
    else replacePage('/pages/pay/payResult')
  }

  const { submit: order_pay, pending: fastTap, sent, again } = useSubmit(async (known?: unknown) => {
    if (known === true) return seen()
    cancelled = false
    if (steps._settled && !await steps._settled()) return false
    const free = steps._free?.()
    const chosen = free ? WITHOUT_MONEY : await _checkSelectPayWay()
    if (!chosen) return false
    const { type, channel } = chosen
    const found = await ready(type)
    if (!found) return false
    const paid = free || found === 'paid' || await (channel ? _notUserWalletPay({ type, channel }) : _orderUseWalletPay())
    return paid && seen()
  }, showResult, 1000)

  useCostly(() => {
    // what no list of orders holds costs nothing before it is paid
    if (!fastTap.value || steps._brought && !order.sNo) return undefined
    const place = steps._listed?.() ?? (order.ordertype in UNPAID ? groupOrder.title : orders.myorder.title)
    return { what: order.sNo ? costly.payment : costly.order, place }
  })

  /** Whoever pays has chosen already. */
  function chooseWay(way: PayWay) {
    if (!fastTap.value) choose(way)
  }

  /** Something else is being bought now. */
  function forget() {
    Object.assign(order, { sNo: '', order_id: 0 })
    again()
  }

  return { order, flags, user_money, from_wallet, pay_display, fastTap, sent, show_pay_way, chooseWay, check_pay_password, wallet_pay_cancel, order_pay, cancel, keepOrder, forget, announce }
}
