/*
 * Records sign-ins, gives points for them and lists the points gained and spent. Streaks and the
 * sign-ins left today are not stored but worked out from world.signIns. The world's signRule sets
 * how many sign-ins a day has and the seconds between them, and sign/index checks both through
 * leftOf before it adds a record.
 */
import type { PointsActions } from '../../contract/points'
import { addDays, dayText, monthText, timeText } from '../../src/rules/dates'
import { num, pageOf, refuse, type Answers } from '../answers'
import { movePoints, pointsOf } from '../rules/points'
import type { Session } from '../session'

const SCORE = 5
/** The seventh day in a row brings a gift. */
const GIFT = 20
const WEEK = 7

const RULE = `<p>1. 每天签到得 ${SCORE} 积分，连续签到第 ${WEEK} 天再送 ${GIFT} 积分。</p><p>2. 中断一天，连续天数重新计算。</p><p>3. 积分可以在积分商城兑换商品。</p>`

const daysOf = ({ world, person }: Session) => world.signIns.filter(({ user_id }) => user_id === person.id).map(({ day }) => day)

/** Days in a row up to today, or up to yesterday while today is still open. */
function runOf(days: string[]) {
  let day = new Date()
  if (!days.includes(dayText(day))) day = addDays(day, -1)
  let run = 0
  // Walks back until a day is missing; several sign-ins on one day count once.
  for (; days.includes(dayText(day)); day = addDays(day, -1)) run++
  return run
}

/** What is left of today's sign-ins, and how long the next one takes. */
function leftOf(session: Session) {
  const { times, wait } = session.world.signRule
  const today = session.world.signIns.filter(({ user_id, day }) => user_id === session.person.id && day === dayText(new Date()))
  const last = today.at(-1)?.at
  // Seconds are rounded up and don't fall below 0: 40.5 seconds after the last sign-in, a wait of
  // 60 leaves 20. With one sign-in a day there is no wait.
  return { left: times - today.length, wait: last && times > 1 ? Math.max(0, Math.ceil((last.getTime() + wait * 1000 - Date.now()) / 1000)) : 0 }
}

export const points: Answers<PointsActions> = {
  'sign/sign': ({ year, month }, session) => {
    const days = daysOf(session)
    const { times } = session.world.signRule
    const { left, wait } = leftOf(session)
    const now = new Date()
    // The month is sent counted from 1 while Date counts from 0; what is missing falls back to
    // today's year and month.
    const shown = monthText(new Date(num(year, now.getFullYear()), num(month, now.getMonth() + 1) - 1))
    // In sign_time each day appears once and without leading zeros, so 2024-03-05 becomes
    // 2024-3-5.
    return {
      score: pointsOf(session.world, session.person.id),
      sign_status: left > 0 && !wait ? 1 : 0,
      num: runOf(days),
      sign_time: [...new Set(days.filter(day => day.startsWith(shown)))].map(day => day.split('-').map(Number).join('-')),
      imgurl: session.picture('images/icon1/integral_bai.png'),
      details: RULE,
      is_many_time: times > 1 ? 1 : 0,
      score_num: times,
    }
  },

  'sign/index': (_, session) => {
    const { world, person } = session
    const { left, wait } = leftOf(session)
    if (left <= 0) refuse('今天已经签到过了')
    if (wait) refuse('还没有到下一次签到的时间')
    world.signIns.push({ user_id: person.id, day: dayText(new Date()), at: new Date() })
    // Read after the push, so that the run includes today.
    const days = daysOf(session)
    const run = runOf(days)
    // Later sign-ins on a seventh day see the same run and would bring the gift again. The first
    // one on day 7 or 14 gives 25 points, any other sign-in 5.
    const first = days.filter(day => day === dayText(new Date())).length === 1
    const sign_score = SCORE + (first && run % WEEK === 0 ? GIFT : 0)
    movePoints(world, person.id, '签到', sign_score)
    // left dates from before the push, hence the minus 1, while the wait is asked again to count
    // from this sign-in.
    return { sign_score, num: run, distance_next_time: leftOf(session).wait, surplus_sign_num: left - 1 }
  },

  'integral/records': ({ type, page }, session) => {
    const { world, person } = session
    const wanted = num(type)
    // Type 1 keeps gains, 0 keeps everything, and other values keep the rest. The filter makes a
    // new array, so reversing it does not disturb the world's own order.
    const own = world.pointsEntries.filter(entry => entry.user_id === person.id && (!wanted || entry.points > 0 === (wanted === 1))).reverse()
    return {
      score: pointsOf(world, person.id),
      sign: 1,
      rule: RULE,
      list: pageOf(own, page, 10).map(({ id, name, points: moved, created }) => ({ id, name, sign_time: timeText(created), sign_score: Math.abs(moved), status: moved > 0 ? 1 : 0 })),
    }
  },
}
