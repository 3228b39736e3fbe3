/*
 * Works out two sets of figures from the world without changing it: one member's tasks, training
 * and points over a period, and the performance of each planner over a month or several. Both turn
 * the requested time into a test on days and hand it to the same helpers, so tasks and practice
 * are counted alike in the two.
 */
import type { ResultsApi } from '../../contract/results'
import { dayText, parseTime } from '../../src/rules/dates'
import { percent, sum } from '../../src/rules/money'
import { num, type Answers } from '../answers'
import { achieved, plannedVisits, targetOf } from '../rules/performance'
import { monthsOf, plannersOf } from '../rules/plans'
import { daysBetween, minutesOf, periodOf, practicesOf, tasksOf, until } from '../rules/results'
import { pointsIn } from '../rules/rewards'
import { memberOf } from '../rules/visibleStores'
import { workOf } from '../world/members'
import { SCORE_GROUPS } from '../world/scores'

const shortDay = (day: string) => `${parseTime(day).getMonth() + 1}/${parseTime(day).getDate()}`

export const results: Answers<ResultsApi> = {
  '/api/mch/employee/getScoreChart': ({ user_id, date_type }, session) => {
    const { world } = session
    const member = memberOf(session, user_id)
    const [first, last] = periodOf(date_type)
    // Days are compared as text, which is right only while they are written year first with padded
    // months and days. Both ends belong to the period.
    const within = (day: string) => day >= first && day <= last
    const { all, done } = tasksOf(world, member, within)
    const practised = practicesOf(world, member, within)
    const points = world.scoreLog.filter(workOf(member)).filter(entry => within(dayText(entry.created)))
    const days = daysBetween(first, last)
    // A finished task is counted on one day only. In a period that ends on 5/7, one running from
    // 5/3 until 5/4 counts on 5/4, and one until 5/9 counts on 5/7.
    return {
      time_list: days.map(shortDay),
      // one that runs for several days stands on its last one here
      chart_list: days.map(day => done.filter(({ date, until = date }) => day === (until < last ? until : last)).length),
      score_data: [
        { title: '任务与训练', log: [
          { name: '任务总数量', num: all.length }, { name: '已完成任务量', num: done.length }, { name: '训练次数', num: practised.length }, { name: '训练时间（分）', num: minutesOf(practised) },
        ] },
        { title: '元气值', log: [
          ...Object.keys(SCORE_GROUPS).map(name => ({ name, num: sum(points.filter(({ group }) => group === name).map(({ number }) => number)) })),
          { name: '合计', num: pointsIn(world, member, within) },
        ] },
      ],
    }
  },

  '/api/mch/mchStore/getEmployeePerformanceStatic': ({ year, month, mch_store_id }, session) => {
    const { world } = session
    const months = monthsOf({ year, month })
    // Several months are reduced to their year, so 2024-01 and its followers give 2024, while a
    // single month stays 2024-01.
    const within = until(new Date(), months.length > 1 ? months[0].slice(0, 4) : months[0])
    return plannersOf(session, { mch_store_id: num(mch_store_id) }).map((member) => {
      const target_amount = sum(months.map(one => targetOf(world, member, one)))
      // Customers are distinct within a month, not across months: somebody planned in both March
      // and April adds two to customer_num. A target of zero gives an empty ratio instead of a
      // division by zero.
      const visits = months.map(one => plannedVisits(world, member, one))
      const tasks = tasksOf(world, member, within)
      return {
        user_id: member.id,
        user_name: member.nickname,
        target_amount,
        finish_ratio: target_amount ? `${percent(sum(months.map(one => achieved(world, member, one))), target_amount)}%` : '',
        customer_num: sum(visits.map(({ planned }) => planned.size)),
        arrived_customer_num: sum(visits.map(({ came }) => came.size)),
        task_num: tasks.all.length,
        finish_task_num: tasks.done.length,
        practice_duration: minutesOf(practicesOf(world, member, within)),
      }
    })
  },
}
