/*
 * Reads texts as local time and formats them as local time again, so no expected value names a
 * time zone.
 */
import { expect, it } from 'vitest'
import { addDays, dayText, parseTime, timeText } from './dates'

it.each([
  ['2024-05-01', '2024-05-01 00:00:00'],
  ['2024/05/01 10:05', '2024-05-01 10:05:00'],
  ['2024-02-28 23:59:59', '2024-02-28 23:59:59'],
])('%s is read as local time', (text, time) => expect(timeText(parseTime(text))).toBe(time))

// 2024 is a leap year: two days after 28 February pass the 29th and land on 1 March.
it('counts days over the end of a month', () => {
  expect(dayText(addDays(parseTime('2024-02-28'), 2), '/')).toBe('2024/03/01')
})
