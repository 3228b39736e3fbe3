import { expect, it, vi } from 'vitest'
import { runtime } from '../../../tests/runtime'
import { ownSteps } from '../onward'
import { commit } from './action'
import { mayBeSaved, outcomeShown } from './attempts'
import { save } from './network'
import { whileReading } from './saves'

const customer = { name: '客户', mobile: '13900000000', beautician: [], consultant: [], stage_id: null, instro: '', cread_date: '2024-05-01', last_date: null }

/** Saves a customer, and tells by which attempt and what was said. */
async function add(answer?: object, name = '客户') {
  runtime.request.mockImplementation(({ success, fail }) => answer ? success({ data: { message: '', data: {}, ...answer } }) : fail({ errMsg: 'request:fail' }))
  const { message } = await save('/api/mch/user/myCustomerAdd', { ...customer, name })
  return { attempt: runtime.request.mock.lastCall?.[0].data.attempt, message }
}

it('what an open form saves is one attempt until it is accepted', async () => {
  const first = await add()
  expect(first).toEqual({ attempt: expect.any(String), message: expect.stringContaining('可能已经成功') })
  const { attempt } = first
  expect([await add({ code: 500 }, '顾客'), await add({ code: 0 }, '顾客')]).toMatchObject([{ attempt }, { attempt }])
  expect((await add()).attempt).not.toBe(attempt)

  const { attempt: left } = await add()
  vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/pagestore/clientele/addclient' }])
  expect((await add()).attempt).not.toBe(left)
})

it('what a form sends once its files have arrived is its own attempt, whatever lies over it by then', async () => {
  const form = [{ route: 'pages/pagestore/clientele/saveRecord' }]
  vi.stubGlobal('getCurrentPages', () => form)
  const own = ownSteps()
  vi.stubGlobal('getCurrentPages', () => [...form, { route: 'pages/pagestore/message/message' }])
  const { attempt } = await own(add)
  vi.stubGlobal('getCurrentPages', () => form)
  expect((await add()).attempt).toBe(attempt)
})

it('what was sent may be saved until it is accepted or refused, and a refusal says nothing of the one before', async () => {
  const known: boolean[] = []
  runtime.request.mockImplementation(() => known.push(mayBeSaved()))
  void save('/api/mch/user/instroSave', { id: 1, instro: '' })
  outcomeShown()
  for (const answer of [{ code: 500 }, undefined, { code: 500 }, { code: 0 }]) {
    await add(answer)
    known.push(mayBeSaved())
  }
  expect(known).toEqual([true, false, true, true, false])
})

it('once its outcome was shown the next save is another thing', async () => {
  const { attempt } = await add()
  outcomeShown()
  expect((await add()).attempt).not.toBe(attempt)
})

it.each<[string, (said: string) => Promise<unknown>]>([
  ['recording', url => save('/api/mch/employee/addTempPractice', { type: 1, join_id: 1, file_arr: [{ url, duration: 3 }] })],
  ['comment on a record', content => save('/api/mch/employee/addCommunicationComment', { comm_id: 1, content })],
  ['comment on a practice', content => save('/api/mch/employee/addEmployeePracticeComment', { practice_id: 1, content })],
  ['comment on a report', content => save('/api/mch/employee/addEmployeeComment', { join_id: 1, type: 3, content })],
  ['summary of a course', content => save('/api/mch/school/coursecommentSave', { lcl_id: 1, course_id: 1, type: 1, voice: '', video: [], voice_duration: 0, content })],
  ['reply', content => save('/api/mch/school/coursecommentReply', { comment_id: 1, content })],
  ['amount of stock', number => commit('mch/up_stock', { shop_id: 1, p_id: 1, choices: ['蓝'], number })],
])('another %s is another thing, the same again is not', async (_, send) => {
  runtime.request.mockImplementation(({ fail }) => fail({ errMsg: 'request:fail' }))
  const attempts: unknown[] = []
  for (const said of ['5', '5', '3', '5']) {
    await send(said)
    attempts.push(runtime.request.mock.lastCall?.[0].data.attempt)
  }
  const [first, again, other, back] = attempts
  expect([again === first, other === first, back === first]).toEqual([true, false, true])
})

it('every lost answer of the older interface says that it may have worked, but not to what is only read', async () => {
  runtime.request.mockImplementation(({ fail }) => fail({ errMsg: 'request:fail' }))
  const receive = () => commit('order/receive', { order_id: 1 })
  expect((await receive()).message).toContain('可能已经成功')
  expect((await whileReading(receive)).message).toBe('网络连接失败，请稍后重试')
})

it('what is sent beside an attempt that is under way is another one, and what changes a record names none', async () => {
  const sent: { data: { attempt?: string } }[] = []
  runtime.request.mockImplementation(options => void sent.push(options))
  void save('/api/mch/user/myCustomerAdd', customer)
  void save('/api/mch/user/myCustomerAdd', customer)
  void save('/api/mch/user/instroSave', { id: 1, instro: '' })
  const [one, other, change] = sent.map(({ data }) => data.attempt)
  expect([one === other, change]).toEqual([false, undefined])
})
