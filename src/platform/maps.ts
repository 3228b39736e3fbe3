import { confirmed, toast } from '@/common/feedback'
import { settings } from '@/common/settings'
import { isIos, os } from './device'
import { copyText } from './share'

interface Place { latitude: number | string, longitude: number | string, name: string, address: string }

/** Leads to a place with the device's own map app. */
export function openMap(place: Place) {
  const there = `${Number(place.latitude)},${Number(place.longitude)}`
  const words = encodeURIComponent(place.address || place.name)
  const app = isIos() ? `maps://?ll=${there}&q=${words}` : `geo:${there}?q=${words}`
  // #ifdef APP-PLUS
  plus.runtime.openURL(app, () => toast('这台手机没有地图应用'))
  // #endif
  // #ifdef H5
  if (isIos() || os() === 'android') location.href = app
  else void showAtDesk(place)
  // #endif
}

// #ifdef H5
/** A desk has no map app: a web map opens where the build names one, else the address can be copied. */
async function showAtDesk(place: Place) {
  if (settings.webMap) window.open(settings.webMap.replace(/\{(\w+)\}/g, (_: string, key: keyof Place) => encodeURIComponent(place[key])))
  else if (await confirmed(place.address, { title: place.name, yes: '复制地址' }) && await copyText(place.address)) toast('地址已复制')
}
// #endif
