import { computed, ref, shallowRef, watch } from 'vue'
import { unnoticed } from '@/common/feedback'
import { useTimers } from '@/common/timers'
import { today } from '@/common/today'
import { addDays, addMonths, dayText, monthText, parseTime } from '@/rules/dates'
import { lunarOf, type LunarFacts } from '@/rules/lunar'
import { monthDays, type MonthDay } from '@/rules/monthDays'

/** A label on one day, such as a shift. What else it carries stays with it. */
export interface SignEntry { date: string, title: string }

export interface DayCell extends MonthDay {
  lunar: LunarFacts
  /** What is written under the number: a festival, a solar term, or the lunar day. */
  dayLunar: string
  isHoliday: boolean
}

export interface MonthChange { year: number, month: number, type: 'prev' | 'next' | 'today' | 'normal' }

export interface DayChange {
  date: string
  year: number
  month: string
  day: number
  week: number
  sign: SignEntry[]
  lunar?: LunarFacts
  /** 1: the day was selected already. */
  is_today?: 1
}

interface Emit {
  (event: 'dayChange', day: DayChange): void
  (event: 'monthChange', month: MonthChange): void
  (event: 'shrinkClick', state: 'week' | 'month'): void
}

interface Props {
  showLunar: boolean
  setting: boolean
  firstDayOfWeek: 'monday' | 'sunday'
  signList: SignEntry[]
  mayLeave?: () => Promise<boolean>
}

const HOLIDAYS = ['元旦', '春节', '清明节', '劳动节', '端午节', '中秋节', '国庆节']
const SLOTS = [0, 1, 2]
/** So long an arrow has its way, in ms. */
const STEP = 400

const sameMonth = (one: Date, other: Date) => monthText(one) === monthText(other)

/**
 * What the calendar shows: three pages in a ring, each a month or, folded, a week. Everything follows the
 * selected day; its page is the one in view, with those before and after it on either side.
 */
export function useCalendar(props: Props, emit: Emit) {
  const { after } = useTimers()
  const selDate = shallowRef(parseTime(today.value))
  /** The page in view. */
  const tranIndex = ref(1)
  /** Folded to a week. */
  const shrinkType = ref(false)
  const signArr = ref<SignEntry[]>([])
  let locked = false

  watch(() => [...props.signList], list => signArr.value = list, { immediate: true })

  const selected = computed(() => dayText(selDate.value))
  const signs = computed(() => {
    const byDay = new Map<string, SignEntry[]>()
    for (const sign of signArr.value) {
      const day = dayText(parseTime(sign.date))
      byDay.set(day, [...byDay.get(day) ?? [], sign])
    }
    return byDay
  })
  const signsOf = ({ date }: MonthDay) => signs.value.get(date) ?? []

  const months = new Map<string, DayCell[]>()

  function monthOf(day: Date) {
    const name = monthText(day)
    const known = months.get(name)
    if (known) return known
    const cells = monthDays(day.getFullYear(), day.getMonth() + 1, props.firstDayOfWeek === 'sunday' ? 0 : 1, 6).map((cell): DayCell => {
      const lunar = lunarOf(parseTime(cell.date))
      const dayLunar = lunar.festival || lunar.lunarFestival || lunar.Term || lunar.IDayCn
      return { ...cell, lunar, dayLunar, isHoliday: HOLIDAYS.includes(dayLunar) }
    })
    months.set(name, cells)
    return cells
  }

  function weekOf(day: Date) {
    const cells = monthOf(day)
    const at = cells.findIndex(({ date }) => date === dayText(day))
    return cells.slice(at - at % 7, at - at % 7 + 7)
  }

  const stepped = (by: number) => shrinkType.value ? addDays(selDate.value, 7 * by) : addMonths(selDate.value, by)
  const pages = computed(() => SLOTS.map((slot) => {
    const day = stepped((slot - tranIndex.value + 4) % 3 - 1)
    return shrinkType.value ? weekOf(day) : monthOf(day)
  }))
  const showToday = computed(() => !pages.value[tranIndex.value].some(({ date, dayType }) => date === today.value && (shrinkType.value || dayType === 'normal')))

  function select(day: Date, type: MonthChange['type']) {
    const before = selDate.value
    selDate.value = day
    if (!sameMonth(before, day)) emit('monthChange', { year: day.getFullYear(), month: day.getMonth() + 1, type })
  }

  /** Whoever has not chosen another day goes along to the new one; while days are being labelled the month stays. */
  watch(today, (day, before) => {
    if (selected.value === before && !props.setting) unnoticed(() => select(parseTime(day), 'today'))
  })

  /** The carousel came to rest after a swipe, or follows an arrow. */
  function settle(slot: number) {
    if (slot === tranIndex.value) return
    const forward = slot === (tranIndex.value + 1) % 3
    const day = stepped(forward ? 1 : -1)
    tranIndex.value = slot
    select(day, forward ? 'next' : 'prev')
  }

  function arrow(type: 'prev' | 'next', day = stepped(type === 'next' ? 1 : -1)) {
    if (props.setting || locked) return
    locked = true
    after(STEP, () => locked = false)
    tranIndex.value = (tranIndex.value + (type === 'next' ? 1 : 2)) % 3
    select(day, type)
  }

  function tap(cell: DayCell) {
    const { date, year, month, day, week, dayType, lunar } = cell
    const again = date === selected.value
    if (dayType !== 'normal' && !shrinkType.value) return arrow(dayType, parseTime(date))
    select(parseTime(date), dayType)
    if (dayType !== 'normal') return
    const more = again ? { is_today: 1 as const } : props.showLunar ? { lunar } : {}
    emit('dayChange', { date, year, month: String(month).padStart(2, '0'), day, week, sign: signsOf(cell), ...more })
  }

  async function backToToday() {
    if (!props.mayLeave || await props.mayLeave()) select(parseTime(today.value), 'today')
  }

  function changeShrink() {
    shrinkType.value = !shrinkType.value
    emit('shrinkClick', shrinkType.value ? 'week' : 'month')
  }

  function addSignList(list: SignEntry[]) {
    signArr.value = [...signArr.value, ...list]
  }

  /** Takes every label off the days of these. */
  function deleteSignList(list: SignEntry[]) {
    signArr.value = signArr.value.filter(({ date }) => !list.some(gone => gone.date === date))
  }

  return {
    selDate, selected, pages, tranIndex, shrinkType, showToday, signArr, signsOf,
    settle, arrow, tap, changeShrink, addSignList, deleteSignList, backToToday,
  }
}
