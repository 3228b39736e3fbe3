import { ORDERS } from '../../src/rules/orders'
import type { Goods } from './goods'
import { pastOrder, type Order } from './orders'
import type { Person } from './people'

/** Goods that cost less when several people buy them together. */
export interface GroupActivity {
  id: number
  goods_id: number
  /** The one size that is sold like this, and how many pieces in all. */
  size?: { sku_id: number, num: number }
  /** The platform's activity that it belongs to; 0 for a shop's own. */
  platform: number
  subtitle: string
  /** Sizes that a group can have, and what its members pay of the price, or instead of it. */
  levels: { man: number, factor: number, price?: number }[]
  begins: Date
  ends: Date
  /** So long a group can wait for its members. */
  hours: number
  music: string
  /** The platform's offer that its shop has picked. */
  picked?: number
}

/** People who buy together. Each place is an order; whoever opened the group has the first. */
export interface Group {
  id: number
  /** By which others join it. */
  code: string
  activity_id: number
  man: number
  /** Known once whoever opened it has paid. */
  ends?: Date
  state: 'open' | 'full' | 'failed'
}

/** What people say about goods on offer. */
export interface PromotedRemark { id: number, activity_type: number, activity_id: number, product_id: number, user_id: number, comment: string }

export interface Groups {
  groupActivities: GroupActivity[]
  groups: Group[]
  remarks: PromotedRemark[]
  /** Who opened goods on offer, by their activity. */
  visits: { activity_type: number, activity_id: number, user_id: number, at: Date }[]
}

const HOUR = 3_600_000
const REMARKS = ['和姐妹一起拼，划算！', '已经拼了三次', '面霜很好用', '差一个人，快来', '门店同款，放心']

/** Group buys under way, one that is over and some to come; a group that lacks one member, and those behind the orders that stand. */
export function seedGroups(people: Person[], goods: Goods[], orders: Order[], now: Date): Groups {
  const at = (hours: number) => new Date(now.getTime() + hours * HOUR)
  const groupActivities = Array.from({ length: 26 }, (_, place): GroupActivity => ({
    id: place + 1,
    goods_id: 22 + place,
    platform: place % 4 === 3 ? 1 : 0,
    subtitle: '和好友一起买，越多越省',
    levels: [{ man: 2, factor: 0.8 }, { man: 3, factor: 0.75 }, ...place % 3 === 0 ? [{ man: 10, factor: 0.6 }] : []],
    begins: at(place < 22 ? -24 : 2 + place),
    ends: at(place === 21 ? -1 : 72 + place),
    hours: 24,
    music: place === 0 ? 'audio/1.mp3' : '',
  }))
  const [first] = groupActivities
  const product = goods.find(({ id }) => id === first.goods_id)!
  const waiting: Group = { id: 1, code: 'T1', activity_id: first.id, man: 2, ends: at(5), state: 'open' }
  const captain = people.find(({ mobile }) => mobile === '13800138001')!
  const groups = [waiting]
  for (const order of orders.filter(({ otype }) => otype === 'pt')) {
    const id = groups.length + 1
    const [{ goods_id }] = order.lines
    const open = order.status === ORDERS.grouping
    groupActivities.push({ ...first, id: groupActivities.length + 1, goods_id, levels: [{ man: 2, factor: 0.8 }], begins: at(-400), ends: at(open ? 48 : -240), music: '' })
    groups.push({ id, code: `T${id}`, activity_id: groupActivities.length, man: 2, ends: at(open ? 20 : -260), state: open ? 'open' : 'failed' })
    order.group = id
    if (!open) Object.assign(order, { status: ORDERS.groupFailed, refund: true })
  }
  orders.push({ ...pastOrder(990, captain, product, at(-1), Number((product.skus[0].price * 0.8).toFixed(2))), sNo: 'PT990', status: ORDERS.grouping, otype: 'pt', group: waiting.id })
  return {
    groupActivities,
    groups,
    remarks: REMARKS.map((comment, place) => ({ id: place + 1, activity_type: 1, activity_id: first.id, product_id: first.goods_id, user_id: people[place % people.length].id, comment })),
    visits: [],
  }
}
