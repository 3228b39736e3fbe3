import { onShow } from '@dcloudio/uni-app'
import { busy } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { act } from '@/common/req/action'
import { afterSaves } from '@/common/req/saves'
import { stored } from '@/common/storage'

/** The merchant's stores, read anew whenever the page shows. */
export function useBranches() {
  const { data, problem, load } = useLoad(() => busy('加载中...', () => act('mch/see_my_store', { shop_id: stored.get('shop_id') })))
  onShow(() => void afterSaves(load))
  return { data, problem, load }
}
