/**
 * Reads "2024-05-01", "2024/05/01 10:00" or "2024-05-01 10:00:00" as local time.
 * `new Date(text)` cannot do it: some engines refuse the blank, others take a bare date as UTC.
 */
export function parseTime(text: string): Date {
  const [year, month = 1, day = 1, hour = 0, minute = 0, second = 0] = (text.match(/\d+/g) ?? []).map(Number)
  return new Date(year, month - 1, day, hour, minute, second)
}

const two = (number: number) => String(number).padStart(2, '0')

/** Year, month and day, such as "2024-05-01". */
export function dayText(date: Date, between = '-') {
  return [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join(between)
}

/** Year and month of a day, such as "2024-05". */
export const monthText = (day: Date | string) => (typeof day === 'string' ? day : dayText(day)).slice(0, 7)

/** Hours and minutes, such as "09:30". */
export function clockText(date: Date) {
  return `${two(date.getHours())}:${two(date.getMinutes())}`
}

/** Date and time with seconds, such as "2024-05-01 09:30:00". */
export function timeText(date: Date) {
  return `${dayText(date)} ${clockText(date)}:${two(date.getSeconds())}`
}

/** The same time of day, some days later or earlier. */
export function addDays(date: Date, days: number) {
  const moved = new Date(date)
  moved.setDate(moved.getDate() + days)
  return moved
}

/** Months are counted from 1; one past the year's end or before its beginning leads into the next year or the last. */
export function daysIn(year: number, month: number) {
  return new Date(year, month, 0).getDate()
}

/** The same day some months later or earlier; a shorter month ends before it. */
export function addMonths(date: Date, months: number) {
  const [year, month] = [date.getFullYear(), date.getMonth() + months]
  return new Date(year, month, Math.min(date.getDate(), daysIn(year, month + 1)))
}
