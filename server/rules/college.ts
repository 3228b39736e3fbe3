import { timeText } from '../../src/rules/dates'
import { SCOPES } from '../../src/rules/staff'
import { refuse } from '../answers'
import type { Session } from '../session'
import type { Audience, Camp, Channel, Chapter, Course } from '../world/college'
import type { Person } from '../world/people'

/** Whoever is asked about, not only who is logged in. */
type Learner = Pick<Session, 'world' | 'person'>

/** Who builds what the college teaches. */
export function managesCollege({ is_boss, rights }: Person) {
  return is_boss === SCOPES.boss || rights.includes('collegeManagement')
}

export function collegeManager({ person }: Session) {
  return managesCollege(person) ? person : refuse('老板未给你分配使用授权！')
}

/** Whether somebody is among those whom a rule means. Who manages the college sees everything. */
function meant(person: Person, { rule_type, user_ids }: Audience) {
  if (managesCollege(person) || rule_type === 1) return true
  if (rule_type === 3) return person.is_boss > SCOPES.boss
  return rule_type === 4 && user_ids.includes(person.id)
}

/** A valid channel or camp, within its time. */
function open({ status, start_time, end_time }: Channel | Camp, now = timeText(new Date())) {
  return status === 1 && (!start_time || start_time <= now) && (!end_time || end_time >= now)
}

/** Channels that somebody learns from, in their order. */
export function channelsOf({ world, person }: Learner) {
  return world.channels
    .filter(channel => channel.mch_id === person.mch_id && channel.showstatus === 1 && open(channel) && meant(person, channel))
    .sort((one, other) => one.sort - other.sort)
}

export function campsOf({ world, person }: Learner) {
  return world.camps.filter(camp => camp.mch_id === person.mch_id && open(camp) && meant(person, camp))
}

/** The courses of a chapter or a stage that somebody may see, in their order. */
export function coursesIn({ world, person }: Session, chapter: Chapter) {
  return chapter.courses
    .map(id => world.courses.find(course => course.id === id))
    .filter((course): course is Course => !!course && course.status === 1 && meant(person, course))
}

/** Where a course stands: the chapter, and the channel or camp that holds it. */
export interface CoursePlace {
  container: Channel | Camp
  chapter: Chapter
}

/** Every place of a course that somebody can reach, channels first. */
export function placesOf(learner: Learner, { id }: Course): CoursePlace[] {
  return [...channelsOf(learner), ...campsOf(learner)]
    .flatMap(container => container.chapters.filter(({ courses }) => courses.includes(id)).map(chapter => ({ container, chapter })))
}

/** Whether somebody may learn a course: it lies where the person can reach it, or nowhere, as those that only guides link to. */
export function reaches(learner: Learner, course: Course) {
  const { world, person } = learner
  const held = [...world.channels, ...world.camps].some(({ chapters }) => chapters.some(({ courses }) => courses.includes(course.id)))
  return managesCollege(person) || (course.status === 1 && meant(person, course) && (!held || placesOf(learner, course).length > 0))
}

/** What somebody reads whom a course is not open to. */
export const CLOSED = '该课程未对你开放'

/** A course that the person may learn. */
export function courseOf(session: Session, id: unknown): Course {
  const { world, person } = session
  const course = world.courses.find(one => one.id === Number(id) && one.mch_id === person.mch_id) ?? refuse('该课程已被删除')
  return reaches(session, course) ? course : refuse(CLOSED)
}

/** Who has done a course of a camp: with the first learning record, or, where comments count and the course takes them, with the first comment. */
export function doneBy({ world }: Session, { comment_mode }: Camp, course: number) {
  const comments = comment_mode === 1 ? [...world.summaries, ...world.practices] : []
  const awaited = comment_mode === 1 && world.courses.some(({ id, is_comment }) => id === course && is_comment)
  return new Set([...comments, ...awaited ? [] : world.learning].filter(({ course_id }) => course_id === course).map(({ user_id }) => user_id))
}
