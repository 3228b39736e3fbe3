import type { Codeless, Id } from './envelope'

/** What an employee has sold. */
export interface EmployeeSales {
  username: string
  /** Pieces, and what was paid for them. */
  order_amount: number
  order_price_amount: string
  mch_store_id: Id
}

export interface OrderStatisticsApi {
  '/api/mchOrderStatistics/getEmployeeOrderCollect': Codeless<{
    fields: { time_start: string, time_end: string, mch_store_id: Id | '', page: number, pageSize: number }
    data: { list: EmployeeSales[], count?: number }
  }>
}
