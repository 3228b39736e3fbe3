import type { AmountRow, AppointmentAmounts } from '@contract/tasks'
import { ref } from 'vue'
import { useServices } from '@/subjects/services'
import { eraseDigit, newAmounts, typeDigit, withRows, type Place } from '@/rules/amounts'

/** The money and the services of an appointment, as they are typed on the keypad. */
export function useAmounts() {
  const showKeyboard = ref(false)
  const amounts = ref(newAmounts())
  const inputClass = ref<Place>('amount')
  const services = useServices()

  function closeKeyBoard() {
    showKeyboard.value = false
  }

  const inputChange = (digit: string) => amounts.value = typeDigit(amounts.value, inputClass.value, digit)
  const backspace = () => amounts.value = eraseDigit(amounts.value, inputClass.value)

  /** Digits go on to the service that they went to before, and nowhere once it is gone. */
  function take(changed: AppointmentAmounts) {
    const { value: place } = inputClass
    if (typeof place === 'number') inputClass.value = changed.product_arr.indexOf(amounts.value.product_arr[place])
    amounts.value = changed
  }

  const confirmEditTag = (chosen: AmountRow[]) => take(withRows(amounts.value, chosen))

  const delProduct = (at: number) => confirmEditTag(amounts.value.product_arr.filter((_, row) => row !== at))

  return { showKeyboard, amounts, inputClass, services, closeKeyBoard, inputChange, backspace, delProduct, confirmEditTag, take }
}

export type Amounts = ReturnType<typeof useAmounts>
