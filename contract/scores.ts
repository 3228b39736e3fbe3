import type { Id, Nothing, Once } from './envelope'

/** One change of a member's vitality score. */
export interface ScoreLogEntry {
  id: Id
  create_time: string
  title: string
  /** "增加" or "扣减". */
  change_type: string
  number: number
}

/** The score of a period in one group of rules. */
export interface ScoreGroup { group: string, score: number, total_score: number }

export interface ScoreRule {
  id: Id
  name: string
  /** 1 adds, everything else takes away. */
  change_type: number
  score: number
}

/** A rule as its owner edits it. */
export interface EditedRule extends ScoreRule {
  /** 1 built in, 2 of one's own, which can be deleted. */
  source: number
}

export interface ScoreRuleGroup { rule_group: string, list: EditedRule[] }

export interface ScoreLogDetail {
  user_info: { headimgurl: string, user_name: string }
  score_info: { change_type: number, number: number, title: string, create_time: string }
  text: string
  img_arr: string[]
  video_arr: string[]
  voice_arr: { url: string, duration: number | '' }[]
}

export interface ScoresApi {
  '/api/mch/userScore/getMchScoreRule': { fields: Nothing, data: ScoreRule[] }
  /** `type` 1 is this month, 2 the last one. */
  '/api/mch/user/getUserScoreLogList': {
    fields: { type: number, page: number, limit: number, user_id: Id }
    data: { group_score?: ScoreGroup[], month_score?: number, list: ScoreLogEntry[] }
  }
  '/api/mch/user/addUserScoreLog': Once<{ fields: { title: string, score: number, user_id: Id, rule_id: Id, change_type: number }, data: Nothing }, 'user_id'>
  '/api/mch/userScore/getUserScoreLogInfo': { fields: { log_id: Id }, data: ScoreLogDetail }

  '/api/mch/user/getScoreRuleData': { fields: Nothing, data: { pass_mark: number, data: ScoreRuleGroup[], group_arr: string[] } }
  '/api/mch/user/editScoreRuleData': { fields: { data: ScoreRuleGroup[] }, data: Nothing }
  '/api/mch/user/delMchScoreRule': { fields: { id: Id }, data: Nothing }
  '/api/mch/user/editMchPassMark': { fields: { pass_mark: number }, data: Nothing }
  '/api/mch/user/addMchScoreRule': Once<{ fields: { group: string, name: string, score: number, change_type: number }, data: Nothing }>
}
