/*
 * Pins the texts on both sides of ten thousand: floor(12345 / 1000) / 10 gives 1.2.
 */
import { expect, it } from 'vitest'
import { countText } from './counts'

it('counts from ten thousand on are cut to a tenth of that', () => {
  expect([0, 9999, 10_000, 12_345, 100_000].map(countText)).toEqual(['0', '9999', '1w', '1.2w', '10w'])
})
