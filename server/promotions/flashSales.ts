import { num, refuse } from '../answers'
import { bought, type Offer } from '../checkout'
import type { World } from '../world'

/** The flash sale that a purchase names. */
export function flashOffer({ flashSales }: World, product: unknown): Offer | undefined {
  const { pid, sec_id } = bought(product)
  const sale = flashSales.find(({ id, goods_id }) => id === num(sec_id) && goods_id === num(pid))
  if (!sale) return undefined
  if (sale.ends.getTime() < Date.now()) refuse('秒杀已结束')
  return { otype: 'MS', price: sale.price, reduction: sale.reduction, coupons: true }
}
