import type { Code } from '@contract/envelope'
import type { Gift, MallOrder, MallOrderItem, OrderStates, OrderStatus } from '@contract/orders'
import { EXCHANGE } from './afterSale'
import { decimal, money, type Amount } from './money'

export const ORDERS: OrderStates = {
  unpaid: 0, unshipped: 1, shipped: 2, received: 3, cancelled: 4, reviewed: 5, closed: 6, lapsed: 7, done: 8,
  grouping: 9, groupUnrefunded: 10, groupFailed: 11, finished: 12,
}

/** What its shopper reads. */
export type OrderState =
  | 'unpaid' | 'unshipped' | 'shipped' | 'cancelled' | 'done' | 'closed'
  | 'grouping' | 'groupFailed' | 'finished'

const STATES: Record<OrderStatus, OrderState> = {
  [ORDERS.unpaid]: 'unpaid',
  [ORDERS.unshipped]: 'unshipped',
  [ORDERS.shipped]: 'shipped',
  [ORDERS.received]: 'done',
  [ORDERS.cancelled]: 'cancelled',
  [ORDERS.reviewed]: 'done',
  [ORDERS.closed]: 'closed',
  [ORDERS.lapsed]: 'closed',
  [ORDERS.done]: 'done',
  [ORDERS.grouping]: 'grouping',
  [ORDERS.groupUnrefunded]: 'groupFailed',
  [ORDERS.groupFailed]: 'groupFailed',
  [ORDERS.finished]: 'finished',
}

/** Nothing for a state that only the server knows. */
export const orderState = (status: OrderStatus): OrderState | undefined => STATES[status]

/** What a list of orders is about; nothing where it holds all. */
export interface Sought {
  /** Part of an order's number, its shop or its goods, or the whole number under which it is paid. */
  keyword?: string
  /** Kinds, joined by ",". */
  otype?: string
  states?: readonly OrderStatus[]
}

export function isSought({ sNo, shop_name, list, payment, otype, status }: MallOrder, { keyword = '', otype: kinds, states }: Sought) {
  const word = keyword.trim().toLowerCase()
  return (!kinds || kinds.split(',').includes(otype))
    && (!states || states.includes(status))
    && (payment?.toLowerCase() === word || [sNo, shop_name, ...list.map(({ p_name }) => p_name)].some(text => text.toLowerCase().includes(word)))
}

export type OrderKind = 'group' | 'bargain' | 'auction' | 'distribution' | 'points' | 'flashSale'

const KINDS: Record<string, OrderKind> = {
  pt: 'group', PP: 'group', KJ: 'bargain', JP: 'auction', FX: 'distribution', integral: 'points', MS: 'flashSale', PM: 'flashSale',
}

/** What the badge before a goods name says; an ordinary purchase has none. */
export function orderKind(otype: string): OrderKind | undefined {
  return KINDS[otype]
}

export type RefundMarker = 'refunding' | 'refunded' | 'exchanging' | 'exchanged'

export function refundMarker({ r_status, re_type }: MallOrderItem): RefundMarker | undefined {
  const [state, kind] = [Number(r_status), Number(re_type)]
  if (![4, 6].includes(state) || !kind) return undefined
  if (kind === EXCHANGE) return state === 4 ? 'exchanging' : 'exchanged'
  return state === 4 ? 'refunding' : 'refunded'
}

/** Points orders are not reviewed. */
export function reviewOf({ otype }: MallOrder, { comments_type }: MallOrderItem): 'first' | 'further' | undefined {
  if (otype === 'integral') return undefined
  return ({ 1: 'first', 2: 'further' } as const)[Number(comments_type) as 1 | 2]
}

const has = (amount: Amount) => decimal(amount).gt(0)

/** Money, points, or both joined by a plus. */
export interface Price {
  money?: Code
  points?: Code
}

/** What goods were paid with: points stand alone where no money was paid. */
export function paidWith({ p_price, integral }: { p_price: Code, integral?: Code }): Price {
  if (!has(integral)) return { money: p_price }
  return has(p_price) ? { money: p_price, points: integral } : { points: integral }
}

/** The lines of a goods row's price. Goods with points show the money price in both. */
export function itemPrices(order: MallOrder, item: MallOrderItem): Price[] {
  const { p_price, integral } = item
  const withPoints = has(integral) ? [paidWith(item)] : []
  if (!has(p_price) || order.otype === 'integral' && has(integral)) return withPoints
  const own = { KJ: order.spz_price, JP: order.jp?.jp_price }[order.otype]
  return [{ money: own || p_price }, ...withPoints]
}

/** What an order costs less, or more where it is below 0. */
export function takenOff(amount: Amount) {
  const off = decimal(amount)
  return `${off.lt(0) ? '+' : '-'}￥${money(off.abs().toString())}`
}

export function orderTotal({ otype, status, z_price, pt_price, allow }: MallOrder): Price {
  if (otype === 'integral') return has(z_price) ? { money: z_price, points: allow } : { points: allow }
  if (otype === 'pt' && status === ORDERS.unpaid) return { money: pt_price }
  return { money: z_price }
}

/** The gift of an order; an empty list means none. */
function giftOf({ subtraction_list }: MallOrder): Gift | undefined {
  const gift = Array.isArray(subtraction_list) ? undefined : subtraction_list
  return gift?.product_title ? gift : undefined
}

/** The gift as one more goods row; sent back it is together with the last one. */
export function giftRow(order: MallOrder): MallOrderItem | undefined {
  const gift = giftOf(order)
  const last = order.list[order.list.length - 1]
  return gift && { ...last, p_name: gift.product_title, size: '', imgurl: gift.imgurl, num: gift.num, p_price: '0.00', comments_type: 0 }
}

export function pieces(order: MallOrder) {
  return order.sum + Number(giftOf(order)?.num ?? 0)
}

export type OrderButton = 'cancel' | 'pay' | 'remind' | 'code' | 'logistics' | 'receive' | 'delete'

/** What decides which buttons an order has. */
export type ButtonState = Pick<MallOrder, 'status' | 'self_lifting' | 'delivery_status'> & Partial<Pick<MallOrder, 'partly_sent'>>

/** What a shopper can do with an order, the most likely last. */
export function orderButtons({ status, self_lifting, delivery_status, partly_sent }: ButtonState): OrderButton[] {
  const pickup = Number(self_lifting) === 1
  switch (orderState(status)) {
    case 'unpaid': return ['cancel', 'pay']
    case 'unshipped': return [...partly_sent ? ['logistics' as const] : [], ...pickup || Number(delivery_status) === 1 ? [] : ['remind' as const]]
    case 'shipped': return pickup ? ['code'] : ['logistics', 'receive']
    case 'done':
    case 'finished': return pickup ? ['code'] : ['logistics']
    case 'closed':
    case 'cancelled': return ['delete']
    default: return []
  }
}
