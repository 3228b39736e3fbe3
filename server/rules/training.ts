import type { BatchPlan, PracticePlan } from '../../contract/training'
import { addDays, dayText, parseTime } from '../../src/rules/dates'
import { SCOPES } from '../../src/rules/staff'
import { num, refuse, type Sent } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Course } from '../world/college'
import type { Member } from '../world/members'
import type { Person } from '../world/people'
import type { Practice } from '../world/records'
import type { TrainingPlan, TrainingTerms } from '../world/training'
import { courseOf, reaches } from './college'
import { daysBetween, practicesOf, type Within } from './results'
import { memberOf, visibleStaff } from './visibleStores'

const COURSE = 1
const GUIDE = 2

const runs = ({ s_date, e_date }: TrainingTerms): Within => day => day >= s_date && (!e_date || day <= e_date)

/** The plans that a member practises by. */
export const plansOf = ({ trainingPlans }: World, { id, mch_id }: Member) => trainingPlans.filter(plan => plan.mch_id === mch_id && plan.user_ids.includes(id))

/** Whether something was practised for a plan. */
const isOf = ({ type, join_id }: TrainingPlan, practice: Pick<Practice, 'join_id' | 'course_id'>) =>
  (type === COURSE ? practice.course_id : practice.join_id) === join_id

/** What a member has practised for a plan since it was theirs, and while it ran. */
export function practisedFor(world: World, plan: TrainingPlan, user_id: number, within: Within) {
  const running = runs(plan)
  const since = plan.since[user_id] ?? plan.s_date
  return practicesOf(world, { id: user_id, mch_id: plan.mch_id }, day => day >= since && running(day) && within(day)).filter(practice => isOf(plan, practice))
}

/** Those of some people whom a course is not open to, in words; empty while it is open to all. */
function closedTo(world: World, course: Course, user_ids: number[]) {
  const names = world.people.filter(person => user_ids.includes(person.id) && !reaches({ world, person }, course)).map(({ nickname }) => nickname)
  return names.length ? `该课程未对${names.slice(0, 3).join('、')}${names.length > 3 ? `等${names.length}人` : ''}开放` : ''
}

/** Why nothing can be practised for a plan, or not by some of its people; empty while all can. */
export function obstacle(world: World, { type, join_id }: Pick<TrainingPlan, 'type' | 'join_id'>, user_ids: number[] = []) {
  if (type !== COURSE) return world.guideTemplates.some(({ id }) => id === join_id) ? '' : '工作节点已被删除，暂停训练'
  const course = world.courses.find(({ id }) => id === join_id)
  if (!course) return '课程已被删除，暂停训练'
  if (course.status !== 1) return '课程已失效，暂停训练'
  return course.is_comment ? closedTo(world, course, user_ids) : '课程已关闭评论，暂停训练'
}

/** After courses, or whom they are open to, were changed: a plan rests for those who cannot practise it. */
export function restOrGoOn(world: World) {
  const today = dayText(new Date())
  for (const plan of world.trainingPlans.filter(({ type }) => type === COURSE)) {
    for (const user_id of plan.user_ids) {
      const pause = plan.pauses?.find(one => one.user_id === user_id && !one.until)
      const rests = !!obstacle(world, plan, [user_id])
      if (rests && !pause) plan.pauses = [...plan.pauses ?? [], { user_id, from: today }]
      if (!rests && pause) pause.until = today
    }
  }
}

/** How often a member had to practise on each day: not before the plan was theirs, as it was asked for then, and never while nothing can be practised. */
export function targetsOf(world: World, plan: TrainingPlan, user_id: number): (day: string) => number {
  if (obstacle(world, plan, [user_id])) return () => 0
  return (day) => {
    if (plan.pauses?.some(({ from, until = day, ...one }) => one.user_id === user_id && day >= from && day < until)) return 0
    const terms = plan.former.find(({ before }) => day < before) ?? plan
    return day >= (plan.since[user_id] ?? plan.s_date) && runs(plan)(day) && runs(terms)(day) ? terms.target_num : 0
  }
}

