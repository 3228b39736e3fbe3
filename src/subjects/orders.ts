import type { MallOrder } from '@contract/orders'
import { onReachBottom } from '@dcloudio/uni-app'
import { computed, ref, shallowRef, watch } from 'vue'
import { usePagedList } from '@/common/lists'
import { onShown } from '@/common/onReturn'
import { act } from '@/common/req/action'
import { stored } from '@/common/storage'
import { isSought, type Sought } from '@/rules/orders'

/** The shopper's orders that `wanted` describes, always as they are now. For pages. */
export function useOrders(wanted: () => Sought & { order_type: string }) {
  const visitor = ref(false)
  const sought = shallowRef<Sought>({})

  const list = usePagedList<MallOrder>(async (page) => {
    const asked = wanted()
    const { order_type, keyword, otype } = asked
    // nothing searched for is nothing found
    if (keyword?.trim() === '') return { rows: [] }
    const answer = await act('order/index', { page, order_type, keyword, otype })
    visitor.value = answer.code === 404
    return answer.ok ? { rows: answer.data.order, beside: () => sought.value = asked } : answer
  }, { id: ({ id }) => id })

  /** Some servers look only at the page and at `order_type`, and send other orders, too. */
  const rows = computed(() => list.rows.value.filter(order => isSought(order, sought.value)))
  const empty = computed(() => list.loadingType.value === 2 && !rows.value.length)

  // without any row there is no end of the list that could be scrolled to
  watch([list.loadingType, rows], () => {
    if (list.loadingType.value === 0 && !rows.value.length) void list.more()
  })

  onShown(() => {
    visitor.value = !stored.get('access_id')
    if (!visitor.value) void list.reload({ keep: true })
  })

  onReachBottom(list.more)

  return { ...list, rows, empty, visitor }
}
