import { money, times } from '../../src/rules/money'
import type { Session } from '../session'
import type { World } from '../world'
import type { Goods } from '../world/goods'
import { cheapest } from './catalogue'

/** The membership that somebody has now, with its grade. */
export function membershipOf({ memberships, grades }: World, user_id: number) {
  const membership = memberships.find(one => one.user_id === user_id && one.ends.getTime() > Date.now())
  const grade = membership && grades.find(({ id }) => id === membership.grade_id)
  return grade && { membership, grade }
}

export const gradeNameOf = (world: World, user_id: number) => membershipOf(world, user_id)?.grade.name ?? '普通会员'

/** What part of a price who is asking pays, as a member; 1 for everybody else. */
export const memberRate = (session: Session) => session.visitor ? 1 : membershipOf(session.world, session.person.id)?.grade.rate ?? 1

export const isMember = (session: Session) => memberRate(session) < 1

/** Some goods cost everybody the same. */
const reduced = ({ active }: Pick<Goods, 'active'>, price: number, rate: number) => active === 1 ? Number(money(times(price, rate))) : price

/** What one piece costs who is asking. */
export const priceFor = (session: Session, goods: Pick<Goods, 'active'>, price: number) => reduced(goods, price, memberRate(session))

/** What members pay: who is none reads what the first grade would bring. */
export function memberPrice(session: Session, goods: Pick<Goods, 'active'>, price: number) {
  const rate = memberRate(session)
  return reduced(goods, price, rate < 1 ? rate : session.world.grades[0].rate)
}

/** What the cheapest choice costs everybody, and members: some goods have no other price for them. */
export function listPrices(session: Session, goods: Goods) {
  const { price } = cheapest(goods)
  return { vip_price: money(memberPrice(session, goods, price)), vip_yprice: money(price) }
}
