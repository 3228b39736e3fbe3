/*
 * Decrypts the addresses and captions of material, saves its files to the phone and hands pictures
 * on for sharing. Both ways start by copying the caption; then `downFile` treats every file by
 * itself, while `shareFile` goes on with all files or none. A single picture is only put into
 * `sharedata`, and several are saved first and then passed to the system.
 */
import type { MaterialItem } from '@contract/materials'
import { ref } from 'vue'
import type { SharePayload } from '@/components/shareBtn/useSharing'
import { busy, toast } from '@/common/feedback'
import { insteadOfSaving } from '@/common/keepPicture'
import { onward } from '@/common/onward'
import { requestHeaders } from '@/common/req/network'
import { settings } from '@/common/settings'
import { saveFile } from '@/platform/album'
import { copyText, plusShareFun } from '@/platform/share'
import { escapeCrypto } from '@/rules/cipher'

/** Brings material to the phone and to others, with its caption ready to paste. Addresses are read when they are used. */
export function useMaterialFiles() {
  /** The one picture that is being shared. */
  const sharedata = ref<SharePayload>()

  async function copyCaption({ explain, key_iv }: MaterialItem) {
    const caption = escapeCrypto(explain, key_iv)
    if (caption.trim() && await copyText(caption)) toast('文案已复制，请前往粘贴！')
  }

  /** The login is for the own server alone, wherever the file lies. */
  async function udownload(url: string) {
    if (!url) return undefined
    const { 'recommend-en': _, ...header } = requestHeaders()
    return saveFile(url, url.startsWith(`${settings.server}/`) ? header : {})
  }

  async function wpriven(file: string, item: MaterialItem) {
    const go = onward()
    void copyCaption(item)
    const saved = await busy('下载中...', () => udownload(escapeCrypto(file, item.key_iv)))
    if (!saved) return toast('下载失败')
    const instead = insteadOfSaving(saved)
    if (instead) return toast(instead)
    uni.showToast({ title: '下载成功', icon: 'success' })
    go(() => void copyCaption(item), 1500)
  }

  function downFile({ path }: MaterialItem['fileInfo'], item: MaterialItem) {
    // The files load side by side, each with its own messages, so one that fails does not stop the
    // others.
    for (const file of path) void wpriven(file, item)
  }

  async function shareFile(files: string[], item: MaterialItem) {
    const go = onward()
    void copyCaption(item)
    const urls = files.map(file => escapeCrypto(file, item.key_iv))
    // A single empty address calls off the share before anything is downloaded.
    if (urls.includes('')) return toast('分享失败')
    if (urls.length === 1) {
      sharedata.value = { type: 2, strShareUrl: urls[0], strShareTitle: escapeCrypto(item.explain, item.key_iv), strShareImageUrl: urls[0] }
      return
    }
    const saved: string[] = []
    await busy('', () => Promise.all(urls.map(async (url) => {
      const place = await udownload(url)
      if (place) saved.push(place)
    })))
    // With two files and one saved, 1 < 2 ends in the failure message. An empty list passes both
    // tests and nothing more happens.
    if (saved.length < urls.length) toast('分享失败')
    else if (saved.length) go(() => plusShareFun(saved) || toast(insteadOfSaving(...saved) ?? '图片已保存，快去粘贴文案分享吧'))
  }

  return { sharedata, downFile, shareFile }
}
