/*
 * Calls the training and teaching handlers directly, each with a session of a named person, and
 * checks both their answers and the world they change. That world is built anew before each test,
 * and its first training plan is reshaped by assignment before the calls under test. Where missed
 * days are compared, the practices are emptied first, so that plan starts from 10 and a rule shows
 * as a difference from it.
 */
import { beforeEach, expect, it } from 'vitest'
import type { BatchPlan } from '../../contract/training'
import { addDays, dayText } from '../../src/rules/dates'
import { logIn } from '../rules/logins'
import { Session } from '../session'
import { readSettings } from '../settings'
import { createWorld, type World } from '../world'
import { teaching } from './teaching'
import { training } from './training'

let world: World
beforeEach(() => void (world = createWorld()))

const id = (name: string) => world.people.find(({ nickname }) => nickname === name)!.id
/**
 * The inner session only serves the log-in; the outer one carries the access_id that comes of it.
 */
const as = (name: string) => new Session(world, readSettings(), '', logIn(new Session(world, readSettings(), '', ''), world.people.find(({ nickname }) => nickname === name)!).access_id)
const edit = (name: string, change: Partial<BatchPlan>) => {
  // Sends back the first plan as it stands at the moment of the call, with target 1 and cycle 1
  // unless `change`, spread last, says otherwise. A second edit in a test therefore starts from
  // what the first one left.
  const { id: plan_key, type, join_id, s_date, e_date, user_ids, ...plan } = world.trainingPlans[0]
  return training['/api/mch/mchStore/editBatchPracticePlan']({ ...plan, plan_key, type: `${type}`, join_id, s_date, e_date, user_ids, cycle: 1, target_num: '1', ...change }, as(name))
}
const missed = (name: string) => training['/api/mch/employee/getEmployeePracticeSummary']({ plan_id: world.trainingPlans[0].id }, as(name))

it('a change counts from today on, for those who had the plan and those who get it', () => {
  const [plan] = world.trainingPlans
  world.practices = []
  plan.user_ids = [id('陈小满')]
  // Starting the plan twenty days back must not make up missed days: 陈小满 keeps the 10 from before,
  // and 苏禾, who joins today, starts at 0.
  edit('周予安', { target_num: '3', s_date: dayText(addDays(new Date(), -20)), user_ids: [id('陈小满'), id('苏禾')] })
  expect(missed('陈小满')).toMatchObject({ unfinish_target_num: 10 })
  expect(missed('苏禾')).toMatchObject({ unfinish_target_num: 0 })
})

it('a manager changes a plan of several stores for the own people alone', () => {
  const [plan] = world.trainingPlans
  const own = [id('陈小满'), id('苏禾')]
  plan.user_ids = [...own, id('江晚')]
  edit('周予安', { user_ids: own.slice(1) })
  // 江晚 is not one of this manager's people and stays, though the edit leaves that name out; 陈小满 is
  // one, and goes.
  expect(plan.user_ids).toEqual([id('江晚'), id('苏禾')])
  edit('周予安', { name: '西湖三句话', target_num: '3', user_ids: own })
  // The new target may not reach 江晚, so the plan splits: the old one keeps target 1 for 江晚, and
  // one at the end of the list carries 3 for the other two.
  expect(plan).toMatchObject({ target_num: 1, user_ids: [id('江晚')] })
  expect(world.trainingPlans.at(-1)).toMatchObject({ name: '西湖三句话', target_num: 3, user_ids: own })
  // a message may still lead to the former one; deleting that one twice takes no other
  expect(() => missed('陈小满')).not.toThrow()
  const remove = () => training['/api/mch/mchStore/delBatchPracticePlan']({ plan_key: plan.id }, as('林知夏'))
  remove()
  expect(remove).toThrow('该计划已被删除')
  expect(world.trainingPlans.some(({ name }) => name === '西湖三句话')).toBe(true)
})

