import type { PaymentWays, PayState } from '@contract/checkout'
import type { Code } from '@contract/orders'
import { computed, ref } from 'vue'
import type { Channel } from '@/platform/payment'
import { decimal } from '@/rules/money'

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

/** The ways to pay that are open to a shopper, and the chosen one. */
export function usePayWays(total: () => Code) {
  const state = ref<PayState>()
  const chosen = ref<PayWay>()

  const user_money = computed(() => Number(decimal(state.value?.user_money)))
  const poor = computed(() => decimal(total()).gt(user_money.value))
  const noPassword = computed(() => Number(state.value?.password_status) === 0)
  const offered = computed(() => (Object.keys(WAYS) as PayWay[]).filter(way => Number(state.value?.payment[WAYS[way].type]) === 1))
  const walletOnly = computed(() => offered.value.join() === 'wallet')
  /** Until the shopper chooses: the wallet while it holds enough. */
  const key = computed(() => offered.value.find(one => one === chosen.value)
    ?? offered.value.find(one => one !== 'wallet' || !poor.value)
    ?? offered.value[0])
  const way = computed(() => key.value && WAYS[key.value])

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

  function chooseWay(tapped: PayWay) {
    chosen.value = tapped
  }

  return { way, poor, noPassword, walletOnly, flags, show_pay_way, chooseWay }
}
