import type { Code, Codeless, Id } from './envelope'

/** A part of today. `type`: 1 in progress, 2 coming, 0 over. */
export interface FlashSaleSlot {
  id: Id
  title: string
  type: number
  /** Times of day, such as "10:00:00". */
  starttime: string
  endtime: string
}

/** Goods of a slot, with its state. */
export interface FlashSaleItem {
  id: Id
  pro_id: Id
  type: number
  /** What is left of `max_num`. */
  num: number
  max_num: number
  imgurl: string
  product_title: string
  seconds_price: Code
  price: Code
}

export interface FlashSaleHome {
  list: FlashSaleItem[]
  /** HTML. */
  rule?: string
  time_list: FlashSaleSlot[]
}

/** Without an `id`: the slot that the server proposes. */
interface SeckillHome { fields: { page: number, id: Id | '' }, data: FlashSaleHome }

export interface FlashSalesActions {
  /** Sales of the shops. */
  'seckill/seckillhome': SeckillHome
  /** The platform's sale, into which shops enter their goods. */
  'pthd_seckill/seckillhome': Codeless<SeckillHome>
}
