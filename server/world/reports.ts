/*
 * Builds the report templates with their fields, then writes about forty days of reports for the
 * first merchant's staff from their appointments and targets. For each person the days run from
 * the oldest to today, since the month's totals grow from one day to the next. A day with bookings
 * gives a plan, and once it is over also a summary and sometimes a hygiene check. At the end the
 * reports of all staff are sorted by time and only then numbered.
 */
import type { ReportKind } from '../../contract/reports'
import { addDays, dayText, monthText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import { missing, MONTH_FIGURES, type DayFigure } from '../../src/rules/reports'
import { FINISHED, type Appointment } from './appointments'
import type { Person } from './people'
import type { Target } from './plans'
import type { Comment } from './records'

/** What a plan or a summary can ask for. */
export interface ReportField {
  id: number
  /** Whose own it is; without one it serves every merchant. */
  mch_id?: number
  group: string
  /** Names a figure that is counted together. */
  field: string
  name: string
  field_type: 'number' | 'textarea'
}

export interface ReportTemplate {
  id: number
  type: ReportKind
  name: string
  /** Whose own it is; without one it serves every merchant. */
  mch_id?: number
  /** The template for every merchant that this one replaces for its own. */
  of?: number
  /** What a plan or a summary asks for. */
  fields: { field_id: number, must: boolean }[]
  /** What a hygiene check shows. */
  slots: { id: number, name: string, sample: string }[]
}

/** What was written into a field, or the photo that was taken after a sample. */
export interface ReportItem {
  field: string
  name: string
  value: string
  sample?: string
}

export interface ReportedAppointment {
  /** 0: it stands in no book. */
  order: number
  customer: number
  name: string
  start: string
  services: number[]
  sale_plan: string
}

export interface Report {
  id: number
  type: ReportKind
  mch_id: number
  store_id: number
  user_id: number
  template_id: number
  appointments: ReportedAppointment[]
  details: { group: string, items: ReportItem[] }[]
  /** Below the static base, or whole addresses. */
  files: string[]
  likes: number[]
  best: boolean
  comments: Comment[]
  created: Date
}

export interface Reports {
  reportFields: ReportField[]
  reportTemplates: ReportTemplate[]
  /** The latest first. */
  reports: Report[]
}

/** Fields by their title: key and name; those without a key are texts, a "*" says that they must be filled in. */
type Groups = Record<string, [field: string, name: string][]>

const VISITS: Groups[string] = [['customer_num', '客流人次'], ['month_customer_num', '本月客流']]
const PLAN: Groups = {
  客户: VISITS,
  业绩: [['performance_target', '今日业绩目标'], ['month_performance_target', '本月业绩目标']],
  工作安排: [['text', '今日重点工作*'], ['text', '需要的支持']],
}
/**
 * `performance_target` is the goal in a plan but the performance reached here. The key alone
 * therefore does not tell fields apart; group and name do.
 */
const SUMMARY: Groups = {
  客户: [...VISITS, ['new_customer_num', '新客人数'], ['month_new_customer_num', '本月新客']],
  业绩: [['performance_target', '今日业绩'], ['month_performance', '本月业绩'], ['month_performance_target', '本月业绩目标'], ['performance_diff', '距目标还差']],
  消耗: [['nursing_costs', '护理消耗'], ['month_nursing_costs', '本月护理消耗'], ['labor_costs', '手工费'], ['month_labor_costs', '本月手工费'], ['product_num', '项目个数'], ['month_product_num', '本月项目个数']],
  总结: [['text', '今日收获*'], ['text', '明日改进']],
}
const SHORT: Groups = { 客户: VISITS, 总结: [['text', '今日亮点*'], ['text', '客户反馈'], ['text', '明日改进']] }
const SLOTS: Record<string, string[]> = { 护理间: ['床品更换', '仪器擦拭', '毛巾消毒', '垃圾清理'], 前台: ['台面整洁', '产品陈列', '茶水区'] }

const FOCUS = ['完成两位老客的回访，邀约周末到店。', '重点跟进光子嫩肤疗程客户，护理后拍照存档。', '整理护理间耗材，补齐一次性用品。', '练习新品话术，向三位客户介绍秋冬修护方案。']
const SUPPORT = ['', '下午两位客户同时到店，需要一位同事帮忙接待。', '', '']
const LEARNT = ['客户对补水后的状态很满意，主动约了下次时间。', '沟通时先问感受再讲方案，客户更愿意听。', '今天到店准时，护理流程顺畅，没有等待。', '两位沉睡客户回店，已重新制定护理计划。']
const BETTER = ['护理前的皮肤检测要更细致。', '提前一天确认预约，减少临时改期。', '', '下班前半小时完成仪器消毒。']
const REPLIES = ['辛苦了，安排得很清楚！', '光子嫩肤的客户记得提醒防晒', '继续加油', '这个方法很好，早会分享一下', '需要帮忙随时叫我']

const pick = <Value>(values: Value[], at: number) => values[at % values.length]
/** The longest month, and some days of the one before. */
const DAYS = 40
const HOUR = 3_600_000

function seedTemplates() {
  const reportFields: ReportField[] = []
  const reportTemplates: ReportTemplate[] = []
  // The fields of a template refer to the shared list by id, so that list grows only when a group
  // asks for a new name.
  const add = (type: ReportKind, name: string, groups: Groups, places: string[] = [], mch_id?: number) => {
    const fields = Object.entries(groups).flatMap(([group, rows]) => rows.map(([field, label]) => {
      const text = field === 'text'
      const name = label.replace('*', '')
      // what several templates ask for is one field
      const known = reportFields.find(one => one.group === group && one.name === name)
      // The visits get 1 and 2 from the first template, and the summary finds them again under the
      // same ids. Its own first new field becomes 7, after the six of the plan.
      const id = known?.id ?? reportFields.length + 1
      if (!known) reportFields.push({ id, group, field: text ? '' : field, name, field_type: text ? 'textarea' : 'number' })
      // The star belongs to the template and not to the shared field, so the same field can be
      // required in one and optional in another.
      return { field_id: id, must: label.endsWith('*') }
    }))
    // Must run before the push below, as the length still leaves out this template: the third one
    // gets slots 300 to 303.
    const slots = places.map((place, at) => ({ id: (reportTemplates.length + 1) * 100 + at, name: place, sample: `images/care/${at * 4 + reportTemplates.length % 2}.jpg` }))
    reportTemplates.push({ id: reportTemplates.length + 1, type, name, mch_id, fields, slots })
  }
  // The order matters: the first three get the ids 1, 2 and 3, the same as their types, and
  // `seedReports` relies on it both for `template_id` and for its places in the list.
  add(1, '美容师日计划', PLAN)
  add(2, '美容师日总结', SUMMARY)
  add(3, '护理间卫生检查', {}, SLOTS.护理间)
  add(1, '顾问日计划', { 客户: VISITS, 工作安排: PLAN.工作安排 })
  add(2, '店内简版日总结', SHORT, [], 1)
  add(3, '前台卫生检查', {}, SLOTS.前台, 1)
  return { reportFields, reportTemplates }
}

/** The day of a member of staff in figures, as the book has it. */
function figuresOf(done: Appointment[], at: number): Record<DayFigure, number> {
  const all = (key: 'nursing_costs' | 'labor_costs' | 'product_num' | 'performance') => sum(done.map(({ amounts }) => amounts?.[key]))
  // New customers are not counted from the book; one is assumed wherever `at` leaves 1 when
  // divided by 4.
  return {
    customer_num: done.length, new_customer_num: at % 4 === 1 ? 1 : 0, performance_target: all('performance'),
    nursing_costs: all('nursing_costs'), labor_costs: all('labor_costs'), product_num: all('product_num'),
  }
}

/** The staff have reported on every working day; of today there are some plans so far. */
export function seedReports(people: Person[], appointments: Appointment[], targets: Target[], now: Date): Reports {
  const { reportFields, reportTemplates } = seedTemplates()
  const staff = people.filter(({ mch_id, mch_store_id }) => mch_id === 1 && mch_store_id)
  const reports: Omit<Report, 'id'>[] = []
  let comment = 0

  // Keyed by the name of a field without its star. Text fields have an empty `field`, so a name
  // that is not found here ends up with an empty value.
  const texts: Record<string, string[]> = { 今日重点工作: FOCUS, 需要的支持: SUPPORT, 今日收获: LEARNT, 明日改进: BETTER }

  function detailsOf({ fields }: ReportTemplate, figures: Record<string, number>, at: number) {
    const asked = fields.flatMap(({ field_id }) => reportFields.filter(({ id }) => id === field_id))
    // Groups keep the order in which the template first asks for them. A figure of 0 is written as
    // "0", while one that is not given becomes an empty text.
    return [...new Set(asked.map(({ group }) => group))].map(group => ({
      group,
      items: asked.filter(field => field.group === group).map(({ field, name }) => ({ field, name, value: texts[name] ? pick(texts[name], at) : String(figures[field] ?? '') })),
    }))
  }

  for (const [who, person] of staff.entries()) {
    // Likes and comments come only from colleagues in the same store and from a boss, never from
    // the author.
    const others = staff.filter(({ id, mch_store_id, is_boss }) => id !== person.id && (mch_store_id === person.mch_store_id || is_boss === 1))
    const month: Record<string, number> = {}
    let current = ''

    // Has to count down to today: going the other way, a summary would hold the totals of later
    // days.
    for (let ago = DAYS; ago >= 0; ago--) {
      const at = who * 3 + ago
      const date = addDays(now, -ago)
      const day = dayText(date)
      const booked = appointments.filter(one => one.day === day && one.blocks[0].user_id === person.id)
      // a day off; and those who come first in the list have not written anything today
      if (!booked.length || (!ago && who < 3)) continue
      // Happens on the first booked day of each month, and on the very first one because `current`
      // starts empty. Without the zeros the additions below would give `NaN`.
      if (current !== monthText(day)) {
        current = monthText(day)
        for (const figure of Object.values(MONTH_FIGURES)) month[figure] = 0
      }
      // Needs `current` from the step above. Inside the callback `month` is the month of the
      // target and hides the totals of the same name.
      const target = targets.find(({ user_id, month }) => user_id === person.id && month === current)?.amount ?? 0
      const midnight = new Date(date.getFullYear(), date.getMonth(), date.getDate()).getTime()

      // Past reports are dated at the given hour plus `at` minutes. Today's lie ten minutes apart
      // by person, counted back from now, but never before midnight, so that they stay on their
      // day.
      const add = (type: ReportKind, hour: number, more: Pick<Report, 'appointments' | 'details'>) => reports.push({
        type, mch_id: person.mch_id, store_id: person.mch_store_id, user_id: person.id, template_id: type, ...more,
        files: type < 3 && (at + type) % 3 === 0 ? [`images/care/${at}.jpg`, `images/care/${at + 1}.jpg`, ...at % 2 ? [`videos/${at}.mp4`] : [`images/care/${at + 3}.jpg`]] : [],
        likes: others.slice(0, (at + type) % 4).map(({ id }) => id),
        best: (at + type) % 13 === 0,
        comments: (at + type) % 3 === 1 ? others.slice(0, 1 + at % 2).map(({ id }, of) => ({ id: ++comment, user_id: id, content: pick(REPLIES, at + of) })) : [],
        created: new Date(ago ? midnight + hour * HOUR + at * 60_000 : Math.max(midnight, now.getTime() - who * HOUR / 6)),
      })

      // The totals do not hold this day yet, so its bookings are added here: 20 visits so far and
      // 3 booked show as 23. A plan counts all bookings, a summary only the finished ones.
      add(1, 9, {
        appointments: booked.map(({ id, customer, name, blocks: [{ start, services }] }, of) => ({
          order: id, customer, name, start, services: services.map(({ product_id }) => product_id), sale_plan: of % 2 ? '' : '护理后介绍疗程套餐',
        })),
        details: detailsOf(reportTemplates[0], {
          customer_num: booked.length, month_customer_num: month.month_customer_num + booked.length, performance_target: 800 + at % 5 * 200, month_performance_target: target,
        }, at),
      })
      if (!ago) continue

      const figures = figuresOf(booked.filter(({ confirmation }) => confirmation === FINISHED), at)
      // Comes before the summary is written, because its monthly figures include the day itself.
      for (const [figure, whole] of Object.entries(MONTH_FIGURES)) month[whole] += figures[figure as DayFigure]
      add(2, 20, { appointments: [], details: detailsOf(reportTemplates[1], { ...figures, ...month, month_performance_target: target, performance_diff: missing(target, month.month_performance) }, at) })
      // As `at` is three times the person's place plus `ago`, this depends on `ago` alone: checks
      // fall on the same days for everyone, 3, 6, 9 and so on days ago.
      if (at % 3) continue
      add(3, 21, {
        appointments: [],
        details: [{ group: reportTemplates[2].name, items: reportTemplates[2].slots.map(({ name, sample }, of) => ({ field: '', name, sample, value: of === 3 && at % 2 ? '' : `images/care/${at + of * 4}.jpg` })) }],
      })
    }
  }

  // Sorting first gives the latest report the highest id, 40000, and lets the ids fall with age.
  reports.sort((one, other) => other.created.getTime() - one.created.getTime())
  return { reportFields, reportTemplates, reports: reports.map((report, at) => ({ id: 40_000 - at, ...report })) }
}
