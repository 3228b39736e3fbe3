import { requestPermissions } from './permissions'

export interface Position { longitude: number, latitude: number }

/** Where the device is, or nothing when the person keeps that private. */
export async function position(): Promise<Position | undefined> {
  if (await requestPermissions('ACCESS_FINE_LOCATION') !== 1) return undefined
  // #ifdef APP-PLUS
  try {
    return await uni.getLocation({ type: 'gcj02' })
  }
  catch {
    return undefined
  }
  // #endif
  // #ifndef APP-PLUS
  return new Promise((resolve) => {
    if (!navigator.geolocation) return resolve(undefined)
    navigator.geolocation.getCurrentPosition(({ coords }) => resolve(coords), () => resolve(undefined), { timeout: 10_000, maximumAge: 600_000 })
  })
  // #endif
}

/** Opens the settings in which the app may be given the position. */
export function openPositionSettings() {
  // #ifdef APP-PLUS
  uni.openAppAuthorizeSetting({})
  // #endif
}
