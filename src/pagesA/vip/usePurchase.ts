import type { MembershipActions, VipGrade } from '@contract/membership'
import { computed, ref, shallowRef, watch } from 'vue'
import { useOrderPay } from '@/subjects/orderPay'
import type { PayWay } from '@/subjects/payWays'
import { busy, confirmed, toast, unnoticed } from '@/common/feedback'
import { needsLogin, tell } from '@/common/gate'
import { onward } from '@/common/onward'
import { act, commit } from '@/common/req/action'
import { asSent } from '@/common/req/attempts'
import type { Refused } from '@/common/req/answer'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'
import { store } from '@/common/store'
import { newAttempt, useSubmit } from '@/common/submits'
import { costly, useCostly } from '@/common/unsaved'
import { vip2 as texts, vipClub } from '@/language/membership'
import type { Period } from '@/rules/membership'
import type { useGrades } from './useGrades'

export type PayChannel = 'wechat' | 'alipay' | 'yue'

const OUTSIDE: Record<'wechat' | 'alipay', PayWay> = { wechat: 'wxPay', alipay: 'aliPay' }
const WRONG_PASSWORD = 109
const MEMBER = 111
const DONE = 2000

type Order = MembershipActions['recharge/grade_order']['fields']
interface Purchase { order: Pick<Order, 'id' | 'method' | 'total' | 'flag'>, grade: VipGrade }

const toClub = () => openPage('/pagesA/vipClub/vipClub')

/** The shopper's membership as it stands: whatever is bought changes it. Nothing while that is not known. */
async function standing() {
  const answer = await act('recharge/member', {})
  return answer.ok ? answer.data.userVipMsg.map(({ grade, grade_end }) => `${grade} ${grade_end}`).join() : undefined
}

/**
 * The chosen membership on its way to who pays for it. Each tap sends it once. Where no answer comes, the membership says whether it is
 * paid, and is looked at again before anything more is: a payment can take its time.
 */
