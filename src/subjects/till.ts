import { onScopeDispose } from 'vue'
import { toast } from '@/common/feedback'
import { owner } from '@/common/onward'
import { openedPage } from '@/platform/pages'

/** Pages on which something can be paid. */
const tills = new Set<object | undefined>()

/**
 * For a page that takes money. What this returns says that something is paid: after the page was left only where nobody would take it
 * for what they are paying there. It answers whether it did.
 */
export function useTill() {
  const { page } = owner()
  tills.add(page)
  onScopeDispose(() => tills.delete(page))

  return (text: string, ms: number) => {
    const says = openedPage() === page || !tills.has(openedPage())
    if (says) toast(text, ms)
    return says
  }
}
