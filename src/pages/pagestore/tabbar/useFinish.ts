import type { AmountRow, AppointmentAmounts, StaffTask } from '@contract/tasks'
import { computed, ref } from 'vue'
import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { useServices } from '@/common/services'
import { useRowSubmit } from '@/common/submits'
import { eraseDigit, newAmounts, typeDigit, withRows, type Place } from '@/rules/amounts'

/** The keypad on which the money and the services of a finished appointment are entered. */
export function useFinish({ finished, refused }: {
  finished: (task: StaffTask, score: number) => void
  /** The keypad stays open as it was, but the list may be out of date. */
  refused: () => void
}) {
  const showKeyboard = ref(false)
  const selectData = ref<StaffTask>()
  const amounts = ref<AppointmentAmounts>(newAmounts())
  const inputClass = ref<Place>('amount')
  const { serviceList, getServiceList, addService } = useServices()

  /** Every task begins with a sheet of its own. */
  function changesData(task: StaffTask) {
    selectData.value = task
    amounts.value = newAmounts(task.product_arr)
    showKeyboard.value = true
  }

  function closeKeyBoard() {
    showKeyboard.value = false
  }

  const inputChange = (digit: string) => amounts.value = typeDigit(amounts.value, inputClass.value, digit)
  const backspace = () => amounts.value = eraseDigit(amounts.value, inputClass.value)

  function delProduct(at: number) {
    amounts.value = withRows(amounts.value, amounts.value.product_arr.filter((_, row) => row !== at))
  }

  function confirmEditTag(chosen: AmountRow[]) {
    amounts.value = withRows(amounts.value, chosen)
  }

  const { submit, pending: saving } = useRowSubmit(({ id }: StaffTask) => id, async (task) => {
    const answer = await save('/api/mch/user/finishAppointUserTask', { id: task.id, ...amounts.value })
    if (!answer.ok) {
      tell(answer)
      return refused()
    }
    // the keypad may be open for the next appointment by now
    if (selectData.value?.id === task.id) closeKeyBoard()
    finished(task, answer.score_info?.task_score ?? 0)
  })
  const tapSave = () => selectData.value && submit(selectData.value)
  const pending = computed(() => !!selectData.value && saving(selectData.value))

  return {
    showKeyboard, selectData, amounts, inputClass, serviceList, pending,
    changesData, closeKeyBoard, inputChange, backspace, delProduct, confirmEditTag, getServiceList, addService, tapSave,
  }
}

export type Finish = ReturnType<typeof useFinish>
