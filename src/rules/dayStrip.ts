import { addDays, daysIn, parseTime } from './dates'

// No page asks for the first four at present: they belong to the common set.

/** The midnight that begins the following day; the given date moves there too. */
export function getNextDay(date = new Date()) {
  date.setHours(24, 0, 0, 0)
  return date
}

/** The midnight that begins the day before; the given date moves there too. */
export function getBeforeDay(date = new Date()) {
  date.setHours(-24, 0, 0, 0)
  return date
}

export function getCurMonthDayNum(date = new Date()) {
  return daysIn(date.getFullYear(), date.getMonth() + 1)
}

/** Days of the month that are still to come after this one. */
export function getElseMonthDayNum(date = new Date()) {
  return getCurMonthDayNum(date) - date.getDate()
}

export const WEEKDAYS = ['日', '一', '二', '三', '四', '五', '六']

function asDate(value: Date | string | number) {
  return typeof value === 'string' ? parseTime(value) : new Date(value)
}

/** Formats a time by a pattern of letters, such as "yyyy年MM月dd日 EEE HH:mm". */
export function timeFormat(value: Date | string | number | undefined | null, pattern = 'yyyy/MM/dd HH:mm:ss') {
  if (!value) return ''
  const date = asDate(value)
  const numbers: [letter: string, value: number][] = [
    ['M', date.getMonth() + 1],
    ['d', date.getDate()],
    ['h', date.getHours() % 12 || 12],
    ['H', date.getHours()],
    ['m', date.getMinutes()],
    ['s', date.getSeconds()],
    ['q', Math.floor(date.getMonth() / 3) + 1],
  ]
  const weekday = ['', '周', '星期']
  let text = pattern
    .replace(/y{1,4}/, run => String(date.getFullYear()).slice(-run.length))
    .replace(/E+/, run => weekday[Math.min(run.length, 3) - 1] + WEEKDAYS[date.getDay()])
  for (const [letter, number] of numbers) {
    text = text.replace(new RegExp(`${letter}+`), run => run.length > 1 ? String(number).padStart(2, '0') : String(number))
  }
  return text.replace('S', String(date.getMilliseconds()))
}

/** The two days before a date, the date, and the days after it: as many as given, or to the month's end. */
export function geRecentDay(count?: number, date = new Date()) {
  const today = new Date(date.getFullYear(), date.getMonth(), date.getDate())
  const after = count || getElseMonthDayNum(today)
  return {
    list: Array.from({ length: after + 3 }, (_, at) => timeFormat(addDays(today, at - 2))),
    index: 2,
  }
}
