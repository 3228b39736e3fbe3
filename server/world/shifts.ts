import { addDays, dayText } from '../../src/rules/dates'
import type { People } from './people'

/** What a member of staff works on a day. */
export interface Shift {
  mch_id: number
  user_id: number
  /** Such as "2024-05-01". */
  date: string
  /** Name of one of the merchant's shifts. */
  title: string
}

interface ShiftClass { id: number, mch_id: number, name: string }

export interface Shifts {
  shiftClasses: ShiftClass[]
  shifts: Shift[]
}

const NAMES = ['早班', '晚班', '全天', '休息']

/** What a merchant begins with. */
export const shiftClassesFor = (mch_id: number): ShiftClass[] => NAMES.map((name, at) => ({ id: mch_id * 10 + at, mch_id, name }))

/** The staff's shifts from last week to the end of the next one. */
export function seedShifts({ people, merchants }: People, now: Date): Shifts {
  return {
    shiftClasses: merchants.flatMap(({ id }) => shiftClassesFor(id)),
    shifts: people.filter(({ mch_id, mch_store_id }) => mch_id === 1 && mch_store_id).flatMap(({ id, mch_id }) =>
      Array.from({ length: 21 }, (_, at) => ({ mch_id, user_id: id, date: dayText(addDays(now, at - 7)), title: NAMES[(id + at) % NAMES.length] }))),
  }
}
