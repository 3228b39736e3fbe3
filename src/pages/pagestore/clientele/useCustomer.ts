import type { Id } from '@contract/envelope'
import { busy } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { get } from '@/common/req/network'
import { stored } from '@/common/storage'

export const readCustomer = (id: Id, forSave = false) => get('/api/mch/user/detail', { id, bind_mch_id: stored.get('bind_mch_id') }, forSave)

/** A customer's record. Only the first time covers the screen: later it is read anew while something is told. */
export function useCustomer(id: () => number) {
  let known = false
  return useLoad(() => known ? readCustomer(id()) : busy('加载中...', () => readCustomer(id())), () => known = true, true)
}
