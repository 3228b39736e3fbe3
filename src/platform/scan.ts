import { showDialog } from './dialog'
import { requestPermissions } from './permissions'

/** The text of a QR code in front of the camera, or nothing. A browser has no scanner: it asks for the text. */
export async function scanCode(): Promise<string | undefined> {
  if (await requestPermissions('CAMERA') !== 1) return undefined
  // #ifdef APP-PLUS
  try {
    const { result } = await uni.scanCode({ onlyFromCamera: true, scanType: ['qrCode'] })
    return result
  }
  catch {
    return undefined
  }
  // #endif
  // #ifndef APP-PLUS
  const { confirm, content } = await showDialog({ title: '扫一扫', editable: true, placeholderText: '请输入二维码的内容' })
  return confirm && content ? content : undefined
  // #endif
}
