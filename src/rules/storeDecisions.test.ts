/*
 * Plays decisions about shared stores through merging, adding and undoing, each step working on
 * the result of the one before. Both cases start from the same `first`, which works because every
 * step returns new decisions and leaves its input as it was.
 */
import { expect, it } from 'vitest'
import type { SharedStore } from '@contract/sharedStores'
import { addAsNew, begin, mergeInto, storeLines, undo } from './storeDecisions'

const shared = (id: number): SharedStore => ({
  id, name: `共享${id}`, mch_id: 2, store_id: 0, contacts_id: id, share_log_id: id, status: 0, created_at: '', updated_at: '', create_or_merge: 0, merge_id: 0, merge_name: '',
})
const first = begin([shared(1), shared(2), shared(3)], [{ id: 1, mch_id: 2, name: '总店', store_id: 1 }])
const sent = ({ shared }: typeof first) => shared.map(({ create_or_merge, merge_id, merge_name }) => [create_or_merge, merge_id, merge_name])

// The second merge into store 1 also renames shared store 1, merged there earlier. Undoing that
// one line frees both, and they queue behind 2, which was still waiting.
it('two stores merged into one share its last name, and come back together', () => {
  const merged = mergeInto(mergeInto(first, 1, 1, '总店'), 3, 1, '新总店')
  expect(sent(merged)).toEqual([[2, 1, '新总店'], [0, 0, ''], [2, 1, '新总店']])
  expect(storeLines(merged)).toEqual([{ id: 1, name: '新总店', create_or_merge: 2 }])
  const undone = undo(merged, storeLines(merged))
  expect(undone.pending).toEqual([2, 1, 3])
  expect(storeLines(undone)).toEqual([{ id: 1, name: '总店', create_or_merge: 0 }])
})

// Both lines have id 1, so `create_or_merge` decides what is undone: the new store goes back to
// pending, while shared store 2 stays merged.
it('a new store is told from one with the same number that was there, and can be decided about anew', () => {
  const added = addAsNew(mergeInto(first, 2, 1, '总店'), [1])
  expect(storeLines(added)).toEqual([{ id: 1, name: '总店', create_or_merge: 2 }, { id: 1, name: '共享1', create_or_merge: 1 }])
  const undone = undo(added, storeLines(added).slice(1))
  expect([undone.pending, sent(undone)]).toEqual([[3, 1], [[0, 0, ''], [2, 1, '总店'], [0, 0, '']]])
  expect(sent(addAsNew(undone, [1]))[0]).toEqual([1, '', ''])
})
