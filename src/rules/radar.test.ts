/*
 * Checks the values and the drawing of a radar chart.
 */
import { expect, it } from 'vitest'
import { radarDrawing, radarValue } from './radar'

// 3 percent is raised to 5, and no total gives 1. 29 must stay 29: dividing before multiplying
// would round down to 28.
it.each([[3, 0, 1], [3, 100, 5], [57.9, 100, 57], [130, 100, 130], [29, 100, 29]])('%s of %s reaches %s percent of the radius', (score, total, num) => {
  expect(radarValue(score, total)).toBe(num)
})

it('a group beyond its total ends at the edge', () => {
  const drawing = (num: number) => radarDrawing([{ name: 'a', num }, { name: 'b', num: 50 }, { name: 'c', num: 50 }])
  expect(drawing(260)).toBe(drawing(100))
})

it.each([[0, 0, 0], [2, 0, 2], [3, 1, 3], [5, 3, 5], [6, 4, 6]])('%s groups have %s rings and %s spokes', (count, rings, spokes) => {
  const drawing = radarDrawing(Array.from({ length: count }, (_, at) => ({ name: String(at), num: 100 })))
  // Splitting at a colour gives one piece more than its occurrences.
  expect([drawing.split('#c3c3c3').length - 1, drawing.split('#b4b4b4').length - 1]).toEqual([rings, spokes])
})
