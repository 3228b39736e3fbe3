import type { Nothing } from './envelope'

/** What a save earned: shown by the level-up popup. */
export interface ScoreReward {
  task_score?: number
  /** 1 to 4, like the new one. */
  old_level: number
  new_level: number
  is_up?: boolean | 0 | 1
}

/** What may be shared or done for vitality points. */
export type ShareKey = 'artisan_card' | 'invite_staff' | 'spokesman' | 'store_card' | 'media_catalog' | 'create_store'

export interface RewardsApi {
  /** Somebody shared something; that may earn points. */
  '/api/mch/user/userShareAction': { fields: { type: ShareKey }, data: Nothing }
}
