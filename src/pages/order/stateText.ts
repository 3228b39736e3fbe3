import type { MallOrder } from '@contract/orders'
import { order as texts } from '@/language/orders'
import { orderState } from '@/rules/orders'

/** How an order stands: in the server's own words where it has some. */
export function stateText({ codetext, status }: MallOrder) {
  const known = orderState(status)
  return codetext || (known ? texts.state[known] : '')
}
