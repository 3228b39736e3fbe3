import type { ScoreReward } from '../contract/rewards'
import type { Person } from './world/people'

/** Points in all from which the second, third and fourth level begin. */
const LEVELS = [500, 1000, 1500]

export function levelOf(total_score: number) {
  return 1 + LEVELS.filter(from => total_score >= from).length
}

/** Adds the points that something earned, and tells what became of the level. */
export function earn(person: Person, task_score: number): ScoreReward {
  const old_level = levelOf(person.total_score)
  person.month_score += task_score
  person.total_score += task_score
  const new_level = levelOf(person.total_score)
  return { task_score, old_level, new_level, is_up: new_level > old_level }
}
