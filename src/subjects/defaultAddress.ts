import type { Id } from '@contract/envelope'
import { stored } from '@/common/storage'
import { store } from '@/common/store'

/** The shopper's default address as the server has it; the app's state and the device follow together. */
export function rememberDefaultAddress(id: Id | undefined) {
  store.address_id_def = id ?? ''
  if (id === undefined) stored.remove('dvn_address_id_def')
  else stored.set('dvn_address_id_def', id)
}
