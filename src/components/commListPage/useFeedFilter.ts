import type { ServiceProduct } from '@contract/services'
import type { StaffMember } from '@contract/stores'
import { ref } from 'vue'
import { tell, toast } from '@/common/feedback'
import { usePagedList } from '@/common/lists'
import { get, post } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'
import { useTimers } from '@/common/timers'

const ALL: ServiceProduct = { product_id: 0, product_name: '全部' }

/** What the feed can be narrowed to: one service, and one member of staff. */
export function useFeedFilter() {
  const { after } = useTimers()
  const user = stored.get('userinfo') || undefined
  const serviceList = ref<ServiceProduct[]>([])
  const options1 = ref<{ value: number, label: string }[]>([])
  const store = ref(user?.mch_store_id ?? 0)

  const staff = usePagedList<StaffMember>(async (page) => {
    const answer = await get('/api/mchEmployee/getList', { page, limit: 20, mch_store_id: store.value })
    if (answer.code === 0) return { rows: answer.data.list, count: answer.data.count }
    tell(answer)
    return undefined
  }, { size: 20, id: ({ id }) => id })

  async function getServices() {
    const answer = await post('/api/mch/user/getServiceProductList', { mch_id: stored.get('mch_id') })
    if (answer.code === 0) serviceList.value = [ALL, ...answer.data.data]
  }

  async function getStores() {
    const answer = await get('/api/mch/user/myCustomerHomepage', { is_boss: user?.is_boss })
    if (answer.code !== 0) return tell(answer)
    options1.value = answer.data.mchStore.map(({ id, mch_name, store_name }) => ({ value: id, label: `${mch_name}(${store_name})` }))
    if (options1.value.length) return
    toast('还没有门店，请先添加门店！')
    after(1000, () => openPage('/pages/pagestore/storeadmin/index'))
  }

  /** Loaded when the filter is opened for the first time. */
  async function load() {
    if (!serviceList.value.length) await Promise.all([getServices(), user?.is_boss ? getStores() : undefined])
  }

  function openStore(value: number) {
    store.value = value
    void staff.reload()
  }

  return { serviceList, options1, store, staff, load, openStore }
}
