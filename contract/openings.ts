import type { Change, Code, Nothing } from './envelope'

/** What a merchant sends to open a shop in the mall. */
export interface ShopApplication {
  storeName: string
  /** What the shop says of itself, and what it sells. */
  storeTitle: string
  sellRange: string
  /** Who asks for it. */
  userName: string
  userID: string
  userPhone: string
  /** Province, city and county joined by "-", and the street. */
  userAdd: string
  address: string
  /** 0 personal, 1 enterprise. */
  storeType: Code
  /** The business licence; empty without one. */
  upImg: string
}

export interface OpeningsActions {
  /** HTML, and what it is called. */
  'mch/agreement': { fields: Nothing, data: { agreement: string, name: string } }
  /** 1: another shop has the name. */
  'mch/shop_name': { fields: { storeName: string }, data: { taken: Code } }
  /** What was sent last. */
  'mch/application': { fields: Nothing, data: ShopApplication }
  /** Sent again while nobody has decided, it takes the place of the first. */
  'mch/apply': Change<{ fields: ShopApplication, data: Nothing }>
}
