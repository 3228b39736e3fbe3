/*
 * Checks how points map to tile indexes and how two entries of a list swap.
 */
import { expect, it } from 'vitest'
import { placeAt, swapped } from './grid'

/**
 * With two rows a tile is 80 by 80, so (100, 190) gives row 1, column 1: 1 * 4 + 1 = 5.
 */
const box = { left: 10, top: 100, width: 320, height: 160 }

it.each([
  ['the first tile', 20, 110, 0],
  ['the second row', 100, 190, 5],
  ['the margin on the right', 360, 110, 3],
  ['the margin on the left', 0, 190, 4],
  ['a place that is still empty', 300, 190, 5],
  ['above', 200, 20, 0],
  ['below', 20, 400, 5],
])('%s', (_, x, y, at) => expect(placeAt({ x, y }, box, 2, 6)).toBe(at))

it('two tiles change places', () => {
  expect(swapped(['a', 'b', 'c'], 0, 2)).toEqual(['c', 'b', 'a'])
})
