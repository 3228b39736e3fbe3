import once from 'virtual:shapes/once'
import { openForm } from '../layers'
import { newAttempt } from '../submits'
import { orUnsure, type Answer } from './answer'

/** Attempts that have not been accepted, by the form that they belong to and what they are about. */
const open = new WeakMap<object, Map<string, string>>()

/**
 * Sends a save. One that would count twice names its attempt, which belongs to the open form until it is accepted: after a
 * lost answer the next tap there is the same attempt, whatever was changed meanwhile. Nobody has to look first.
 */
export function sendSave<Fields extends object, Data>(call: string, fields: Fields, send: (fields: Fields) => Promise<Answer<Data>>) {
  const about = once[call]
  if (about === undefined) return send(fields).then(orUnsure)
  const form = openForm() ?? open
  const attempts = open.get(form) ?? new Map<string, string>()
  open.set(form, attempts)
  const key = `${call} ${fields[about as keyof Fields]}`
  const attempt = attempts.get(key) ?? newAttempt()
  // what is sent beside one that is under way is something else
  attempts.delete(key)
  return send({ attempt, ...fields }).then((answer) => {
    if (!answer.ok) attempts.set(key, attempt)
    return orUnsure(answer)
  })
}
