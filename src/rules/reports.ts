import type { WorkTemplateField } from '../../contract/reports'
import { decimal, sum, type Amount } from './money'
import { leadsStore } from './staff'

/** Figures of a day, and those of its month that they are counted into. */
export const MONTH_FIGURES = {
  customer_num: 'month_customer_num',
  new_customer_num: 'month_new_customer_num',
  nursing_costs: 'month_nursing_costs',
  labor_costs: 'month_labor_costs',
  product_num: 'month_product_num',
  performance_target: 'month_performance',
} as const

export type DayFigure = keyof typeof MONTH_FIGURES

/** What is still missing of the month's target. */
export const missing = (target: Amount, performance: Amount) => Number(decimal(target).minus(decimal(performance)))

/** Staff and team leaders write reports; everybody else looks after those of the store, and after the templates. */
export const managesReports = leadsStore

/** Where a merchant's own fields stand in a template. */
export const OWN_FIELDS = '自定义字段'

type Field = Pick<WorkTemplateField, 'field_id' | 'field' | 'name' | 'value'>
interface Group { group: string, sublist: Field[] }

/** What each field held when its template arrived. */
export type Arrived = Map<number, Amount>

const fieldsOf = (groups: Group[]) => groups.flatMap(({ sublist }) => sublist)
const figure = (groups: Group[], key: string) => fieldsOf(groups).find(({ field }) => field === key)

export const arrivedWith = (groups: Group[]): Arrived => new Map(fieldsOf(groups).map(({ field_id, value }) => [field_id, value]))

/** Counts a day's figure into its month's, which arrived without it. */
export function addUp(groups: Group[], arrived: Arrived, { field, value }: Field) {
  const month = field in MONTH_FIGURES && figure(groups, MONTH_FIGURES[field as DayFigure])
  if (month) month.value = sum([value, arrived.get(month.field_id)])
}

/** What else changes with a figure that was entered. */
export function follow(groups: Group[], arrived: Arrived, field: Field) {
  addUp(groups, arrived, field)
  const difference = figure(groups, 'performance_diff')
  if (difference && ['performance_target', 'month_performance', 'month_performance_target'].includes(field.field)) {
    difference.value = missing(figure(groups, 'month_performance_target')?.value, figure(groups, 'month_performance')?.value)
  }
}

/** Enters how many customers the day has. Returns the fields that say so. */
export function countVisits(groups: Group[], arrived: Arrived, visits: number) {
  const about = groups.filter(({ group }) => group === '客户').flatMap(({ sublist }) => sublist)
  const month = about.find(({ name }) => name === '本月客流')
  if (month) month.value = sum([visits, arrived.get(month.field_id)])
  const fields = fieldsOf(groups).filter(field => field.field === 'customer_num' || about.includes(field) && field.name === '客流人次')
  for (const field of fields) {
    field.value = visits
    addUp(groups, arrived, field)
  }
  return fields
}
