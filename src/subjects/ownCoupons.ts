import type { ListedCoupon } from '@contract/coupons'
import { computed } from 'vue'
import { useFilter, useLoad } from '@/common/loads'
import { loginLapsed } from '@/common/login'
import { onShown } from '@/common/onReturn'
import { act } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { MALL_HOME, openPage, TABS } from '@/common/routes'
import { stored } from '@/common/storage'
import { store } from '@/common/store'
import { COUPONS } from '@/rules/coupons'

/** The shopper's coupons by their state: 0 not used, 1 used, 2 expired. With `whole` one answer has them all. For pages. */
export function useOwnCoupons(whole: boolean) {
  const visitor = computed(() => !store.access_id || loginLapsed.value)
  const { choices, follow } = useFilter({ active: 0 })
  const { data, problem, load } = useLoad(async (): Promise<Answer<ListedCoupon[][]>> => {
    if (whole) {
      const answer = await act('Coupon/mycoupon', {})
      return answer.ok ? { ...answer, data: [answer.data.list1, answer.data.list2, answer.data.list3] } : { ...answer, data: [] }
    }
    const type = choices.value.active
    const answer = await act('coupon/mycoupon', { type })
    const lists: ListedCoupon[][] = []
    if (answer.ok) lists[type] = answer.data.list
    return { ...answer, data: lists }
  })
  /** The state of those that are there, while others are on their way. */
  const shown = computed(() => data.value?.[choices.value.active] ? choices.value.active : data.value?.findIndex(Boolean) ?? 0)
  /** These, as a record of their own. */
  const record = { data: computed(() => data.value?.[shown.value]), problem, load }

  const ask = follow(load)
  const choose = async (choice: { active: number }) => whole && data.value ? void (choices.value = choice) : ask(choice)

  onShown(() => visitor.value || load())

  /** Where it counts: a gift has an order of its own, others count at their shop, or on the page that it names. */
  function to_detail({ activity_type, order_list, level = '', mch_id, url }: ListedCoupon) {
    if (activity_type === COUPONS.gift && order_list) {
      stored.set('order_list', order_list)
      stored.set('level', level)
      return openPage('/pagesB/coupon/coupon_detail')
    }
    if (Number(mch_id) && !(whole && url)) openPage('/pagesA/store/store', { shop_id: Number(mch_id) })
    else openPage(url && (TABS.includes(url.split('?')[0]) || /^\/pages[ABC]?\//.test(url)) ? url : MALL_HOME)
  }

  return { visitor, choices, choose, record, shown, to_detail }
}