it('a course is only given to those whom it is open to', () => {
  const [course] = world.courses
  Object.assign(course, { rule_type: 4, user_ids: [id('苏禾')] })
  Object.assign(world.trainingPlans[0], { type: 1, join_id: course.id, user_ids: [id('苏禾')] })
  // 苏禾 has the plan already, so the refusal is about 陈小满 alone.
  expect(() => edit('林知夏', { user_ids: [id('苏禾'), id('陈小满')] })).toThrow('该课程未对陈小满开放')
})

it('the id of a deleted plan is not given again', () => {
  const add = () => {
    training['/api/mch/employee/addEmployeePracticePlan']({ type: '2', join_id: world.guideTemplates[0].id, name: '开场白', target_num: '1', s_date: dayText(new Date()) }, as('陈小满'))
    // Taking the plan out again leaves the list as it was, so an id worked out from the remaining
    // plans would come out the same twice.
    return world.trainingPlans.pop()!.id
  }
  expect(add()).not.toBe(add())
})

it('a plan asks for nothing while its course has gone or takes no practice, and its manager reads why', () => {
  const [course] = world.courses
  Object.assign(world.trainingPlans[0], { type: 1, join_id: course.id, user_ids: [id('陈小满')] })
  world.practices = []
  const seen = () => {
    const [plan] = training['/api/mch/employee/getEmployeePracticePlanList']({}, as('陈小满')) as { paused: string }[]
    const overview = training['/api/mch/mchStore/getMonthPerformancePlanStatic']({ mch_store_id: '' }, as('周予安')) as { plan_key: number, paused: string }[]
    return [plan.paused, overview.find(({ plan_key }) => plan_key === world.trainingPlans[0].id)?.paused, (missed('陈小满') as { unfinish_target_num: number }).unfinish_target_num]
  }
  const change = (is_comment: number) => teaching['/api/mch/school/courseEdit']({ ...course, is_comment }, as('林知夏'))
  expect(seen()).toEqual(['', '', 10])
  change(0)
  // During the pause even the ten earlier days count as 0; they come back once it ends.
  expect(seen()).toEqual(['课程已关闭评论，暂停训练', '课程已关闭评论，暂停训练', 0])
  // the days of the pause stay free
  world.trainingPlans[0].pauses![0].from = dayText(addDays(new Date(), -3))
  // The pause now reaches over the three days before today, and 10 less 3 leaves 7.
  change(1)
  expect(seen()).toEqual(['', '', 7])
  teaching['/api/mch/school/courseDel']({ id: course.id }, as('林知夏'))
  expect(seen()).toEqual(['课程已被删除，暂停训练', '课程已被删除，暂停训练', 0])
})

it('a plan asks nothing of those whom its course is no longer open to', () => {
  const [course] = world.courses
  Object.assign(world.trainingPlans[0], { type: 1, join_id: course.id, user_ids: [id('陈小满'), id('苏禾')] })
  world.practices = []
  const open = (rule: object) => teaching['/api/mch/school/courseEdit']({ ...course, ...rule }, as('林知夏'))
  const both = () => ['陈小满', '苏禾'].map(name => (missed(name) as { unfinish_target_num: number }).unfinish_target_num)
  open({ rule_type: 4, user_ids: [id('苏禾')] })
  expect(both()).toEqual([0, 10])
  const overview = training['/api/mch/mchStore/getMonthPerformancePlanStatic']({ mch_store_id: '' }, as('周予安'))
  expect(overview).toContainEqual(expect.objectContaining({ paused: '该课程未对陈小满开放' }))
  // nor afterwards for those days
  world.trainingPlans[0].pauses![0].from = dayText(addDays(new Date(), -3))
  // The pause concerned 陈小满 alone: 10 less 3 days gives 7, while 苏禾 keeps 10.
  open({ rule_type: 1 })
  expect(both()).toEqual([7, 10])
})
