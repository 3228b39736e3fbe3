import { confirmed } from '@/common/feedback'
import { pack, t } from '@/language/pack'

export type Permission = 'CAMERA' | 'RECORD_AUDIO' | 'READ_EXTERNAL_STORAGE' | 'ACCESS_FINE_LOCATION'

const texts = pack({
  toSettings: t('去设置', 'Settings'),
})

// #ifdef APP-PLUS
const purposes: Record<Permission, string> = {
  CAMERA: '需要相机权限，用于扫码、拍照和录像',
  RECORD_AUDIO: '需要麦克风权限，用于录制语音',
  READ_EXTERNAL_STORAGE: '需要相册权限，用于选择和保存图片、视频',
  ACCESS_FINE_LOCATION: '你的位置信息将用于小程序位置接口的效果展示',
}

/**
 * Since Android 13 the old right to read storage is refused unasked, and new ones stand for it. Since 12 the exact
 * position is, when the rough one is not asked for with it.
 */
function rightsOf(name: Permission) {
  const rights: string[] = [name]
  if (name === 'READ_EXTERNAL_STORAGE' && Number(plus.os.version?.split('.')[0]) >= 13) rights.push('READ_MEDIA_IMAGES', 'READ_MEDIA_VIDEO')
  if (name === 'ACCESS_FINE_LOCATION') rights.push('ACCESS_COARSE_LOCATION')
  return rights.map(right => `android.permission.${right}`)
}

/** Where the phone says how it stands with a permission; with the album only an iPhone does. */
const STANDS = { CAMERA: 'cameraAuthorized', RECORD_AUDIO: 'microphoneAuthorized', READ_EXTERNAL_STORAGE: 'albumAuthorized', ACCESS_FINE_LOCATION: 'locationAuthorized' } as const
const standing = (name: Permission) => uni.getAppAuthorizeSetting()[STANDS[name]]

/** Somebody said no: just now, or for good. Whoever wants the position has a way of their own to ask for it again. */
async function refused(name: Permission, forGood: boolean) {
  if (forGood && name !== 'ACCESS_FINE_LOCATION') await offerSettings(purposes[name])
  else uni.showToast({ title: purposes[name], icon: 'none' })
}
// #endif

/** Asked right before the camera, the album or the position is used; 1 when it may be. */
export function requestPermissions(name: Permission): Promise<number> {
  // #ifdef APP-PLUS
  if (uni.getSystemInfoSync().platform === 'android') {
    return new Promise((resolve) => {
      plus.android.requestPermissions(rightsOf(name), ({ granted, deniedPresent }: { granted: string[], deniedPresent: string[] }) => {
        if (!granted.length) void refused(name, !deniedPresent.length)
        resolve(granted.length ? 1 : 0)
      }, () => resolve(0))
    })
  }
  // an iPhone asks by itself, but only once
  if (standing(name) === 'denied') {
    void refused(name, true)
    return Promise.resolve(0)
  }
  // #endif
  return Promise.resolve(1)
}

/** After something that the phone asks for by itself has failed: where the permission is missing, this leads to the settings. */
export async function allowAgain(name: Permission, why: unknown) {
  // #ifdef APP-PLUS
  const { errMsg = '' } = why as { errMsg?: string }
  if (/permission/i.test(errMsg) && standing(name) !== 'authorized') await refused(name, true)
  // #endif
  void [name, why]
}

/** Whether the app can lead to where its permissions are given back. */
export const hasSettings = (() => {
  // #ifdef APP-PLUS
  return true
  // #endif
  // #ifndef APP-PLUS
  return false
  // #endif
})()

/** What was refused for good can only be allowed in the phone's settings. */
export async function offerSettings(why: string) {
  if (!await confirmed(why, { yes: texts.toSettings })) return
  // #ifdef APP-PLUS
  uni.openAppAuthorizeSetting({})
  // #endif
}
