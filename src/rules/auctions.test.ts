/*
 * Checks the lowest next bid and the two tables that read an auction's mark: where a row of the
 * mall's list leads, and what the shopper's own list says.
 */
import { expect, it } from 'vitest'
import { lowestBid, ownStanding, wayIn, type OwnStanding, type WayIn } from './auctions'

it('adds the step to the latest price, to the cent', () => {
  expect(lowestBid('0.10', 0.2)).toBe('0.30')
})

// Mark 4 asks question 2 only while is_buy is not 1. With mark 0 the payment alone decides between
// detail and result.
it.each<[mark: number, is_pay: number, is_buy: number, WayIn]>([
  [0, 0, 0, { to: 'detail' }],
  [1, 0, 0, { to: 'detail' }],
  [1, 1, 0, { to: 'result', ask: 0 }],
  [2, 0, 0, { to: 'result' }],
  [3, 1, 0, { to: 'order', ask: 1 }],
  [4, 0, 0, { to: 'orders', ask: 2 }],
  [4, 1, 1, { to: 'result' }],
  [5, 0, 0, { to: 'result' }],
  [0, 1, 0, { to: 'result' }],
])('mark %i, paid %i, bought %i: a row leads on', (mark, is_pay, is_buy, way) => {
  expect(wayIn({ mark, is_pay, is_buy })).toEqual(way)
})

// The rules may return keys that hold undefined, such as time for mark 3 once bought; toEqual
// treats those as absent, so the rows leave them out.
it.each<[mark: number, is_buy: number, trade_no: string, OwnStanding]>([
  [1, 0, '', { time: 'left' }],
  [2, 0, '', { time: 'end', state: 'fail' }],
  [3, 0, '', { time: 'end', state: 'success', order: true }],
  [3, 1, 'GM1', { state: 'auction', hint: 'tishi3', order: true }],
  [4, 0, 'GM1', { time: 'end', state: 'success', hint: 'tishi1', order: true }],
  [4, 1, 'GM1', { time: 'end', state: 'success', order: true }],
  [4, 2, 'GM1', { order: true }],
  [5, 0, '', { time: 'end', state: 'auction', hint: 'tishi2' }],
  [0, 0, '', { time: 'end' }],
])('mark %i, bought %i, order "%s": what stands in the own list', (mark, is_buy, trade_no, standing) => {
  expect(ownStanding({ mark, is_buy, trade_no })).toEqual(standing)
})
