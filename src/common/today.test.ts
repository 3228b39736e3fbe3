/*
 * Checks how choices follow the day when it changes: each row gives the old day, the new one, the
 * choices and what becomes of them.
 */
import { expect, it } from 'vitest'
import { movedOn } from './today'

// An empty month lets the year go from 2024 to 2025, March holds it back, and 2024 under `store`
// is no year.
it.each([
  ['2024-05-31', '2024-06-01', { date: '2024-05-31', shop_id: 7 }, { date: '2024-06-01', shop_id: 7 }],
  ['2024-05-31', '2024-06-01', { date: '2024-05-30', month: '2024-05' }, { date: '2024-05-30', month: '2024-06' }],
  ['2024-05-30', '2024-05-31', { year: 2024, month: '2024-05' }, { year: 2024, month: '2024-05' }],
  ['2024-12-31', '2025-01-01', { year: 2024, month: '2024-12' }, { year: 2025, month: '2025-01' }],
  ['2024-12-31', '2025-01-01', { year: 2024, month: '' }, { year: 2025, month: '' }],
  ['2024-12-31', '2025-01-01', { year: 2024, month: '2024-03' }, { year: 2024, month: '2024-03' }],
  ['2024-12-31', '2025-01-01', { year: 2023, month: '', store: 2024 }, { year: 2023, month: '', store: 2024 }],
])('from %s to %s', (from, to, choices, moved) => {
  expect(movedOn(choices, from, to)).toEqual(moved)
})
