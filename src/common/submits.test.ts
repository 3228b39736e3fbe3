/*
 * Drives saves started by a tap, the loading cover and timers bound to a page, with prepared
 * answers in place of a server. `./onReturn` is replaced so that the callback it is given lands in
 * `back`, and a test decides when somebody returns. The tests of covers and timers move a fake
 * clock and count calls.
 */
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { busy, toast } from './feedback'
import { useSubmit } from './submits'
import { useTimers } from './timers'

let back = () => {}
// Vitest lifts this above the imports; `back` is touched only once `onReturn` is called.
vi.mock('./onReturn', () => ({ isShowing: () => false, onReturn: (read: () => void) => void (back = read) }))

const elsewhere = [{ route: 'pages/tabBar/my' }]

it('a double tap saves once, a save that was not done can be tried again, a done one not', async () => {
  // The double tap uses up `undefined`, which leaves the form open. The first `true` closes it, so
  // the next tap is ignored, and the last `true` is for the save after `again`.
  const answers = [undefined, true, true]
  const save = vi.fn(async () => answers.shift()!)
  const { submit, again } = useSubmit(save)
  await Promise.all([submit(), submit()])
  expect(save).toHaveBeenCalledTimes(1)
  await submit()
  await submit()
  expect(save).toHaveBeenCalledTimes(2)
  again()
  await submit()
  expect(save).toHaveBeenCalledTimes(3)
})

it('a success leads on whoever is still there, and others when they are back', async () => {
  const next = vi.fn()
  const { submit } = useSubmit(async (leave: boolean) => {
    if (leave) vi.stubGlobal('getCurrentPages', () => elsewhere)
    return true
  }, next)
  await submit(true)
  expect(next).not.toHaveBeenCalled()
  // The first return takes the step that is owed and clears it, the second finds nothing owed.
  back()
  back()
  expect(next).toHaveBeenCalledTimes(1)
})

it('only long work is covered, and the cover goes with the last of it, even when it fails', async () => {
  vi.useFakeTimers()
  await busy('加载中...', async () => {})
  let end = () => {}
  const long = busy('加载中...', () => new Promise<void>(resolve => end = resolve))
  const lost = busy('提交中...', () => new Promise((_, reject) => setTimeout(reject, 500)))
  // Attached before the clock moves, or the rejection at 500 ms would have no handler yet.
  const failed = expect(lost).rejects.toBeUndefined()
  await vi.advanceTimersByTimeAsync(600)
  await failed
  expect(uni.showLoading).toHaveBeenCalledTimes(2)
  expect(uni.hideLoading).not.toHaveBeenCalled()
  end()
  await long
  expect(uni.hideLoading).toHaveBeenCalledTimes(1)
  vi.useRealTimers()
})

it.each([
  ['waits for what is told right before the work', 0, 1000, false],
  ['comes when that has been read', 0, 2000, true],
  ['replaces what was told before the tap', 500, 300, true],
])('a cover %s', async (_, pause, wait, covered) => {
  vi.useFakeTimers()
  // Calls left over from the test before would make the first row look covered.
  vi.mocked(uni.showLoading).mockClear()
  toast('库存不足')
  await vi.advanceTimersByTimeAsync(pause)
  let end = () => {}
  const work = busy('', () => new Promise<void>(resolve => end = resolve))
  await vi.advanceTimersByTimeAsync(wait)
  expect(vi.mocked(uni.showLoading).mock.calls.length > 0).toBe(covered)
  end()
  await work
  vi.useRealTimers()
})

it('timers end with their page', () => {
  vi.useFakeTimers()
  const run = vi.fn()
  const page = effectScope()
  page.run(() => {
    const { after, every } = useTimers()
    after(1000, run)
    every(400, run)
  })
  // By 500 ms the interval has run once, at 400, and the time-out is still ahead.
  vi.advanceTimersByTime(500)
  page.stop()
  vi.advanceTimersByTime(5000)
  expect(run).toHaveBeenCalledTimes(1)
  vi.useRealTimers()
})
