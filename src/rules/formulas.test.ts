/*
 * Checks precedence, signs before operands and names in formulas, and that whatever cannot be read
 * in full gives undefined instead of throwing.
 */
import { expect, it } from 'vitest'
import { reckon } from './formulas'

const numbers = new Map([['a', 6], ['b_2', 4], ['客单价', 0.5]])

it.each([
  ['a - b_2 - 1', 1],
  ['a + b_2 * 2 / -4', 4],
  ['(a+b_2)*客单价', 5],
  ['- (a - .5) * +2', -11],
  ['a / (b_2 - 4)', undefined],
  ['a b_2', undefined],
  ['(a', undefined],
  ['a * c', undefined],
  ['a ** 2', undefined],
  ['Math.max(a)', undefined],
  ['', undefined],
])('%s', (formula, result) => {
  expect(reckon(formula, numbers)).toBe(result)
})
