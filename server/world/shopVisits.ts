/*
 * Makes up 24 shop visits, newest first and five hours apart, each by somebody other than the boss
 * of the shop visited.
 */
import type { Goods } from './goods'
import type { Person } from './people'

/** What somebody did in a shop of the mall. */
export interface ShopVisit {
  user_id: number
  mch_id: number
  event: string
  at: Date
}

export interface ShopVisits {
  shopVisits: ShopVisit[]
}

const HOUR = 3_600_000

export function seedShopVisits(people: Person[], goods: Goods[], now: Date): ShopVisits {
  return {
    shopVisits: Array.from({ length: 24 }, (_, at): ShopVisit => {
      // Reaches index 115, so `goods` needs at least 116 entries.
      const { mch_id, name } = goods[at * 5]
      const guests = people.filter(one => one.is_boss !== 1 || one.mch_id !== mch_id)
      // Every fourth visit, from the first, names no goods.
      return { user_id: guests[at * 3 % guests.length].id, mch_id, event: at % 4 ? `浏览了商品 ${name}` : '浏览了店铺', at: new Date(now.getTime() - at * 5 * HOUR) }
    }),
  }
}
