/*
 * Checks the flash sale rules as tables: when a slot next turns, how much stock the bar shows, and
 * which buttons goods and orders get. Each row is one independent case, with the current time
 * passed in rather than read from the clock.
 */
import type { OrderStatus } from '@contract/orders'
import { expect, it } from 'vitest'
import { parseTime, timeText } from './dates'
import { flashOrderButtons, saleButtons, stockLeft, turnOf } from './flashSales'

// For 23:00 to 01:00, the end moves to the next day only once the start has passed: at 23:30 it
// does, at 00:30 the start is still ahead and the end is today's.
it.each([
  ['the coming one opens', 2, '14:00', '16:00', '2024-05-01 12:00:00', '2024-05-01 14:00:00'],
  ['the open one ends', 1, '10:00', '14:00:30', '2024-05-01 12:00:00', '2024-05-01 14:00:30'],
  ['one ends after midnight', 1, '23:00', '01:00', '2024-05-01 23:30:00', '2024-05-02 01:00:00'],
  ['that one, once it is midnight', 1, '23:00', '01:00', '2024-05-02 00:30:00', '2024-05-02 01:00:00'],
  ['one lasts all day', 1, '00:00', '24:00', '2024-05-01 12:00:00', '2024-05-02 00:00:00'],
])('a slot turns when %s', (_, type, starttime, endtime, now, turn) => {
  expect(timeText(new Date(turnOf({ type, starttime, endtime }, parseTime(now))))).toBe(turn)
})

// The sold share is cut before it is subtracted: with 1 of 3 left, 66 percent is sold and 34
// shows. A maximum of 0 gives 0 without dividing.
it.each([
  [3, 2, 67],
  [3, 1, 34],
  [5, 5, 100],
  [5, 0, 0],
  [0, 0, 0],
])('of %i pieces with %i left the bar shows %i percent', (max_num, num, percent) => {
  expect(stockLeft({ num, max_num })).toBe(percent)
})

it.each([
  ['on now', 1, 4, [[3, true]]],
  ['on now and sold out', 1, 0, [[3, false]]],
  ['coming', 2, 4, [[1, false]]],
  ['coming and sold out', 2, 0, [[3, false], [1, false]]],
  ['over', 0, 0, [[2, false]]],
])('goods that are %s have their buttons', (_, type, num, buttons) => {
  expect(saleButtons({ type, num, max_num: 8 }).map(({ text, live }) => [text, live])).toEqual(buttons)
})

// A reminder state of 2 has no entry in the lookup, so no button is offered.
it.each<[OrderStatus, number, number, string]>([
  [0, 0, 0, 'cancel pay'],
  [1, 0, 0, 'remind'],
  [1, 0, 1, 'reminded'],
  [1, 0, 2, ''],
  [2, 0, 0, 'logistics receive'],
  [2, 1, 0, 'code'],
  [3, 0, 0, 'order evaluate'],
  [5, 0, 0, 'logistics delete'],
  [5, 1, 0, 'code'],
  [7, 0, 0, ''],
])('an order in state %i (collected: %i, reminded: %i) offers "%s"', (status, self_lifting, delivery_status, buttons) => {
  expect(flashOrderButtons({ status, self_lifting, delivery_status }).join(' ')).toBe(buttons)
})
