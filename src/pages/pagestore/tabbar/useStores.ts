import { onHide } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { toast } from '@/common/feedback'
import { get } from '@/common/req/network'
import { openPage } from '@/common/routes'
import { useTimers } from '@/common/timers'

export interface StoreChoice { value: number, label: string, name: string }

/** The stores whose tasks can be shown. A boss without any is led to the store administration. */
export function useStores() {
  const { after } = useTimers()
  const options1 = ref<StoreChoice[]>([])
  const shop = ref<StoreChoice>()

  /** Whoever goes on to another tab is not called back from there. */
  let stop: (() => void) | undefined
  onHide(() => stop?.())

  /** Asked again at every return to the page until there is a store. */
  async function myCustomerHomepage(is_boss: number | undefined) {
    if (options1.value.length) return
    const { code, data } = await get('/api/mch/user/myCustomerHomepage', { is_boss })
    if (code !== 0) return
    options1.value = data.mchStore.map(({ id, mch_name, store_name }) => ({ value: id, label: `${mch_name}(${store_name})`, name: store_name }))
    shop.value = options1.value[0]
    if (shop.value) return
    toast('还没有门店，请先添加门店！')
    stop = after(1000, () => openPage('/pages/pagestore/storeadmin/index'))
  }

  return { options1, shop, myCustomerHomepage }
}
