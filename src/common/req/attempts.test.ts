import { expect, it, vi } from 'vitest'
import { runtime } from '../../../tests/runtime'
import { ownSteps } from '../onward'
import { outcomeShown } from './attempts'
import { save } from './network'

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

it('once its outcome was shown, or with another recording, the next save is another thing', async () => {
  const { attempt } = await add()
  outcomeShown()
  expect((await add()).attempt).not.toBe(attempt)

  runtime.request.mockImplementation(({ fail }) => fail({ errMsg: 'request:fail' }))
  const attempts: unknown[] = []
  for (const url of ['one', 'one', 'other']) {
    await save('/api/mch/employee/addTempPractice', { type: 1, join_id: 1, file_arr: [{ url, duration: 3 }] })
    attempts.push(runtime.request.mock.lastCall?.[0].data.attempt)
  }
  expect([attempts[0] === attempts[1], attempts[0] === attempts[2]]).toEqual([true, false])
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
