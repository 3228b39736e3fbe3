import type { Code } from '@contract/envelope'
import type { SoldDetail, SoldItem, SoldOrder } from '@contract/soldOrders'
import {
  AGREED, ASKED, EXCHANGE, EXCHANGED, REFUND_REFUSED, REFUNDED, REJECTED, REPLACED, RETURN_REFUSED, RETURNED_REFUNDED, SENT_BACK,
} from './afterSale'
import { codeOf } from './codes'
import { decimal, money, sum, times } from './money'

/** Lists of a shop number the states of an order in two ways; for promotions an open request is a state, 4. */
export type SoldList = 'shop' | 'promotion'
type Place = SoldList | 'detail'

export type SoldState =
  | 'obligation' | 'waitSend' | 'waitReceiving' | 'comment' | 'done' | 'orderClosed' | 'returnReview' | 'agreeReplacement' | 'agreeReturn' | 'refusedReturn'
  | 'receiveMerchant' | 'agreeRefund' | 'rejectReturn' | 'refusedRefund' | 'agreeAndRefund' | 'sendMerchandise' | 'afterComplete'

/** The state of an order that somebody asks about. */
const IN_QUESTION = 4

const isPickup = ({ self_lifting }: Pick<SoldOrder, 'self_lifting'>) => Number(self_lifting) === 1

const SENT: [status: number, pickup: boolean, SoldState][] = [[0, false, 'obligation'], [1, false, 'waitSend'], [2, false, 'waitReceiving']]

/** The first that fits; without a word on pickup it fits both. */
const STATES: Record<Place, [status: number, pickup: boolean | undefined, SoldState][]> = {
  shop: [...SENT, [0, true, 'obligation'], [2, true, 'waitReceiving'], [5, undefined, 'done'], [7, undefined, 'orderClosed']],
  promotion: [...SENT, [2, true, 'waitSend'], [3, undefined, 'comment'], [5, undefined, 'done'], [6, undefined, 'orderClosed']],
  detail: [...SENT, [0, true, 'obligation'], [2, true, 'waitSend'], [5, undefined, 'done'], [7, undefined, 'orderClosed']],
}

const REQUESTS: Record<number, SoldState> = {
  [ASKED]: 'returnReview', [AGREED]: 'agreeReturn', [RETURN_REFUSED]: 'refusedReturn', [SENT_BACK]: 'receiveMerchant', [REFUNDED]: 'agreeRefund', [REJECTED]: 'rejectReturn',
  [REFUND_REFUSED]: 'refusedRefund', [RETURNED_REFUNDED]: 'agreeAndRefund', [REPLACED]: 'sendMerchandise', [EXCHANGED]: 'afterComplete',
}

function requestState({ r_type, re_type }: SoldItem): SoldState | undefined {
  const progress = codeOf(r_type)
  if (progress === AGREED && Number(re_type) === EXCHANGE) return 'agreeReplacement'
  return progress === undefined ? undefined : REQUESTS[progress]
}

/** How an order stands; a request is that of its first goods. */
export function soldState(order: Pick<SoldOrder, 'status' | 'self_lifting'> & { list?: SoldItem[] }, place: Place): SoldState | undefined {
  const status = codeOf(order.status)
  const known = STATES[place].find(([of, pickup]) => of === status && (pickup === undefined || pickup === isPickup(order)))
  if (known) return known[2]
  const [first] = order.list ?? []
  return first && (place === 'shop' || place === 'promotion' && status === IN_QUESTION) ? requestState(first) : undefined
}

export type SoldButton = 'closeOrder' | 'audit' | 'editOrder' | 'delivery' | 'checkLogistics' | 'refund' | 'backSend' | 'refuse' | 'verificationCode' | 'scanQRcode' | 'details'

/** What a shop can do with an order. */
export function soldButtons(order: SoldOrder, list: SoldList): SoldButton[] {
  const [first] = order.list
  const status = codeOf(order.status)
  const pickup = isPickup(order)
  const progress = list === 'shop' || status === IN_QUESTION ? codeOf(first?.r_type) : undefined
  const exchange = Number(first?.re_type) === EXCHANGE
  const editable = status === 0 && !order.pay_time && !!order.order_status
  const sent: [SoldButton, boolean][] = [
    ['closeOrder', status === 0],
    ['audit', progress === ASKED],
    ['editOrder', editable || status === 1],
    ['delivery', status === 1 || progress === REJECTED],
    ['checkLogistics', status === 2 || progress === SENT_BACK],
    ['refund', progress === SENT_BACK && !exchange],
    ['backSend', progress === SENT_BACK && exchange],
    ['refuse', progress === SENT_BACK],
  ]
  const collected: [SoldButton, boolean][] = [
    ['closeOrder', list === 'shop' && status === 0],
    ['editOrder', list === 'shop' && status === 0],
    ['verificationCode', status === 2],
    ['scanQRcode', status === 2],
  ]
  return (pickup && !(list === 'promotion' && status === IN_QUESTION) ? collected : sent).filter(([, on]) => on).map(([name]) => name)
}

