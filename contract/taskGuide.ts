import type { Id, Nothing, Once } from './envelope'
import type { AmountRow, AppointmentAmounts } from './tasks'

/** What an appointment has brought. */
export interface Receipt extends Omit<AppointmentAmounts, 'product_arr'> {
  /** There once amounts were entered. */
  item_arr?: AmountRow[]
}

/** What a customer says of an appointment. */
export interface ServiceReview {
  id: Id
  /** 1: other customers see it. */
  is_show: number
  content: string
  img_list: string[]
  /** 0 to 5 hearts for each question. */
  survey_list: { rule_name: string, stars: number }[]
  add_time: string
}

export interface AppointmentInfo {
  /** Date and time, such as "2024-05-01 09:30-10:30". */
  time_str: string
  consumerName: string
  service_arr: AmountRow[]
  amount_arr: Receipt
  comment_info?: ServiceReview
}

/** A recording or a film, and how many seconds it lasts. */
export interface PracticeFile { url: string, duration: number }

export interface TaskGuideApi {
  '/api/mch/noLogin/getAppointmentInfo': { fields: { user_id?: Id, appoint_id?: Id }, data: AppointmentInfo }
  '/api/mch/user/changeAppointAmount': { fields: { appoint_id?: Id } & AppointmentAmounts, data: Nothing }
  '/api/mch/customer/changeAppointmentCommentStatus': { fields: { comment_id: Id, is_show: number }, data: Nothing }
  /** 1 a recording, 2 films. */
  '/api/mch/employee/addTempPractice': Once<{ fields: { type: 1 | 2, file_arr: PracticeFile[], join_id: Id }, data: Nothing }, 'file_arr'>
}
