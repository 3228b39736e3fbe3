import type { SoldOrder, SoldOrders } from '@contract/soldOrders'
import { ref, type Ref } from 'vue'
import { isLogin } from '@/common/gate'
import { saidAnew, usePagedList } from '@/common/lists'
import { onReturn, onShown } from '@/common/onReturn'
import type { Answer } from '@/common/req/answer'

interface Wanted {
  ask: (page: number, words: string) => Promise<Answer<SoldOrders>>
  words?: Ref<string>
  /** The requests are listed, not the orders. */
  requests: () => boolean
}

/** What a shop sold, as it is now. Whoever comes back from an order finds it renewed, in the same place. For pages. */
export function useSold({ ask, words, requests }: Wanted) {
  const counts = ref({ payment_num: 0, send_num: 0, return_num: 0 })
  const now = ref('')
  const manages = ref(false)
  let opened: SoldOrder | undefined

  /** An order stands once for each of its requests. */
  const idOf = ({ id, list }: SoldOrder) => requests() ? `${id} ${list[0]?.id}` : String(id)

  const list = usePagedList<SoldOrder>(async (page, sought) => {
    const answer = await ask(page, sought)
    if (!answer.ok) return answer
    const { list: rows, now: today = now.value, manages: mayChange = true } = answer.data
    return {
      rows,
      beside: () => {
        counts.value = saidAnew(counts.value, answer.data)
        now.value = today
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
