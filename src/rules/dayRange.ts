import { addMonths, dayText, parseTime } from './dates'
import { monthDays } from './monthDays'

/** From one day to another; months are counted from 1. */
export interface DayRange {
  startYear: number
  startMonth: number
  startDay: number
  endYear: number
  endMonth: number
  endDay: number
}

/** Days such as "2024-05-01"; the end is empty while it has not been chosen. */
export interface Ends { start: string, end: string }

export type DayMark = '' | 'past' | 'start' | 'end' | 'inside' | 'dealStart' | 'dealEnd' | 'dealInside' | 'single'

export interface RangeMonth {
  /** Such as "2024-3". */
  title: string
  /** Weekdays before the 1st. */
  blanks: number
  days: { date: string, day: number }[]
}

const JANUARY = 0
const DAY = 86_400_000

/** The months to choose from: `before` begins one month early, `years` goes two years back. */
export function rangeMonths(now: Date, { before, years }: { before: boolean, years: boolean }): RangeMonth[] {
  const back = (before && now.getMonth() !== JANUARY ? 1 : 0) + (years ? 24 : 0)
  return Array.from({ length: years ? 26 : before ? 2 : 3 }, (_, at) => {
    const month = addMonths(new Date(now.getFullYear(), now.getMonth(), 1), at - back)
    const cells = monthDays(month.getFullYear(), month.getMonth() + 1)
    return {
      title: `${month.getFullYear()}-${month.getMonth() + 1}`,
      blanks: month.getDay(),
      days: cells.filter(({ dayType }) => dayType === 'normal').map(({ date, day }) => ({ date, day })),
    }
  })
}

export function endsOf({ startYear, startMonth, startDay, endYear, endMonth, endDay }: DayRange): Ends {
  return { start: dayText(new Date(startYear, startMonth - 1, startDay)), end: dayText(new Date(endYear, endMonth - 1, endDay)) }
}

export function rangeOf({ start, end }: Ends): DayRange {
  const [startYear, startMonth, startDay] = start.split('-').map(Number)
  const [endYear, endMonth, endDay] = end.split('-').map(Number)
  return { startYear, startMonth, startDay, endYear, endMonth, endDay }
}

function markIn(date: string, { start, end }: Ends, [first, last, inside]: [DayMark, DayMark, DayMark]): DayMark {
  if (date === start) return first
  if (date === end) return last
  return date > start && date < end ? inside : ''
}

/** How a day is drawn: ranges that were handed in lie over what is being chosen. */
export function markOf(date: string, { from = '', bedding, deal, chosen }: { from?: string, bedding?: Ends, deal?: Ends, chosen: Ends }): DayMark {
  if (date < from) return 'past'
  return bedding && markIn(date, bedding, ['start', 'end', 'inside'])
    || deal && markIn(date, deal, ['dealStart', 'dealEnd', 'dealInside'])
    || markIn(date, chosen, [chosen.end ? 'start' : 'single', 'end', 'inside'])
}

/** How many days lie between two; a day may be an hour longer or shorter than others. */
export const daysBetween = ({ start, end }: Ends) => Math.round((parseTime(end).getTime() - parseTime(start).getTime()) / DAY)
