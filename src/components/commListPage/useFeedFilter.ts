import type { ServiceProduct } from '@contract/services'
import type { StaffMember } from '@contract/stores'
import { ref } from 'vue'
import { toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { usePagedList } from '@/common/lists'
import { get, post } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { stored } from '@/common/storage'
import { useTimers } from '@/common/timers'
import { knownUser } from '@/common/userInfo'

const ALL: ServiceProduct = { product_id: 0, product_name: '全部' }

/** What the feed can be narrowed to: one service, and one member of staff. */
export function useFeedFilter() {
  const { after } = useTimers()
  const serviceList = ref<ServiceProduct[]>([])
  /** Staff without a part in leading see no stores. */
  const options1 = ref<{ value: number, label: string }[]>()
  /** The store whose staff are shown; 0 while all are closed. */
  const store = ref(0)

  const staff = usePagedList<StaffMember>(async (page) => {
    const answer = await get('/api/mchEmployee/getList', { page, limit: 20, mch_store_id: store.value })
    return answer.ok ? { rows: answer.data.list, count: answer.data.count } : answer
  }, { size: 20, id: ({ id }) => id })

  async function getServices() {
    const answer = await post('/api/mch/user/getServiceProductList', { mch_id: stored.get('mch_id') })
    if (answer.code === 0) serviceList.value = [ALL, ...answer.data.data]
  }

  async function getStores() {
    const user = await knownUser()
    if (!user) return
    if (!user.is_boss) {
      options1.value = []
      return
    }
    const answer = await get('/api/mch/user/myCustomerHomepage', { is_boss: user.is_boss })
    if (answer.code !== 0) return tell(answer)
    options1.value = answer.data.mchStore.map(({ id, mch_name, store_name }) => ({ value: id, label: `${mch_name}(${store_name})` }))
    if (options1.value.length) return
    toast('还没有门店，请先添加门店！')
    after(1000, () => openPage('/pages/pagestore/storeadmin/index'))
  }

  /** What did not arrive is asked for again the next time the filter opens. */
  function load() {
    if (!serviceList.value.length) void getServices()
    if (!options1.value?.length) void getStores()
  }

  function toggle(value: number) {
    store.value = store.value === value ? 0 : value
    if (store.value) void staff.reload()
  }

  return { serviceList, options1, store, staff, load, toggle }
}
