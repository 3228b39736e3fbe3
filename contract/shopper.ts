import type { Change, Code, Nothing } from './envelope'

export interface Shopper {
  user_name: string
  headimgurl: string
  mobile: string
  /** "-0001-11-30" until it is set. */
  birthday: string
}

export interface ShopperSummary {
  user: Shopper
  /** Name of the shopper's grade; "普通会员" for who has paid for none. */
  grade: string
  /** Orders to pay, to ship, to receive and to review, and those with an after-sale request. */
  dfk_num: number
  dfh_num: number
  dsh_num: number
  dpj_num: number
  th: number
  /** 1: the number that was sent has an account to take over. */
  synchronize_type: number
  /** The membership ends soon. */
  remind: boolean
  /** Tenths of the price that the member pays. */
  rate: Code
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

export interface ShopperActions {
  'user/index': {
    /** A number whose account the shopper may take over; empty without one. */
    fields: { mobile: string }
    data: {
      data: ShopperSummary
      /** Present on a refusal, too. */
      plugin: MallPlugins
    }
  }
  /** "en" for English, empty for Chinese. */
  'index/select_language': { fields: { language: string }, data: Nothing }
  /** What is sent is changed; a picture arrives as a file. */
  'user/set_user': Change<{ fields: { Nickname?: string, birthday?: string, file?: string }, data: Nothing }>
  /** Both answer HTML. */
  'user/about_us': { fields: Nothing, data: { aboutus: string } }
  'user/instructions': { fields: Nothing, data: Nothing, more: { Instructions: string } }
}
