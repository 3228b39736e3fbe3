import type { Codeless, Id, Nothing, Once } from './envelope'

/** What is practised every day, and until when. */
export interface PracticePlan {
  /** "1" a course, "2" a guide. */
  type: string
  name: string
  /** The course or the guide. */
  join_id: Id | ''
  /** Always 1: every day. */
  cycle: number
  /** So often a day. */
  target_num: string
  /** First and last day, such as "2024-05-01"; without a last one it never ends. */
  s_date: string
  e_date: string | null
}

/** A plan for several people at once. */
export interface BatchPlan extends PracticePlan {
  /** Null for a new one. */
  plan_key: Id | null
  user_ids: Id[]
  remind_boss: boolean
  remind_manager: boolean
}

/** One of the member's own plans, with what was done today. */
export interface PracticePlanRow {
  id: Id
  plan_id: Id
  name: string
  type: number
  join_id: Id
  finish_num: number
  target_num: number
  /** First and last day; without a last one it never ends. */
  s_date: string | undefined
  e_date: string | undefined
  /** Why nothing can be practised; empty while all is well. */
  paused: string | undefined
}

/** All that was practised for a plan. */
export interface PracticeSummary {
  /** In minutes. */
  total_duration?: number
  finish_num?: number
  /** Past days below the target. */
  unfinish_target_num?: number
}

/** A day of a plan. */
export interface PracticeMark {
  date: string
  is_practice: boolean
}

/** What a member has done for a plan this month. */
export interface PlanMemberStat {
  user_name: string
  plan_finish_num: number
  plan_target_num: number
  /** In minutes. */
  duration: number
}

export interface PlanOverviewRow {
  plan_key: Id
  name: string
  type: number
  join_id: Id
  join_name: string
  target_num: number
  s_date: string
  /** Empty without an end. */
  e_date: string
  remind_boss: boolean
  remind_manager: boolean
  /** Why nothing can be practised; empty while all is well. */
  paused: string | undefined
  user_arr: { user_id: Id, user_name: string }[]
  static_date: PlanMemberStat[]
}

/** A plan in the month of a member. */
export interface PracticeStat {
  id: Id
  user_id: Id
  name: string
  minute: number
  second: number
  finish_num: number
  stop_num: number
}

export interface TrainingApi {
  '/api/mch/employee/addEmployeePracticePlan': Once<{ fields: PracticePlan, data: Nothing }>
  '/api/mch/employee/getEmployeePracticePlanList': { fields: Nothing, data: PracticePlanRow[] }
  '/api/mch/employee/delEmployeePracticePlan': { fields: { plan_id: Id }, data: Nothing }
  /** Without `user_id` of the signed-in member. */
  '/api/mch/employee/getEmployeePracticeSummary': { fields: { plan_id: Id, user_id?: Id }, data: PracticeSummary }
  '/api/mch/employee/getEmployeePracticePlanCalender': { fields: { month: string, plan_id: Id, user_id?: Id }, data: PracticeMark[] }
  /** `type` 1 is this month, 2 the last one. */
  '/api/mch/employee/getEmployeePracticeStatic': Codeless<{ fields: { type: number, user_id: Id }, data: PracticeStat[] }>

  '/api/mch/mchStore/addBatchPracticePlan': Once<{ fields: BatchPlan, data: Nothing }>
  '/api/mch/mchStore/editBatchPracticePlan': { fields: BatchPlan, data: Nothing }
  '/api/mch/mchStore/delBatchPracticePlan': { fields: { plan_key: Id }, data: Nothing }
  '/api/mch/mchStore/getMonthPerformancePlanStatic': { fields: { mch_store_id: Id | '' | null }, data: PlanOverviewRow[] }
}
