/*
 * Shows which customers a member of staff looks after and changes that. Each customer holds two
 * lists of staff ids, `consultant` and `beautician`, and `roleOf` picks the one a call is about.
 * The first call lists the customers whose list has the member, the second those who could be
 * added, and the third adds or removes the member. All three go through `memberOf` first, which
 * refuses staff outside the visible stores.
 */
import type { AllocationApi } from '../../contract/allocation'
import { num, pageOf, refuse, type Answers } from '../answers'
import { chosenCustomers } from '../rules/customerFilter'
import { customerOf } from '../rules/customers'
import { visibleStaff } from '../rules/visibleStores'
import type { Session } from '../session'
import type { Customer } from '../world/customers'

/**
 * Anything but 1 means beautician, a missing code too.
 */
const roleOf = (code: unknown) => num(code) === 1 ? 'consultant' : 'beautician'

/** Somebody of the stores that the person may look at. */
function memberOf(session: Session, user_id: unknown) {
  return visibleStaff(session).find(({ id }) => id === num(user_id)) ?? refuse('员工不存在')
}

const shown = ({ id, user_name, mobile }: Customer) => ({ id, user_name, mobile })

export const allocation: Answers<AllocationApi> = {
  '/api/mch/customer/getUserCustomerList': ({ page, limit, user_id, type }, session) => {
    const member = memberOf(session, user_id)
    const own = chosenCustomers(session, '').filter(customer => customer[roleOf(type)].includes(member.id))
    return { customer_list: pageOf(own, page, limit, 15).map(shown) }
  },

  '/api/mch/customer/getMchStoreCustomerPool': ({ page, limit, search, user_id, type }, session) => {
    const member = memberOf(session, user_id)
    const words = String(search ?? '').trim()
    const pool = chosenCustomers(session, member.mch_store_id).filter(customer =>
      !customer[roleOf(type)].includes(member.id) && (customer.user_name.includes(words) || customer.mobile.includes(words)))
    // The total counts all matches, not just those on this page.
    return { data: pageOf(pool, page, limit).map(shown), total: pool.length }
  },

  '/api/mch/customer/changeUserCustomer': ({ type, customer_id, user_id, staff_type }, session) => {
    const member = memberOf(session, user_id)
    const customer = customerOf(session, customer_id)
    // The role comes from `staff_type` here; `type` says whether to add (1) or to remove.
    const role = roleOf(staff_type)
    // Taking the member out first serves both ways and prevents duplicates. With [4, 7] and member
    // 4, adding gives [7, 4] and removing gives [7].
    const others = customer[role].filter(id => id !== member.id)
    // Checked for adding alone, so a member of another store can still be taken off a customer.
    if (num(type) === 1 && customer.store_id !== member.mch_store_id) refuse('该员工不在客户的门店')
    customer[role] = num(type) === 1 ? [...others, member.id] : others
    return {}
  },
}
