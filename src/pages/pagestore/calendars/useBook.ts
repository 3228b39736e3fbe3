import type { Appointment, TechnicianColumn, TimeRow } from '@contract/appointments'
import type { Id } from '@contract/envelope'
import { computed, ref } from 'vue'
import { useStores } from '@/subjects/stores'
import { useFilter, useLoad } from '@/common/loads'
import { onReturn } from '@/common/onReturn'
import type { Answer } from '@/common/req/answer'
import { post } from '@/common/req/network'
import { knownUser } from '@/common/userInfo'
import { cardsOf } from '@/rules/book'
import { dayText, parseTime } from '@/rules/dates'

export interface ShownDay { year: number | string, month: number | string, day: number | string }

export const TABS = { day: 1, month: 2, shifts: 3 }

/** A day as the book shows it: what belongs to it comes and goes together. */
export interface BookDay { date: string, shop_id: Id | '', user_id: Id | '', head_arr: TechnicianColumn[], left_arr: TimeRow[], dayList: Appointment[] }

const textOf = ({ year, month, day }: ShownDay) => dayText(parseTime(`${year}-${month}-${day}`))

/** What the page shows: whose appointments, of which store and day, and in which of its tabs. */
export function useBook() {
  const { stores, problem: noStores, findStore } = useStores('tell', () => open())
  const tabIndex = ref(TABS.day)
  const { choices, follow } = useFilter({ date: dayText(new Date()), shop_id: '' as Id | '', user_id: '' as Id | '' })
  /** Employees ask for their own appointments alone. */
  let own: Id | '' = ''
  const shop_id = computed(() => choices.value.shop_id)
  const user_id = computed(() => choices.value.user_id)

  const { data: book, problem: unread, load } = useLoad(async (): Promise<Answer<BookDay>> => {
    const day = { ...choices.value }
    const [lines, cards] = await Promise.all([post('/api/mch/user/getDayCoordinate', day), post('/api/mch/user/getDayReservation', day)])
    if (!lines.ok || !cards.ok) return { ...lines.ok ? cards : lines, data: undefined as never }
    return { ...cards, data: { ...day, head_arr: lines.data.employeeList, left_arr: lines.data.timeList, dayList: cardsOf(cards.data) } }
  })
  /** There is no day without a store. */
  const reload = async () => !shop_id.value || await load()
  const choose = follow(reload)
  /** Without stores there is nothing to show; a month loads by itself. */
  const problem = computed(() => noStores.value || (tabIndex.value === TABS.month ? '' : unread.value))

  /** The merchant has no store yet. */
  const storeless = ref(false)

  /** Opens on a day, or on the one that was chosen, and with the store and its technician that were chosen while that is there. */
  async function open(day?: ShownDay) {
    const [user, store] = await Promise.all([knownUser(), findStore(shop_id.value || undefined)])
    if (noStores.value) return
    storeless.value = !store
    own = user && !user.is_boss ? user.id : ''
    const kept = !!store && store.value === shop_id.value
    await choose({ ...day && { date: textOf(day) }, shop_id: store?.value ?? '', user_id: kept ? user_id.value : own })
  }

  // others use the same book; and whoever had no store was led to where one is made
  onReturn(() => shop_id.value ? reload() : open())

  function tapHeadIcon(tab: number) {
    if (tab === tabIndex.value) return
    tabIndex.value = tab
    if (tab === TABS.day) void reload()
  }

  function tapDay(day: ShownDay) {
    tabIndex.value = TABS.day
    const date = textOf(day)
    // while nothing is shown there is nothing that the choice could go back to
    if (!book.value) choices.value = { ...choices.value, date }
    void choose({ date })
  }

  /** Whoever was chosen stays, also when that book does not come: shifts are set for them. */
  function changeUser(user: Id | '', shop = shop_id.value) {
    book.value = undefined
    void choose({ shop_id: shop, user_id: user })
  }
  /** Another store begins with all of its technicians. */
  const changeShop = (store: Id) => changeUser(own, store)

  return { stores, tabIndex, choices, shop_id, user_id, book, problem, storeless, open, reload, tapHeadIcon, tapDay, changeShop, changeUser }
}
