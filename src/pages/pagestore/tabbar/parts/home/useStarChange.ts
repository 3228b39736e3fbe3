import type { ScoreGroup, ScoreLogEntry } from '@contract/scores'
import type { StaffUser } from '@contract/staff'
import type { PracticeStat } from '@contract/training'
import { computed, ref, shallowRef } from 'vue'
import { useStores } from '@/subjects/stores'
import { usePagedList } from '@/common/lists'
import { useFilter } from '@/common/loads'
import { post } from '@/common/req/network'
import { knownUser } from '@/common/userInfo'
import { radarValue } from '@/rules/radar'

const LIMIT = 15
const THIS_MONTH = 1

/** Whose score, and in which month. */
export interface StarQuery { user_id?: string, user_name?: string, shopId?: string, shopName?: string }

/** The score log of one member of staff, chosen by store and name. */
export function useStarChange() {
  const { stores, staffOf, tree, findStore, findStaff } = useStores()
  /** Only says whose staff can be chosen. */
  const { choices: place, follow: followStore } = useFilter({ id: 0, name: '' })
  const { choices, follow } = useFilter({ period: 0, member: { id: 0, name: '' } })
  const groups = ref<ScoreGroup[]>([])
  const month_score = ref<number>()
  const me = shallowRef<StaffUser>()

  const list = usePagedList<ScoreLogEntry>(async (page) => {
    const { period, member } = choices.value
    const [answer] = await Promise.all([
      post('/api/mch/user/getUserScoreLogList', { type: period + 1, page, limit: LIMIT, user_id: member.id }),
      practised.has(member.id) || getEmployeePractice(member.id),
    ])
    if (!answer.ok) return answer
    const beside = () => {
      practices.value = practised.get(member.id) ?? []
      groups.value = answer.data.group_score
      month_score.value = answer.data.month_score
    }
    return { rows: answer.data.list, beside }
  }, { id: ({ id }) => id })

  /** What the members practise this month, whatever month is looked at; who has been chosen finds the own one. */
  const practised = new Map<number, PracticeStat[]>()
  const practices = shallowRef<PracticeStat[]>([])

  async function getEmployeePractice(user_id: number) {
    const answer = await post('/api/mch/employee/getEmployeePracticeStatic', { type: THIS_MONTH, user_id })
    if (answer.ok) practised.set(user_id, answer.data)
  }

  const chart = computed(() => groups.value.map(({ group, score, total_score }) => ({ name: group, num: radarValue(score, total_score) })))

  const staff = computed(() => staffOf(place.value.id))

  const choose = follow(() => list.reload({ keep: true }))
  const chooseStore = followStore(() => findStaff(place.value.id))

  /** Another try keeps whoever was chosen meanwhile. */
  async function open({ user_id, user_name = '', shopId, shopName = '' }: StarQuery) {
    if (shopId && !place.value.id) place.value = { id: Number(shopId), name: shopName }
    void myCustomerHomepage()
    const user = await knownUser()
    me.value = user
    if (!choices.value.member.id) choices.value.member = user_id ? { id: Number(user_id), name: user_name } : { id: user?.id ?? 0, name: user?.nickname ?? '' }
    await choose()
  }

  async function myCustomerHomepage() {
    const first = await findStore()
    if (!first) return
    if (!place.value.id) place.value = { id: first.value, name: first.name }
    await findStaff(place.value.id)
  }

  return { place, choices, stores, staff, tree, practices, month_score, chart, me, list, open, choose, chooseStore, findStaff }
}
