import type { AppointmentInfo, Receipt } from '@contract/taskGuide'
import type { AmountRow, AppointmentAmounts, StaffTask } from '@contract/tasks'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { post, save } from '@/common/req/network'
import { useSubmit } from '@/common/submits'
import { recordIn, useTouched } from '@/common/touched'
import { useAmounts } from '../useAmounts'

type Opened = Partial<StaffTask>

/** What the keypad begins with: nothing stands where nothing was paid. */
function entered({ amount, performance, product_num, labor_costs, nursing_costs }: Receipt, rows: AmountRow[]): AppointmentAmounts {
  const shown = (value: number | string) => Number(value) ? value : ''
  return {
    amount: shown(amount), performance: shown(performance), product_num: shown(product_num),
    labor_costs: shown(labor_costs), nursing_costs: shown(nursing_costs), product_arr: rows.map(row => ({ ...row })),
  }
}

/** The appointment that a task belongs to: what it brought, and what the customer says of it. */
export function useAppointment(task: () => Opened, arrived: (appointment: AppointmentInfo) => void) {
  const ask = (forSave = false) => post('/api/mch/noLogin/getAppointmentInfo', { user_id: task().user_id, appoint_id: task().order_id }, forSave)
  const { data: appointment, problem, load } = useLoad(() => ask(), arrived, true)
  /** They add up, and count together. */
  const { filled, saveTouched } = useTouched(async () => recordIn(await ask(true), ({ amount_arr, service_arr }) => ({ amounts: entered(amount_arr, service_arr) })))
  const sheet = useAmounts()

  /** Amounts of others are only looked at. */
  function openReceipt() {
    const { my_task = true } = task()
    if (!appointment.value || !my_task) return
    sheet.amounts.value = entered(appointment.value.amount_arr, appointment.value.service_arr)
    filled({ amounts: sheet.amounts.value })
    sheet.inputClass.value = 'amount'
    sheet.showKeyboard.value = true
  }

  const { submit: saveReceipt, pending } = useSubmit(async () => {
    const answer = await saveTouched({ amounts: sheet.amounts.value }, ({ amounts }) => save('/api/mch/user/changeAppointAmount', { appoint_id: task().order_id, ...amounts }))
    if (!answer.ok) {
      tell(answer)
      return
    }
    sheet.closeKeyBoard()
    const { product_arr, ...fields } = sheet.amounts.value
    const fresh = await ask()
    // the records that are being written stay as they are
    const { amount_arr, service_arr } = fresh.ok ? fresh.data : { amount_arr: { ...fields, item_arr: product_arr }, service_arr: product_arr }
    if (appointment.value) appointment.value = { ...appointment.value, amount_arr, service_arr }
  })

  /** Shows the customer's review to others, or hides it. */
  const { submit: showReview } = useSubmit(async (is_show: number) => {
    const review = appointment.value?.comment_info
    if (!review || review.is_show === is_show) return
    const before = review.is_show
    review.is_show = is_show
    const answer = await save('/api/mch/customer/changeAppointmentCommentStatus', { comment_id: review.id, is_show })
    if (!answer.ok) {
      review.is_show = before
      tell(answer)
    }
  })

  return { appointment, problem, load, sheet, pending, openReceipt, saveReceipt, showReview }
}
