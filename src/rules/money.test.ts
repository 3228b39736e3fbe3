/*
 * Checks that numbers, texts and missing amounts are reckoned as decimals, and which results are
 * rounded or cut.
 */
import { expect, it } from 'vitest'
import { cutMoney, money, percent, sum, times } from './money'

it('adds and multiplies as decimals', () => {
  expect(sum([0.1, '0.2', '', undefined])).toBe(0.3)
  expect(times('0.92', 10)).toBe(9.2)
  expect([money(12.5), money('1.005'), money('x'), cutMoney(9.999)]).toEqual(['12.50', '1.01', '0.00', '9.99'])
})

// 2 of 3 is 66.67 percent, cut to 66.
it.each([[29, 100, 29], [2, 3, 66], [3, 2, 150], [5, 0, 0], ['7', '8', 87]])('%s of %s is %s percent', (part, whole, result) => {
  expect(percent(part, whole)).toBe(result)
})
