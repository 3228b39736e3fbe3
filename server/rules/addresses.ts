import type { ShippingAddress } from '../../contract/addresses'
import { num } from '../answers'
import type { Session } from '../session'
import type { Address } from '../world/orders'

export function own({ world, person }: Session) {
  return world.addresses.filter(({ user_id }) => user_id === person.id)
}

const addressText = ({ province, city, county, address }: Address) => province + city + county + address
export const shippingAddress = (address: Address): ShippingAddress => ({
  id: address.id, addr_id: address.id, name: address.name, tel: address.tel, address_xq: addressText(address), is_default: address.is_default,
})

export const addressBook = (session: Session) => own(session).map(shippingAddress)
/** Where an order goes: to the address that was chosen, or else to the default one. */
export function chosenAddress(session: Session, address_id: unknown): Address | undefined {
  const addresses = own(session)
  return addresses.find(({ id }) => id === num(address_id)) ?? addresses.find(({ is_default }) => is_default) ?? addresses[0]
}
