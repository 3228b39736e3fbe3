import type { CustomerRecord } from '@contract/customerRecord'
import type { Id } from '@contract/envelope'
import { busy } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { get } from '@/common/req/network'
import { stored } from '@/common/storage'
import { recordIn } from '@/common/touched'

/** A customer's record with the id that it was asked for by. */
export type Customer = CustomerRecord & { id: Id }

export async function readCustomer(id: Id, forSave = false) {
  const answer = await get('/api/mch/user/detail', { id, bind_mch_id: stored.get('bind_mch_id') }, forSave)
  return recordIn<CustomerRecord, Customer>(answer, record => ({ ...record, id }))
}

/** A customer's record. Only the first time covers the screen: later it is read anew while something is told. */
export function useCustomer(id: () => number) {
  let known = false
  return useLoad(() => known ? readCustomer(id()) : busy('加载中...', () => readCustomer(id())), () => known = true, true)
}
