import type { ServiceProduct } from '@contract/services'
import { ref } from 'vue'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { post, save } from '@/common/req/network'
import { stored } from '@/common/storage'

/** The services of the merchant's stores, and a way to add one. */
export function useServices() {
  /** Those that were read, and those that were made here meanwhile. */
  const serviceList = ref<ServiceProduct[]>([])
  const record = useLoad(() => post('/api/mch/user/getServiceProductList', { mch_id: stored.get('mch_id') }), ({ data }) => void (serviceList.value = data), true)

  /** Completes with whether there is a new service now; `added` is said then. */
  async function addService(product_name: string, added = '添加成功') {
    const answer = await busy('提交中...', () => save('/api/mch/user/addServiceProductTag', { mch_id: stored.get('mch_id'), product_name }))
    if (answer.ok) {
      serviceList.value = [...serviceList.value, answer.data]
      toast(added)
    }
    else {
      tell(answer)
    }
    return answer.ok
  }

  return { ...record, serviceList, addService }
}
