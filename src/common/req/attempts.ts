import once from 'virtual:shapes/once'
import { owner } from '../onward'
import { newAttempt } from '../submits'
import { orUnsure, type Answer } from './answer'

/** What was sent without an answer, and has not been accepted since: the form that it stands in, what it is about, and all that it said. */
interface Lost { form?: object, key: string, said: string }

/** Those of each page, by their attempt. */
const open = new WeakMap<object, Map<string, Lost>>()

/** The forms in which something was sent without an answer, and their pages. */
const unsure = new WeakSet<object>()

/** Whether what was sent in the open form may have been saved, though no answer came. */
export const mayBeSaved = () => unsure.has(owner().form ?? open)

function lostOn(page: object = open) {
  const attempts = open.get(page) ?? new Map<string, Lost>()
  open.set(page, attempts)
  return attempts
}

/** The page shows what has become of all that was sent on it: whatever is saved next is another thing. */
export function outcomeShown() {
  const { page = open } = owner()
  open.delete(page)
  unsure.delete(page)
}

/**
 * Sends a save. One that would count twice names its attempt (an idempotency key): after a lost answer the next tap in the same
 * form is the same attempt, whatever was changed meanwhile, until it is accepted or the page shows its outcome. Whoever has closed
 * that form and says the same again on its page means the same, too.
 */
export function sendSave<Fields extends object, Data>(call: string, fields: Fields, ask: (fields: Fields) => Promise<Answer<Data>>) {
  const { page, form } = owner()
  const send = async (sent: Fields) => {
    const answer = await ask(sent)
    if (answer.lost) unsure.add(page ?? open).add(form ?? open)
    return answer
  }
  const about = once[call]
  if (!about) return send(fields)
  const lost = lostOn(page)
  const key = call + JSON.stringify(about.map(name => fields[name as keyof Fields]))
  const said = call + JSON.stringify(fields)
  const before = [...lost]
  const [known] = before.find(([, one]) => one.form === form && one.key === key) ?? before.find(([, one]) => one.said === said) ?? []
  const attempt = known ?? newAttempt()
  // what is sent beside one that is under way is something else
  lost.delete(attempt)
  return send({ attempt, ...fields }).then((answer) => {
    if (answer.lost || known && !answer.ok) lostOn(page).set(attempt, { form, key, said })
    return orUnsure(answer)
  })
}
