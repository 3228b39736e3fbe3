import type { PlanCustomer, PlanFilter, PlanItem } from '../../contract/plans'
import { daysIn, monthText, parseTime } from '../../src/rules/dates'
import { lunarOf } from '../../src/rules/lunar'
import { isLunar, reminderOf } from '../../src/rules/specialDates'
import { num, refuse, type Sent } from '../answers'
import type { Session } from '../session'
import type { World } from '../world'
import { workOf, type Member } from '../world/members'
import type { PlanNotes, PlanRow } from '../world/plans'
import { visibleStaff } from './visibleStores'

export const NOTES = ['arrival_times', 'touching_plan', 'deal_point', 'resist_point', 'solution'] as const

const monthAt = (year: number, month: number) => monthText(new Date(year, month - 1))

/** The month that is meant, which may be written with one digit; else all of the year. */
export function monthsOf({ year, month }: Sent<Pick<PlanFilter, 'year' | 'month'>>) {
  const [, ofYear, number] = /^(\d{4})\D+(\d{1,2})/.exec(String(month ?? '')) ?? []
  if (number) return [monthAt(num(ofYear), num(number))]
  const whole = num(year) || new Date().getFullYear()
  return Array.from({ length: 12 }, (_, at) => monthAt(whole, at + 1))
}

/** Whose plans a choice means, among those whom the person may look at. */
export function plannersOf(session: Session, { user_id, mch_store_id }: Sent<PlanFilter>) {
  return visibleStaff(session).filter(one => num(user_id) ? one.id === num(user_id) : !num(mch_store_id) || one.mch_store_id === num(mch_store_id))
}

/** A month's target can be set before there is one: its id tells whose it is, and for when. */
const TARGET = 1_000_000
export const targetId = (user_id: number, month: string) => user_id * TARGET + Number(month.replace('-', ''))

/** Plans are changed by whoever made them, and until their month is over. */
export function mayChange({ person }: Session, user_id: number, month: string) {
  if (user_id !== person.id) refuse('仅限本人修改!')
  if (month < monthText(new Date())) refuse('已过期，不可修改!')
}

/** The month of the person's own that an id stands for. */
export function ownMonth(session: Session, target_id: unknown) {
  const [user_id, number] = [Math.floor(num(target_id) / TARGET), num(target_id) % TARGET]
  const month = monthAt(Math.floor(number / 100), number % 100)
  mayChange(session, user_id, month)
  return month
}

export function productName({ services }: World, id: number) {
  return services.find(({ product_id }) => product_id === id)?.product_name ?? ''
}

export function itemOf(world: World, { id, type, product_id, amount, arrived_num, content }: PlanRow): PlanItem {
  return { id, type, product_id: product_id || '', product_name: productName(world, product_id), amount, arrived_num, content }
}

/** What is remembered of a customer for a month. */
function remindersOf({ specialDates }: World, customer: number, month: string) {
  const [year, number] = month.split('-').map(Number)
  const days = Array.from({ length: daysIn(year, number) }, (_, at) => new Date(year, number - 1, at + 1))
  return specialDates.filter(({ user_id }) => user_id === customer).flatMap((date) => {
    const { title = '', kind } = reminderOf(date.type) ?? {}
    const [, of, day] = String(date.remind_date ?? '').split(/\D/).map(Number)
    if (kind === 'event') return date.remind_date?.startsWith(month) ? date.remark || title : []
    if (kind === 'treatment') return date.remind_dates.some(one => monthText(parseTime(one)) === month) ? title : []
    if (kind !== 'date') return []
    const on = isLunar(date.date_type)
      ? days.find((one) => {
        const lunar = lunarOf(one)
        return lunar.month === of && lunar.day === day && !lunar.leap
      })
      : days.find(one => number === of && one.getDate() === day)
    return on ? `${number}月${on.getDate()}日${title}` : []
  })
}

/** The customers of a member's month, each card as it was handed in. */
export function cardsOf(world: World, member: Member, month: string): PlanCustomer[] {
  const own = <Of extends PlanRow | PlanNotes>(all: Of[]) => all.filter(workOf(member)).filter(one => one.month === month)
  const keyOf = ({ customer, card = 0 }: PlanRow | PlanNotes) => `${customer} ${card}`
  const [notes, rows] = [own(world.planNotes), own(world.planRows)]
  return [...new Set([...notes, ...rows].map(keyOf))].map((key) => {
    const customer = Number(key.split(' ')[0])
    const noted = notes.find(one => keyOf(one) === key)
    return {
      customer_id: customer,
      customer_name: world.customers.find(({ id }) => id === customer)?.user_name ?? '',
      remind_arr: remindersOf(world, customer, month),
      sublist: rows.filter(row => keyOf(row) === key).map(row => itemOf(world, row)),
      ...Object.fromEntries(NOTES.map(name => [name, noted?.[name] ?? ''])) as Pick<PlanCustomer, typeof NOTES[number]>,
    }
  })
}
