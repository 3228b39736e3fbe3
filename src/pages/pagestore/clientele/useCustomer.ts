import type { CustomerRecord } from '@contract/customerRecord'
import { busy } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { get } from '@/common/req/network'
import { stored } from '@/common/storage'

/** The server leaves out lists that are empty. */
function whole(record: CustomerRecord): CustomerRecord {
  const { stage, beautician, consultant, orderLists } = record
  return { ...record, stage: stage ?? [], beautician: beautician ?? [], consultant: consultant ?? [], orderLists: orderLists ?? [] }
}

/** A customer's record. Only the first time covers the screen: later it is read anew while something is told. */
export function useCustomer(id: () => number) {
  let known = false

  async function ask() {
    const answer = await get('/api/mch/user/detail', { id: id(), bind_mch_id: stored.get('bind_mch_id') })
    return answer.ok ? { ...answer, data: whole(answer.data) } : answer
  }

  return useLoad(() => known ? ask() : busy('加载中...', ask), () => known = true)
}
