import { minutesOf, QUARTER, WALK_IN as NAMELESS } from '../../src/rules/book'
import { SCOPES } from '../../src/rules/staff'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import { clockOf, type Appointment } from '../world/appointments'
import type { Branch } from '../world/people'
import { ledStores, visibleStores } from './visibleStores'

const OPENING = 8 * 4
const CLOSING = 22 * 4

/** Times at which the lines of the appointment book stand; the last one ends the day. */
export const LINES = Array.from({ length: CLOSING - OPENING + 1 }, (_, at) => clockOf(OPENING + at))

export const isOpen = ({ confirmation }: Appointment) => confirmation < 2

/**
 * Whose appointments somebody looks at. Employees see their own, whatever they ask for, or keep the whole book;
 * those who lead see all that their people have, or one technician's.
 */
function seenBy(session: Session, store: Branch, user_id?: unknown): (technician: number) => boolean {
  const { id, is_boss, wholeBook, team } = session.person
  if (is_boss === SCOPES.staff || !ledStores(session).includes(store)) return technician => !!wholeBook || technician === id
  const chosen = num(user_id)
  const led = is_boss === SCOPES.leader && !wholeBook && new Set([id, ...team])
  return technician => (!chosen || technician === chosen) && (!led || led.has(technician))
}

/** Whom an appointment concerns in a store's book: all of its technicians, or, where it is another store's, those who work here now. */
export function concerned({ world }: Session, { id, mch_id }: Branch) {
  const staff = world.people.filter(one => one.mch_store_id === id).map(one => one.id)
  return ({ blocks, ...one }: Appointment) => one.mch_id === mch_id
    ? blocks.map(({ user_id }) => user_id).filter(technician => one.store_id === id || staff.includes(technician))
    : []
}

/** The appointments of a time, such as "2024-05" or "2024-05-01", as far as the person may see them. */
export function bookedIn(session: Session, shop_id: unknown, time: string, user_id: unknown) {
  const store = visibleStores(session).find(({ id }) => id === num(shop_id))
  if (!store) return []
  const [techniciansIn, seen] = [concerned(session, store), seenBy(session, store, user_id)]
  return session.world.appointments.filter(one => one.day.startsWith(time) && techniciansIn(one).some(seen))
}

/** The technicians who stand in a day's book: who accepts appointments in the store, and whoever has one that day. */
export function techniciansOf(session: Session, shop_id: unknown, day: string, user_id: unknown) {
  const store = visibleStores(session).find(({ id }) => id === num(shop_id))
  if (!store) return []
  const seen = seenBy(session, store, user_id)
  const booked = new Set(bookedIn(session, store.id, day, user_id).flatMap(concerned(session, store)))
  return session.world.people.filter(({ id, mch_store_id, noAppointments }) =>
    seen(id) && (booked.has(id) || mch_store_id === store.id && !noAppointments))
}

/** An appointment that the person may change; any other one ends the call. */
export function openAppointment(session: Session, id: unknown) {
  const appointment = session.world.appointments.find(one => one.id === num(id)) ?? refuse('预约不存在')
  if (!visibleStores(session).some(store => concerned(session, store)(appointment).some(seenBy(session, store)))) refuse('预约不存在')
  if (!isOpen(appointment)) refuse('预约已结束，不能修改')
  return appointment
}

/** Times of a block, on the lines of the book. */
export function timesOf(s_time: unknown, e_time: unknown) {
  const [start, end] = [String(s_time ?? ''), String(e_time ?? '')]
  if (!LINES.includes(start) || !LINES.includes(end)) refuse('请选择服务时间')
  if (minutesOf(end) - minutesOf(start) < QUARTER) refuse('结束时间不能小于等于开始时间')
  return { start, end }
}

/** Who comes without a record. */
export const WALK_IN = { customer: 0, name: NAMELESS, mobile: '', consumerType: 0 }

/** The appointment is a task of its first technician, on its day; what is to be prepared for it goes along. Who wanted no reminder meant their own on that day. */
export function keepTask({ world }: Pick<Session, 'world'>, appointment: Appointment) {
  const { id: order, mch_id, blocks: [{ user_id }], store_id: mch_store_id, day: date, customer, name } = appointment
  const about = { mch_id, user_id, mch_store_id, date, customer }
  const tasks = world.tasks.filter(one => one.order === order && !one.done)
  for (const task of tasks) {
    const hidden = task.hidden && task.user_id === user_id && task.date === date
    Object.assign(task, about, { hidden, title: `${name} ${task.title.split(' ').pop()}` })
  }
  if (tasks.some(({ task_key }) => task_key === 'appointment_01')) return
  world.tasks.push({ ...about, order, title: `${name} 完成预约`, id: nextId(world.tasks), task_key: 'appointment_01', score: 15, log_types: '1', done: false, hidden: false })
}

export function newBlockId({ appointments }: World) {
  return nextId(appointments.flatMap(({ blocks }) => blocks))
}
