import type { DashboardApi, StaffScoreRow } from '../../contract/dashboard'
import { sum } from '../../src/rules/money'
import type { Answers } from '../answers'
import type { Person } from '../world/people'
import { passMarkOf } from './staff'
import { visibleStores } from './stores'

/** Performance of the month: what was taken against the member's target. */
function performance({ id, is_boss }: Person) {
  const target_amount = is_boss === 1 ? 0 : 20_000 + id % 4 * 5000
  return { target_amount, finish_amount: Math.round(target_amount * (0.35 + id % 7 * 0.12)) }
}

export const dashboard: Answers<DashboardApi> = {
  '/api/mch/mchStore/getMchScoreChart': ({ search = '' }, session) => visibleStores(session)
    .filter(({ name }) => name.includes(String(search).trim()))
    .map(({ id, name }) => {
      const staff = session.world.people.filter(({ mch_store_id }) => mch_store_id === id)
      const rows: StaffScoreRow[] = staff.map(person => ({
        user_id: person.id, user_name: person.nickname, total_score: passMarkOf(session), finish_score: person.month_score, ...performance(person),
      }))
      const most = (key: 'finish_score' | 'finish_amount') => rows.reduce<StaffScoreRow | undefined>((best, row) => row[key] > (best?.[key] ?? 0) ? row : best, undefined)
      const [points, money] = [most('finish_score'), most('finish_amount')]
      return {
        id, name,
        employee_num: staff.length,
        finish_score_num: rows.filter(row => row.finish_score >= row.total_score).length,
        total_target_amount: sum(rows.map(row => row.target_amount)),
        total_finish_amount: sum(rows.map(row => row.finish_amount)),
        list: rows.map(row => ({ ...row, max_score: row === points, max_amount: row === money })),
      }
    }),
}
