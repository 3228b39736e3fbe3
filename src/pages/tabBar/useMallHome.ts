import type { Region } from '@contract/home'
import { computed, ref } from 'vue'
import { useLoad } from '@/common/loads'
import { onward } from '@/common/onward'
import { act } from '@/common/req/action'
import { askPage, openGiven } from '@/common/routes'
import { stored } from '@/common/storage'
import { today } from '@/common/today'
import { home as texts } from '@/language/home'
import { showDialog } from '@/platform/dialog'
import { position } from '@/platform/location'
import { hasSettings, offerSettings } from '@/platform/permissions'

export const AREA = '/pagesB/home/chooseArea'

/** What the mall home shows: its layout, where the shopper is, and the stores nearby. */
export function useMallHome() {
  const region = ref<Region>({ district: '' })
  /** The position is not known: the stores give way to a notice. */
  const opensetting = ref(false)

  /** Who has not signed in yet is reminded once a day. */
  const reminded = ref(stored.get('sign_reminded'))
  const is_sign = computed(() => !!home.value?.is_sign && reminded.value !== today.value)
  function closeSign() {
    reminded.value = today.value
    stored.set('sign_reminded', today.value)
  }

  const record = useLoad(() => act('index/index', { mch_id: stored.get('mch_id') }), (now) => {
    if (home.value) return
    region.value = now.region
    if (!now.is_diy) void near.load()
  }, true)
  const { data: home, load: _axios } = record

  const near = useLoad(async () => {
    const here = await position()
    opensetting.value = !here
    if (here) {
      stored.set('longitude', here.longitude)
      stored.set('latitude', here.latitude)
    }
    return act('index/near', { longitude: here?.longitude, latitude: here?.latitude })
  }, undefined, false)

  /** Asks for the position again. Who refused it for good can only allow it in the settings. */
  async function openSetting() {
    const go = onward()
    await near.load()
    if (opensetting.value) go(askSettings)
  }

  async function askSettings() {
    if (hasSettings) await offerSettings(texts.position_user)
    else await showDialog({ content: texts.position_user, showCancel: false, confirmText: texts.got })
  }

  /** The area picker hands its choice back. */
  async function toUrl(route: string) {
    if (route !== AREA) return openGiven(route)
    const chosen = await askPage<Region>(AREA, { GroupID: region.value.GroupID })
    if (chosen) region.value = chosen
  }

  return { record, home, region, near, opensetting, is_sign, closeSign, _axios, openSetting, toUrl }
}
