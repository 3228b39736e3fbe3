import type { VipGrade, VipGrades } from '@contract/membership'
import { computed, ref, watch } from 'vue'
import { useOrderPay } from '@/subjects/orderPay'
import type { PayWay } from '@/subjects/payWays'
import { busy, confirmed, toast } from '@/common/feedback'
import { needsLogin, tell } from '@/common/gate'
import { onward } from '@/common/onward'
import { commit } from '@/common/req/action'
import type { Refused } from '@/common/req/answer'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'
import { newAttempt, useSubmit } from '@/common/submits'
import { vip2 as texts } from '@/language/membership'
import type { useGrades } from './useGrades'

export type PayChannel = 'wechat' | 'alipay' | 'yue'

const OUTSIDE: Record<'wechat' | 'alipay', PayWay> = { wechat: 'wxPay', alipay: 'aliPay' }
const WRONG_PASSWORD = 109
const MEMBER = 111
const DONE = 2000

const toClub = () => openPage('/pagesA/vipClub/vipClub')

/** The chosen membership on its way to who pays for it. Whatever happens on the way, it is paid once. */
export function usePurchase({ flag, answer, chosen, period, load, renews }: ReturnType<typeof useGrades>, close: () => void, choose: () => void) {
  const offered = computed(() => {
    const open = { wechat: answer.value?.payment.app_wechat, alipay: answer.value?.payment.alipay, yue: answer.value?.is_wallet }
    return (Object.keys(open) as PayChannel[]).filter(channel => Number(open[channel]) === 1)
  })
  const tapped = ref<PayChannel>()
  const pay = computed(() => offered.value.find(one => one === tapped.value) ?? offered.value[0])

  /** What is being bought: the same again, after a lost answer, is the same attempt. */
  let purchase: { key: string, attempt: string, grade?: VipGrade } = { key: '', attempt: '' }
  /** The attempt was sent and nobody knows yet what became of it. */
  let unsure = false
  let bought = false

  const order = () => ({ id: chosen.value.id, method: period.value.method, total: period.value.price, flag: flag.value })

  function prepare() {
    const key = JSON.stringify(order())
    if (purchase.key === key) return
    purchase = { key, attempt: newAttempt(), grade: chosen.value }
    stored.set('vip_attempt', purchase.attempt)
    outside.forget()
  }

  function send(type: string, password?: string) {
    const tui_id = flag.value === 1 && stored.get('tui_id') || undefined
    return busy(texts.paying, () => commit('recharge/grade_order', { ...order(), type, tui_id, password, attempt: purchase.attempt }))
  }

  function done() {
    bought = true
    stored.remove('tui_id', 'vip_attempt')
    close()
    return true
  }

  /** Whether an attempt whose answer was lost is paid; nothing while the server cannot be asked. */
  async function arrived() {
    unsure = !await busy('', load)
    if (unsure) toast(texts.unknown, 4000)
    else if (!answer.value?.bought) toast(texts.notArrived, 4000)
    return unsure ? undefined : answer.value?.bought === 1
  }

  /** Says why, and whether another try can help: whose login has ended is led to another one, a member to the member centre. */
  function refused(answer: Refused & { msg?: string }) {
    const member = answer.code === MEMBER
    if (needsLogin(answer)) tell(answer)
    else toast(answer.msg || answer.message, member ? DONE : 1000)
    if (member) {
      close()
      onward()(toClub, DONE)
    }
    return !member && !needsLogin(answer)
  }

  const outside = useOrderPay({
    async _getPayOrderInfo(type) {
      const placed = await send(type)
      if (placed.ok) return { ...placed.data, order_id: 0, order_list: JSON.stringify(placed.data.order_list) }
      if (refused(placed)) void load()
      return undefined
    },
    _closed() {
      purchase.key = ''
      void load()
    },
    _paid() {
      done()
      toClub()
    },
    _pay_fail() {
      toast(texts.Tips[4], 1000)
      close()
    },
  })

  /** A page was closed before it heard that its purchase is paid. */
  function boughtBefore({ data, grade_id }: VipGrades) {
    stored.remove('vip_attempt')
    toast(texts.arrived, 4000)
    const own = data.find(({ id }) => id === grade_id)
    if (own) renews(own)
  }

  watch(answer, (now) => {
    const { app_wechat = 0, alipay: aliPay = 0 } = now?.payment ?? {}
    outside.show_pay_way({ payment: { wallet_pay: 0, app_wechat, aliPay, baidu_pay: 0 }, user_money: 0 })
    if (now?.bought && !purchase.attempt) boughtBefore(now)
  })

  const pay_display = ref(false)

  const { submit: success, pending, again } = useSubmit(async (password: string) => {
    let paid = await send('wallet_pay', password)
    // it may have arrived all the same: the same attempt again says so
    if (paid.lost) paid = await send('wallet_pay', password)
    if (!paid.ok && !paid.lost) {
      const open = refused(paid)
      if (paid.code === WRONG_PASSWORD) {
        pay_display.value = true
      }
      else if (open) {
        // it may have another price by now, or can be paid in another way
        void load()
        choose()
      }
      return false
    }
    if (!paid.ok && !await arrived()) return false
    toast(texts.Tips[5], DONE)
    return done()
  }, toClub, DONE)

  async function getOrder() {
    const go = onward()
    if (unsure) {
      if (!await arrived()) return
      toast(texts.arrived, DONE)
      done()
      return go(toClub, DONE)
    }
    prepare()
    if (pay.value !== 'yue') {
      if (pay.value) outside.chooseWay(OUTSIDE[pay.value])
      return outside.order_pay()
    }
    close()
    if (answer.value?.is_password === 1) pay_display.value = true
    else if (await confirmed(texts.Tips[2], { yes: texts.settings, no: texts.cancel })) go(() => openPage('/pagesB/setUp/payment'))
  }

  /** The page is seen again: who has bought something here can buy more. */
  function ready() {
    pay_display.value = false
    if (!bought) return
    bought = false
    if (purchase.grade) renews(purchase.grade)
    purchase = { key: '', attempt: '' }
    again()
    outside.forget()
  }

  return { offered, pay, tapped, pay_display, pending, success, getOrder, ready }
}
