import type { Codeless, Id, Listing } from './envelope'

/** What an employee has sold. */
export interface EmployeeSales {
  username: string
  /** Pieces, and what was paid for them. */
  order_amount: number
  order_price_amount: string
  mch_store_id: Id
}

export interface OrderStatisticsApi {
  '/api/mchOrderStatistics/getEmployeeOrderCollect': Listing<Codeless<{
    fields: { time_start: string, time_end: string, mch_store_id: Id | '', page: number, pageSize: number }
    data: { list: EmployeeSales[], count: number }
  }>>
}
