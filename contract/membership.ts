import type { Change, Code, Id, Nothing } from './envelope'

/** A membership that can be bought, renewed or upgraded to. */
export interface VipGrade {
  id: Id
  name: string
  /** 1, 2, 3 …: the higher, the less its members pay. */
  level: number
  imgurl: string
  /** A small badge. */
  imgurl_s: string
  font_color: string
  /** Tenths of the price that a member pays. */
  rate: Code
  /** For a month, a season and a year; empty where that is not offered. */
  money: Code
  money_j: Code
  money_n: Code
  /** Not empty: one price for what is left of the member's own time. */
  money_up: Code
}

export interface VipGrades {
  data: VipGrade[]
  /** 1: the shopper has a wallet password. */
  is_password: number
  is_wallet: Code
  payment: { app_wechat: Code, alipay: Code }
  /** HTML. */
  rule: string
  /** 1: nobody can buy who came by a shared link. */
  is_open: number
  /** The shopper's own, or the last one; 0 for none. */
  grade_id: Id
}

type GradeLoad = { fields: { store_type: number }, data: VipGrades }

/** `order_list` goes on to its payment as it came. */
export interface PlacedGrade { sNo: string, title: string, total: string, order_list: unknown, pay_type: string }

export interface VipMemberCard {
  imgurl: string
  headimgurl: string
  user_name: string
  imgurl_s: string
  grade: string
  font_color: string
  grade_end: string
  date_color: string
  rate: Code
}

export interface MemberGoods { id: Id, imgurl: string, product_title: string, price: string, yprice: string }

export interface MembershipActions {
  'recharge/grade': GradeLoad
  'recharge/upgrade': GradeLoad
  /** Through the wallet this pays, too: a wrong password has the code 109, who buys as a member already 111. Only what is still to be paid is answered. */
  'recharge/grade_order': Change<{
    fields: {
      id: Id
      type: string
      /** 1 a month, 2 a season, 3 a year. */
      method: number
      total: Code
      /** 1 buy, 2 renew, 3 upgrade. */
      flag: number
      /** Who is credited with it. */
      tui_id?: string
      password?: string
      attempt: string
    }
    data: PlacedGrade | undefined
    more: { msg: string }
  }>
  'recharge/member': {
    fields: Nothing
    data: {
      /** Empty for who is no member. */
      userVipMsg: VipMemberCard[]
      /** 1: there is a higher grade. */
      vip_up: number
      product: MemberGoods[]
      rule: string
      /** 1: a member can invite others, with this link. */
      share_s: number
      shareHref: string
    }
  }
  /** The poster with the member's link. */
  'recharge/share': { fields: { store_type: number }, data: { imgUrl: string } }
  /** Nobody is reminded again that this membership ends. */
  'recharge/close': Change<{ fields: Nothing, data: Nothing }>
}
