/*
 * Sends the same store and staff requests repeatedly and checks that one store and one employee
 * result. The attempt value ties repeats together: a repeat under the same value corrects the
 * earlier entry, and a new value counts as a new request.
 */
import { expect, it } from 'vitest'
import { sendCode } from '../rules/codes'
import { logIn } from '../rules/logins'
import { leaveStore } from '../rules/staffAccounts'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld } from '../world'
import { branches } from './branches'
import { invitations } from './invitations'

it('a store is opened, deleted and joined once, however often that is sent', () => {
  const world = createWorld()
  const sessionOf = (token = '') => new Session(world, readSettings(), '', token)
  const boss = sessionOf(logIn(sessionOf(), world.people[0]).access_id)
  const count = world.branches.length

  // The attempt is the same for both names, so the second call renames the store instead of
  // opening another.
  const add = (name: string) => branches['mch/add_store']({ shop_id: 1, attempt: 'a', name, img: '' }, boss)
  add('城西')
  add('城西店')
  expect(world.branches.slice(count)).toMatchObject([{ name: '城西店' }])
  const { id } = world.branches[count]

  invitations['/api/mchEmployee/getBindUrl']({}, boss)
  const { key } = world.invitations[world.invitations.length - 1]
  sendCode(sessionOf(), '13700137000', 'type 9')
  // Returns a function, so that a refusal can be handed to expect without being thrown early.
  const join = (attempt: string, more = {}) => () => invitations['/api/mchEmployee/joinMch']({
    attempt, key, mch_store_id: world.branches[0].id, real_name: '阿初', mobile: '13700137000', code: '123456', accept_appointment: 1, password: 'Qihe2026', confirm_password: 'Qihe2026', ...more,
  }, sessionOf())
  join('a')()
  join('a', { mch_store_id: world.branches[1].id, real_name: '阿楚' })()
  expect(world.people.filter(({ mobile }) => mobile === '13700137000')).toMatchObject([{ nickname: '阿楚', mch_store_id: world.branches[1].id }])
  // A new attempt is no repeat, and the number already belongs to an employee.
  expect(join('b')).toThrow('已是门店员工')

  // whoever was dismissed does not come back by an own invitation, nor by the one that served before
  const person = world.people.find(({ mobile }) => mobile === '13700137000')!
  // The right lets this employee create an invitation, which then is the last in the list and is
  // tried below beside the boss's key.
  person.rights = ['work']
  invitations['/api/mchEmployee/getBindUrl']({}, sessionOf(logIn(sessionOf(), person).access_id))
  leaveStore(boss, person)
  for (const more of [{}, { key: world.invitations[world.invitations.length - 1].key }]) expect(join('c', more)).toThrow('您不能使用该邀请')
  expect(join('a', { real_name: '阿初' })).toThrow('您不能使用该邀请')

  // The second deletion finds nothing and still succeeds.
  for (let time = 0; time < 2; time++) branches['mch/del_store']({ shop_id: 1, id }, boss)
  expect(world.branches).toHaveLength(count)
})
