import type { Id } from './envelope'

export interface RankingRow {
  user_id: Id
  user_name: string
  headimgurl: string
  num: number
  /** What `num` is measured against. */
  total_num: number
  mch_store_id: Id
  mch_store_name: string
}

export interface RankingBoard { id: Id, title: string, list: RankingRow[] }

export interface RankingChoice {
  date_type: string
  /** 0 the best, 1 the worst. */
  type: number
  mch_store_id: Id | ''
}

export interface RankingsApi {
  /** Every board with its first three. */
  '/api/mch/home/getRankingList': { fields: RankingChoice, data: RankingBoard[] }
  '/api/mch/home/getRankingInfo': { fields: RankingChoice & { id: Id, page: number, limit: number }, data: RankingRow[], more: { total: number } }
}
