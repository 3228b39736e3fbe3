import { SCOPES } from '../../src/rules/staff'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import type { Branch, Person } from '../world/people'

/** Where the person sees what others do: the boss in every store of the merchant, patrol managers and partners in those that they were given, everybody else in the own one. */
export function ledStores({ world, person }: Session): Branch[] {
  const { is_boss, mch_id, mch_store_id, stores } = person
  const given = is_boss === SCOPES.patrol || is_boss === SCOPES.partner ? stores : []
  return world.branches.filter(branch => branch.mch_id === mch_id && (is_boss === SCOPES.boss || (given.length ? given.includes(branch.id) : branch.id === mch_store_id)))
}

/** Stores that the person may look at: first the own one, where the own work lies, then those of others. */
export function visibleStores(session: Session): Branch[] {
  const { world, person } = session
  const own = world.branches.filter(({ id }) => id === person.mch_store_id)
  return [...own, ...ledStores(session).filter(branch => !own.includes(branch))]
}

/** The person, as one of a store, and who works where the person sees what others do; team leaders look at their team. */
export function visibleStaff(session: Session): Person[] {
  const { person, world } = session
  const stores = ledStores(session).map(({ id }) => id)
  return world.people.filter(one => one === person && !!one.mch_store_id || stores.includes(one.mch_store_id) && (person.is_boss !== SCOPES.leader || person.team.includes(one.id)))
}

/** Somebody whose figures the person may see: oneself, the staff in view, and the colleagues of the own store, whom only team leaders see on its boards alone. */
export function memberOf(session: Session, user_id: unknown): Person {
  const { person, world } = session
  const colleagues = person.is_boss === SCOPES.leader || !person.mch_store_id ? [] : world.people.filter(({ mch_store_id }) => mch_store_id === person.mch_store_id)
  return [person, ...visibleStaff(session), ...colleagues].find(({ id }) => id === num(user_id)) ?? refuse('员工不存在')
}
