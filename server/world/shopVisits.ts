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
      const { mch_id, name } = goods[at * 5]
      return { user_id: people[at * 3 % people.length].id, mch_id, event: at % 4 ? `浏览了商品 ${name}` : '浏览了店铺', at: new Date(now.getTime() - at * 5 * HOUR) }
    }),
  }
}
