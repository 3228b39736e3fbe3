import type { Id, Nothing, Once } from './envelope'

/** A day to remember of a customer, or a reminder to care for her. What a type does not ask for is null. */
export interface SpecialDate {
  id: Id
  /** The customer. */
  user_id: Id | undefined
  /** 1 to 10. */
  type: number | null
  type_str: string
  /** Such as "2024-05-01"; the numbers are lunar where `date_type` says so. */
  remind_date: string | null
  /** 0 solar, 1 lunar. */
  date_type: number | null
  /** Where the date stands on the wheels; only these tell a leap month. */
  defaultValue: number[]
  remark: string
  /** Such as "28天". */
  repeat_cycle: string | null
  /** 0 Sunday to 6 Saturday. */
  week: number | null
  /** Such as "9:00". */
  arrive_time: string | null
  /** Days of a treatment, in the order they were marked. */
  remind_dates: string[]
  /** How it repeats. */
  remind_type: string | null
}

/** As it is saved: without an id it is a new one. */
export type SavedDate = Omit<SpecialDate, 'id' | 'type_str' | 'user_id'> & Partial<Pick<SpecialDate, 'id' | 'type_str'>> & { user_id: Id }

export interface SpecialDatesApi {
  '/api/mch/customer/getSpecialDateList': { fields: { user_id: Id }, data: SpecialDate[] }
  '/api/mch/customer/submitSpecialDate': Once<{ fields: SavedDate, data: Nothing }>
  '/api/mch/customer/delSpecialDate': { fields: { id: Id }, data: Nothing }
}
