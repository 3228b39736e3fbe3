/*
 * Checks which guide sections remain for a task key, and in what order.
 */
import { expect, test } from 'vitest'
import { guideTabs } from './guideTabs'

// With `summary_wake`, [2, 1, 3] keeps its 2: a section at place 0 is spared there.
test.each([
  ['return_visit', [1, 2, 3], [1, 2, 3]],
  ['appointment_04', [2, 1, 2], [1, 2]],
  ['appointment_04', [1, 3], [1, 3]],
  ['summary_wake_one', [1, 2, 3, 4, 6], [1, 3, 4, 6]],
  ['summary_wake', [2, 1, 3], [2, 3]],
  ['summary_special_01', [3, 1, 2], [3]],
  ['special_birthday', [3, 2, 1], [3]],
])('a task %s shows of %j what it needs', (key, types, left) => {
  expect(guideTabs(types.map(type => ({ type })), key).map(({ type }) => type)).toEqual(left)
})
