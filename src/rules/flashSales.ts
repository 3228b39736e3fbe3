import type { FlashSaleItem, FlashSaleSlot } from '@contract/flashSales'
import type { FlashItem } from '@contract/home'
import type { MallOrder } from '@contract/orders'
import { after } from './auctions'
import { addDays, dayText, parseTime } from './dates'
import { percent } from './money'
import { ORDERS, type OrderButton } from './orders'

/** States of a slot and of its goods. */
export const OVER = 0
export const OPEN = 1
export const COMING = 2

/** When a slot opens or ends, as its state wants; never for one that is over. */
export function turnOf({ type, starttime, endtime }: Pick<FlashSaleSlot, 'type' | 'starttime' | 'endtime'>, now: Date) {
  if (type === OVER) return Infinity
  const [begins, ends] = [starttime, endtime].map(time => parseTime(`${dayText(now)} ${time}`))
  if (type === COMING) return begins.getTime()
  // before midnight it ends tomorrow
  return (ends <= begins && begins <= now ? addDays(ends, 1) : ends).getTime()
}

/** When the sale of one of the home's goods ends, on this phone's clock. */
export const endOf = ({ lefttime, endtime }: Pick<FlashItem, 'lefttime' | 'endtime'>) => lefttime === undefined ? parseTime(endtime) : after(lefttime)

/** Whole percent of the stock that is left; what was sold is cut. */
export function stockLeft({ num, max_num }: Pick<FlashSaleItem, 'num' | 'max_num'>) {
  return max_num > 0 ? 100 - percent(max_num - num, max_num) : 0
}

export interface SaleButton {
  /** Its place among the texts. */
  text: 1 | 2 | 3
  live: boolean
}

/** The buttons of goods: each state adds its own, so that sold out goods of a coming slot have two. */
export function saleButtons({ type, num, max_num }: Pick<FlashSaleItem, 'type' | 'num' | 'max_num'>): SaleButton[] {
  const buttons: [boolean, SaleButton][] = [
    [type === OPEN && num !== 0, { text: 3, live: stockLeft({ num, max_num }) > 0 }],
    [num === 0 && type !== OVER, { text: 3, live: false }],
    [type === OVER, { text: 2, live: false }],
    [type === COMING, { text: 1, live: false }],
  ]
  return buttons.filter(([shown]) => shown).map(([, button]) => button)
}

/** `order` opens it; `reminded` only says that the shop knows. */
export type FlashOrderButton = OrderButton | 'order' | 'evaluate' | 'reminded'

/** What a shopper can do with an order of a flash sale, the most likely last. */
export function flashOrderButtons({ status, self_lifting, delivery_status }: Pick<MallOrder, 'status' | 'self_lifting' | 'delivery_status'>): FlashOrderButton[] {
  const pickup = Number(self_lifting) === 1
  switch (status) {
    case ORDERS.unpaid: return ['cancel', 'pay']
    case ORDERS.unshipped: return ([['remind'], ['reminded']] as const)[Number(delivery_status)]?.slice() ?? []
    case ORDERS.shipped: return pickup ? ['code'] : ['logistics', 'receive']
    case ORDERS.received: return ['order', 'evaluate']
    case ORDERS.reviewed: return pickup ? ['code'] : ['logistics', 'delete']
    default: return []
  }
}
