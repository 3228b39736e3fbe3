import type { StaffTask } from '@contract/tasks'
import { computed, ref } from 'vue'
import { asShown } from '@/common/asShown'
import { tell } from '@/common/gate'
import type { Answer } from '@/common/req/answer'
import { mayBeSaved } from '@/common/req/attempts'
import { save } from '@/common/req/network'
import { useRowSubmit } from '@/common/submits'
import { newAmounts, renewed } from '@/rules/amounts'
import { useAmounts } from '../useAmounts'

/** What the keypad shows of a task. */
const shownOf = ({ task_title, product_arr = [] }: StaffTask) => [task_title, product_arr.map(({ product_id }) => product_id).sort()]

const GONE: Answer<never> = { code: -1, ok: false, message: '预约已完成或已移到别处，请重新查看', data: undefined as never }

/** The keypad on which an appointment is finished. */
export function useFinish({ finished, refused, rereads }: {
  finished: (task: StaffTask, score: number) => void
  /** The keypad stays open as it was, but the list may be out of date. */
  refused: () => unknown
  rereads: (task: StaffTask) => () => Promise<Answer<StaffTask | undefined>>
}) {
  const sheet = useAmounts()
  const { amounts, showKeyboard } = sheet
  const selectData = ref<StaffTask>()
  let reread: ReturnType<typeof rereads>

  /** Every task begins with a sheet of its own. */
  function changesData(task: StaffTask) {
    selectData.value = task
    reread = rereads(task)
    amounts.value = newAmounts(task.product_arr)
    showKeyboard.value = true
  }

  const { submit, pending: saving } = useRowSubmit(({ id }: StaffTask) => id, async (task) => {
    const [fields, read, sent] = [{ id: task.id, ...amounts.value }, reread, mayBeSaved()]
    let now: StaffTask | undefined
    const answer = await asShown(task, shownOf, async () => {
      const found = await read()
      now = found.data
      if (!found.ok || now) return found
      // one that was sent without an answer may be finished: sent again it counts once
      return sent ? { ...found, data: task } : GONE
    }, () => save('/api/mch/user/finishAppointUserTask', fields))
    if (!answer.ok) {
      tell(answer)
      if (now && selectData.value?.id === task.id) {
        sheet.take(renewed(amounts.value, task.product_arr, now.product_arr))
        selectData.value = now
      }
      // the next tap waits for no list
      void refused()
      return
    }
    // the keypad may be open for the next appointment by now
    if (selectData.value?.id === task.id) sheet.closeKeyBoard()
    finished(task, answer.score_info?.task_score ?? 0)
  })
  const tapSave = () => selectData.value && submit(selectData.value)
  const pending = computed(() => !!selectData.value && saving(selectData.value))

  return { ...sheet, selectData, pending, changesData, tapSave }
}
