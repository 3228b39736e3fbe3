import { addDays, dayText, parseTime } from '../../src/rules/dates'
import type { World } from '../world'
import { workOf, type Member } from '../world/members'
import type { Practice } from '../world/records'
import type { Task } from '../world/tasks'

/** Whether a day, such as "2024-05-01", counts. */
export type Within = (day: string) => boolean

/** First and last day of a period; one that still runs ends today. */
export function periodOf(date_type: unknown, now = new Date()): [string, string] {
  const [year, month] = [now.getFullYear(), now.getMonth()]
  if (date_type === 'last_month') return [dayText(new Date(year, month - 1, 1)), dayText(new Date(year, month, 0))]
  if (date_type === 'month') return [dayText(new Date(year, month, 1)), dayText(now)]
  return [dayText(new Date(year, month, now.getDate() - (now.getDay() + 6) % 7)), dayText(now)]
}

/** Every day from the first to the last. */
export function daysBetween(first: string, last: string) {
  const days: string[] = []
  for (let day = first; day <= last; day = dayText(addDays(parseTime(day), 1))) days.push(day)
  return days
}

/** The days of a month or a year that are not still to come. */
export function until(now: Date, time: string): Within {
  const today = dayText(now)
  return day => day.startsWith(time) && day <= today
}

/** A group is done when its tasks are. */
export function isDone({ tasks }: Pick<World, 'tasks'>, task: Task) {
  const parts = tasks.filter(({ group }) => group === task.id)
  return parts.length ? parts.every(({ done }) => done) : task.done
}

/** The tasks of a member, as the home lists them on any of the days, and those that are done; every screen that counts tasks does it here. */
export function tasksOf(world: World, member: Member, within: Within) {
  const tasks = world.tasks.filter(workOf(member)).filter(({ date, until = date }) => daysBetween(date, until).some(within))
  const all = tasks.filter(({ group, hidden }) => !group && !hidden)
  return { all, done: all.filter(task => isDone({ tasks }, task)) }
}

/** All that a member has practised. */
export function practicesOf({ practices }: World, member: Member, within: Within) {
  return practices.filter(workOf(member)).filter(one => within(dayText(one.created)))
}

/** How long it took, in whole seconds. */
export const secondsOf = (practices: Practice[]) => Math.round(practices.reduce((all, { duration }) => all + duration, 0))

/** The same in minutes, with one decimal: some practice for seconds only. */
export const minutesOf = (practices: Practice[]) => Number((secondsOf(practices) / 60).toFixed(1))
