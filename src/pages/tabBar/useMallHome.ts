import type { NearStore, Region } from '@contract/home'
import { ref } from 'vue'
import { useLoad } from '@/common/loads'
import { onward } from '@/common/onward'
import { act } from '@/common/req/action'
import { askPage, openGiven } from '@/common/routes'
import { stored } from '@/common/storage'
import { home as texts } from '@/language/home'
import { showDialog } from '@/platform/dialog'
import { position } from '@/platform/location'
import { hasSettings, offerSettings } from '@/platform/permissions'

export const AREA = '/pagesB/home/chooseArea'

/** What the mall home shows: its layout, where the shopper is, and the stores nearby. */
export function useMallHome() {
  const region = ref<Region>({ district: '' })
  const r_mch = ref<NearStore[]>([])
  /** The position is not known: the stores give way to a notice. */
  const opensetting = ref(false)
  const is_sign = ref(false)

  const { data: home, problem, load: _axios } = useLoad(() => act('index/index', { mch_id: stored.get('mch_id') }))

  async function nearStores() {
    const here = await position()
    opensetting.value = !here
    if (here) {
      stored.set('longitude', here.longitude)
      stored.set('latitude', here.latitude)
    }
    const answer = await act('index/near', { longitude: here?.longitude, latitude: here?.latitude })
    if (answer.ok) r_mch.value = answer.data.r_mch
  }

  /** Asks for the position again. Who refused it for good can only allow it in the settings. */
  async function openSetting() {
    const go = onward()
    await nearStores()
    if (opensetting.value) go(askSettings)
  }

  async function askSettings() {
    if (hasSettings) await offerSettings(texts.position_user)
    else await showDialog({ content: texts.position_user, showCancel: false, confirmText: texts.got })
  }

  async function open() {
    if (!await _axios() || !home.value) return
    region.value = home.value.region
    is_sign.value = home.value.is_sign
    if (!home.value.is_diy) void nearStores()
  }

  /** The area picker hands its choice back. */
  async function toUrl(route: string) {
    if (route !== AREA) return openGiven(route)
    const chosen = await askPage<Region>(AREA, { GroupID: region.value.GroupID })
    if (chosen) region.value = chosen
  }

  return { home, problem, region, r_mch, opensetting, is_sign, open, _axios, openSetting, toUrl }
}
