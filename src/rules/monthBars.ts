import { monthDays, type MonthDay } from './monthDays'

/** An appointment in the grid of a month, from its first day to its last one. */
export interface MonthBarItem {
  startDay: number | string
  endDay: number | string
  consumerName: string
  s_time: string
}

/** The part of a bar that lies in one week. */
export interface MonthBar {
  /** Place from 0, of seven. */
  column: number
  days: number
  lane: number
  /** The bar begins here, and ends here. */
  first: boolean
  last: boolean
  item: MonthBarItem
}

export interface BarWeek {
  days: MonthDay[]
  bars: MonthBar[]
  /** How many lanes they take. */
  lanes: number
  /** Days with more bars than there are lanes. */
  full: Set<number>
}

const LANES = 4

/**
 * The weeks of a month, from Sunday on, at least five, with their bars. A bar keeps the lowest lane that is free
 * on its first day; those without one are not drawn.
 */
export function barWeeks(year: number, month: number, list: MonthBarItem[]): BarWeek[] {
  const days = monthDays(year, month, 0, 5)
  const weeks = Array.from({ length: days.length / 7 }, (_, at): BarWeek => ({ days: days.slice(at * 7, at * 7 + 7), bars: [], lanes: 0, full: new Set() }))
  const first = days.findIndex(({ dayType }) => dayType === 'normal') - 1
  const length = days.filter(({ dayType }) => dayType === 'normal').length
  const taken = Array.from({ length: LANES }, () => 0)

  const bars = list
    .map(item => ({ item, start: Number(item.startDay), end: Math.min(Number(item.endDay), length) }))
    .filter(({ start, end }) => start >= 1 && start <= end)
    .sort((one, other) => one.start - other.start)
  for (const { item, start, end } of bars) {
    const lane = taken.findIndex(until => until < start)
    if (lane >= 0) taken[lane] = end
    for (let day = start; day <= end;) {
      const at = first + day
      const column = at % 7
      const here = Math.min(7 - column, end - day + 1)
      const week = weeks[(at - column) / 7]
      if (lane >= 0) week.bars.push({ column, days: here, lane, first: day === start, last: day + here > end, item })
      else for (let more = 0; more < here; more++) week.full.add(day + more)
      week.lanes = Math.max(week.lanes, lane + 1)
      day += here
    }
  }
  return weeks
}
