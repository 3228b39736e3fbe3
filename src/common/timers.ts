/*
 * Keeps a stop function for each running timer in one set and calls them all when the surrounding
 * Vue scope ends, so `useTimers` has to be called while a scope is active.
 */
import { onScopeDispose } from 'vue'

/** Time-outs and intervals that end with the page or control that started them. */
export function useTimers() {
  const stops = new Set<() => void>()

  function after(ms: number, run: () => void) {
    const timer = setTimeout(() => {
      // A time-out that has run leaves nothing to clear.
      stops.delete(stop)
      run()
    }, ms)
    const stop = () => {
      clearTimeout(timer)
      stops.delete(stop)
    }
    stops.add(stop)
    return stop
  }

  function every(ms: number, run: () => void) {
    const timer = setInterval(run, ms)
    const stop = () => {
      clearInterval(timer)
      stops.delete(stop)
    }
    stops.add(stop)
    return stop
  }

  onScopeDispose(() => stops.forEach(stop => stop()))

  return { after, every }
}
