/*
 * Decides whose figures may be opened from a ranking. For a team leader the staff of each store on
 * the board are fetched once, and a row opens only for the leader or somebody found among them.
 * Others may open every row, but nobody before the own user is known.
 */
import type { Id } from '@contract/envelope'
import type { RankingRow } from '@contract/rankings'
import type { StaffUser } from '@contract/staff'
import { shallowRef, watch } from 'vue'
import { useStores } from '@/subjects/stores'
import { openPage } from '@/common/routes'
import { knownUser } from '@/common/userInfo'
import { SCOPES } from '@/rules/staff'

/** A member's own figures. A team leader sees the whole store on its boards, and opens the own team alone. */
export function useChart(rows: () => RankingRow[]) {
  const { staffOf, findStaff } = useStores()
  const me = shallowRef<StaffUser>()
  void knownUser().then(user => me.value = user)

  const leads = () => me.value?.is_boss === SCOPES.leader
  const asked = new Set<Id>()
  // Reads the user as well as the rows, so it also runs when the user arrives after the board.
  watch(() => leads() && rows(), (shown) => {
    for (const { mch_store_id } of shown || []) {
      if (asked.has(mch_store_id)) continue
      asked.add(mch_store_id)
      // A store whose staff did not come is forgotten again, and the next change of the rows asks
      // for it anew.
      void findStaff(mch_store_id).then(found => found || asked.delete(mch_store_id))
    }
  })

  const opens = ({ user_id, mch_store_id }: RankingRow) => !!me.value && (!leads() || user_id === me.value.id || staffOf(mch_store_id).some(one => one.user_id === user_id))

  function tapAvatar(row: RankingRow) {
    const { user_id, user_name, mch_store_id, mch_store_name } = row
    if (opens(row)) openPage('/pages/pagestore/storeadmin/chartData', { userId: user_id, name: user_name, shopId: mch_store_id, shopName: mch_store_name })
  }

  return { opens, tapAvatar }
}
