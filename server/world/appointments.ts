import type { AppointmentAmounts } from '../../contract/tasks'
import { addDays, dayText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import type { Customer, Service } from './customers'
import type { Person } from './people'

/** What one technician does in an appointment, and when. */
export interface AppointmentBlock {
  id: number
  user_id: number
  /** Times of day on a quarter of an hour, such as "09:30". */
  start: string
  end: string
  services: { product_id: number, amount?: number }[]
}

/** What the customer says afterwards. */
export interface AppointmentReview {
  id: number
  content: string
  pictures: string[]
  /** Hearts for each of `QUESTIONS`. */
  stars: number[]
  shown: boolean
  created: Date
}

export const QUESTIONS = ['手法专业', '服务态度', '护理效果']

export interface Appointment {
  id: number
  mch_id: number
  store_id: number
  /** Such as "2024-05-01". */
  day: string
  /** 0: somebody without a record. */
  customer: number
  /** As it was written down with the appointment. */
  name: string
  mobile: string
  consumerType: number
  remark: string
  /** No record is to be made of the customer. */
  unfiled?: boolean
  /** 0 and 1 can still be changed; 2 is finished, 3 called off. */
  confirmation: number
  blocks: AppointmentBlock[]
  /** What it brought, once it is finished, and who finished it. All performance is counted from here. */
  amounts?: AppointmentAmounts & { user_id: number }
  review?: AppointmentReview
}

export interface Appointments {
  appointments: Appointment[]
}

export const FINISHED = 2
const QUARTERS = 4
/** So many days back the book is full of finished appointments. */
const PAST = 75
const OPENING = 9

/** A time of day from quarters of an hour since midnight. */
export function clockOf(quarter: number) {
  return `${String(Math.floor(quarter / QUARTERS)).padStart(2, '0')}:${String(quarter % QUARTERS * 15).padStart(2, '0')}`
}

/** Puts appointments into a day one after another, each member's own beside those of the others. */
export function bookOf(appointments: Appointment[]) {
  const next = new Map<string, number>()
  let block = appointments.length

  return (day: string, user_id: number, { id: customer, mch_id, store_id, user_name: name, mobile, consumerType }: Customer, services: number[]) => {
    const slot = `${day} ${user_id}`
    const start = next.get(slot) ?? OPENING * QUARTERS + user_id % 3 * 2
    const end = start + 4 + services.length * 2
    next.set(slot, end + 2)
    const appointment: Appointment = {
      id: 9001 + appointments.length, mch_id, store_id, day, customer, name, mobile, consumerType,
      remark: '', confirmation: 0,
      blocks: [{ id: ++block, user_id, start: clockOf(start), end: clockOf(end), services: services.map(product_id => ({ product_id })) }],
    }
    appointments.push(appointment)
    return appointment
  }
}

/** A finished appointment at the services' own prices. */
export function finish(appointment: Appointment, services: Service[]) {
  const [{ user_id, services: done }] = appointment.blocks
  const rows = done.map(({ product_id }) => ({ product_id, price: services.find(service => service.product_id === product_id)?.price ?? 0 }))
  const price = sum(rows.map(row => row.price))
  const used = (of: number) => Math.round(of / 5)
  appointment.confirmation = FINISHED
  appointment.amounts = {
    user_id, amount: price, performance: price, product_num: rows.length, labor_costs: Math.round(price / 10), nursing_costs: sum(rows.map(row => used(row.price))),
    product_arr: rows.map(row => ({ product_id: row.product_id, amount: used(row.price) })),
  }
}

/** The book of the last weeks: every member of staff had customers, and what they paid is known. */
export function seedAppointments(people: Person[], customers: Customer[], services: Service[], now: Date): Appointments {
  const appointments: Appointment[] = []
  const book = bookOf(appointments)
  for (const [who, person] of people.filter(({ mch_id, mch_store_id }) => mch_id === 1 && mch_store_id).entries()) {
    const clients = customers.filter(({ store_id }) => store_id === person.mch_store_id)
    const offered = services.filter(({ mch_id }) => mch_id === person.mch_id)
    for (let ago = PAST; ago > 2; ago--) {
      if ((ago + who) % 3 === 0) continue
      const { product_id } = offered[(ago + who * 2) % offered.length]
      finish(book(dayText(addDays(now, -ago)), person.id, clients[(ago + who) % clients.length], [product_id]), services)
    }
    // one customer in the store was not content
    if (who % 3 === 2) {
      appointments[appointments.length - 1].review = {
        id: who + 1, shown: true, stars: [2, 4, 1], created: addDays(now, -1),
        content: '做完当天脸上有点发红，希望操作前先问清楚我的皮肤情况。', pictures: [`images/care/${who}.svg`, `images/care/${who + 1}.svg`],
      }
    }
  }
  return { appointments }
}
