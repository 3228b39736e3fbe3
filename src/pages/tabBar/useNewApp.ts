import type { NewApp } from '@contract/home'
import { ref } from 'vue'
import { act } from '@/common/req/action'
import { hasUpdates, installation, update as bring } from '@/platform/update'

/** The version that was offered since the app started: who closed the offer is not asked at every visit. */
let offered = ''

/** Offers shoppers a newer app. */
export function useNewApp() {
  const newapp = ref<NewApp>()
  const widgetinfoo = ref(false)

  async function checkApp() {
    if (!hasUpdates) return
    const answer = await act('index/newapp', installation())
    const offer = answer.ok ? answer.data.newapp : undefined
    if (!offer || offer.version === offered) return
    offered = offer.version
    newapp.value = offer
    widgetinfoo.value = true
  }

  const close_mask = () => widgetinfoo.value = false

  function update() {
    close_mask()
    if (newapp.value) void bring(newapp.value)
  }

  return { newapp, widgetinfoo, checkApp, close_mask, update }
}
