import type { MallOrder } from '@contract/orders'

export type GroupOrderText =
  | 'Failed' | 'obligation' | 'dfh_order' | 'yfh_order' | 'dpj_order' | 'spelling' | 'refunding' | 'noRefund' | 'refunded' | 'closed' | 'complete'

const TEXTS: Record<number, GroupOrderText> = {
  0: 'obligation', 1: 'dfh_order', 2: 'yfh_order', 3: 'dpj_order', 5: 'complete', 6: 'closed', 7: 'Failed', 9: 'spelling', 10: 'noRefund', 12: 'complete',
}

/** How an order and its group stand. */
export function groupOrderText({ status, refund }: Pick<MallOrder, 'status' | 'refund'>): GroupOrderText | undefined {
  return Number(status) === 11 ? refund ? 'refunded' : 'refunding' : TEXTS[Number(status)]
}

/** What can be done with it: `group` shows the group, `order` the order, `again` opens a new group. */
export type GroupOrderButton = 'cancel' | 'pay' | 'group' | 'order' | 'delete' | 'again'

const BUTTONS: Record<number, GroupOrderButton[]> = { 0: ['cancel', 'pay'], 1: ['group', 'order'], 7: ['delete', 'again'], 9: ['group'], 11: ['delete', 'group'] }

export const groupOrderButtons = ({ status }: Pick<MallOrder, 'status'>) => BUTTONS[Number(status)] ?? []
