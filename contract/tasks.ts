import type { Code, Id, Listing, Nothing, Once } from './envelope'
import type { ScoreReward } from './rewards'
import type { ServiceProduct } from './services'

export interface StaffTask {
  id: Id
  task_title: string
  /** Vitality points that it earns. */
  score: number
  /** 1 open, 2 done. */
  status: Code
  task_key: string
  /** A task that does not say so may still be one's own. */
  my_task?: boolean
  is_summary?: boolean
  /** The tasks of a group; any other task has none. */
  sub_list?: StaffTask[]
  /** Whose it is, where it is not one's own. */
  employee_name?: string
  /** The customer it is about; 0: none, and the task opens nothing. Tasks that a manager hands out have no such field. */
  task_user_id?: Id
  url?: string
  product_arr?: ServiceProduct[]
  order_id?: Id
  user_id?: Id
  template_id?: Id
  name?: string
  log_types?: string
  task_key_type?: string
}

export interface TaskBlock {
  list: StaffTask[]
  finish_num: number
  total: number
}

/** A service of a finished appointment, and what of it was used up. */
export interface AmountRow extends Partial<ServiceProduct> {
  amount: number | string
}

/** What a member of staff enters to finish an appointment. */
export interface AppointmentAmounts {
  /** Paid by the customer. */
  amount: number | string
  /** The member's own part. */
  performance: number | string
  product_num: number | string
  labor_costs: number | string
  nursing_costs: number | string
  product_arr: AmountRow[]
}

export interface TasksApi {
  '/api/mch/home/getHomeTask': Listing<{
    fields: { status?: string, date?: string, mch_store_id?: Id }
    data: TaskBlock
    more: { other_data: { list: StaffTask[] } }
  }>
  /** An appointment that is somebody else's since, or on another day, is a task again. */
  '/api/mch/user/hideUserTask': { fields: { id: Id }, data: Nothing }
  '/api/mch/user/finishAppointUserTask': Once<{ fields: { id: Id } & AppointmentAmounts, data: Nothing, more: { score_info: ScoreReward } }, 'id'>
}
