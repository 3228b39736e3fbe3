import type { AfterSaleActions } from '../../contract/afterSale'
import { isPhone } from '../../src/rules/addresses'
import { timeText } from '../../src/rules/dates'
import { decimal, money, times } from '../../src/rules/money'
import { num, pageOf, refuse, type Answers } from '../answers'
import type { Session } from '../session'
import { nextId } from '../world'
import type { AfterSale, Order, OrderLine } from '../world/orders'
import { ordersOf } from './orders'

const RETURN = 1
const REFUND = 2
const EXCHANGE = 3

/** An order row's state. */
const NORMAL = 1
const UNDER_WAY = 4
const FINISHED = 6

const PROMPTS: Record<number, string> = {
  0: '等待商家审核', 1: '商家已同意，请寄回商品', 2: '商家拒绝了申请', 3: '等待商家收货', 4: '退款成功', 5: '商家拒收退回的商品',
  8: '商家拒绝退款', 9: '退款成功', 11: '商家已寄出新商品', 12: '售后已完成',
}

const COURIERS = ['顺丰速运', '中通快递', '圆通速递', '申通快递', '韵达速递', '京东快递', '邮政 EMS']

const empty = { express: '', express_num: '', add_data: '' }

interface Place { order: Order, line: OrderLine }

function placeOf(session: Session, line_id: unknown): Place {
  for (const order of ordersOf(session)) {
    const line = order.lines.find(({ id }) => id === num(line_id))
    if (line) return { order, line }
  }
  return refuse('订单不存在')
}

/** What can still be asked for: nothing while a request is under way, or once it was met. */
function kindsOf({ order, line }: Place) {
  const open = line.r_status !== UNDER_WAY && line.r_status !== FINISHED && [1, 2, 3, 5, 8].includes(order.status)
  const sent = open && order.status !== 1
  return { [REFUND]: open, [RETURN]: sent, [EXCHANGE]: sent }
}

/** Never more than was paid for the goods. */
const mostOf = ({ order, line }: Place) => money(decimal(times(line.price, line.num)).gt(order.z_price) ? order.z_price : times(line.price, line.num))

const goodsOf = (session: Session, { line }: Place) => [{
  image: session.picture(line.img), p_name: line.name, size: line.size, p_price: money(line.price), num: line.num,
}]

function own(session: Session, id: unknown): Place & { request: AfterSale } {
  const request = session.world.afterSales.find(one => one.id === num(id)) ?? refuse('售后申请不存在')
  return { request, ...placeOf(session, request.line_id) }
}

function returnAddress({ world }: Session, { order }: Place) {
  const branch = world.branches.find(({ mch_id }) => mch_id === order.shop_id)
  return { address: branch ? branch.sheng + branch.shi + branch.xian + branch.address : '', name: branch?.manager ?? '', phone: branch?.mobile ?? '' }
}

function photosOf(session: Session, text: unknown): string[] {
  try {
    return [JSON.parse(String(text || '[]'))].flat().map(String).filter(url => url.startsWith(`${session.origin}/uploads/`)).slice(0, 3)
  }
  catch {
    return []
  }
}

