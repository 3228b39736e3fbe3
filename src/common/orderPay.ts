import type { OrderToPay, PayResult, PaymentWays, PayState } from '@contract/checkout'
import type { Code } from '@contract/orders'
import { computed, onScopeDispose, reactive, ref } from 'vue'
import { order_pay as texts, showModal } from '@/language/checkout'
import { dorvapay, type Channel } from '@/platform/payment'
import { wasPaid } from '@/rules/checkout'
import { decimal } from '@/rules/money'
import { busy, confirmed, toast } from './feedback'
import { tell } from './gate'
import type { Answer } from './req/answer'
import { act } from './req/action'
import { MALL_HOME, openPage, replacePage } from './routes'
import { stored } from './storage'
import { store } from './store'
import { useSubmit } from './submits'
import { useTimers } from './timers'

export type PayWay = 'wallet' | 'wxPay' | 'aliPay' | 'baiduPay'

/** What `choosePay` shows. */
export interface PayChannelFlags {
  open_wallet: boolean
  open_wxpay: boolean
  open_alipay: boolean
  open_baidu: boolean
  user_money: number
  useWallet: boolean
  wxPayStatue: boolean
  aliPayStatue: boolean
  baidupayStatue: boolean
}

/** Each way by the server's name for it; outside the wallet also by the platform's. */
const WAYS: Record<PayWay, { type: keyof PaymentWays, channel?: Channel }> = {
  wallet: { type: 'wallet_pay' },
  wxPay: { type: 'app_wechat', channel: 'wxpay' },
  aliPay: { type: 'aliPay', channel: 'alipay' },
  baiduPay: { type: 'baidu_pay', channel: 'baidu' },
}

const PAY_PASSWORD = '/pagesB/setUp/payment'

/** The order lists that hold what was not paid, by the order's kind. */
const UNPAID: Record<string, string> = {
  pt: '/pagesA/group/groupOrder?status=1',
  PP: '/pagesA/group/groupOrder?status=1&a_type=1',
}

/** Where the pages that pay differ. */
export interface PaySteps {
  /** Creates the order, which may record how it is going to be paid; says itself why there is none. */
  _getPayOrderInfo?: (pay_type: keyof PaymentWays) => Promise<OrderToPay | undefined>
  /** The wallet's payment. */
  _wallet_pay?: (password: string) => Promise<Pick<Answer<unknown>, 'code' | 'message'> & { err?: string }>
  /** Where a paid order leads. */
  _paid?: () => void
}

