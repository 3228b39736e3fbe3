import { cutMoney, decimal, sum, times } from '../../src/rules/money'
import { num } from '../answers'
import type { World } from '../world'
import { NOTHING, RECEIVED, type Order } from '../world/orders'
import { paidBack, returnState } from './afterSales'
import { bought } from './checkout'
import { worthOf } from './discounts'

export const LEVELS = [{ id: 1, levelname: '分销员' }, { id: 2, levelname: '金牌分销员' }, { id: 3, levelname: '钻石分销员' }]

/** Goods that an after-sale request is about. */
const UNDER_WAY = 4

export const referrerOf = ({ referrals }: World, person: number) => referrals.find(({ user_id }) => user_id === person)?.by

/** The first referrer stays. Nobody comes by themselves, also not by somebody who came by them. */
export function refer(world: World, user_id: number, by: number) {
  if (referrerOf(world, user_id) || !world.people.some(({ id }) => id === by)) return
  for (let above: number | undefined = by; above; above = referrerOf(world, above)) {
    if (above === user_id) return
  }
  world.referrals.push({ user_id, by, created: new Date() })
}

/** Writes on a new order who led to it and, where goods were bought as shared ones, what that is worth. */
export function credit(world: World, order: Order, product: unknown) {
  order.referrer = referrerOf(world, order.user_id)
  const [line] = order.lines
  const shared = world.sharedGoods.find(({ id, goods_id }) => id === num(bought(product).sec_id) && goods_id === line.goods_id)
  if (shared && order.otype === 'GM') Object.assign(order, { otype: 'FX', reward: times(shared.reward, line.num), level: shared.level })
}

/** What was paid for the goods of an order and has not gone back. */
export function keptOf(world: World, { paid, status, z_price, freight, lines }: Order) {
  if (!paid || NOTHING.includes(status)) return 0
  return Math.max(0, sum([z_price, -freight, ...lines.map(line => -paidBack(world, line))]))
}

export const withdrawnBy = ({ withdrawals }: World, person: number) => withdrawals.filter(({ owner }) => owner === `commission ${person}`)

/** The level that somebody distributes at; 0 for who is no distributor. */
export function levelOf(world: World, person: number) {
  const bought = world.orders.filter(order => order.user_id === person && order.otype === 'FX' && keptOf(world, order)).map(({ level = 1 }) => level)
  // whoever has earned something finds it, also without having bought such goods, and what has become of it
  return Math.max(commissionsOf(world, person).length || withdrawnBy(world, person).length ? 1 : 0, ...bought)
}

/** What an order earns whoever referred it; it can be withdrawn once the goods have come and stay. */
export interface Commission { order: Order, money: number, ready: boolean }

export function commissionsOf(world: World, person: number): Commission[] {
  return world.orders.filter(({ referrer, reward, user_id }) => referrer === person && reward && user_id !== person).map((order) => {
    // it is promised for the whole price, and follows what was paid of that
    const worth = worthOf(order.lines)
    const kept = Math.min(worth, keptOf(world, order))
    return {
      order,
      money: kept && Number(cutMoney(decimal(order.reward).times(kept).div(worth).toString())),
      ready: RECEIVED.includes(order.status) && order.lines.every(line => returnState(world, line).r_status !== UNDER_WAY),
    }
  }).filter(({ money }) => money > 0).sort((one, other) => other.order.created.getTime() - one.order.created.getTime())
}

const amount = (commissions: Commission[]) => sum(commissions.map(({ money }) => money))

/** What somebody will earn, has earned so far, and can withdraw of that. */
export function totalsOf(world: World, person: number) {
  const all = commissionsOf(world, person)
  const earned = amount(all.filter(({ ready }) => ready))
  const withdrawn = withdrawnBy(world, person).filter(({ status }) => status !== 2)
  // what came back after it was withdrawn is set against the next commission
  return { expected: amount(all.filter(({ ready }) => !ready)), earned, left: Math.max(0, sum([earned, ...withdrawn.map(({ money }) => -money)])) }
}
