import type { ScoreReward } from '../../contract/rewards'
import { dayText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import { outranks, SCOPES } from '../../src/rules/staff'
import { num, refuse } from '../answers'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import { workOf, type Member } from '../world/members'
import type { Person } from '../world/people'
import { PASS_MARK, type ScoreEntry } from '../world/scores'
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
  const month = dayText(new Date(now.getFullYear(), now.getMonth() - before, 1)).slice(0, 7)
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

/** Gives the points for something, once, whatever became of it since. An answer carries the reward beside its data, where there is one. */
export function earn(world: World, person: Person, points: Points & { deeds: string[] }): { score_info?: ScoreReward } {
  const known = world.scoreLog.some(({ mch_id, deeds }) => mch_id === person.mch_id && deeds?.some(deed => points.deeds.includes(deed)))
  return known || !points.number ? {} : { score_info: addPoints(world, person, points) }
}

/** What earns somebody points once a day. */
export const daily = ({ id }: Person, deed: string) => [`${deed} ${id} ${dayText(new Date())}`]

/** Whether somebody gives another one points, by hand or with a task: a boss everybody, a store manager those below. */
export const givesPoints = (person: Person, { is_boss }: Person) => [SCOPES.boss, SCOPES.manager].some(scope => scope === person.is_boss) && outranks(person, keepsAccounts(person), is_boss)

/** Points as somebody entered them. */
export function enteredPoints(value: unknown) {
  const points = num(value)
  return Number.isInteger(points) && points >= 0 && points <= 1000 ? points : refuse('元气值应为0到1000之间的整数')
}

export const passMarkOf = ({ world, person }: Session) => world.passMarks.get(person.mch_id) ?? PASS_MARK
