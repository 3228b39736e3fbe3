/*
 * Answers the shop's calls about the orders it has sold: listing and showing them, changing,
 * sending and refunding them, settling requests for returned goods, and handing over what is
 * collected with a code. Orders are looked up among those that the session's shop has sold, and
 * orders and requests are then changed in place in the shared world. Handlers that write run their
 * own checks first, so a refusal there leaves everything as it was. Wrappers around the handlers
 * decide who may call and what happens when a call is repeated.
 */
import type { SoldOrders, SoldOrdersActions, SoldOrdersApi } from '../../contract/soldOrders'
import { AGREED, ASKED, EXCHANGE, GIVEN_BACK, REFUND, REFUND_REFUSED, REJECTED, REPLACED, RETURN_REFUSED, SENT_BACK } from '../../src/rules/afterSale'
import { dayText, timeText } from '../../src/rules/dates'
import { money } from '../../src/rules/money'
import { ORDERS } from '../../src/rules/orders'
import { num, pageOf, refuse, Reply, type Answers } from '../answers'
import { final, once } from '../once'
import { COURIERS, hasPoints, isHere, isRefunded, piecesHere, requestFor, returnState, toCollect } from '../rules/afterSales'
import { refuseEmployees } from '../rules/branches'
import { discountsOf, worthOf } from '../rules/discounts'
import { close, receive } from '../rules/orders'
import { activityOfOrder } from '../rules/platformActivities'
import { refund } from '../rules/refunds'
import { SHOP_PROMPTS, isWaiting, nameOf, paidPoints, refundable, send, sendable, soldBy, soldOrder, soldRow, stateOf, waitsToBeSent } from '../rules/soldOrders'
import type { Session } from '../session'
import { nextId } from '../world'
import { CLOSED, PAID, isOneOf, type AfterSale, type Order } from '../world/orders'

/**
 * The same tests serve the tabs and the counters beside them, so a tab and its number cannot
 * disagree. An order_type without an entry here lets every order through, except 'return', which
 * lists requests instead.
 */
const FILTERS: Record<string, (order: Order) => boolean> = {
  payment: ({ status }) => status === ORDERS.unpaid,
  send: waitsToBeSent,
}

/** Employees look at orders and hand over what is collected; the rest is for those who look after the shop. */
const managed = <Fields, Data>(answer: (fields: Fields, session: Session) => Data) => (fields: Fields, session: Session) => {
  refuseEmployees(session)
  return answer(fields, session)
}

/** What is sent or paid back cannot be sent otherwise. */
const done = <Fields extends { attempt?: string }, Data>(answer: (fields: Fields, session: Session) => Data) => final(managed(answer))

/**
 * Turns any input into trimmed text of limited length. The trimming comes first, so leading blanks
 * do not use up the limit.
 */
const wordsOf = (text: unknown, most = 200) => String(text ?? '').trim().slice(0, most)

/** One page of the orders that `wanted` lets through, or of the requests for their goods. */
function list(session: Session, order_type: unknown, page: unknown, promotion: boolean, wanted: (order: Order) => boolean): SoldOrders {
  const { world } = session
  const orders = soldBy(session).filter(wanted)
  // A Map keeps the last value for a repeated key. Requests are appended to afterSales, so the
  // newest one for a line wins; putting them in another order would bring old requests back into
  // the list.
  const newest = new Map(world.afterSales.map(request => [request.line_id, request]))
  const requests = orders.flatMap(order => order.lines.flatMap(line => [newest.get(line.id)].flatMap(request => request ? [{ order, line, request }] : [])))
    .sort((one, other) => other.request.created.getTime() - one.request.created.getTime())
  // Returns are paged by request: an order with two requested lines fills two of the ten rows. The
  // other tabs have one row for an order.
  const found = order_type === 'return'
    ? pageOf(requests, page, 10).map(({ order, line }) => soldRow(session, order, promotion, line))
    : pageOf(orders.filter(FILTERS[String(order_type ?? '')] ?? (() => true)), page, 10).map(order => soldRow(session, order, promotion))
  // The counters cover everything that passed `wanted`, not just this page, so they shrink along
  // with a search.
  return {
    list: found, now: dayText(new Date()), manages: !!session.person.is_boss,
    payment_num: orders.filter(FILTERS.payment).length, send_num: orders.filter(FILTERS.send).length, return_num: requests.filter(({ request }) => isWaiting(request)).length,
  }
}

