import { ref } from 'vue'
import { useTimers } from './timers'

/** Seconds until the next SMS code; nothing while no count runs. */
export function useCountDown(seconds = 60) {
  const { every } = useTimers()
  const count = ref<number>()
  let end: (() => void) | undefined

  function tick() {
    if (count.value) count.value--
    else stop()
  }

  function stop() {
    end?.()
    end = undefined
    count.value = undefined
  }

  /** A count that runs goes on. */
  function start() {
    if (end) return
    count.value = seconds
    end = every(1000, tick)
  }

  return { count, start, stop }
}
