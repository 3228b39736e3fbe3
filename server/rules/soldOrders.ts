import type { LogisticsParcel } from '../../contract/orders'
import type { SoldItem, SoldOrder } from '../../contract/soldOrders'
import { AGREED, ASKED, EXCHANGE, GIVEN_BACK, REFUND_REFUSED, REJECTED, REPLACED, RETURN, RETURN_REFUSED, SENT_BACK } from '../../src/rules/afterSale'
import { dayText, timeText } from '../../src/rules/dates'
import { money } from '../../src/rules/money'
import { ORDERS } from '../../src/rules/orders'
import { refuse } from '../answers'
import type { Session } from '../session'
import type { World } from '../world'
import { NOTHING, RECEIVED, type AfterSale, type Order, type OrderLine, type Parcel } from '../world/orders'
import { isHere, mostOf, paidBack, PROMPTS, requestFor, returnState } from './afterSales'
import { goOn } from './orders'

/** What the person's merchant sold, the newest first: all of its people may look. */
export function soldBy(session: Session): Order[] {
  const { id } = session.merchant
  return session.world.orders.filter(({ shop_id }) => shop_id === id).sort((one, other) => other.created.getTime() - one.created.getTime())
}

export const soldOrder = (session: Session, sNo: unknown) => soldBy(session).find(order => order.sNo === sNo) ?? refuse('订单不存在')

/** Orders that wait to be sent. */
export const waitsToBeSent = ({ status, self_lifting }: Order) => status === ORDERS.unshipped && !self_lifting

export const nameOf = ({ people }: World, person?: number) => people.find(({ id }) => id === person)?.nickname ?? ''

/** What may be sent now: paid, asked about by nobody, and still in the shop. */
export function sendable(world: World, order: Order): OrderLine[] {
  return order.status === ORDERS.unshipped && !order.self_lifting ? order.lines.filter(line => returnState(world, line).r_status === 1 && isHere(order, line)) : []
}

/** Goods leave the shop. */
export function send(world: World, order: Order, lines: OrderLine[], courier: string, number: string) {
  order.parcels.push({ courier, number, lines: lines.map(({ id }) => id), steps: [{ text: '商家已发货，等待揽收', time: new Date() }] })
  goOn(world, order)
}

/** Requests that wait for the shop. */
export const isWaiting = ({ r_type }: AfterSale) => [ASKED, SENT_BACK, REJECTED].includes(r_type)

/** Where an order is; lists number what is over in two ways. */
export function stateOf(order: Order, promotion = false) {
  if (RECEIVED.includes(order.status)) return promotion && order.lines.some(({ comments_type }) => comments_type === 1) ? 3 : 5
  if (NOTHING.includes(order.status)) return promotion ? 6 : 7
  return order.status
}

/** The same in a list: there a request can be a state, too, as long as it is open. Promotions list requests by what became of them. */
function stateIn(world: World, order: Order, promotion: boolean, first: OrderLine, asked = false) {
  if (promotion && asked) return 4
  const open = returnState(world, first).r_status === 4
  return open && (promotion || !sendable(world, order).length) ? 4 : stateOf(order, promotion)
}

/** Points paid beside the money. */
export const paidPoints = ({ exchange }: Order) => exchange && { allow: exchange.points }

/** How a request stands, as the shop reads it. */
export const SHOP_PROMPTS: Record<number, string> = {
  ...PROMPTS, [ASKED]: '等待审核', [AGREED]: '已同意，等待买家寄回', [RETURN_REFUSED]: '已拒绝申请', [SENT_BACK]: '买家已寄回，等待收货',
  [REJECTED]: '已拒收，等待寄回买家', [REFUND_REFUSED]: '已拒绝退款', [GIVEN_BACK]: '已寄回给买家', [REPLACED]: '已寄出换货商品',
}

const KINDS: Record<number, string> = { [RETURN]: '退货退款', 2: '仅退款', [EXCHANGE]: '换货' }

/** What was paid for the goods, and no more than was asked for. Nothing was for an order that nobody has paid. With other goods leaving after all, the freight stays. */
export function refundable(world: World, order: Order, line: OrderLine) {
  if (!order.paid) return 0
  const request = requestFor(world, line)
  const [most] = mostOf(world, { order, lines: [line] }, true)
  const open = request && returnState(world, line).r_status === 4 && request.re_type !== EXCHANGE
  return open ? Math.min(request.amount, most) : most
}

function item(session: Session, order: Order, line: OrderLine): SoldItem {
  const { world } = session
  const { r_status, re_type, r_type } = returnState(world, line)
  return {
    id: line.id, imgurl: session.picture(line.img), p_name: line.name, size: line.size, p_price: money(line.price), num: line.num, otype: order.otype,
    r_status: sendable(world, order).includes(line) ? 1 : r_status === 1 ? 0 : r_status,
    re_type, r_type, prompt: r_type === null ? '' : SHOP_PROMPTS[r_type] ?? '', type: KINDS[re_type] ?? '', refundNum: money(refundable(world, order, line)), refunded: money(paidBack(world, line)),
  }
}

/** An order as the shop's lists show it. What is asked about stands first: the lists read the state of the first goods. */
export function soldRow(session: Session, order: Order, promotion: boolean, asked?: OrderLine): SoldOrder {
  const { world } = session
  const open = (line: OrderLine) => returnState(world, line).r_status === 4 ? 0 : 1
  const lines = asked ? [asked] : [...order.lines].sort((one, other) => open(one) - open(other))
  return {
    id: order.id, sNo: order.sNo, status: stateIn(world, order, promotion, lines[0], !!asked), self_lifting: String(order.self_lifting), z_price: money(order.z_price), ...paidPoints(order),
    pay_time: order.paid ? timeText(order.paid) : '', order_status: order.status ? 0 : 1, fhRadios: !!session.merchant.ticksGoods,
    recommend_user_name: nameOf(world, order.referrer),
    name: nameOf(world, order.user_id),
    time: dayText(asked ? requestFor(world, asked)?.created ?? order.created : order.created),
    list: lines.map(line => item(session, order, line)),
  }
}

/** Goods on their way to the shopper. */
export const parcelsOf = (session: Session, { parcels, lines }: Order): LogisticsParcel[] => parcels.map(parcel => trace(session, parcel, lines))

function trace(session: Session, { number, courier, lines, steps }: Parcel, all: OrderLine[]): LogisticsParcel {
  return {
    courier_num: number, kuaidi_name: courier,
    pro_list: all.filter(line => lines.includes(line.id)).map(({ img, num }) => ({ img: session.picture(img), num })),
    list: steps.map(({ text, time }) => ({ context: text, ftime: timeText(time) })),
  }
}

/** Goods on their way back to the shop. */
export function returnedOf(session: Session, { lines }: Order): LogisticsParcel[] {
  return lines.flatMap((line) => {
    const sent = requestFor(session.world, line)?.sent
    return sent ? [trace(session, { number: sent.express_num, courier: sent.express, lines: [line.id], steps: [{ text: '买家已寄回商品', time: sent.date }] }, lines)] : []
  })
}
