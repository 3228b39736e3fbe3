import { getCurrentInstance, ref } from 'vue'
import { queryIn } from '@/platform/place'

/** Where stars start, and how far they fly, in px. */
export interface Flight { left: number, top: number, x: number, y: number }

/** The way of a finished task's stars from its row up to the month's star. */
export function useFlight() {
  const panel = getCurrentInstance()?.proxy
  const flight = ref<Flight>()

  function prepare(from: string, to: string) {
    flight.value = undefined
    queryIn(panel)
      .select('.panel').boundingClientRect()
      .select(from).boundingClientRect()
      .select(to).boundingClientRect()
      .exec(([ground, start, end]: Required<UniApp.NodeInfo>[]) => {
        if (!ground || !start || !end) return
        flight.value = {
          left: start.left + start.width / 2 - ground.left,
          top: start.top + start.height / 2 - ground.top,
          x: end.left + end.width / 2 - start.left - start.width / 2,
          y: end.top + end.height / 2 - start.top - start.height / 2,
        }
      })
  }

  return { flight, prepare }
}
