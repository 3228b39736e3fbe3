import { addDays, monthText } from '../../src/rules/dates'
import type { Customer, Service } from './customers'
import { memberKey } from './members'
import type { Person } from './people'

/** What a member of staff wants to reach with a customer in a month. */
export interface PlanRow {
  id: number
  mch_id: number
  user_id: number
  customer: number
  /** Such as "2024-05". */
  month: string
  /** 1 performance: an amount of money; 2 consumption: a number of visits; 3 care: a text. */
  type: number
  product_id: number
  amount: number
  arrived_num: number
  content: string
  /** Which of the member's cards for the customer it stands on, where there are several. */
  card?: number
}

/** What else the member has in mind for that customer in that month. Every card that was handed in has notes, though they may be empty. */
export interface PlanNotes {
  mch_id: number
  user_id: number
  customer: number
  month: string
  card?: number
  arrival_times: string
  touching_plan: string
  deal_point: string
  resist_point: string
  solution: string
}

/** The performance that a member of staff wants to reach in a month. */
export interface Target {
  mch_id: number
  user_id: number
  month: string
  amount: number
}

/** Every page about plans and targets is a view of these. */
export interface Plans {
  planRows: PlanRow[]
  planNotes: PlanNotes[]
  targets: Target[]
  /** What a member earns, in percent of the own performance, by `memberKey`. */
  incomeRatios: Map<string, number>
}

export function seedPlans(people: Person[], customers: Customer[], services: Service[], now: Date): Plans {
  const months = [-31, 0].map(days => monthText(addDays(new Date(now.getFullYear(), now.getMonth(), 15), days)))
  const staff = people.filter(({ mch_id, mch_store_id, is_boss }) => mch_id === 1 && mch_store_id && is_boss !== 1)
  const planned = staff.flatMap((person, who) => months.flatMap(month =>
    customers.filter(({ beautician, consultant }) => [...beautician, ...consultant].includes(person.id)).slice(0, 3).map((customer, at) => {
      const type = 1 + (who + at) % 2
      const { product_id, price } = services[(who + at) % 8]
      return { mch_id: person.mch_id, user_id: person.id, customer: customer.id, month, type, product_id, amount: type === 1 ? price * 5 : 0, arrived_num: type === 2 ? 2 : 0, content: '' }
    })))
  const care = planned.slice(0, 1).map(row => ({ ...row, month: months[1], type: 3, product_id: 0, amount: 0, arrived_num: 0, content: '到店前一天电话确认，备好她喜欢的花茶' }))
  return {
    planRows: [...planned, ...care].map((row, at) => ({ id: 601 + at, ...row })),
    planNotes: [],
    targets: staff.flatMap((person, who) => months.map(month => ({ mch_id: person.mch_id, user_id: person.id, month, amount: 20_000 + who % 4 * 5000 }))),
    incomeRatios: new Map(staff.slice(0, 3).map((person, who) => [memberKey(person), 8 + who * 2])),
  }
}
