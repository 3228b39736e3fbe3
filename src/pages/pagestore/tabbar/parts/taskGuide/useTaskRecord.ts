import type { SentSection } from '@contract/careRecords'
import type { Id } from '@contract/envelope'
import type { AppointmentInfo, PracticeFile } from '@contract/taskGuide'
import type { StaffTask } from '@contract/tasks'
import { computed, ref } from 'vue'
import { useReward } from '@/subjects/rewards'
import { toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { isGuarded } from '@/common/layers'
import { onward } from '@/common/onward'
import { save } from '@/common/req/network'
import { goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { useUnsaved } from '@/common/unsaved'
import { newEntry, newSections, written } from '@/rules/careRecords'

/** So long the page stays after what was earned or said, in ms. */
const FAREWELL = 300

/** What is written down for a task, and what is practised beside it. */
export function useTaskRecord(task: () => Partial<StaffTask>, customer: () => number | undefined) {
  const sections = ref(newSections().map(section => ({ ...section, status: true, showItem: false })))
  const offered = computed(() => !!customer() && sections.value.some(({ showItem }) => showItem))
  const { levelPopup, rewarded } = useReward()

  /** A task asks for some types of records. */
  function offer() {
    const types = (task().log_types ?? '').split(',').map(Number)
    for (const section of sections.value) section.showItem = types.includes(section.id)
  }

  /** Services of the appointment that stood in the sections: what was taken off there stays off when it is read anew. */
  const known = new Set<Id>()

  /** Each section has entries of its own for them. */
  function addServices({ service_arr }: AppointmentInfo) {
    const booked = service_arr.flatMap(({ product_id, product_name = '' }) => product_id && !known.has(product_id) ? [{ product_id, product_name }] : [])
    for (const { product_id } of booked) known.add(product_id)
    for (const { product_list } of sections.value) {
      product_list.push(...booked.filter(({ product_id }) => !product_list.some(entry => entry.product_id === product_id)).map(newEntry))
    }
  }

  const { submit: submitRecord, again } = useSubmit(async (data: SentSection[]) => {
    const handed = sections.value.map(section => JSON.stringify(section))
    const { order_id = '', id } = task()
    const answer = await save('/api/mch/user/saveCommunication', { data, order_id, user_id: customer() ?? 0, user_task_id: id })
    if (!answer.ok) {
      tell(answer)
      return false
    }
    // what was written since is still to be saved
    for (const section of sections.value.filter((section, at) => JSON.stringify(section) === handed[at])) {
      Object.assign(section, { content: '', img_list: [], next_date: undefined, product_list: section.product_list.map(newEntry) })
    }
    if (!await rewarded(answer)) toast('提交成功!')
    return true
  }, leave, FAREWELL)

  useUnsaved(() => written(sections.value))

  /** The page closes by itself, unless something on it would be lost. */
  function leave() {
    again()
    if (!isGuarded()) goBack()
  }

  /** Completes as soon as the practice is accepted; its points lead back. */
  async function practise(type: 1 | 2, file_arr: PracticeFile[], join_id: number) {
    const go = onward()
    const answer = await save('/api/mch/employee/addTempPractice', { type, file_arr, join_id })
    if (!answer.ok) tell(answer)
    else {
      void rewarded(answer).then((shown) => {
        if (!shown) toast('提交成功')
        else go(leave, FAREWELL)
      })
    }
    return answer.ok
  }

  return { sections, offered, levelPopup, offer, addServices, submitRecord, practise }
}
