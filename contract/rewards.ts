/** What a save earned: shown by the level-up popup. */
export interface ScoreReward {
  task_score: number
  old_level: number
  new_level: number
  is_up: boolean
}
