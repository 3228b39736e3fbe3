import once from 'virtual:shapes/once'
import { shallowReactive } from 'vue'
import { owner } from '../onward'
import { newAttempt } from '../submits'
import { orUnsure, type Answer } from './answer'

/** What was sent and not answered since: the form that it stands in, what it is about, and all that it said. */
interface Sent {
  form?: object
  key?: string
  said?: string
  /** No answer will come. */
  lost?: boolean
}

/** By the page on which it was sent, and by its attempt. */
const sent = new WeakMap<object, Map<string, Sent>>()
const nowhere = {}

function sentOn(page: object = nowhere) {
  const here = sent.get(page) ?? shallowReactive(new Map<string, Sent>())
  sent.set(page, here)
  return here
}

/** Whether something that was sent in a form, or anywhere on a page, may have been saved, though no answer has come. */
export function mayBeSaved({ page, form } = owner()) {
  const here = [...sentOn(page).values()]
  return here.some(one => form === page || one.form === form)
}

/** Whether an answer is awaited to something that was sent on a page. */
export const isAnswerAwaited = (page?: object) => [...sentOn(page).values()].some(({ lost }) => !lost)

/** For what a save waits for, or what tells its outcome after a lost answer: its page has sent it by now, and it goes on without that. */
export async function asSent<Result>(work: Promise<Result>): Promise<Result> {
  const { page, form } = owner()
  const name = newAttempt()
  sentOn(page).set(name, { form })
  try {
    return await work
  }
  finally {
    sentOn(page).delete(name)
  }
}

/** The page shows what has become of all that was sent on it: whatever is saved next is another thing. */
export const outcomeShown = () => sentOn(owner().page).clear()

/**
 * Sends a save. One that would count twice names its attempt (an idempotency key): after a lost answer the next tap in the same
 * form is the same attempt, whatever was changed meanwhile, until it is accepted or the page shows its outcome. Whoever has closed
 * that form and says the same again on its page means the same, too.
 */
export async function sendSave<Fields extends object, Data>(call: string, fields: Fields, ask: (fields: Fields) => Promise<Answer<Data>>) {
  const { page, form } = owner()
  const about = once[call]
  const key = call + JSON.stringify(about?.map(name => fields[name as keyof Fields]))
  const said = call + JSON.stringify(fields)
  // what is sent beside one that is under way is something else
  const before = [...sentOn(page)].filter(([, { lost }]) => lost)
  const [known] = before.find(([, one]) => one.form === form && one.key === key) ?? before.find(([, one]) => one.said === said) ?? []
  const attempt = known ?? newAttempt()
  sentOn(page).set(attempt, { form, key, said })
  const answer = await ask(about ? { attempt, ...fields } : fields)
  // a refusal says nothing of the same one that was sent before
  if (answer.lost || known && !answer.ok) sentOn(page).set(attempt, { form, key, said, lost: true })
  else sentOn(page).delete(attempt)
  return about ? orUnsure(answer) : answer
}
