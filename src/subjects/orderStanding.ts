import type { Code } from '@contract/envelope'
import { isFinal } from '@/common/loads'
import { act } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { order_pay as texts } from '@/language/checkout'
import { ORDERS } from '@/rules/orders'

/** Who keeps an order, by its kind. */
const AREAS = { pt: 'groupbuy', KJ: 'bargain', PP: 'pthd_groupbuy' } as const

/** An order that exists, with what it can be paid with now. */
export function order_details(order_id: number, ordertype: string) {
  const area = AREAS[ordertype as keyof typeof AREAS] ?? 'order'
  return act(`${area}/order_details`, { order_id, app: 'order_details', m: 'order_details' })
}

/** How something that is to be paid stands, and what the wallet holds. */
export interface Standing {
  /** Nothing where the list does not name it. */
  paid?: boolean
  /** What it costs by now; not every server tells it of orders that are paid together. */
  total?: Code
  user_money?: Code
}

const CLOSED: number[] = [ORDERS.cancelled, ORDERS.closed, ORDERS.lapsed]

/** Its record knows what an order costs, and the list of orders whether it is paid. Refused when it cannot be paid, now or any more. */
export async function orderStanding({ order_id, sNo, ordertype }: { order_id: number, sNo: string, ordertype: string }): Promise<Answer<Standing>> {
  const [record, listed] = await Promise.all([order_details(order_id, ordertype), act('order/index', { page: 1, order_type: '', keyword: sNo })])
  // a list that is refused for good says nothing of the order
  const missing = [record, listed].find(one => !one.ok && (one === record || !isFinal(one)))
  if (missing) return { ...missing, data: { paid: false } }
  const { sNo: own, z_price, user_money, refused } = record.data
  const { status } = listed.data?.order.find(one => one.sNo === own) ?? {}
  const why = status !== undefined && CLOSED.includes(status) ? texts.closed : refused
  if (why) return { code: 500, ok: false, message: why, data: { paid: false } }
  // what orders of several shops cost together only some servers say before they are paid
  const total = own === sNo ? z_price : (await act('order/check_status', { sNo })).data?.total
  return { ...record, data: { paid: status === undefined ? undefined : status !== ORDERS.unpaid, total, user_money } }
}
