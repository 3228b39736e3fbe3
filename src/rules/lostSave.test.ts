/*
 * Checks how a form recovers from a save whose answer was lost. `settle` first turns the old
 * starting record into one that accounts for what has reached the server, and `mergeRecord` then
 * merges the form with the server's record on that basis. The cases name just the fields that
 * differ from a shared product, and expect both the merged record and the number of clashes.
 */
import { expect, it } from 'vitest'
import { settle } from './lostSave'
import { mergeRecord } from './merging'

/**
 * A new row has no id until the server gives it one, and a price may be sent as '11.90' and come
 * back as 11.9.
 */
interface Size { id?: number, name: string, price: number | string, stock?: number, photos?: { files?: string[], most?: number } }
interface Product { name: string, tel: string, place?: { city: string, street: string }, sizes: Size[] }

const small: Size = { id: 1, name: '小瓶', price: 119 }
const large: Size = { id: 2, name: '大瓶', price: 219 }
const before: Product = { name: '精华', tel: '1', place: { city: '杭州', street: '南山路' }, sizes: [small, large] }

/** What was sent without an answer, what stands in the form by now, what the server holds, and what is to be saved there. */
it.each<[string, Partial<Product>, Partial<Product>, Partial<Product>, Partial<Product>, number]>([
  ['did not arrive', { name: '面膜' }, { name: '面膜' }, {}, { name: '面膜' }, 0],
  ['did not arrive, and empties a part of a field', { place: { city: '杭州', street: '' } }, { place: { city: '杭州', street: '' } }, {}, { place: { city: '杭州', street: '' } }, 0],
  ['arrived', { name: '面膜' }, { name: '面膜' }, { name: '面膜' }, { name: '面膜' }, 0],
  ['arrived, and was put back', { name: '面膜' }, {}, { name: '面膜' }, {}, 0],
  ['was trimmed there, and was put back', { name: '面膜 ' }, {}, { name: '面膜' }, {}, 0],
  ['was trimmed there, and was corrected', { name: '面膜 ' }, { name: '眼膜' }, { name: '面膜' }, { name: '眼膜' }, 0],
  ['arrived before somebody else changed another field', { name: '面膜' }, {}, { name: '面膜', tel: '2' }, { tel: '2' }, 0],
  ['arrived before somebody else changed the same', { name: '面膜' }, {}, { name: '眼霜' }, {}, 1],
  ['brought a price that was put back', { sizes: [{ ...small, price: '11.90' }, large] }, {}, { sizes: [{ ...small, price: 11.9 }, large] }, {}, 0],
  ['brought a row that has an id by now', { sizes: [small, large, { name: '组合', price: 9, stock: 5 }] }, { sizes: [small, large, { name: '组合', price: 9, stock: 5 }] },
    { sizes: [small, large, { id: 3, name: '组合', price: 9, stock: 5 }] }, { sizes: [small, large, { id: 3, name: '组合', price: 9, stock: 5 }] }, 0],
  ['brought a row with a day, to which the server adds the time', { sizes: [small, large, { name: '2024-05-01', price: 9 }] }, { sizes: [small, large, { name: '2024-05-01', price: 9 }] },
    { sizes: [small, large, { id: 3, name: '2024-05-01 00:00:00', price: 9 }] }, { sizes: [small, large, { id: 3, name: '2024-05-01 00:00:00', price: 9 }] }, 0],
  ['brought a row that was corrected', { sizes: [small, large, { name: '组合', price: 9, stock: 5 }] }, { sizes: [small, large, { name: '组合', price: 9, stock: 50 }] },
    { sizes: [small, large, { id: 3, name: '组合', price: 9 }] }, { sizes: [small, large, { id: 3, name: '组合', price: 9, stock: 50 }] }, 0],
  ['brought a row with a part that says less there', { sizes: [small, large, { name: '组合', price: 9, photos: { files: [], most: 9 } }] }, { sizes: [small, large, { name: '组合', price: 9, photos: { files: [], most: 9 } }] },
    { sizes: [small, large, { id: 3, name: '组合', price: 9, photos: { files: [] } }] }, { sizes: [small, large, { id: 3, name: '组合', price: 9, photos: { files: [], most: 9 } }] }, 0],
  ['brought a row that was taken out again', { sizes: [small, large, { name: '组合', price: 9 }] }, {}, { sizes: [small, large, { id: 3, name: '组合', price: 9 }] }, {}, 0],
  ['took a row out that was put back', { sizes: [small] }, {}, { sizes: [small] }, {}, 0],
])('a save without an answer that %s', (_, sent, mine, now, saved, clashes) => {
  // A change replaces whole top-level fields, so a case that alters one size has to list the
  // others too. The clones keep the three records and the shared rows apart, because `settle`
  // works on new rows of `own` in place.
  const [out, own, is] = [sent, mine, now].map(changed => structuredClone({ ...before, ...changed }))
  // A row without an id yields 0, which makes `settle` look for its counterpart by content among
  // the rows that the server has gained.
  const lists = { sizes: ({ id }: Size) => id ?? 0 }
  const found: string[] = []
  // If 面膜 was sent and has arrived while tel became '2' there, `known` takes the name 面膜 but keeps
  // tel '1', so the tel alone counts as somebody else's change.
  const known = settle(before, out, own, is, lists)
  expect(mergeRecord(known, own, is, change => found.push(change), lists)).toEqual({ ...before, ...saved })
  // One clash arises where 面膜 was sent but 眼霜 stands there now: the name in `known` is then
  // undefined, and both sides differ from it.
  expect(found).toHaveLength(clashes)
})
