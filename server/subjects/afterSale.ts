/*
 * Takes a shopper's request for a refund, return or exchange from the choice of goods to the last
 * parcel. `placeOf` turns line ids into an order and its lines, and the kinds and amounts that are
 * possible are worked out from that pair. An application stores one request for each line, and
 * later calls find a single request through `own`. Its `r_type` decides what may happen next:
 * ASKED can be cancelled, AGREED becomes SENT_BACK, and REPLACED becomes EXCHANGED. AGREED and
 * REPLACED are only read here, not set.
 */
import type { AfterSaleActions } from '../../contract/afterSale'
import { isPhone } from '../../src/rules/addresses'
import { timeText } from '../../src/rules/dates'
import { money, sum } from '../../src/rules/money'
import { AGREED, ASKED, EXCHANGE, EXCHANGED, GIVEN_BACK, REPLACED, requestKinds, SENT_BACK } from '../../src/rules/afterSale'
import { num, pageOf, refuse, type Answers } from '../answers'
import { allMade, keepAll, once } from '../once'
import { COURIERS, kindsOf, mostOf, PROMPTS, returnState, type Place } from '../rules/afterSales'
import { shares } from '../rules/discounts'
import { ordersOf } from '../rules/orders'
import type { Session } from '../session'
import { nextId } from '../world'
import type { AfterSale, Order } from '../world/orders'

/**
 * Stands in for a parcel that does not exist yet, so that the page finds the same fields with
 * empty texts.
 */
const empty = { express: '', express_num: '', add_data: '' }

/** The goods that a request is about: one line, or several of the same order joined by ",". */
function placeOf(session: Session, line_ids: unknown): Place {
  // A set, so that a repeated id does not upset the count below: "7,7,8" wants two lines. If 8
  // belongs to another order, one line is found for two wanted ids and the request is refused.
  // Text that is no number counts as wanted too and is never found.
  const wanted = new Set(String(line_ids).split(',').map(Number))
  const order = ordersOf(session).find(({ lines }) => lines.some(({ id }) => wanted.has(id))) ?? refuse('订单不存在')
  const lines = order.lines.filter(({ id }) => wanted.has(id))
  if (lines.length < wanted.size) refuse('只能一起申请同一个订单的商品')
  return { order, lines }
}

const goodsOf = (session: Session, { order, lines }: Place) => lines.map(line => ({
  image: session.picture(line.img), p_name: line.name, size: line.size, p_price: money(line.price), integral: order.exchange?.points, num: line.num,
}))

function own(session: Session, id: unknown) {
  // This searches the requests of everybody. Whether the request belongs to the session shows in
  // the next step, where `placeOf` looks for its line among the orders of `ordersOf`. That step is
  // needed even where a caller uses just the request.
  const request = session.world.afterSales.find(one => one.id === num(id)) ?? refuse('售后申请不存在')
  const { order, lines: [line] } = placeOf(session, request.line_id)
  return { request, order, line }
}

/** Goods go back to the first store of the shop with an address, or where none has one to that of its own settings. */
function returnAddress({ world }: Session, { shop_id }: Order) {
  const branch = world.branches.find(({ mch_id, address }) => mch_id === shop_id && address)
  if (branch) return { address: branch.sheng + branch.shi + branch.xian + branch.address, name: branch.manager, phone: branch.mobile }
  const shop = world.merchants.find(({ id }) => id === shop_id)
  // The first blank parts the region from the street: "A-B-C Road 5" becomes "ABCRoad 5". Blanks
  // within the street are put back, and a shop that is not found gives empty texts.
  const [place = '', ...street] = shop?.address.split(' ') ?? []
  return { address: place.replace(/-/g, '') + street.join(' '), name: shop?.realname ?? '', phone: shop?.tel ?? '' }
}

function photosOf(session: Session, text: unknown): string[] {
  try {
    // Takes a JSON list or a single address, since `flat` undoes the additional brackets.
    // Addresses outside the own uploads drop out before the cut to three, so they use up no place.
    // Text that is not JSON gives no photos and does not stop the request.
    return [JSON.parse(String(text || '[]'))].flat().map(String).filter(url => url.startsWith(`${session.origin}/uploads/`)).slice(0, 3)
  }
  catch {
    return []
  }
}

/** What happened last. Goods that the shop sent back are followed by their parcel. */
function recordOf({ r_type, created, audited, replacement }: AfterSale) {
  const text = PROMPTS[r_type] ?? ''
  // Without a replacement parcel the same state is told by its plain text, with the time of the
  // audit or, before one, of the request.
  return r_type === GIVEN_BACK && replacement
    ? { text: `${text}：${replacement.express} ${replacement.express_num}`, time: timeText(replacement.date) }
    : { text, time: timeText(audited ?? created) }
}

