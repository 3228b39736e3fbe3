/*
 * Stores one practice made of uploaded recordings, reports it to training unless it was already
 * made, and answers with what the rewards grant for it.
 */
import { sum } from '../../src/rules/money'
import { Reply } from '../answers'
import { keep, made } from '../once'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Practice } from '../world/records'
import { daily, earn } from './rewards'
import { reportPractice } from './training'

const isAddress = (url: unknown) => /^https?:\/\//.test(String(url))

type Practised = Pick<Practice, 'join_id' | 'course_id'>

/** Writes down what somebody has practised. With a recording it earns points, the same once a day. */
export function addPractice(session: Session, type: '语音' | '视频', files: { url?: string, duration?: number | string }[], of: Practised) {
  const { world, person } = session
  // An entry without a url is tested as the text "undefined" and drops out; if none remain, the
  // practice is still kept, with duration 0.
  const sent = files.filter(({ url }) => isAddress(url))
  const again = made(session, world.practices)
  // Durations may be text: "12" and 8 add up to 20, and an unreadable one counts as 0. Ids are
  // drawn across practices and summaries together, so a new practice doesn't take a summary's
  // number.
  keep(session, world.practices, { ...of, type, files: sent.map(({ url = '' }) => url), duration: sum(sent.map(({ duration }) => Number(duration) || 0)) }, () => ({
    id: nextId([...world.practices, ...world.summaries]), mch_id: person.mch_id, store_id: person.mch_store_id, user_id: person.id, content: '', likes: [], best: false, comments: [], created: new Date(),
  }), 'unshift')
  if (!again) reportPractice(world, person, of)
  const evidence = type === '视频' ? { films: sent.map(({ url = '' }) => url) } : { voices: sent.map(({ url = '', duration }) => ({ url, duration: Number(duration) || 0 })) }
  // A course takes precedence over the guide: with course_id 7 the deed is keyed "course 7",
  // whatever join_id holds.
  return new Reply({}, earn(world, person, 'practice', { deeds: daily(person, of.course_id ? `course ${of.course_id}` : `guide ${of.join_id}`), evidence }))
}
