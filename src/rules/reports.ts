import { decimal, type Amount } from './money'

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
export type MonthFigure = typeof MONTH_FIGURES[DayFigure]

/** What is still missing of the month's target. */
export const missing = (target: Amount, performance: Amount) => Number(decimal(target).minus(decimal(performance)))
