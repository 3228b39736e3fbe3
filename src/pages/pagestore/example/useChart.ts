import type { RankingRow } from '@contract/rankings'
import { openPage } from '@/common/routes'

/** A member's own figures. */
export function tapAvatar({ user_id, user_name, mch_store_id, mch_store_name }: RankingRow) {
  openPage('/pages/pagestore/storeadmin/chartData', { userId: user_id, name: user_name, shopId: mch_store_id, shopName: mch_store_name })
}
