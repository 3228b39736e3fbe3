import type { CheckoutAnswer, CheckoutChoices, OrderToPay, PlacedOrder } from './checkout'
import type { Change, Code, Id } from './envelope'

/** Goods whose price friends cut down, with a shopper's own bargain for them. */
export interface BargainRecord {
  goods_id: Id
  /** The size and colour that is bargained for. */
  attr_id: Id
  /** The activity. */
  bargain_id: Id
  /** The shopper's bargain; empty while there is none. */
  order_no: string
  /** Its order, once it is placed; 0 until then. */
  sNo_id: Id
  /** Of the shopper's bargain: 0 not started, 1 under way, 2 at the lowest price, 3 paid, -1 failed; -2 the activity is over. */
  status: number
  /** 0: the activity has not begun. */
  isbegin: number
  /** Seconds: to the beginning, to the end, or until an order has to be placed or paid. Below 0 once it is over. */
  leftTime: number
  hasorder: number
  /** 1: the order waits for its payment. */
  gopay: number
  img: string
  title: string
  /** Before any cut, and the lowest. */
  price: Code
  min_price: Code
  /** While it is under way: what is cut already, and what is left to cut. */
  priceDown: Code
  priceleft: Code
  success_money: Code
  /** What is left to cut; 0 at the lowest price. */
  original_price: Code
}

/** What one friend has cut. */
export interface BargainHelp {
  headimgurl: string
  user_name: string
  bargain_money: Code
}

export interface BargainProgress {
  /** Its `status` is 2 also when it is paid. */
  list: BargainRecord & {
    /** The viewer's own bargain for the same goods. */
    selforder_no: string
    selfhasorder: number
    selfstatus: number
    stock_num: number
  }
  help_list: BargainHelp[]
  help_num: number
  islogin: boolean
  /** The viewer is not the owner, and has cut already. */
  friend: boolean
  friendOver: boolean
  /** The owner. */
  headimgurl: string
  user_name: string
  order_id: Id
  /** The rules, as HTML. */
  details: string
  /** It can no longer be bought. */
  loseEfficacy: boolean
}

interface OneBargain { order_no: string }

export interface BargainsActions {
  'bargain/index': { fields: { page: number }, data: { list: BargainRecord[], brHeadImg?: string } }
  'bargain/mine': { fields: { page: number }, data: { list: BargainRecord[] } }
  /** Starts the shopper's bargain with the first cut; one that there is already goes on, and nothing is cut. */
  'bargain/start': Change<{ fields: { bargain_id: Id }, data: OneBargain & { bargain_money: Code } }>
  'bargain/detail': { fields: OneBargain, data: BargainProgress }
  /** A friend cuts, once. */
  'bargain/help': Change<{ fields: OneBargain, data: { bargain_money: Code } }>
  'bargain/settlement': { fields: CheckoutChoices & OneBargain, data: CheckoutAnswer }
  'bargain/place': Change<{ fields: PlacedOrder & OneBargain, data: OrderToPay }>
}
