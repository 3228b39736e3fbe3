/*
 * Holds a diary's fields and its visits as two pieces of state, which are joined when the diary is
 * submitted. An existing diary comes in through open, while a new one starts from the empty form.
 * Submitting passes the joined diary through withAddresses, sends the result, lets rewarded finish
 * with the answer and then leaves the page. An upload or a save that fails ends in false, and the
 * form stays as it is.
 */
import type { CaseDiary, CaseVisit } from '@contract/diaries'
import { reactive, ref } from 'vue'
import { useReward } from '@/subjects/rewards'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { ownSteps } from '@/common/onward'
import { get, save } from '@/common/req/network'
import { goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { recordIn, useTouched } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'
import { withAddresses } from '@/common/uploads'
import { newSet, ofOneKind } from '@/rules/mediaSets'

const newDiary = (): CaseDiary => ({
  title: '', item_id: null, item_name: '', label_type: null, spoke_name: '', spoke_user_id: '', before_img: '', after_img: '', operate_day: '', postoperative: [],
})
const newVisit = (): CaseVisit => ({ title: '', record_day: '', content: '', before: newSet(), after: newSet() })

const FILES = { file_path: (file: string) => file }

/** A diary that is written, or goes on. */
export function useDiaryForm() {
  const form = reactive(newDiary())
  const known = ref(false)
  /** Each keeps its number while others go: a picture under way belongs to its visit, not to a place. */
  const visits = ref<{ key: number, visit: CaseVisit }[]>([])
  const { levelPopup, rewarded } = useReward()

  const { filled, saveTouched } = useTouched<CaseDiary>(async () => recordIn(
    await get('/api/mch/spokesman/showNewJournal', { id: form.id! }, true),
    diary => ({ ...diary, id: form.id }),
  ), { postoperative: { id: ({ id }) => id ?? 0, lists: { before: FILES, after: FILES } } })
  let last = 0
  // The counter is not reset, so the key of a deleted visit does not return for a later one.
  const keyed = (visit: CaseVisit) => ({ key: ++last, visit })

  function open(diary: CaseDiary) {
    known.value = true
    Object.assign(form, diary)
    filled(diary)
    visits.value = diary.postoperative.map(keyed)
    // begin is declared further down, so open may run only once useDiaryForm has returned.
    begin()
  }

  function btnAddDiary() {
    visits.value.push(keyed(newVisit()))
  }

  async function deleteDiary(key: number) {
    if (await confirmed('确定删除这个日记吗?')) visits.value = visits.value.filter(one => one.key !== key)
  }

  function send(diary: CaseDiary) {
    const sent = (whole: CaseDiary) => save('/api/mch/spokesman/newJournal', {
      ...whole, postoperative: whole.postoperative.map(visit => ({ ...visit, before: ofOneKind(visit.before), after: ofOneKind(visit.after) })),
    })
    // A diary without an id is sent whole; one with an id goes through saveTouched, which is given
    // the same sender.
    return diary.id ? saveTouched(diary, sent) : sent(diary)
  }

  /** A new diary was begun on the wall, and leads past it. */
  function leave() {
    // Going back two steps needs a page below both: with three pages open, delta 2 lands on the
    // first.
    if (!known.value && getCurrentPages().length > 2) uni.navigateBack({ delta: 2 })
    else goBack()
  }

  const { submit, done } = useSubmit(async () => {
    const own = ownSteps()
    // Adding and deleting change visits alone, so the list in form may be out of date and is
    // replaced here by the visits in their present order.
    const diary = await busy('提交中...', () => withAddresses({ ...form, postoperative: visits.value.map(({ visit }) => visit) })).catch(tell)
    if (!diary) return false
    const answer = await own(() => busy('提交中...', () => send(diary)))
    if (!answer.ok) {
      tell(answer)
      return false
    }
    toast('提交成功!')
    await rewarded(answer)
    return true
  }, leave, 200)
  const begin = useUnsaved(() => [form, visits.value], () => done.value)

  return { form, known, visits, open, btnAddDiary, deleteDiary, submit, levelPopup }
}
