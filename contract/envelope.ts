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

/**
 * A code or an amount that stays as it was sent: a number, or the same as text. So it is compared with `codeOf(…)` or `Number(…)`,
 * and an empty one says nothing, though it would read as 0. A field that is a `number` arrives as one.
 */
export type Code = number | string

/**
 * One request: what is sent and what comes back under `data`. What operators' servers promise is a field. One that they send
 * only sometimes has a `?`. What only some of them send, an extra, reads `| undefined`: pages do without it.
 */
export interface Call {
  fields: object
  data: unknown
  /** What the answer carries beside `data`. */
  more?: object
}

/** A call that only some servers know. Refused, it takes nothing from its page but itself. */
export type Extra<C extends Call> = C & { extra: true }

/** A call that changes a record. What a page reads when it is shown waits for its answer. */
export type Change<C extends Call> = C & { changes: true }

/**
 * A call that would count twice if it arrived twice. The app names each attempt, and names it again when it sends it after a
 * lost answer: the server then counts it once, and what was changed meanwhile takes the place of what the attempt had made.
 * `About`: the fields that say which of several things on one page it belongs to, such as one recording. Another comment is
 * another thing, and so is another amount that is added: there they are the `content`, or the `number`.
 */
export type Once<C extends Call, About extends keyof C['fields'] | '' = ''> = C & { fields: { attempt?: string }, once: About }

/**
 * What the app sends beyond what operators have described. A server that doesn't read it answers as if it were not there:
 * the README says what is lost then.
 */
export type Beyond<Value> = Value

/**
 * A call that can refuse in its own way, also where its code says that it worked: with another `code` in `data`, or a `status`
 * of 0 beside the reason. That stands under `message`, `msg`, `err` or a `status` in words, in `data` or beside it.
 */
export type RefusesInside<C extends Call> = C & { verdict: 'inside' }

/** A call whose code says nothing: what it brings counts. */
export type Codeless<C extends Call> = C & { verdict: 'codeless' }

/**
 * Rows to look at, for which a server may send nothing at all where there are none. Calls with a `page` are such lists without this mark,
 * unless more has to come with their rows: what need not has a `?`, and stays as it was known. What a form begins with or chooses from
 * has no mark, and is read with `certain`: it would save that nothing was chosen.
 */
export type Listing<C extends Call> = C & { rows: true }

export type More<C> = C extends { more: infer Beside } ? Partial<Beside> : unknown

/** A call without fields. */
export type Nothing = Record<never, never>
