import { clockText } from '../../src/rules/dates'
import { times } from '../../src/rules/money'
import type { Goods } from './goods'

/** A part of the day in which some goods are cheaper. */
export interface FlashSlot {
  id: number
  title: string
  begins: Date
  ends: Date
}

/** Goods of a slot. The sale has a stock of its own. */
export interface FlashSale {
  id: number
  slot_id: number
  goods_id: number
  /** The one size that is sold like this; all of them without. */
  sku_id?: number
  /** The platform's activity in which their shop has entered them; 0 for a sale of the shop itself. */
  platform_activities_id: number
  price: number
  max_num: number
  /** What is left of it. */
  num: number
  /** What its page plays. */
  music?: string
  /** Money off from an amount of goods. */
  reduction?: { from: number, money: number }
  /** The platform's offer that its shop has picked. */
  picked?: number
}

export interface FlashSales {
  flashSlots: FlashSlot[]
  flashSales: FlashSale[]
}

const MINUTE = 60_000

/** One is over, one ends within minutes, and others follow: minutes from now, the shops' goods and those of the platform's activity. */
const SLOTS: [begins: number, ends: number, own: number[], platform: number[]][] = [
  [-240, -90, [7, 11, 17, 23], []],
  [-90, 6, [4, 9, 13, 18, 22, 27, 33, 39], [35, 42]],
  [6, 150, [6, 10, 15, 20, 25, 31], [37, 44]],
  [150, 330, [8, 14, 21, 28], [46]],
]

export function seedFlashSales(goods: Goods[], now: Date): FlashSales {
  const at = (minutes: number) => new Date(now.getTime() + minutes * MINUTE)
  const flashSlots = SLOTS.map(([begins, ends], place) => ({ id: place + 1, title: clockText(at(begins)), begins: at(begins), ends: at(ends) }))
  const entered = SLOTS.flatMap(([begins, , own, platform], place) => [...own, ...platform].map(goods_id => ({
    slot_id: place + 1, goods_id, platform_activities_id: platform.includes(goods_id) ? 2 : 0, coming: begins > 0,
  })))
  const flashSales = entered.map(({ coming, ...sale }, place): FlashSale => {
    const [sku] = goods[sale.goods_id - 1].skus
    const max_num = 20 + place % 3 * 10
    return {
      id: place + 1, ...sale, max_num,
      price: Math.floor(times(sku.price, 0.6)),
      // some are sold out
      num: coming ? max_num : place % 6 === 3 ? 0 : max_num - place * 5 % max_num,
      music: place === 4 ? 'audio/1.mp3' : undefined,
      reduction: place === 4 ? { from: 100, money: 10 } : undefined,
    }
  })
  return { flashSlots, flashSales }
}
