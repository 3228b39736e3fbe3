import type { World } from '../world'
import { provinces } from '../world/areas'
import type { FreightTemplate } from '../world/freight'
import type { Goods } from '../world/goods'

/** A merchant's templates, the default one first. */
export function templatesOf({ freightTemplates }: World, mch_id: number) {
  return freightTemplates.filter(template => template.mch_id === mch_id).sort((one, other) => other.is_default - one.is_default)
}

/** Goods carry it: their shoppers pay by it. */
export const inUse = ({ goods }: World, { id }: FreightTemplate) => goods.some(({ freight_id, recycle }) => freight_id === id && !recycle)

/** What sending goods to a province costs; nothing is known where the shop does not deliver them. */
export function freightTo({ freightTemplates }: World, { freight_id }: Goods, province: string) {
  const id = provinces.find(({ G_CName }) => G_CName === province)?.GroupID ?? ''
  return freightTemplates.find(template => template.id === freight_id)?.rules.find(rule => rule.provinces.includes(id))?.freight
}
