/*
 * Types the calls that make a link for joining a shop, and those that look up, check or use a
 * `key`.
 */
import type { Codeless, Id, Nothing, Once } from './envelope'

/**
 * `joinShopInfo` adds `mch_id` to this; `bindShopInfo` brings it alone, and there its content
 * counts, not the code.
 */
export interface InvitingShop {
  logo: string
  name: string
}

/** What somebody fills in who joins the staff. */
export interface Joining {
  /**
   * Sent with the form, to which `Once` adds only the optional `attempt`.
   */
  key: string
  mch_store_id: Id
  real_name: string
  mobile: string
  code: string
  accept_appointment: number
  password: string
  confirm_password: string
}

export interface InvitationsApi {
  /** A link by which staff join. */
  '/api/mchEmployee/getBindUrl': Codeless<{ fields: { user_id?: Id }, data: { url: string } }>
  '/api/mchEmployee/joinShopInfo': { fields: { key: string }, data: InvitingShop & { mch_id: Id } }
  '/api/mchEmployee/checkLinkKey': { fields: { key: string }, data: Nothing }
  '/api/mchEmployee/joinMch': Once<{ fields: Joining, data: Nothing }>
  '/api/mch/bindShopInfo': Codeless<{ fields: { key: string }, data: InvitingShop }>
  '/api/mch/bindUser': { fields: { key: string }, data: { msg: string, shop_id: Id } }
}