/** The days up to a last one on which a member had to practise. */
export function daysOf(world: World, plan: TrainingPlan, user_id: number, last: string) {
  return daysBetween(plan.s_date, last).filter(targetsOf(world, plan, user_id))
}

/** Past days on which a member stayed below the target. */
export function interruptions(world: World, plan: TrainingPlan, user_id: number, within: Within) {
  const times = new Map<string, number>()
  for (const { created } of practisedFor(world, plan, user_id, within)) times.set(dayText(created), (times.get(dayText(created)) ?? 0) + 1)
  const target = targetsOf(world, plan, user_id)
  return daysBetween(plan.s_date, dayText(addDays(new Date(), -1))).filter(day => within(day) && (times.get(day) ?? 0) < target(day)).length
}

/** Tells those who want to know that a member has done the day's practice. */
export function reportPractice(world: World, person: Person, practised: Pick<Practice, 'join_id' | 'course_id'>) {
  const today = dayText(new Date())
  for (const plan of plansOf(world, person).filter(one => isOf(one, practised))) {
    if (practisedFor(world, plan, person.id, day => day === today).length !== plan.target_num) continue
    const told = world.people.filter(({ id, mch_id, is_boss, mch_store_id }) => id !== person.id && mch_id === person.mch_id
      && (is_boss === SCOPES.boss ? plan.remind_boss : plan.remind_manager && is_boss === SCOPES.manager && mch_store_id === person.mch_store_id))
    for (const { id: user_id } of told) {
      world.messages.unshift({
        id: nextId(world.messages), mch_id: person.mch_id, user_id, read: false, title: '训练提醒', content: `${person.nickname}完成了今天的训练“${plan.name}”。`,
        jump_url: `/pages/pagestore/tabbar/trainDeatil?id=${plan.id}&user_id=${person.id}`, created: new Date(),
      })
    }
  }
}

/** Whether a member practises something by a plan that still runs. */
export function isPlanned({ world, person }: Session, practised: Pick<Practice, 'join_id' | 'course_id'>) {
  const today = dayText(new Date())
  return plansOf(world, person).some(plan => isOf(plan, practised) && (!plan.e_date || plan.e_date >= today))
}

export function contentName({ courses, guideTemplates }: World, { type, join_id }: Pick<TrainingPlan, 'type' | 'join_id'>) {
  return type === COURSE ? courses.find(({ id }) => id === join_id)?.title : guideTemplates.find(({ id }) => id === join_id)?.name
}

/** From today on, for people who get a plan. */
export function sinceToday(user_ids: number[]) {
  const today = dayText(new Date())
  return Object.fromEntries(user_ids.map(id => [id, today]))
}

/**
 * Changes a plan for those whom the person looks after. Others who have it keep it as it is: then the changed one
 * is a plan of its own.
 */
export function changePlan({ world }: Session, plan: TrainingPlan, change: TrainingTerms & Partial<TrainingPlan>, staff: number[], chosen: number[]) {
  const others = plan.user_ids.filter(id => !staff.includes(id))
  const since = { ...plan.since, ...sinceToday(chosen.filter(id => !plan.user_ids.includes(id))) }
  const changed = Object.entries(change).some(([key, value]) => plan[key as keyof TrainingPlan] !== value)
  if (!changed) return Object.assign(plan, { since, user_ids: [...others, ...chosen] })
  const { s_date, e_date, target_num } = plan
  const next = { ...plan, ...change, since, user_ids: chosen, former: [...plan.former, { s_date, e_date, target_num, before: dayText(new Date()) }] }
  if (!others.length) return Object.assign(plan, next)
  plan.user_ids = others
  world.trainingPlans.push({ ...next, id: nextId(world.trainingPlans), split: [...plan.split ?? [], plan.id] })
}

