import type { RewardsApi, ShareKey } from '../../contract/rewards'
import { dayText } from '../../src/rules/dates'
import { refuse, Reply, type Answers } from '../answers'
import { earn } from '../rules/rewards'

const POINTS: Record<ShareKey, number> = {
  artisan_card: 5, invite_staff: 10, spokesman: 5, store_card: 5, media_catalog: 5, create_store: 20,
}

export const rewards: Answers<RewardsApi> = {
  '/api/mch/user/userShareAction': ({ type }, { world, person }) => {
    if (!type || !Object.keys(POINTS).includes(type)) refuse('未知的分享类型')
    const date = dayText(new Date())
    const known = world.shares.some(share => share.user_id === person.id && share.type === type && share.date === date)
    world.shares.push({ user_id: person.id, type, date })
    // the same kind earns once a day
    return new Reply({}, known ? {} : { score_info: earn(world, person, POINTS[type], '分享', '营销分享') })
  },
}
