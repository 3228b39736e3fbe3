/*
 * Builds reminders for each customer by position in the list, then flattens them into one list and
 * numbers them from 1. Each is laid over a set of empty defaults, so it states just the fields
 * that differ.
 */
import type { SavedDate } from '../../contract/specialDates'
import { addDays, dayText } from '../../src/rules/dates'
import type { Customer } from './customers'

export interface SpecialDates {
  specialDates: (Omit<SavedDate, 'type_str'> & { id: number })[]
}

const NOTHING = {
  remind_date: null, date_type: null, defaultValue: [0, 0, 0], remark: '', repeat_cycle: null, week: null, arrive_time: null, remind_dates: [], remind_type: null,
}

/** Much is remembered of the first customer, a birthday of most others, and of some nothing yet. */
export function seedSpecialDates(customers: Customer[], now: Date): SpecialDates {
  const day = (from: number) => dayText(addDays(now, from))
  const much = [
    // in the leap sixth month of 1987
    { type: 1, remind_date: '1987-06-15', date_type: 1, defaultValue: [37, 6, 14] },
    { type: 9, week: 0, arrive_time: '14:00' },
    { type: 3, remind_date: '2015-10-02', date_type: 0, defaultValue: [65, 9, 1] },
    { type: 10, remind_dates: [day(3), day(10), day(17)] },
    { type: 8, remind_date: day(-12), repeat_cycle: '28天' },
    { type: 7, remind_date: day(20), remark: '公司年会，提前一周安排护理' },
  ]
  // `defaultValue` holds positions counted from zero, with years from 1950: for `at` 1, 1981-03-08
  // gives [31, 2, 7]. A leap month takes a position of its own, hence the 6 for the sixth month
  // above.
  const birthday = (at: number) => ({ type: 1, remind_date: `${1980 + at}-03-08`, date_type: 0, defaultValue: [30 + at, 2, 7] })
  const known = customers.flatMap(({ id: user_id }, at) => {
    // Positions 3, 7, 11 and so on get none.
    const reminders = at === 0 ? much : at % 4 === 3 ? [] : [birthday(at)]
    return reminders.map(reminder => ({ ...NOTHING, ...reminder, user_id }))
  })
  return { specialDates: known.map((reminder, at) => ({ id: at + 1, ...reminder })) }
}
