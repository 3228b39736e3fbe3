import type { Figure } from '../../contract/customerRecord'
import { dayText, parseTime } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import { num, refuse } from '../answers'
import { keep } from '../once'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import { newRecord, type Customer, type CustomerFigures } from '../world/customers'
import { workOf } from '../world/members'
import type { Task } from '../world/tasks'
import { finishedIn, paidBy } from './performance'
import { visibleStaff, visibleStores } from './visibleStores'

/** Whether a customer comes to somebody in view, today or on a day to come: also one of the store where they worked before. */
function isAwaited(session: Session, { id, mch_id }: Customer) {
  const today = dayText(new Date())
  const staff = visibleStaff(session).filter(one => one.mch_id === mch_id).map(one => one.id)
  return session.world.appointments.some(one => one.customer === id && one.day >= today && one.blocks.some(({ user_id }) => staff.includes(user_id)))
}

/** Whether the person has a task with a customer, or had one today: whoever is moved to another store takes them along. */
function isCaredFor({ world, person }: Session, { id }: Customer) {
  const today = dayText(new Date())
  return world.tasks.filter(workOf(person)).some(task => task.customer === id && (!task.done || (task.until ?? task.date) >= today))
}

/** A customer of the stores that the person may look at, or one who is awaited or cared for there. */
export function findCustomer(session: Session, id: unknown) {
  const stores = visibleStores(session).map(store => store.id)
  return session.world.customers.find(customer => customer.id === num(id)
    && (stores.includes(customer.store_id) || isAwaited(session, customer) || isCaredFor(session, customer)))
}

/** The same, where asking for another one ends the call. */
export const customerOf = (session: Session, id: unknown) => findCustomer(session, id) ?? refuse('客户不存在')

type NewRecord = Pick<Customer, 'mch_id' | 'store_id' | 'user_name' | 'mobile' | 'creator' | 'created'> & Partial<Customer>

/** Begins the record of a customer. */
export function addCustomer(session: Session, known: NewRecord): Customer {
  const { customers } = session.world
  return keep(session, customers, known, () => ({ id: nextId(customers), ...newRecord() }))
}

/** Nobody is left to be visited or called: such tasks go, and groups that held nothing else. An appointment stands. */
export function dropTasks(world: World, customer: number) {
  const groupsOf = (tasks: Task[]) => new Set(tasks.map(({ group }) => group))
  const before = groupsOf(world.tasks)
  const rest = world.tasks.filter(task => task.customer !== customer || task.done || task.task_key === 'appointment_01')
  const left = groupsOf(rest)
  world.tasks = rest.filter(({ id }) => !before.has(id) || left.has(id))
}

/** Finished appointments of a customer, the last one first. */
export function visitsOf(world: World, customer: Customer) {
  return finishedIn(world, '').filter(one => one.customer === customer.id).sort((one, other) => other.day.localeCompare(one.day))
}

/** Day of the last finished appointment, or of a later visit that was written down; empty before the first. */
export function lastVisit(world: World, customer: Customer) {
  const day = visitsOf(world, customer)[0]?.day ?? ''
  return customer.visited > day ? customer.visited : day
}

const lastPaid = (world: World, customer: Customer) => visitsOf(world, customer).find(({ amounts }) => num(amounts.amount) > 0)

/** The payment or the year that a figure is about. What was written down counts until there is another one. */
function aboutOf(world: World, customer: Customer, figure: keyof CustomerFigures) {
  return String(figure.startsWith('last_pay') ? lastPaid(world, customer)?.id : new Date().getFullYear())
}

/** The yearly sums, from this year on back. */
const YEARS: Figure[] = ['this_year_amount', 'last_year_amount', 'before_last_year_amount']
const yearOf = (ago: number) => new Date().getFullYear() - ago

export function writeFigure(world: World, customer: Customer, figure: Figure, text: string) {
  const year = yearOf(YEARS.indexOf(figure))
  if (YEARS.includes(figure)) {
    customer.years[year] = { sum: text, told: paidBy(world, customer.id, String(year)) }
    return
  }
  const one = figure as keyof CustomerFigures
  customer.figures[one] = text
  customer.figuresAbout[one] = aboutOf(world, customer, one)
}

/** A customer's spending as it was written down, else as the finished appointments tell it. What she pays later comes to the sum of its year. */
export function figuresOf(world: World, customer: Customer): Record<Figure, string> {
  const paid = lastPaid(world, customer)
  const inYear = (ago: number) => {
    const written = customer.years[yearOf(ago)]
    const told = paidBy(world, customer.id, String(yearOf(ago)))
    return written ? String(sum([written.sum, told, -written.told])) : String(told || '')
  }
  const written = (figure: keyof CustomerFigures) => {
    const about = aboutOf(world, customer, figure)
    return (customer.figuresAbout[figure] ?? about) === about ? customer.figures[figure] : ''
  }
  return {
    last_pay_amount: written('last_pay_amount') || String(paid?.amounts.amount ?? ''),
    last_pay_date: written('last_pay_date') || (paid?.day ?? ''),
    this_year_amount: inYear(0),
    last_year_amount: inYear(1),
    before_last_year_amount: inYear(2),
    this_year_target: written('this_year_target'),
  }
}

/** How long somebody has been a customer, such as "1年3个月". */
export function customerAge({ created }: Customer, now = new Date()) {
  const since = parseTime(created)
  const whole = (now.getFullYear() - since.getFullYear()) * 12 + now.getMonth() - since.getMonth() - (now.getDate() < since.getDate() ? 1 : 0)
  const [years, months] = [Math.floor(whole / 12), whole % 12]
  return `${years ? `${years}年` : ''}${months ? `${months}个月` : ''}` || '不到1个月'
}

const SALES_PLAN = 3
const PLANS_SHOWN = 3

/** The last things that the staff plan to sell to a customer. */
export function salesPlans({ records }: World, customer?: number) {
  return records.filter(record => customer && record.customer === customer && record.type === SALES_PLAN).slice(0, PLANS_SHOWN)
}

/** A day that has been, such as "2024-05-01". */
export function pastDay(text: unknown) {
  const day = /^\d{4}-\d{1,2}-\d{1,2}$/.test(String(text)) ? dayText(parseTime(String(text))) : refuse('请选择日期')
  return day > dayText(new Date()) ? refuse('日期不能晚于今天') : day
}
