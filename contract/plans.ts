import type { Id, Nothing, Once } from './envelope'

/** Plans of a store's staff or of one of them; both empty for all that the person may see. */
export interface PlanFilter {
  year: number
  /** Such as "2024-05", and then the year does not count; empty for the whole year. */
  month: string
  user_id: Id | ''
  mch_store_id: Id | ''
}

/** What is planned with a customer: one service, or some care. */
export interface PlanItem {
  /** Empty while it is not saved. */
  id: Id | ''
  /** 1 performance, 2 consumption, 3 care. */
  type: number
  product_id: Id | ''
  product_name: string
  amount: number | ''
  /** A number of visits. */
  arrived_num: number
  /** What the care is. */
  content: string
}

/** A customer in the month of a member of staff. */
export interface PlanCustomer {
  customer_id: Id
  customer_name: string
  /** What is remembered of her for that month. */
  remind_arr?: string[]
  sublist: PlanItem[]
  arrival_times: string
  touching_plan: string
  deal_point: string
  resist_point: string
  solution: string
}

/** What a member of staff wants to reach in a month, and what came of it. */
export interface TargetMonth {
  id: Id
  /** Its number. */
  month: string
  /** Such as "2024-05". */
  date: string
  target_amount: number
  real_amount: number
  /** How many of the planned customers came, in percent. */
  arrived_ratio: number
  /** How much of the customers' plan came true; 1 is all of it. */
  plan_ratio: number
  plan_data: PlanCustomer[]
}

export interface StaffTargets {
  user_id: Id
  user_name: string
  /** Income in percent of the performance; 0 while nothing is set. */
  income_ratio: number
  target_data: TargetMonth[]
}

/** The customers whom a store wants to see in a month. */
export interface PlannedMonth {
  date: string
  customer_arr: { customer_id: Id, customer_name: string, user_str: string, product_arr: Pick<PlanItem, 'type' | 'product_name' | 'amount' | 'arrived_num'>[] }[]
}

/** What a member of staff plans with a customer, as her own plan shows it. */
export interface CustomerPlanRow {
  id: Id
  user_id: Id
  user_name: string
  /** 1 performance, 2 consumption. */
  type: number
  product_id: Id | ''
  product_name: string
  amount: number | string
  arrived_num: number | string
}

export interface CustomerPlanMonth {
  id: Id
  /** Such as "2024-05". */
  date: string
  target_amount: number
  target_product: string
  plan_ratio: number
  last_year_amount: number
  amount: number
  target_arr: CustomerPlanRow[]
}

export interface PlansApi {
  '/api/mch/common/getMonthForLunarYear': { fields: { year: number }, data: string[] }
  '/api/mch/employee/getPerformanceTarget': { fields: PlanFilter, data: { list: StaffTargets[], target_amount: number, estimate_income: number } }
  '/api/mch/employee/setPerformanceTargetAmount': { fields: { target_id: Id, amount: number | string }, data: Nothing }
  /** Without a ratio it follows from the other two. */
  '/api/mch/employee/incomeCalculation': { fields: { ratio: number | string, income: number | string, performance: number | string }, data: Nothing }
  /** An extra, `gone`: customers who are not there any more; the others were saved. */
  '/api/mch/employee/setPerformanceTargetPlan': { fields: { target_id: Id, plan_data: PlanCustomer[] }, data: { gone?: Id[] } | undefined }
  '/api/mch/mchStore/getMchPerformanceTarget': { fields: PlanFilter, data: PlannedMonth[] }
  /** Always the whole year: `month` stays empty. */
  '/api/mch/customer/getCustomerPerformancePlan': { fields: { year: number, month: '', customer_id: Id }, data: { list: CustomerPlanMonth[], total_amount: number } }
  '/api/mch/customer/editCustomerPerformancePlan': { fields: { target_arr: CustomerPlanRow[], customer_id: Id, date: string }, data: Nothing }
  '/api/mch/customer/addCustomerPerformancePlan': Once<{
    fields: { customer_id: Id, date: string, plan_info: Pick<CustomerPlanRow, 'product_id' | 'product_name' | 'amount' | 'type' | 'arrived_num'> }
    data: Nothing
  }>
  '/api/mch/customer/delCustomerPerformancePlan': { fields: { id: Id }, data: Nothing }
}
