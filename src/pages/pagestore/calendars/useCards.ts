import type { Appointment } from '@contract/appointments'
import { computed, nextTick, ref, watch } from 'vue'
import { busy, toast, unnoticed } from '@/common/feedback'
import { tell } from '@/common/gate'
import { save } from '@/common/req/network'
import { stored } from '@/common/storage'
import { newAttempt } from '@/common/submits'
import { COLUMN, QUARTER, ROW } from '@/rules/book'
import { parseTime } from '@/rules/dates'
import { WEEKDAYS } from '@/rules/dayStrip'
import type { BookDay } from './useBook'

/** So far below and right of the corner of what is seen a new card appears, in px. */
const CORNER = { x: 105, y: 100 }

/** What is said of a new card beside its place. */
function walkIn(date: string) {
  const [year, month, day] = date.split('-')
  return {
    consumerName: '游客', tipTxt: '双击即可编辑预约', color: '#888888', username: '', year, month, day, startDay: day, endDay: day, cDate: WEEKDAYS[parseTime(date).getDay()],
  }
}

/** Wherever it is put, it becomes one appointment. */
type NewCard = Appointment & { attempt: string }

interface Shown { book: BookDay, date: string, shop_id: number | '' }

/** The cards of a day, with new ones that the server does not know yet, and how they are brought elsewhere. */
export function useCards(day: Shown, reload: () => Promise<unknown>) {
  const placeholders = ref<NewCard[]>([])
  /** A book that is read again brings those that were put into it, and leaves the others; one with another day or other technicians has no place for them. */
  watch(() => [day.date, day.shop_id, ...day.book.head_arr.map(({ user_id }) => user_id)].join(), () => placeholders.value = [])
  watch(() => day.book, () => placeholders.value = placeholders.value.filter(card => !card.s_time))
  const cards = computed(() => [...day.book.dayList, ...placeholders.value])

  const wide = computed(() => day.book.head_arr.length === 1)
  /** The last line ends the day. */
  const rows = computed(() => Math.max(0, day.book.left_arr.length - 1))

  let newest = 0
  function tapAddBtn(seen: { left: number, top: number }) {
    const y = Math.min(seen.top + CORNER.y, (rows.value - 4) * ROW)
    const x = wide.value ? 0 : Math.min(seen.left + CORNER.x, (day.book.head_arr.length - 1) * COLUMN)
    placeholders.value.push({
      attempt: newAttempt(), appoint_id: -1, service_id: --newest, service_user_id: -1, consumerName: '请移动到对应的技师和时间', consumerId: 0, consumerType: 0,
      mobile: '', remark: '', s_time: '', e_time: '', time_diff: 60, x, y, confirmation: 0, service_arr: [],
    })
  }

  /** One move at a time: until it is answered no other card leaves its place. Whatever the answer, the book is read again meanwhile. */
  const moving = ref(false)

  async function editFun(card: Appointment, column: number, row: number) {
    const { user_id, name } = day.book.head_arr[column]
    const times = day.book.left_arr
    const created = placeholders.value.find(({ service_id }) => service_id === card.service_id)
    moving.value = true
    const { book } = day
    const place = { x: column * COLUMN, y: row * ROW, service_user_id: user_id, s_time: times[row].title, e_time: times[row + card.time_diff / QUARTER].title }
    const answer = await busy('', () => save('/api/mch/user/moveAppointmentCard', {
      ...card, ...place, nowName: name, product: [], mch_id: stored.get('mch_id'), shop_id: day.shop_id, date: day.date,
      ...created && { ...walkIn(day.date), appoint_id: -1, service_arr: [{ user_id: '', s_time: place.s_time, e_time: place.e_time }] },
    }))
    moving.value = false
    if (!answer.ok) tell(answer)
    else if (created) toast('点击卡片即可编辑预约')
    else Object.assign(book.dayList.find(({ service_id }) => service_id === card.service_id) ?? {}, place)
    // a new one stays where it was put until the book brings it with its number
    if (created) placeholders.value = answer.ok || answer.lost ? [{ ...created, ...place, consumerName: '游客', appoint_id: answer.ok ? 0 : -1 }] : []
    // what was saved has not failed when the book does not come
    void unnoticed(reload)
  }

  /** The card as the server knows it; a new one that the book has not brought yet is asked for. */
  async function storedCard(card: Appointment) {
    if (card.appoint_id > 0 || !card.s_time) return card
    const before = new Set(day.book.dayList.map(({ service_id }) => service_id))
    if (!await busy('', reload)) return undefined
    await nextTick()
    return day.book.dayList.find(({ service_id, service_user_id, s_time }) => !before.has(service_id) && service_user_id === card.service_user_id && s_time === card.s_time)
  }

  return { cards, wide, rows, moving, tapAddBtn, editFun, storedCard }
}
