import { orInstead } from '@/common/loads'
import { act } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { showModal } from '@/language/checkout'
import type { Standing } from './orderStanding'

/**
 * How something stands that no list of orders holds. Not every server tells it: then what the payment brings says whether it has
 * come, and `brought` answers nothing while that is not known.
 */
export function broughtStanding(sNo: string, brought: () => Promise<boolean | undefined>): Promise<Answer<Standing>> {
  return orInstead(() => act('order/check_status', { sNo }), async () => {
    const paid = await brought()
    if (paid === undefined) return { code: -1, ok: false, message: showModal.noResult, data: {} }
    return paid ? { code: 200, ok: true, message: '', data: { paid } } : { code: 500, ok: false, message: showModal.noResult, data: { untold: true } }
  })
}
