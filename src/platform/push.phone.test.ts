/*
 * Runs the push code against a stubbed `plus` and a fake clock. Before each test attachPush
 * registers its listeners with the stub; the tests then play the phone by calling them with
 * messages, or move the clock on for the poll. The page stack and globalData are shared, so what
 * one test changes has to be put back or set anew for the next.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { runtime } from '../../tests/runtime'
import { globalData } from '@/common/globalData'
import { attachPush, getCidTimer } from './push'

const addEventListener = vi.fn<(name: string, listener: (message: object) => void) => void>()
const plus = {
  push: { setAutoNotification: vi.fn(), createMessage: vi.fn(), addEventListener, getClientInfo: vi.fn(() => ({ clientid: '' })) },
  runtime: { setBadgeNumber: vi.fn() },
}
vi.stubGlobal('plus', plus)

/**
 * Takes the first listener recorded under the name, so attachPush must have run before.
 */
const happens = (name: string, message: object) => addEventListener.mock.calls.find(([event]) => event === name)![1](message)
const answer = (code: number) => runtime.request.mockImplementationOnce(({ success }) => success({ data: { code } }))

beforeEach(() => {
  // Has to precede attachPush, which sets a timer at once: runAllTimers would not reach one on the
  // real clock.
  vi.useFakeTimers()
  Object.assign(globalData, { msgReadNum: 2, InhibitQequest: false })
  runtime.getSystemInfoSync = () => ({ platform: 'android', statusBarHeight: 20 })
  attachPush()
})
afterEach(() => void vi.useRealTimers())

it('the system shows messages by itself, although the framework forbids it at the start', async () => {
  // Plays the framework's own call. A microtask runs before any timer, so the `true` that
  // attachPush puts off by setTimeout comes last.
  await Promise.resolve().then(() => plus.push.setAutoNotification(false))
  vi.runAllTimers()
  expect(plus.push.setAutoNotification).toHaveBeenLastCalledWith(true)
})

it('a message to the open app is shown in place of the one before, and counted on the icon', () => {
  happens('receive', { title: '预约提醒', payload: '{"url":"/pages/a/b","body":"10:00 苏女士"}' })
  expect(plus.push.createMessage).toHaveBeenCalledWith('10:00 苏女士', '{"url":"/pages/a/b","body":"10:00 苏女士"}', { title: '预约提醒', cover: true })
  expect(plus.runtime.setBadgeNumber).toHaveBeenLastCalledWith(3)
  expect(globalData.msgReadNum).toBe(3)
})

it('an iPhone has shown a system notification already', () => {
  runtime.getSystemInfoSync = () => ({ platform: 'ios', statusBarHeight: 20 })
  // Dropped for its `aps`, although the type fits; the next one has no `aps` and is dropped for
  // its missing type.
  happens('receive', { payload: { body: 'x' }, aps: {}, type: 'receive' })
  happens('receive', { payload: { body: 'x' } })
  expect(plus.push.createMessage).not.toHaveBeenCalled()
  expect(globalData.msgReadNum).toBe(2)
})

it.each([
  [{ payload: { url: '/pages/a/b?id=1' } }, '/pages/a/b?id=1'],
  [{ payload: 'no record' }, '/pages/pagestore/message/message?isAppVue=1'],
])('a tapped message opens its page, once the app that it started has come to its home', (message, url) => {
  const pages = getCurrentPages()
  // Emptied in place, so that the code under test meets the change in the same array.
  const [home] = pages.splice(0)
  happens('click', message)
  // The tap is tried again every 300 ms while there is no page or only the entry. The try at 2100
  // ms is the first to find the home.
  vi.advanceTimersByTime(1000)
  pages.push({ route: 'pages/index/privacy' } as Page.PageInstance)
  vi.advanceTimersByTime(1000)
  expect(runtime.navigateTo).not.toHaveBeenCalled()
  pages.splice(0, 1, home)
  vi.advanceTimersByTime(1000)
  expect(runtime.navigateTo).toHaveBeenCalledWith(expect.objectContaining({ url }))
})

it('one poll tells the server where messages go, until it has taken the id', async () => {
  getCidTimer()
  // Stops the interval of the first call; two polls would send more than the two requests counted
  // below.
  getCidTimer()
  await vi.advanceTimersByTimeAsync(5000)
  plus.push.getClientInfo.mockReturnValue({ clientid: 'null' })
  await vi.advanceTimersByTimeAsync(5000)
  expect(runtime.request).not.toHaveBeenCalled()
  plus.push.getClientInfo.mockReturnValue({ clientid: 'phone-1' })
  // At 15 s the server refuses and the poll goes on; at 20 s code 0 ends it, so the ticks at 25,
  // 30 and 35 s send nothing.
  answer(500)
  await vi.advanceTimersByTimeAsync(5000)
  answer(0)
  await vi.advanceTimersByTimeAsync(20_000)
  expect(runtime.request).toHaveBeenCalledTimes(2)
  expect(runtime.request).toHaveBeenLastCalledWith(expect.objectContaining({ data: { cid: 'phone-1' } }))
})

it('no poll for a login that the server has ended', () => {
  globalData.InhibitQequest = true
  getCidTimer()
  expect(globalData.cidtimer).toBeUndefined()
})
