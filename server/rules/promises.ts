import type { World } from '../world'
import { CLOSED } from '../world/orders'
import { canStillBuy } from './auctions'
import { isBargained } from './bargains'
import { SHELF } from './catalogue'
import { isSlotOver } from './flashSales'
import { stateOf } from './groups'
import { SUBMITTED } from './platformActivities'

const GROUPS_OVER = 3

/** Whether a size is promoted, is about to be, or can still be ordered from a promotion that is over. */
export function isPromised(world: World, sku_id: number) {
  const { auctions, bargains, pointsGoods, flashSales, groupActivities, activityEntries, grades, orders } = world
  const isOf = (one: { sku_id?: number }) => one.sku_id === sku_id
  return auctions.some(one => isOf(one) && canStillBuy(world, one))
    || bargains.some(one => isOf(one) && isBargained(world, one))
    // a piece that nobody pays for is offered again
    || pointsGoods.some(one => isOf(one) && one.status !== SHELF.off && (one.num || orders.some(({ exchange, paid, status }) => exchange?.id === one.id && !paid && status !== CLOSED)))
    || flashSales.some(one => isOf(one) && !isSlotOver(world, one))
    || groupActivities.some(one => one.size?.sku_id === sku_id && stateOf(one) !== GROUPS_OVER)
    || activityEntries.some(one => isOf(one) && one.state === SUBMITTED)
    || grades.some(({ gift }) => isOf(gift))
}