export function usePurchase({ flag, tui_id, answer, chosen, period, load, renews }: ReturnType<typeof useGrades>, close: () => void, choose: () => void) {
  const go = onward()
  const offered = computed(() => {
    const open = { wechat: answer.value?.payment.app_wechat, alipay: answer.value?.payment.alipay, yue: answer.value?.is_wallet }
    return (Object.keys(open) as PayChannel[]).filter(channel => Number(open[channel]) === 1)
  })
  const tapped = ref<PayChannel>()
  const pay = computed(() => offered.value.find(one => one === tapped.value) ?? offered.value[0])

  /** What is being bought, as it was confirmed. */
  const purchase = shallowRef<Purchase>()
  const due = computed(() => String(purchase.value?.order.total ?? ''))
  /** The same again is the same attempt; whatever is chosen after a lost answer is so, too. */
  let attempt = newAttempt()
  let lost = false
  /** How the membership stood before anything was paid. */
  let before: ReturnType<typeof standing> | undefined
  /** A payment may still come of which nobody has heard, also one that was sent before the page was opened. */
  const open = () => store.unheard.size > 0
  /** Whoever was told that nobody knows of it decides. */
  let warned = false
  let bought = false
  /** The sheet in which it was about to be paid was closed. */
  let cancelled = false

  function prepare(grade: VipGrade, { method, price }: Period) {
    const order = { id: grade.id, method, total: price, flag: flag.value }
    if (JSON.stringify(order) === JSON.stringify(purchase.value?.order)) return
    purchase.value = { order, grade }
    if (!lost) attempt = newAttempt()
    outside.forget()
  }

  function send(type: string, password?: string) {
    const { order } = purchase.value!
    return busy(texts.paying, async () => {
      // nothing else tells later whether it was paid
      if (!open() && await before === undefined) await (before = standing())
      const payment = { attempt, before, hangs: true }
      store.unheard.add(payment)
      const placed = await commit('recharge/grade_order', { ...order, type, tui_id: order.flag === 1 && tui_id.value || undefined, password, attempt })
      payment.hangs = false
      if (placed.ok || placed.lost && password) warned = false
      else store.unheard.delete(payment)
      return placed
    }, false)
  }

  function done() {
    bought = true
    tui_id.value = ''
    stored.remove('tui_id')
    close()
  }

  /** Whether nobody has said so before. */
  function enrolled() {
    if (bought) return false
    // where it is not said, the page that is open finds it before anything more is paid there
    if (open() && outside.announce(() => toast(texts.Tips[5], DONE))) store.unheard.clear()
    done()
    return true
  }

  /** Whether something was bought meanwhile; nothing while that is not known. */
  async function changed() {
    const [then, now] = await Promise.all([before, standing()])
    // a membership that has ended was not paid
    return then === undefined || now === undefined ? undefined : !!now && then !== now
  }

  /** Whether a payment has come by now of which nobody had heard; nothing while that is not known. */
  async function arrived() {
    const paid = open() && await busy('', changed, false)
    return paid || ([...store.unheard].some(({ hangs }) => hangs) ? undefined : paid)
  }

  /** Whether a payment has come of which nobody had heard. It leads on as any other. */
  async function found() {
    const paid = await arrived()
    if (paid && enrolled()) go(toClub, DONE)
    return paid
  }

  /** Whether the shopper has to hear first that nobody knows. */
  function doubtful(paid?: boolean) {
    if (paid !== undefined || warned) return false
    toast(texts.unknown, 4000)
    warned = true
    return true
  }

  /** Says why, and whether another try can help: whose login has ended is led to another one, a member to the member centre. */
  function refused(answer: Refused & { msg?: string }) {
    const member = answer.code === MEMBER
    if (needsLogin(answer)) tell(answer)
    else outside.announce(() => toast(answer.msg || answer.message, member ? DONE : 1000))
    if (member) {
      close()
      go(toClub, DONE)
    }
    return !member && !needsLogin(answer)
  }

  const outside = useOrderPay({
    async _getPayOrderInfo(type) {
      const placed = await send(type)
      if (placed.ok && placed.data) return { ...placed.data, order_id: 0 }
      if (refused(placed)) void load()
      return undefined
    },
    _brought: changed,
    _listed: () => vipClub.title,
    _closed() {
      purchase.value = undefined
      void load()
    },
    _paid() {
      store.unheard.clear()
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
    // it may have come while the password was typed
    const came = await arrived()
    if (came) return enrolled()
    if (doubtful(came)) return false
    const paid = await send('wallet_pay', password)
    if (!paid.ok && !paid.lost) {
      const payable = refused(paid)
      if (paid.code === WRONG_PASSWORD) {
        pay_display.value = true
      }
      else if (payable) {
        // it may have another price by now, or can be paid in another way
        void load()
        choose()
      }
      return false
    }
    if (!paid.lost) return enrolled()
    // somebody else has logged in
    if (paid.lost === 'aborted') return false
    lost = true
    const late = await asSent(arrived())
    if (late) return enrolled()
    outside.announce(() => toast(late === undefined ? texts.unknown : texts.notArrived, 4000))
    return false
  }, toClub, DONE)
  useCostly(() => pending.value ? { what: costly.payment, place: vipClub.title } : undefined)

  const { submit: confirm } = useSubmit(async () => {
    if (bought || pending.value || outside.sent.value) return
    const paid = await found()
    if (paid || cancelled || !chosen.value || !period.value) return
    prepare(chosen.value, period.value)
    // what waits for its payment outside is asked about there
    if (!(outside.order.sNo && pay.value !== 'yue') && doubtful(paid)) return
    if (!open()) before = standing()
    if (pay.value !== 'yue') {
      if (pay.value) outside.chooseWay(OUTSIDE[pay.value])
      return outside.order_pay()
    }
    close()
    if (answer.value?.is_password === 1) pay_display.value = true
    else if (await confirmed(texts.Tips[2], { yes: texts.settings, no: texts.cancel })) go(() => openPage('/pagesB/setUp/payment'))
  })

  /** Who has closed the sheet, and taps in it again while an earlier payment is still looked for, does want to pay. */
  function getOrder() {
    cancelled = false
    void confirm()
  }

  function cancel() {
    close()
    cancelled = true
    outside.cancel()
  }

  /** The page is seen again: who has bought something here can buy more. */
  function ready() {
    pay_display.value = false
    if (bought) {
      bought = false
      if (purchase.value) renews(purchase.value.grade)
      purchase.value = undefined
      again()
      outside.forget()
    }
    const [unheard] = store.unheard
    lost = !!unheard
    attempt = unheard?.attempt ?? newAttempt()
    if (!unheard) return
    before = unheard.before
    void unnoticed(found)
  }

  return { offered, pay, tapped, due, pay_display, pending, open, outside: outside.sent, found, success, getOrder, cancel, ready }
}
