/*
 * Holds the table of leap months against the computed lunar calendar, and fixes how a lunar
 * birthday is written.
 */
import { expect, it } from 'vitest'
import { LEAP_MONTHS } from './leapMonths'
import { lunarMonths } from './lunar'
import { dueText } from './specialDates'

it('knows the leap months of the calendar', () => {
  for (let year = 1950; year <= 2060; year++) expect([year, LEAP_MONTHS[year]]).toEqual([year, lunarMonths(year).find(({ leap }) => leap)?.month])
})

// 1987 has a leap sixth month, so places 5 and 6 both carry the number 06; only place 6 earns the
// 闰. The year place is 1987 - 1950 = 37.
it.each([
  ['1987-06-15', [37, 5, 14], '(农)1987-06-15'],
  ['1987-06-15 00:00:00', [37, 6, 14], '(农)1987-闰06-15'],
  ['1987-07-15', [37, 7, 14], '(农)1987-07-15'],
])('a lunar birthday on %s at %j reads %s', (remind_date, defaultValue, text) => {
  expect(dueText({ type: 1, date_type: 1, remind_date, defaultValue })).toBe(text)
})
