/*
 * Checks the strip of days, the midnight steps, the month counts and the pattern formatter with
 * fixed dates, so that leap years and month ends are covered.
 */
import { describe, expect, it } from 'vitest'
import { parseTime, timeText } from './dates'
import { geRecentDay, getBeforeDay, getCurMonthDayNum, getElseMonthDayNum, getNextDay, timeFormat } from './dayStrip'

describe('the days of the strip', () => {
  it('are two before, the day, and those after it', () => {
    const { list, index } = geRecentDay(7, parseTime('2024-03-01 15:20'))
    // The day itself stands at index 2, so index 9 is seven days on.
    expect([list.length, index, list[0], list[1], list[9]]).toEqual([10, 2, '2024/02/28 00:00:00', '2024/02/29 00:00:00', '2024/03/08 00:00:00'])
  })

  it('go to the end of the month when no number is given', () => {
    // Zero falls back to the days left in the month; 30 April has none, which leaves 0 + 3
    // entries.
    expect(geRecentDay(0, parseTime('2024-04-30')).list.length).toBe(3)
  })
})

it('steps to the neighbouring midnights, and moves the given date', () => {
  const date = parseTime('2024-02-28 13:00')
  expect(timeText(getNextDay(date))).toBe('2024-02-29 00:00:00')
  // The first call has already moved this object to the 29th, so one day back is the 28th, not the
  // 27th.
  expect(timeText(getBeforeDay(date))).toBe('2024-02-28 00:00:00')
})

it.each([['2024-02-10', 29, 19], ['2000-02-29', 29, 0], ['2100-02-01', 28, 27], ['2024-04-30', 30, 0]])('%s: %s days, %s to come', (day, days, left) => {
  expect([getCurMonthDayNum(parseTime(day)), getElseMonthDayNum(parseTime(day))]).toEqual([days, left])
})

it.each([
  ['2024-03-05', 'yyyy年MM月dd日', '2024年03月05日'],
  ['2024-03-05', 'M/d EEE', '3/5 星期二'],
  ['2024-03-05T08:00:00Z', undefined, '2024/03/05 08:00:00'],
  ['2024-03-05 00:30', 'hh:mm', '12:30'],
  ['2024-03-05 13:05', 'h:m q', '1:5 1'],
  ['', 'yyyy', ''],
  [0, 'yyyy', ''],
])('%s by %s reads %s', (value, pattern, text) => expect(timeFormat(value, pattern)).toBe(text))
