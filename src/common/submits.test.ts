import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { busy } from './feedback'
import { useSubmit } from './submits'
import { useTimers } from './timers'

it('a double tap saves once, a refused save can be tried again, a done one not', async () => {
  const answers = [false, true, true]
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

it('the indicator closes when work fails, and only with the last work', async () => {
  let end = () => {}
  const long = busy('加载中...', () => new Promise<void>(resolve => end = resolve))
  await expect(busy('提交中...', () => Promise.reject(new Error('lost')))).rejects.toThrow()
  expect(uni.hideLoading).not.toHaveBeenCalled()
  end()
  await long
  expect(uni.hideLoading).toHaveBeenCalledTimes(1)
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
  vi.advanceTimersByTime(500)
  page.stop()
  vi.advanceTimersByTime(5000)
  expect(run).toHaveBeenCalledTimes(1)
  vi.useRealTimers()
})
