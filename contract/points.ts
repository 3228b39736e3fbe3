import type { Change, Code, Id, Nothing } from './envelope'

/** A shopper's points that came or went. */
export interface PointsRecord {
  id: Id
  name: string
  sign_time: string
  sign_score: Code
  /** 1: they came. */
  status: Code
}

export interface SignCalendar {
  score: number
  /** 1: a sign-in is possible now. */
  sign_status: number
  /** Days in a row. */
  num: number
  /** Days of the month, such as "2024-3-5". */
  sign_time: string[]
  imgurl: string
  /** HTML. */
  details: string
  /** 1: several sign-ins a day, each after a wait; `score_num` of them. */
  is_many_time: number
  score_num: number
}

export interface SignResult {
  sign_score: number
  num: number
  /** Seconds until the next one. */
  distance_next_time: number
  surplus_sign_num: number
}

export interface PointsActions {
  'sign/sign': { fields: { year?: number, month?: number }, data: SignCalendar }
  'sign/index': Change<{ fields: Nothing, data: SignResult }>
  /** `type` 0 all, 1 gained, 2 used. */
  'integral/records': { fields: { type: number, page: number }, data: { score?: number, sign?: number, rule?: string, list: PointsRecord[] } }
}
