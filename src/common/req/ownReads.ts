import { onShow, onUnload } from '@dcloudio/uni-app'
import { openedPage } from '@/platform/pages'
import { requestAbort } from './network'

/** For pages that read a lot: what one still reads when it closes is given up. */
export function useOwnReads() {
  let own: unknown
  onShow(() => own = openedPage())
  // a phone closes a page when the next one has opened, and reads already
  onUnload(() => requestAbort(own))
}
