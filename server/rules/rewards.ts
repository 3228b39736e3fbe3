import type { ScoreReward } from '../../contract/rewards'
import { dayText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Person } from '../world/people'
import { PASS_MARK, type ScoreGroupName } from '../world/scores'

/** Points in all from which the second, third and fourth level begin. */
const LEVELS = [500, 1000, 1500]

export function levelOf(total_score: number) {
  return 1 + LEVELS.filter(from => total_score >= from).length
}

/** What somebody's score gained in a period, such as on the days from "2024-05-01" to "2024-05-31". A period never ends below 0. */
export function pointsIn({ scoreLog }: World, user_id: number, within: (day: string) => boolean) {
  return Math.max(0, sum(scoreLog.filter(entry => entry.user_id === user_id && within(dayText(entry.created))).map(({ number }) => number)))
}

/** Whether a day lies in this month, or in one before it. */
export function inMonth(before = 0, now = new Date()) {
  const month = dayText(new Date(now.getFullYear(), now.getMonth() - before, 1)).slice(0, 7)
  return (day: string) => day.startsWith(month)
}

export const monthScore = (world: World, user_id: number) => pointsIn(world, user_id, inMonth())

/** Writes points into a person's score, for what was done, and tells what became of the level. */
export function earn(world: World, person: Person, task_score: number, title: string, group: ScoreGroupName): ScoreReward {
  const old_level = levelOf(person.total_score)
  world.scoreLog.push({ id: nextId(world.scoreLog), user_id: person.id, title, group, number: task_score, created: new Date() })
  person.total_score = Math.max(0, person.total_score + task_score)
  const new_level = levelOf(person.total_score)
  return { task_score, old_level, new_level, is_up: new_level > old_level }
}

export const passMarkOf = ({ world, person }: Session) => world.passMarks.get(person.mch_id) ?? PASS_MARK
