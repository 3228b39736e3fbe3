import { onUnload } from '@dcloudio/uni-app'
import { owner } from '../onward'
import { requestAbort } from './network'

/** For pages that read a lot: what one still reads when it closes is given up. */
export function useOwnReads() {
  const { page } = owner()
  // a phone closes a page when the next one has opened, and reads already
  onUnload(() => requestAbort(page))
}