export const afterSale: Answers<AfterSaleActions> = {
  'order/return_method': ({ order_details_id }, session) => {
    const place = placeOf(session, order_details_id)
    const { self_lifting, status } = place.order
    return { list: goodsOf(session, place), self_lifting: String(self_lifting), status, ...kindsOf(session.world, place) }
  },

  'order/return_goods': ({ order_details_id }, session) => {
    const place = placeOf(session, order_details_id)
    // The same sum that `return_apply` takes as its upper limit, so the page offers no more than
    // can be asked for.
    return { list: goodsOf(session, place), refund_price: money(sum(mostOf(session.world, place))) }
  },

  'order/return_apply': once(({ order_details_id, refund_type, refund_price, content, re_photo }, session) => {
    const { afterSales } = session.world
    const place = placeOf(session, order_details_id)
    const { order, lines } = place
    const kind = num(refund_type)
    // What an earlier sending of this attempt has stored. Such requests may be changed as long as
    // the shop has not touched any of them.
    const before = allMade(session, afterSales)
    if (before.some(({ r_type }) => r_type !== ASKED)) refuse('商家已经处理了这个申请，请到售后列表查看')
    // what is changed now does not stand in its own way
    const others = { ...session.world, afterSales: afterSales.filter(request => !before.includes(request)) }
    if (!requestKinds(kindsOf(others, place)).includes(kind)) refuse('这件商品现在不能申请售后')
    const reason = String(content ?? '').trim().slice(0, 200) || refuse('请填写原因')
    // Also worked out without the earlier requests of this attempt. Otherwise their amounts could
    // lower the limit for their own correction.
    const parts = mostOf(others, place)
    const most = sum(parts)
    // An exchange pays nothing back. For the other kinds with a limit of 50, 50 passes while 0 and
    // 50.01 are refused; with a limit of 0, an amount of 0 passes. The check below negates the
    // whole condition, so NaN is refused as well.
    const amount = kind === EXCHANGE ? 0 : Number(money(refund_price))
    // only points come back where no money was paid
    if (kind !== EXCHANGE && !((amount > 0 || !most) && amount <= most)) refuse(`退款金额应在 0 到 ${money(most)} 元之间`)
    // Splits the amount over the lines. `lines`, `parts` and `amounts` belong together by
    // position, so none of them may be sorted or filtered alone.
    const amounts = shares(amount, parts)
    const about = lines.map((line, at) => ({ line_id: line.id, re_type: kind, amount: amounts[at], content: reason, photos: photosOf(session, re_photo) }))
    const created = new Date()
    // Read once and then counted up in the callback, which gives each new request of this
    // application its own id.
    let id = nextId(afterSales)
    const [request] = keepAll(session, afterSales, about, 'line_id', () => ({ id: id++, r_type: ASKED, created, r_content: '' }))
    return { product_title: lines.map(({ name }) => name), sNo: order.sNo, time: timeText(request.created) }
  }),

  'order/return_list': ({ page, keyword }, session) => {
    // An empty keyword finds everything, because each text includes "".
    const word = String(keyword ?? '').trim().toLowerCase()
    const orders = ordersOf(session)
    // Sorted as a copy, since `sort` works in place and would reorder the requests of the world.
    // Newest come first. Returning an empty list drops a request that has no line in the orders of
    // this session or does not match the keyword.
    const found = [...session.world.afterSales].sort((one, other) => other.created.getTime() - one.created.getTime()).flatMap((request) => {
      const order = orders.find(({ lines }) => lines.some(({ id }) => id === request.line_id))
      const line = order?.lines.find(({ id }) => id === request.line_id)
      if (!order || !line || ![order.sNo, line.name].some(text => text.toLowerCase().includes(word))) return []
      return [{
        id: request.id, pid: line.goods_id, order_id: order.id, sNo: order.sNo, shop_id: order.shop_id,
        shop_name: session.world.merchants.find(({ id }) => id === order.shop_id)?.name ?? '',
        prompt: PROMPTS[request.r_type] ?? '', imgurl: session.picture(line.img), p_name: line.name, size: line.size,
        p_price: money(line.price), integral: order.exchange?.points, num: line.num, re_type: request.re_type, r_type: request.r_type,
        r_status: returnState(session.world, line).r_status,
      }]
    })
    return { list: pageOf(found, page, 10) }
  },

  'order/Returndetail': ({ id }, session) => {
    const { request, order, line } = own(session, id)
    // `return_info` is the parcel with the replacement and `send_info` the one that the shopper
    // sent. Their dates go out as text in `add_data`.
    return {
      info: {
        type: String(request.r_type), r_content: request.r_content, p_name: line.name, r_sNo: order.sNo, re_time: timeText(request.created),
        re_type: request.re_type, content: request.content, re_photo: request.photos, p_price: money(request.amount),
      },
      return_info: request.replacement ? { ...request.replacement, add_data: timeText(request.replacement.date) } : empty,
      send_info: request.sent ? { ...request.sent, add_data: timeText(request.sent.date) } : { ...empty, name: '', tel: '' },
      store_info: returnAddress(session, order),
      record: [recordOf(request)],
    }
  },

  'order/return_cancel': ({ id }, session) => {
    const { request } = own(session, id)
    if (request.r_type !== ASKED) refuse('商家已经处理了，不能再取消')
    // The request is removed altogether, not marked, so it no longer counts when the goods are
    // asked about again.
    session.world.afterSales = session.world.afterSales.filter(one => one !== request)
    return {}
  },

  'order/return_receive': ({ id }, session) => {
    const { request } = own(session, id)
    if (request.r_type !== REPLACED) refuse('商家还没有寄出新商品')
    // A second call finds EXCHANGED and is refused.
    request.r_type = EXCHANGED
    return {}
  },

  'order/return_address': ({ id }, session) => ({ ...returnAddress(session, own(session, id).order), express: COURIERS }),

  'order/return_send': once(({ id, express, express_num, name, tel }, session) => {
    const { request } = own(session, id)
    // the answer may have been lost, and the number put right since
    if (![AGREED, SENT_BACK].includes(request.r_type)) refuse('现在不需要寄回商品')
    const sent = { express: String(express ?? ''), express_num: String(express_num ?? '').trim(), name: String(name ?? '').trim(), tel: String(tel ?? '') }
    if (!Object.values(sent).every(Boolean)) refuse('请填写完整信息')
    if (!isPhone(sent.tel)) refuse('手机号格式不正确')
    // Sending again replaces the whole parcel, its date included, and leaves the state at
    // SENT_BACK.
    request.sent = { ...sent, date: new Date() }
    request.r_type = SENT_BACK
    return {}
  }),
}
