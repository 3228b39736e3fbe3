import { addDays, dayText } from '../../src/rules/dates'
import type { Person } from './people'

/** What a member of staff works on a day. */
export interface Shift {
  mch_id: number
  user_id: number
  /** Such as "2024-05-01". */
  date: string
  /** Name of one of the merchant's shifts. */
  title: string
}

export interface Shifts {
  shiftClasses: { id: number, mch_id: number, name: string }[]
  shifts: Shift[]
}

const NAMES = ['早班', '晚班', '全天', '休息']

/** The staff's shifts from last week to the end of the next one. */
export function seedShifts(people: Person[], now: Date): Shifts {
  return {
    shiftClasses: [1, 2].flatMap(mch_id => NAMES.map((name, at) => ({ id: mch_id * 10 + at, mch_id, name }))),
    shifts: people.filter(({ mch_id, mch_store_id }) => mch_id === 1 && mch_store_id).flatMap(({ id, mch_id }) =>
      Array.from({ length: 21 }, (_, at) => ({ mch_id, user_id: id, date: dayText(addDays(now, at - 7)), title: NAMES[(id + at) % NAMES.length] }))),
  }
}
