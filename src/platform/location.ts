import gcoord from 'gcoord'
import { requestPermissions } from './permissions'

export interface Position { longitude: number, latitude: number }

/** Where the device is on China's maps, or nothing when the person keeps that private. */
export async function position(): Promise<Position | undefined> {
  if (await requestPermissions('ACCESS_FINE_LOCATION') !== 1) return undefined
  const here = await fromSatellites()
  if (!here) return undefined
  const [longitude, latitude] = gcoord.transform([here.longitude, here.latitude], gcoord.WGS84, gcoord.GCJ02)
  return { longitude, latitude }
}

/** So long, in ms, a device may look for its position: a phone would do so for ever. */
const PATIENCE = 10_000

/** The one position that every device tells: a phone knows Chinese maps only with a map service in its package. */
async function fromSatellites(): Promise<Position | undefined> {
  // #ifdef APP-PLUS
  return uni.getLocation({ type: 'wgs84', highAccuracyExpireTime: PATIENCE }).catch(() => undefined)
  // #endif
  // #ifndef APP-PLUS
  return new Promise((resolve) => {
    if (!navigator.geolocation) return resolve(undefined)
    navigator.geolocation.getCurrentPosition(({ coords }) => resolve(coords), () => resolve(undefined), { timeout: PATIENCE, maximumAge: 600_000 })
  })
  // #endif
}
