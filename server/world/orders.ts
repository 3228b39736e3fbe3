import type { CheckoutAnswer, OrderToPay, PlacedBefore } from '../../contract/checkout'
import type { OrderStatus } from '../../contract/orders'
import { cutMoney, sum, times } from '../../src/rules/money'
import { ORDERS } from '../../src/rules/orders'
import { seal } from '../secrets'
import type { Goods } from './goods'
import type { Person } from './people'
import { seedParcels, seedRequests, seedSales } from './sales'

export interface Address {
  id: number
  user_id: number
  name: string
  tel: string
  province: string
  city: string
  county: string
  /** Street and house. */
  address: string
  is_default: number
}

export interface WalletEntry {
  id: number
  type: number
  /** Without a sign: the type says which way it went. */
  money: number
  created: Date
}

export interface Wallet {
  user_id: number
  /** What it holds is what they come to. */
  entries: WalletEntry[]
  /** Sealed; empty while the person has none. */
  pay_password: string
}

/** What takes money off: a full reduction, a shop's coupon, the platform's, or a promotion's price for members. */
export type Discount = 'reduction' | 'coupon' | 'platform' | 'member'
export type Discounts = Partial<Record<Discount, number>>

export interface OrderLine {
  id: number
  goods_id: number
  sku_id: number
  name: string
  size: string
  /** Below the static base. */
  img: string
  price: number
  num: number
  /** What was taken off these goods. */
  off?: Discounts
  comments_type: number
}

export interface Parcel {
  courier: string
  number: string
  /** The order lines in it. */
  lines: number[]
  /** The newest first. */
  steps: { text: string, time: Date }[]
}

export type PaidBy = 'wallet' | 'channel'

/** How an order came to be: what its shopper saw, what was sent from there, and when that page was opened. */
export interface Placing {
  opened: number
  request: string
  shown: CheckoutAnswer
  choices: Omit<PlacedBefore, keyof OrderToPay>
}

/** One order of one shopper with one shop. Amounts are what was charged, whatever the goods cost today. */
export interface Order {
  id: number
  sNo: string
  user_id: number
  /** The merchant. */
  shop_id: number
  status: OrderStatus
  otype: string
  /** The flash sale that its goods come from. */
  sec_id?: number
  lines: OrderLine[]
  freight: number
  /** What was taken off the order as a whole; the price for members is this part of the other one. */
  off?: Discounts
  rate?: number
  /** Names of the coupons that were used. */
  coupons?: Partial<Record<Discount, string>>
  z_price: number
  remark: string
  /** What the shop added for nothing. */
  gift?: { name: string, img: string, num: number }
  /** 1: the shopper collects it at `branch_id`, against `extraction_code`. */
  self_lifting: number
  branch_id: number
  extraction_code: string
  /** Pieces that were handed over, until all are. */
  collected?: number
  /** `place` is province, city and county joined by "-"; where the order is collected `address` says it all. */
  consignee: { name: string, tel: string, place: string, address: string }
  parcels: Parcel[]
  /** 1: the shopper has asked the shop to ship. */
  delivery_status: number
  created: Date
  paid?: Date
  /** How: money that comes back goes the same way. */
  paid_by?: PaidBy
  /** What the wallet gave beside a channel, as far as it has not come back. */
  from_wallet?: number
  /** Orders that were placed together are paid together. */
  payment: string
  /** What the points mall gave it for: its number there, and the points that were paid, until they are back. */
  exchange?: { id: number, points: number, back?: boolean }
  /** The group that its place belongs to. */
  group?: number
  /** The money of a purchase that came to nothing is back. */
  refund?: boolean
  /** By whose link the shopper came to the mall. */
  referrer?: number
  /** Goods that were bought as shared ones: what they earn the referrer, and the level that the shopper has by them. */
  reward?: number
  level?: number
  placed?: Placing
  /** The shopper no longer sees it. */
  deleted?: boolean
}

/** A refund, return or exchange of one order line. After a refusal there can be another one for the same line. */
export interface AfterSale {
  id: number
  line_id: number
  /** 1 return and refund, 2 refund only, 3 exchange. */
  re_type: number
  /** How far it is: 0 waits for the shop. */
  r_type: number
  /** 0 for an exchange. */
  amount: number
  /** Only some of the price came back: the goods are still the shopper's. */
  part?: boolean
  content: string
  photos: string[]
  created: Date
  /** The shop's reason or remark. */
  r_content: string
  /** When the shop answered last. */
  audited?: Date
  /** What the shopper sent back. */
  sent?: { express: string, express_num: string, name: string, tel: string, date: Date }
  /** What the shop sent in its place. */
  replacement?: { express: string, express_num: string, date: Date }
}

