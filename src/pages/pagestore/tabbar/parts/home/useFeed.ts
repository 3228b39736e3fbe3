/*
 * Shows two kinds of records in one paged list: the practice tab reads from one address, every
 * other tab from another. The loaders read the current tab and filter when they run, so both must
 * be set before the list is reloaded. Comments and the return from another page renew through the
 * same list.
 */
import type { FeedRow } from '@contract/records'
import { ref } from 'vue'
import { useComments } from '@/components/commentBox/useComments'
import { covered, usePagedList } from '@/common/lists'
import { post } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { knownUser } from '@/common/userInfo'

const BEST = 1
const PRACTICE = 2
const PAGE = 5

/** The work log on the home: which tab shows what, its filter and its comments. */
export function useFeed() {
  const current = ref(0)
  const filter = ref<{ product_id: number | null, user_filter_id: number | null }>({ product_id: null, user_filter_id: null })
  /** The record from which the reader went on. */
  let left: FeedRow | undefined

  const chosen = () => filter.value.user_filter_id ?? undefined

  async function records(page: number) {
    const answer = await covered(page, () => post('/api/mch/customer/getCommunicationList', {
      user_id: chosen(), page, limit: PAGE,
      is_best: current.value === BEST,
      type: Math.max(0, current.value - PRACTICE),
      product_id: filter.value.product_id ?? undefined,
    }), '加载中...')
    return answer.ok ? { rows: answer.data as FeedRow[], count: answer.total } : answer
  }

  // Of the filter only the member counts here, not the product; the store is that of the known
  // user.
  async function practices(page: number) {
    const mch_store_id = (await knownUser())?.mch_store_id
    const answer = await covered(page, () => post('/api/mch/employee/getEmployeePracticeList', {
      mch_store_id, join_id: '', user_id: chosen(), limit: PAGE, page, date: '',
    }), '加载中...')
    return answer.ok ? { rows: answer.data.data as FeedRow[] } : answer
  }

  const list = usePagedList<FeedRow>(page => current.value === PRACTICE ? practices(page) : records(page), { id: ({ id }) => id })

  const { speaking, submitComment } = useComments(list.renew, () => current.value === PRACTICE)

  /** Back on the page: the practice tab stays as it was left, and so does the place of who only followed a record. */
  function refresh() {
    const row = left
    // Cleared before use, so that the row is renewed for one return only and the next one follows
    // the ordinary rule.
    left = undefined
    if (row) void list.renew(row)
    else if (current.value !== PRACTICE || !list.state.loaded) void list.reload({ keep: true })
  }

  function getListFun(tab: number) {
    current.value = tab
    void list.reload()
  }

  function confirmSerVice(chosen: typeof filter.value) {
    filter.value = chosen
    void list.reload()
  }

  function tapAvatar(row: FeedRow) {
    const { create_user_id, user_name, mch_store_id, mch_store_name } = row
    // Noted before the page opens, so that refresh finds the row on the way back.
    left = row
    openPage('/pages/pagestore/storeadmin/chartData', { userId: create_user_id, name: user_name, shopId: mch_store_id, shopName: mch_store_name })
  }

  return { list, speaking, refresh, getListFun, confirmSerVice, submitComment, tapAvatar, shrink: () => list.cut(PAGE) }
}
