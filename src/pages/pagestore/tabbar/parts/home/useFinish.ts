import type { StaffTask } from '@contract/tasks'
import { computed, ref } from 'vue'
import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { useRowSubmit } from '@/common/submits'
import { newAmounts } from '@/rules/amounts'
import { useAmounts } from '../useAmounts'

/** The keypad on which an appointment is finished. */
export function useFinish({ finished, refused }: {
  finished: (task: StaffTask, score: number) => void
  /** The keypad stays open as it was, but the list may be out of date. */
  refused: () => unknown
}) {
  const sheet = useAmounts()
  const { amounts, showKeyboard } = sheet
  const selectData = ref<StaffTask>()

  /** Every task begins with a sheet of its own. */
  function changesData(task: StaffTask) {
    selectData.value = task
    amounts.value = newAmounts(task.product_arr)
    showKeyboard.value = true
  }

  const { submit, pending: saving } = useRowSubmit(({ id }: StaffTask) => id, async (task) => {
    const answer = await save('/api/mch/user/finishAppointUserTask', { id: task.id, ...amounts.value })
    if (!answer.ok) {
      tell(answer)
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
