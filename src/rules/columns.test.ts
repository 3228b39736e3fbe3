/*
 * Checks how cards are dealt to two columns by height, and how many lines a text is reckoned to
 * take.
 */
import { expect, it } from 'vitest'
import { dealt, linesOf } from './columns'

it('the shorter column takes the next card, and a card keeps its column when more come', () => {
  const heights = [30, 10, 10, 5, 20, 10]
  const at = (count: number) => dealt(heights.slice(0, count), height => height)
  // The heights grow as 30/0, 30/10, 30/20, 30/25, 30/45 and 40/45.
  expect(at(6)).toEqual([[30, 10], [10, 10, 5, 20]])
  expect(at(4)).toEqual([[30], [10, 10, 5]])
})

it.each([['', 0], ['护理', 1], ['护理前后对比', 2], ['abcdefg', 1], ['一\n\n二', 3], ['护理前后对比护理前后对比护理前后对比', 4]])('%j takes %d lines', (text, lines) => {
  expect(linesOf(text, 5, 4)).toBe(lines)
})
