import type { Goods } from './goods'
import type { Order } from './orders'
import type { Person } from './people'

/** Goods whose price friends cut down, within its time. */
export interface Bargain {
  id: number
  goods_id: number
  sku_id: number
  /** The lowest price. */
  price: number
  /** How many people it takes, the shopper among them. */
  people: number
  begins: Date
  ends: Date
}

/** One shopper's bargain, at the prices that it was started with. */
export interface Bargaining {
  id: number
  order_no: string
  bargain_id: number
  user_id: number
  /** Before any cut. */
  price: number
  min_price: number
  cuts: { user_id: number, money: number }[]
  /** When the lowest price was reached. */
  reached?: Date
  /** Its order; 0 without one. */
  order_id: number
  created: Date
}

export interface Bargains {
  bargains: Bargain[]
  bargainings: Bargaining[]
}

const HOUR = 3_600_000
const PEOPLE = 5

/** Goods, lowest price, and the hours from now in which they are offered: under way, over, not begun, and some more. */
const OFFERS = [[5, 19, -5, 30], [12, 29, -50, -2], [19, 39, 20, 70], [23, 99, -20, 100], [34, 29, -3, 5], [49, 69, -8, 60]]

export function seedBargains(people: Person[], goods: Goods[], orders: Order[], now: Date): Bargains {
  const inHours = (hours: number) => new Date(now.getTime() + hours * HOUR)
  const [boss, , , , , first, second, third] = people
  const bargains = OFFERS.map(([goods_id, price, begins, ends], at): Bargain => ({
    id: at + 1, goods_id, price, sku_id: goods_id * 100, people: PEOPLE, begins: inHours(begins), ends: inHours(ends),
  }))

  const bargainings: Bargaining[] = []
  function bargaining({ id, goods_id, sku_id, price }: Bargain, owner: Person, amounts: number[], more: Partial<Bargaining> = {}) {
    const helpers = [owner, ...[first, second, third, boss].filter(one => one !== owner)]
    bargainings.push({
      id: bargainings.length + 1, order_no: `KJ${7_310_000 + bargainings.length * 37}`, bargain_id: id, user_id: owner.id,
      price: goods.find(one => one.id === goods_id)?.skus.find(sku => sku.id === sku_id)?.price ?? price, min_price: price,
      cuts: amounts.map((money, at) => ({ user_id: helpers[at].id, money })), order_id: 0, created: inHours(-2), ...more,
    })
  }

  // one cut above its lowest price
  bargaining(bargains[0], boss, [24.6, 21, 17.9, 9.5])
  bargaining(bargains[0], third, [50, 30], { reached: inHours(-1) })

  // what was bought for its lowest price
  for (const { id, user_id, created, lines: [{ goods_id, sku_id, price }] } of orders.filter(({ otype }) => otype === 'KJ')) {
    const over: Bargain = {
      id: bargains.length + 1, goods_id, sku_id, price, people: PEOPLE,
      begins: new Date(created.getTime() - 20 * HOUR), ends: new Date(created.getTime() + 4 * HOUR),
    }
    const owner = people.find(one => one.id === user_id) ?? boss
    bargains.push(over)
    bargaining(over, owner, [60, 49], { reached: created, created: over.begins, order_id: id })
  }
  return { bargains, bargainings }
}
