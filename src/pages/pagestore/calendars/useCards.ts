import type { Appointment } from '@contract/appointments'
import type { Id } from '@contract/envelope'
import { computed, nextTick, ref, shallowRef, watch } from 'vue'
import { asShown } from '@/common/asShown'
import { busy, toast, unnoticed } from '@/common/feedback'
import { tell } from '@/common/gate'
import type { Answer } from '@/common/req/answer'
import { post, save } from '@/common/req/network'
import { stored } from '@/common/storage'
import { newAttempt } from '@/common/submits'
import { cardsOf, COLUMN, faceOf, QUARTER, ROW, WALK_IN } from '@/rules/book'
import { parseTime } from '@/rules/dates'
import { WEEKDAYS } from '@/rules/dayStrip'
import type { BookDay } from './useBook'

/** So far below and right of the corner of what is seen a new card appears, in px. */
const CORNER = { x: 105, y: 100 }

/** What is said of a new card beside its place. */
function walkIn(date: string) {
  const [year, month, day] = date.split('-')
  return {
    consumerName: WALK_IN, tipTxt: '双击即可编辑预约', color: '#888888', username: '', year, month, day, startDay: day, endDay: day, cDate: WEEKDAYS[parseTime(date).getDay()],
  }
}

/** Wherever it is put, it becomes one appointment. */
type NewCard = Appointment & { attempt: string }

/** The cards of a day, with new ones that the server does not know yet, and how they are brought elsewhere. */
export function useCards(day: { book: BookDay }, reload: () => Promise<unknown>) {
  /** The book as it is drawn. While a finger holds a card it stands still. */
  const book = shallowRef(day.book)
  const still = ref(false)
  const placeholders = ref<NewCard[]>([])
  const placesOf = ({ date, shop_id, head_arr }: BookDay) => [date, shop_id, ...head_arr.map(({ user_id }) => user_id)].join()

  /** A book that is read again brings those that were put into it, and leaves the others; one with another day or other technicians has no place for them. */
  function show() {
    if (book.value === day.book) return
    placeholders.value = placesOf(day.book) === placesOf(book.value) ? placeholders.value.filter(card => !card.s_time) : []
    book.value = day.book
  }
  watch([() => day.book, still], () => still.value || show())
  const cards = computed(() => [...book.value.dayList, ...placeholders.value])

  const wide = computed(() => book.value.head_arr.length === 1)
  /** The last line ends the day. */
  const rows = computed(() => Math.max(0, book.value.left_arr.length - 1))

  let newest = 0
  function tapAddBtn(seen: { left: number, top: number }) {
    const y = Math.min(seen.top + CORNER.y, (rows.value - 4) * ROW)
    const x = wide.value ? 0 : Math.min(seen.left + CORNER.x, (book.value.head_arr.length - 1) * COLUMN)
    placeholders.value.push({
      attempt: newAttempt(), appoint_id: -1, service_id: --newest, service_user_id: -1, consumerName: '请移动到对应的技师和时间', consumerId: 0, consumerType: 0,
      mobile: '', remark: '', s_time: '', e_time: '', time_diff: 60, x, y, confirmation: 0, service_arr: [],
    })
  }

  /** What stood in the book before a new card was first sent. */
  const before = new Map<Id, Id[]>()

  /** The card under the finger as it is by now, or nothing where it stands no more. It is on its way while the finger is: a move then goes out at once. */
  let held: Promise<Answer<Appointment | undefined>>
  function readAnew({ appoint_id, service_id }: Appointment) {
    // a new one stands nowhere yet
    if (appoint_id <= 0) return
    const { date, shop_id, user_id } = book.value
    held = post('/api/mch/user/getDayReservation', { date, shop_id, user_id }, true)
      .then(answer => ({ ...answer, data: answer.ok ? cardsOf(answer.data).find(one => one.service_id === service_id) : undefined }))
  }

  /** Whatever the answer, the book is read again meanwhile. */
  async function editFun(card: Appointment, column: number, row: number) {
    const { date, shop_id, head_arr, left_arr: times, dayList } = book.value
    const { user_id, name } = head_arr[column]
    const created = placeholders.value.find(({ service_id }) => service_id === card.service_id)
    const known = created?.s_time ? await storedCard(created) : undefined
    // one that was saved goes by its number, or not at all
    if (created?.appoint_id === 0 && !known) return
    const moved = known ?? card
    const anew = known ? undefined : created
    if (anew && !before.has(anew.service_id)) before.set(anew.service_id, dayList.map(({ service_id }) => service_id))
    const work = { service_user_id: user_id, s_time: times[row].title, e_time: times[row + card.time_diff / QUARTER].title }
    const place = { x: column * COLUMN, y: row * ROW, ...work }
    const send = () => save('/api/mch/user/moveAppointmentCard', {
      ...moved, ...place, nowName: name, product: [], mch_id: stored.get('mch_id'), shop_id, date,
      ...anew && { ...walkIn(date), appoint_id: -1, service_arr: [{ user_id: '', s_time: place.s_time, e_time: place.e_time }] },
    })
    const answer = await busy('', () => created ? send() : asShown(card, faceOf, () => held, send))
    show()
    if (!answer.ok) tell(answer)
    else if (anew) toast('点击卡片即可编辑预约')
    else {
      const isMoved = ({ service_id }: { service_id: Id }) => service_id === moved.service_id
      Object.assign(book.value.dayList.find(isMoved) ?? {}, place)
      // a sheet that is opened before the book has come says so, too
      for (const { service_arr } of book.value.dayList) Object.assign(service_arr.find(isMoved) ?? {}, { ...work, user_id, name })
    }
    // a new one stays where it was put until the book brings it with its number
    if (anew) placeholders.value = answer.ok || answer.lost ? [{ ...anew, ...place, consumerName: WALK_IN, appoint_id: answer.ok ? 0 : -1 }] : []
    // what was saved has not failed when the book does not come
    void unnoticed(reload)
  }

  /** The card as the server knows it; a new one that was sent is looked for in the book. */
  async function storedCard(card: Appointment) {
    const others = before.get(card.service_id)
    if (!others) return card
    if (!await busy('', reload)) return undefined
    await nextTick()
    const found = day.book.dayList.find(({ service_id, service_user_id, s_time }) => !others.includes(service_id) && service_user_id === card.service_user_id && s_time === card.s_time)
    if (!found && !card.appoint_id) toast('预约已移到别处或删除，请重新查看')
    return found
  }

  return { book, still, cards, wide, rows, tapAddBtn, readAnew, editFun, storedCard }
}
