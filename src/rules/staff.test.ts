/*
 * Checks who may change which staff account, from the boss down to an employee with or without the
 * right to keep staff.
 */
import { expect, it } from 'vitest'
import { changeable, SCOPES } from './staff'

const { staff, boss, manager, leader, patrol, partner } = SCOPES

// Only the keys named in a row are compared, but a list of scopes must match whole and in the
// order of SCOPES. The right alone lifts an employee to a manager's rank: max(0, 2) = 2 is above a
// leader's 1, not above another manager's 2.
it.each([
  ['the boss a partner', boss, true, partner, { place: true, rights: true, scopes: [staff, manager, leader, patrol, partner] }],
  ['one boss another', boss, true, boss, { place: false, rights: false }],
  ['a manager an employee', manager, true, staff, { place: true, rights: false, scopes: [staff, leader] }],
  ['a manager the boss', manager, true, boss, { place: false, store: false }],
  ['an employee with the right a leader', staff, true, leader, { place: true, scopes: [staff, leader] }],
  ['an employee with the right the manager', staff, true, manager, { place: false, store: false }],
  ['an employee another one', staff, false, staff, { place: false, store: false, scopes: [] }],
])('%s', (_, is_boss, keeps, identity, may) => {
  expect(changeable({ id: 1, is_boss }, keeps, { user_id: 2, identity })).toMatchObject(may)
})
