/*
 * Checks the tables that turn a request's kind and step into its controls and text places, and the
 * detail's step and reason into title and explanation.
 */
import { expect, it } from 'vitest'
import { requestControls, requestKind, requestProgress } from './afterSale'

// The expected controls stand in their fixed order, and steps given as text, such as '12', must
// count like numbers.
it.each([
  [1, 0, 0, ['details', 'cancelAudit']],
  [1, 1, 0, ['details', 'send']],
  [2, 1, 1, ['details']],
  [2, '3', 1, ['details']],
  [3, 5, 3, ['details', 'service']],
  [3, 11, 3, ['details', 'receipt', 'couriers']],
  [3, '12', 2, ['details']],
] as const)('a request of kind %s at step %s reads as text %s and offers %j', (re_type, r_type, kind, controls) => {
  expect(requestKind({ re_type, r_type })).toBe(kind)
  expect(requestControls({ re_type, r_type })).toEqual(controls)
})

it.each([
  ['8', '商家已收货', [5, 6]],
  ['8', '已拆封', [2, 7]],
  ['10', '商家已收货', [3]],
  ['10', 'received', [3]],
  ['10', '', [3, 7]],
  ['7', '', []],
])('the detail at step %s with "%s" shows texts %j', (type, r_content, texts) => {
  expect(requestProgress({ type, r_content }, ['商家已收货', 'received'])).toEqual(texts)
})
