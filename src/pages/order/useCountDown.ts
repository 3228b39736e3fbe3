/*
 * Runs a one-second timer towards a fixed end and gives what is left as minutes and seconds, until
 * zero or until the page unloads.
 */
import { onUnload } from '@dcloudio/uni-app'
import { computed, ref } from 'vue'

const two = (number: number) => String(number).padStart(2, '0')

/** Counts seconds down to 0, then calls `over`. */
export function useCountDown(over: () => void) {
  const time_c = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined

  function start(seconds: number) {
    clearInterval(timer)
    time_c.value = seconds
    if (!seconds) return
    // Ticks measure from this end, so late ones add no drift: 1.2 s left shows as 2.
    const end = Date.now() + seconds * 1000
    timer = setInterval(() => {
      time_c.value = Math.max(0, Math.ceil((end - Date.now()) / 1000))
      if (time_c.value) return
      clearInterval(timer)
      over()
    }, 1000)
  }

  onUnload(() => clearInterval(timer))

  /** Such as "29:59"; empty when there is nothing to count. */
  const left = computed(() => time_c.value ? `${two(Math.floor(time_c.value / 60))}:${two(time_c.value % 60)}` : '')

  return { left, start }
}
