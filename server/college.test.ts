import { expect, it } from 'vitest'
import { channelsOf } from './college'
import { Session } from './session'
import { readSettings } from './settings'
import { createWorld } from './world'

it.each([
  [1, ['林知夏', '周予安', '陈小满', '苏禾']],
  [2, ['林知夏']],
  [3, ['林知夏', '周予安']],
  [4, ['林知夏', '苏禾']],
])('audience %i is %j; who manages the college sees everything', (rule_type, expected) => {
  const world = createWorld()
  const [channel] = world.channels
  Object.assign(channel, { rule_type, user_ids: world.people.filter(({ nickname }) => nickname === '苏禾').map(({ id }) => id) })
  const seen = world.people.slice(0, 4).filter(({ id }) => {
    world.logins.set('token', id)
    return channelsOf(new Session(world, readSettings(), '', 'token')).includes(channel)
  })
  expect(seen.map(({ nickname }) => nickname)).toEqual(expected)
})
