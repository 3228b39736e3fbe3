import type { Id } from './envelope'

export interface StaffScoreRow {
  user_id: Id
  user_name: string
  /** Vitality points to reach this month, and those reached. */
  total_score: number
  finish_score: number
  /** Performance, likewise. */
  target_amount: number
  finish_amount: number
  /** Leads the store. */
  max_score?: boolean
  max_amount?: boolean
}

/** How one store stands this month. */
export interface StoreScoreCard {
  id: Id
  name: string
  employee_num: number
  finish_score_num: number
  total_target_amount: number
  total_finish_amount: number
  /** A store without staff may come without it. */
  list?: StaffScoreRow[]
}

export interface DashboardApi {
  '/api/mch/mchStore/getMchScoreChart': { fields: { search: string }, data: StoreScoreCard[] }
}