/**
 * Finds the line by its own id, searching the orders this shop has sold. A line from another shop
 * is therefore answered as an order that does not exist. The request may be absent here;
 * requested() insists on one.
 */
function rowOf(session: Session, order_details_id: unknown) {
  const order = soldBy(session).find(({ lines }) => lines.some(({ id }) => id === num(order_details_id))) ?? refuse('订单不存在')
  const line = order.lines.find(({ id }) => id === num(order_details_id))!
  return { order, line, request: requestFor(session.world, line) }
}

function requested(session: Session, order_details_id: unknown) {
  const { request, ...row } = rowOf(session, order_details_id)
  return { ...row, request: request ?? refuse('没有售后申请') }
}

/** A request waits in one of these states, or somebody has answered it already. */
function refuseUnless({ r_type }: AfterSale, ...states: number[]) {
  if (!states.includes(r_type)) refuse('售后状态已改变，请刷新后再试')
}

/** What cost nothing comes back for nothing. */
function amountOf(asked: unknown, most: number) {
  if (!most) return 0
  const amount = Number(money(String(asked)))
  return amount > 0 && amount <= most ? amount : refuse(`退款金额应在 0 到 ${money(most)} 元之间`)
}

/**
 * Both parts must still hold something after trimming. Callers run this before they write, so an
 * incomplete parcel changes no state.
 */
function parcel(express: unknown, express_num: unknown) {
  const [courier, number] = [wordsOf(express, 20), wordsOf(express_num, 40)]
  return courier && number ? { courier, number } : refuse('请填写快递公司和单号')
}

/**
 * An order without a code is skipped before the comparison; otherwise an empty input could match
 * an order whose code is empty.
 */
const collected = (session: Session, code: unknown) =>
  soldBy(session).find(({ self_lifting, extraction_code }) => self_lifting && extraction_code && extraction_code === wordsOf(code)) ?? refuse('没有找到这个核销码')

/** The shopper asks for the money of goods that wait at the store. */
const isAskedBack = ({ world }: Session, order: Order) => order.lines.some(line =>
  piecesHere(world, order, line) && returnState(world, line).r_status === 4 && requestFor(world, line)?.re_type === REFUND)

/** Hands over some of what waits at the store; with the last piece the shopper has the order. */
function handOver(session: Session, order: Order, pieces: number) {
  const all = toCollect(session.world, order)
  // Closed orders are caught first, because the next check would report them as already handed
  // over.
  if (order.status === CLOSED) refuse('订单已关闭')
  if (order.status !== ORDERS.shipped) refuse('这个核销码已经核销完了')
  if (isAskedBack(session, order)) refuse('顾客申请了退款，请先处理申请再核销')
  // The cap lets a caller pass Infinity for everything that is left. With 3 pieces and 1
  // collected, one more gives 2 and the order stays open; Infinity gives 3, and the order is
  // received.
  order.collected = Math.min(all, (order.collected ?? 0) + pieces)
  if (order.collected === all) receive(session.world, order)
}

/**
 * A parcel that does not exist yet becomes empty texts, so the page gets the same fields either
 * way.
 */
const shipped = (one?: { express: string, express_num: string, date: Date }) => ({ express: one?.express ?? '', express_num: one?.express_num ?? '', add_data: one ? timeText(one.date) : '' })

