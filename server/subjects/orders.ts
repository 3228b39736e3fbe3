/*
 * Answers a shopper's requests about orders: lists by tab, details, cancelling, reminding,
 * receiving, deleting, parcels and the pick-up code. Actions on a single order find it through
 * `own`, check that its status still allows the step, and then change the record or hand it to the
 * order rules. `mallOrder` turns a stored order into the shape that lists and details share. Only
 * the logistics action also serves the shop's side.
 */
import type { MallOrder, OrderDiscount, OrdersActions } from '../../contract/orders'
import { timeText } from '../../src/rules/dates'
import { money, sum } from '../../src/rules/money'
import { isSought, ORDERS } from '../../src/rules/orders'
import { num, pageOf, refuse, type Answers } from '../answers'
import { returnable, returnState } from '../rules/afterSales'
import { discountsOf } from '../rules/discounts'
import { close, ordersOf, receive, whereTo } from '../rules/orders'
import { parcelsOf, returnedOf, soldOrder } from '../rules/soldOrders'
import type { Session } from '../session'
import { CLOSED, PAY_WITHIN, isOneOf, type Order } from '../world/orders'

/** The shopper's lists by tab. */
const FILTERS: Record<string, (order: Order) => boolean> = {
  payment: ({ status }) => status === ORDERS.unpaid,
  send: ({ status }) => status === ORDERS.unshipped,
  receipt: ({ status }) => status === ORDERS.shipped,
  // One line still waiting for its review is enough to keep the order in this tab.
  evaluete: ({ status, lines }) => isOneOf(status, ORDERS.received, ORDERS.reviewed, ORDERS.done) && lines.some(({ comments_type }) => comments_type === 1),
}

const FLASH_SALES = ['MS', 'PM']

/** In the order in which they were taken off. */
const KINDS: OrderDiscount['kind'][] = ['reduction', 'coupon', 'platform', 'member', 'lowered']

/**
 * Looks only among the shopper's own orders, so the number of somebody else's is refused like one
 * that does not exist.
 */
function own(session: Session, order_id: unknown) {
  return ordersOf(session).find(({ id }) => id === num(order_id)) ?? refuse('订单不存在')
}

export function mallOrder(session: Session, order: Order): MallOrder {
  const { id, sNo, status, otype, shop_id, self_lifting, delivery_status, coupons = {}, gift } = order
  // `allow` and `pt_price` are present only for exchange and group orders. `subtraction_list` is
  // an object when there is a gift and an empty array when there is none. `partly_sent` marks an
  // order that has parcels although its status is still unshipped.
  return {
    id, sNo, status, otype, shop_id, delivery_status,
    coupon_name: Object.values(coupons).filter(Boolean).join(' '),
    shop_name: session.world.merchants.find(merchant => merchant.id === shop_id)?.name ?? '',
    self_lifting: String(self_lifting),
    partly_sent: status === ORDERS.unshipped && order.parcels.length > 0,
    subtraction_list: gift ? { product_title: gift.name, num: gift.num, imgurl: session.picture(gift.img) } : [],
    sum: sum(order.lines.map(line => line.num)),
    z_price: money(order.z_price),
    ...order.exchange && { allow: order.exchange.points },
    ...order.group && { pt_price: money(order.z_price) },
    refund: order.refund,
    payment: order.payment,
    list: order.lines.map(line => ({
      id: line.id,
      p_id: line.goods_id,
      p_name: line.name,
      size: line.size,
      imgurl: session.picture(line.img),
      p_price: money(line.price),
      integral: order.exchange?.points ?? 0,
      num: line.num,
      comments_type: line.comments_type,
      ...returnState(session.world, line),
    })),
  }
}

/** Flash sales have a list of their own, which knows a closed order by another number. */
const flashOrder = (order: MallOrder): MallOrder => order.status === CLOSED && FLASH_SALES.includes(order.otype) ? { ...order, status: 7 } : order

