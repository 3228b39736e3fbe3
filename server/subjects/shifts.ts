/*
 * Shows and sets the monthly shifts of staff, and lists the staff and bookings of a store. Months
 * are handled as text prefixes of dates, built by monthOf for reading, writing and bookings alike.
 * Both reading and setting shifts go through technicianOf, which limits whose shifts a person can
 * reach.
 */
import type { ShiftsApi } from '../../contract/shifts'
import { num, refuse, type Answers, type Sent } from '../answers'
import { bookedIn } from '../rules/book'
import { visibleStaff, visibleStores } from '../rules/visibleStores'
import type { Session } from '../session'
import { workOf } from '../world/members'

/**
 * The month is padded to two digits to match the stored dates: year 2024 and month 3 give
 * "2024-03", whereas "2024-3" would match no date in March.
 */
const monthOf = ({ query_year, query_month }: Sent<{ query_year: number, query_month: number }>) => `${num(query_year)}-${String(num(query_month)).padStart(2, '0')}`

/** A member of staff whose shifts the person may see and set: who leads nobody has only the own ones. */
function technicianOf(session: Session, user_id: unknown) {
  const { person } = session
  // The spread covers the whole conditional, so the list is the person alone or the person
  // followed by the visible staff. An id outside it is refused.
  return [person, ...person.is_boss ? visibleStaff(session) : []].find(({ id }) => id === num(user_id)) ?? refuse('没有这位技师')
}

export const shifts: Answers<ShiftsApi> = {
  '/api/mch/user/getReservEmployeeList': ({ shop_id }, session) => {
    const { person } = session
    // The store must be among those visible to the person. Somebody who leads nobody then finds at
    // most themselves in the staff list, and only if they belong to this store and take
    // appointments.
    const store = visibleStores(session).find(({ id }) => id === num(shop_id)) ?? refuse('门店不存在')
    return {
      staff: visibleStaff(session)
        .filter(one => one.mch_store_id === store.id && !one.noAppointments && (person.is_boss || one === person))
        .map(({ id, nickname }) => ({ user_id: id, name: nickname })),
    }
  },

  '/api/mch/user/getStaffClassList': (_, { world, person }) => world.shiftClasses.filter(({ mch_id }) => mch_id === person.mch_id).map(({ id, name }) => ({ id, name })),

  '/api/mch/user/myMonthClassTime': ({ user_id, ...month }, session) => {
    // while nobody is chosen there are no shifts to show
    if (!num(user_id)) return []
    const technician = technicianOf(session, user_id)
    return session.world.shifts.filter(workOf(technician)).filter(shift => shift.date.startsWith(monthOf(month))).map(({ date, title }) => ({ date, title }))
  },

  '/api/mch/user/setMyMonthClass': ({ user_id, class: marks = [], ...fields }, session) => {
    const { world } = session
    const technician = technicianOf(session, user_id)
    const isTheirs = workOf(technician)
    const month = monthOf(fields)
    // All dates are checked before the old shifts are removed, so a single date from another month
    // leaves the stored plan intact.
    if (marks.some(({ date }) => !date.startsWith(`${month}-`))) refuse('班次不在所选的月份内')
    // The month is replaced as a whole: days missing from the sent list end up without a shift,
    // and an empty list clears the month. Shifts of other people and other months are kept.
    world.shifts = world.shifts.filter(shift => !isTheirs(shift) || !shift.date.startsWith(month))
    world.shifts.push(...marks.map(({ date, title }) => ({ mch_id: technician.mch_id, user_id: technician.id, date, title })))
    return {}
  },

  '/api/mch/user/getMonthReservation': ({ shop_id, user_id, ...month }, session) =>
    bookedIn(session, shop_id, monthOf(month), user_id)
      .map(({ day, name, blocks }) => ({ startDay: Number(day.slice(8)), endDay: Number(day.slice(8)), consumerName: name, s_time: blocks.map(({ start }) => start).sort()[0] }))
      .sort((one, other) => one.startDay - other.startDay || one.s_time.localeCompare(other.s_time)),
}
