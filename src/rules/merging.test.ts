/*
 * Gives mergeRows and mergeRecord an earlier state, the one changed here and the one that stands
 * now, and checks the merged result together with the clashes told to the callback. Where these
 * are collected in an array, a test counts them or compares their text, which is the path to the
 * field and the value that stands there.
 */
import { expect, it } from 'vitest'
import { mergeRecord, mergeRows } from './merging'

interface Row { id?: number, name: string, phone?: string }

/**
 * Ids start at 1, since an id of 0 marks a new row, which would be keyed by itself instead.
 */
const [a, b, c] = ['a', 'b', 'c'].map((name, at): Row => ({ id: at + 1, name }))

// Each case holds its title, the rows here, the rows there, the merged rows and the number of
// clashes; both sides started from a and b.
it.each<[string, Row[], Row[], Row[], number]>([
  ['added on both sides', [a, b, { name: 'mine' }], [a, b, c], [a, b, { name: 'mine' }, c], 0],
  ['removed on both sides', [b], [a], [], 0],
  ['of which the same was removed on both sides', [a], [a], [a], 0],
  ['changed in other rows', [{ ...a, name: 'mine' }, b], [a, { ...b, name: 'theirs' }], [{ ...a, name: 'mine' }, { ...b, name: 'theirs' }], 0],
  ['changed in another field of the same row', [{ ...a, name: 'mine' }, b], [{ ...a, phone: '1' }, b], [{ ...a, name: 'mine', phone: '1' }, b], 0],
  ['moved here, added there', [b, a], [a, b, c], [b, c, a], 0],
  ['moved there, changed here', [a, { ...b, name: 'mine' }], [b, a], [{ ...b, name: 'mine' }, a], 0],
  ['changed in the same field', [{ ...a, name: 'mine' }, b], [{ ...a, name: 'theirs' }, b], [{ ...a, name: 'mine' }, b], 1],
  ['changed here, removed there', [a, { ...b, name: 'mine' }], [a], [a, { ...b, name: 'mine' }], 1],
  ['removed here, changed there', [a], [a, { ...b, name: 'theirs' }], [a], 1],
])('rows %s', (_, mine, now, whole, clashes) => {
  const found: string[] = []
  // mergeRows writes merged values into the rows of `mine`, and the cases share a and b. Without
  // the copy, b would be named "theirs" from the fourth case on.
  expect(mergeRows([a, b], structuredClone(mine), now, change => found.push(change), ({ id }) => id ?? 0)).toEqual(whole)
  expect(found).toHaveLength(clashes)
})

it('rows that were added to a list within the same row are all there', () => {
  const [before, mine, now] = [[1], [1, 2], [3, 1]].map(courses => [{ id: 1, courses }])
  const clash = () => expect.fail('both can stay')
  // Nothing was moved here, so the order there, 3 and 1, stands, and 2 goes in after the 1 it
  // followed here.
  expect(mergeRows(before, mine, now, clash, ({ id }) => id, { courses: id => id })).toEqual([{ id: 1, courses: [3, 1, 2] }])
})

it('photos that both have added to a part of the same row are all there; any other field of it counts as a whole', () => {
  const found: string[] = []
  const [before, mine, now] = [['a', ''], ['a b', 'mine'], ['a c', 'theirs']].map(([files, note]) => [{ id: 1, after: { files: files.split(' '), note } }])
  expect(mergeRows(before, mine, now, change => found.push(change), ({ id }) => id, { after: { files: file => file } })).toEqual([{ id: 1, after: { files: ['a', 'b', 'c'], note: 'mine' } }])
  // The path grows on the way out through the nested merges: row key 1, then `after`, then `note`.
  // The quotes come from the JSON text of the value.
  expect(found).toEqual(['1.after.note="theirs"'])
})

it('a list counts as a whole unless its rows are told from each other', () => {
  const found: string[] = []
  const [before, mine, now] = [[1, 2], [1, 2, 3], [2]].map(staff => ({ staff, hours: staff }))
  // `staff` merges by row: 1 was removed there and 3 added here, which leaves 2 and 3. `hours` has
  // no entry in the lists, so the value from here wins and the one there is a clash.
  expect(mergeRecord(before, mine, now, change => found.push(change), { staff: one => one })).toEqual({ staff: [2, 3], hours: [1, 2, 3] })
  expect(found).toEqual(['hours=["2"]'])
})

// An id of 0 makes partsIn give up on single rows, so the list counts as a whole. In the last case
// the list there is empty, and only the earlier rows show that ids are lacking.
it.each([
  ['are saved as they stand here', ['b', 'c'], ['a', 'b'], ['b', 'c'], 0],
  ['stay removed when somebody else has removed them all', ['a', 'b'], [], [], 0],
  ['are not saved unasked after somebody else has removed them all', ['b', 'c'], [], ['b', 'c'], 1],
])('rows that the server gives no ids %s', (_, ...[own, there, saved, clashes]) => {
  const found: string[] = []
  const [before, mine, now] = [['a', 'b'], own, there].map(names => ({ rows: names.map((name): Row => ({ name })) }))
  expect(mergeRecord(before, mine, now, change => found.push(change), { rows: ({ id }) => id ?? 0 }).rows.map(({ name }) => name)).toEqual(saved)
  expect(found).toHaveLength(clashes)
})

// A changed line is known by its place: 洁面 2 takes place 1 because 淋巴 5 after it is found at place
// 2. Changes to different places join, while two different texts for place 1 clash.
it.each([
  ['in other lines', '洁面 2|淋巴 5', '洁面 3|淋巴 4', '洁面 2|淋巴 4', 0],
  ['by one line each', '洁面 3|淋巴 5|水光 1', '洁面 3|淋巴 5|护手 2', '洁面 3|淋巴 5|水光 1|护手 2', 0],
  ['in a line that has gone here', '淋巴 5', '洁面 3|淋巴 5|护手 2', '淋巴 5|护手 2', 0],
  ['in the same line', '洁面 2|淋巴 5', '洁面 1|淋巴 5', '洁面 2|淋巴 5', 1],
])('a text written on both sides %s', (_, mine, now, whole, clashes) => {
  const found: string[] = []
  const [before, own, is] = ['洁面 3|淋巴 5', mine, now].map(items => ({ items }))
  expect(mergeRecord(before, own, is, change => found.push(change), { items: '|' })).toEqual({ items: whole })
  expect(found).toHaveLength(clashes)
})
