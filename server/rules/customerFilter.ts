/*
 * Offers the choices by which customers can be narrowed and ordered, and applies them.
 * chosenCustomers starts from the stores the session may see, turns each group that is set into a
 * test through TESTS, and keeps the customers who pass them all. inOrder sorts whatever customers
 * it is given. FILTERS and TESTS are tied by their group keys and option values, so a change to
 * one has to be matched in the other.
 */
import type { CustomerScreen, FilterGroup } from '../../contract/customers'
import { addDays, addMonths, dayText, monthText } from '../../src/rules/dates'
import { num } from '../answers'
import type { Session } from '../session'
import { CUSTOMER_GRADES, CUSTOMER_STATES, STAGES, type Customer } from '../world/customers'
import { lastVisit } from './customers'
import { finishedIn } from './performance'
import { visibleStores } from './visibleStores'

const ANY = { name: '全部', value: '' }
/** Visits are counted over so many days; more than the last number counts as that. */
const DAYS = 30
const MOST_VISITS = 4
const MONTHS = { last_month: -1, this_month: 0, next_month: 1 }
export type Period = keyof typeof MONTHS

/** The month of a period, such as "2024-05". */
export function monthIn(period: Period, now = new Date()) {
  return monthText(addMonths(now, MONTHS[period]))
}

const stages = STAGES.flatMap(({ sub_list }) => sub_list).sort((one, other) => one.id - other.id)

/** What customers can be filtered by. Links count on the order of the groups and of their options. */
export const FILTERS = {
  hierarchical: { name: '客户状态', submenu: [ANY, ...CUSTOMER_STATES] },
  cli_type: { name: '客户类型', submenu: [ANY, ...CUSTOMER_GRADES] },
  arrival_times: { name: `近${DAYS}天到店`, submenu: [ANY, { name: '1次', value: 1 }, { name: '2次', value: 2 }, { name: '3次', value: 3 }, { name: '4次起', value: MOST_VISITS }] },
  stage_id: { name: '跟进阶段', submenu: stages.map(({ id, name }) => ({ name, value: id })) },
  valid_pay: { name: '有效买单', submenu: [ANY, { name: '本月', value: 'this_month' }, { name: '上月', value: 'last_month' }] },
  customer_belong: { name: '客户归属', submenu: [{ name: '我创建的', value: 1 }, { name: '待分配', value: 2 }, { name: '我的客户', value: 3 }, { name: '门店客户', value: 4 }] },
  asc_desc_type: { name: '排序方式', submenu: [{ name: '建档时间', value: 'created' }, { name: '最近到店', value: 'visited' }] },
  asc_desc: { name: '升降序', submenu: [{ name: '升序', value: 'asc' }, { name: '降序', value: 'desc' }] },
} satisfies Record<string, Omit<FilterGroup, 'id'>>

type Test = (customer: Customer) => boolean

/** How each group chooses; `value` is never empty. */
const TESTS: Record<string, (value: unknown, session: Session, now: Date) => Test> = {
  hierarchical: value => ({ consumerState }) => consumerState === num(value),
  cli_type: value => ({ consumerType }) => consumerType === num(value),
  stage_id: value => ({ stage }) => stage === num(value),

  arrival_times(value, { world }, now) {
    const visits = new Map<number, number>()
    // The day that lies exactly DAYS back is left out: on 2024-05-31 this is 2024-05-01, and
    // visits count from 2024-05-02 on.
    const since = dayText(addDays(now, -DAYS))
    for (const { customer, day } of finishedIn(world, '')) if (day > since) visits.set(customer, (visits.get(customer) ?? 0) + 1)
    // Seven visits are cut to 4 and so equal the value of the last option; somebody without visits
    // comes to 0, which no option offers.
    return ({ id }) => Math.min(visits.get(id) ?? 0, MOST_VISITS) === num(value)
  },

  valid_pay(value, { world }, now) {
    const paid = finishedIn(world, monthIn(value as Period, now)).filter(({ amounts }) => num(amounts.amount) > 0)
    const payers = new Set(paid.map(({ customer }) => customer))
    return ({ id }) => payers.has(id)
  },

  customer_belong(value, { person }) {
    // The place in this list is the option's value less one, so the order has to follow that of
    // customer_belong in FILTERS.
    const tests: Test[] = [
      ({ creator }) => creator === person.id,
      ({ beautician, consultant }) => !beautician.length && !consultant.length,
      // whoever has added somebody looks after them until others do
      ({ beautician, consultant, creator }) => [...beautician, ...consultant, ...beautician.length + consultant.length ? [] : [creator]].includes(person.id),
    ]
    // Value 4 finds no test and lets everybody through, as chosenCustomers narrows the stores by
    // itself.
    return tests[num(value) - 1] ?? (() => true)
  },

  // Takes one tag or a list of them; a customer needs every one, so an empty list excludes nobody.
  tag_ids: value => ({ tags }) => [value].flat().every(tag => tags.includes(num(tag))),
}

/** The customers whom a choice means, those of all stores without one. Figures count and lists show what stands here. */
export function chosenCustomers(session: Session, store_id: unknown, screen: CustomerScreen = {}, now = new Date()) {
  const stores = visibleStores(session).map(({ id }) => id).filter(id => !num(store_id) || id === num(store_id))
  // Going through TESTS passes over keys that only set the order. Each test is set up once here,
  // so visits and payments are gathered once per call, not once per customer.
  const tests = Object.entries(TESTS).filter(([group]) => ![undefined, null, ''].includes(screen[group] as null)).map(([group, test]) => test(screen[group], session, now))
  return session.world.customers.filter(customer => stores.includes(customer.store_id) && tests.every(test => test(customer)))
}

/** The newest first, unless the choice says otherwise. */
export function inOrder({ world }: Session, customers: Customer[], { asc_desc_type, asc_desc }: CustomerScreen = {}) {
  const keyed = customers.map(customer => ({ customer, key: asc_desc_type === 'visited' ? lastVisit(world, customer) : customer.created }))
  // The sign turns the tie-break too: of customers 5 and 9 with the same key, 9 comes first unless
  // ascending order is asked for.
  keyed.sort((one, other) => (one.key.localeCompare(other.key) || one.customer.id - other.customer.id) * (asc_desc === 'asc' ? 1 : -1))
  return keyed.map(({ customer }) => customer)
}
