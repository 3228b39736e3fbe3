import type { DeviceApi, Installation, UpdateInfo } from '@contract/device'
import { globalData } from '@/common/globalData'
import type { Answer } from '@/common/req/answer'
import { settings } from '@/common/settings'
import { isIos } from './device'
import { showDialog } from './dialog'

type Check = DeviceApi['/api/mch/appUpdateInfo']

/** What the version check tells the server about this installation. */
export function installation(): Installation {
  return {
    app_id: settings.appId,
    version: uni.getSystemInfoSync().appVersion ?? '',
    source: isIos() ? 'iOS' : 'Android',
    wgtVersion: globalData.wgtVersion,
  }
}

/** A browser always loads the newest app. */
export const hasUpdates = (() => {
  // #ifdef APP-PLUS
  return true
  // #endif
  // #ifndef APP-PLUS
  return false
  // #endif
})()

/** Acts on the answer of the version check. */
export async function testVersion({ ok, data }: Pick<Answer<Check['data']>, 'ok' | 'data'>) {
  // #ifdef APP-PLUS
  if (ok && data) await once(async () => (!data.is_update || await agreed(data.desc)) && bring(data))
  // #endif
  void [ok, data]
}

/** Brings an update that the person has agreed to. */
export async function update(offer: UpdateInfo) {
  // #ifdef APP-PLUS
  await once(() => bring(offer))
  // #endif
  void offer
}

// #ifdef APP-PLUS
/** The home asks at every show: while a prompt is open or an update on its way, nothing else begins. */
let underWay = false

async function once(work: () => Promise<unknown>) {
  if (underWay) return
  underWay = true
  try {
    await work()
  }
  finally {
    underWay = false
  }
}

async function agreed(content: string) {
  const { confirm } = await showDialog({ title: '更新提示', content, showCancel: false, confirmText: '立即更新' })
  return confirm
}

async function bring({ is_update, isWgtUpt, android }: UpdateInfo) {
  if (is_update && isIos()) openAppStore()
  else if (is_update) await download(android.address)
  else if (isWgtUpt) await replaceResources(android.wgt_url)
}

function openAppStore() {
  const action = `itms-apps://itunes.apple.com/cn/app/id${settings.appStoreId}?mt=8`
  plus.runtime.launchApplication({ action }, error => console.warn('the App Store did not open', error))
}

/** An update is code: nobody on the way may change it, so it comes encrypted or from the app's own server. */
const isSafe = (url: string) => url.startsWith('https://') || url.startsWith(`${settings.server}/`)

/** Fetches a file; completes with its place on the device, or with nothing. */
function fetched(url: string, filename: string, watch?: (task: PlusDownloaderDownload) => void) {
  return new Promise<string | undefined>((resolve) => {
    if (!isSafe(url)) return resolve(undefined)
    const task = plus.downloader.createDownload(url, { filename }, (file, status) => resolve(status === 200 ? file.filename : undefined))
    if (watch) task.addEventListener('statechanged', watch)
    task.start()
  })
}

/** Fetches the Android installer and hands it to the system. */
async function download(installer: string) {
  const waiting = plus.nativeUI.showWaiting('正在下载')
  const say = (title: string) => uni.showToast({ title, icon: 'none', duration: 1500 })
  try {
    const file = await fetched(installer, '_downloads/', ({ state, downloadedSize = 0, totalSize = 0 }) => {
      if (state === 3 && totalSize) waiting.setTitle(`  正在下载${Math.floor(downloadedSize * 100 / totalSize)}%  `)
    })
    if (!file) return say('安装失败')
    say('下载成功')
    plus.runtime.install(plus.io.convertLocalFileSystemURL(file), {}, undefined, () => say('安装失败'))
  }
  catch {
    say('安装失败')
  }
  finally {
    waiting.close()
  }
}

/** Fetches the app's own pages and scripts anew, and starts with them. */
async function replaceResources(url: string) {
  const waiting = plus.nativeUI.showWaiting('正在升级中, 请稍等')
  const file = await fetched(url, '_doc/update/').catch(() => undefined)
  waiting.close()
  if (file) await installWgt(file)
}

function installWgt(file: string) {
  return new Promise<void>((resolve) => {
    plus.runtime.install(file, { force: true }, () => {
      plus.nativeUI.toast('安装成功')
      plus.runtime.restart()
      resolve()
    }, ({ code, message }) => {
      plus.nativeUI.toast(`安装文件失败[${code}]：${message}`)
      resolve()
    })
  })
}
// #endif
