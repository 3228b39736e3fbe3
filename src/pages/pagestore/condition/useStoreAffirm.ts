/*
 * Loads the shared stores and the existing ones into one `Decisions` value, which every later step
 * replaces as a whole: adding as new, merging, undoing on the edit page. The ticks refer to the
 * stores still pending. Handing in sends the shared stores once, and success leads to the staff
 * home.
 */
import { ref } from 'vue'
import { toStaffHome } from '@/common/entry'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { post, save } from '@/common/req/network'
import { askPage } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { useUnsaved } from '@/common/unsaved'
import { useTicks } from '@/common/ticks'
import { addAsNew, begin, mergeInto, storeLines, undo, type Decisions, type StoreLine } from '@/rules/storeDecisions'

/** Shared stores become new ones or part of those that are there. Everything stays on the page until it is handed in. */
export function useStoreAffirm() {
  const decisions = ref<Decisions>()
  const shared = useLoad(
    () => busy('加载中...', () => post('/api/mch/mchStore/crmShareContactsConfirmList', {})),
    ({ no_confirm_list, exists_list }) => {
      decisions.value = begin(no_confirm_list, exists_list)
      // Follows the assignment above, since the unsaved check reads `decisions`: a freshly loaded
      // page then counts as unchanged.
      settled()
    },
  )
  const { ticked, allTicked, tick, tickAll } = useTicks(() => decisions.value?.pending ?? [])

  /** What is decided is ticked no longer, also when it comes back. */
  function decide(how: (before: Decisions, ids: number[]) => Decisions) {
    // Held before the ticks are changed below, because the decision still needs these ids.
    const ids = ticked.value
    if (!decisions.value || !ids.length) return
    tickAll(ids)
    decisions.value = how(decisions.value, ids)
  }

  const adds = () => decide(addAsNew)
  // A merge concerns one store, so only the first ticked id is used.
  const mergeStore = (merge_id: number, merge_name: string) => decide((before, [id]) => mergeInto(before, id, merge_id, merge_name))

  async function affirmEdit() {
    if (!decisions.value) return
    const recoveryData = await askPage<StoreLine[]>('/pages/pagestore/condition/storeAffirmEdit', { arr: JSON.stringify(storeLines(decisions.value)) })
    // Coming back without a result leaves the decisions as they are.
    if (recoveryData) decisions.value = undo(decisions.value, recoveryData)
  }

  const { submit: _goRule, pending, done } = useSubmit(async () => {
    if (!decisions.value) return false
    // A store counts as confirmed if it was decided before or is ticked right now. The rows are
    // copies, so a failed save leaves the decisions on the page untouched.
    const no_confirm_list = decisions.value.shared.map(store => ({ ...store, type: !!store.type || ticked.value.includes(store.id) }))
    const answer = await busy('提交中...', () => save('/api/mch/mchStore/crmShareContactsConfirmSave', { no_confirm_list }))
    if (answer.ok) toast('提交成功!')
    else tell(answer)
    return answer.ok
  }, toStaffHome, 500)
  const settled = useUnsaved(() => decisions.value, () => done.value)

  return { decisions, shared, ticked, allTicked, tick, tickAll, adds, mergeStore, affirmEdit, _goRule, pending }
}
