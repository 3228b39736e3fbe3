import { onShow } from '@dcloudio/uni-app'
import { getCurrentInstance, onScopeDispose, ref, watch } from 'vue'
import { onConnected } from '@/platform/connection'
import { standsOnTop } from '@/platform/pages'
import { comebacks } from './onReturn'
import { betweenSaves, doubts, noteRead } from './req/saves'
import { store } from './store'
import { today } from './today'

/** How often there was a reason to try again what did not load: somebody asked for it, has logged in, or the connection is back. */
export const tries = ref(0)

onConnected(() => void tries.value++)
watch(() => store.login, () => void tries.value++)

/**
 * Calls `again` with each of them, while what it belongs to stands on the page on top, or once somebody is back on it.
 * `useLoad` and `usePagedList` load by themselves what is missing, so one tap brings all that a page lacks. `first`:
 * before they do.
 */
export function onTry(again: () => unknown, first = false) {
  const control = getCurrentInstance()
  if (!control) return
  let missed = false
  watch(tries, () => void (missed = !standsOnTop(control)), { flush: 'sync' })
  watch(tries, () => missed || again(), { flush: first ? 'sync' : 'pre' })
  onShow(() => missed && tries.value++)
}

/** In ms, between the looks: the connection that has lost an answer may be back a moment later. One that is back later says so (`tries`). */
const PAUSES = [0, 2000, 10_000]

/** What puts in place what a look has found, a refusal, or nothing when no answer has arrived. */
export type Found = (() => void) | { words: string, giveWay: () => void } | undefined

/**
 * What a page shows of the server may be something else there after a save that was refused or got no answer, when
 * the app lay behind another one, and on a new day. `look` then reads it again while the page is open, without a word.
 * - `doubtful`: what is shown may be wrong, after such a save or on a new day. Otherwise somebody has only come back to the app, and
 *   there may be news.
 * - `last`: the last of the few tries. When it brings nothing either, the page stays as it is until there is another reason to look.
 *
 * What a server says once may be its hiccup: what is shown gives way when it says so again.
 *
 * `useLoad` and `usePagedList` do so by themselves. Whoever reads anew anyway calls what this returns, and what that returns
 * when it has arrived.
 */
export function useLookAgain(look: (doubtful: boolean, last: boolean) => Promise<Found>) {
  const control = getCurrentInstance()
  let known = { doubts: doubts.value, comebacks: comebacks.value, day: today.value }
  let newest = 0
  let gone = false

  async function check() {
    const call = ++newest
    let refused = ''
    for (const pause of PAUSES) {
      await new Promise(resolve => setTimeout(resolve, pause))
      const doubtful = known.doubts !== doubts.value || known.day !== today.value
      if (call !== newest || gone || !standsOnTop(control) || !doubtful && known.comebacks === comebacks.value) return
      const arrived = read()
      const found = await betweenSaves(() => look(doubtful, pause === PAUSES[PAUSES.length - 1]))
      if (call !== newest || gone) return
      const place = typeof found === 'object' ? found.words === refused && found.giveWay : found
      if (typeof found === 'object') refused = found.words
      if (!place) continue
      place()
      return arrived()
    }
  }

  function read() {
    const now = { doubts: doubts.value, comebacks: comebacks.value, day: today.value }
    return () => void (known = now)
  }

  if (control) {
    watch([doubts, comebacks, today, tries], check)
    onShow(check)
    onScopeDispose(() => gone = true)
  }
  return () => {
    noteRead()
    return read()
  }
}
