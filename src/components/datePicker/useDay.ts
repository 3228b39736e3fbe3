import { computed, type Ref } from 'vue'
import { daysIn, parseTime } from '@/rules/dates'

const numbersOf = (day: Date) => [day.getFullYear(), day.getMonth() + 1, day.getDate()]

/** Columns for year, month and day of `picked`, which stays from `start` to `end`; these are written as "2024-05-01". */
export function useDay(picked: Ref<Date>, span: () => { start: string, end: string }) {
  function within(day: Date) {
    const [first, last] = [parseTime(span().start), parseTime(span().end)]
    return day < first ? first : day > last ? last : day
  }

  /** First and last number of each column; where the time begins and ends, months and days do too. */
  const ranges = computed(() => {
    const [year, month] = numbersOf(picked.value)
    const [first, last] = [numbersOf(parseTime(span().start)), numbersOf(parseTime(span().end))]
    const [opening, closing] = [year === first[0], year === last[0]]
    return [
      [first[0], last[0]],
      [opening ? first[1] : 1, closing ? last[1] : 12],
      [opening && month === first[1] ? first[2] : 1, closing && month === last[1] ? last[2] : daysIn(year, month)],
    ]
  })
  const columns = computed(() => ranges.value.map(([from, to]) => Array.from({ length: to - from + 1 }, (_, at) => String(from + at).padStart(2, '0'))))
  const places = computed(() => numbersOf(picked.value).map((number, at) => number - ranges.value[at][0]))

  /** A shorter month keeps to its last day. */
  function turn(to: number[]) {
    const [year, month, day] = to.map((place, at) => ranges.value[at][0] + place)
    picked.value = within(new Date(year, month - 1, Math.min(day, daysIn(year, month))))
  }

  return { within, columns, places, turn }
}
