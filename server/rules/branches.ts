import type { OrderStatus } from '../../contract/orders'
import { ORDERS } from '../../src/rules/orders'
import { SCOPES } from '../../src/rules/staff'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Branch, Person } from '../world/people'

/** For what belongs to the merchant: employees change none of it. */
export function refuseEmployees({ person }: Session) {
  if (!person.is_boss) refuse('没有管理门店的权限')
}

export const branchesOf = ({ branches }: World, mch_id: number) => branches.filter(branch => branch.mch_id === mch_id)

/** A merchant with stores has one default store: the chosen one, or the first. */
export function settleDefault(world: World, mch_id: number, chosen?: Branch) {
  const own = branchesOf(world, mch_id)
  const standard = chosen ?? own.find(({ is_default }) => is_default) ?? own[0]
  for (const branch of own) branch.is_default = branch === standard ? 1 : 0
}

const bosses = ({ people }: World, mch_id: number, store: number): Person[] =>
  people.filter(one => one.mch_id === mch_id && one.is_boss === SCOPES.boss && one.mch_store_id === store)

/** Opens a store; a boss who had none works there from now on. */
export function openBranch(world: World, mch_id: number, about: Partial<Branch>) {
  const branch: Branch = {
    name: '', manager: '', manager_mobile: '', mobile: '', img: '', business_hours: '', business_status: '1',
    sheng: '', shi: '', xian: '', address: '', longitude: '', latitude: '', is_default: 0,
    ...about,
    id: nextId(world.branches),
    mch_id,
  }
  world.branches.push(branch)
  settleDefault(world, mch_id, branch.is_default ? branch : undefined)
  for (const boss of bosses(world, mch_id, 0)) boss.mch_store_id = branch.id
  return branch
}

/** Orders that wait for payment, for goods, for the shopper, or for others to join. */
export const UNDER_WAY: OrderStatus[] = [ORDERS.unpaid, ORDERS.unshipped, ORDERS.shipped, ORDERS.grouping]

/** Closes a store for good, unless somebody still needs it. The boss goes to another one. */
export function closeBranch(world: World, { id, mch_id }: Branch) {
  if (world.people.some(one => one.mch_store_id === id && one.is_boss !== SCOPES.boss)) refuse('门店还有员工，不能删除')
  if (world.customers.some(({ store_id }) => store_id === id)) refuse('门店还有客户，不能删除')
  if (world.orders.some(({ branch_id, self_lifting, status }) => self_lifting && branch_id === id && UNDER_WAY.includes(status))) refuse('门店还有待自提的订单，不能删除')
  world.branches = world.branches.filter(branch => branch.id !== id)
  for (const one of world.people) one.stores = one.stores.filter(store => store !== id)
  settleDefault(world, mch_id)
  for (const boss of bosses(world, mch_id, id)) boss.mch_store_id = branchesOf(world, mch_id)[0]?.id ?? 0
}

/** Stores with their distance in km, those without a place last; in their own order, and without one, when it is not known where the shopper is. */
export function nearestFirst(branches: Branch[], longitude: unknown, latitude: unknown) {
  if (!num(longitude) || !num(latitude)) return branches.map(branch => ({ branch, distance: '' }))
  return branches
    .map(branch => ({ branch, km: branch.longitude ? Math.hypot((Number(branch.longitude) - num(longitude)) * 95, (Number(branch.latitude) - num(latitude)) * 111) : Infinity }))
    .sort((one, other) => one.km - other.km)
    .map(({ branch, km }) => ({ branch, distance: km < Infinity ? km.toFixed(1) : '' }))
}
