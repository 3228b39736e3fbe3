/*
 * Calls the checkout rules directly with plain values and compares the flags, texts and records
 * they return; no case depends on another.
 */
import { expect, it } from 'vitest'
import { readResult, reductionText, tenths, wasPaid } from './checkout'

it.each([[200, true], [1, true], [0, false], [404, false], [500, false], [-1, false], [Number.NaN, false]])('a wallet payment answered with %s: paid %s', (code, paid) => {
  expect(wasPaid(code)).toBe(paid)
})

it('a rate of 0.92 reads 9.2', () => {
  expect([0.92, 0.95, '0.7'].map(tenths)).toEqual(['9.2', '9.5', '7'])
})

/**
 * The flags that let a reduction through; each row spreads them and changes only what it tests.
 */
const offer = { bargain: false, is_subtraction: 1, is_distribution: 0 }
it.each([
  [{ ...offer, reduce_money: 10 }, '10'],
  [{ ...offer, reduce_money: 0, reduce_name: '赠面膜一片' }, '赠面膜一片'],
  [{ ...offer, reduce_money: 10, reduce_name: '赠面膜一片' }, ''],
  [{ ...offer, is_subtraction: 0, reduce_money: 10 }, ''],
  [{ ...offer, bargain: true, reduce_money: 10 }, ''],
])('the full reduction of %o reads "%s"', (answer, text) => {
  expect(reductionText(answer, false)).toBe(text)
  // The second argument alone silences the offer, even for the row that reads "10" above.
  expect(reductionText(answer, true)).toBe('')
})

it('the record of a payment is read whatever was kept', () => {
  expect(readResult('{"order_id":1,"sNo":"GM1","total":12.5}')).toEqual({ order_id: 1, sNo: 'GM1', total: '12.50' })
  // Neither text is valid JSON, so parsing throws and both end as an empty record.
  expect([readResult(''), readResult('{')]).toEqual([{}, {}])
  const points = { order_id: 1, sNo: 'J1', total: 0, total_score: 200 }
  // `toBe` asks for the same object: a record that is not text passes through unparsed, its total
  // still a number.
  expect(readResult(points)).toBe(points)
})