/** A payment through a channel outside, while it is under way. */
export interface ChannelPayment {
  token: string
  /** Such as "aliPay". */
  type: string
  title: string
  user_id: number
  /** What it pays. */
  sNo: string
  total: number
  /** What the wallet gives as soon as the rest is paid. */
  balance: number
}

/** Money that went back through a channel outside. */
export interface ChannelRefund {
  sNo: string
  user_id: number
  money: number
  created: Date
}

/** What the mall tells a shopper. */
export interface ShopperMessage {
  id: number
  user_id: number
  title: string
  content: string
  created: Date
  read: boolean
}

export interface Orders {
  shopperMessages: ShopperMessage[]
  addresses: Address[]
  wallets: Wallet[]
  orders: Order[]
  afterSales: AfterSale[]
  payments: ChannelPayment[]
  channelRefunds: ChannelRefund[]
}

/** The wallet password of the demo accounts. */
export const DEMO_PAY_PASSWORD = '123456'

/** Whether an order is in one of these states. */
export const isOneOf = (status: OrderStatus, ...states: OrderStatus[]) => states.includes(status)

/** An order that came to nothing. */
export const CLOSED = ORDERS.closed

/** States of orders that came to nothing, groups that failed among them. */
export const NOTHING: OrderStatus[] = [ORDERS.cancelled, CLOSED, ORDERS.lapsed, ORDERS.groupUnrefunded, ORDERS.groupFailed]

/** States of an order whose goods the shopper has. */
export const RECEIVED: OrderStatus[] = [ORDERS.received, ORDERS.reviewed, ORDERS.done, ORDERS.finished]

/** States of an order that was paid for and came to something. */
export const PAID: OrderStatus[] = [ORDERS.unshipped, ORDERS.shipped, ...RECEIVED]

/** How long an order waits for its payment. */
export const PAY_WITHIN = 30 * 60_000

const HOUR = 3_600_000

/** What happened to the seeded orders, newest first: state, kind, hours ago, goods in it, collected at the store. */
const HISTORY: [status: OrderStatus, otype: string, hours: number, goods: number, pickup?: boolean][] = [
  [0, 'GM', 0.1, 2], [1, 'GM', 3, 1], [2, 'GM', 26, 1], [2, 'GM', 30, 2, true], [3, 'GM', 90, 1], [9, 'pt', 95, 1],
  [5, 'GM', 140, 3], [6, 'GM', 150, 1], [3, 'MS', 200, 1], [12, 'GM', 260, 1, true], [1, 'KJ', 270, 1], [10, 'pt', 300, 1],
  [5, 'GM', 350, 1], [5, 'GM', 420, 2], [7, 'GM', 500, 1], [5, 'FX', 620, 1],
]

/** What the seeded bargain was bought for. */
const BARGAIN_PRICE = 59
/** What a group of two and a flash sale pay of the price. */
const PARTS: Record<string, number> = { pt: 0.8, MS: 0.6 }

const paidFor = (otype: string, price: number) => otype === 'KJ' ? BARGAIN_PRICE : Number(cutMoney(times(price, PARTS[otype] ?? 1)))

/** After-sale requests for the first goods of some of them: kind and progress. */
const RETURNED: Record<number, [re_type: number, r_type: number]> = { 6: [1, 1], 8: [2, 0], 12: [3, 11], 13: [2, 8], 15: [2, 9] }

function seedAfterSales(orders: Order[]): AfterSale[] {
  return Object.entries(RETURNED).map(([at, [re_type, r_type]]) => {
    const { lines: [line], created } = orders[Number(at)]
    const later = (days: number) => new Date(created.getTime() + days * 24 * HOUR)
    const exchanged = re_type === 3
    return {
      id: line.id,
      line_id: line.id,
      re_type,
      r_type,
      amount: exchanged ? 0 : line.price * line.num,
      content: exchanged ? '瓶口有些渗漏，想换一瓶' : '和想象的不太一样',
      photos: [],
      created: later(2),
      r_content: r_type === 8 ? '商品已经拆封使用' : '',
      sent: exchanged ? { express: '中通快递', express_num: 'ZT7310099001', name: '林知夏', tel: '13800138000', date: later(4) } : undefined,
      replacement: exchanged ? { express: '顺丰速运', express_num: 'SF7310099002', date: later(6) } : undefined,
    }
  })
}

