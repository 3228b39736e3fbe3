import { onScopeDispose } from 'vue'
import { owner } from '@/common/onward'
import { openedPage } from '@/platform/pages'

/** Pages on which money is paid, or withdrawn. */
const tills = new Set<object | undefined>()

/** For such a page. */
export function useTill() {
  const { page } = owner()
  tills.add(page)
  onScopeDispose(() => tills.delete(page))
  const isOpen = () => openedPage() === page

  /**
   * Says what has become of a payment: after the page was left only where nobody would take it for what they are paying there. It
   * answers whether it did.
   */
  function announce(say: () => void) {
    const says = isOpen() || !tills.has(openedPage())
    if (says) say()
    return says
  }

  return { isOpen, announce }
}
