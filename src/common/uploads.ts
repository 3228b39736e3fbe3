import { shallowReactive } from 'vue'
import { toast } from './feedback'
import { needsLogin, tell } from './gate'
import type { Answer } from './req/answer'
import { asSent } from './req/attempts'
import { uploadFile } from './req/upload'

/** Sends a file; the answer holds its address. */
type Way = (file: string) => Promise<Answer<string | { url: string }>>

/** Files that people picked, by where each lies on this device, and the address that it has got or is about to get. */
const files = new Map<string, Promise<string> | undefined>()

/** The few that do not go where all others do. */
const ways = new Map<string, Way>()

/** Files that are on their way. */
export const sending = shallowReactive(new Set<string>())

/** Files that the server does not take, and why: they are removed or replaced before their form can be saved. */
export const refused = shallowReactive(new Map<string, string>())

const FAILED = '上传失败'

/** Nothing is wrong with the file: only somebody has to log in. */
const awaitsLogin = (answer: Answer<unknown>) => answer.code === 401 || needsLogin(answer)

async function send(file: string) {
  sending.add(file)
  refused.delete(file)
  const answer = await (ways.get(file) ?? uploadFile)(file)
  sending.delete(file)
  const url = typeof answer.data === 'string' ? answer.data : answer.data?.url
  if (answer.ok && url) return url
  files.set(file, undefined)
  if (!answer.lost && !awaitsLogin(answer)) refused.set(file, answer.message || FAILED)
  throw answer
}

/** What was sent once is not sent again when a later step failed. A refusal is thrown. */
function addressOf(file: string) {
  const address = files.get(file) ?? send(file)
  files.set(file, address)
  return address
}

/** For a save, which goes on by itself once they have arrived. */
export const urlsOf = (picked: string[]) => asSent(Promise.all(picked.map(addressOf)))

/**
 * Sends a file while its form is still being filled in, so that saving need not wait for it. One that did not arrive
 * is sent again with the form, the same `way`. Where it took the place of another, `back` brings that one back once it is refused.
 */
export async function sendAhead(file: string, back?: () => void, way?: Way) {
  if (way) ways.set(file, way)
  const problem = await addressOf(file).then(() => undefined, (answer: Answer<unknown>) => answer)
  if (!problem || problem.lost) return
  if (awaitsLogin(problem)) return tell(problem)
  toast(FAILED)
  back?.()
}

async function filled(value: unknown): Promise<unknown> {
  if (typeof value === 'string') return files.has(value) ? addressOf(value) : value
  if (Array.isArray(value)) return Promise.all(value.map(filled))
  if (!value || typeof value !== 'object') return value
  return Object.fromEntries(await Promise.all(Object.entries(value).map(async ([name, inner]) => [name, await filled(inner)])))
}

/** A copy of a form with the addresses of its files in their place, once all have arrived. A refusal is thrown. */
export const withAddresses = <Form>(form: Form) => asSent(filled(form) as Promise<Form>)