/** A paid order of one piece, as it stood when the server began. */
export function pastOrder(id: number, person: Person, goods: Goods, created: Date, price = goods.skus[0].price): Order {
  const [sku] = goods.skus
  const line: OrderLine = { id, goods_id: goods.id, sku_id: sku.id, name: goods.name, size: sku.path.join(' '), img: goods.cover, price, num: 1, comments_type: 0 }
  return {
    id, sNo: `GM${id}`, user_id: person.id, shop_id: goods.mch_id, status: ORDERS.reviewed, otype: 'GM', lines: [line], freight: 0,
    z_price: price, remark: '', self_lifting: 0, branch_id: 0, extraction_code: '', consignee: { name: person.nickname, tel: person.mobile, place: '浙江省-杭州市-西湖区', address: '文三路 268 号' },
    parcels: [], delivery_status: 0, created, paid: created, paid_by: 'wallet', payment: `P${id}`,
  }
}

function seedHistory(shopper: Person, goods: Goods[], now: Date): Order[] {
  let line = 0
  return HISTORY.map(([status, otype, hours, count, pickup], at) => {
    const id = 900 - at
    const shop_id = at % 4 === 3 ? 2 : 1
    const created = new Date(now.getTime() - hours * HOUR)
    const lines = goods.filter(({ mch_id }) => mch_id === shop_id).slice(at, at + count).map((one, of): OrderLine => ({
      id: ++line,
      goods_id: one.id,
      sku_id: one.skus[0].id,
      name: one.name,
      size: one.skus[0].path.join(' '),
      img: one.cover,
      price: paidFor(otype, one.skus[0].price),
      num: 1 + of,
      comments_type: isOneOf(status, ORDERS.received, ORDERS.reviewed) ? 1 : 0,
    }))
    return {
      id, status, otype, lines, shop_id, created,
      sNo: `GM${created.getFullYear()}${String(100000 + id * 7)}`,
      user_id: shopper.id,
      freight: pickup ? 0 : 8,
      z_price: sum(lines.map(({ price, num }) => price * num)) + (pickup ? 0 : 8),
      gift: at === 1 ? { name: '旅行装小样', img: 'images/goods/5.svg', num: 1 } : undefined,
      remark: at === 1 ? '请用礼盒包装' : '',
      self_lifting: pickup ? 1 : 0,
      branch_id: pickup ? shop_id * 10 + 1 : 0,
      extraction_code: pickup ? String(682100 + id) : '',
      consignee: { name: shopper.nickname, tel: shopper.mobile, place: '浙江省-杭州市-西湖区', address: '文三路 268 号 3 幢 501' },
      parcels: isOneOf(status, ORDERS.shipped, ORDERS.received, ORDERS.reviewed) && !pickup ? seedParcels(id, created, lines, now) : [],
      delivery_status: 0,
      paid: status === ORDERS.unpaid || status === ORDERS.closed ? undefined : created,
      paid_by: status === ORDERS.unpaid || status === ORDERS.closed ? undefined : 'channel',
      payment: `P${id}`,
    }
  })
}

const NEWS: [title: string, content: string][] = [
  ['发货通知', '您购买的商品已经发出，可以在订单里查看物流。'], ['优惠提醒', '您有一张满200减30的优惠券即将到期。'], ['到货通知', '您收藏的商品补货了，数量有限。'],
  ['活动通知', '会员日全场护肤 9.2 折，仅限今天。'], ['评价邀请', '用得怎么样？写下评价，帮助更多人。'],
]

export function seedOrders(people: Person[], goods: Goods[], now: Date): Orders {
  const pay_password = seal(DEMO_PAY_PASSWORD)
  const [boss] = people
  const own = seedHistory(boss, goods, now)
  const sales = seedSales(people, goods, own.flatMap(({ lines }) => lines).length, now)
  const orders = [...own, ...sales]
  return {
    addresses: [
      { id: 1, user_id: boss.id, name: boss.nickname, tel: boss.mobile, province: '浙江省', city: '杭州市', county: '西湖区', address: '文三路 268 号 3 幢 501', is_default: 1 },
      { id: 2, user_id: boss.id, name: '周予安', tel: '13800138001', province: '浙江省', city: '杭州市', county: '滨江区', address: '江南大道 588 号 1201', is_default: 0 },
    ],
    wallets: people.map(({ id }) => ({ user_id: id, entries: [{ id: 1, type: 14, money: 1000, created: new Date(now.getTime() - 700 * HOUR) }], pay_password })),
    shopperMessages: Array.from({ length: 14 }, (_, at) => {
      const [title, content] = NEWS[at % NEWS.length]
      return { id: at + 1, user_id: boss.id, title, content, created: new Date(now.getTime() - (at * 17 + 1) * HOUR), read: at > 1 }
    }),
    orders,
    afterSales: [...seedAfterSales(own), ...seedRequests(sales)],
    payments: [],
    channelRefunds: [],
  }
}
