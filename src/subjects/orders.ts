import type { MallOrder } from '@contract/orders'
import { onReachBottom } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { usePagedList } from '@/common/lists'
import { onShown } from '@/common/onReturn'
import { act } from '@/common/req/action'
import { stored } from '@/common/storage'

/** The shopper's orders that `wanted` describes, always as they are now. For pages. */
export function useOrders(wanted: () => { order_type: string, keyword?: string, otype?: string }) {
  const visitor = ref(false)

  const list = usePagedList<MallOrder>(async (page) => {
    const { order_type, keyword, otype } = wanted()
    // nothing searched for is nothing found
    if (keyword?.trim() === '') return { rows: [] }
    const answer = await act('order/index', { page, order_type, keyword, otype })
    visitor.value = answer.code === 404
    return answer.ok ? { rows: answer.data.order } : answer
  }, { id: ({ id }) => id })

  onShown(() => {
    visitor.value = !stored.get('access_id')
    if (!visitor.value) void list.reload({ keep: true })
  })

  onReachBottom(list.more)

  return { ...list, visitor }
}
