import type { ServiceProduct } from '@contract/services'
import type { AppointmentAmounts, StaffTask } from '@contract/tasks'
import { ref } from 'vue'
import { busy, tell, toast } from '@/common/feedback'
import { post, save } from '@/common/req/network'
import { stored } from '@/common/storage'
import { useSubmit } from '@/common/submits'
import { eraseDigit, newAmounts, typeDigit, withRows, type Place } from '@/rules/amounts'

/** The keypad on which an appointment's money is entered; `finished` hears of every task that is done. */
export function useFinish(finished: (task: StaffTask, score: number) => void) {
  const showKeyboard = ref(false)
  const selectData = ref<StaffTask>()
  const amounts = ref<AppointmentAmounts>(newAmounts())
  const inputClass = ref<Place>('amount')
  const serviceList = ref<ServiceProduct[]>([])

  /** What was typed is kept only for the task that it belongs to. */
  function changesData(task: StaffTask) {
    if (selectData.value?.id !== task.id) {
      amounts.value = newAmounts(task.product_arr)
      inputClass.value = 'amount'
    }
    selectData.value = task
    showKeyboard.value = true
  }

  function closeKeyBoard() {
    showKeyboard.value = false
    selectData.value = undefined
  }

  const inputChange = (digit: string) => amounts.value = typeDigit(amounts.value, inputClass.value, digit)
  const backspace = () => amounts.value = eraseDigit(amounts.value, inputClass.value)

  function delProduct(at: number) {
    amounts.value = withRows(amounts.value, amounts.value.product_arr.filter((_, row) => row !== at))
  }

  /** The chosen services become the rows; those that stay keep their amounts. */
  function confirmEditTag(services: ServiceProduct[]) {
    const before = amounts.value.product_arr
    amounts.value = withRows(amounts.value, services.map(service => before.find(({ product_id }) => product_id === service.product_id) ?? { ...service, amount: 0 }))
  }

  async function getServiceList() {
    const answer = await post('/api/mch/user/getServiceProductList', { mch_id: stored.get('mch_id') })
    if (answer.code === 0) serviceList.value = answer.data.data
  }

  async function addService(product_name: string) {
    const answer = await busy('提交中...', () => save('/api/mch/user/addServiceProductTag', { mch_id: stored.get('mch_id'), product_name }))
    if (answer.code !== 0) {
      tell(answer)
      return false
    }
    serviceList.value = [...serviceList.value, answer.data]
    toast('添加成功')
    return true
  }

  const { submit: tapSave, pending } = useSubmit(async () => {
    const task = selectData.value
    if (!task) return false
    const answer = await save('/api/mch/user/finishAppointUserTask', { id: task.id, ...amounts.value })
    if (answer.code !== 0) {
      tell(answer)
      return false
    }
    closeKeyBoard()
    finished(task, answer.score_info?.task_score ?? 0)
    return false
  })

  return {
    showKeyboard, selectData, amounts, inputClass, serviceList, pending,
    changesData, closeKeyBoard, inputChange, backspace, delProduct, confirmEditTag, getServiceList, addService, tapSave,
  }
}

export type Finish = ReturnType<typeof useFinish>
