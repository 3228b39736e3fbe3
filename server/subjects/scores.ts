/*
 * Serves the points that staff earn and lose: a month's log, single entries, manual bookings, and
 * the boss's settings for rules, rule scores and the pass mark. Reads and bookings take their
 * rules from rulesOf for the person's own merchant. Log entries carry signed numbers, so a
 * deduction is a negative number here and becomes a change_type only on the way out. The handlers
 * that change settings call asBoss before touching the world. Bookings and new rules run inside
 * once, together with made and keep.
 */
import type { ScoresApi } from '../../contract/scores'
import { dayText, timeText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import { SCOPES } from '../../src/rules/staff'
import { num, pageOf, refuse, Reply, type Answers } from '../answers'
import { keep, made, once } from '../once'
import { addPoints, enteredPoints, givesPoints, inMonth, passMarkOf, pointsIn, rulesOf, takeBack } from '../rules/rewards'
import { memberOf } from '../rules/visibleStores'
import type { Session } from '../session'
import { nextId } from '../world'
import { workOf } from '../world/members'
import { SCORE_GROUPS, type ScoreGroupName } from '../world/scores'

/**
 * The key order of SCORE_GROUPS sets the order in which groups are listed, and these names are the
 * only ones accepted for a new rule.
 */
const GROUPS = Object.keys(SCORE_GROUPS) as ScoreGroupName[]

const LAST_MONTH = 2

/** Where points go that follow no rule. */
const OTHER: ScoreGroupName = '团队协作'

/**
 * Stops the request for anybody but the boss, so it has to run before the first change to the
 * world.
 */
function asBoss({ person }: Session) {
  if (person.is_boss !== SCOPES.boss) refuse('只有老板可以修改积分规则')
}

export const scores: Answers<ScoresApi> = {
  '/api/mch/userScore/getMchScoreRule': (_, session) => rulesOf(session.world, session.person.mch_id).map(({ id, name, score, deducts }) => ({ id, name, score, change_type: deducts ? 2 : 1 })),

  '/api/mch/user/getUserScoreLogList': ({ type, page, limit, user_id }, session) => {
    const member = memberOf(session, user_id)
    // Only a type of 2 passes 1 to inMonth; every other value passes 0. The same test then serves
    // both the log and month_score, so the two cover the same period.
    const within = inMonth(num(type) === LAST_MONTH ? 1 : 0)
    // Newest first, with the higher id first among entries of the same moment, which keeps the
    // order stable from page to page. The filters make a new array, so sorting leaves the world's
    // log as it is.
    const log = session.world.scoreLog.filter(workOf(member)).filter(entry => within(dayText(entry.created))).sort((one, other) => other.created.getTime() - one.created.getTime() || other.id - one.id)
    // Group scores are summed over the whole filtered log, not just the page shown. A group does
    // not go below zero: entries of 3 and -5 sum to -2 and are shown as 0.
    return {
      group_score: Object.entries(SCORE_GROUPS).map(([group, total_score]) => ({
        group, total_score, score: Math.max(0, sum(log.filter(entry => entry.group === group).map(({ number }) => number))),
      })),
      month_score: pointsIn(session.world, member, within),
      list: pageOf(log, page, limit).map(entry => ({
        id: entry.id, title: entry.title, number: entry.number, create_time: timeText(entry.created), change_type: entry.number < 0 ? '扣减' : '增加',
      })),
    }
  },

  '/api/mch/user/addUserScoreLog': once(({ title, score, user_id, rule_id, change_type }, session) => {
    const { person, world } = session
    if (person.is_boss !== SCOPES.boss && person.is_boss !== SCOPES.manager) refuse('只有老板和店长可以编辑元气值')
    const rule = rulesOf(session.world, session.person.mch_id).find(({ id }) => id === num(rule_id))
    // The score of a matching rule wins over the one sent, which counts only when no rule is
    // found. A result of 0 is refused in either case.
    const points = (rule?.score ?? enteredPoints(score)) || refuse('请填写1到1000之间的元气值')
    // A rule brings its own direction. Without one, any change_type other than 1 means a
    // deduction.
    const takes = rule ? rule.deducts : num(change_type) !== 1
    const about = memberOf(session, user_id)
    if (!givesPoints(person, about)) refuse(about === person ? '不能修改自己的元气值' : '没有修改该员工元气值的权限')
    // An entry that made finds for this request is taken back before the new one is booked, so the
    // points do not count twice. The refusals above come first: a refused request leaves the log
    // untouched.
    const before = made(session, world.scoreLog)
    if (before) takeBack(world, before)
    const reward = addPoints(world, about, {
      title: rule?.name ?? (String(title ?? '').trim() || '手动调整'), group: rule?.group ?? OTHER, number: takes ? -points : points,
    })
    // only one's own gain is celebrated
    return new Reply({}, about === person && !takes ? { score_info: reward } : {})
  }),

  '/api/mch/userScore/getUserScoreLogInfo': ({ log_id }, session) => {
    const entry = session.world.scoreLog.find(({ id }) => id === num(log_id)) ?? refuse('记录不存在')
    const member = memberOf(session, entry.user_id)
    // The id is looked up among all entries, so the entry must also pass workOf for its member. A
    // mismatch gets the same answer as an unknown id.
    if (!workOf(member)(entry)) refuse('记录不存在')
    const { headimgurl, nickname } = member
    return {
      user_info: { headimgurl: session.picture(headimgurl), user_name: nickname },
      score_info: { change_type: entry.number < 0 ? 2 : 1, number: Math.abs(entry.number), title: entry.title, create_time: timeText(entry.created) },
      text: `元气值类别：${entry.group}`,
      img_arr: entry.evidence?.pictures ?? [],
      video_arr: entry.evidence?.films ?? [],
      voice_arr: entry.evidence?.voices ?? [],
    }
  },

  '/api/mch/user/getScoreRuleData': (_, session) => ({
    pass_mark: passMarkOf(session),
    group_arr: GROUPS,
    data: GROUPS.map(rule_group => ({
      rule_group,
      list: rulesOf(session.world, session.person.mch_id).filter(({ group }) => group === rule_group).map(({ id, name, score, deducts, mch_id }) => ({ id, name, score, change_type: deducts ? 2 : 1, source: mch_id ? 2 : 1 })),
    })),
  }),

  '/api/mch/user/editScoreRuleData': ({ data = [] }, session) => {
    asBoss(session)
    // All sent scores are worked out before the first one is stored. An id without a matching rule
    // yields no rule and is skipped below.
    const edited = data.flatMap(({ list }) => list).map(({ id, score }) => ({ rule: rulesOf(session.world, session.person.mch_id).find(rule => rule.id === num(id)), score: enteredPoints(score) }))
    // The key joins merchant and rule, for example "3 12", so a changed score belongs to one
    // merchant and the rule object itself stays unchanged.
    for (const { rule, score } of edited) if (rule) session.world.ruleScores.set(`${session.person.mch_id} ${rule.id}`, score)
    return {}
  },

  '/api/mch/user/delMchScoreRule': ({ id }, session) => {
    asBoss(session)
    // A rule without a mch_id cannot be deleted here. Those are the ones getScoreRuleData reports
    // with source 1.
    const rule = rulesOf(session.world, session.person.mch_id).find(one => one.id === num(id) && one.mch_id) ?? refuse('只能删除自己添加的规则')
    session.world.scoreRules = session.world.scoreRules.filter(one => one.id !== rule.id)
    return {}
  },

  '/api/mch/user/editMchPassMark': ({ pass_mark }, session) => {
    asBoss(session)
    const mark = num(pass_mark)
    // The refusal happens while the arguments are evaluated, so a mark such as 0 or 1.5 leaves the
    // stored one in place.
    session.world.passMarks.set(session.person.mch_id, Number.isSafeInteger(mark) && mark > 0 ? mark : refuse('请填写及格元气值'))
    return {}
  },

  '/api/mch/user/addMchScoreRule': once(({ group, name, score, change_type }, session) => {
    asBoss(session)
    const { world, person } = session
    // The name is trimmed before it is cut to 30 characters, and a blank one, an unknown group or
    // a score of 0 is refused before keep is called. The id and merchant come from a separate
    // function, apart from the fields that the form supplies.
    keep(session, world.scoreRules, {
      name: String(name ?? '').trim().slice(0, 30) || refuse('请填写绩效名称'),
      group: GROUPS.find(one => one === group) ?? refuse('请选择绩效类型'),
      score: enteredPoints(score) || refuse('请填写绩效分值'),
      deducts: num(change_type) === 2,
    }, () => ({ id: nextId(world.scoreRules), mch_id: person.mch_id }))
    return {}
  }),
}