export const orders: Answers<OrdersActions> = {
  'order/index': ({ page, order_type, keyword, otype }, session) => {
    // A tab that is missing or unknown shows all orders.
    const filter = FILTERS[String(order_type ?? '')] ?? (() => true)
    // The search runs on the converted order, so it matches against the names and texts that the
    // shopper sees.
    const found = ordersOf(session).filter(order => filter(order) && isSought(mallOrder(session, order), { keyword, otype }))
    const shown = pageOf(found, page, 10).map(order => mallOrder(session, order))
    // The other status number is put in after searching and paging, and only when a type was asked
    // for. In the general list, a closed flash sale keeps `CLOSED`.
    return { order: otype ? shown.map(flashOrder) : shown }
  },

  'order/order_info': ({ order_id }, session) => {
    const order = own(session, order_id)
    const branch = session.world.branches.find(({ id }) => id === order.branch_id)
    const given = discountsOf(order)
    // `discounts` leaves out kinds that took nothing off and keeps the order of `KINDS`. `left` is
    // in whole seconds, rounded up: 90.2 seconds give 91, and a time that has run out gives 0,
    // never less.
    return {
      ...mallOrder(session, order),
      consignee: { name: order.consignee.name, tel: order.consignee.tel, address: whereTo(order) },
      branch: branch && { name: branch.name, address: branch.sheng + branch.shi + branch.xian + branch.address, mobile: branch.mobile },
      freight: money(order.freight),
      discounts: KINDS.flatMap(kind => given[kind] ? [{ kind, name: order.coupons?.[kind as 'coupon'], money: money(given[kind]) }] : []),
      returnable: returnable(session.world, order).map(({ id }) => id),
      remark: order.remark,
      created: timeText(order.created),
      paid: order.paid ? timeText(order.paid) : '',
      left: order.status === ORDERS.unpaid ? Math.max(0, Math.ceil((order.created.getTime() + PAY_WITHIN - Date.now()) / 1000)) : 0,
    }
  },

  'order/cancel': ({ order_id }, session) => {
    const order = own(session, order_id)
    // The shopper's page may be older than the order, which could have been paid or closed since.
    if (order.status !== ORDERS.unpaid) refuse('订单状态已改变，请刷新后再试')
    close(session.world, order)
    return {}
  },

  'order/remind': ({ order_id }, session) => {
    const order = own(session, order_id)
    if (order.status !== ORDERS.unshipped) refuse('商家已经发货了')
    order.delivery_status = 1
    return {}
  },

  'order/receive': ({ order_id }, session) => {
    const order = own(session, order_id)
    // Orders picked up in person are not confirmed here, whatever their status.
    if (order.status !== ORDERS.shipped || order.self_lifting) refuse('订单还不能确认收货')
    receive(session.world, order)
    return {}
  },

  'order/delete': ({ order_id }, session) => {
    const order = own(session, order_id)
    // An order that is received but not yet reviewed is missing from this list and so cannot be
    // deleted.
    if (!isOneOf(order.status, ORDERS.cancelled, ORDERS.reviewed, ORDERS.closed, ORDERS.lapsed, ORDERS.groupFailed, ORDERS.finished)) refuse('订单还没有完成，不能删除')
    // Return requests run apart from the order's status, so a finished order can still have one
    // open.
    if (order.lines.some(line => returnState(session.world, line).r_status === 4)) refuse('有售后申请还没有处理完，不能删除')
    // The order is only flagged and stays in the world, where the staff statistics go on counting
    // it.
    order.deleted = true
    return {}
  },

  /** Without `o_source`, or with 1, a shopper asks for the own order; a shop for one that it sold, or with 3 for what comes back. */
  'order/logistics': ({ id, o_source }, session) => {
    const source = num(o_source, 1)
    // `id` is compared with the order's `sNo` here, unlike in the other actions, which take the
    // numeric id.
    if (source === 1) return parcelsOf(session, ordersOf(session).find(({ sNo }) => sNo === id) ?? refuse('订单不存在'))
    return (source === 3 ? returnedOf : parcelsOf)(session, soldOrder(session, id))
  },

  'order/extraction': ({ order_id }, session) => {
    const order = own(session, order_id)
    // Both are needed: an order for pick-up may not have a code yet.
    if (!order.self_lifting || !order.extraction_code) refuse('这个订单没有核销码')
    // The picture's path follows from the code: 123456 gives codes/123456.svg.
    return {
      sNo: order.sNo,
      num: sum(order.lines.map(line => line.num)),
      z_price: money(order.z_price),
      status: order.status,
      extraction_code: order.extraction_code,
      extraction_code_img: `codes/${order.extraction_code}.svg`,
      por_list: order.lines.map(line => ({
        img: session.picture(line.img), product_title: line.name, p_price: money(line.price), size: line.size, num: line.num,
      })),
    }
  },
}
