import { endAuctions } from './rules/auctions'
import { failLapsed } from './rules/groups'
import { reviewGoods } from './rules/merchandise'
import { approveStores, decideApplications } from './rules/openings'
import { closeLapsed } from './rules/orders'
import { decideEntries } from './rules/platformActivities'
import { decideWithdrawals } from './rules/purses'
import type { World } from './world'

/** What time alone has brought about since somebody last asked. Every request begins with it. */
const CHANGES: ((world: World) => void)[] = [closeLapsed, endAuctions, failLapsed, decideWithdrawals, reviewGoods, approveStores, decideApplications, decideEntries]

export const catchUp = (world: World) => CHANGES.forEach(change => change(world))
