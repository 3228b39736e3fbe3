import type { ScoresApi } from '../../contract/scores'
import { timeText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import { num, pageOf, refuse, Reply, type Answers } from '../answers'
import { earn } from '../rewards'
import type { Session } from '../session'
import type { Person } from '../world/people'
import { SCORE_GROUPS, type ScoreGroupName } from '../world/scores'
import { visibleStores } from './stores'

const LAST_MONTH = 2
const BOSS = 1
const MANAGER = 2
/** Where points go that follow no rule. */
const OTHER: ScoreGroupName = '团队协作'

/** Somebody whose score the person may see: one's own, and those of the stores in view. */
function member(session: Session, user_id: unknown): Person {
  const stores = visibleStores(session).map(({ id }) => id)
  return session.world.people.find(({ id, mch_store_id }) => id === num(user_id) && (id === session.person.id || stores.includes(mch_store_id))) ?? refuse('员工不存在')
}

function inMonth(type: unknown, now = new Date()) {
  const month = new Date(now.getFullYear(), now.getMonth() - (num(type) === LAST_MONTH ? 1 : 0), 1)
  return (day: Date) => day.getFullYear() === month.getFullYear() && day.getMonth() === month.getMonth()
}

export const scores: Answers<ScoresApi> = {
  '/api/mch/userScore/getMchScoreRule': (_, { world }) => world.scoreRules.map(({ id, name, score, deducts }) => ({ id, name, score, change_type: deducts ? 2 : 1 })),

  '/api/mch/user/getUserScoreLogList': ({ type, page, limit, user_id }, session) => {
    const { id } = member(session, user_id)
    const within = inMonth(type)
    const log = session.world.scoreLog.filter(entry => entry.user_id === id && within(entry.created)).sort((one, other) => other.created.getTime() - one.created.getTime() || other.id - one.id)
    return {
      group_score: Object.entries(SCORE_GROUPS).map(([group, total_score]) => ({
        group, total_score, score: Math.max(0, sum(log.filter(entry => entry.group === group).map(({ number }) => number))),
      })),
      month_score: Math.max(0, sum(log.map(({ number }) => number))),
      list: pageOf(log, page, limit).map(entry => ({
        id: entry.id, title: entry.title, number: entry.number, create_time: timeText(entry.created), change_type: entry.number < 0 ? '扣减' : '增加',
      })),
    }
  },

  '/api/mch/user/addUserScoreLog': ({ title, score, user_id, rule_id, change_type }, session) => {
    const { person, world } = session
    if (![BOSS, MANAGER].includes(person.is_boss)) refuse('只有老板和店长可以编辑元气值')
    const rule = world.scoreRules.find(({ id }) => id === num(rule_id))
    const points = rule?.score ?? num(score)
    if (!(points > 0 && points <= 1000)) refuse('请填写1到1000之间的元气值')
    const takes = rule ? rule.deducts : num(change_type) !== 1
    const about = member(session, user_id)
    const reward = earn(world, about, takes ? -points : points, rule?.name ?? (String(title ?? '').trim().slice(0, 100) || '手动调整'), rule?.group ?? OTHER)
    // only one's own gain is celebrated
    return new Reply({}, about === person && !takes ? { score_info: reward } : {})
  },

  '/api/mch/userScore/getUserScoreLogInfo': ({ log_id }, session) => {
    const entry = session.world.scoreLog.find(({ id }) => id === num(log_id)) ?? refuse('记录不存在')
    const { headimgurl, nickname } = member(session, entry.user_id)
    return {
      user_info: { headimgurl: session.picture(headimgurl), user_name: nickname },
      score_info: { change_type: entry.number < 0 ? 2 : 1, number: Math.abs(entry.number), title: entry.title, create_time: timeText(entry.created) },
      text: `元气值类别：${entry.group}`, img_arr: [], video_arr: [], voice_arr: [],
    }
  },
}
