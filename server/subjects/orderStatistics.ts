/*
 * Ranks a shop's staff by the money that came in through their referrals. Orders are narrowed to
 * the shop and the period first; then each person gets a row from the orders naming them as
 * `referrer`, less refunds.
 */
import type { OrderStatisticsApi } from '../../contract/orderStatistics'
import { dayText } from '../../src/rules/dates'
import { money, sum } from '../../src/rules/money'
import { num, pageOf, type Answers } from '../answers'
import { isRefunded } from '../rules/afterSales'
import { NOTHING } from '../world/orders'

export const orderStatistics: Answers<OrderStatisticsApi> = {
  /** An employee has sold what the own links led to. Employees see themselves, the others everybody. */
  '/api/mchOrderStatistics/getEmployeeOrderCollect': ({ time_start, time_end, mch_store_id, page, pageSize }, { world, person, merchant }) => {
    // Zero stands for all stores.
    const store = num(mch_store_id)
    // Both end days count, and a missing one leaves that side open.
    const sold = world.orders.filter(({ shop_id, paid, status }) => shop_id === merchant.id && paid && !NOTHING.includes(status))
      .filter(({ created }) => (!time_start || dayText(created) >= time_start) && (!time_end || dayText(created) <= time_end))
    const staff = world.people.filter(one => one.mch_id === merchant.id && (person.is_boss || one === person) && (!store || one.mch_store_id === store))
    const rows = staff.map((one) => {
      const own = sold.filter(({ referrer }) => referrer === one.id)
      // Refunded lines drop out of the number of pieces. The order's price still includes them, so
      // the money is corrected separately.
      const lines = own.flatMap(({ lines: all }) => all.filter(line => !isRefunded(world, line)))
      const back = world.afterSales.filter(({ line_id, r_type }) => [4, 9].includes(r_type) && own.some(({ lines: all }) => all.some(({ id }) => id === line_id)))
      // Orders of 100 and 80 with 30 paid back give 150.
      return {
        username: one.nickname, mch_store_id: one.mch_store_id, order_amount: sum(lines.map(line => line.num)),
        order_price_amount: money(sum([...own.map(({ z_price }) => z_price), ...back.map(({ amount }) => -amount)])),
      }
    }).sort((one, other) => Number(other.order_price_amount) - Number(one.order_price_amount))
    return { list: pageOf(rows, page, pageSize), count: rows.length }
  },
}
