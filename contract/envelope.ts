import type { ScoreReward } from './rewards'

/** Every answer of the server, on both of its interfaces. */
export interface ApiEnvelope<Data = unknown> {
  code: number
  message: string
  data: Data
  /** Present when the call earned vitality points. */
  score_info?: ScoreReward
}

export type Id = number

/** One request: what is sent and what comes back under `data`. */
export interface Call {
  fields: object
  data: unknown
}

/** A call without fields. */
export type Nothing = Record<never, never>
