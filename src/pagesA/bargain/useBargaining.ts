import type { BargainRecord } from '@contract/bargains'
import { computed, ref } from 'vue'
import { loggedIn, tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { act, commit } from '@/common/req/action'
import { openPage, useHand } from '@/common/routes'
import { sharedPage } from '@/common/sharedPages'
import { useSubmit } from '@/common/submits'
import { bargainIng as texts } from '@/language/bargain'
import type { SharedLink } from '@/platform/share'
import { nextStep } from '@/rules/bargains'
import { percent, sum } from '@/rules/money'

/** How many were begun since the app was opened: the list of the own ones lacks them. */
export const begun = ref(0)

/** The goods of a bargain, with how it stands: not every server says that again there. */
export function toGoods({ goods_id: pro_id, attr_id, bargain_id, status, isbegin }: BargainRecord, end?: Date) {
  openPage('/pages/goods/goodsDetailed', { pro_id, attr_id, bargain_id, status, isbegin, leftTime: end && Math.round((end.getTime() - Date.now()) / 1000) })
}

/** One bargain, for its owner and for friends. Opened with an activity it is the shopper's own there, which begins with that. */
export function useBargaining() {
  const order_no = ref('')
  const bargain_id = ref(0)
  /** What was cut just now. */
  const brPrice = ref('')
  const end = ref(new Date())
  /** Tells the goods page that led here. */
  const hasBegun = useHand()

  async function find() {
    if (!order_no.value) {
      const started = await commit('bargain/start', { bargain_id: bargain_id.value })
      if (!started.ok) return { ...started, data: undefined as never }
      order_no.value = started.data.order_no
      begun.value++
      hasBegun(undefined)
      showCut(started.data.bargain_money)
    }
    return act('bargain/detail', { order_no: order_no.value })
  }

  const record = useLoad(find, ({ list }) => {
    end.value = new Date(Date.now() + list.leftTime * 1000)
  }, true)
  const { data: answer, load } = record

  const showCut = (money: number | string) => brPrice.value = Number(money) ? String(money) : ''

  const width1 = computed(() => {
    const { success_money, original_price } = answer.value?.list ?? {}
    return percent(success_money, sum([success_money, original_price]))
  })

  const next = computed(() => answer.value && nextStep(answer.value))

  const link = computed<SharedLink>(() => ({
    title: texts.invitation + (answer.value?.list.title ?? ''),
    imageUrl: answer.value?.list.img,
    href: sharedPage('bargainIng', { order_no: order_no.value }),
  }))

  const { submit: _helpBar, pending } = useSubmit(async () => {
    if (!await loggedIn()) return
    const helped = await commit('bargain/help', { order_no: order_no.value })
    if (helped.ok) showCut(helped.data.bargain_money)
    else tell(helped)
    await load()
  })

  function goGoods() {
    const { list, friend } = answer.value ?? {}
    // a friend has time of their own
    if (list) toGoods({ ...list, status: list.selfstatus }, friend ? undefined : end.value)
  }

  const goPay = () => openPage('/pagesA/bargain/bargainDetailsr', { order_no: order_no.value })
  const go_order = () => openPage('/pages/order/order', { order_id: answer.value?.order_id, showPay: true })
  const goBr = () => openPage('/pagesA/bargain/bargain', { topTabBar: true })

  return { order_no, bargain_id, record, answer, brPrice, end, width1, next, link, pending, load, _helpBar, goGoods, goPay, go_order, goBr }
}
