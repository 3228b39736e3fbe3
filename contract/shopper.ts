import type { Id } from './envelope'

export interface Shopper {
  user_name: string
  headimgurl: string
  mobile: string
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
    data: { data: { user: Shopper, dfk_num: number, dfh_num: number, dsh_num: number, dpj_num: number, th: number } }
  }
  'mch/see_my_store': { fields: { shop_id: Id | string }, data: { list: StoreBranch[] } }
}
