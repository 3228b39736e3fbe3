/*
 * Builds the score chart of the stores that the person can see, narrowed by a search on the store
 * name. For each store it makes one row per member with points and money of the current month,
 * then adds the totals and marks the best member in points and in money. The marking compares row
 * objects, so it has to work on the same rows from which the best were picked.
 */
import type { DashboardApi, StaffScoreRow } from '../../contract/dashboard'
import { monthText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import type { Answers } from '../answers'
import { achieved, earnedIn, targetOf } from '../rules/performance'
import { monthScore, passMarkOf } from '../rules/rewards'
import { visibleStores } from '../rules/visibleStores'
import type { Session } from '../session'
import type { Person } from '../world/people'

/** Performance of the month: what was taken against the member's target. */
function performance({ world }: Session, member: Person) {
  // Target and result share this one month, so they cannot fall on two sides of a month's end.
  const month = monthText(new Date())
  return { target_amount: targetOf(world, member, month), finish_amount: achieved(world, member, month) }
}

export const dashboard: Answers<DashboardApi> = {
  '/api/mch/mchStore/getMchScoreChart': ({ search = '' }, session) => visibleStores(session)
    .filter(({ name }) => name.includes(String(search).trim()))
    .map(({ id, name }) => {
      const staff = session.world.people.filter(({ mch_store_id }) => mch_store_id === id)
      const rows: StaffScoreRow[] = staff.map(person => ({
        user_id: person.id, user_name: person.nickname, total_score: passMarkOf(session), finish_score: monthScore(session.world, person), ...performance(session, person),
      }))
      // Starts from nothing and asks for strictly more, so the first of equals wins and a score of
      // 0 never does. Scores 0, 8, 8 mark the second row; if all are 0, nobody is marked.
      const most = (key: 'finish_score' | 'finish_amount') => rows.reduce<StaffScoreRow | undefined>((best, row) => row[key] > (best?.[key] ?? 0) ? row : best, undefined)
      const [points, money] = [most('finish_score'), most('finish_amount')]
      return {
        id, name,
        employee_num: staff.length,
        finish_score_num: rows.filter(row => row.finish_score >= row.total_score).length,
        total_target_amount: sum(rows.map(row => row.target_amount)),
        total_finish_amount: earnedIn(session.world, id, monthText(new Date())),
        list: rows.map(row => ({ ...row, max_score: row === points, max_amount: row === money })),
      }
    }),
}
