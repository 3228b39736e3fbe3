import type { Person } from './people'

/** What points are given for; each group can bring so many in a month. */
export const SCORE_GROUPS = { 客户服务: 60, 工作汇报: 30, 技能学习: 30, 营销分享: 20, 团队协作: 20 }
export type ScoreGroupName = keyof typeof SCORE_GROUPS

export interface Evidence { pictures?: string[], films?: string[], voices?: { url: string, duration: number }[] }

export interface ScoreEntry {
  id: number
  mch_id: number
  user_id: number
  title: string
  group: ScoreGroupName
  /** Below 0 where points were taken away. */
  number: number
  /** What was done for it, such as "diary 103 2024-05-01": none of it earns again. */
  deeds?: string[]
  /** What was recorded of it. */
  evidence?: Evidence
  created: Date
}

export interface ScoreRuleEntry {
  id: number
  name: string
  group: ScoreGroupName
  score: number
  /** Takes the points away. */
  deducts: boolean
  /** Of the merchant that made it; without one it is built in. */
  mch_id?: number
}

export interface Scores {
  scoreLog: ScoreEntry[]
  scoreRules: ScoreRuleEntry[]
  /** Points that a merchant gives by a rule, where it has changed them: by the merchant's id and the rule's. */
  ruleScores: Map<string, number>
  /** What a merchant asks of a month, where it is not the usual. */
  passMarks: Map<number, number>
}

/** Points that a month asks for. */
export const PASS_MARK = 100

const RULES: [name: string, group: ScoreGroupName, score: number, deducts?: boolean][] = [
  ['完成预约服务', '客户服务', 15], ['回访客户', '客户服务', 10], ['提交工作汇报', '工作汇报', 5], ['手法训练打卡', '技能学习', 5], ['看完一节课程', '技能学习', 5],
  ['分享素材', '营销分享', 2], ['帮助同事代班', '团队协作', 10], ['迟到', '团队协作', 5, true], ['客户投诉', '客户服务', 10, true],
]

const HOUR = 3_600_000

/** What the staff have done this month, and a little less in the last one. */
export function seedScores(people: Person[], now: Date): Scores {
  const scoreLog: ScoreEntry[] = []
  const monthBegan = new Date(now.getFullYear(), now.getMonth(), 1).getTime()

  function fill(person: Person, sum: number, latest: number, earliest: number) {
    for (let at = 0, left = sum; left > 0; at++) {
      const [title, group, score] = RULES[(person.id + at * 4) % 7]
      const number = Math.min(score, left)
      left -= number
      scoreLog.push({ id: scoreLog.length + 1, mch_id: person.mch_id, user_id: person.id, title, group, number, created: new Date(Math.max(earliest, latest - (at * 19 + 2) * HOUR)) })
    }
  }

  for (const person of people) {
    const points = 60 + person.id % 7 * 12
    fill(person, points, now.getTime(), monthBegan)
    fill(person, Math.round(points * 0.9), monthBegan, monthBegan - 27 * 24 * HOUR)
  }
  return { scoreLog, passMarks: new Map(), ruleScores: new Map(), scoreRules: RULES.map(([name, group, score, deducts = false], at) => ({ id: at + 1, name, group, score, deducts })) }
}
