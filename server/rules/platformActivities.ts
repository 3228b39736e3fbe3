import { nextId, type World } from '../world'
import type { Order } from '../world/orders'
import type { ActivityEntry, PlatformActivity } from '../world/platformActivities'
import { slotFor } from './flashSales'
import { leftOf } from './groups'

export const SUBMITTED = 1
export const APPROVED = 2
export const REFUSED = 3

/** So many buy together, and so long a group can wait for them. */
export const GROUP = { man: 2, hours: 24 }

/** So long an entry is looked at. */
const REVIEW = 60_000

/** From its approval an entry is sold in the mall, while its activity runs. */
function sell(world: World, { goods_id, sku_id, price, num }: ActivityEntry, { id: platform, type, name, begins, ends }: PlatformActivity) {
  if (type === 'pt') {
    world.groupActivities.push({ id: nextId(world.groupActivities), goods_id, size: { sku_id, num }, platform, subtitle: name, levels: [{ man: GROUP.man, factor: 1, price }], begins, ends, hours: GROUP.hours, music: '' })
    return
  }
  world.flashSales.push({ id: nextId(world.flashSales), slot_id: slotFor(world, { begins, ends }), goods_id, sku_id, platform_activities_id: platform, price, max_num: num, num })
}

/** Decides about goods that merchants have submitted: they must cost less than in the shop. */
export function decideEntries(world: World) {
  for (const entry of world.activityEntries) {
    if (entry.state !== SUBMITTED || !entry.submitted || entry.submitted.getTime() + REVIEW > Date.now()) continue
    const activity = world.platformActivities.find(({ id }) => id === entry.activity_id)
    const sku = world.goods.flatMap(({ skus }) => skus).find(({ id }) => id === entry.sku_id)
    const fits = !!activity && !!sku && entry.price < sku.price
    Object.assign(entry, { state: fits ? APPROVED : REFUSED, reason: fits ? '' : sku ? '活动价应低于商品售价' : '商品规格已删除' })
    if (fits) sell(world, entry, activity)
  }
}

/** What an approved entry is sold by. */
const salesOf = ({ groupActivities, flashSales }: World, { sku_id, activity_id }: ActivityEntry) => ({
  group: groupActivities.find(one => one.size?.sku_id === sku_id && one.platform === activity_id),
  sale: flashSales.find(one => one.sku_id === sku_id && one.platform_activities_id === activity_id),
})

/** So many of an entry's pieces are sold. */
export function soldOf(world: World, entry: ActivityEntry) {
  const { group, sale } = salesOf(world, entry)
  if (group?.size) return group.size.num - leftOf(world, group)
  return sale ? sale.max_num - sale.num : 0
}

/** More of an approved entry is there at once. */
export function addStock(world: World, entry: ActivityEntry, more: number) {
  const { group, sale } = salesOf(world, entry)
  if (group?.size) group.size.num += more
  if (sale) Object.assign(sale, { num: sale.num + more, max_num: sale.max_num + more })
}

/** The platform's activity that an order comes from; 0 for none. */
export function activityOfOrder({ groups, groupActivities, flashSales }: World, { group, sec_id }: Order) {
  const joined = groups.find(({ id }) => id === group)?.activity_id
  return groupActivities.find(({ id }) => id === joined)?.platform ?? flashSales.find(({ id }) => id === sec_id)?.platform_activities_id ?? 0
}
