import { daysIn } from './dates'
import { lunarMonths, lunarOf, lunarYearName, solarOf, type LunarDate } from './lunar'

/** A date is chosen on three wheels, in one calendar or the other: year, month and day, each by its place from 0. */
export type CalendarKind = 'solar' | 'lunar'

const FIRST_YEAR = 1950

const two = (number: number) => String(number).padStart(2, '0')
const upTo = (last: number) => Array.from({ length: last }, (_, at) => at + 1)

function monthsOf(kind: CalendarKind, year: number) {
  if (kind === 'lunar') return lunarMonths(year)
  return upTo(12).map(month => ({
    month,
    leap: false,
    name: `${month}月`,
    days: upTo(daysIn(year, month)).map(day => `${day}日`),
  }))
}

/** What the wheels offer and show. Places past the end of a wheel lead to its last one. */
export function wheelsAt(kind: CalendarKind, places: number[], now = new Date()) {
  const years = upTo(now.getFullYear() - FIRST_YEAR + 1).map(at => FIRST_YEAR + at - 1)
  const within = (place = 0, wheel: unknown[]) => Math.min(place, wheel.length - 1)
  const yearAt = within(places[0], years)
  const year = years[yearAt]
  const months = monthsOf(kind, year)
  const monthAt = within(places[1], months)
  const { month, leap, name, days } = months[monthAt]
  const dayAt = within(places[2], days)
  return {
    places: [yearAt, monthAt, dayAt],
    columns: [years.map(one => kind === 'lunar' ? lunarYearName(one) : String(one)), months.map(one => one.name), days],
    date: { year, month, day: dayAt + 1, leap },
    /** Such as "2024-05-01", in the numbers of its calendar. */
    value: [year, two(month), two(dayAt + 1)].join('-'),
    text: kind === 'lunar' ? `农历 ${lunarYearName(year)}年${name}${days[dayAt]} ` : `公历 ${year}年${two(month)}月${two(dayAt + 1)}日 `,
  }
}

/** Where a date stands on the wheels; one before or after their years, at their beginning or end. */
export function placesOf(kind: CalendarKind, { year, month, day, leap }: LunarDate, now = new Date()) {
  if (year < FIRST_YEAR) return [0, 0, 0]
  if (year > now.getFullYear()) return wheelsAt(kind, [Infinity, Infinity, Infinity], now).places
  const months = monthsOf(kind, year)
  const inLeap = months.findIndex(one => leap && one.leap && one.month === month)
  const monthAt = inLeap < 0 ? months.findIndex(one => one.month === month) : inLeap
  return wheelsAt(kind, [year - FIRST_YEAR, monthAt, day - 1], now).places
}

/** The places after wheels were turned. Another year keeps the month, though a leap month may have moved its place. */
export function turned(kind: CalendarKind, from: number[], to: number[], now = new Date()) {
  if (to[0] === from[0]) return wheelsAt(kind, to, now).places
  return placesOf(kind, { ...wheelsAt(kind, [from[0], to[1], to[2]], now).date, year: FIRST_YEAR + to[0] }, now)
}

/** The places of the same day in the other calendar. */
export function switched(from: CalendarKind, date: LunarDate, now = new Date()) {
  if (from === 'solar') return placesOf('lunar', lunarOf(new Date(date.year, date.month - 1, date.day)), now)
  const solar = solarOf(date)
  return placesOf('solar', { year: solar.getFullYear(), month: solar.getMonth() + 1, day: solar.getDate(), leap: false }, now)
}

/**
 * The places of a date that was stored as `value`. Its numbers do not tell a leap month from the one before it:
 * the places that were `kept` with it do.
 */
export function storedPlaces(kind: CalendarKind, value: string, kept: number[], now = new Date()) {
  const [year, month, day] = (value.match(/\d+/g) ?? []).map(Number)
  const { date } = wheelsAt(kind, kept, now)
  return placesOf(kind, { year, month, day, leap: date.leap && date.year === year && date.month === month }, now)
}
