import type { Id, Nothing, Once } from './envelope'
import type { ScoreReward } from './rewards'
import type { ServiceProduct } from './services'

/** A service of an appointment, and how often it is booked where that was said. */
export interface BookedService extends ServiceProduct { amount?: number }

/** What one technician does in an appointment, and when. */
export interface TechnicianBlock {
  /** -1: it is not stored yet; so is `id` then. */
  service_id: Id
  id: Id
  /** The technician as stored. */
  user_id: Id
  /** The technician as chosen since. */
  service_user_id: Id
  name: string
  /** Times of day on a quarter of an hour, such as "09:30"; empty until they are chosen. */
  s_time: string
  e_time: string
  product_arr: BookedService[]
}

/** A card of the appointment book: one technician's block of an appointment. */
export interface Appointment {
  /** -1: it is not stored yet. */
  appoint_id: Id
  /** The block that this card stands for. */
  service_id: Id
  service_user_id: Id
  consumerName: string
  /** 0: somebody without a record. */
  consumerId: Id
  /** Grade, from 1 to 4. */
  consumerType: number
  mobile: string
  remark: string
  s_time: string
  e_time: string
  /** Length in minutes, a multiple of 15. */
  time_diff: number
  /** Place in the book, in px. */
  x: number
  y: number
  /** 0 and 1 can still be changed; 2 is finished, 3 called off. */
  confirmation: number
  /** 0: no record is to be made of the customer. */
  is_new?: number
  /** All blocks of the appointment. */
  service_arr: TechnicianBlock[]
}

/** A card as it arrives. Where there are several rows for one block, the later ones may leave out what stays as it was. */
export type AppointmentRow = Pick<Appointment, 'appoint_id' | 'service_id' | 'service_user_id'> & Partial<Omit<Appointment, 'service_arr'>> & {
  /** Nobody has been chosen for a block since it was stored. */
  service_arr?: (Omit<TechnicianBlock, 'service_user_id'> & Partial<Pick<TechnicianBlock, 'service_user_id'>>)[]
}

/** A column of the book. */
export interface TechnicianColumn {
  user_id: Id
  name: string
  /** The technician's shift on the day. */
  class: string
}

/** A line of the book, at which a quarter of an hour begins; the last one ends the day. */
export interface TimeRow {
  /** 1: it is labelled with its time. */
  id: number
  title: string
}

interface Day { user_id: Id | '', date: string, shop_id: Id | '' }

/** A card where it was dropped. */
export interface MovedCard extends Omit<Appointment, 'service_arr'> {
  /** A new card has one block, for nobody yet. */
  service_arr: TechnicianBlock[] | { user_id: '', s_time: string, e_time: string }[]
  /** Name of the technician it was dropped on. */
  nowName: string
  product: []
  mch_id: Id | string
  shop_id: Id | ''
  date: string
  /** A new card says more of its day. */
  tipTxt?: string
  color?: string
  username?: string
  year?: string
  month?: string
  day?: string
  startDay?: string
  endDay?: string
  cDate?: string
}

export interface EditedAppointment {
  appoint_id: Id
  consumerName: string
  consumerId: Id | ''
  mobile: string | null
  remark: string
  /** 0: no record is to be made of the customer. */
  is_new: number
  service_arr: TechnicianBlock[]
  service_user_id: Id
  /** Stored blocks that are gone. */
  del_service_ids: Id[] | null
  shop_id: Id | ''
  year: number
  month: string
  startDay: string
  endDay: string
  date: string
  color: string
}

export interface AppointmentsApi {
  '/api/mch/user/getDayCoordinate': { fields: Day, data: { employeeList: TechnicianColumn[], timeList: TimeRow[] } }
  '/api/mch/user/getDayReservation': { fields: Day, data: AppointmentRow[] }
  '/api/mch/user/moveAppointmentCard': Once<{ fields: MovedCard, data: Nothing }, 'service_id'>
  '/api/mch/user/editAppointmentInfo': Once<{ fields: EditedAppointment, data: Nothing, more: { score_info: ScoreReward } }>
  '/api/mch/user/delAppointmentInfo': { fields: { appoint_id: Id }, data: Nothing }
  /** Who holds a mobile number; nobody without a name. */
  '/api/mch/user/checkMchUserMobile': { fields: { mobile: string }, data: { user_name?: string, user_id?: Id } }
  /** What somebody's book is drawn in, such as "#ff0000". */
  '/api/mch/home/getUserColor': { fields: Nothing, data: { background?: string } }
  '/api/mch/home/setUserColor': { fields: { background: string, font_color: string }, data: Nothing }
}
