import type { SoldOrder, SoldOrders } from '@contract/soldOrders'
import { ref, type Ref } from 'vue'
import { isLogin } from '@/common/gate'
import { saidAnew, usePagedList } from '@/common/lists'
import { onReturn, onShown } from '@/common/onReturn'
import type { Answer } from '@/common/req/answer'

interface Wanted {
  ask: (page: number, words: string) => Promise<Answer<SoldOrders>>
  words?: Ref<string>
  /** Which are listed: "" for all orders, "payment" or "send" for those that wait for it, "return" for the requests. */
  type: () => string
}

const NONE = { payment_num: 0, send_num: 0, return_num: 0 }

/** What a shop sold, as it is now. Whoever comes back from an order finds it renewed, in the same place. For pages. */
export function useSold({ ask, words, type }: Wanted) {
  const counts = ref(NONE)
  const now = ref('')
  const manages = ref(false)
  let opened: SoldOrder | undefined

  /** An order stands once for each of its requests. */
  const idOf = ({ id, list }: SoldOrder) => type() === 'return' ? `${id} ${list[0]?.id}` : String(id)

  const list = usePagedList<SoldOrder>(async (page, sought) => {
    const listed = type()
    const answer = await ask(page, sought)
    if (!answer.ok) return answer
    const { list: rows, manages: mayChange = true } = answer.data
    return {
      rows,
      beside: () => {
        const none = page === 1 && !rows.length
        // what was counted for other words says nothing of these
        const known = none && (sought || !listed) ? NONE : counts.value
        counts.value = saidAnew(none ? { ...known, [`${listed}_num`]: 0 } : known, answer.data)
        now.value = answer.data.now ?? now.value
        if (rows.length) manages.value = mayChange
      },
    }
  }, { id: idOf, words })

  let shown = false
  onShown(() => {
    if (shown) return
    shown = true
    void isLogin(() => void list.reload())
  })
  onReturn(() => {
    const row = opened
    opened = undefined
    return row && list.rows.value.includes(row) ? list.renew(row) : list.reload({ keep: true })
  })

  return { ...list, counts, now, manages, idOf, open: (row: SoldOrder) => void (opened = row) }
}
