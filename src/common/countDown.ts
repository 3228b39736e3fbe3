import { ref } from 'vue'
import { useTimers } from './timers'

/** Seconds until the next SMS code; nothing while no count runs. */
export function useCountDown(seconds = 60) {
  const { every } = useTimers()
  const count = ref<number>()
  let stop: (() => void) | undefined

  function tick() {
    if (count.value) {
      count.value--
      return
    }
    stop?.()
    stop = undefined
    count.value = undefined
  }

  /** A count that runs goes on. */
  function start() {
    if (stop) return
    count.value = seconds
    stop = every(1000, tick)
  }

  return { count, start }
}
