/*
 * Checks where the line and bubble of a new label go, depending on the labels that already stand
 * on the same side.
 */
import { expect, it } from 'vitest'
import { placeLabel, type Placed } from './labels'

const label = (clientY: number, boxBtom = 0, type: 0 | 1 = 0) => ({ clientX: 50, clientY, boxBtom, type, lineWidth: 0, rotateNum: 0, boxLeft: 0 })
/**
 * The box begins at 87.5 on a screen 375 wide, so x = 100 gives boxLeft 375 - 187.5 - 120 = 67.5.
 */
const place = (x: number, y: number, labels: Placed[]) => placeLabel({ x, y }, labels, { left: 87.5 }, 375)

/**
 * Out of order on purpose of sorting by height: at y = 200 the gap from 100 to 300 exceeds 70, so
 * the anchor is 100 + 30 and boxBtom 200 - 130 - 10 = 60.
 */
const two = [label(300), label(100)]

it.each<[what: string, x: number, y: number, labels: Placed[], placed: Partial<Placed>]>([
  ['the first on the left leaves level', 60, 200, [], { type: 0, lineWidth: 60, rotateNum: 180, boxBtom: -15, boxLeft: -150 }],
  ['one beside it does not change that', 60, 200, [label(200)], { rotateNum: 180, boxBtom: -15 }],
  ['the middle belongs to the right', 100, 200, two, { type: 1, lineWidth: 100, rotateNum: 0, boxBtom: -15, boxLeft: 67.5 }],
  ['between two with room', 60, 200, two, { lineWidth: Math.hypot(60, 70), rotateNum: 360 - 130.6, boxBtom: 60 }],
  ['above all', 0, 40, two, { boxBtom: -20 }],
  ['below all', 60, 350, two, { boxBtom: -10, rotateNum: 180 }],
  ['where there is no room, under the last', 60, 120, [label(100), label(150), label(200)], { boxBtom: 120 - 230 - 10 }],
  ['of two gaps equally near, the upper one', 60, 190, [label(100), label(180), label(200), label(300)], { boxBtom: 190 - 130 - 10 }],
])('%s', (_, x, y, labels, expected) => {
  const placed = place(x, y, labels)
  for (const [name, value] of Object.entries(expected)) expect(placed[name as keyof Placed], name).toBeCloseTo(value, 1)
})
