import type { Id } from '@contract/envelope'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { ownShop, ownStore } from '@/common/login'
import { onShown } from '@/common/onReturn'
import { act, commit } from '@/common/req/action'
import { stored } from '@/common/storage'
import { loadUserInfo } from '@/common/userInfo'

/** The stores of a merchant, the own one unless another is named; read anew whenever the page shows. */
export function useBranches(shop_id = ownShop) {
  const { data, problem, load } = useLoad(() => busy('加载中...', () => act('mch/see_my_store', { shop_id: shop_id() })))
  onShown(load)
  return { data, problem, load }
}

/** Deletes a store of the own merchant, and says what came of it. */
export async function removeBranch(id: Id) {
  const answer = await busy('', () => commit('mch/del_store', { id, shop_id: ownShop() }))
  if (answer.ok) toast(answer.message)
  else tell(answer)
  // whoever worked there is in another store now
  if (answer.ok && Number(ownStore()) === id) {
    stored.remove('orgId')
    void loadUserInfo()
  }
  return answer.ok
}
