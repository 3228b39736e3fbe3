import type { PaymentWays, PayState } from '@contract/checkout'
import type { Code } from '@contract/envelope'
import { computed, ref } from 'vue'
import { confirmed, toast } from '@/common/feedback'
import { onward } from '@/common/onward'
import { openPage } from '@/common/routes'
import { order_pay as texts, showModal } from '@/language/checkout'
import type { Channel } from '@/platform/payment'
import { codeOf } from '@/rules/codes'
import { decimal } from '@/rules/money'

export type PayWay = 'wallet' | 'wxPay' | 'aliPay' | 'baiduPay'

const PAY_PASSWORD = '/pagesB/setUp/payment'
const TOP_UP = '/pagesB/myWallet/recharge'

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

/** Each way by the names that servers have for it; outside the wallet also by the platform's. */
const WAYS: Record<PayWay, { types: (keyof PaymentWays)[], channel?: Channel }> = {
  wallet: { types: ['wallet_pay'] },
  wxPay: { types: ['app_wechat'], channel: 'wxpay' },
  aliPay: { types: ['aliPay', 'alipay'], channel: 'alipay' },
  baiduPay: { types: ['baidu_pay'], channel: 'baidu' },
}

/** The ways to pay that are open to a shopper, as far as the page offers them, and the chosen one; `part`: the wallet gives something beside it. */
export function usePayWays(total: () => Code, part: () => boolean, offers = (open: PaymentWays) => open) {
  const state = ref<PayState>()
  const chosen = ref<PayWay>()

  const user_money = computed(() => Number(decimal(state.value?.user_money)))
  const poor = computed(() => decimal(total()).gt(user_money.value))
  const noPassword = computed(() => codeOf(state.value?.password_status) === 0)
  const ways = computed(() => state.value && offers(state.value.payment))
  /** By the name that this server opens it with. */
  const typeOf = (way: PayWay) => WAYS[way].types.find(type => Number(ways.value?.[type]) === 1)
  const offered = computed(() => (Object.keys(WAYS) as PayWay[]).filter(typeOf))
  const walletOnly = computed(() => offered.value.join() === 'wallet')
  /** Until the shopper chooses: the wallet while it holds enough. */
  const key = computed(() => offered.value.find(one => one === chosen.value)
    ?? offered.value.find(one => one !== 'wallet' || !poor.value)
    ?? offered.value[0])
  const way = computed(() => {
    const type = key.value && typeOf(key.value)
    return type && { type, channel: WAYS[key.value!].channel }
  })

  const flags = computed<PayChannelFlags>(() => ({
    open_wallet: offered.value.includes('wallet'),
    open_wxpay: offered.value.includes('wxPay'),
    open_alipay: offered.value.includes('aliPay'),
    open_baidu: offered.value.includes('baiduPay'),
    user_money: user_money.value,
    useWallet: key.value === 'wallet',
    wxPayStatue: key.value === 'wxPay',
    aliPayStatue: key.value === 'aliPay',
    baidupayStatue: key.value === 'baiduPay',
  }))

  function show_pay_way(loaded: PayState) {
    state.value = loaded
  }

  /** The wallet may have been used elsewhere. */
  function keepBalance(held = state.value?.user_money) {
    if (state.value && held !== undefined) state.value = { ...state.value, user_money: held }
  }

  function chooseWay(tapped: PayWay) {
    chosen.value = tapped
  }

  /** What the wallet lacks, and where it gets that. */
  async function lacks(text: string, route: string) {
    const { hint, confirm, cancel } = showModal
    const go = onward()
    if (await confirmed(text, { title: hint, yes: confirm, no: cancel })) go(() => openPage(route))
  }

  /** The chosen way, when it can pay at all; the shopper hears why it cannot. */
  async function _checkSelectPayWay() {
    // what the wallet gives beside it needs the password, too
    if (way.value?.channel && !(noPassword.value && part())) return way.value
    if (!way.value) {
      toast(texts.noWay)
    }
    else if (noPassword.value) {
      await lacks(showModal.mima, PAY_PASSWORD)
    }
    else if (poor.value && walletOnly.value) {
      await lacks(showModal.topUp, TOP_UP)
    }
    else if (poor.value) {
      toast(texts.poor)
    }
    else {
      return way.value
    }
    return undefined
  }

  return { flags, user_money, poor, show_pay_way, keepBalance, chooseWay, _checkSelectPayWay }
}
