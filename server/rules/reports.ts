/*
 * Turns templates into forms to fill in, and stored reports into rows for whoever reads them. A
 * template is looked up among those the merchant can use, and its form starts out with this
 * month's figures. A single report is looked up among those the person may see, so the list and
 * the single view follow one rule. Nothing here writes to the world; figures, statuses and
 * permissions are worked out anew on each call.
 */
import type { ReportKind, WorkFinishStatus, WorkReport, WorkTemplateGroup } from '../../contract/reports'
import { dayText, monthText, timeText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import { managesReports, missing, MONTH_FIGURES } from '../../src/rules/reports'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import type { World } from '../world'
import { FINISHED } from '../world/appointments'
import { workOf } from '../world/members'
import type { Report, ReportTemplate } from '../world/reports'
import { achieved, targetOf } from './performance'
import { visibleStores } from './visibleStores'

export const REPORT_KINDS: Record<ReportKind, string> = { 1: '日计划', 2: '日总结', 3: '卫生检查' }

/** What a merchant can write with: its own templates, and those for everybody that it has not replaced. */
export function templatesOf({ world, person }: Session) {
  const own = world.reportTemplates.filter(({ mch_id }) => mch_id === person.mch_id)
  // A template for everybody has no `mch_id`, and `of` on an own one names the shared one it
  // replaces. With shared 1 and 2 and an own 12 whose `of` is 1, the result is 12 and 2.
  return [...own, ...world.reportTemplates.filter(({ id, mch_id }) => !mch_id && !own.some(template => template.of === id))]
}

/** Where the merchant has its own in place of a template, it is meant. */
export function findTemplate(session: Session, id: unknown) {
  // The replaced template is no longer in the list, so asking for 1 can only match the own 12
  // through its `of`.
  return templatesOf(session).find(template => template.id === num(id) || template.of === num(id))
}

/** This month's figures of whoever asks, without today's: performance from the book, counts from the summaries. */
function monthFigures({ world, person }: Session): Record<string, number> {
  const today = dayText(new Date())
  const month = monthText(today)
  // Only day summaries (type 2) count. Days compare as text, so on 2024-05-10 those of 1 to 9 May
  // are taken, and on the first of a month none.
  const items = world.reports
    .filter(workOf(person)).filter(({ type, created }) => type === 2 && dayText(created) < today && dayText(created).startsWith(month))
    .flatMap(({ details }) => details.flatMap(group => group.items))
  // Each pair names a field of the daily summary and the key under which its month's sum is given
  // back.
  const counts = Object.entries(MONTH_FIGURES).map(([figure, whole]) => [whole, sum(items.filter(({ field }) => field === figure).map(({ value }) => value))])
  // The month includes today, so today is taken off again: 900 in the month with 200 of it today
  // leaves 700.
  const month_performance = sum([achieved(world, person, month), -achieved(world, person, today)])
  const month_performance_target = targetOf(world, person, month)
  // These keys have to equal the `field` names of the report fields, because the form looks its
  // starting values up by them.
  return { ...Object.fromEntries(counts), month_performance, month_performance_target, performance_diff: missing(month_performance_target, month_performance) }
}

/** A template as it is filled in. */
export function groupsOf(session: Session, { type, name, fields, slots }: ReportTemplate): WorkTemplateGroup[] {
  // Type 3 is made of picture slots instead of report fields. It gives one group named after the
  // template, none of its pictures is required, and a sample stands in as the value where there is
  // one.
  if (type === 3) {
    return [{ group: name, sublist: slots.map(slot => ({ field_id: slot.id, field: '', name: slot.name, field_type: 'image', is_must: 0, value: slot.sample && session.picture(slot.sample) })) }]
  }
  const figures = monthFigures(session)
  // The template decides the order and what is required, the report field the rest. An id without
  // a report field drops out silently.
  const asked = fields.flatMap(({ field_id, must }) => session.world.reportFields.filter(({ id }) => id === field_id).map(field => ({ ...field, must })))
  // A Set keeps the order of first appearance: fields of groups A, B, A give A, then B, with both
  // fields of A together.
  return [...new Set(asked.map(({ group }) => group))].map(group => ({
    group,
    sublist: asked.filter(field => field.group === group).map(({ id, field, name, field_type, must }) => ({
      field_id: id, field, name, field_type, is_must: Number(must), value: figures[field] ?? '',
    })),
  }))
}

/** The own reports, and those of the stores that the person may look at, the latest first. */
export function reportsOf(session: Session) {
  const stores = visibleStores(session).map(({ id }) => id)
  const isOwn = workOf(session.person)
  // One test with two ways in, so an own report from a visible store still appears once.
  return session.world.reports.filter(report => isOwn(report) || stores.includes(report.store_id))
}

/**
 * An id outside the person's view is refused in the same words as one that no longer exists.
 */
export function reportOf(session: Session, id: unknown) {
  return reportsOf(session).find(report => report.id === num(id)) ?? refuse('这份汇报已被删除')
}

/** Which reports the person has sent today: one of each kind. */
export function finishedToday({ world, person }: Session): WorkFinishStatus {
  const today = dayText(new Date())
  const sent = (kind: ReportKind) => world.reports.filter(workOf(person)).some(({ type, created }) => type === kind && dayText(created) === today)
  return { status_1: sent(1), status_2: sent(2), status_3: sent(3) }
}

/**
 * 1 or 0 for the screen. It serves reports and comments alike, with `user_id` being whoever wrote
 * the one in question.
 */
export const mayDelete = ({ person }: Session, user_id: number) => Number(user_id === person.id || managesReports(person))

const nameOf = ({ people }: World, id: number) => people.find(person => person.id === id)?.nickname ?? ''

/** A report as whoever asks reads it. */
export function reportRow(session: Session, report: Report): WorkReport {
  const { world, person } = session
  // Empty text stays empty instead of being made into a picture address.
  const shown = (value: string) => value && session.picture(value)
  // An item that has a `sample`, even an empty one, holds a picture and its value is turned into
  // an address; without one the value goes out as written.
  return {
    id: report.id,
    type: report.type,
    user_name: nameOf(world, report.user_id),
    created_at: timeText(report.created),
    mch_store_name: world.branches.find(({ id }) => id === report.store_id)?.name ?? '',
    appoint_info: report.appointments.map(({ order, name, services, sale_plan }) => {
      // Read from the appointment as it is now, not as it was when the report was sent, and shared
      // by all services of that appointment.
      const status = Number(world.appointments.some(({ id, confirmation }) => id === order && confirmation === FINISHED))
      return {
        consumerName: name, sale_plan,
        product_arr: services.map(service => ({ status, product_name: world.services.find(({ product_id }) => product_id === service)?.product_name ?? '' })),
      }
    }),
    details_info: report.details.map(({ group, items }) => ({
      group,
      sublist: items.map(({ name, value, sample }) => ({ field_name: name, value: sample === undefined ? value : shown(value), default_value: shown(sample ?? '') })),
    })),
    file_path: report.files.map(shown),
    is_best: Number(report.best),
    is_del: mayDelete(session, report.user_id),
    is_like: Number(report.likes.includes(person.id)),
    like_num: report.likes.length,
    comment_arr: report.comments.map(({ id, user_id, content }) => ({ id, content, user_name: nameOf(world, user_id), is_del: mayDelete(session, user_id) })),
  }
}
