import type { Beyond, Change, Code, Codeless, Id, RefusesInside } from './envelope'
import type { AttrGroup, SkuBean } from './goods'
import type { ShippingAddress } from './addresses'
import type { PayState, PlacedBefore } from './checkout'

/** Goods that cost a group less. */
export interface GroupGoods {
  product_id: Id
  activity_no: Id
  platform_activities_id: Id
  /** 1: the platform's, not a shop's own. */
  a_type?: number
  imgurl: string
  pro_name: string
  /** For who buys alone, and for the largest group. */
  market_price: string
  min_price: string
  /** Under way: 1 open, 2 all gone, 3 over. */
  product_status?: number
  sales_volume?: number
  groupnum?: number
  /** Still to come: the size of the group, and the time until then. */
  min_man?: number
  day?: number
  hour?: number
  mniuate?: number
  second?: number
}

/** What one choice costs in a group, the cheapest first. */
export interface GroupPrice { attr_id: Id, start_price: string }

export interface GroupProduct {
  pro_name: string
  subtitle: string
  market_price: string
  avatar_list: string[]
  sales_room: number
  /** HTML. */
  content: string
  images: string[]
  can_min_price: string
  can_min_man: number
  /** By the size of the group. */
  group_level: Record<string, GroupPrice[]>
  /** 1 under way, 2 under way but closed, 3 over, 4 not begun. */
  pro_status: number
  isshow: boolean
  /** Why the person cannot open a group now; empty while they can. */
  refused?: string
  /** Seconds until it begins or ends. */
  leftTime: number
  shop_list: { shop_id: Id, shop_logo: string, shop_name: string }
  rankList: { wx_headimgurl: string, wx_nickname: string, award: string }[]
  rule: string
  background_music: string
  /** Who shares it. */
  user_id: Id | ''
  activity_id: Id
  product_id: Id
  platform_activities_id: Id
  attrList: AttrGroup[]
  attribute_list: SkuBean[]
}

/** A group that somebody could join. */
export interface RunningGroup { sNo: string, headimgurl: string, user_name: string, groupman: number, ptnumber: number, leftTime: number }

export interface GroupState {
  groupmsg: {
    /** 1 under way, 2 complete, 3 the person is not in it and nobody can join, 11 failed. */
    ptstatus: number
    isSelf: boolean
    leftTime: number
    groupman: number
    groupmember: { headimgurl: string }[]
    ptgoods_id: Id
    activity_no: Id
    platform_activities_id: Id
    img: string
    p_name: string
    sum: number
    price: string
  }
  /** What the group pays for one piece. */
  price: string
  ptcode: string
  groupList: RunningGroup[]
  /** No more groups are opened. */
  is_end: boolean
  /** Nobody can join any more, though it waits for members. */
  isshow: boolean
  /** The person's order in it, while that waits for its payment. */
  unpaid?: Id
  /** Why the person cannot join it now; empty while they can. */
  refused?: string
  rule: string
  /** Who shares it. */
  user_id: Id | ''
  attrList: AttrGroup[]
  /** At the group's prices. */
  attribute_list: SkuBean[]
}

/** One purchase in a group, as pages hand it on. */
export interface GroupPurchase {
  pid: Id
  cid: Id
  num: number
  /** Of one piece. */
  price: string
  groupnum: number
  activity_no: Id
  platform_activities_id: Id
  /** "cantuan" joins the group `ptcode`; anything else opens one. */
  frompage: string
  ptcode?: string
}

export interface GroupSettlement extends Pick<PayState, 'payment' | 'password_status'> {
  is_add: number
  buymsg?: Pick<ShippingAddress, 'id' | 'name' | 'tel' | 'address_xq'>
  groupres: { groupnum: number }
  mch_data: { id: Id, name: string }
  /** `price`: of one piece, now. */
  proattr: { image: string, pro_name: string, size: string, have: number, price: string | undefined }
  grade_rate: Code
  /** What the wallet holds. */
  money: Code
  user_name: string
  yunfei: Code
  /** As in every confirmation. */
  delivery: number | undefined
  placed: PlacedBefore | undefined
  closed: boolean | undefined
}

export interface GroupOrder {
  pro_id: Id
  num: number
  man_num: number
  activity_no: Id
  platform_activities_id: Id
  frompage: string
  sizeid: Id
  address_id: Id | ''
  /** The address as the shopper saw it. */
  sent_to?: Beyond<string>
  type: string
  user_en: string
  ptcode: string
  pay_type: string
  /** When the page was opened: sent again it is placed once. */
  opened?: Beyond<number>
}

type List = { fields: { page: number, navType: number }, data: { list: GroupGoods[] } }
type Detail = { fields: { pro_id: Id, activity_no: Id, platform_activities_id: Id }, data: GroupProduct }
type Settlement = { fields: GroupPurchase & { address_id: Id | '', opened?: Beyond<number> }, data: GroupSettlement }
type Placing = Change<{ fields: GroupOrder, data: { order: string, order_id: Id, total: string, changed: boolean | undefined } }>
type State = { fields: { sNo: string, activity_no: Id }, data: GroupState }

/** A shop's own group buys; the platform's have an area of their own. */
export interface GroupsActions {
  'groupbuy/grouphome': List
  'pthd_groupbuy/grouphome': Codeless<List>
  'groupbuy/detail': Detail
  'pthd_groupbuy/detail': Detail
  'groupbuy/payfor': RefusesInside<Settlement>
  'pthd_groupbuy/payfor': RefusesInside<Settlement>
  'groupbuy/createOrder': RefusesInside<Placing>
  'pthd_groupbuy/createOrder': RefusesInside<Placing>
  'groupbuy/group': State
  'pthd_groupbuy/group': State
}
