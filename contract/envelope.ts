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
  /** What the answer carries beside `data`. */
  more?: object
}

/** A call that changes a record. Whatever is read afterwards waits for its answer. */
export type Change<C extends Call> = C & { changes: true }

export type More<C> = C extends { more: infer Extra } ? Partial<Extra> : unknown

/** A call without fields. */
export type Nothing = Record<never, never>
