/*
 * Draws fifty names for the same file and moment, which must all differ and fit one pattern.
 */
import { expect, it } from 'vitest'
import { cloudPath } from './cloudPath'

it.each([['_doc/pic.one.JPG', '\\.jpg'], ['blob:http://127.0.0.1:5173/0c1f-22', '']])('%s gets a name of its own', (file, ending) => {
  const names = Array.from({ length: 50 }, () => cloudPath(file, 1_700_000_000_999))
  expect(new Set(names).size).toBe(50)
  // The time is cut to whole seconds: 1700000000999 appears as 1700000000000.
  for (const name of names) expect(name).toMatch(new RegExp(`^[\\da-f]{8}-1700000000000-[\\da-f]{4}-4[\\da-f]{3}-[89ab][\\da-f]{3}-[\\da-f]{12}${ending}$`))
})
