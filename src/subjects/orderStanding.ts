import type { Code } from '@contract/envelope'
import { isFinal } from '@/common/loads'
import { act } from '@/common/req/action'
import type { Answer } from '@/common/req/answer'
import { order_pay as texts } from '@/language/checkout'
import { sum } from '@/rules/money'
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
  /** Whether all of it is paid; nothing where the list does not name it all. */
  paid?: boolean
  /** What is left to pay by now, as far as that is known. */
  total?: Code
  user_money?: Code
  /** Where it is sent by now. */
  address_xq?: string
  /** Why it cannot be paid: it is closed, or refused for now. */
  over?: 'closed' | 'refused'
  /** The server does not tell it, and nothing has come. */
  untold?: boolean
}

const CLOSED: number[] = [ORDERS.cancelled, ORDERS.closed, ORDERS.lapsed]

interface Payment { order_id: number, sNo: string, orders?: string[], ordertype: string }

/** Its record knows what an order costs, and the list of orders whether it is paid. Whatever belongs to the same payment counts, and nothing else. */
export async function orderStanding({ order_id, sNo, orders = [sNo], ordertype }: Payment): Promise<Answer<Standing>> {
  const [record, listed] = await Promise.all([order_details(order_id, ordertype), act('order/index', { page: 1, order_type: '', keyword: sNo })])
  // deleted elsewhere: neither of them knows it any more. What is said once may be a hiccup
  if (!record.ok && isFinal(record) && listed.ok && !listed.data.order.some(({ id }) => id === order_id)) {
    const again = await order_details(order_id, ordertype)
    return { ...again, data: again.message === record.message ? { over: 'refused' } : {} }
  }
  // a list that is refused for good says nothing of the order
  const missing = [record, listed].find(one => !one.ok && (one === record || !isFinal(one)))
  if (missing) return { ...missing, data: {} }
  const { sNo: own, z_price, user_money, address_xq, refused } = record.data
  const found = listed.data?.order.filter(one => orders.includes(one.sNo)) ?? []
  const open = found.filter(({ status }) => status === ORDERS.unpaid)
  const known = !!found.length && found.length === orders.length
  const closed = known && !open.length && found.some(({ status }) => CLOSED.includes(status))
  const why = closed ? texts.closed : refused
  if (why) return { code: 500, ok: false, message: why, data: { over: closed ? 'closed' : 'refused' } }
  const total = orders.length === 1 && own === sNo ? z_price : known ? sum(open.map(({ z_price }) => z_price)) : undefined
  return { ...record, data: { paid: open.length ? false : known || undefined, total, user_money, address_xq } }
}
