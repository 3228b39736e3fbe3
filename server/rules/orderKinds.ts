import { auctionOrders } from './auctions'
import { bargainOrders } from './bargains'
import { exchangeOrders } from './exchanges'
import { flashOrders } from './flashSales'
import { giftOrders } from './gifts'
import { groupKind } from './groups'
import type { World } from '../world'
import type { Order } from '../world/orders'

/** What is different about the orders of a kind. */
export interface OrderKind {
  /** Its money has come. An ordinary order is complete then. */
  paid?: (order: Order, world: World) => void
  /** It will not be delivered: what it held beside its goods is free again. */
  freed?: (order: Order, world: World) => void
  /** Its money comes from the shopper's wallet. */
  walletOnly?: boolean
  /** The wallet can pay a part, and a channel outside the rest. */
  split?: boolean
}

/** By `otype`; read when an order needs it, as the kinds stand on the orders themselves. */
const kinds = (): Record<string, OrderKind | undefined> => ({ pt: groupKind, PP: groupKind, JP: auctionOrders, KJ: bargainOrders, MS: flashOrders, PM: flashOrders, integral: exchangeOrders, VIP: giftOrders })

export const kindOf = (otype: string): OrderKind => kinds()[otype] ?? {}
