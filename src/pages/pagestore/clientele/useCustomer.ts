import { busy } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { get } from '@/common/req/network'
import { stored } from '@/common/storage'

/** A customer's record. Only the first time covers the screen: later it is read anew while something is told. */
export function useCustomer(id: () => number) {
  let known = false
  const ask = () => get('/api/mch/user/detail', { id: id(), bind_mch_id: stored.get('bind_mch_id') })
  return useLoad(() => known ? ask() : busy('加载中...', ask), () => known = true)
}