export const afterSale: Answers<AfterSaleActions> = {
  'order/return_method': ({ order_details_id }, session) => {
    const place = placeOf(session, order_details_id)
    const kinds = kindsOf(place)
    return {
      list: goodsOf(session, place),
      self_lifting: String(place.order.self_lifting),
      status: place.order.status,
      refund_only_status: kinds[REFUND],
      return_refund_status: kinds[RETURN],
      exchange_goods_status: kinds[EXCHANGE],
      orderType: place.order.otype,
    }
  },

  'order/return_goods': ({ order_details_id }, session) => {
    const place = placeOf(session, order_details_id)
    return { list: goodsOf(session, place), refund_price: mostOf(place) }
  },

  'order/return_apply': ({ order_details_id, refund_type, refund_price, content, re_photo }, session) => {
    const place = placeOf(session, order_details_id)
    const { order, line } = place
    const kind = num(refund_type)
    if (!(kindsOf(place) as Record<number, boolean>)[kind]) refuse('这件商品现在不能申请售后')
    const reason = String(content ?? '').trim().slice(0, 200) || refuse('请填写原因')
    const amount = kind === EXCHANGE ? 0 : Number(refund_price)
    if (kind !== EXCHANGE && !(amount > 0 && decimal(mostOf(place)).gte(amount))) refuse(`退款金额应在 0 到 ${mostOf(place)} 元之间`)
    const created = new Date()
    session.world.afterSales.push({ id: nextId(session.world.afterSales), line_id: line.id, amount, content: reason, photos: photosOf(session, re_photo), created, r_content: '' })
    Object.assign(line, { re_type: kind, r_type: 0, r_status: UNDER_WAY })
    return { product_title: [line.name], sNo: order.sNo, time: timeText(created) }
  },

  'order/return_list': ({ page, keyword }, session) => {
    const word = String(keyword ?? '').trim().toLowerCase()
    const found = [...session.world.afterSales].sort((one, other) => other.created.getTime() - one.created.getTime()).flatMap((request) => {
      const order = ordersOf(session).find(({ lines }) => lines.some(({ id }) => id === request.line_id))
      const line = order?.lines.find(({ id }) => id === request.line_id)
      if (!order || !line || ![order.sNo, line.name].some(text => text.toLowerCase().includes(word))) return []
      return [{
        id: request.id, pid: line.goods_id, order_id: order.id, sNo: order.sNo, shop_id: order.shop_id,
        shop_name: session.world.merchants.find(({ id }) => id === order.shop_id)?.name ?? '',
        prompt: PROMPTS[line.r_type ?? -1] ?? '', imgurl: session.picture(line.img), p_name: line.name, size: line.size,
        p_price: money(line.price), num: line.num, re_type: line.re_type, r_type: line.r_type ?? 0, r_status: line.r_status,
      }]
    })
    return { list: pageOf(found, page, 10) }
  },

  'order/Returndetail': ({ id }, session) => {
    const { request, ...place } = own(session, id)
    const { order, line } = place
    return {
      info: {
        type: String(line.r_type ?? ''), r_content: request.r_content, p_name: line.name, r_sNo: order.sNo, re_time: timeText(request.created),
        re_type: line.re_type, content: request.content, re_photo: request.photos, p_price: money(request.amount),
      },
      return_info: request.replacement ? { ...request.replacement, add_data: timeText(request.replacement.date) } : empty,
      send_info: request.sent ? { ...request.sent, add_data: timeText(request.sent.date) } : { ...empty, name: '', tel: '' },
      store_info: returnAddress(session, place),
      record: [{ text: PROMPTS[line.r_type ?? -1] ?? '', time: timeText(request.created) }],
    }
  },

  'order/return_cancel': ({ id }, session) => {
    const { request, line } = own(session, id)
    if (line.r_type !== 0) refuse('商家已经处理了，不能再取消')
    Object.assign(line, { re_type: 0, r_type: null, r_status: NORMAL })
    session.world.afterSales = session.world.afterSales.filter(one => one !== request)
    return {}
  },

  'order/return_receive': ({ id }, session) => {
    const { line } = own(session, id)
    if (line.r_type !== 11) refuse('商家还没有寄出新商品')
    Object.assign(line, { r_type: 12, r_status: FINISHED })
    return {}
  },

  'order/return_address': ({ id }, session) => ({ ...returnAddress(session, own(session, id)), express: COURIERS }),

  'order/return_send': ({ id, express, express_num, name, tel }, session) => {
    const { request, line } = own(session, id)
    if (line.r_type !== 1) refuse('现在不需要寄回商品')
    const sent = { express: String(express ?? ''), express_num: String(express_num ?? '').trim(), name: String(name ?? '').trim(), tel: String(tel ?? '') }
    if (!Object.values(sent).every(Boolean)) refuse('请填写完整信息')
    if (!isPhone(sent.tel)) refuse('手机号格式不正确')
    request.sent = { ...sent, date: new Date() }
    line.r_type = 3
    return {}
  },
}
