import type { VipGrade } from '@contract/membership'
import { computed, ref, watch } from 'vue'
import { useOrderPay } from '@/subjects/orderPay'
import type { PayWay } from '@/subjects/payWays'
import { busy, confirmed, toast } from '@/common/feedback'
import { needsLogin, tell } from '@/common/gate'
import { onward } from '@/common/onward'
import { act, commit } from '@/common/req/action'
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

/** The shopper's membership as it stands: whatever is bought changes it. Nothing while that is not known. */
async function standing() {
  const answer = await act('recharge/member', {})
  return answer.ok ? answer.data.userVipMsg.map(({ grade, grade_end }) => `${grade} ${grade_end}`).join() : undefined
}

/** The chosen membership on its way to who pays for it. Each tap sends it once; where no answer comes, the membership says whether it is paid. */
export function usePurchase({ flag, answer, chosen, period, load, renews }: ReturnType<typeof useGrades>, close: () => void, choose: () => void) {
  const offered = computed(() => {
    const open = { wechat: answer.value?.payment.app_wechat, alipay: answer.value?.payment.alipay, yue: answer.value?.is_wallet }
    return (Object.keys(open) as PayChannel[]).filter(channel => Number(open[channel]) === 1)
  })
  const tapped = ref<PayChannel>()
  const pay = computed(() => offered.value.find(one => one === tapped.value) ?? offered.value[0])

  /** What is being bought: the same again, after a lost answer, is the same attempt. */
  let purchase: { key: string, attempt: string, grade?: VipGrade } = { key: '', attempt: '' }
  /** How the membership stood before. */
  let before: ReturnType<typeof standing> | undefined
  /** It was sent without an answer, and nobody could look yet what became of it. */
  let unsure = false
  let bought = false

  const order = () => ({ id: chosen.value.id, method: period.value.method, total: period.value.price, flag: flag.value })

  function prepare() {
    const key = JSON.stringify(order())
    if (purchase.key === key) return
    purchase = { key, attempt: newAttempt(), grade: chosen.value }
    outside.forget()
  }

  function send(type: string, password?: string) {
    const tui_id = flag.value === 1 && stored.get('tui_id') || undefined
    return busy(texts.paying, () => commit('recharge/grade_order', { ...order(), type, tui_id, password, attempt: purchase.attempt }))
  }

  function done() {
    bought = true
    stored.remove('tui_id')
    close()
    return true
  }

  /** Whether it is paid, though no answer came. */
  async function arrived() {
    const [then, now] = await busy('', () => Promise.all([before, standing()]))
    unsure = now === undefined
    const paid = !unsure && then !== undefined && then !== now
    if (!paid) toast(unsure || then === undefined ? texts.unknown : texts.notArrived, 4000)
    return paid
  }

  /** Says why, and whether another try can help: whose login has ended is led to another one, a member to the member centre. */
  function refused(answer: Refused & { msg?: string }) {
    const member = answer.code === MEMBER
    if (needsLogin(answer)) tell(answer)
    else toast(answer.msg || answer.message || texts.Tips[4], member ? DONE : 1000)
    if (member) {
      close()
      onward()(toClub, DONE)
    }
    return !member && !needsLogin(answer)
  }

  const outside = useOrderPay({
    async _getPayOrderInfo(type) {
      const placed = await send(type)
      if (placed.data) return { ...placed.data, order_id: 0, order_list: JSON.stringify(placed.data.order_list) }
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

  watch(answer, (now) => {
    const { app_wechat = 0, alipay: aliPay = 0 } = now?.payment ?? {}
    outside.show_pay_way({ payment: { wallet_pay: 0, app_wechat, aliPay, baidu_pay: 0 }, user_money: 0 })
  })

  const pay_display = ref(false)

  const { submit: success, pending, again } = useSubmit(async (password: string) => {
    const paid = await send('wallet_pay', password)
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
    if (paid.lost && !await arrived()) return false
    toast(texts.Tips[5], DONE)
    return done()
  }, toClub, DONE)

  async function getOrder() {
    const go = onward()
    if (unsure) {
      const paid = await arrived()
      // whoever is told a second time that nobody knows decides
      unsure = false
      if (!paid) return
      toast(texts.Tips[5], DONE)
      done()
      return go(toClub, DONE)
    }
    prepare()
    if (pay.value !== 'yue') {
      if (pay.value) outside.chooseWay(OUTSIDE[pay.value])
      return outside.order_pay()
    }
    close()
    before = standing()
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
