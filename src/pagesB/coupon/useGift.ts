import { computed, ref } from 'vue'
import { useConfirmation } from '@/subjects/confirmation'
import { act, commit } from '@/common/req/action'
import { stored } from '@/common/storage'
import { begunHere } from '@/platform/history'
import { isFree } from '@/rules/checkout'
import { cutMoney, money, sum } from '@/rules/money'

/** A member's gift on its way to its order: the wallet pays all, a part or nothing, and a channel outside the rest. */
export function useGift() {
  const { begun: gift } = begunHere('gift', { order_list: stored.get('order_list'), level: stored.get('level') })
  const useWallte = ref(false)
  const value = ref('')

  const page = useConfirmation({
    settle: choices => act('coupon/gift', { ...choices, ...gift }),
    place: order => commit('coupon/gift_order', { ...order, ...gift }),
    // the wallet is a way of its own once it covers all, and never beside the others
    _ways: open => isFree(needpay.value) ? { wallet_pay: 1, app_wechat: 0, aliPay: 0, baidu_pay: 0 } : { ...open, wallet_pay: 0 },
    _part: () => part.value,
  })

  const price2 = computed(() => page.pay.order.total)
  const user_money = computed(() => page.pay.user_money.value)
  /** No more than the wallet holds, or the order costs. */
  const most = computed(() => Math.min(user_money.value, Number(price2.value)))
  const part = computed(() => useWallte.value ? Math.min(Number(cutMoney(value.value)), most.value) : 0)
  const needpay = computed(() => money(sum([price2.value, -part.value])))

  function switchChange() {
    if (page.pay.fastTap.value) return
    useWallte.value = !useWallte.value
    value.value = money(most.value)
  }

  function replaceInput() {
    if (value.value) value.value = money(Math.min(Number(cutMoney(value.value)), most.value))
  }

  return { page, price2, user_money, useWallte, value, needpay, switchChange, replaceInput }
}
