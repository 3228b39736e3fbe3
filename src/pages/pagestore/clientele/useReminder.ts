import type { SavedDate } from '@contract/specialDates'
import { computed, reactive, ref } from 'vue'
import { useReward } from '@/subjects/rewards'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { post, save } from '@/common/req/network'
import { goBack } from '@/common/routes'
import { useSubmit } from '@/common/submits'
import { recordIn, useTouched } from '@/common/touched'
import { useUnsaved } from '@/common/unsaved'
import { reminderFault, reminderOf, weekdayName } from '@/rules/specialDates'

/** What another type begins with. The hour of a visit, the marked days and the wheels stay as they are. */
const CLEARED = { type: null, remind_date: null, date_type: null, remark: '', repeat_cycle: null, week: null, remind_type: null }

/** One date or reminder of a customer, new or known, until it is saved or deleted. */
export function useReminder() {
  const { levelPopup, rewarded } = useReward()
  const { filled, saveTouched } = useTouched<SavedDate>(async () => recordIn(
    await post('/api/mch/customer/getSpecialDateList', { user_id: form.user_id }, true),
    dates => dates.filter(({ id }) => id === form.id).map(date => ({ ...date, user_id: form.user_id }))[0],
  ))
  const form = reactive<SavedDate>({ ...CLEARED, user_id: 0, defaultValue: [0, 0, 0], arrive_time: null, remind_dates: [] })
  /** The date in the words of the wheels, once it was chosen there. */
  const dateText = ref('')
  const reminder = computed(() => reminderOf(form.type))

  function open({ detail_id, item }: { detail_id?: string, item?: string }) {
    const known: Partial<SavedDate> = item ? JSON.parse(item) : { user_id: Number(detail_id) }
    Object.assign(form, known, {
      week: weekdayName(known.week) ? Number(known.week) : null,
      defaultValue: known.defaultValue ?? [0, 0, 0],
      remind_dates: known.remind_dates ?? [],
    })
    filled(form)
    begin()
  }

  /** What was written about an event, while another type is looked at. */
  let noted = ''

  function choose(type: number) {
    if (type === Number(form.type)) return
    if (reminder.value?.kind === 'event') noted = form.remark
    Object.assign(form, CLEARED, { type, remark: reminderOf(type)?.kind === 'event' ? noted : '' })
    dateText.value = ''
  }

  /** Marks a day of a treatment, or takes its mark away. */
  function mark(day: string) {
    form.remind_dates = form.remind_dates.includes(day) ? form.remind_dates.filter(one => one !== day) : [...form.remind_dates, day]
  }

  const send = (whole: SavedDate) => save('/api/mch/customer/submitSpecialDate', whole)
  const { submit, pending, done } = useSubmit(async () => {
    const fault = reminderFault(form)
    if (fault) {
      toast(fault)
      return false
    }
    const answer = await busy('提交中...', () => form.id ? saveTouched(form, send) : send(form))
    if (!answer.ok) tell(answer)
    else if (!await rewarded(answer)) toast('保存成功!')
    return answer.ok
  }, goBack, 500)

  const { submit: remove, pending: removing, done: removed } = useSubmit(async () => {
    if (!form.id || !await confirmed('是否删除本条客户关怀？')) return false
    const { id } = form
    const answer = await busy('', () => save('/api/mch/customer/delSpecialDate', { id }))
    if (answer.ok) toast('删除成功')
    else tell(answer)
    return answer.ok
  }, goBack, 500)
  const begin = useUnsaved(() => form, () => done.value || removed.value)

  return { form, reminder, dateText, levelPopup, open, choose, mark, submit, remove, waiting: computed(() => pending.value || removing.value) }
}
