import { createHash } from 'node:crypto'
import { refuse } from './answers'
import type { Session } from './session'
import type { World } from './world'

/** What an attempt said last, what it was answered, and what it has added to the records. */
interface Attempt { said: string, answer: unknown, made: object[] }

const attempts = new WeakMap<World, Map<string, Attempt>>()

/** A call that is being answered: what its attempt has made before, and the lists that it may add to, as they were. */
interface Running { made: object[], lists: { rows: object[], before: Set<object> }[] }

const running = new WeakMap<Session, Running>()

/**
 * Answers a call that counts once for each attempt of a person (idempotent). The same again gets the same answer; where
 * something was changed meanwhile, `made` finds what is to be changed.
 */
export function once<Fields extends { attempt?: string }, Data>(answer: (fields: Fields, session: Session) => Data, changes = true) {
  function answerOnce(fields: Fields, session: Session): Data {
    const { world } = session
    const { attempt, ...rest } = fields
    if (!attempt) return answer(fields, session)
    const known = attempts.get(world) ?? new Map<string, Attempt>()
    attempts.set(world, known)
    const name = `${session.visitor ? '' : session.person.id} ${attempt}`
    // passwords are sent, too
    const said = createHash('sha256').update(JSON.stringify(rest)).digest('hex')
    const before = known.get(name)
    if (before?.said === said) return before.answer as Data
    if (before && !changes) refuse('刚才提交的已经成功，请关闭后查看')
    const call: Running = { made: before?.made ?? [], lists: [] }
    running.set(session, call)
    let data: Data
    try {
      data = answer(fields, session)
    }
    finally {
      running.delete(session)
    }
    const added = call.lists.flatMap(({ rows, before }) => rows.filter(row => !before.has(row)))
    known.set(name, { said, answer: data, made: [...call.made, ...added] })
    return data
  }
  return Object.assign(answerOnce, answer, { once: true as const })
}

/** The same for what cannot be changed any more: sent again it says the same. */
export const final = <Fields extends { attempt?: string }, Data>(answer: (fields: Fields, session: Session) => Data) => once(answer, false)

/** All that the attempt under way has added to a list before. */
export function allMade<Row extends object>(session: Session, rows: Row[]): Row[] {
  const call = running.get(session)
  call?.lists.push({ rows, before: new Set(rows) })
  return rows.filter(row => call?.made.includes(row))
}

/** What the attempt under way has added to a list before: that is changed now, and nothing new is added. */
export const made = <Row extends object>(session: Session, rows: Row[]): Row | undefined => allMade(session, rows).pop()

/**
 * Writes down several things that were sent, each in the record that the attempt under way has made of it before, or in a new
 * one, which begins with more. `by` tells them apart. What is not sent any more goes.
 */
export function keepAll<Row extends object, About extends Partial<Row>>(
  session: Session, rows: Row[], sent: About[], by: keyof Row | undefined, first: (about: About) => Omit<Row, keyof About>, at: 'push' | 'unshift' = 'push',
): Row[] {
  const before = allMade(session, rows)
  const kept = sent.map((about) => {
    const known = before.find(row => !by || row[by] === (about as Partial<Row>)[by])
    return known ? Object.assign(known, about) : { ...first(about), ...about } as unknown as Row
  })
  for (const row of before) if (!kept.includes(row)) rows.splice(rows.indexOf(row), 1)
  rows[at](...kept.filter(row => !before.includes(row)))
  return kept
}

/** The same for one thing. */
export const keep = <Row extends object, About extends Partial<Row>>(session: Session, rows: Row[], about: About, first: () => Omit<Row, keyof About>, at?: 'push' | 'unshift'): Row =>
  keepAll(session, rows, [about], undefined, first, at)[0]
