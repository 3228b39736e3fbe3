import type { AmountRow } from '@contract/tasks'
import { ref } from 'vue'
import { useServices } from '@/subjects/services'
import { eraseDigit, newAmounts, typeDigit, withRows, type Place } from '@/rules/amounts'

/** The money and the services of an appointment, as they are typed on the keypad. */
export function useAmounts() {
  const showKeyboard = ref(false)
  const amounts = ref(newAmounts())
  const inputClass = ref<Place>('amount')
  const { serviceList, getServiceList, addService } = useServices()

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

  return { showKeyboard, amounts, inputClass, serviceList, closeKeyBoard, inputChange, backspace, delProduct, confirmEditTag, getServiceList, addService }
}

export type Amounts = ReturnType<typeof useAmounts>
