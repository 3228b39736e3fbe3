import type { CheckoutAnswer, CheckoutChoices, OrderToPay, PlacedOrder } from './checkout'
import type { Change, Code, Id } from './envelope'
import type { GoodsComment, ShopSummary } from './goods'
import type { MallOrder } from './orders'

/** What goods of the points mall are exchanged for: `integral` points, and `money` beside them. */
export interface PointsGoods {
  id: Id
  imgurl: string
  product_title: string
  money: Code
  integral: Code
  /** Market value. */
  price: Code
  sales: number
  /** 3: off the shelf. */
  status: Code
  /** What is left of them; 0: sold out. */
  num?: Code
}

export interface PointsGoodsDetail extends Omit<PointsGoods, 'sales' | 'num'> {
  /** How many were exchanged. */
  score: number
  /** The size and colour that is exchanged. */
  attribute: string
  goods_id: Id
  /** HTML. */
  content: string
  /** The newest of `comm_count`. */
  comments: GoodsComment[]
  comm_count: number
  shop_list: ShopSummary
  /** Who shares it. */
  user_id: Id | ''
}

export interface ExchangeRecord {
  /** Of its order. */
  id: Id
  imgurl: string
  product_title: string
  money: Code
  integral: Code
  add_time: string
  /** What it can be asked for. */
  order: Pick<MallOrder, 'id' | 'sNo' | 'otype' | 'status' | 'self_lifting' | 'delivery_status'> | undefined
}

export interface PointsMallActions {
  /** Visitors have no `myscore`. */
  'integral/index': {
    fields: { page: number }
    data: {
      myscore?: number
      /** 1: points can be earned by signing in. */
      go_sign?: number
      /** A picture; empty without one. */
      banner?: string
      /** HTML. */
      rule?: string
      list: PointsGoods[]
    }
  }
  'integral/detail': { fields: { id: Id }, data: PointsGoodsDetail }
  'integral/settlement': { fields: CheckoutChoices & { id: Id }, data: CheckoutAnswer & { integral: number, user_score: number } }
  /** Points are taken with the order, as many as the shopper saw, and come back when it is closed unpaid. What costs no money is complete at once. */
  'integral/place': Change<{ fields: PlacedOrder & { id: Id, integral: number }, data: OrderToPay }>
  'integral/my_exchange': { fields: { page: number }, data: { list: ExchangeRecord[] } }
}