export const soldOrdersActions: Answers<SoldOrdersActions> = {
  'mch/order_list': ({ page, order_type, keyword, platform_activities_id, time_start, time_end, mch_store_id }, session) => {
    const word = wordsOf(keyword).toLowerCase()
    const store = num(mch_store_id)
    // A filter whose id comes out as 0 is switched off, here and for the store above.
    const activity = num(platform_activities_id)
    const { world } = session
    const { people } = world
    return list(session, order_type, page, false, (order) => {
      const { sNo, lines, user_id, created, branch_id, referrer } = order
      // Days are compared as text, so time_start and time_end must be written the way dayText
      // writes them. Both end days are included.
      const day = dayText(created)
      const texts = [sNo, nameOf(session.world, user_id), ...lines.map(({ name }) => name)]
      if (activity && activityOfOrder(world, order) !== activity) return false
      // A store finds the orders of its own branch and also those referred by someone who belongs
      // to it.
      return texts.some(text => text.toLowerCase().includes(word)) && (!time_start || day >= time_start) && (!time_end || day <= time_end) && (!store || branch_id === store || people.some(({ id, mch_store_id: own }) => id === referrer && own === store))
    })
  },

  'mch/promotion_orders': ({ page, order_type, otype }, session) => {
    const kinds = wordsOf(otype).split(',')
    return list(session, order_type, page, true, order => kinds.includes(order.otype))
  },

  'mch/order_info': ({ sNo }, session) => {
    const order = soldOrder(session, sNo)
    const { list: rows, order_status } = soldRow(session, order, false)
    const { consignee: { name, tel, place, address }, lines, freight, coupons = {}, rate, z_price, otype } = order
    // Undoes the joining that order_edit does with '-'. A place of two parts leaves xian empty.
    const [sheng = '', shi = '', xian = ''] = place.split('-')
    const { reduction, coupon, platform, member, lowered } = discountsOf(order)
    // The discounts go out under two sets of names, chosen by otype. In the first set the
    // reduction is left out when it is 0; the second always carries its fields.
    return {
      manages: !!session.person.is_boss, sNo: order.sNo, add_time: timeText(order.created), status: stateOf(order), self_lifting: String(order.self_lifting), otype, order_status,
      user_name: nameOf(session.world, order.user_id), name, mobile: tel, sheng, shi, xian, address, remarks: order.remark,
      list: order.lines.map((line) => {
        // The refund figures come from the row that soldRow built for the whole order and are
        // matched by line id. A line without such a row would make this throw.
        const { r_status, refundNum, refunded } = rows.find(({ id }) => id === line.id)!
        return { id: line.id, pic: session.picture(line.img), p_name: line.name, size: line.size, p_price: money(line.price), num: line.num, r_status, refundNum, refunded }
      }),
      spz_price: money(worthOf(lines)), z_freight: money(freight), z_price: money(z_price), ...paidPoints(order),
      ...['', 'GM'].includes(otype)
        ? { coupon_price: money(coupon), ...reduction && { discount_type: '满减', preferential_amount: money(reduction) } }
        : { coupon_money: money(coupon), coupon_name: coupons.coupon, reduce_money: money(reduction), grade_rate: rate, grade_rate_amount: money(member) },
      platform_money: money(platform), platform_name: coupons.platform, lowered: money(lowered),
    }
  },

  'mch/order_close': managed(({ sNo }, session) => {
    const order = soldOrder(session, sNo)
    if (order.status !== ORDERS.unpaid) refuse('订单状态已改变，请刷新后再试')
    close(session.world, order)
    return {}
  }),

  'mch/order_edit': managed(({ sNo, sheng, shi, xian = '', address, remarks, z_price }, session) => {
    const order = soldOrder(session, sNo)
    if (!isOneOf(order.status, ORDERS.unpaid, ORDERS.unshipped)) refuse('订单状态已改变，不能再修改')
    // Remarks and the price of a collected order can still be edited; a region or street is
    // refused.
    if (order.self_lifting && (sheng !== undefined || address !== undefined)) refuse('自提订单没有收货地址')
    // Without a new price the old one is kept, so the assignment further down changes nothing.
    const price = z_price === undefined ? order.z_price : Number(money(z_price))
    if (z_price !== undefined && order.status !== ORDERS.unpaid) refuse('订单已付款，不能再改价')
    // Written as a negation so that NaN is refused as well as 0 and negative prices.
    if (z_price !== undefined && !(price > 0)) refuse('请填写正确的金额')
    if (address !== undefined && !wordsOf(address)) refuse('请填写详细地址')
    order.z_price = price
    // The region is replaced when both upper parts are given. An empty xian is dropped instead of
    // leaving a trailing '-'.
    if (sheng && shi) order.consignee.place = [sheng, shi, xian].filter(Boolean).join('-')
    if (address !== undefined) order.consignee.address = wordsOf(address)
    if (remarks !== undefined) order.remark = wordsOf(remarks)
    return {}
  }),

  'mch/couriers': () => COURIERS,

  'mch/order_send': done(({ sNo, order_details_id, express, express_num }, session) => {
    const order = soldOrder(session, sNo)
    // The ids arrive as one text, and the usual limit of 200 characters could cut a long list
    // short in the middle of an id.
    const wanted = wordsOf(order_details_id, 9999).split(',').map(Number)
    const lines = sendable(session.world, order).filter(({ id }) => wanted.includes(id))
    // It is all or nothing: with two lines wanted and one of them already sent, 1 < 2 refuses
    // both. An id given twice is refused for the same reason.
    if (!lines.length || lines.length < wanted.length) refuse('有商品现在不能发货，请刷新后再试')
    const { courier, number } = parcel(express, express_num)
    send(session.world, order, lines, courier, number)
    return {}
  }),

  'mch/order_refund': done(({ order_details_id, money: asked, refundNum }, session) => {
    const { world } = session
    const { order, line, request } = rowOf(session, order_details_id)
    if (order.status === ORDERS.grouping) refuse('正在等待成团，成团后才能退款')
    if (!PAID.includes(order.status)) refuse('订单还没有付款，或已经关闭')
    // A request in one of these states is settled by this refund. Anything else counts as
    // finished, and a new request is written beside it.
    const open = request && [ASKED, AGREED, SENT_BACK, REJECTED].includes(request.r_type)
    const most = refundable(world, order, line)
    // A refund of 0 still has a purpose in two cases: the order was paid partly in points, or the
    // goods are still here and not yet refunded. Otherwise nothing is left to give back.
    if (!most && !hasPoints(order) && (!isHere(order, line) || isRefunded(world, line))) refuse('这件商品的钱已经全部退回')
    // The caller repeats the sum it was shown. If another refund came in between, the figures
    // differ and nothing is paid. Both sides go through money(), so 10 and 10.00 are equal.
    if (money(refundNum) !== money(most)) refuse('可退金额有变动，请重新填写')
    const amount = amountOf(asked, most)
    // it is a request like the shopper's, and ends the one that is open
    const own: AfterSale = open ? request : { id: nextId(world.afterSales), line_id: line.id, re_type: REFUND, r_type: ASKED, amount, content: '商家主动退款', photos: [], created: new Date(), r_content: '' }
    if (!open) world.afterSales.push(own)
    own.audited = new Date()
    // An exchange, or a return whose goods are not yet on their way, ends as a plain refund of
    // money. A return already sent back keeps its type. This has to be settled before refund()
    // receives the request, and it leans on the numeric order of the states.
    if (own.re_type === EXCHANGE || own.r_type < SENT_BACK) own.re_type = REFUND
    refund(world, { order, lines: [line] }, own, amount)
    return {}
  }),

  'mch/return_info': ({ order_details_id }, session) => {
    const { order, line, request } = requested(session, order_details_id)
    const { re_type, r_type, amount, content, photos, created, r_content, audited, sent, replacement } = request
    // Two sums are shown side by side: the amount the shopper asked for, and refundNum, which is
    // worked out afresh and limits what the shop can pay.
    return {
      manages: !!session.person.is_boss,
      goods_list: { img: session.picture(line.img), p_name: line.name, size: line.size, p_price: money(line.price), integral: order.exchange?.points, num: line.num },
      return_info: {
        r_sNo: order.sNo, re_time: timeText(created), re_type, re_apply_money: money(amount), refundNum: money(refundable(session.world, order, line)), content, re_photo: photos, type: r_type,
        auditType: SHOP_PROMPTS[r_type] ?? '', audit_time: audited ? timeText(audited) : '', r_content, p_price: money(amount),
      },
      send_info: shipped(sent),
      send_info1: shipped(replacement),
    }
  },

  'mch/return_agree': managed(({ order_details_id }, session) => {
    const { request } = requested(session, order_details_id)
    refuseUnless(request, ASKED)
    // A request for money alone has nothing to agree to without an amount, so it goes through
    // return_refund. Returns and exchanges move on to AGREED and wait for the goods.
    if (request.re_type === REFUND) refuse('请填写退款金额')
    Object.assign(request, { r_type: AGREED, audited: new Date() })
    return {}
  }),

  'mch/return_refuse': done(({ order_details_id, reason, type }, session) => {
    // `type` is the state the caller saw. It must be one that can be refused and also the current
    // one: for a request agreed to in the meantime, a refusal that still names the asked state
    // fails.
    const { request } = requested(session, order_details_id)
    // a shopper who keeps the goods after all sends nothing back
    refuseUnless(request, ...[ASKED, AGREED, SENT_BACK].filter(one => one === num(type)))
    const r_content = wordsOf(reason) || refuse('请填写拒绝原因')
    // Goods that have already come back lead to REJECTED, from where return_send sends them to the
    // shopper again. Before that the request simply ends, in a state that depends on its type.
    const first = request.re_type === REFUND ? REFUND_REFUSED : RETURN_REFUSED
    Object.assign(request, { r_type: request.r_type === SENT_BACK ? REJECTED : first, r_content, audited: new Date() })
    return {}
  }),

  'mch/return_refund': done(({ order_details_id, money: asked }, session) => {
    const { order, line, request } = requested(session, order_details_id)
    // Money alone is paid straight from the asked state; for a return the shopper must have sent
    // the goods first. An exchange in the right state passes here and is stopped by the next
    // check.
    refuseUnless(request, request.re_type === REFUND ? ASKED : SENT_BACK)
    if (request.re_type === EXCHANGE) refuse('换货申请不能退款')
    const amount = amountOf(asked, refundable(session.world, order, line))
    request.audited = new Date()
    refund(session.world, { order, lines: [line] }, request, amount)
    return {}
  }),

  'mch/return_send': done(({ order_details_id, express, express_num }, session) => {
    const { request } = requested(session, order_details_id)
    // Two parcels leave from here: the replacement in an exchange whose goods came back, and
    // rejected goods on their way home. The case is fixed before r_type is overwritten, and a
    // rejected exchange falls under the second.
    const exchange = request.re_type === EXCHANGE && request.r_type === SENT_BACK
    if (!exchange) refuseUnless(request, REJECTED)
    const { courier, number } = parcel(express, express_num)
    Object.assign(request, { r_type: exchange ? REPLACED : GIVEN_BACK, replacement: { express: courier, express_num: number, date: new Date() } })
    return {}
  }),

  'mch/sweep_extraction_code': once(({ extraction_code }, session) => {
    const order = collected(session, extraction_code)
    // Hands over everything that is left at once. The handler is not wrapped in managed(), so
    // employees can do this too.
    handOver(session, order, Infinity)
    return new Reply({ order_id: order.id, p_price: money(order.z_price), sNo: order.sNo }, { message: '提货成功' })
  }),
}

