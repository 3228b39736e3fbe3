import type { Id, Nothing, Once } from './envelope'
import type { ScoreReward } from './rewards'

/** Work that a manager hands out to some of the staff. */
export interface CustomTask {
  task_title: string
  /** HTML. */
  remarks: string
  /** First and last day, such as "2024-05-01". */
  s_date: string
  e_date: string
  /** Vitality points that it earns. */
  score: number
}

export interface CustomTaskInfo extends CustomTask {
  user_arr: { user_name: string }[]
  /** 1: whoever asks can report on it. */
  submit?: number
}

export interface CustomTaskReport {
  user_name: string
  create_time: string
  content: string
  /** Addresses of pictures and films. */
  file_path: string[]
}

export interface CustomTasksApi {
  /** An extra, `gone`: those of them who have left, or whom the manager does not lead any more; the others have it. */
  '/api/mch/user/assignEmployeeCustomTask': Once<{ fields: CustomTask & { user_ids: Id[] }, data: { gone?: Id[] } | undefined }>
  '/api/mch/user/getCustomTaskData': { fields: { id: Id }, data: { task_info: CustomTaskInfo, report_list: CustomTaskReport[] } }
  '/api/mch/user/reportCustomTask': Once<{
    fields: { user_task_id: Id, content: string, file_path: string[] }
    data: Nothing
    more: { score_info?: ScoreReward }
  }>
}
