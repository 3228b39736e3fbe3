/*
 * Ranks the staff of one store on several boards for a chosen period. Each entry of BOARDS turns a
 * person and a test for days into a pair of figures, and rank does the rest alike for all: it
 * finds the store, counts, drops an empty board and sorts. The home page takes the first three of
 * each board, the detail page one board in pages.
 */
import type { RankingChoice, RankingRow, RankingsApi } from '../../contract/rankings'
import { dayText } from '../../src/rules/dates'
import { num, pageOf, Reply, type Answers, type Sent } from '../answers'
import { periodOf, practicesOf, tasksOf } from '../rules/results'
import { passMarkOf, pointsIn } from '../rules/rewards'
import { visibleStores } from '../rules/visibleStores'
import type { Session } from '../session'
import { workOf } from '../world/members'
import type { Person } from '../world/people'

/**
 * What was done, and what it is measured against. Only the first decides the order.
 */
type Figures = [num: number, total: number]

const BOARDS: { id: number, title: string, of: (session: Session, person: Person, within: (day: string) => boolean) => Figures }[] = [
  {
    id: 0,
    title: '元气值',
    of: (session, person, within) => [pointsIn(session.world, person, within), passMarkOf(session)],
  },
  {
    id: 1,
    title: '任务完成',
    of: ({ world }, person, within) => {
      // Here the second figure is the person's own number of tasks in the period, unlike the fixed
      // 40 and 20 of the boards below.
      const { all, done } = tasksOf(world, person, within)
      return [done.length, all.length]
    },
  },
  { id: 2, title: '护理记录', of: ({ world }, person, within) => [world.records.filter(workOf(person)).filter(({ created }) => within(dayText(created))).length, 40] },
  { id: 3, title: '手法训练', of: ({ world }, person, within) => [practicesOf(world, person, within).length, 20] },
]

/** The staff of a store on one board, the first on top; nobody while nobody has done anything. */
function rank(session: Session, board: typeof BOARDS[number], { date_type, type, mch_store_id }: Sent<RankingChoice>): RankingRow[] {
  // Searched among the stores the session may see, so another store's id gives an empty board and
  // not a refusal.
  const store = visibleStores(session).find(({ id }) => id === num(mch_store_id))
  if (!store) return []
  const [first, last] = periodOf(date_type)
  const rows = session.world.people.filter(person => person.mch_store_id === store.id).map((person) => {
    // Days are compared as text, and the first and the last day both count.
    const [done, total] = board.of(session, person, day => day >= first && day <= last)
    return { user_id: person.id, user_name: person.nickname, headimgurl: session.picture(person.headimgurl), num: done, total_num: total, mch_store_id: store.id, mch_store_name: store.name }
  })
  if (!rows.some(row => row.num)) return []
  // A nonzero type turns the order round: 5, 2, 0 becomes 0, 2, 5. People with 0 stay in the list
  // as long as someone has more.
  return rows.sort((one, other) => num(type) ? one.num - other.num : other.num - one.num)
}

export const rankings: Answers<RankingsApi> = {
  '/api/mch/home/getRankingList': (choice, session) => BOARDS.map(board => ({ id: board.id, title: board.title, list: rank(session, board, choice).slice(0, 3) })),

  '/api/mch/home/getRankingInfo': ({ id, page, limit, ...choice }, session) => {
    // An unknown board gives an empty page with a total of 0.
    const board = BOARDS.find(one => one.id === num(id))
    const rows = board ? rank(session, board, choice) : []
    return new Reply(pageOf(rows, page, limit), { total: rows.length })
  },
}
