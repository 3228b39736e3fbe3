/*
 * Keeps a paged score log in step with the chosen member and period, and fills the store and staff
 * choices beside it. A page calls open first, since it sets the member whose id goes with each
 * request for rows. It starts the stores and their staff without waiting for them, then loads the
 * log. A new member or period reloads the log; a new store reloads only the staff.
 */
import type { ScoreGroup, ScoreLogEntry } from '@contract/scores'
import type { StaffOption, StoreOption } from '@contract/stores'
import { computed, ref } from 'vue'
import { toast } from '@/common/feedback'
import { usePagedList } from '@/common/lists'
import { latest } from '@/common/loads'
import { get, post } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { useTimers } from '@/common/timers'
import { knownUser } from '@/common/userInfo'
import { radarValue } from '@/rules/radar'

const LIMIT = 15

/** Whose score, and in which month. */
export interface StarQuery { user_id?: string, user_name?: string, shopId?: string, shopName?: string }

/** The score log of one member of staff, chosen by store and name. */
export function useStarChange() {
  const { after } = useTimers()
  const period = ref(0)
  const member = ref({ id: 0, name: '' })
  const store = ref({ id: 0, name: '' })
  const stores = ref<StoreOption[]>([])
  const staff = ref<StaffOption[]>([])
  const groups = ref<ScoreGroup[]>([])
  const month_score = ref(0)
  const is_boss = ref(0)

  const list = usePagedList<ScoreLogEntry>(async (page) => {
    // Tabs count from 0 and the request's type from 1, so tab 0 asks for type 1.
    const answer = await post('/api/mch/user/getUserScoreLogList', { type: period.value + 1, page, limit: LIMIT, user_id: member.value.id })
    if (!answer.ok) return answer
    // Group scores and the month's total arrive with the rows; they go to the list as a function
    // and are not set by the request itself.
    const beside = () => {
      groups.value = answer.data.group_score
      month_score.value = answer.data.month_score
    }
    return { rows: answer.data.list, beside }
  }, { size: LIMIT, id: ({ id }) => id })

  const chart = computed(() => groups.value.map(({ group, score, total_score }) => ({ name: group, num: radarValue(score, total_score) })))

  async function open({ user_id, user_name = '', shopId, shopName = '' }: StarQuery) {
    const user = await knownUser()
    is_boss.value = user?.is_boss ?? 0
    // Without a user_id the log is the signed-in user's own, and id 0 if that user is not known.
    member.value = user_id ? { id: Number(user_id), name: user_name } : { id: user?.id ?? 0, name: user?.nickname ?? '' }
    if (shopId) store.value = { id: Number(shopId), name: shopName }
    void myCustomerHomepage()
    await list.reload()
  }

  async function myCustomerHomepage() {
    const answer = await get('/api/mch/user/myCustomerHomepage', { is_boss: is_boss.value })
    if (answer.code !== 0) return
    stores.value = answer.data.mchStore
    if (!stores.value.length) {
      toast('还没有门店，请先添加门店！')
      after(1000, () => openPage('/pages/pagestore/storeadmin/index'))
      return
    }
    const [first] = stores.value
    // A store that open was given stays chosen; the first one only fills in for id 0.
    if (!store.value.id) store.value = { id: first.id, name: first.store_name }
    await getMchEmployeeList()
  }

  const ask = latest((mch_store_id: number) => post('/api/mch/mchStore/getMchEmployeeList', { mch_store_id }))

  async function getMchEmployeeList() {
    const answer = await ask(store.value.id)
    if (answer?.code === 0) staff.value = answer.data
  }

  function change(tab: number) {
    period.value = tab
    void list.reload()
  }

  function changeShop({ value }: { value: number }) {
    store.value = { id: value, name: stores.value.find(({ id }) => id === value)?.store_name ?? '' }
    // The former store's staff go at once, so nobody from it can be picked while the new names
    // load. The member and the log stay until changeUser is called.
    staff.value = []
    void getMchEmployeeList()
  }

  function changeUser({ value, label }: { value: number, label: string }) {
    member.value = { id: value, name: label }
    void list.reload()
  }

  return { period, member, store, stores, staff, month_score, chart, is_boss, list, open, change, changeShop, changeUser }
}
