/*
 * Turns the photos of a care record into a visit in a customer's diary. showCase finds the diary
 * by customer and service or puts a new one first, then fills its cover pictures. The visit itself
 * is added last, with the files before and after each made into a set by setOf.
 */
import type { MediaSet } from '../../contract/careRecords'
import { dayText } from '../../src/rules/dates'
import { isFilm } from '../../src/rules/films'
import { FILM, newSet, PICTURES } from '../../src/rules/mediaSets'
import { keep } from '../once'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Customer } from '../world/customers'
import type { ServiceNote } from '../world/records'

/** Pictures, or one film. */
export function setOf(files: string[]): MediaSet {
  if (!files.length) return newSet()
  const film = files.find(isFilm)
  // The first film wins, and all other files are left out of the set.
  return film ? { file_type: FILM, file_path: [film], max: 1 } : { file_type: PICTURES, file_path: files, max: 9 }
}

/**
 * Numbers run through the visits of all diaries, not within one.
 */
export function nextVisit({ diaries }: World) {
  return nextId(diaries.flatMap(({ visits }) => visits))
}

/** Photos of a care record become a visit in the diary of that customer and service, or begin one. */
export function showCase(session: Session, { id: customer, mch_id, store_id }: Customer, { product_id, content, before, after }: ServiceNote) {
  if (!before.length && !after.length) return
  const { world, person } = session
  const today = dayText(new Date())
  let diary = world.diaries.find(one => one.customer === customer && one.product_id === product_id)
  if (!diary) {
    const service = world.services.find(one => one.product_id === product_id)
    diary = {
      id: nextId(world.diaries), mch_id, store_id, user_id: person.id, customer, product_id, title: `${service?.product_name ?? ''}日记`,
      before_img: '', after_img: '', operate_day: today, visits: [], created: new Date(),
    }
    world.diaries.unshift(diary)
  }
  // Only an empty cover is filled, so the first picture stays through later visits; films are
  // passed over.
  diary.before_img ||= before.find(file => !isFilm(file)) ?? ''
  diary.after_img ||= after.find(file => !isFilm(file)) ?? ''
  const { visits } = diary
  // The title is the visit's place in its diary: after two visits the next is "3".
  keep(session, visits, { content, before: setOf(before), after: setOf(after) }, () => ({ id: nextVisit(world), user_id: person.id, title: String(visits.length + 1), record_day: today }))
}
