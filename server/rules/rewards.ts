import type { ScoreReward } from '../../contract/rewards'
import { dayText, monthText } from '../../src/rules/dates'
import { isFilm, isPicture } from '../../src/rules/films'
import { sum } from '../../src/rules/money'
import { outranks, SCOPES } from '../../src/rules/staff'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import { workOf, type Member } from '../world/members'
import type { Person } from '../world/people'
import type { Appointment } from '../world/appointments'
import { PASS_MARK, type Evidence, type ScoreEntry, type ScoreGroupName } from '../world/scores'
import type { Task } from '../world/tasks'
import { keepsAccounts } from './staffAccounts'

/** Points in all from which the second, third and fourth level begin. */
const LEVELS = [500, 1000, 1500]

export function levelOf(total_score: number) {
  return 1 + LEVELS.filter(from => total_score >= from).length
}

/** What somebody's score gained in a period, such as on the days from "2024-05-01" to "2024-05-31". A period never ends below 0. */
export function pointsIn({ scoreLog }: World, member: Member, within: (day: string) => boolean) {
  return Math.max(0, sum(scoreLog.filter(workOf(member)).filter(entry => within(dayText(entry.created))).map(({ number }) => number)))
}

/** All that a member's work at the merchant has brought. */
export const totalScore = (world: World, member: Member) => pointsIn(world, member, () => true)

/** Whether a day lies in this month, or in one before it. */
export function inMonth(before = 0, now = new Date()) {
  const month = monthText(new Date(now.getFullYear(), now.getMonth() - before, 1))
  return (day: string) => day.startsWith(month)
}

export const monthScore = (world: World, member: Member) => pointsIn(world, member, inMonth())

type Points = Omit<ScoreEntry, 'id' | 'mch_id' | 'user_id' | 'created'>

/** Writes points into a person's score, and tells what became of the level. */
export function addPoints(world: World, person: Person, points: Points): ScoreReward {
  const old_level = levelOf(person.total_score)
  world.scoreLog.push({ ...points, id: nextId(world.scoreLog), mch_id: person.mch_id, user_id: person.id, created: new Date() })
  person.total_score = Math.max(0, person.total_score + points.number)
  const new_level = levelOf(person.total_score)
  return { task_score: points.number, old_level, new_level, is_up: new_level > old_level }
}

/** What was entered is entered anew, maybe for somebody else. */
export function takeBack({ scoreLog, people }: World, entry: ScoreEntry) {
  scoreLog.splice(scoreLog.indexOf(entry), 1)
  const person = people.find(({ id }) => id === entry.user_id)
  if (person) person.total_score = Math.max(0, person.total_score - entry.number)
}

/** The built-in rules and the merchant's own, with the points that this merchant gives. */
export const rulesOf = ({ scoreRules, ruleScores }: World, merchant: number) => scoreRules
  .filter(({ mch_id }) => mch_id === undefined || mch_id === merchant)
  .map(rule => ({ ...rule, score: ruleScores.get(`${merchant} ${rule.id}`) ?? rule.score }))

interface Earning {
  group: ScoreGroupName
  title?: string
  /** The built-in rule by which the merchant says how many; else `number` does, or the task. */
  rule?: string
  number?: number
  /** Nothing is earned without something to show for it. */
  recorded?: boolean
}

const SHARED = { group: '营销分享', title: '分享', number: 5 } as const

/** All that earns points: tasks by their `task_key`, shares by what was shared. */
const EARNINGS = {
  appointment_01: { group: '客户服务', rule: '完成预约服务' },
  return_visit: { group: '客户服务', rule: '回访客户' },
  /** Every other care that a task asks for. */
  care: { group: '客户服务' },
  report: { group: '工作汇报', rule: '提交工作汇报' },
  custom: { group: '团队协作' },
  practice: { group: '技能学习', title: '练习打卡', rule: '手法训练打卡', recorded: true },
  plan: { group: '技能学习', title: '制定训练计划', number: 2 },
  booking: { group: '客户服务', number: 5 },
  profile: { group: '客户服务', number: 5 },
  diary: { group: '营销分享', title: '客户案例日记', number: 5 },
  card: { group: '团队协作', title: '完善手艺人名片', number: 10 },
  create_store: { group: '团队协作', title: '新开门店', number: 20 },
  media_catalog: { ...SHARED, rule: '分享素材' },
  artisan_card: SHARED,
  spokesman: SHARED,
  store_card: SHARED,
  invite_staff: { ...SHARED, number: 10 },
} satisfies Record<string, Earning>

type Deed = keyof typeof EARNINGS

const earningOf = (deed: string): Earning => EARNINGS[deed as Deed] ?? EARNINGS.care

function worth(world: World, merchant: number, { rule, number = 0 }: Earning) {
  return rule ? rulesOf(world, merchant).find(({ name, mch_id }) => name === rule && mch_id === undefined)?.score ?? 0 : number
}

/** What a task brings whoever does it. */
export const scoreOf = (world: World, { mch_id, task_key, score }: Task) => worth(world, mch_id, { number: score, ...earningOf(task_key) })

const MONEY = ['amount', 'performance', 'labor_costs', 'nursing_costs'] as const

/** Whether something was done in a finished appointment: its day has come, and it has a customer, a service or an amount. A line on which no service was chosen is none. */
export function isServed({ day, customer, blocks, amounts }: Appointment) {
  const services = [...blocks.flatMap(block => block.services), ...amounts?.product_arr ?? []]
  return day <= dayText(new Date()) && (!!customer || services.some(({ product_id }) => product_id) || MONEY.some(field => Number(amounts?.[field]) > 0))
}

/**
 * Gives the points for something, once, whatever became of it since. `deeds` name what was done; none of it earns again.
 * An answer carries the reward beside its data, where there is one.
 */
export function earn(world: World, person: Person, what: Deed | Task, { deeds, evidence, ...named }: { deeds: string[], title?: string, evidence?: Evidence }): { score_info?: ScoreReward } {
  const task = typeof what === 'string' ? undefined : what
  const earning = earningOf(task?.task_key ?? what as Deed)
  const number = task ? scoreOf(world, task) : worth(world, person.mch_id, earning)
  const known = world.scoreLog.some(entry => entry.mch_id === person.mch_id && entry.deeds?.some(deed => deeds.includes(deed)))
  if (known || !number || earning.recorded && !Object.values(evidence ?? {}).flat().length) return {}
  return { score_info: addPoints(world, person, { title: named.title ?? task?.title ?? earning.title ?? '', group: earning.group, number, deeds, evidence }) }
}

/** The pictures and films of what somebody has written down. */
export const evidenceOf = (files: string[]): Evidence => ({ pictures: files.filter(isPicture), films: files.filter(isFilm) })

/** What earns somebody points once a day. */
export const daily = ({ id }: Person, deed: string) => [`${deed} ${id} ${dayText(new Date())}`]

/** Whether somebody gives another one points, by hand or with a task: a boss everybody, a store manager those below. */
export const givesPoints = (person: Person, { is_boss }: Person) => [SCOPES.boss, SCOPES.manager].some(scope => scope === person.is_boss) && outranks(person, keepsAccounts(person), is_boss)

/** Points of one entry, as somebody typed them. */
export function enteredPoints(value: unknown) {
  const points = num(value)
  return Number.isInteger(points) && points >= 0 && points <= 1000 ? points : refuse('元气值应为0到1000之间的整数')
}

export const passMarkOf = ({ world, person }: Session) => world.passMarks.get(person.mch_id) ?? PASS_MARK
