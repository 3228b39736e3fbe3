import type { MallOrder, OrderStatus } from '@contract/orders'
import { ORDERS } from './orders'

export type GroupOrderText =
  | 'Failed' | 'obligation' | 'dfh_order' | 'yfh_order' | 'dpj_order' | 'spelling' | 'refunding' | 'noRefund' | 'refunded' | 'closed' | 'complete'

const TEXTS: Record<OrderStatus, GroupOrderText | undefined> = {
  [ORDERS.unpaid]: 'obligation',
  [ORDERS.unshipped]: 'dfh_order',
  [ORDERS.shipped]: 'yfh_order',
  [ORDERS.received]: 'dpj_order',
  [ORDERS.cancelled]: undefined,
  [ORDERS.reviewed]: 'complete',
  [ORDERS.closed]: 'closed',
  [ORDERS.lapsed]: 'Failed',
  [ORDERS.done]: undefined,
  [ORDERS.grouping]: 'spelling',
  [ORDERS.groupUnrefunded]: 'noRefund',
  [ORDERS.groupFailed]: 'refunding',
  [ORDERS.finished]: 'complete',
}

/** What stands under 全部, 待付款, 拼团中, 拼团成功 and 拼团失败. */
export const GROUP_TABS: (OrderStatus[] | undefined)[] = [
  undefined,
  [ORDERS.unpaid],
  [ORDERS.grouping],
  [ORDERS.unshipped, ORDERS.shipped, ORDERS.received, ORDERS.reviewed, ORDERS.done, ORDERS.finished],
  [ORDERS.lapsed, ORDERS.groupUnrefunded, ORDERS.groupFailed],
]

/** How an order and its group stand. */
export function groupOrderText({ status, refund }: Pick<MallOrder, 'status' | 'refund'>): GroupOrderText | undefined {
  return status === ORDERS.groupFailed && refund ? 'refunded' : TEXTS[status]
}

/** What is stamped on it: whether its group came about. */
export function groupOrderStamp({ status }: Pick<MallOrder, 'status'>): 'groupSuccess' | 'Failed' | undefined {
  if (status === ORDERS.finished) return 'groupSuccess'
  return status === ORDERS.groupUnrefunded || status === ORDERS.groupFailed ? 'Failed' : undefined
}

/** What can be done with it: `group` shows the group, `order` the order, `again` opens a new group. */
export type GroupOrderButton = 'cancel' | 'pay' | 'group' | 'order' | 'delete' | 'again'

const BUTTONS: Partial<Record<OrderStatus, GroupOrderButton[]>> = {
  [ORDERS.unpaid]: ['cancel', 'pay'],
  [ORDERS.unshipped]: ['group', 'order'],
  [ORDERS.lapsed]: ['delete', 'again'],
  [ORDERS.grouping]: ['group'],
  [ORDERS.groupFailed]: ['delete', 'group'],
}

export const groupOrderButtons = ({ status }: Pick<MallOrder, 'status'>) => BUTTONS[status] ?? []
