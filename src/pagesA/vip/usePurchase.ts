import type { MembershipActions, VipGrade } from '@contract/membership'
import { computed, ref, shallowRef, watch } from 'vue'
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
import type { Period } from '@/rules/membership'
import type { useGrades } from './useGrades'

export type PayChannel = 'wechat' | 'alipay' | 'yue'

const OUTSIDE: Record<'wechat' | 'alipay', PayWay> = { wechat: 'wxPay', alipay: 'aliPay' }
const WRONG_PASSWORD = 109
const MEMBER = 111
const DONE = 2000

type Order = MembershipActions['recharge/grade_order']['fields']
interface Purchase { order: Pick<Order, 'id' | 'method' | 'total' | 'flag'>, grade: VipGrade, attempt: string }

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

  /** What is being bought, as it was confirmed: the same again, after a lost answer, is the same attempt. */
  const purchase = shallowRef<Purchase>()
  const due = computed(() => String(purchase.value?.order.total ?? ''))
  /** How the membership stood before. */
  let before: ReturnType<typeof standing> | undefined
  /** It was sent without an answer, and nobody could look yet what became of it. */
  let unsure = false
  let bought = false

  function prepare(grade: VipGrade, { method, price }: Period) {
    const order = { id: grade.id, method, total: price, flag: flag.value }
    if (JSON.stringify(order) === JSON.stringify(purchase.value?.order)) return
    purchase.value = { order, grade, attempt: newAttempt() }
    outside.forget()
  }

  function send(type: string, password?: string) {
    const { order, attempt } = purchase.value!
    const tui_id = order.flag === 1 && stored.get('tui_id') || undefined
    return busy(texts.paying, () => commit('recharge/grade_order', { ...order, type, tui_id, password, attempt }))
  }

  function done() {
    bought = true
    stored.remove('tui_id')
    close()
    return true
  }

  /** Whether something was bought meanwhile; nothing while that is not known. */
  async function changed() {
    const [then, now] = await Promise.all([before, standing()])
    return then === undefined || now === undefined ? undefined : then !== now
  }

  /** Whether it is paid, though no answer came. */
  async function arrived() {
    const paid = await busy('', changed)
    unsure = paid === undefined
    if (!paid) toast(paid === undefined ? texts.unknown : texts.notArrived, 4000)
    return !!paid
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
      before = standing()
      const placed = await send(type)
      if (placed.ok && placed.data) return { ...placed.data, order_id: 0, order_list: JSON.stringify(placed.data.order_list) }
      if (refused(placed)) void load()
      return undefined
    },
    _brought: changed,
    _closed() {
      purchase.value = undefined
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
    const found = () => {
      toast(texts.Tips[5], DONE)
      done()
      go(toClub, DONE)
    }
    if (unsure) {
      const paid = await arrived()
      // whoever is told a second time that nobody knows decides
      unsure = false
      return paid ? found() : undefined
    }
    if (!chosen.value || !period.value || outside.sent.value) return
    // a payment that was given up outside may have gone through since, whatever is chosen now
    if (outside.order.sNo && await busy('', changed)) return found()
    prepare(chosen.value, period.value)
    if (pay.value !== 'yue') {
      if (pay.value) outside.chooseWay(OUTSIDE[pay.value])
      return outside.order_pay()
    }
    close()
    if (!outside.order.sNo) before = standing()
    if (answer.value?.is_password === 1) pay_display.value = true
    else if (await confirmed(texts.Tips[2], { yes: texts.settings, no: texts.cancel })) go(() => openPage('/pagesB/setUp/payment'))
  }

  /** The page is seen again: who has bought something here can buy more. */
  function ready() {
    pay_display.value = false
    if (!bought) return
    bought = false
    if (purchase.value) renews(purchase.value.grade)
    purchase.value = undefined
    again()
    outside.forget()
  }

  return { offered, pay, tapped, due, pay_display, pending, outside: outside.sent, success, getOrder, ready }
}
