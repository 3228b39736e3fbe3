/*
 * Checks how overlapping cards share a column, and how blocks edited here are merged with those
 * saved elsewhere meanwhile. The merging cases compare three lists: what the form holds, what it
 * began with, and what is saved now.
 */
import type { TechnicianBlock } from '@contract/appointments'
import { expect, test, vi } from 'vitest'
import { bothReplaced, keepBlocks, partsOf, ROW } from './book'

/**
 * Four quarters are an hour and cover four rows.
 */
const at = (service_id: number, row: number, quarters = 4) => ({ service_id, y: row * ROW, time_diff: quarters * 15 })

// In the chain the third card begins at row 4, just where the first ends, so it takes part 0
// again. In the last case the card at row 8 begins when all others have ended, so it has the full
// width, though it is passed first.
test.each([
  ['one after the other', [at(1, 0), at(2, 4)], ['0/1', '0/1']],
  ['the same time', [at(1, 0), at(2, 0)], ['0/2', '1/2']],
  ['a chain uses what is free again', [at(1, 0), at(2, 2), at(3, 4)], ['0/2', '1/2', '0/2']],
  ['three at once, and one alone', [at(4, 8), at(1, 0, 8), at(2, 1), at(3, 2)], ['0/1', '0/3', '1/3', '2/3']],
])('cards lie beside each other: %s', (_, cards, places) => {
  const parts = partsOf(cards)
  expect(cards.map(({ service_id }) => `${parts.get(service_id)?.at}/${parts.get(service_id)?.of}`)).toEqual(places)
})

const block = (service_id: number, s_time: string, e_time: string, service_user_id = 1): TechnicianBlock =>
  ({ service_id, id: service_id, user_id: service_user_id, service_user_id, name: `${service_user_id}`, s_time, e_time, product_arr: [] })

const first = [block(1, '09:00', '10:00'), block(2, '10:00', '11:00')]

// Technician and hours are merged apart: hours changed here to 12:00 are kept with technician 2
// from there, and the clash is told once. A block that is gone there but was changed here comes
// back with -1 for both ids, as a new one.
test.each([
  ['what was moved elsewhere stays moved', first, [block(1, '15:00', '16:00', 2), first[1]], [block(1, '15:00', '16:00', 2), first[1]], 0],
  ['a time that was chosen here counts', [block(1, '09:00', '12:00'), first[1]], [block(1, '15:00', '16:00', 2), first[1]], [block(1, '09:00', '12:00', 2), first[1]], 1],
  ['what was deleted here or there is gone', [first[0]], [first[1]], [], 0],
  ['hours chosen here for who was taken off there', [block(1, '09:00', '12:00'), first[1]], [first[1]], [{ ...block(1, '09:00', '12:00'), id: -1, service_id: -1 }, first[1]], 1],
  ['who was taken off here was moved there', [first[1]], [block(1, '15:00', '16:00'), first[1]], [first[1]], 1],
  ['what was added here or there stays', [...first, block(-1, '12:00', '13:00')], [...first, block(4, '14:00', '15:00')], [...first, block(-1, '12:00', '13:00'), block(4, '14:00', '15:00')], 0],
])('blocks are saved over those of others: %s', (_, mine, now, saved, clashes) => {
  const clash = vi.fn()
  expect(keepBlocks(mine, first, now, clash)).toEqual(saved)
  expect(clash).toHaveBeenCalledTimes(clashes)
})

const [other, another] = [block(-1, '09:00', '10:00', 2), block(4, '09:00', '10:00', 3)]
// It takes a new block there and, for the block that vanished there, a change here or a removal
// with a new block here.
test.each([
  ['taken off here and there, with another one each', [other, first[1]], [first[1], another], true],
  ['changed here, and taken off there for another one', [block(1, '09:00', '10:00', 2), first[1]], [first[1], another], true],
  ['replaced there alone', [...first, other], [first[1], another], false],
  ['taken off here and there, with another one there alone', [first[1]], [first[1], another], false],
])('a technician who was replaced twice: %s', (_, mine, now, replaced) => expect(bothReplaced(mine, first, now)).toBe(replaced))
