export type Permission = 'CAMERA' | 'RECORD_AUDIO' | 'READ_EXTERNAL_STORAGE' | 'ACCESS_FINE_LOCATION'

// #ifdef APP-PLUS
const purposes: Record<Permission, string> = {
  CAMERA: '需要相机权限，用于扫码、拍照和录像',
  RECORD_AUDIO: '需要麦克风权限，用于录制语音',
  READ_EXTERNAL_STORAGE: '需要相册权限，用于选择和保存图片、视频',
  ACCESS_FINE_LOCATION: '你的位置信息将用于小程序位置接口的效果展示',
}

/** Since Android 13 the old right to read storage is refused unasked, and new ones stand for it. */
function rightsOf(name: Permission) {
  const rights: string[] = [name]
  if (name === 'READ_EXTERNAL_STORAGE' && Number(plus.os.version?.split('.')[0]) >= 13) rights.push('READ_MEDIA_IMAGES', 'READ_MEDIA_VIDEO')
  return rights.map(right => `android.permission.${right}`)
}
// #endif

/** Asked right before the camera, the album or the position is used; 1 when it may be. */
export function requestPermissions(name: Permission): Promise<number> {
  // #ifdef APP-PLUS
  if (uni.getSystemInfoSync().platform === 'android') {
    return new Promise((resolve) => {
      plus.android.requestPermissions(rightsOf(name), ({ granted }: { granted: string[] }) => {
        if (!granted.length) uni.showToast({ title: purposes[name], icon: 'none' })
        resolve(granted.length ? 1 : 0)
      }, () => resolve(0))
    })
  }
  // #endif
  return Promise.resolve(1)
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

export function openSettings() {
  // #ifdef APP-PLUS
  uni.openAppAuthorizeSetting({})
  // #endif
}
