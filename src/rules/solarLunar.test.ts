/*
 * Checks the date wheels in both calendars: the names of days, the text and value for given
 * places, the switch between calendars, a turn to another year and the reopening of a stored date.
 * Places count from 0 and years from 1950, so 73 is 2023, a year whose leap month moves the later
 * months on by one place.
 */
import { expect, it } from 'vitest'
import { lunarOf } from './lunar'
import { parseTime } from './dates'
import { placesOf, storedPlaces, switched, turned, wheelsAt, type CalendarKind } from './solarLunar'

/**
 * A fixed day, so the results don't depend on when the tests run.
 */
const now = parseTime('2024-06-01')
const at = (kind: CalendarKind, places: number[]) => wheelsAt(kind, places, now)

it.each([
  ['2024-02-10', '春节'], ['2025-01-28', '除夕'], ['2025-04-04', '清明节'], ['2024-06-10', '端午节'], ['2020-10-01', '国庆节'], ['2024-03-20', '春分'], ['2024-03-21', '十二'],
])('%s is called %s', (day, name) => {
  const { festival, lunarFestival, Term, IDayCn } = lunarOf(parseTime(day))
  // The first name that isn't empty counts, so 2024-03-21, with no festival or term, falls through
  // to its lunar day.
  expect(festival || lunarFestival || Term || IDayCn).toBe(name)
})

it.each<[CalendarKind, number[], string, string]>([
  ['solar', [], '1950-01-01', '公历 1950年01月01日 '],
  ['solar', [74, 1, 30], '2024-02-29', '公历 2024年02月29日 '],
  ['lunar', [73, 1, 29], '2023-02-30', '农历 二〇二三年二月三十 '],
  ['lunar', [73, 2, 29], '2023-02-29', '农历 二〇二三年闰二月廿九 '],
  ['lunar', [73, 12, 0], '2023-12-01', '农历 二〇二三年十二月初一 '],
  ['lunar', [74, 12, 0], '2024-12-01', '农历 二〇二四年十二月初一 '],
])('%s wheels at %j say %s', (kind, places, value, text) => {
  // A place past the end falls back to the last one: day place 30 in February 2024 gives the 29th,
  // and month place 12 in lunar 2024, which has twelve months, gives the twelfth. In 2023 the same
  // place is the twelfth month itself.
  expect([at(kind, places).value, at(kind, places).text]).toEqual([value, text])
})

it('a leap month stands after its month, and tells itself apart', () => {
  const { columns: [, months], date } = at('lunar', [73, 2, 0])
  // The leap month has the number 2 like the month before it; only the leap flag differs.
  expect([months.length, months.slice(1, 4), date]).toEqual([13, ['二月', '闰二月', '三月'], { year: 2023, month: 2, day: 1, leap: true }])
})

it.each([['2023-03-01', [73, 1, 9]], ['2023-04-01', [73, 2, 10]], ['2023-05-01', [73, 3, 11]]])('%s is the same day in both calendars', (day, lunar) => {
  const [year, month, date] = day.split('-').map(Number)
  expect(switched('solar', { year, month, day: date, leap: false }, now)).toEqual(lunar)
  // Solar months have no leap month among them, so their places are simply the numbers less one.
  expect(switched('lunar', at('lunar', lunar).date, now)).toEqual([year - 1950, month - 1, date - 1])
})

it('a day that the other calendar has outside the years stays at their end', () => {
  expect(switched('solar', { year: 1950, month: 1, day: 1, leap: false }, now)).toEqual([0, 0, 0])
  // This lunar day falls in January 2025, past the last year on the wheels.
  expect(at('solar', switched('lunar', { year: 2024, month: 12, day: 20, leap: false }, now)).value).toBe('2024-12-31')
})

it('another year keeps the month, wherever it stands there', () => {
  // Place 7 is the eighth month in 2024 but the seventh in 2023, so the month has to move to place
  // 8.
  expect(at('lunar', turned('lunar', [74, 7, 14], [73, 7, 14], now)).value).toBe('2023-08-15')
  expect(at('lunar', turned('lunar', [73, 2, 14], [74, 2, 14], now)).value).toBe('2024-02-15')
  expect(at('solar', turned('solar', [74, 1, 28], [73, 1, 28], now)).value).toBe('2023-02-28')
  // and one that was turned together with it
  expect(at('lunar', turned('lunar', [74, 0, 0], [73, 7, 14], now)).value).toBe('2023-08-15')
})

it('a stored date opens where it stood; only its own places tell a leap month', () => {
  expect(storedPlaces('lunar', '2023-02-15 00:00:00', [73, 2, 14], now)).toEqual([73, 2, 14])
  // The stored text is the same for the second month and its leap month. These places belong to
  // another date, so the ordinary month at place 1 is taken.
  expect(storedPlaces('lunar', '2023-02-15', [60, 8, 3], now)).toEqual([73, 1, 14])
  expect(placesOf('solar', { year: 2024, month: 5, day: 1, leap: false }, now)).toEqual([74, 4, 0])
})
