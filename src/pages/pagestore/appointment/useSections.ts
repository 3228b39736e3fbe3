import { onReady } from '@dcloudio/uni-app'
import { getCurrentInstance, nextTick, ref } from 'vue'
import { placesOf } from '@/platform/place'

/** A scrolled list of sections beside a menu of them: what is tapped comes into view, what is in view is marked. */
export function useSections(menu: string, section: string) {
  const page = getCurrentInstance()?.proxy
  const active = ref(0)
  /** The section that the list is drawn to. */
  const inView = ref(-1)
  let tops: number[] = []
  let half = 0
  /** The list is on its way to what was tapped: the sections that it passes are not marked. */
  let underWay = false

  onReady(async () => {
    const [[{ height }], places] = await Promise.all([placesOf(page, menu), placesOf(page, section)])
    half = height / 2
    tops = places.map(({ top }) => top - places[0].top)
  })

  async function choose(at: number) {
    if (at === active.value) return
    active.value = at
    underWay = true
    inView.value = -1
    await nextTick()
    inView.value = at
  }

  /** The section in the middle of the screen counts. */
  function scrolled({ detail: { scrollTop } }: { detail: { scrollTop: number } }) {
    const at = tops.filter(top => top <= scrollTop + half).length - 1
    if (at === active.value) underWay = false
    if (at >= 0 && !underWay) active.value = at
  }

  function held() {
    underWay = false
  }

  return { active, inView, choose, scrolled, held }
}
