/*
 * Joins the shared entries with the goods on sale, then shapes each pair for the screen, priced
 * for whoever asks.
 */
import { money } from '../../src/rules/money'
import type { Session } from '../session'
import { cheapest, onSale } from './catalogue'
import { priceFor } from './membership'

/** Goods on sale that earn whoever shares them. */
export function sharedOnSale(session: Session) {
  const goods = new Map(onSale(session.world).map(one => [one.id, one]))
  return session.world.sharedGoods.flatMap((shared) => {
    // Goods that are not on sale yield an empty list, which flatMap drops, so every pair that
    // remains has its goods.
    const found = goods.get(shared.goods_id)
    return found ? [{ ...shared, goods: found }] : []
  })
}

export const sharedItem = (session: Session, { id, goods, reward }: ReturnType<typeof sharedOnSale>[number]) => ({
  id,
  p_id: goods.id,
  imgurl: session.picture(goods.cover),
  product_title: goods.name,
  price: money(priceFor(session, goods, cheapest(goods).price)),
  fx_price: money(reward),
})
