import { num, refuse } from './answers'
import type { Session } from './session'
import { visibleStores } from './subjects/stores'

/** A customer of the stores that the person may look at; asking for another one ends the call. */
export function customerOf(session: Session, id: unknown) {
  const stores = visibleStores(session).map(store => store.id)
  return session.world.customers.find(customer => customer.id === num(id) && stores.includes(customer.store_id)) ?? refuse('客户不存在')
}
