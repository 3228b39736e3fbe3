import { addDays, dayText } from '../../src/rules/dates'
import type { Person } from './people'

/** Something that people practise every day. */
export interface TrainingPlan {
  id: number
  mch_id: number
  /** 1 a course, 2 a guide. */
  type: number
  join_id: number
  name: string
  /** So often a day. */
  target_num: number
  s_date: string
  /** Empty without an end. */
  e_date: string
  user_ids: number[]
  /** Made for others. */
  batch: boolean
  remind_boss: boolean
  remind_manager: boolean
}

export interface Training {
  trainingPlans: TrainingPlan[]
}

/** The guides that the staff have practised. */
export const PRACTISED = [{ join_id: 40_003, name: '迎宾与咨询' }, { join_id: 40_004, name: '送客与下次预约' }]

export function seedTraining(people: Person[], now: Date): Training {
  const user_ids = people.filter(({ mch_id, mch_store_id }) => mch_id === 1 && mch_store_id).map(({ id }) => id)
  return {
    trainingPlans: PRACTISED.map((guide, at) => ({
      ...guide, id: 101 + at, mch_id: 1, type: 2, target_num: 1, s_date: dayText(addDays(now, -10)), e_date: at ? dayText(addDays(now, 20)) : '',
      user_ids, batch: true, remind_boss: false, remind_manager: false,
    })),
  }
}