/** An entry of the list of requests: new ones and goods that came back are answered, the others only looked at. */
export function requestButtons(order: SoldOrder): SoldButton[] {
  return [ASKED, SENT_BACK].includes(codeOf(order.list[0].r_type) ?? -1) ? ['audit'] : ['details']
}

/** Whether the shop ticks here what it sends. */
export const ticksGoods = ({ status, fhRadios, list }: SoldOrder) => fhRadios && codeOf(status) === 1 && list.length > 1

export type SoldBadge = 'pt' | 'kj' | 'jp' | 'fx' | 'zt' | 'ms'

const BADGES: Record<string, SoldBadge> = { pt: 'pt', PP: 'pt', KJ: 'kj', JP: 'jp', FX: 'fx' }

/** What stands before the name of goods. A list of flash sales does not name them. */
export function soldBadge(order: SoldOrder, { otype }: SoldItem, list: SoldList): SoldBadge | undefined {
  if (BADGES[otype]) return BADGES[otype]
  if (ticksGoods(order) && isPickup(order)) return 'zt'
  return list === 'shop' && ['MS', 'PM'].includes(otype) ? 'ms' : undefined
}

export type DetailButton = 'edit' | 'View_Logistics' | 'deliver' | 'QR' | 'QRs'

/** What a shop can do on the page of an order. */
export function detailButtons({ manages = true, status: state, self_lifting, order_status, sale_type }: SoldDetail): DetailButton[] {
  const status = codeOf(state)
  if (isPickup({ self_lifting })) return status === 2 ? ['QR', 'QRs'] : []
  const own = manages && Number(sale_type) !== 2
  const buttons: [DetailButton, boolean][] = [
    ['edit', own && (status === 1 || status === 0 && !!order_status)],
    ['View_Logistics', status === 2],
    ['deliver', own && status === 1],
  ]
  return buttons.filter(([, on]) => on).map(([name]) => name)
}

/** That something of their price went back. They can be sent all the same: it may have been a reduction. */
export const refundNote = ({ refunded }: Pick<SoldItem, 'refunded'>, text: string) => decimal(refunded).gt(0) ? `${text} ￥${refunded}` : ''

/** Whom an order goes to, and where. */
export const whereTo = ({ name, mobile, sheng, shi, xian, address }: SoldDetail) => `${name} ${mobile} ${sheng}${shi}${xian}${address}`

/** An order as it stands with another price: the difference is the shop's. */
export function repriced(order: SoldDetail, z_price: string): SoldDetail {
  return { ...order, z_price: z_price || 0, lowered: money(sum([order.lowered, order.z_price, times(z_price, -1)])) }
}

/** The pack's names of what makes up an amount. */
interface AmountTexts { amount: string[], platform: string, lowered: string[], fracture: string, freight: string, Order_notes: string }

const isDiscount = (rate?: Code) => decimal(rate).gt(0) && decimal(rate).lt(1)

/** What else makes up the amount of an order beside its goods, as far as there is any of it. Promotions name their discounts in another way. */
export function amountRows(order: SoldDetail, { amount, platform, lowered, fracture, freight, Order_notes }: AmountTexts) {
  const plain = ['', 'GM'].includes(order.otype)
  const of = (rate?: Code) => `${times(rate, 10)}${fracture}`
  const change = decimal(order.lowered)
  const rows: [name: string, value: string, shown: boolean][] = [
    [amount[0], `￥${order.coupon_price}`, plain && decimal(order.coupon_price).gt(0)],
    [`${order.discount_type}${amount[1]}`, `￥${order.preferential_amount}`, plain && !!order.discount_type],
    [amount[2], `￥${order.grade_rate_amount}`, plain && isDiscount(order.grade_rate)],
    [amount[3], `￥${order.coupon_money} ${order.coupon_name ?? ''}`, !plain && decimal(order.coupon_money).gt(0)],
    [amount[4], of(order.comm_discount), !plain && isDiscount(order.comm_discount)],
    [amount[5], of(order.grade_rate) + (decimal(order.grade_rate_amount).gt(0) ? ` ￥${order.grade_rate_amount}` : ''), !plain && isDiscount(order.grade_rate)],
    [amount[6], `￥${order.reduce_money}`, !plain && decimal(order.reduce_money).gt(0)],
    [platform, `￥${order.platform_money} ${order.platform_name ?? ''}`, decimal(order.platform_money).gt(0)],
    [lowered[change.gt(0) ? 0 : 1], `￥${money(change.abs().toString())}`, !change.eq(0)],
    [freight, `￥${order.z_freight}`, true],
    [Order_notes, order.remarks, true],
  ]
  return rows.filter(([, , shown]) => shown).map(([name, value]) => ({ name, value }))
}
