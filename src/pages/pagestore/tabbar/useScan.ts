import { save } from '@/common/req/network'
import { openPage } from '@/common/routes'

/** A scanned record. A bar code is a number, which is text like any other. */
function record(text: string): { key?: string, time?: string } | undefined {
  try {
    const read = JSON.parse(text)
    return read && typeof read === 'object' ? read : undefined
  }
  catch {
    return undefined
  }
}

/** A code with a key signs in another screen; any other record is shown. */
export function scanCodeFun(text: string) {
  const code = record(text)
  if (code?.key) void save('/api/mch/user/scanQrCodeLogin', { key: code.key, time: code.time ?? '' })
  else if (code) openPage('/pages/pagestore/tabbar/codeResult', { data: text })
}
