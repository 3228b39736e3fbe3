/*
 * Checks the grid of a month, the shifting of a date by months, and the bars laid over the grid.
 * Bars are reduced to column, days, lane, first and last.
 */
import { expect, it } from 'vitest'
import { addMonths, dayText, parseTime } from './dates'
import { barWeeks } from './monthBars'
import { monthDays } from './monthDays'

// February 2015 fills exactly four weeks from Sunday on, so the minimum of 5 adds a week. A
// weekstart of 7 works like 0, as the offset is taken modulo 7.
it.each([
  [2024, 9, 1, 0, 42, '2024-08-26', '2024-10-06'],
  [2024, 9, 0, 0, 35, '2024-09-01', '2024-10-05'],
  [2024, 7, 1, 6, 42, '2024-07-01', '2024-08-11'],
  [2015, 2, 0, 5, 35, '2015-02-01', '2015-03-07'],
  [2024, 1, 7, 0, 35, '2023-12-31', '2024-02-03'],
])('%i-%i in weeks from %i on, at least %i of them', (year, month, weekstart, weeks, count, first, last) => {
  const days = monthDays(year, month, weekstart, weeks)
  expect([days.length, days[0].date, days[count - 1].date]).toEqual([count, first, last])
  expect(days.filter(({ dayType }) => dayType === 'normal').map(({ day }) => day)).toEqual(Array.from({ length: new Date(year, month, 0).getDate() }, (_, at) => at + 1))
})

it.each([['2024-01-31', 1, '2024-02-29'], ['2024-12-15', 1, '2025-01-15'], ['2024-01-31', -2, '2023-11-30']])('%s and %i months is %s', (day, months, then) => {
  expect(dayText(addMonths(parseTime(day), months))).toBe(then)
})

const bar = (startDay: number | string, endDay: number | string) => ({ startDay, endDay, consumerName: '', s_time: '' })
const drawn = (list: ReturnType<typeof bar>[]) => barWeeks(2024, 9, list).map(({ bars }) => bars.map(({ column, days, lane, first, last }) => [column, days, lane, first, last]))

it('a bar runs on in the next week, in the lane that was free when it began', () => {
  // Sorted by start, 1 to 3 takes lane 0, 2 to 9 lane 1, and 4 to 5 lane 0 again; the bar from day
  // 0 is dropped.
  const [first, second] = drawn([bar('4', '5'), bar(2, 9), bar(1, 3), bar(0, 2)])
  expect(first).toEqual([[0, 3, 0, true, true], [1, 6, 1, true, false], [3, 2, 0, true, true]])
  expect(second).toEqual([[0, 2, 1, false, true]])
})

it('days with more bars than lanes say so', () => {
  // The fifth bar finds no lane on day 3, so both its days count as full, even day 4.
  const [week] = barWeeks(2024, 9, [...Array.from({ length: 4 }, () => bar(3, 3)), bar(3, 4)])
  expect([week.bars.length, week.lanes, [...week.full]]).toEqual([4, 4, [3, 4]])
})
