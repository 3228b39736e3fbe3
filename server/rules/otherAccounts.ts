import type { Session } from '../session'
import type { Person } from '../world/people'
import { bargainingOf } from './bargains'
import { personOf } from './logins'

/** What goes over to another account of the same person. Money stays where its password is. */
export function belongings({ world, person }: Session, { id }: Person) {
  const inAuctions = world.auctions.flatMap(({ deposits, bids }) => [...deposits, ...bids])
  // of two bargains for the same goods the own one goes on
  const bargains = world.bargainings.filter(({ bargain_id }) => !bargainingOf(world, person.id, bargain_id))
  return [...world.orders, ...world.addresses, ...world.received, ...inAuctions, ...bargains].filter(({ user_id }) => user_id === id)
}

/** The account with this number, while it has something to take over. */
export function otherAccount(session: Session, mobile: unknown) {
  const other = personOf(session, mobile)
  return other && other !== session.person && belongings(session, other).length ? other : undefined
}
