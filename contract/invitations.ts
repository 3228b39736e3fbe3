import type { Id } from './envelope'

export interface InvitingShop {
  logo: string
  name: string
}

export interface InvitationsApi {
  /** A link by which staff join. */
  '/api/mchEmployee/getBindUrl': { fields: { user_id?: Id }, data: { url: string } }
  '/api/mch/bindShopInfo': { fields: { key: string }, data: InvitingShop }
  '/api/mch/bindUser': { fields: { key: string }, data: { msg: string, shop_id: Id } }
}
