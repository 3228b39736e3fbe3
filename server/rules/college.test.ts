/*
 * Checks which people a channel's audience rule lets in, and what counts as having done a camp's
 * course. Each case alters records of a newly created world, then asks through a session built on
 * it.
 */
import { expect, it } from 'vitest'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld } from '../world'
import { channelsOf, doneBy } from './college'

it.each([
  [1, ['林知夏', '周予安', '陈小满', '苏禾']],
  [2, ['林知夏']],
  [3, ['林知夏', '周予安', '陈小满']],
  [4, ['林知夏', '苏禾']],
])('audience %i is %j; who manages the college sees everything', (rule_type, expected) => {
  const world = createWorld()
  const [channel] = world.channels
  // an employee who leads a team
  Object.assign(world.people[2], { is_boss: 3 })
  // Only rule 4 reads user_ids; the other rules must give their result despite the list.
  Object.assign(channel, { rule_type, user_ids: world.people.filter(({ nickname }) => nickname === '苏禾').map(({ id }) => id) })
  const seen = world.people.slice(0, 4).filter(({ id }) => {
    // The one token is pointed at each person in turn, so the session has to be built after this.
    world.logins.set('token', id)
    return channelsOf(new Session(world, readSettings(), '', 'token')).includes(channel)
  })
  expect(seen.map(({ nickname }) => nickname)).toEqual(expected)
})

it.each([
  [{ is_comment: 1 }, 'learnt', false],
  [{ is_comment: 1 }, 'commented', true],
  [{ is_comment: 0 }, 'learnt', true],
])('where a camp waits for comments, a course with %j that was %s is done: %s', (change, did, expected) => {
  const world = createWorld()
  const [course] = world.courses
  const [{ id: user_id }] = world.people
  Object.assign(course, change)
  // The learning record exists in all three cases; with is_comment 1 and no summary it is left
  // out, so the set stays empty.
  world.learning = [{ user_id, course_id: course.id, created: new Date() }]
  world.summaries = did === 'commented' ? [{ ...world.summaries[0], user_id, course_id: course.id }] : []
  expect(doneBy(new Session(world, readSettings(), '', ''), { ...world.camps[0], comment_mode: 1 }, course.id).has(user_id)).toBe(expected)
})
