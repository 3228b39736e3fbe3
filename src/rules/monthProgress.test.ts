/*
 * Checks both bars of a score: 360 of 120 is 300 percent, giving 100 and 0.
 */
import { expect, it } from 'vitest'
import { monthProgress } from './monthProgress'

it.each([
  [30, 120, 25, 25],
  [29, 100, 29, 29],
  [180, 120, 100, 50],
  [360, 120, 100, 0],
  [30, 0, 0, 0],
])('%i of %i points', (month_score, pass_mark, parent, tParent) => {
  expect(monthProgress({ month_score, pass_mark })).toEqual({ parent, tParent })
})
