/*
 * Gives points for sharing and for opening stores. Known share types earn through deeds tied to
 * the person's day, while a new store goes through openingReward.
 */
import type { RewardsApi, ShareKey } from '../../contract/rewards'
import { refuse, Reply, type Answers } from '../answers'
import { branchesOf } from '../rules/branches'
import { daily, earn } from '../rules/rewards'
import type { Session } from '../session'

const SHARES: ShareKey[] = ['artisan_card', 'invite_staff', 'spokesman', 'store_card', 'media_catalog', 'create_store']

/** One more store earns points; another one in place of a store that was closed does not. */
function openingReward({ world, person }: Session) {
  // The deed carries the number of stores: going from 3 to 4 gives a deed ending in 4, and closing
  // one and opening another gives the same deed again.
  const stores = branchesOf(world, person.mch_id)
  if (!stores.some(({ opened_by }) => opened_by === person.id)) return {}
  return earn(world, person, 'create_store', { deeds: [`stores ${person.mch_id} ${stores.length}`] })
}

export const rewards: Answers<RewardsApi> = {
  '/api/mch/user/userShareAction': ({ type }, session) => {
    if (!type || !SHARES.includes(type)) return refuse('未知的分享类型')
    if (type === 'create_store') return new Reply({}, openingReward(session))
    const { world, person } = session
    return new Reply({}, earn(world, person, type, { deeds: daily(person, type) }))
  },
}
