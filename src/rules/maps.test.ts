/*
 * Checks reading and shortening of coordinate texts, the way from a point to map pixels and back,
 * and the squares laid around a point.
 */
import { expect, it } from 'vitest'
import { cutPoint, placeOf, pointAt, pointOf, squaresAround } from './maps'

// Digits after the sixth decimal are cut, not rounded: 113.2644346 ends in 434, not 435.
it.each([
  ['113.2644346,30.5', '113.264434,30.5'],
  ['116.397455,39.909187', '116.397455,39.909187'],
  ['120,30.1234569', '120,30.123456'],
])('the point %s is kept as %s', (text, kept) => expect(cutPoint(text)).toBe(kept))

it('only a whole pair of numbers is a point', () => {
  expect(['', '120.1', '120.1,', 'a,b'].map(pointOf)).toEqual([undefined, undefined, undefined, undefined])
  expect(pointOf('120.15, 30.27')).toEqual({ longitude: 120.15, latitude: 30.27 })
})

it('a point is found on the map, and again from there', () => {
  const point = { longitude: 120.15507, latitude: 30.274085 }
  const { x, y } = placeOf(point, 14)
  // Level 14 has 16384 squares across: (120.15507 + 180) / 360 * 16384 is about 13660.4, hence
  // column 13660.
  expect([Math.floor(x / 256), Math.floor(y / 256)]).toEqual([13660, 6745])
  expect(pointAt(x, y, 14).latitude).toBeCloseTo(point.latitude, 9)
  expect(pointAt(x, y, 14).longitude).toBeCloseTo(point.longitude, 9)
  const squares = squaresAround(point, 14, 300, 200)
  expect(Math.min(...squares.map(({ left }) => left))).toBeLessThanOrEqual(-300)
  expect(Math.max(...squares.map(({ top }) => top + 256))).toBeGreaterThanOrEqual(200)
})
