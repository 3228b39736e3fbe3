import type { Change, Id, Nothing, Once } from './envelope'

export interface ShippingAddress {
  id: Id
  /** The same id, under the name that requests and routes use. */
  addr_id: Id
  name: string
  tel: string
  address_xq: string
  is_default: number
}

export interface AddressFields {
  user_name: string
  mobile: string
  /** Province, city and county joined by "-". */
  place: string
  is_default: number
  /** Street and house. */
  address: string
}

export interface AddressesActions {
  'address/index': { fields: Nothing, data: { adds?: ShippingAddress[] } }
  'address/set_default': Change<{ fields: { addr_id: Id }, data: Nothing }>
  'address/del_adds': Change<{ fields: { addr_id: Id }, data: Nothing }>
  'address/up_addsindex': {
    fields: { addr_id: Id }
    data: { address: { name: string, tel: string, address: string, is_default: number }, province: string, city_id: string, county: string }
  }
  'address/up_adds': Change<{ fields: AddressFields & { addr_id: Id }, data: Nothing }>
  /** The new id comes beside `data`, as `address_id`. */
  'address/SaveAddress': Once<Change<{ fields: AddressFields, data: Nothing, more: { address_id: Id } }>>
}
