import { auctionOrders } from './auctions'
import { bargainOrders } from './bargains'
import { exchangeOrders } from './exchanges'
import { flashOrders } from './flashSales'
import { giftOrders } from './gifts'
import { groupKind } from './groups'
import type { OrderKind } from './orderSteps'

/** By `otype`; read when an order needs it, as the kinds stand on the orders themselves. */
const kinds = (): Record<string, OrderKind | undefined> => ({ pt: groupKind, PP: groupKind, JP: auctionOrders, KJ: bargainOrders, MS: flashOrders, PM: flashOrders, integral: exchangeOrders, VIP: giftOrders })

export const kindOf = (otype: string): OrderKind => kinds()[otype] ?? {}
