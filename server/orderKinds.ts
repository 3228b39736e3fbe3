import { auctionOrders } from './promotions/auctions'
import { flashOrders } from './promotions/flashSales'
import type { World } from './world'
import type { Order } from './world/orders'

/** What is different about the orders of a kind. */
export interface OrderKind {
  /** Its money has come. An ordinary order is complete then. */
  paid?: (order: Order, world: World) => void
  /** It will not be delivered: what it held beside its goods is free again. */
  freed?: (order: Order, world: World) => void
}

/** By `otype`. */
export const orderKinds: Record<string, OrderKind | undefined> = {
  JP: auctionOrders,
  MS: flashOrders,
  PM: flashOrders,
}
