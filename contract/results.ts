import type { Code, Id } from './envelope'
import type { RankingChoice } from './rankings'

/** What a member has done in a period, day by day and in figures. */
export interface ScoreChart {
  time_list: string[]
  /** Finished tasks of each day. */
  chart_list: number[]
  score_data: { title: string, log: { name: string, num: number }[] }[]
}

/** How a member stands in a month or a year. */
export interface StaffTargetStat {
  user_id: Id
  user_name: string
  /** The figures stand there as they come: a number 0 leaves its place empty, and a text does not. */
  target_amount: Code
  /** With its sign, such as "35%". */
  finish_ratio: Code
  customer_num: Code
  arrived_customer_num: Code
  task_num: Code
  finish_task_num: Code
  /** In minutes. */
  practice_duration: Code
}

export interface ResultsApi {
  '/api/mch/employee/getScoreChart': { fields: { user_id: Id, date_type: RankingChoice['date_type'] }, data: ScoreChart }
  /** An empty month stands for the whole year. */
  '/api/mch/mchStore/getEmployeePerformanceStatic': { fields: { year: number, month: string, mch_store_id: Id }, data: StaffTargetStat[] }
}
