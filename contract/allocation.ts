import type { Id, Nothing } from './envelope'

/** 1 consultant, 2 technician. */
export type StaffRole = 1 | 2

/** A customer who is, or can be, looked after by a member of staff. */
export interface AllocatedCustomer { id: Id, user_name: string, mobile: string }

/** Whom customers are given to. */
interface Receiver { user_id: Id, mch_id: Id, mch_store_id: Id }

export interface AllocationApi {
  '/api/mch/customer/getUserCustomerList': {
    fields: { page: number, limit: number, user_id: Id, type: StaffRole }
    data: { customer_list: AllocatedCustomer[] }
  }
  /** The store's customers whom this member does not look after in this role. */
  '/api/mch/customer/getMchStoreCustomerPool': {
    fields: Receiver & { page: number, limit: number, search: string, type: StaffRole }
    data: { data: AllocatedCustomer[], total?: number }
  }
  /** `type` 1 gives the customer to the member, 2 takes her away. */
  '/api/mch/customer/changeUserCustomer': { fields: Receiver & { type: 1 | 2, customer_id: Id, staff_type: StaffRole }, data: Nothing }
}
