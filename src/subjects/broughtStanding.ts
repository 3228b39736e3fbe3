import { isFinal } from '@/common/loads'
import { act } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { showModal } from '@/language/checkout'
import type { Standing } from './orderStanding'

/**
 * How something stands that no list of orders holds. Not every server tells it: then what the payment brings says whether it has
 * come, and `brought` answers nothing while that is not known.
 */
export async function broughtStanding(sNo: string, brought: () => Promise<boolean | undefined>): Promise<Answer<Standing>> {
  const told = await act('order/check_status', { sNo })
  if (told.ok || !isFinal(told)) return told
  const paid = await brought()
  if (paid === undefined) return { code: -1, ok: false, message: showModal.noResult, data: {} }
  return paid ? { code: 200, ok: true, message: '', data: { paid } } : told
}
