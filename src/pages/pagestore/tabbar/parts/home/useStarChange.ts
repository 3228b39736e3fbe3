import type { ScoreGroup, ScoreLogEntry } from '@contract/scores'
import type { StaffUser } from '@contract/staff'
import type { PracticeStat } from '@contract/training'
import { computed, ref, shallowRef, watch } from 'vue'
import { useStores } from '@/subjects/stores'
import { unnoticed } from '@/common/feedback'
import { usePagedList } from '@/common/lists'
import { reason, useFilter } from '@/common/loads'
import { onTry } from '@/common/lookAgain'
import { post } from '@/common/req/network'
import { today } from '@/common/today'
import { knownUser } from '@/common/userInfo'
import { radarValue } from '@/rules/radar'

const LIMIT = 15
const THIS_MONTH = 1

/** Whose score, and in which month. */
export interface StarQuery { user_id?: string, user_name?: string, shopId?: string, shopName?: string }

/** The score log of one member of staff, chosen by store and name. */
export function useStarChange() {
  const { stores, staffOf, tree, findStore, findStaff, choosable } = useStores('tell', async () => {
    const store = await findStore(place.value.id)
    if (store) await unnoticed(() => chooseStore({ id: store.value, name: store.name }))
  })
  /** Only says whose staff can be chosen. */
  const { choices: place, follow: followStore } = useFilter({ id: 0, name: '' })
  const { choices, follow } = useFilter({ period: 0, member: { id: 0, name: '' } })
  const groups = ref<ScoreGroup[]>([])
  const month_score = ref<number>()
  const me = shallowRef<StaffUser>()

  const list = usePagedList<ScoreLogEntry>(async (page) => {
    if (!choices.value.member.id) await findMe()
    const { period, member } = choices.value
    if (!member.id) return { code: -1, message: '' }
    const [answer] = await Promise.all([
      post('/api/mch/user/getUserScoreLogList', { type: period + 1, page, limit: LIMIT, user_id: member.id }),
      practised.has(member.id) || getEmployeePractice(member.id),
    ])
    if (!answer.ok) return answer
    const beside = () => {
      practices.value = practised.get(member.id) ?? []
      unpractised.value = practised.has(member.id) ? '' : missing
      if (page > 1) return
      groups.value = answer.data.group_score ?? []
      month_score.value = answer.data.month_score
    }
    return { rows: answer.data.list, beside }
  }, { id: ({ id }) => id })

  /** What the members practise this month, whatever month is looked at; who has been chosen finds the own one. */
  const practised = new Map<number, PracticeStat[]>()
  watch(today, () => practised.clear())
  const practices = shallowRef<PracticeStat[]>([])
  /** Why it is not known what the member practises. */
  const unpractised = ref('')
  let missing = ''

  async function getEmployeePractice(user_id: number) {
    const answer = await post('/api/mch/employee/getEmployeePracticeStatic', { type: THIS_MONTH, user_id })
    if (answer.ok) practised.set(user_id, answer.data)
    else missing = reason(answer)
  }

  onTry(() => unpractised.value && list.reload({ keep: true }))

  const chart = computed(() => groups.value.map(({ group, score, total_score }) => ({ name: group, num: radarValue(score, total_score) })))

  const staff = computed(() => staffOf(place.value.id))

  /** The box in which points are given is open. Whoever is chosen from there gets them, also when the log does not come. */
  const editing = ref(false)
  const choose = follow(() => {
    if (editing.value) {
      groups.value = []
      practices.value = []
      unpractised.value = ''
      month_score.value = undefined
    }
    return list.reload({ keep: !editing.value })
  })
  const chooseStore = followStore(() => findStaff(place.value.id))

  /** Another try keeps whoever was chosen meanwhile. */
  async function open({ user_id, user_name = '', shopId, shopName = '' }: StarQuery) {
    if (shopId && !place.value.id) place.value = { id: Number(shopId), name: shopName }
    if (user_id && !choices.value.member.id) choices.value.member = { id: Number(user_id), name: user_name }
    void myCustomerHomepage()
    void findMe()
    await choose()
  }

  /** Without another one it is the own score. */
  async function findMe() {
    me.value = await knownUser()
    if (me.value && !choices.value.member.id) choices.value.member = { id: me.value.id, name: me.value.nickname }
  }

  async function myCustomerHomepage() {
    const first = await findStore()
    if (!first) return
    if (!place.value.id) place.value = { id: first.value, name: first.name }
    await findStaff(place.value.id)
  }

  return { place, choices, stores, staff, tree, practices, unpractised, month_score, chart, me, list, editing, open, choose, chooseStore, findStaff, choosable }
}
