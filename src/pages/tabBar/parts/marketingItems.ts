/*
 * Turns the rows of a promotion block into one shape, so that a single template can draw them. The
 * activity type is looked at first: type 0 is priced by listPrice, where isGrade matters, and the
 * rest are told apart by plug_type. Types 2, 3, 4 and 7 lead to the promotion's own page, while
 * type 0 and type 8 lead to the tapped goods.
 */
import type { Marketing } from '@contract/home'
import { address } from '@/common/routes'
import { home as texts } from '@/language/home'
import { listPrice } from '@/rules/goods'
import type { Price } from '@/rules/orders'
import { pointsPrice } from '@/rules/points'

interface Item {
  image: string
  name: string
  /** A small line under the name. */
  note?: string
  price: Price
  /** Struck through. */
  before?: string | number
  to: string
}

/** The goods of a promotion, all kinds in one form. */
export function marketingItems(block: Marketing, isGrade: boolean): Item[] {
  if (block.activity_type === 0) {
    return block.list.map((one) => {
      // Both the price and the struck-through one come from listPrice, so they follow the same
      // grade rule.
      const { price, before } = listPrice(one, isGrade)
      return {
        image: one.cover_map || one.imgurl || '', name: one.product_title || one.name || '', note: `${texts.sales} ${one.volume}${texts.piece}`,
        price: { money: price }, before, to: address('/pages/goods/goodsDetailed', { pro_id: one.id }),
      }
    })
  }
  // There is no default: a new plug_type in the contract needs a case here, or the function ends
  // without a list.
  switch (block.plug_type) {
    case 2: return block.list.map(one => ({
      image: one.imgurl, name: one.pro_name, note: `${one.sum}${texts.group_people} · ${one.groupnum}${texts.Spell_people}`,
      price: { money: one.kaiprice }, before: one.market_price, to: '/pagesA/group/group',
    }))
    case 3: return block.list.map(one => ({
      image: one.img, name: one.title, price: { money: one.min_price }, before: one.price, to: '/pagesA/bargain/bargain?topTabBar=true&needLogin=1',
    }))
    case 4: return block.list.map(one => ({
      image: one.imgurl, name: one.title, note: texts.startPrice, price: { money: one.price }, to: '/pagesA/bidding/bidding',
    }))
    case 7: return block.list.map(one => ({
      image: one.imgurl,
      name: one.product_title,
      price: pointsPrice(one),
      to: '/pagesB/integral/integral?toBack=true&needLogin=1',
    }))
    // The rows lie one level deeper here, in pro_list, and a missing price is shown as 0.
    case 8: return block.list.pro_list.map(one => ({
      image: one.imgurl,
      name: one.product_title || String(one.pro_id),
      price: { money: one.seconds_price || 0 },
      before: one.price || 0,
      to: address('/pagesB/seckill/seckill_detail', { pro_id: one.pro_id, navType: one.type, id: one.id }),
    }))
  }
}
