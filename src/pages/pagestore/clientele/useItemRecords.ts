/*
 * Keeps two paged lists for one customer and one item, the written records and the plans, and lets
 * the chosen tab decide which of them reports its state and takes the next page. Opening an item
 * stores its id first and then goes to tab 0, so the reload already asks for the new item. A
 * submitted comment renews the records.
 */
import type { CustomerItemPlan } from '@contract/portraits'
import type { FeedRow } from '@contract/records'
import { computed, ref } from 'vue'
import { useComments } from '@/components/commentBox/useComments'
import { bySaying, usePagedList } from '@/common/lists'
import { post } from '@/common/req/network'

const PLANS = 1
const LIMIT = 15

/** What was written about a customer's services of one category, and what is planned of them. */
export function useItemRecords(customer: () => number) {
  const item_id = ref(0)
  const tab = ref(0)

  const records = usePagedList<FeedRow>(async (page) => {
    // Tab 1 holds the plans, so the tabs around it are closed up: tab 0 sends type 0, tab 2 sends
    // 1, tab 3 sends 2.
    const answer = await post('/api/mch/customer/getCommunicationList', { user_id: customer(), page, limit: LIMIT, is_best: false, type: Math.max(0, tab.value - 1), item_id: item_id.value })
    return answer.ok ? { rows: answer.data, count: answer.total } : answer
  }, { id: ({ id }) => id })
  const plans = usePagedList<CustomerItemPlan>(async (page) => {
    const answer = await post('/api/mch/customer/getCustomerItemPerformancePlan', { customer_id: customer(), page, limit: LIMIT, item_id: item_id.value })
    return answer.ok ? { rows: answer.data.data } : answer
  }, { id: bySaying })
  const { speaking, submitComment } = useComments(records.renew)
  const list = computed(() => tab.value === PLANS ? plans : records)

  function getListFun(position: number) {
    // Must come before the reload, as `list` is derived from it; otherwise the list being left
    // would be read.
    tab.value = position
    void list.value.reload()
  }

  function open(item: number) {
    item_id.value = item
    getListFun(0)
  }

  return {
    speaking, records: computed(() => tab.value === PLANS ? [] : records.rows.value), plans: plans.rows, open, getListFun, submitComment,
    state: computed(() => list.value.state), loadingType: computed(() => list.value.loadingType.value),
    more: () => list.value.more(), removed: ({ id }: FeedRow) => records.remove(row => row.id === id),
  }
}

export type ItemRecords = ReturnType<typeof useItemRecords>
