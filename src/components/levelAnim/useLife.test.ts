/*
 * Runs `useLife` on fake timers and checks that a popup closes once, by itself or by a tap, and
 * starts its time anew at every show.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { useLife } from './useLife'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * An effect scope stands in for the component, so that stopping it is the same as leaving the
 * page.
 */
function popup(shown = ref(true)) {
  const gone = vi.fn()
  const scope = effectScope()
  return { gone, scope, shown, ...scope.run(() => useLife(() => shown.value, gone))! }
}

it('goes by itself after four seconds, and not again', () => {
  const { gone, open } = popup()
  // One millisecond short of the 4000 that a popup lives.
  vi.advanceTimersByTime(3999)
  expect(open.value).toBe(true)
  vi.advanceTimersByTime(9000)
  expect(open.value).toBe(false)
  expect(gone).toHaveBeenCalledTimes(1)
})

it('a tap comes first: nothing follows', () => {
  const { gone, confirm } = popup()
  vi.advanceTimersByTime(1000)
  confirm()
  // The second tap finds `open` already false and returns before `gone`.
  confirm()
  vi.advanceTimersByTime(9000)
  expect(gone).toHaveBeenCalledTimes(1)
})

it('the page is left: it hears nothing any more', () => {
  const { gone, scope } = popup()
  scope.stop()
  vi.advanceTimersByTime(9000)
  expect(gone).not.toHaveBeenCalled()
})

it('waits hidden without ageing, and lives its whole time at every show', async () => {
  const { gone, shown } = popup(ref(false))
  vi.advanceTimersByTime(9000)
  for (const time of [1, 2]) {
    shown.value = true
    // The watcher runs only after a tick; without this wait the clock would move on before the new
    // timer is set.
    await nextTick()
    vi.advanceTimersByTime(4000)
    // The round is also the count expected so far: one call after the first show, two after the
    // second.
    expect(gone).toHaveBeenCalledTimes(time)
    shown.value = false
    await nextTick()
  }
})
