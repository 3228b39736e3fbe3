import { pack, t } from '@/language/pack'
import { allowAgain } from './permissions'

const texts = pack({ camera: t('拍摄', 'Camera'), album: t('从相册选择', 'Album') })

/** Puts a picture or a film among the phone's own, where a browser downloads it. Answers its place there, if it got there. */
export async function saveFile(url: string, header: Record<string, string> = {}): Promise<string | undefined> {
  try {
    // #ifdef APP-PLUS
    const { statusCode, tempFilePath } = await uni.downloadFile({ url, header })
    if (statusCode !== 200) return undefined
    // the album itself sees what a file is
    const saved: { path?: string } = await uni.saveImageToPhotosAlbum({ filePath: tempFilePath }) as object
    return saved.path || tempFilePath
    // #endif
    // #ifdef H5
    const answer = await fetch(url, { headers: header })
    if (!answer.ok) return undefined
    const place = URL.createObjectURL(await answer.blob())
    Object.assign(document.createElement('a'), { href: place, download: url.split('/').pop() }).click()
    URL.revokeObjectURL(place)
    return url
    // #endif
  }
  catch (why) {
    await allowAgain('READ_EXTERNAL_STORAGE', why)
    return undefined
  }
}

export const savePicture = async (url: string) => !!await saveFile(url)

/** Where pictures are taken from, as somebody chooses it: so it is known which of both a phone refuses. A browser asks by itself, later. */
export async function chosenSource(sources: string[]) {
  // #ifdef APP-PLUS
  if (sources.length > 1) {
    const { tapIndex } = await uni.showActionSheet({ itemList: [texts.camera, texts.album] }).catch(() => ({ tapIndex: -1 }))
    return [['camera'], ['album']][tapIndex]
  }
  // #endif
  return sources
}
