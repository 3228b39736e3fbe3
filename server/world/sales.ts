/*
 * Makes the orders that the first merchant's shop has received, with their parcels, and the
 * requests that buyers made about some of them. Orders are laid out by place, and the tables above
 * the functions address them by that place. `seedRequests` must therefore get the list from
 * `seedSales` in its original order.
 */
import type { OrderStatus } from '../../contract/orders'
import { sum } from '../../src/rules/money'
import type { Goods } from './goods'
import type { AfterSale, Order, OrderLine, Parcel } from './orders'
import type { Person } from './people'

const HOUR = 3_600_000
const SHOP = 1

/** What others bought of the first merchant, newest first: state and number of goods. Those before were all received. */
const SOLD: [status: OrderStatus, goods: number][] = [[0, 1], [1, 3], [1, 1], [2, 2], [3, 1]]
const COUNT = 24

/** Requests for the first goods of some of them: kind and progress. */
const ASKED: Record<number, [re_type: number, r_type: number]> = { 2: [2, 0], 4: [1, 0], 5: [1, 3], 6: [3, 3] }

const JOURNEY: [hours: number, text: string][] = [
  [2, '商家已发货，等待揽收'], [5, '快件已由杭州西湖营业部揽收'], [9, '快件到达【杭州转运中心】'], [20, '快件正在派送，请保持电话畅通'], [23, '快件已签收，感谢使用'],
]

/** What was sent lies in one parcel; of several goods the last one travels alone, and was only just handed over. */
export function seedParcels(id: number, created: Date, lines: OrderLine[], now: Date): Parcel[] {
  // Three lines give parcels of two and one. A single line fills the first parcel and leaves the
  // second empty, which the filter then drops.
  const split = lines.length > 1 ? lines.length - 1 : 1
  return [lines.slice(0, split), lines.slice(split)].filter(({ length }) => length).map((inside, at) => ({
    courier: at ? '中通快递' : '顺丰速运',
    number: `${at ? 'ZT' : 'SF'}${7_310_000_000 + id * 37}`,
    lines: inside.map(line => line.id),
    steps: at ? [] : JOURNEY.map(([hours, text]) => ({ text, time: new Date(created.getTime() + hours * HOUR) })).filter(({ time }) => time < now).reverse(),
  }))
}

export function seedSales(people: Person[], goods: Goods[], before: number, now: Date): Order[] {
  const buyers = people.filter(({ mch_id, is_boss }) => mch_id === SHOP && !is_boss).slice(1)
  const offered = goods.filter(({ mch_id }) => mch_id === SHOP)
  // `before` is the last line id already in use, so the lines here start one above it and count on
  // through all orders.
  let line = before
  return Array.from({ length: COUNT }, (_, at) => {
    // Places beyond the table are received orders with one or two goods: place 5 has two, place 6
    // has one.
    const [status, count] = SOLD[at] ?? [5, 1 + at % 2]
    const id = 600 - at
    const buyer = buyers[at % buyers.length]
    const created = new Date(now.getTime() - (at * 36 + 0.2) * HOUR)
    // A window that moves along the goods: the order at place 1 takes three, from the second to
    // the fourth. Beyond the end of the goods an order would have fewer lines or none.
    const lines = offered.slice(at, at + count).map((one, of) => ({
      id: ++line, goods_id: one.id, sku_id: one.skus[0].id, name: one.name, size: one.skus[0].path.join(' '), img: one.cover, price: one.skus[0].price,
      num: 1 + (at + of) % 3, comments_type: status === 3 ? 1 : 0,
    }))
    // Status 0 is unpaid, and `paid_by` below then stays undefined as well.
    const paid = status ? created : undefined
    return {
      id, status, lines, created, paid, sNo: `GM${created.getFullYear()}${100000 + id * 7}`, user_id: buyer.id, shop_id: SHOP, otype: 'GM', freight: 8,
      z_price: sum([...lines.map(({ price, num }) => price * num), 8]), remark: at === 1 ? '工作日送货' : '', self_lifting: 0, branch_id: 0, extraction_code: '',
      consignee: { name: buyer.nickname, tel: buyer.mobile, place: '浙江省-杭州市-滨江区', address: `江南大道 ${500 + at} 号` },
      parcels: status > 1 ? seedParcels(id, created, lines, now) : [], delivery_status: at === 2 ? 1 : 0, paid_by: paid && 'wallet', payment: `P${id}`,
    }
  })
}

export function seedRequests(sales: Order[]): AfterSale[] {
  return Object.entries(ASKED).map(([at, [re_type, r_type]]) => {
    // The keys of the table arrive as text, hence `Number`. Only the first line of the order is
    // asked about, and its id serves as the request's id too, so a line can have just one request
    // here. An exchange returns no money, so its amount is 0.
    const { lines: [{ id, price, num }], created, consignee: { name, tel } } = sales[Number(at)]
    return {
      id, line_id: id, re_type, r_type, amount: re_type === 3 ? 0 : price * num, content: re_type === 3 ? '想换一种香味' : '买多了，用不完', photos: [],
      created: new Date(created.getTime() + HOUR / 10), r_content: '',
      sent: r_type === 3 ? { express: '中通快递', express_num: `ZT73100${id}`, name, tel, date: new Date(created.getTime() + 24 * HOUR) } : undefined,
    }
  })
}
