/*
 * Keeps two paged lists for one member and one chosen role: the customers already allocated, and
 * the store's pool to give from. Both requests read the role when they are sent. Giving and taking
 * go through one change request, whose success marks the customer's id in a set that both lists'
 * actions share; reading either list anew empties it.
 */
import type { AllocatedCustomer, StaffRole } from '@contract/allocation'
import type { StaffMember } from '@contract/stores'
import { ref, shallowReactive, watch } from 'vue'
import { busy } from '@/common/feedback'
import { tell } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { useFilter } from '@/common/loads'
import { post, save } from '@/common/req/network'
import { useRowSubmit } from '@/common/submits'
import { useTimers } from '@/common/timers'

const GIVE = 1
const TAKE = 2
const OWN = 15
const POOL = 10

const idOf = ({ id }: AllocatedCustomer) => id

/** The customers whom a member of staff looks after in one role, and the store's others, who can be given to the member. */
export function useAllocation(member: StaffMember) {
  const receiver = () => ({ user_id: member.user_id, mch_id: member.mch_id, mch_store_id: member.mch_store_id })
  const { choices, follow } = useFilter<{ role: StaffRole }>({ role: 2 })
  const { after } = useTimers()

  const own = usePagedList<AllocatedCustomer>(async (page) => {
    const answer = await post('/api/mch/customer/getUserCustomerList', { page, limit: OWN, user_id: member.user_id, type: choices.value.role })
    return answer.ok ? { rows: answer.data.customer_list } : answer
  }, { id: idOf })

  /** Who was just given or taken away. */
  const changed = shallowReactive(new Set<number>())

  async function reload() {
    const loaded = await own.reload({ keep: true })
    changed.clear()
    return loaded
  }

  const search = ref('')

  const pool = usePagedList<AllocatedCustomer>(async (page) => {
    const answer = await post('/api/mch/customer/getMchStoreCustomerPool', { page, search: search.value.trim(), limit: POOL, ...receiver(), type: choices.value.role })
    return answer.ok ? { rows: answer.data.data, once: true } : answer
  }, { id: idOf, gone: ({ id }) => changed.has(id) })

  // Marks go before the request, so that earlier changes do not count against the rows it brings.
  function openPool() {
    changed.clear()
    void pool.reload()
  }

  let stop: (() => void) | undefined
  watch(search, () => {
    // Each change of the text cancels the waiting timer: typing at 0 and 500 ms asks once, at 1300
    // ms.
    stop?.()
    stop = after(800, openPool)
  })

  async function change(row: AllocatedCustomer, type: 1 | 2) {
    const answer = await busy('加载中...', () => save('/api/mch/customer/changeUserCustomer', { type, customer_id: row.id, ...receiver(), staff_type: choices.value.role }))
    if (answer.ok) changed.add(row.id)
    else tell(answer)
    return answer.ok
  }

  // A marked customer is not sent again until the marks are cleared.
  const { submit: give } = useRowSubmit(idOf, async (row: AllocatedCustomer) => !changed.has(row.id) && await change(row, GIVE))
  const { submit: take } = useRowSubmit(idOf, async (row: AllocatedCustomer) => {
    // The row stays for 500 ms, already marked, then leaves the list without a reload; after a
    // refusal it stays.
    if (await change(row, TAKE)) after(500, () => own.remove(({ id }) => id === row.id))
  })

  return { choices, choose: follow(reload), own, reload, pool, openPool, search, changed, give, take }
}
