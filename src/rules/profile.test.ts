/*
 * Checks which options a stored value names, though options hold commas too.
 */
import { expect, it } from 'vitest'
import { chosenOf } from './profile'

const SPENT = ['不到1,000元', '1,000元', '1,000-3,000元', '3,000元', '其他']

it.each<[value: string | string[] | null, chosen: string[]]>([
  [null, []],
  ['', []],
  ['其他', ['其他']],
  ['1,000-3,000元', ['1,000-3,000元']],
  ['不到1,000元,1,000-3,000元,3,000元', ['不到1,000元', '1,000-3,000元', '3,000元']],
  // an option that the form has no more
  ['3,000元以上,1,000元', ['1,000元']],
  [['1,000元', '其他'], ['1,000元', '其他']],
])('%o names %o', (value, chosen) => {
  // Sorted on both sides, since a text's options come back longest first.
  expect(chosenOf(value, SPENT).sort()).toEqual(chosen.sort())
})
