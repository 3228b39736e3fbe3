import type { Beyond, Id, Nothing } from './envelope'

/** A shift that the merchant has defined, such as "早班". */
export interface ShiftClass { id: Id, name: string }

/** The shift of one day. */
export interface ShiftMark {
  /** Such as "2024-05-01". */
  date: string
  /** Name of the shift. */
  title: string
}

/** An appointment in the grid of a month. */
export interface MonthAppointment {
  startDay: number
  endDay: number
  consumerName: string
  s_time: string
}

interface Month { query_year: number, query_month: number }

export interface ShiftsApi {
  '/api/mch/user/getMonthReservation': { fields: Month & { user_id: Id | '', shop_id: Id | '', date: string }, data: MonthAppointment[] }
  /** Who accepts appointments in a store. */
  '/api/mch/user/getReservEmployeeList': { fields: { is_boss?: number, user_id: Id | '', shop_id: Id | '' }, data: { staff: { user_id: Id, name: string }[] } }
  '/api/mch/user/getStaffClassList': { fields: Nothing, data: ShiftClass[] }
  '/api/mch/user/myMonthClassTime': { fields: Month & { user_id: Id | '' }, data: ShiftMark[] }
  /** These are all shifts of the month. */
  '/api/mch/user/setMyMonthClass': { fields: Beyond<Month> & { class: ShiftMark[], user_id: Id | '', shop_id: Id | '' }, data: Nothing }
}
