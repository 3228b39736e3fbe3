import once from 'virtual:shapes/once'
import { owner } from '../onward'
import { newAttempt } from '../submits'
import { orUnsure, type Answer } from './answer'

/** Attempts that have not been accepted, by the form that they belong to and what they are about. */
const open = new WeakMap<object, Map<string, string>>()
/** Those without an answer, by their page, and what each has said. */
const unsure = new WeakMap<object, Map<string, string>>()

function within(all: typeof open, whose: object = all) {
  const attempts = all.get(whose) ?? new Map<string, string>()
  all.set(whose, attempts)
  return attempts
}

/**
 * Sends a save. One that would count twice names its attempt (an idempotency key), which belongs to its form until it is
 * accepted: after a lost answer the next tap there is the same attempt, whatever was changed meanwhile. Nobody has to look
 * first. Whoever has closed that form and says the same again on its page means the same, too.
 */
export function sendSave<Fields extends object, Data>(call: string, fields: Fields, send: (fields: Fields) => Promise<Answer<Data>>) {
  const about = once[call]
  if (about === undefined) return send(fields).then(orUnsure)
  const { page, form } = owner()
  const attempts = within(open, form)
  const lost = within(unsure, page)
  const key = `${call} ${fields[about as keyof Fields]}`
  const said = call + JSON.stringify(fields)
  const attempt = attempts.get(key) ?? [...lost].find(([, one]) => one === said)?.[0] ?? newAttempt()
  // what is sent beside one that is under way is something else
  attempts.delete(key)
  lost.delete(attempt)
  return send({ attempt, ...fields }).then((answer) => {
    if (!answer.ok) attempts.set(key, attempt)
    if (answer.lost) lost.set(attempt, said)
    return orUnsure(answer)
  })
}
