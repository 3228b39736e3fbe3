import type { Id } from '@contract/envelope'
import type { BatchPlan, PlanOverviewRow } from '@contract/training'
import { ref, watch } from 'vue'
import type { TreeEntry } from '@/components/treePicker/treePicker.vue'
import { useReward } from '@/subjects/rewards'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { onward } from '@/common/onward'
import { post, save } from '@/common/req/network'
import { goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { today } from '@/common/today'
import { HELD, recordIn, useTouched } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'
import { trainingFault } from '@/rules/training'

export const COURSE = '1'
export const GUIDE = '2'

/** A plan as it is changed: what is practised stays. */
type Changed = Omit<BatchPlan, 'join_id' | 'type'>

const changedOf = ({ plan_key, name, target_num, s_date, e_date, remind_boss, remind_manager, user_arr }: PlanOverviewRow): Changed => ({
  plan_key, name, cycle: 1, target_num: String(target_num), s_date, e_date: e_date || null, remind_boss, remind_manager, user_ids: user_arr.map(({ user_id }) => user_id),
})

/** A training plan for several people: a new one, or the one that the page was opened with. */
export function useBatchPlan() {
  /** Of the plan that is changed; a new one has none. */
  const plan_key = ref<Id>()
  const form = ref({ name: '', target_num: '1', s_date: '', e_date: '' })
  const type = ref(COURSE)
  const content = ref<{ id: Id, name: string }>()
  const staff = ref<TreeEntry[]>([])
  const remind_boss = ref(false)
  const remind_manager = ref(false)
  const { levelPopup, rewarded } = useReward()

  const { filled, saveTouched } = useTouched<Changed>(async () => recordIn(
    await post('/api/mch/mchStore/getMonthPerformancePlanStatic', { mch_store_id: '' }, true),
    plans => plans.filter(one => one.plan_key === plan_key.value).map(changedOf)[0],
  ), { user_ids: id => id })

  /** Whoever was given a plan of their own meanwhile keeps that: it is said once, before the others' is changed. */
  function heldFor({ user_ids }: Changed) {
    const gone = staff.value.filter(({ id }) => !user_ids.includes(id))
    if (!gone.length) return undefined
    staff.value = staff.value.filter(one => !gone.includes(one))
    const names = gone.slice(0, 3).map(({ label }) => label).join('、')
    return { ...HELD, message: `${names}${gone.length > 3 ? `等${gone.length}人` : ''}已不在这个计划里，他们的训练不变。再点一次，保存其他人的` }
  }

  /** What cannot be read makes a new plan. */
  function open(item?: string) {
    try {
      if (item) change(JSON.parse(item) as PlanOverviewRow)
    }
    catch {
      plan_key.value = undefined
    }
    begin()
  }

  function change(row: PlanOverviewRow) {
    plan_key.value = row.plan_key
    filled(changedOf(row))
    form.value = { name: row.name, target_num: String(row.target_num), s_date: row.s_date, e_date: row.e_date ?? '' }
    type.value = String(row.type)
    content.value = { id: row.join_id, name: row.join_name }
    staff.value = row.user_arr.map(({ user_id, user_name }) => ({ id: user_id, label: user_name }))
    remind_boss.value = row.remind_boss
    remind_manager.value = row.remind_manager
  }

  /** A course is no guide: what was chosen of the other type goes. */
  function setType(value: string) {
    if (value !== type.value) content.value = undefined
    type.value = value
  }

  function setContent(id: Id, name: string) {
    content.value = { id, name }
    form.value.name = name
  }

  const { submit, done, sent, again } = useSubmit(async () => {
    const entered = { ...form.value, s_date: form.value.s_date || today.value }
    const fault = trainingFault(entered)
    if (fault) {
      toast(fault)
      return false
    }
    const practised = { join_id: content.value?.id ?? '' as const, type: type.value }
    const plan = {
      plan_key: plan_key.value ?? null, user_ids: staff.value.map(({ id }) => id),
      ...entered, cycle: 1, e_date: entered.e_date || null, remind_boss: remind_boss.value, remind_manager: remind_manager.value,
    }
    const answer = await busy('提交中...', () => plan.plan_key
      ? saveTouched(plan, async whole => heldFor(whole) ?? save('/api/mch/mchStore/editBatchPracticePlan', { ...whole, ...practised }))
      : save('/api/mch/mchStore/addBatchPracticePlan', { ...plan, ...practised }))
    if (!answer.ok) {
      tell(answer)
      return false
    }
    // the next plan is a new one
    plan_key.value = undefined
    form.value.name = ''
    begin()
    if (!await rewarded(answer)) toast('提交成功')
    return true
  })

  const { submit: remove, done: gone, sent: removed } = useSubmit(async () => {
    const go = onward()
    if (!plan_key.value || !await confirmed('是否要删除该计划')) return false
    const answer = await busy('', () => save('/api/mch/mchStore/delBatchPracticePlan', { plan_key: plan_key.value! }))
    if (answer.ok) {
      toast('删除成功')
      go(goBack)
    }
    else {
      tell(answer)
    }
    return answer.ok
  })

  const entries = () => [form.value, type.value, content.value, staff.value, remind_boss.value, remind_manager.value]
  const begin = useUnsaved(entries, () => done.value || gone.value)
  // a second tap sends nothing: the next plan begins with what is written for it
  watch(entries, again, { deep: true, flush: 'sync' })

  return { plan_key, form, type, content, staff, remind_boss, remind_manager, levelPopup, open, setType, setContent, submit, sent, remove, removed }
}
