import { save } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { scannedRecord } from '@/rules/scans'

/** A code with a key signs in another screen; any other record is shown. */
export function scanCodeFun(text: string) {
  const code = scannedRecord(text)
  if (code?.key) void save('/api/mch/user/scanQrCodeLogin', { key: String(code.key), time: String(code.time ?? '') })
  else if (code) openPage('/pages/pagestore/tabbar/codeResult', { data: text })
}
