/*
 * Serves the feed of work reports: the list with its search, deleting, likes and comments. What a
 * request names is looked up through reportsOf or reportOf from the report rules, and mayDelete
 * decides on removing reports and comments alike. Likes and comments are kept on the report
 * itself, so they go when it is deleted.
 */
import type { ReportFeedApi } from '../../contract/reports'
import { dayText, parseTime } from '../../src/rules/dates'
import { num, pageOf, refuse, type Answers } from '../answers'
import { keep, once } from '../once'
import { finishedToday, mayDelete, reportOf, reportRow, reportsOf } from '../rules/reports'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Report } from '../world/reports'

/** Likes and comments name what they are about by a number. */
const REPORT = 3

/** "2024-3-5" as the records have it; empty where no day was asked for. */
const dayOf = (text: unknown) => text ? dayText(parseTime(String(text))) : ''

/** Whether a word stands in a report: who wrote it, for whom, and what. */
function finder({ world }: Session, word: string) {
  // Matching people and services are collected once per search, so testing a report only looks up
  // ids instead of going through all names again.
  const people = new Set(world.people.filter(({ nickname }) => nickname.includes(word)).map(({ id }) => id))
  const services = new Set(world.services.filter(({ product_name }) => product_name.includes(word)).map(({ product_id }) => product_id))
  // An item's value is searched only where it has no sample; otherwise its name alone can match.
  return ({ user_id, appointments, details }: Report) => people.has(user_id)
    || appointments.some(({ name, sale_plan, services: planned }) => name.includes(word) || sale_plan.includes(word) || planned.some(id => services.has(id)))
    || details.some(({ group, items }) => group.includes(word) || items.some(({ name, value, sample }) => name.includes(word) || sample === undefined && value.includes(word)))
}

function asked(session: Session, type: unknown, id: unknown) {
  // Other types are refused before the id is looked at, since it would be the number of something
  // else.
  return num(type) === REPORT ? reportOf(session, id) : refuse('这份汇报已被删除')
}

export const reportFeed: Answers<ReportFeedApi> = {
  '/api/mch/work/getWorkReportFinishStatus': (_, session) => finishedToday(session),

  '/api/mch/work/getWorkReportList': ({ page, limit, user_id, mch_store_id, s_date, e_date, search }, session) => {
    const [first, last] = [dayOf(s_date), dayOf(e_date)]
    const word = String(search ?? '').trim()
    // An empty word leaves this empty too, and the filter below then lets each report through.
    const has = word && finder(session, word)
    const found = reportsOf(session).filter((report) => {
      // A user or store of 0 means that it was not asked for.
      if (num(user_id) && report.user_id !== num(user_id) || num(mch_store_id) && report.store_id !== num(mch_store_id)) return false
      // The day is worked out only when a bound was given; without one it is not compared.
      const day = first || last ? dayText(report.created) : ''
      // Each bound works alone and includes its own day: with only a first day of the 5th, reports
      // of the 5th and later pass.
      return (!first || day >= first) && (!last || day <= last) && (!has || has(report))
    })
    return { data: pageOf(found, page, limit).map(report => reportRow(session, report)) }
  },

  '/api/mch/work/delWorkReportInfo': ({ report_id }, session) => {
    const report = reportOf(session, report_id)
    if (!mayDelete(session, report.user_id)) refuse('只能删除自己的汇报')
    // indexOf goes by identity, so reportOf has to hand out the very object in world.reports. For
    // a copy it would give -1, and splice would then remove the last report.
    session.world.reports.splice(session.world.reports.indexOf(report), 1)
    return {}
  },

  '/api/mch/employee/clickLike': ({ join_id, type }, session) => {
    const report = asked(session, type, join_id)
    const { id } = session.person
    const liked = report.likes.includes(id)
    report.likes = liked ? report.likes.filter(one => one !== id) : [...report.likes, id]
    // Tells the state after the tap: 1 when the like was added, 0 when it was taken back.
    return { status: Number(!liked) }
  },

  '/api/mch/employee/addEmployeeComment': once(({ join_id, type, content }, session) => {
    const report = asked(session, type, join_id)
    // The id is read from what keep returns. New ids are numbered through the comments of all
    // reports, which lets delEmployeeComment find a comment by its id alone.
    const { id: comment_id } = keep(session, report.comments, { content: String(content ?? '') }, () => ({
      id: nextId(session.world.reports.flatMap(({ comments }) => comments)), user_id: session.person.id,
    }))
    return { comment_id }
  }),

  '/api/mch/employee/delEmployeeComment': ({ comment_id }, session) => {
    // Only reports from reportsOf are searched, so a comment on another report is answered as
    // already deleted.
    const report = reportsOf(session).find(({ comments }) => comments.some(({ id }) => id === num(comment_id)))
    const comment = report?.comments.find(({ id }) => id === num(comment_id))
    if (!report || !comment) return refuse('这条评论已被删除')
    if (!mayDelete(session, comment.user_id)) return refuse('只能删除自己的评论')
    report.comments = report.comments.filter(one => one !== comment)
    return {}
  },
}
