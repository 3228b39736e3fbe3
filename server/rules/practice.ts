import { timeText } from '../../src/rules/dates'
import { sum } from '../../src/rules/money'
import { Reply } from '../answers'
import { nextId, type World } from '../world'
import type { Person } from '../world/people'
import type { Practice } from '../world/records'
import { earn } from './rewards'
import { reportPractice } from './training'

const SCORE = 5

const isAddress = (url: unknown) => /^https?:\/\//.test(String(url))

type Practised = Pick<Practice, 'join_id' | 'course_id'>

/** Writes down what somebody has practised. One practice of the same a day counts, and earns its points. */
export function addPractice(world: World, person: Person, type: '语音' | '视频', files: { url?: string, duration?: number | string }[], of: Practised) {
  const today = timeText(new Date()).slice(0, 10)
  const again = world.practices.some(one => one.user_id === person.id && one.join_id === of.join_id && one.course_id === of.course_id && timeText(one.created).startsWith(today))
  const sent = files.filter(({ url }) => isAddress(url))
  world.practices.unshift({
    ...of, id: nextId([...world.practices, ...world.summaries]), user_id: person.id, type, content: '',
    files: sent.map(({ url = '' }) => url), duration: sum(sent.map(({ duration }) => Number(duration) || 0)), likes: [], best: false, comments: [], created: new Date(),
  })
  reportPractice(world, person, of)
  return again ? {} : new Reply({}, { score_info: earn(world, person, SCORE, '练习打卡', '技能学习') })
}
