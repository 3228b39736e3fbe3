import type { AppointmentAmounts } from '../../contract/tasks'
import { sum } from '../../src/rules/money'
import { refuse, type Sent } from '../answers'
import type { World } from '../world'
import type { Appointment } from '../world/appointments'
import { workOf, type Member } from '../world/members'

/** Finished appointments of a time, such as "2024-05" or "2024-05-01". */
export function finishedIn({ appointments }: World, time: string) {
  return appointments.filter((one): one is Appointment & Required<Pick<Appointment, 'amounts'>> => !!one.amounts && one.day.startsWith(time))
}

/** The same world, with the plans and finished appointments of one month alone: whoever reckons for many of its staff looks through fewer. */
export function worldIn(world: World, month: string): World {
  const of = <Row extends { month: string }>(rows: Row[]) => rows.filter(row => row.month === month)
  return { ...world, appointments: finishedIn(world, month), planRows: of(world.planRows), planNotes: of(world.planNotes), targets: of(world.targets) }
}

/** Whether a member of staff has brought in what came of an appointment. */
const earnedBy = ({ id, mch_id }: Member) => (one: { mch_id: number, amounts: { user_id: number } }) => one.amounts.user_id === id && one.mch_id === mch_id

/** What a member of staff has brought in; every screen that shows performance counts it here. */
export function achieved(world: World, member: Member, time: string) {
  return sum(finishedIn(world, time).filter(earnedBy(member)).map(({ amounts }) => amounts.performance))
}

/** What a store has brought in. It stays the store's when who earned it works in another one. */
export function earnedIn(world: World, store_id: number, time: string) {
  return sum(finishedIn(world, time).filter(one => one.store_id === store_id).map(({ amounts }) => amounts.performance))
}

/** What a customer has paid. */
export function paidBy(world: World, customer: number, time: string) {
  return sum(finishedIn(world, time).filter(one => one.customer === customer).map(({ amounts }) => amounts.amount))
}

/** What a member of staff wants to reach in a month, such as "2024-05". */
export function targetOf({ targets }: World, member: Member, month: string) {
  return targets.filter(workOf(member)).find(target => target.month === month)?.amount ?? 0
}

/** Part of a whole with four decimals; 0 of nothing. */
const share = (part: number, whole: number) => whole > 0 ? Number((part / whole).toFixed(4)) : 0

/** The customers with whom a member has plans for a month, and those of them who came. */
export function plannedVisits(world: World, member: Member, month: string) {
  const planned = new Set(world.planRows.filter(workOf(member)).filter(row => row.month === month).map(({ customer }) => customer))
  const visits = finishedIn(world, month).filter(({ customer }) => planned.has(customer))
  return { planned, visits, came: new Set(visits.map(({ customer }) => customer)) }
}

/** What came of a member's plans with customers in a month: how many of them came, and how much of the performance or else of the visits. */
export function fulfilled(world: World, member: Member, month: string) {
  const rows = world.planRows.filter(workOf(member)).filter(row => row.month === month)
  const { planned, visits, came } = plannedVisits(world, member, month)
  const own = visits.filter(earnedBy(member))
  const performance = sum(rows.filter(({ type }) => type === 1).map(({ amount }) => amount))
  return {
    arrived: share(came.size, planned.size),
    plan: performance
      ? share(sum(own.map(({ amounts }) => amounts.performance)), performance)
      : share(own.length, sum(rows.map(({ arrived_num }) => arrived_num))),
  }
}

/** How much of what is planned with a customer for a month she has paid. */
export function paidShare(world: World, customer: number, month: string) {
  return share(paidBy(world, customer, month), plannedWith(world, customer, month))
}

/** The performance that the staff together want to reach with a customer in a month. */
export function plannedWith({ planRows }: World, customer: number, month: string) {
  return sum(planRows.filter(row => row.type === 1 && row.customer === customer && row.month === month).map(({ amount }) => amount))
}

const FIELDS = ['amount', 'performance', 'product_num', 'labor_costs', 'nursing_costs'] as const

function amount(value: unknown) {
  const number = Number(value || 0)
  if (!(number >= 0 && number <= 1e9)) refuse('请填写正确的金额')
  return number
}

/** What somebody entered for an appointment, as it is kept. What was left empty stays as it was `before`, and so do the services while nothing is said of what they used up. */
export function enteredAmounts({ product_arr = [], ...fields }: Sent<AppointmentAmounts>, before?: AppointmentAmounts): AppointmentAmounts {
  const entries = Object.fromEntries(FIELDS.map(field => [field, amount(fields[field] === '' && before ? before[field] : fields[field])])) as Omit<AppointmentAmounts, 'product_arr'>
  const rows = fields.nursing_costs === '' && before ? before.product_arr : product_arr
  return { ...entries, product_arr: rows.map(({ product_id, amount: used }) => ({ product_id, amount: amount(used) })) }
}
