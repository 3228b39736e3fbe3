/*
 * Checks the list of months, the mark of each day and the conversion between day texts and
 * numbered ranges. Days are compared as texts, which works because year, month and day have a
 * fixed width.
 */
import { expect, it } from 'vitest'
import { daysBetween, endsOf, markOf, rangeMonths, rangeOf } from './dayRange'

// With both options the list begins 25 months back: May 2024 leads to April 2022. In January the
// early month is dropped, so it begins 24 back and reaches one month ahead.
it.each([
  ['2024-05-15', { before: true, years: true }, 26, '2022-4', '2024-5'],
  ['2024-01-31', { before: true, years: true }, 26, '2022-1', '2024-2'],
  ['2024-11-30', { before: false, years: false }, 3, '2024-11', '2025-1'],
  ['2024-05-31', { before: true, years: false }, 2, '2024-4', '2024-5'],
])('on %s with %o there are %i months, from %s to %s', (today, reach, count, first, last) => {
  // A time without a zone is read as local; a bare date would be UTC and could fall on the day
  // before.
  const months = rangeMonths(new Date(`${today}T12:00`), reach)
  expect([months.length, months[0].title, months.at(-1)?.title]).toEqual([count, first, last])
})

it('a month begins below its weekday', () => {
  const [june, , august] = rangeMonths(new Date(2024, 5, 3), { before: false, years: false })
  // 1 June 2024 is a Saturday, six days after Sunday; 1 August is a Thursday, hence 4.
  expect([june.blanks, june.days.length, august.blanks, august.days[0].date]).toEqual([6, 30, 4, '2024-08-01'])
})

const searched = { start: '2024-05-03', end: '2024-05-06' }
// `bedding` is asked before `chosen`, so the fourth row shows no "single"; `from` is asked first,
// so the last begins with "past".
it.each([
  ['the first tap', { chosen: { start: '2024-05-04', end: '' } }, ['', 'single', '', '']],
  ['a range', { chosen: searched }, ['start', 'inside', 'inside', 'end']],
  ['one day', { chosen: { start: '2024-05-04', end: '2024-05-04' } }, ['', 'start', '', '']],
  ['a new start inside the range searched last', { bedding: searched, chosen: { start: '2024-05-04', end: '' } }, ['start', 'inside', 'inside', 'end']],
  ['a second range, and days that are over', { from: '2024-05-04', deal: searched, chosen: { start: '', end: '' } }, ['past', 'dealInside', 'dealInside', 'dealEnd']],
])('marks of %s', (_, given, marks) => {
  expect(['2024-05-03', '2024-05-04', '2024-05-05', '2024-05-06'].map(date => markOf(date, given))).toEqual(marks)
})

it('a range keeps its days on the way to a page and back', () => {
  const leap = { start: '2024-02-28', end: '2024-03-01' }
  expect(daysBetween(leap)).toBe(2)
  expect(endsOf(rangeOf(leap))).toEqual(leap)
})
