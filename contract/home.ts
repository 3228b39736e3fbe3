import type { Installation, UpdateInfo } from './device'
import type { Code, Id, Listing } from './envelope'

/** One stop of a gradient from left to right. */
export interface Stop { item: string }

/** A goods card of the mall's lists. */
export interface GoodsCard {
  id: Id
  /** Its picture and its name may stand here, or in the next two. */
  cover_map: string
  product_title: string
  imgurl?: string
  name?: string
  /** 3: off the shelf. */
  status: Code
  /** 0: sold out. */
  num?: Code
  rx: boolean
  tj: boolean
  xp: boolean
  vip_price: string
  vip_yprice: string
  volume: number
  logo: string
  mch_name: string
}

export interface FlashItem {
  pro_id: Id
  /** State of its slot. */
  type: Code
  id: Id
  imgurl: string
  product_title: string
  seconds_price: Code
  price: Code
  /** Local date and time. */
  endtime: string
  /** Seconds until then, where the server counts them: clocks of phones differ. */
  lefttime?: number
}

export interface GroupItem {
  product_id: Id
  activity_no: Id
  platform_activities_id: Id
  imgurl: string
  pro_name: string
  kaiprice: Code
  market_price: Code
  groupnum: number
  sum: number
}

export interface BargainItem { img: string, title: string, min_price: Code, price: Code }
export interface AuctionItem { imgurl: string, title: string, price: Code }
export interface PointsItem { imgurl: string, product_title: string, money: Code, integral: Code }

/** A row of the classic layout, by the kind of its activity. */
export type Marketing =
  | { activity_type: 1, plug_type: 2, name: string, list: GroupItem[] }
  | { activity_type: 1, plug_type: 3, name: string, list: BargainItem[] }
  | { activity_type: 1, plug_type: 4, name: string, list: AuctionItem[] }
  | { activity_type: 1, plug_type: 7, name: string, list: PointsItem[] }
  | { activity_type: 1, plug_type: 8, name: string, list: { pro_list: FlashItem[] } }
  | { activity_type: 0, plug_type?: number, name: string, list: GoodsCard[] }

export interface Link { image: string, url: string }
export interface NavEntry { appimg: string, name: string, url: string, status: boolean }
/** Where the shopper is; `GroupID` is the area's. */
export interface Region { district: string, GroupID?: string }
export interface NearStore { logo: string, name: string, distance: string }

interface Colour { color: Stop[] }
interface Size { val: number }
interface Picture { url: string }

/** The blocks of a layout that the operator has put together. */
export type Block =
  | { name: 'blankPage', mbConfig: Size, bgColor?: Colour }
  | { name: 'guide', mbConfig: Size, bgColor: Colour }
  | { name: 'headerSerch', placeholder: string, bgColor: Colour }
  | { name: 'homeAdv', mbConfig: Size, imgConfig: Picture, link: string }
  | { name: 'homeStore', mbConfig: Size, title: string, list: (NearStore & { url: string })[] }
  | { name: 'homeVideo', mbConfig: Size, video: string, imgConfig: Picture }
  | { name: 'menus', mbConfig: Size, list: NavEntry[] }
  | { name: 'richText', mbConfig: Size, html: string }
  | { name: 'swiperBg' | 'swiperPicture', mbConfig: Size, bgColor?: Colour, list: Link[] }
  | { name: 'seckill', mbConfig: Size, numberConfig: Size, bgColor: Colour, themeColor: Colour, imgConfig: Picture, seckillBtnImgConfig: Picture, list: FlashItem[] }
  | { name: 'combination', mbConfig: Size, bgColor: Colour, title: string, titleBg: Picture, txtColor: Colour, priceTxtColor: Colour, list: GroupItem[] }

export interface MallHome {
  is_diy: boolean
  /** False: there is nothing to sell. */
  typeEmpty: boolean
  styleConfig: Block[]
  bgColor: Stop[]
  onReachBottomBg: Stop[]
  backheadColor: Stop[]
  region: Region
  /** Unread messages. */
  xxnum: number
  banner: Link[]
  nav_list: NavEntry[]
  Marketing_list: Marketing[]
  is_grade: boolean
  /** What part of a price the shopper pays as a member; 1 for none. */
  grade_rate: number
  fxBg: string
  distribution_list: { id: Id, p_id: Id, imgurl: string, product_title: string, price: Code, fx_price: Code }[]
  subtraction_list: { image: string, title: string, id: Id }[]
  bottom_list: { id: Id, pname: string, english_name: string }[]
  /** The day's sign-in waits for the shopper. */
  is_sign: boolean
}

/** A newer app, as shoppers are told of it. */
export interface NewApp extends UpdateInfo {
  version: string
  /** HTML. */
  note: string
}

export interface HomeActions {
  'index/index': { fields: { mch_id: Id | string }, data: MallHome }
  'index/goods': { fields: { id: Id, page: number }, data: { class_pro: GoodsCard[] } }
  /** Without a position the stores come in no order. */
  'index/near': Listing<{ fields: { longitude?: number, latitude?: number }, data: { r_mch: NearStore[] } }>
  'index/newapp': { fields: Installation, data: { newapp?: NewApp } }
}
