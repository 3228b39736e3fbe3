import { decimal } from '../src/rules/money'
import { nextId, type World } from './world'
import type { Order } from './world/orders'
import type { ActivityEntry, PlatformActivity } from './world/platformActivities'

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
    const full = world.goods.find(({ id }) => id === goods_id)?.skus.find(({ id }) => id === sku_id)?.price ?? price
    const factor = Number(decimal(price).div(full).toString())
    world.groupActivities.push({ id: nextId(world.groupActivities), goods_id, platform, subtitle: name, levels: [{ man: GROUP.man, factor }], begins, ends, hours: GROUP.hours, music: '' })
    return
  }
  const same = world.flashSlots.find(slot => slot.begins.getTime() === begins.getTime() && slot.ends.getTime() === ends.getTime())
  const slot = same ?? { id: nextId(world.flashSlots), title: name, begins, ends }
  if (!same) world.flashSlots.push(slot)
  world.flashSales.push({ id: nextId(world.flashSales), slot_id: slot.id, goods_id, platform_activities_id: platform, price, max_num: num, num })
}

/** Decides about goods that merchants have submitted: they must cost less than in the shop. */
export function decideEntries(world: World) {
  for (const entry of world.activityEntries) {
    if (entry.state !== SUBMITTED || !entry.submitted || entry.submitted.getTime() + REVIEW > Date.now()) continue
    const activity = world.platformActivities.find(({ id }) => id === entry.activity_id)
    const sku = world.goods.flatMap(({ skus }) => skus).find(({ id }) => id === entry.sku_id)
    const fits = !!activity && !!sku && entry.price < sku.price
    Object.assign(entry, { state: fits ? APPROVED : REFUSED, reason: fits ? '' : '活动价应低于商品售价' })
    if (fits) sell(world, entry, activity)
  }
}

/** More of an approved entry is there at once. */
export function addStock(world: World, { goods_id, activity_id }: ActivityEntry, more: number) {
  const sale = world.flashSales.find(one => one.goods_id === goods_id && one.platform_activities_id === activity_id)
  if (sale) Object.assign(sale, { num: sale.num + more, max_num: sale.max_num + more })
}

/** The platform's activity that an order comes from; 0 for none. */
export function activityOfOrder({ groups, groupActivities, flashSales }: World, { group, sec_id }: Order) {
  const joined = groups.find(({ id }) => id === group)?.activity_id
  return groupActivities.find(({ id }) => id === joined)?.platform ?? flashSales.find(({ id }) => id === sec_id)?.platform_activities_id ?? 0
}
