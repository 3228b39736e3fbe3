import type { RewardsApi, ShareKey } from '../../contract/rewards'
import { refuse, Reply, type Answers } from '../answers'
import { branchesOf } from '../rules/branches'
import { daily, earn } from '../rules/rewards'
import type { Session } from '../session'

const POINTS: Record<ShareKey, number> = {
  artisan_card: 5, invite_staff: 10, spokesman: 5, store_card: 5, media_catalog: 5, create_store: 20,
}

/** One more store earns points; another one in place of a store that was closed does not. */
function openingReward({ world, person }: Session) {
  const stores = branchesOf(world, person.mch_id)
  if (!stores.some(({ opened_by }) => opened_by === person.id)) return {}
  return earn(world, person, { title: '新开门店', group: '团队协作', number: POINTS.create_store, deeds: [`stores ${person.mch_id} ${stores.length}`] })
}

export const rewards: Answers<RewardsApi> = {
  '/api/mch/user/userShareAction': ({ type }, session) => {
    if (!type || !Object.keys(POINTS).includes(type)) return refuse('未知的分享类型')
    if (type === 'create_store') return new Reply({}, openingReward(session))
    const { world, person } = session
    return new Reply({}, earn(world, person, { title: '分享', group: '营销分享', number: POINTS[type], deeds: daily(person, type) }))
  },
}
