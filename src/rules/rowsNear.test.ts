/*
 * Checks which rows stay drawn while a list scrolls, for 100 rows of 100 px, a 500 px screen and a
 * reach of 200 px.
 */
import { expect, it } from 'vitest'
import { rowsNear } from './rowsNear'

const list = { count: 100, heightOf: () => 100 }
const near = (first: number, last: number, top: number) => Object.values(rowsNear({ first, last }, list, { top, screen: 500, reach: 200 }))

// At -300 ten rows would fit, but only two join in one go: 7 + 2 = 9.
it.each([
  ['at the top', [0, 7, 0], [0, 7]],
  ['a little further down, a few at a time', [0, 7, -300], [0, 9]],
  ['rows that have gone out of sight', [0, 20, -1000], [7, 17]],
  ['back up', [50, 57, 400], [48, 53]],
  ['far away at once', [50, 57, 4000], [8, 17]],
  ['past the end', [90, 100, -5000], [99, 100]],
  ['a list that begins below the screen', [0, 7, 3000], [0, 1]],
])('%s', (_, [first, last, top], expected) => {
  expect(near(first, last, top)).toEqual(expected)
})
