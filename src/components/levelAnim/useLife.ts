import { ref, watch } from 'vue'
import { useTimers } from '@/common/timers'

const LIFE = 4000

/** A popup that goes at a tap or by itself; `gone` hears of it once. */
export function useLife(shown: () => boolean, gone: () => void) {
  const { after } = useTimers()
  const open = ref(false)
  let stop: (() => void) | undefined

  watch(shown, (show) => {
    stop?.()
    open.value = show
    if (show) stop = after(LIFE, confirm)
  }, { immediate: true })

  function confirm() {
    if (!open.value) return
    stop?.()
    open.value = false
    gone()
  }

  return { open, confirm }
}
