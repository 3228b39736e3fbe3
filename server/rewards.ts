import type { ScoreReward } from '../contract/rewards'
import { nextId, type World } from './world'
import type { Person } from './world/people'
import type { ScoreGroupName } from './world/scores'

/** Points in all from which the second, third and fourth level begin. */
const LEVELS = [500, 1000, 1500]

export function levelOf(total_score: number) {
  return 1 + LEVELS.filter(from => total_score >= from).length
}

/** Writes points into a person's score, for what was done, and tells what became of the level. */
export function earn(world: World, person: Person, task_score: number, title: string, group: ScoreGroupName): ScoreReward {
  const old_level = levelOf(person.total_score)
  world.scoreLog.push({ id: nextId(world.scoreLog), user_id: person.id, title, group, number: task_score, created: new Date() })
  person.month_score = Math.max(0, person.month_score + task_score)
  person.total_score = Math.max(0, person.total_score + task_score)
  const new_level = levelOf(person.total_score)
  return { task_score, old_level, new_level, is_up: new_level > old_level }
}
