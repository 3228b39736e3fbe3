import type { Appointment } from '@contract/appointments'
import { computed, ref, watch } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { stored } from '@/common/storage'
import { COLUMN, QUARTER, ROW } from '@/rules/book'
import type { BookDay } from './useBook'

/** So far below and right of the corner of what is seen a new card appears, in px. */
const CORNER = { x: 105, y: 100 }

interface Shown { book: BookDay, date: string, shop_id: number | '' }

/** The cards of a day, with new ones that the server does not know yet, and how they are brought elsewhere. */
export function useCards(day: Shown, reload: () => Promise<unknown>) {
  const placeholders = ref<Appointment[]>([])
  watch(() => day.book, () => placeholders.value = [])
  const cards = computed(() => [...day.book.dayList, ...placeholders.value])

  const wide = computed(() => day.book.head_arr.length === 1)
  /** The last line ends the day. */
  const rows = computed(() => Math.max(0, day.book.left_arr.length - 1))

  function tapAddBtn(seen: { left: number, top: number }) {
    const y = Math.min(seen.top + CORNER.y, (rows.value - 4) * ROW)
    const x = wide.value ? 0 : Math.min(seen.left + CORNER.x, (day.book.head_arr.length - 1) * COLUMN)
    placeholders.value.push({
      appoint_id: -1, service_id: -1 - placeholders.value.length, service_user_id: -1, consumerName: '请移动到对应的技师和时间', consumerId: 0, consumerType: 0,
      mobile: '', remark: '', s_time: '', e_time: '', time_diff: 60, x, y, confirmation: 0, service_arr: [],
    })
  }

  /** One move at a time: until it is answered no other card leaves its place. Whatever the answer, the book shows what the server has. */
  const moving = ref(false)

  async function editFun(card: Appointment, column: number, row: number) {
    const { user_id, name } = day.book.head_arr[column]
    const times = day.book.left_arr
    const created = card.appoint_id === -1
    moving.value = true
    const answer = await busy('', () => save('/api/mch/user/moveAppointmentCard', {
      ...card, x: column * COLUMN, y: row * ROW, service_user_id: user_id, nowName: name,
      s_time: times[row].title, e_time: times[row + card.time_diff / QUARTER].title,
      product: [], mch_id: stored.get('mch_id'), shop_id: day.shop_id, date: day.date,
      ...created && { consumerName: '游客' },
    }))
    if (!answer.ok) tell(answer)
    else if (created) toast('点击卡片即可编辑预约')
    await reload()
    moving.value = false
  }

  return { cards, wide, rows, moving, tapAddBtn, editFun }
}