/** The road from the submit button of an order to its payment, the same for every page that sells something. */
export function useOrderPay(steps: PaySteps = {}) {
  const order = reactive({
    total: '' as Code,
    sNo: '',
    order_id: 0,
    payTitle: '',
    /** Kind of the order, as its list names it. */
    ordertype: '',
    self_lifting: 0 as Code,
  })
  const state = ref<PayState>()
  const chosen = ref<PayWay>()
  const { after } = useTimers()
  /** Whoever goes back in the middle of a payment has already decided where to go. */
  let left = false
  onScopeDispose(() => left = true)

  const user_money = computed(() => Number(decimal(state.value?.user_money)))
  const poor = computed(() => decimal(order.total).gt(user_money.value))
  const offered = computed(() => (Object.keys(WAYS) as PayWay[]).filter(way => Number(state.value?.payment[WAYS[way].type]) === 1))
  /** Until the shopper chooses: the wallet while it holds enough. */
  const way = computed(() => offered.value.find(one => one === chosen.value)
    ?? offered.value.find(one => one !== 'wallet' || !poor.value)
    ?? offered.value[0])

  const flags = computed<PayChannelFlags>(() => ({
    open_wallet: offered.value.includes('wallet'),
    open_wxpay: offered.value.includes('wxPay'),
    open_alipay: offered.value.includes('aliPay'),
    open_baidu: offered.value.includes('baiduPay'),
    user_money: user_money.value,
    useWallet: way.value === 'wallet',
    wxPayStatue: way.value === 'wxPay',
    aliPayStatue: way.value === 'aliPay',
    baidupayStatue: way.value === 'baiduPay',
  }))

  function show_pay_way(loaded: PayState) {
    state.value = loaded
  }

  function chooseWay(tapped: PayWay) {
    chosen.value = tapped
  }

  /** Whether the chosen way can pay at all. */
  async function _checkSelectPayWay() {
    if (!way.value) {
      toast(texts.noWay)
      return false
    }
    if (way.value !== 'wallet') return true
    if (Number(state.value?.password_status) === 0) {
      const { hint, mima, confirm, cancel } = showModal
      if (await confirmed(mima, { title: hint, yes: confirm, no: cancel })) openPage(PAY_PASSWORD)
      return false
    }
    if (poor.value) toast(texts.poor)
    return !poor.value
  }

  const pay_display = ref(false)
  let answerPassword: (password?: string) => void

  function askPassword() {
    pay_display.value = true
    return new Promise<string | undefined>(resolve => answerPassword = resolve)
  }

  function check_pay_password(password: string) {
    pay_display.value = false
    answerPassword(password)
  }

  function wallet_pay_cancel() {
    pay_display.value = false
    answerPassword()
  }

  function _wallet_pay(password: string) {
    const { order_id, sNo, total } = order
    return act('pay/wallet_pay', { m: 'wallet_pay', type: 'wallet_pay', order_id, sNo, parameter: 'order', payment_money: total, password })
  }

  async function _orderUseWalletPay() {
    const password = await askPassword()
    if (!password) return false
    const answer = await busy(texts.Tips[1], () => (steps._wallet_pay ?? _wallet_pay)(password))
    if (wasPaid(answer.code)) return true
    toast(answer.err || answer.message)
    return false
  }

  const _check_order_status = () => act('order/check_status', { sNo: order.sNo })

  async function _notUserWalletPay({ type, channel }: { type: string, channel: Channel }) {
    const { total, sNo, payTitle: title } = order
    const payment = await busy(texts.Tips[1], () => act('pay/', { total, sNo, title, type, code: 'app', store_type: 2 }))
    if (payment.code !== 200) {
      tell(payment)
      return false
    }
    // the platform can be left after the payment went through: the server knows
    const paid = await dorvapay.app_pay(channel, payment.data) || (await _check_order_status()).data?.paid
    if (!paid && !left) await _pay_fail()
    return !!paid
  }

  async function _pay_fail() {
    const { hint, payFail, confirm, cancel } = showModal
    if (!await confirmed(payFail, { title: hint, yes: confirm, no: cancel })) return openPage(MALL_HOME)
    store.status = 1
    replacePage(UNPAID[order.ordertype] ?? '/pages/order/myOrder?status=1')
  }

  /** Whether there is an order that waits for its payment, or that was paid without this page hearing of it. */
  async function ready(pay_type: keyof PaymentWays): Promise<'open' | 'paid' | undefined> {
    if (!order.sNo) {
      const created = await steps._getPayOrderInfo?.(pay_type)
      if (!created) return undefined
      const { title, ...rest } = created
      Object.assign(order, rest, { payTitle: title })
      return 'open'
    }
    const answer = await busy(texts.Tips[0], _check_order_status)
    if (answer.code === 200) return answer.data.paid ? 'paid' : 'open'
    tell(answer)
    return undefined
  }

  function arrive() {
    const { order_id, total, sNo, self_lifting } = order
    const result: PayResult = { order_id, total, sNo, self_lifting }
    stored.set('payRes', JSON.stringify(result))
    toast(texts.Tips[2], 1000)
    after(1000, steps._paid ?? (() => replacePage('/pages/pay/payResult')))
    return true
  }

  const { submit: order_pay, pending: fastTap } = useSubmit(async () => {
    if (!await _checkSelectPayWay()) return false
    const { type, channel } = WAYS[way.value!]
    const found = await ready(type)
    if (!found) return false
    const paid = found === 'paid' || await (channel ? _notUserWalletPay({ type, channel }) : _orderUseWalletPay())
    return paid && arrive()
  })

  return { order, flags, pay_display, fastTap, show_pay_way, chooseWay, check_pay_password, wallet_pay_cancel, order_pay }
}
