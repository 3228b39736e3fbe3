import type { Id, Nothing } from './envelope'

export interface Shopper {
  user_name: string
  headimgurl: string
  mobile: string
  /** "-0001-11-30" until it is set. */
  birthday: string
}

/** Areas of the mall that the operator has switched on; 1: on. */
export interface MallPlugins {
  /** Merchants' dashboard. */
  mch: number
  /** Group buying, flash sales, auctions, distribution. */
  PT: number
  MS: number
  JP: number
  FX: number
}

/** A store of a merchant, as shoppers see it. */
export interface StoreBranch {
  id: Id
  name: string
  sheng: string
  shi: string
  xian: string
  address: string
  business_hours: string
  mobile: string
  is_default: number
}

export interface ShopperActions {
  'user/index': {
    fields: { mobile: string }
    data: {
      /** `grade` is the name of the shopper's grade; empty without one. */
      data: { user: Shopper, grade: string, dfk_num: number, dfh_num: number, dsh_num: number, dpj_num: number, th: number }
      plugin: MallPlugins
    }
  }
  /** What is sent is changed; a picture arrives as a file. */
  'user/set_user': { fields: { Nickname?: string, birthday?: string, file?: string }, data: Nothing }
  /** Both answer HTML. */
  'user/about_us': { fields: Nothing, data: { aboutus: string } }
  'user/instructions': { fields: Nothing, data: Nothing, more: { Instructions: string } }
  'mch/see_my_store': { fields: { shop_id: Id | string }, data: { list: StoreBranch[] } }
}
