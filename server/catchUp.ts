import { reviewGoods } from './merchandise'
import { decideApplications } from './openings'
import { closeLapsed } from './orders'
import { decideEntries } from './platformActivities'
import { endAuctions } from './promotions/auctions'
import { failLapsed } from './promotions/groups'
import { decideWithdrawals } from './purses'
import type { World } from './world'

/** What time alone has brought about since somebody last asked. Every request begins with it. */
const CHANGES: ((world: World) => void)[] = [closeLapsed, endAuctions, failLapsed, decideWithdrawals, reviewGoods, decideApplications, decideEntries]

export const catchUp = (world: World) => CHANGES.forEach(change => change(world))
