/*
 * Keeps the delivery addresses of a person. Handlers that take an id find the address through
 * `one`, which searches what `own` gives and refuses any other id. What is typed passes through
 * `read`, for new and for changed addresses alike, before anything is stored. The default mark is
 * moved by `makeDefault` alone.
 */
import type { AddressesActions, AddressFields } from '../../contract/addresses'
import { num, refuse, Reply, type Answers, type Sent } from '../answers'
import { keep, once } from '../once'
import { addressBook, own } from '../rules/addresses'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Address } from '../world/orders'

function one(session: Session, addr_id: unknown) {
  return own(session).find(({ id }) => id === num(addr_id)) ?? refuse('地址不存在')
}

/** There is one default at the most. */
function makeDefault(session: Session, address: Address) {
  // Compares objects, not ids, so `address` must be the stored object itself; a copy would leave
  // no default at all.
  for (const other of own(session)) other.is_default = other === address ? 1 : 0
}

function read({ user_name, mobile, place, address }: Sent<AddressFields>) {
  // some cities have no counties
  const [province, city, county = ''] = String(place ?? '').split('-')
  // The county is left out here because it may be empty. "A-B" gives province A, city B and county
  // "", and passes; "A" alone lacks a city and is refused.
  const needed = { name: String(user_name ?? '').trim(), tel: String(mobile ?? ''), province, city, address: String(address ?? '').trim() }
  if (!Object.values(needed).every(Boolean)) refuse('请填写完整信息')
  if (!/^1\d{10}$/.test(needed.tel)) refuse('手机号格式不正确')
  return { ...needed, county }
}

export const addresses: Answers<AddressesActions> = {
  'address/index': (_, session) => ({ adds: addressBook(session) }),

  'address/set_default': ({ addr_id }, session) => {
    makeDefault(session, one(session, addr_id))
    return {}
  },

  'address/del_adds': ({ addr_id }, session) => {
    const gone = one(session, addr_id)
    // If the default is deleted, no other address takes its place here.
    session.world.addresses = session.world.addresses.filter(address => address !== gone)
    return {}
  },

  'address/up_addsindex': ({ addr_id }, session) => {
    const { name, tel, address, is_default, province, city, county } = one(session, addr_id)
    return { address: { name, tel, address, is_default }, province, city_id: city, county }
  },

  'address/up_adds': ({ addr_id, is_default, ...fields }, session) => {
    const address = one(session, addr_id)
    // `read` returns neither id nor owner nor default mark, so these stay as they were. Sending
    // `is_default` 0 does not take the mark away.
    Object.assign(address, read(fields))
    if (num(is_default)) makeDefault(session, address)
    return {}
  },

  'address/SaveAddress': once(({ is_default, ...fields }, session) => {
    const { world, person } = session
    const address = keep(session, world.addresses, read(fields), () => ({ id: nextId(world.addresses), user_id: person.id, is_default: 0 }))
    // The new address is already counted here, so a length of 1 means that it is the first, which
    // becomes the default even unasked.
    if (num(is_default) || own(session).length === 1) makeDefault(session, address)
    return new Reply({}, { address_id: address.id })
  }),
}