export const soldOrders: Answers<SoldOrdersApi> = {
  '/api/orderCode/getOrderCodeInfo': ({ code }, session) => {
    const order = collected(session, code)
    // The first line stands for the order in the picture and price, while the piece counts cover
    // the whole order.
    const { lines: [line], status, collected: used = 0 } = order
    const all = toCollect(session.world, order)
    const closed = status === CLOSED
    // Any state other than shipped or closed is shown as fully used, whatever the counter says.
    const over = !closed && status !== ORDERS.shipped
    // With 3 pieces and 1 collected this shows 1 of 3 as partly used. An open request for money
    // takes precedence over that wording, because handOver would refuse the code.
    return {
      order: { name: nameOf(session.world, order.user_id), mobile: order.consignee.tel, add_time: timeText(order.created), sNo: order.sNo },
      order_detail: { product_price: money(line.price), buy_num: line.num },
      order_code: { use_num: over ? all : used, num_amount: all, status_txt: closed ? '已关闭' : over ? '已核销' : isAskedBack(session, order) ? '退款申请中' : used ? '部分核销' : '待核销' },
      product: { img: session.picture(line.img), title: line.name },
    }
  },

  '/api/orderCode/exchangeOrderCode': once(({ code }, session) => {
    // Takes one piece for each scan, so an order of three pieces needs three calls, and the last
    // of them completes it.
    handOver(session, collected(session, code), 1)
    return '核销成功'
  }),
}
