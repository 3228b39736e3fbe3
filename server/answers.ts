import { AsyncLocalStorage } from 'node:async_hooks'
import type { Call } from '../contract/envelope'
import type { Session } from './session'

/** What arrives is text or numbers, may lack fields, and is checked before it counts. */
export type Sent<Fields> = { [Key in keyof Fields]?: Fields[Key] extends number | undefined ? number | string : Fields[Key] }

/** An answer that carries more beside `data`. */
export class Reply<Data> {
  constructor(readonly data: Data, readonly more: Record<string, unknown>) {}
}

/** Why a call is not done, in words for the person who made it. */
export class Refusal extends Error {
  constructor(message: string, readonly code?: number, readonly more: Record<string, unknown> = {}) {
    super(message)
  }
}

export function refuse(message: string, code?: number): never {
  throw new Refusal(message, code)
}

type Result<Data> = Data | Reply<Data>
export interface Answerer<C extends Call = Call> {
  (fields: Sent<C['fields']>, session: Session): Result<C['data']> | Promise<Result<C['data']>>
  /** Answers without a login. */
  open?: boolean
  /** Answers people who work for no store, too. */
  shoppers?: boolean
  /** The data are the whole answer, without an envelope. */
  bare?: boolean
}

/** What `once` makes of an answerer. */
type Counted<C> = C extends { once: string } ? { once: true } : unknown

/** One answerer for every call of a subject's contract: a missing or misspelt one fails the type check, and so does one that should count once and does not. */
export type Answers<Api> = { [Name in keyof Api]: Api[Name] extends Call ? Answerer<Api[Name]> & Counted<Api[Name]> : never }

/** Marks a call that needs no login. */
export function open<Fields, Data>(answer: (fields: Fields, session: Session) => Data) {
  return Object.assign(answer, { open: true })
}

/** Marks a call of the staff's interface that serves the mall, too: people who work for no store may make it. */
export function forShoppers<Fields, Data>(answer: (fields: Fields, session: Session) => Data) {
  return Object.assign(answer, { shoppers: true })
}

/** A number from a field that may hold text, or nothing. */
export function num(value: unknown, otherwise = 0) {
  const number = Number(value)
  return value === undefined || value === '' || value === null || Number.isNaN(number) ? otherwise : number
}

/** How many rows a server gives that has its own mind about that. */
export const pageSize = new AsyncLocalStorage<(asked: number) => number>()

/** The rows of one page, numbered from 1. */
export function pageOf<Row>(rows: Row[], page: unknown, size: unknown, normal = 10) {
  const asked = Math.min(num(size, normal) || normal, 100)
  const limit = pageSize.getStore()?.(asked) ?? asked
  const start = (Math.max(num(page, 1), 1) - 1) * limit
  return rows.slice(start, start + limit)
}
