import type { OrderStatus } from '../../contract/orders'
import type { Goods } from './goods'
import { pastOrder, type Order } from './orders'
import type { Person } from './people'

/** Somebody who came to the mall by a link of somebody else. */
export interface Referral { user_id: number, by: number, created: Date }

export interface Referrals { referrals: Referral[] }

const HOUR = 3_600_000

/** Who came by whom, by their place among the people. */
const CAME: [person: number, by: number][] = [[2, 0], [3, 0], [7, 0], [4, 2], [6, 2]]

/** Goods that were bought as shared ones: who, what it earns, what level it gives, how far it is and how many hours ago. */
const BOUGHT: [person: number, reward: number, level: number, status: OrderStatus, hours: number][] = [
  [0, 60, 2, 5, 720], [2, 8, 1, 5, 500], [2, 60, 2, 5, 320], [3, 12, 1, 5, 200], [7, 16, 1, 1, 30], [4, 14, 1, 5, 90],
]

/** The first person shares goods, and so do some of those who came. */
export function seedReferrals(people: Person[], goods: Goods[], orders: Order[], now: Date): Referrals {
  const referrals = CAME.map(([person, by], at): Referral => ({ user_id: people[person].id, by: people[by].id, created: new Date(now.getTime() - (600 - at * 40) * HOUR) }))
  BOUGHT.forEach(([person, reward, level, status, hours], at) => {
    const { id } = people[person]
    orders.push({
      ...pastOrder(970 + at, people[person], goods[at * 5 + 1], new Date(now.getTime() - hours * HOUR)),
      status, reward, level, otype: 'FX', referrer: referrals.find(({ user_id }) => user_id === id)?.by,
    })
  })
  return { referrals }
}
