/*
 * Applies the crop rules to one starting crop and compares which part of the picture the box then
 * holds. The rules return a new crop and leave the given one unchanged, so each case can start
 * from the same `wide`.
 */
import { expect, it } from 'vitest'
import { clipOf, cornerAt, move, newCrop, stretch, zoom, type Crop } from './crop'

const stage = { width: 300, height: 600 }
/**
 * The picture is drawn at a quarter, 300 by 200 from top 200. The box takes the full height and
 * 200 * 160 / 170 = 188.2 of the width, from left 55.9.
 */
const wide = newCrop({ width: 1200, height: 800 }, stage, { width: 160, height: 170 })
const rounded = (crop: Crop) => Object.fromEntries(Object.entries(clipOf(crop)).map(([side, part]) => [side, Math.round(part * 1000) / 1000]))

it('a picture is shown whole, with the largest box on its middle', () => {
  expect(wide.picture).toEqual({ left: 0, top: 200, width: 300, height: 200 })
  expect(rounded(wide)).toEqual({ left: 0.186, top: 0, width: 0.627, height: 1 })
})

// The last row stops at the least side of 64 px: 64 / 300 = 0.213 and 64 / 200 = 0.32.
it.each<[what: string, crop: Crop, clip: object]>([
  ['drawn as far as it goes', move(wide, { x: 900, y: 900 }), { left: 0, top: 0 }],
  ['drawn the other way', move(wide, { x: -900, y: -900 }), { left: 0.373, width: 0.627 }],
  ['twice as large around its middle', zoom(wide, 2, { x: 150, y: 300 }, stage), { left: 0.343, top: 0.25, width: 0.314, height: 0.5 }],
  ['never smaller than the box', zoom(wide, 0.1, { x: 150, y: 300 }, stage), { top: 0, height: 1 }],
  ['a corner drawn in', stretch(wide, { right: true, lower: true }, { x: -40, y: -100 }, stage), { left: 0.186, top: 0, width: 0.494, height: 0.5 }],
  ['a corner drawn past the picture', stretch(wide, { right: false, lower: false }, { x: -400, y: -400 }, stage), { left: 0, top: 0, width: 0.814 }],
  ['a corner drawn past the other one', stretch(wide, { right: false, lower: false }, { x: 400, y: 400 }, stage), { width: 0.213, height: 0.32 }],
])('%s', (_, crop, clip) => expect(rounded(crop)).toMatchObject(clip))

it('a finger holds the corner that it is near to', () => {
  // The corner at 244.1, 400 is about 12 px away, within the reach of 36; the middle, tested last,
  // is about 137 px from it.
  expect(cornerAt(wide, { x: 250, y: 390 })).toEqual({ right: true, lower: true })
  expect(cornerAt(wide, { x: 60, y: 210 })).toEqual({ right: false, lower: false })
  expect(cornerAt(wide, { x: 150, y: 300 })).toBeUndefined()
})