/** Leaves a plan to those whom the person does not look after; without anybody it is gone. */
export function withdraw({ world }: Session, plan: TrainingPlan, gone: number[]) {
  plan.user_ids = plan.user_ids.filter(id => !gone.includes(id))
  if (!plan.user_ids.length) world.trainingPlans = world.trainingPlans.filter(one => one !== plan)
}

/** What is practised has to stand where the person can open it. */
export function contentOf(session: Session, sent: Sent<PracticePlan>) {
  const type = num(sent.type) === COURSE ? COURSE : GUIDE
  const join_id = num(sent.join_id)
  if (!join_id) refuse('请选择训练内容')
  if (type === COURSE) courseOf(session, join_id)
  else if (!contentName(session.world, { type, join_id })) refuse('该工作节点已不存在')
  if (obstacle(session.world, { type, join_id })) refuse('该课程不能练习')
  return { type, join_id }
}

/** A course has to be open to everybody who gets it to practise. */
export function checkAudience({ world }: Session, plan: Pick<TrainingPlan, 'type' | 'join_id'>, user_ids: number[]) {
  const course = plan.type === COURSE && world.courses.find(({ id }) => id === plan.join_id)
  const closed = course && closedTo(world, course, user_ids)
  if (closed) refuse(closed)
}

const isDay = (day: unknown) => /^20\d\d-\d\d-\d\d$/.test(String(day)) && dayText(parseTime(String(day))) === day

/** A plan as it was sent, once it makes sense. */
export function planned(sent: Sent<PracticePlan>) {
  const [s_date, e_date] = [String(sent.s_date ?? ''), String(sent.e_date ?? '')]
  const target_num = num(sent.target_num)
  if (!isDay(s_date) || (e_date && !isDay(e_date))) refuse('请选择正确的日期')
  if (e_date && e_date <= s_date) refuse('结束时间不能小于开始时间')
  if (![1, 2, 3].includes(target_num)) refuse('请选择每日完成次数')
  const name = String(sent.name ?? '').trim().slice(0, 50) || refuse('请填写训练名称')
  return { name, s_date, e_date, target_num }
}

/** The plan that is meant, or the one that it has become for some people: messages and open pages know the old id. */
function planFor(theirs: TrainingPlan[], plan_id: unknown) {
  const id = num(plan_id)
  return theirs.find(plan => plan.id === id) ?? theirs.find(({ split }) => split?.includes(id)) ?? refuse('该计划已被删除')
}

/** A plan of the person, or of a member whom the person may look at. */
export function planOf(session: Session, plan_id: unknown, user_id: number) {
  return planFor(plansOf(session.world, memberOf(session, user_id)), plan_id)
}

/** Who hands out plans: boss, store managers, and who looks after the college. */
export function plansForOthers(session: Session) {
  const { is_boss, rights } = session.person
  if (![1, 2].includes(is_boss) && !rights.includes('collegeManagement')) refuse('没有管理训练计划的权限')
  return visibleStaff(session).map(({ id }) => id)
}

/** A plan that reaches somebody whom the person looks after, to be changed: one that was deleted leads to no other. */
export function batchPlan({ world, person }: Session, plan_key: unknown, staff: number[]) {
  const own = world.trainingPlans.filter(({ mch_id }) => mch_id === person.mch_id)
  if (!own.some(({ id }) => id === num(plan_key))) refuse('该计划已被删除')
  return planFor(own.filter(plan => !!plan.batch && plan.user_ids.some(id => staff.includes(id))), plan_key)
}

/** Those of the sent people whom the person looks after. */
export function practising({ user_ids = [] }: Sent<BatchPlan>, staff: number[]) {
  const chosen = user_ids.map(Number).filter(id => staff.includes(id))
  return chosen.length ? [...new Set(chosen)] : refuse('请选择员工')
}
