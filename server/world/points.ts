import { dayText } from '../../src/rules/dates'
import type { Goods } from './goods'
import type { Person } from './people'

/** Points that a shopper earned or spent: what there is is their sum. */
export interface PointsEntry { id: number, user_id: number, name: string, points: number, created: Date }

/** One choice of some goods that is exchanged for points, with money beside them or without. */
export interface PointsGoods {
  id: number
  goods_id: number
  sku_id: number
  money: number
  points: number
  /** How many are left for points, and how many were exchanged. */
  num: number
  sales: number
  /** 3: off the shelf of the points mall. */
  status: number
}

export interface Points {
  pointsEntries: PointsEntry[]
  pointsGoods: PointsGoods[]
  signIns: { user_id: number, day: string, at: Date }[]
  /** How often a day somebody can sign in, and how long that takes in seconds. */
  signRule: { times: number, wait: number }
}

const DAY = 86_400_000

/** What goods are exchanged for: points, money or both; how many there are. */
const PRICES: [points: number, money: number, num: number, status?: number][] = [
  [300, 0, 20], [150, 9.9, 20], [450, 29, 12], [800, 0, 8], [200, 19.9, 0], [0, 39, 15], [600, 0, 10, 3],
]

export function seedPoints(people: Person[], goods: Goods[], now: Date): Points {
  const daysAgo = (days: number) => new Date(now.getTime() - days * DAY)
  // today's is still to come for the last one
  const signIns = people.map(({ id }, at) => ({ user_id: id, at: daysAgo(at === people.length - 1 ? 1 : 0) }))
  return {
    pointsGoods: goods.slice(16, 30).map(({ id, skus }, at) => {
      const [points, money, left, status = 2] = PRICES[at % PRICES.length]
      return { id: at + 1, goods_id: id, sku_id: skus[0].id, money, points, num: left, sales: at * 7 % 40, status }
    }),
    signIns: signIns.map(one => ({ ...one, day: dayText(one.at) })),
    pointsEntries: signIns.flatMap(({ user_id, at }, place) => [
      { id: place * 3 + 1, user_id, name: '购物赠送', points: 600, created: daysAgo(9) },
      { id: place * 3 + 2, user_id, name: '积分过期', points: -105, created: daysAgo(7) },
      { id: place * 3 + 3, user_id, name: '签到', points: 5, created: at },
    ]),
    signRule: { times: 1, wait: 3600 },
  }
}
