import { pack, t } from '@/language/pack'
import { allowAgain } from './permissions'

/** In place of a file's place: the browser may not read it, and has opened it for the person to keep. */
export const OPENED = 'opened'
/** The same, and the browser lets no window open that long after a tap, or no second one. */
export const BLOCKED = 'blocked'

const texts = pack({ camera: t('拍摄', 'Camera'), album: t('从相册选择', 'Album') })

// #ifdef H5
/** A file is kept under the name that people gave it. */
function nameOf(url: string) {
  const name = url.replace(/[?#].*/, '').split('/').pop()!
  try {
    return decodeURIComponent(name)
  }
  catch {
    return name
  }
}

/** For what lies elsewhere and may not be read. It is there, or this throws. */
async function openElsewhere(url: string) {
  if (new URL(url, location.href).origin === location.origin) return undefined
  await fetch(url, { method: 'HEAD', mode: 'no-cors' })
  return window.open(url) ? OPENED : BLOCKED
}

async function download(url: string, headers: Record<string, string>) {
  const answer = await fetch(url, { headers }).catch(() => undefined)
  if (!answer) return openElsewhere(url)
  if (!answer.ok) return undefined
  const place = URL.createObjectURL(await answer.blob())
  Object.assign(document.createElement('a'), { href: place, download: nameOf(url) }).click()
  URL.revokeObjectURL(place)
  return url
}
// #endif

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
    return await download(url, header)
    // #endif
  }
  catch (why) {
    await allowAgain('READ_EXTERNAL_STORAGE', why)
    return undefined
  }
}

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
