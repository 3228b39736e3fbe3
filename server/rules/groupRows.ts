/*
 * Lists group buys as rows, with a countdown for those to come and with sales and stock for the
 * rest. `groupRows` picks the activities, `row` prices each by its cheapest size in its
 * lowest-priced group.
 */
import type { GroupGoods } from '../../contract/groups'
import { money } from '../../src/rules/money'
import type { Session } from '../session'
import type { GroupActivity } from '../world/groups'
import { cheapest, stockOf } from './catalogue'
import { goodsOf, groupPrice, stateOf, unsold } from './groups'

export const TODAY = 1

/**
 * Rounds up, so 0 means the time has really come; a missing date gives 0 too.
 */
export const secondsTo = (end?: Date) => end ? Math.max(0, Math.ceil((end.getTime() - Date.now()) / 1000)) : 0

/** The largest group pays least. */
export const best = ({ levels }: GroupActivity) => levels.reduce((low, level) => level.factor < low.factor ? level : low)

function row(session: Session, activity: GroupActivity): GroupGoods {
  const goods = goodsOf(session.world, activity)
  const { man } = best(activity)
  const sku = cheapest(goods)
  const left = secondsTo(activity.begins)
  const common = {
    product_id: goods.id, activity_no: activity.id, platform_activities_id: activity.platform, imgurl: session.picture(goods.cover), pro_name: goods.name,
    market_price: money(sku.price), min_price: money(groupPrice(activity, man, sku)), ...activity.platform && { a_type: 1 },
  }
  // Splits the seconds left: 93,784 become 1 day, 2 hours, 3 minutes and 4 seconds.
  return left
    ? { ...common, min_man: man, day: Math.floor(left / 86_400), hour: Math.floor(left / 3600) % 24, mniuate: Math.floor(left / 60) % 60, second: left % 60 }
    : { ...common, groupnum: man, sales_volume: goods.volume, product_status: stateOf(activity) === 3 ? 3 : stockOf(goods) ? 1 : 2 }
}

/** The group buys of a shop, or of the platform: those under way and just over, or those to come. */
export function groupRows(session: Session, platform: boolean, navType: number) {
  const { world } = session
  // State 4 is not begun: `TODAY` leaves those out, any other `navType` keeps only them.
  return world.groupActivities.filter(activity => !!activity.platform === platform && (stateOf(activity) === 4) === (navType !== TODAY) && !unsold(world, activity))
    .map(activity => row(session, activity))
}
