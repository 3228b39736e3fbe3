import { dayText } from '../../src/rules/dates'
import type { Session } from '../session'
import type { World } from '../world'

const isToday = (at: Date) => dayText(at) === dayText(new Date())

/** Writes down what somebody does in a shop: the same once a day, at its last time. Who has no login stays unknown, and the boss only looks after it. */
export function visited(session: Session, mch_id: number, event: string) {
  if (session.visitor) return
  const { world, person: { id: user_id, is_boss, mch_id: own } } = session
  if (is_boss === 1 && own === mch_id) return
  const same = (one: World['shopVisits'][number]) => one.user_id === user_id && one.mch_id === mch_id && one.event === event && isToday(one.at)
  world.shopVisits = [...world.shopVisits.filter(one => !same(one)), { user_id, mch_id, event, at: new Date() }]
}

/** How many people have been in a shop today. */
export const visitorsToday = ({ shopVisits }: World, shop: number) =>
  new Set(shopVisits.filter(({ mch_id, at }) => mch_id === shop && isToday(at)).map(({ user_id }) => user_id)).size
