import type { World } from '../world'
import { enter } from './purses'

/** A code that can still be paid. */
export const openCollection = ({ collections }: World, token: string) => collections.find(one => one.token === token && !one.over && !one.paid)

/** Somebody pays a code: the money is the shop's. Whether it was this attempt that paid it, also when it is sent again. */
export function collect(world: World, token: string, attempt: string) {
  const asked = openCollection(world, token)
  if (asked) {
    Object.assign(asked, { paid: new Date(), attempt })
    enter(world, `merchant ${asked.mch_id}`, asked.money, '收款码收款', asked.remark || '扫码付款')
  }
  return world.collections.some(one => one.token === token && !!one.paid && one.attempt === attempt)
}
