import { expect, it } from 'vitest'
import { sendCode } from '../rules/codes'
import { logIn } from '../rules/logins'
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

  const add = (name: string) => branches['mch/add_store']({ shop_id: 1, attempt: 'a', name, img: '' }, boss)
  add('城西')
  add('城西店')
  expect(world.branches.slice(count)).toMatchObject([{ name: '城西店' }])
  const { id } = world.branches[count]

  invitations['/api/mchEmployee/getBindUrl']({}, boss)
  const { key } = world.invitations[world.invitations.length - 1]
  sendCode(sessionOf(), '13700137000', 'type 9')
  const join = (password: string) => () => invitations['/api/mchEmployee/joinMch']({ key, mch_store_id: world.branches[0].id, real_name: '阿初', mobile: '13700137000', code: '123456', accept_appointment: 1, password, confirm_password: password }, sessionOf())
  join('Qihe2026')()
  join('Qihe2026')()
  expect(join('Other2026')).toThrow('已是门店员工')

  for (let time = 0; time < 2; time++) branches['mch/del_store']({ shop_id: 1, id }, boss)
  expect(world.branches).toHaveLength(count)
})
