import { addDays, dayText } from '../../src/rules/dates'
import type { Person } from './people'

/** What a plan asks for. */
export interface TrainingTerms {
  /** So often a day. */
  target_num: number
  s_date: string
  /** Empty without an end. */
  e_date: string
}

/** Something that people practise every day. */
export interface TrainingPlan extends TrainingTerms {
  id: number
  mch_id: number
  /** 1 a course, 2 a guide. */
  type: number
  join_id: number
  name: string
  user_ids: number[]
  /** The day on which somebody got it; those who are not named had it from its first day. */
  since: Record<number, string>
  /** What it asked for on the days before it was changed, oldest first. */
  former: (TrainingTerms & { before: string })[]
  /** Days on which somebody could not practise, from the first one until it was possible again. */
  pauses?: { user_id: number, from: string, until?: string }[]
  /** The plans that it was part of until it was changed for its people alone. */
  split?: number[]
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
      user_ids, since: {}, former: [], batch: true, remind_boss: false, remind_manager: false,
    })),
  }
}
