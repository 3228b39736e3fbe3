import { SCOPES } from '../../src/rules/staff'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import type { Branch, Person } from '../world/people'

/** The boss sees every store of the merchant, patrol managers and partners those that they were given, everybody else the own one. */
export function visibleStores({ world, person }: Session): Branch[] {
  const { is_boss, mch_id, mch_store_id, stores } = person
  const given = is_boss === SCOPES.patrol || is_boss === SCOPES.partner ? stores : []
  return world.branches.filter(branch => branch.mch_id === mch_id && (is_boss === SCOPES.boss || (given.length ? given.includes(branch.id) : branch.id === mch_store_id)))
}

/** Who works in the stores that the person may look at; team leaders look at their team. */
export function visibleStaff(session: Session): Person[] {
  const { person, world } = session
  const stores = visibleStores(session).map(({ id }) => id)
  return world.people.filter(one => stores.includes(one.mch_store_id) && (person.is_boss !== SCOPES.leader || one === person || person.team.includes(one.id)))
}

/** Somebody whose figures the person may see: oneself, and the staff in view. */
export function memberOf(session: Session, user_id: unknown): Person {
  return [session.person, ...visibleStaff(session)].find(({ id }) => id === num(user_id)) ?? refuse('员工不存在')
}
