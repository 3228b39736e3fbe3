/*
 * Checks who may change or remove a staff account, and what the saved choices then let that person
 * see. The tests call the handlers directly, with sessions that are really logged in, and read the
 * outcome from the shared world or through the visibility, book and card rules. Forms start from a
 * person's present profile, so a test states only what differs. The world is created anew before
 * each test, as the handlers change it in place.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import type { StaffProfile } from '../../contract/staffAccounts'
import { techniciansOf } from '../rules/book'
import { logIn } from '../rules/logins'
import { profileOf } from '../rules/staffAccounts'
import { memberOf, visibleStaff, visibleStores } from '../rules/visibleStores'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld, type World } from '../world'
import { cards } from './cards'
import { staffAccounts } from './staffAccounts'

let world: World
beforeEach(() => void (world = createWorld()))

/**
 * Looked up at each call, because a person kept from an earlier world would no longer be the one
 * that the handlers change.
 */
const person = (name: string) => world.people.find(({ nickname }) => nickname === name)!
/**
 * Logging in needs a session itself, so a first one without a login obtains the access_id and a
 * second one is built with it.
 */
const as = (name: string) => new Session(world, readSettings(), '', logIn(new Session(world, readSettings(), '', ''), person(name)).access_id)
/**
 * The profile is read through the person's own session, not the editor's, and the change is spread
 * last so that it wins over the present values.
 */
const form = (name: string, change: Partial<StaffProfile>) => ({ form: { ...profileOf(as(name), person(name)), ...change } })
const change = (editor: string, name: string, to: Partial<StaffProfile>) => staffAccounts['/api/mchEmployee/changeEmployeeInfo'](form(name, to), as(editor))
const remove = (editor: string, name: string) => staffAccounts['/api/mchEmployee/removeEmployee']({ id: person(name).id }, as(editor))

describe('what a form may change', () => {
  // Editor and edited person are the same in these rows: even somebody who may change others must
  // not raise or move the own account.
  it.each<[string, string, Partial<StaffProfile>]>([
    ['陈小满', '陈小满', { identity: 4, mch_store_ids: [12], rule: 3, mch_store_id: 12, employeeViewable: 1 }],
    ['周予安', '周予安', { identity: 5, mch_store_ids: [12], rule: 4, mch_store_id: 12 }],
    ['林知夏', '林知夏', { identity: 0, rule: 1 }],
  ])('%s cannot change store, role or scope of %s', (editor, name, to) => {
    // Taken before the change, to compare with the record afterwards.
    const { is_boss, role, mch_store_id, stores } = person(name)
    // The new introduction shows that the form was saved and its other wishes were passed over,
    // rather than the whole form being refused.
    change(editor, name, { ...to, desc: '新的简介' })
    expect(person(name)).toMatchObject({ is_boss, role, mch_store_id, stores, introduction: '新的简介' })
    // The first row asks for employeeViewable, which must not open the whole book to its own
    // sender.
    expect(person(name).wholeBook).toBeFalsy()
  })

  // An empty change means that the bare attempt to save this person's form is refused; the other
  // rows have one unfit field each.
  it.each<[string, string, Partial<StaffProfile>, string]>([
    ['陈小满', '苏禾', {}, '只能修改自己的资料'],
    ['周予安', '江晚', {}, '员工不存在'],
    ['周予安', '林知夏', {}, '没有修改该员工的权限'],
    ['林知夏', '苏禾', { identity: 1 }, '请选择查看权限'],
    ['林知夏', '苏禾', { rule: 2 }, '请选择角色'],
    ['周予安', '苏禾', { mch_store_id: 12 }, '门店不存在'],
    ['林知夏', '苏禾', { name: ' ' }, '请填写姓名'],
  ])('%s is refused to change %s to %o', (editor, name, to, why) => {
    // A string given to toThrow needs to be only a part of the message, and the call is wrapped so
    // that expect can catch the error.
    expect(() => change(editor, name, to)).toThrow(why)
  })

  it('gives rights only from the boss', () => {
    // The general form is accepted from somebody who is not the boss, but its list of rights has
    // no effect. The separate save for rights refuses the same person outright.
    change('周予安', '苏禾', { special_function_list: [{ title: '学习管理', status: 1 }] })
    expect(person('苏禾').rights).toEqual([])
    expect(() => staffAccounts['/api/mchMember/employeeAuthoritySave'](form('苏禾', {}), as('周予安'))).toThrow('只有老板')
  })
})

// The first two rows tell a refusal for the own account from one for an account out of reach; the
// last two come from a person without the right to remove, once for the own account and once for
// another's.
it.each([
  ['周予安', '周予安', '不能删除自己'],
  ['周予安', '林知夏', '没有修改该员工的权限'],
  ['陈小满', '陈小满', '没有删除员工的权限'],
  ['陈小满', '苏禾', '只能修改自己的资料'],
])('%s does not remove %s', (editor, name, why) => {
  expect(() => remove(editor, name)).toThrow(why)
})

// After the scope and its form come the expected stores, the number of visible staff, and either
// the nickname of the colleague or the refusal for opening that colleague.
it.each<[string, Partial<StaffProfile>, string[], number, string]>([
  ['店长', { identity: 2 }, ['西湖店'], 5, '周予安'],
  ['组长', { identity: 3, team_user_ids: [104, 105] }, ['西湖店'], 3, '员工不存在'],
  ['巡店经理', { identity: 4, mch_store_ids: [12, 13, 21] }, ['西湖店', '滨江店', '拱墅店'], 4, '周予安'],
])('a %s looks at what the form says, and at colleagues', (_, to, stores, staff, colleague) => {
  change('林知夏', '陈小满', to)
  expect(visibleStores(as('陈小满')).map(({ name }) => name)).toEqual(stores)
  expect(visibleStaff(as('陈小满'))).toHaveLength(staff)
  // Kept as a function because one row expects it to throw; calling it too early would end the
  // test before expect sees the error.
  const opened = () => memberOf(as('陈小满'), person('周予安').id).nickname
  if (colleague === '员工不存在') expect(opened).toThrow(colleague)
  else expect(opened()).toBe(colleague)
})

it('the switches open a column in the book, the whole book, and a place on the store\'s card', () => {
  // Reads the columns of store 11 as the named person sees them.
  const columns = (name: string) => techniciansOf(as(name), 11, '2099-01-01', person(name).id).map(({ nickname }) => nickname)
  const onCard = () => {
    const card = cards['/api/mch/home/getMchStoreCard']({ mch_store_id: 11 }, as('林知夏')) as { employee_list: { employeeName: string }[] }
    return card.employee_list.map(({ employeeName }) => employeeName)
  }
  // Before the switches, the person sees just the own column, and the colleague is on the card.
  expect([columns('陈小满'), onCard()]).toEqual([['陈小满'], expect.arrayContaining(['苏禾'])])
  change('林知夏', '苏禾', { accept_appointment: 0, is_open_card: 0 })
  change('林知夏', '陈小满', { employeeViewable: 1 })
  // The whole book is open now, yet the colleague who no longer accepts appointments has no column
  // in it.
  expect(columns('陈小满')).toEqual(['林知夏', '周予安', '陈小满', '唐糖'])
  expect(onCard()).not.toContain('苏禾')
})
