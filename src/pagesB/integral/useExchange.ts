/*
 * Settles and places an order for the piece in id through the shared confirmation page. Placing
 * sends back the points of the last settlement, so there must be an answer by then, and id has to
 * be set before the first settling.
 */
import type { PointsMallActions } from '@contract/pointsMall'
import { computed, ref } from 'vue'
import { useConfirmation } from '@/subjects/confirmation'
import { act, commit } from '@/common/req/action'
import { replacePage } from '@/common/routes'
import { stored } from '@/common/storage'
import { integral } from '@/language/integral'
import { readResult } from '@/rules/checkout'

type Settled = PointsMallActions['integral/settlement']['data']

/** One piece for points, with what is paid in money beside them: from the choice of the address to the order. */
export function useExchange() {
  const id = ref(0)

  const page = useConfirmation({
    settle: choices => act('integral/settlement', { ...choices, id: id.value }),
    place: order => commit('integral/place', { ...order, id: id.value, integral: bill.value!.integral }),
    _listed: () => integral.exchange.title,
    _paid() {
      // Order matters in this spread: the zeros only fill gaps in the stored result, while
      // total_score comes last and wins.
      stored.set('payRes', { order_id: 0, sNo: '', total: 0, ...readResult(stored.get('payRes')), total_score: bill.value?.integral })
      replacePage('/pages/pay/payResult', { is_jifen: 1 })
    },
  })
  const bill = computed(() => page.answer.value as Settled | undefined)

  return { id, page, bill }
}
