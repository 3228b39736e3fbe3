/*
 * Builds two summaries of a product for lists, both with shelf state, stock and prices worked out
 * for the session at hand.
 */
import type { GoodsCard } from '../../contract/home'
import type { ShopGoods } from '../../contract/shops'
import type { Session } from '../session'
import type { Goods } from '../world/goods'
import { shelfOf, stockOf } from './catalogue'
import { isMember, listPrices } from './membership'

/**
 * The card adds the shop and the product's flags; a shop that is not found leaves its name blank
 * instead of failing.
 */
export function goodsCard(session: Session, goods: Goods): GoodsCard {
  const shop = session.world.merchants.find(({ id }) => id === goods.mch_id)
  return {
    id: goods.id,
    cover_map: session.picture(goods.cover),
    product_title: goods.name,
    status: shelfOf(goods),
    num: stockOf(goods),
    rx: goods.rx,
    tj: goods.tj,
    xp: goods.xp,
    ...listPrices(session, goods),
    volume: goods.volume,
    logo: session.picture(shop?.logo ?? ''),
    mch_name: shop?.name ?? '',
  }
}

/**
 * The tile goes without the shop, but tells whether the viewer is a member.
 */
export function goodsTile(session: Session, goods: Goods): ShopGoods {
  return {
    id: goods.id,
    imgurl: session.picture(goods.cover),
    product_title: goods.name,
    status: shelfOf(goods),
    num: stockOf(goods),
    grade: isMember(session) ? 1 : 0,
    ...listPrices(session, goods),
  }
}
