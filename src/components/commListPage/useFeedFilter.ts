import type { StaffMember } from '@contract/stores'
import { ref } from 'vue'
import { useServices } from '@/subjects/services'
import { useStores } from '@/subjects/stores'
import { usePagedList } from '@/common/lists'
import { get } from '@/common/req/network'
import { knownUser } from '@/common/userInfo'

/** What the feed can be narrowed to: one service, and one member of staff. */
export function useFeedFilter() {
  const services = useServices()
  const { stores, problem, findStore } = useStores()
  /** It is known which stores there are. Staff without a part in leading see none. */
  const ready = ref(false)
  /** The store whose staff are shown; 0 while all are closed. */
  const store = ref(0)

  const staff = usePagedList<StaffMember>(async (page) => {
    const answer = await get('/api/mchEmployee/getList', { page, limit: 20, mch_store_id: store.value })
    return answer.ok ? { rows: answer.data.list, count: answer.data.count } : answer
  }, { id: ({ id }) => id })

  async function getStores() {
    const user = await knownUser()
    if (!user) return
    if (user.is_boss) await findStore()
    ready.value = !problem.value
  }

  /** What did not arrive is asked for again the next time the filter opens. */
  function load() {
    void services.bring()
    if (!stores.value.length) void getStores()
  }

  function toggle(value: number) {
    store.value = store.value === value ? 0 : value
    if (store.value) void staff.reload()
  }

  return { services, stores, problem, ready, store, staff, load, toggle }
}
