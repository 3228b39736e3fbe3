import { busy } from '@/common/feedback'
import { useLoad } from '@/common/loads'
import { onShown } from '@/common/onReturn'
import { act } from '@/common/req/action'
import { stored } from '@/common/storage'

/** The merchant's stores, read anew whenever the page shows. */
export function useBranches() {
  const { data, problem, load } = useLoad(() => busy('加载中...', () => act('mch/see_my_store', { shop_id: stored.get('shop_id') })))
  onShown(load)
  return { data, problem, load }
}
