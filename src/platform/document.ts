import { BLOCKED, saveFile } from './album'

/** What came of opening a document: done, it did not arrive, nothing on the phone can show it, or a browser lets no window open for it. */
export type Opened = 'opened' | 'missing' | 'unreadable' | typeof BLOCKED

/** Everything but plain signs; what is encoded already stays as it is. */
const encoded = (url: string) => url.replace(/[^\x21-\x7E]+/g, encodeURIComponent)

/** Brings a document to the phone, keeps it there, and shows it with what the phone has for that. A browser downloads it. */
export async function openDocument(address: string): Promise<Opened> {
  const url = encoded(address)
  // #ifdef APP-PLUS
  const file = await uni.downloadFile({ url }).catch(() => undefined)
  if (file?.statusCode !== 200) return 'missing'
  const kept = await uni.saveFile({ tempFilePath: file.tempFilePath }).catch(() => undefined)
  return uni.openDocument({ filePath: kept?.savedFilePath ?? file.tempFilePath }).then(() => 'opened', () => 'unreadable')
  // #endif
  // #ifndef APP-PLUS
  const saved = await saveFile(url)
  return saved === BLOCKED ? BLOCKED : saved ? 'opened' : 'missing'
  // #endif
}
