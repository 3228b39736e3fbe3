import type { Id } from '@contract/envelope'
import { computed, ref, shallowReactive } from 'vue'
import { useStores, type StoreChoice } from '@/subjects/stores'
import { busy } from '@/common/feedback'
import { tell } from '@/common/gate'
import { latest, readable, useFilter, useLoad } from '@/common/loads'
import { get, post } from '@/common/req/network'
import { wholeList } from '@/common/wholeList'

/** Whose tasks are shown, and where the person works. */
export interface ChartQuery { userId?: string, name?: string, shopId?: string, shopName?: string }

interface Member { value: Id, label: string }

/** What one member of staff has done in a period, chosen by store and name. */
export function useScoreChart() {
  const { stores, findStore, choosable } = useStores()
  const { choices, follow } = useFilter({ date_type: 'week', store: { value: 0, label: '' }, member: { value: 0, label: '' } as Member })
  const staff = shallowReactive(new Map<Id, Member[]>())
  const members = computed(() => staff.get(choices.value.store.value) ?? [])

  /** The period of the chart that shows: each is drawn in its own way. */
  const drawn = ref('')
  let asked = ''
  const chart = useLoad(() => {
    const { date_type, member } = choices.value
    asked = date_type
    return post('/api/mch/employee/getScoreChart', { user_id: member.value, date_type })
  }, () => drawn.value = asked, true)
  const choose = follow(chart.load)

  const askStaff = latest((mch_store_id: Id) => readable(async () => {
    const answer = await wholeList((page, limit) => get('/api/mchEmployee/getList', { page, limit, mch_store_id }), ({ list }) => list, ({ user_id }) => user_id)
    return answer.ok ? answer.data.list.map(({ user_id, name }): Member => ({ value: user_id, label: name })) : answer
  }))

  /** Completes with the members of a store, unless another one was chosen meanwhile. */
  async function findMembers(store: Id) {
    const found = await busy('', () => askStaff(store))
    if (!found) return undefined
    if (!Array.isArray(found)) return void tell(found)
    staff.set(store, found)
    return found
  }

  /** Somebody of the store comes with it; one without staff keeps the member. */
  async function changeShop({ value, label }: StoreChoice) {
    const found = await findMembers(value)
    if (found) await choose({ store: { value, label }, member: found[0] ?? choices.value.member })
  }

  async function open({ userId, name = '', shopId, shopName = '' }: ChartQuery) {
    choices.value = { ...choices.value, store: { value: Number(shopId), label: shopName }, member: { value: Number(userId), label: name } }
    void findStore()
    await Promise.all([choose(), findMembers(choices.value.store.value)])
  }

  return { stores, choosable, members, choices, drawn, chart, open, choose, changeShop, findMembers }
}
