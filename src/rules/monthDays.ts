import { addDays, dayText, daysIn } from './dates'

/** One day in the grid of a month. */
export interface MonthDay {
  /** Such as "2024-05-01". */
  date: string
  year: number
  /** 1 to 12. */
  month: number
  day: number
  /** 0 Sunday to 6 Saturday. */
  week: number
  /** The first and the last week hold days of the months beside it. */
  dayType: 'prev' | 'normal' | 'next'
}

/**
 * The whole weeks that a month lies in, in one list, and more of them where a grid is always `weeks` high.
 * Weeks begin with `weekstart`, 0 for Sunday to 6 for Saturday.
 */
export function monthDays(year: number, month: number, weekstart = 0, weeks = 0): MonthDay[] {
  const first = new Date(year, month - 1, 1)
  const before = (first.getDay() - weekstart + 7) % 7
  const length = daysIn(year, month)
  const count = 7 * Math.max(weeks, Math.ceil((before + length) / 7))
  return Array.from({ length: count }, (_, at) => {
    const date = addDays(first, at - before)
    return {
      date: dayText(date),
      year: date.getFullYear(),
      month: date.getMonth() + 1,
      day: date.getDate(),
      week: date.getDay(),
      dayType: at < before ? 'prev' : at < before + length ? 'normal' : 'next',
    }
  })
}
