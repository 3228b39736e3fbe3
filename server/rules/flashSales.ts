import type { FlashSaleItem } from '../../contract/flashSales'
import { clockText } from '../../src/rules/dates'
import { COMING, OPEN, OVER } from '../../src/rules/flashSales'
import { money, sum } from '../../src/rules/money'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { FlashSale, FlashSlot } from '../world/flashSales'
import type { Goods, Sku } from '../world/goods'
import { CLOSED, type Order } from '../world/orders'
import { cheapest, inSize, notSold, stockOf } from './catalogue'
import { bought, type Offer } from './checkout'
import type { OrderKind } from './orderSteps'

/** The app counts whole seconds: what has come for it has come here. */
export const wholeSeconds = (time: Date) => Math.floor(time.getTime() / 1000) * 1000
export const past = (time: Date) => wholeSeconds(time) <= Date.now()

export const slotState = ({ begins, ends }: FlashSlot) => past(ends) ? OVER : past(begins) ? OPEN : COMING

/** The slot of a period; it is there from its first sale on. */
export function slotFor({ flashSlots }: World, { begins, ends }: Pick<FlashSlot, 'begins' | 'ends'>) {
  const same = flashSlots.find(slot => slot.begins.getTime() === begins.getTime() && slot.ends.getTime() === ends.getTime())
  if (same) return same.id
  const id = nextId(flashSlots)
  flashSlots.push({ id, title: clockText(begins), begins, ends })
  return id
}

function slotOf({ flashSlots }: World, { slot_id }: FlashSale) {
  return flashSlots.find(({ id }) => id === slot_id) ?? refuse('秒杀活动不存在')
}

export const isSlotOver = (world: World, sale: FlashSale) => slotState(slotOf(world, sale)) === OVER

/** So many pieces of a sale in a platform's activity are sold to one customer. */
export const EACH = 2

const piecesOf = ({ orders }: World, sale: FlashSale, counts: (order: Order) => boolean) =>
  sum(orders.filter(order => order.sec_id === sale.id && counts(order)).flatMap(({ lines }) => lines.map(line => line.num)))

/** What somebody has bought of a sale. */
const boughtOf = ({ world, person }: Session, sale: FlashSale) => piecesOf(world, sale, ({ user_id, status }) => user_id === person.id && status !== CLOSED)

/** Where the shop itself sells for less, that is the price. */
const priceIn = ({ price }: FlashSale, sku?: Sku) => Math.min(price, sku?.price ?? price)

/** What is left of a sale: nothing once the shop has sold its goods to others. */
const leftOf = ({ num }: FlashSale, goods: Goods) => stockOf(goods) ? num : 0

const PLATFORM = 'PM'
const kindIn = ({ platform_activities_id }: FlashSale) => platform_activities_id ? PLATFORM : 'MS'

/** Sales of the platform may be numbered as those of the shops are: `type` tells them apart, where it is sent. */
function saleOf({ flashSales }: World, id: unknown, goods_id: number, type: unknown) {
  const named = flashSales.filter(sale => sale.id === num(id) && sale.goods_id === goods_id)
  return named.find(sale => (kindIn(sale) === PLATFORM) === (type === PLATFORM)) ?? named[0]
}

/** The flash sale that a purchase names. */
export function flashOffer(session: Session, product: unknown, type?: unknown): Offer | undefined {
  const { world } = session
  const { pid, cid, sec_id } = bought(product)
  const sale = saleOf(world, sec_id, num(pid), type)
  if (!sale) return undefined
  const slot = slotOf(world, sale)
  return {
    otype: kindIn(sale),
    price: priceIn(sale, world.goods.flatMap(({ skus }) => skus).find(({ id }) => id === num(cid))),
    reduction: sale.reduction,
    coupons: true,
    notSold(pieces) {
      if (sale.sku_id && sale.sku_id !== num(cid)) return '这个规格不参加秒杀'
      if (slotState(slot) === OVER) return '秒杀已结束'
      if (slotState(slot) === COMING) return '秒杀还没有开始'
      if (pieces <= sale.num) return sale.platform_activities_id && boughtOf(session, sale) + pieces > EACH ? `每人限购 ${EACH} 件` : ''
      return sale.num ? `秒杀商品仅剩 ${sale.num} 件` : '秒杀商品已抢光'
    },
    taken(order) {
      order.sec_id = sale.id
      sale.num -= sum(order.lines.map(line => line.num))
    },
  }
}

/** What such an order held is there for others again. */
export const flashOrders: OrderKind = {
  freed({ sec_id, lines }, { flashSales }) {
    const sale = flashSales.find(({ id }) => id === sec_id)
    if (sale) sale.num += sum(lines.map(line => line.num))
  },
}

export const secondsLeft = (until: Date) => Math.max(0, Math.ceil((wholeSeconds(until) - Date.now()) / 1000))

/** What is different about goods that are opened as a flash sale. */
export function flashSale(session: Session, goods: Goods, sec_id: unknown, type: unknown) {
  const { world } = session
  const sale = saleOf(world, sec_id, goods.id, type) ?? refuse('秒杀活动不存在')
  const sold = inSize(goods, sale.sku_id)
  const slot = slotOf(world, sale)
  const navType = slotState(slot)
  const turn = navType === COMING ? slot.begins : slot.ends
  const buyers = world.goodsComments.filter(({ goods_id, anonymous }) => goods_id === goods.id && !anonymous).map(({ user_id }) => user_id)
  return {
    navType,
    goods: sold,
    priceOf: (sku: Sku) => priceIn(sale, sku),
    pro: {
      yprice: money(cheapest(sold).price),
      seckill_activity_id: sale.id,
      background_music: sale.music && session.picture(sale.music),
      num: leftOf(sale, sold),
      lefttime: secondsLeft(turn),
      sales_room: sum([sale.max_num, -sale.num, -piecesOf(world, sale, ({ paid, status }) => !paid && status !== CLOSED)]),
      avatar_list: world.people.filter(({ id }) => buyers.includes(id)).map(({ headimgurl }) => session.picture(headimgurl)),
    },
  }
}

/** Goods of the slots that are wanted, each with its slot. */
export function flashItemsOf(session: Session, wanted: (of: { slot: FlashSlot, sale: FlashSale, type: number }) => boolean): (FlashSaleItem & { slot: FlashSlot })[] {
  const { flashSales, goods } = session.world
  return flashSales
    .map(sale => ({ sale, slot: slotOf(session.world, sale) }))
    .map(one => ({ ...one, type: slotState(one.slot) }))
    .filter(wanted)
    .flatMap(({ sale, slot, type }) => goods.filter(one => one.id === sale.goods_id && !notSold(session.world, one)).map((one) => {
      const sold = inSize(one, sale.sku_id)
      const sku = cheapest(sold)
      return {
        slot,
        type,
        id: sale.id,
        pro_id: one.id,
        num: leftOf(sale, sold),
        max_num: sale.max_num,
        imgurl: session.picture(one.cover),
        product_title: one.name,
        seconds_price: money(priceIn(sale, sku)),
        price: money(sku.price),
      }
    }))
}
