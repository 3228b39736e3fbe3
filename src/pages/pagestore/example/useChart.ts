import type { Id } from '@contract/envelope'
import type { RankingRow } from '@contract/rankings'
import { openPage } from '@/common/routes'
import { useStores } from '@/common/stores'
import { knownUser } from '@/common/userInfo'
import { SCOPES } from '@/rules/staff'

/** A member's own figures. A team leader sees the whole store on its boards, and opens the own team alone. */
export function useChart() {
  const { staffOf, findStaff } = useStores()

  async function tapAvatar({ user_id, user_name, mch_store_id, mch_store_name }: RankingRow) {
    if (!await opens(mch_store_id, user_id)) return
    openPage('/pages/pagestore/storeadmin/chartData', { userId: user_id, name: user_name, shopId: mch_store_id, shopName: mch_store_name })
  }

  async function opens(store: Id, member: Id) {
    const user = await knownUser()
    if (user?.is_boss !== SCOPES.leader || user.id === member) return true
    return (staffOf(store).length > 0 || await findStaff(store)) && staffOf(store).some(({ user_id }) => user_id === member)
  }

  return { tapAvatar }
}
