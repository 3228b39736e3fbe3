/*
 * Serves the case diaries that follow a customer from before a treatment through the visits after
 * it. The homepage and its labels draw on the diaries of the person's own mch_id, while a single
 * diary can be opened more widely and then shows less. Writing goes through one handler for new
 * and known diaries: it cleans the texts, days and picture addresses, matches the sent visits with
 * the stored ones, and then either updates the diary in place or adds one and lets it earn points.
 */
import type { MediaSet } from '../../contract/careRecords'
import type { CaseVisit, DiariesApi } from '../../contract/diaries'
import { dayText, parseTime } from '../../src/rules/dates'
import { num, open, pageOf, refuse, Reply, type Answers } from '../answers'
import { keep, once } from '../once'
import { customerOf } from '../rules/customers'
import { nextVisit, setOf } from '../rules/diaries'
import { daily, earn } from '../rules/rewards'
import type { Session } from '../session'
import { nextId, type World } from '../world'
import type { Diary, DiaryVisit } from '../world/diaries'
import type { Person } from '../world/people'

const textOf = (value: unknown) => String(value ?? '').trim()
/**
 * Blank text is returned as it is and never reaches parseTime, so a day may be left open.
 */
const dayOf = (value: unknown) => textOf(value) && dayText(parseTime(textOf(value)))
const addressOf = (value: unknown) => /^https?:\/\//.test(String(value)) ? String(value) : ''
const staffName = ({ people }: World, id: number) => people.find(person => person.id === id)?.nickname ?? ''
const serviceName = ({ services }: World, id: number) => services.find(({ product_id }) => product_id === id)?.product_name ?? ''
const customerName = ({ customers }: World, id: number) => customers.find(customer => customer.id === id)?.user_name ?? ''

function diariesOf({ world, person }: Session) {
  return world.diaries.filter(({ mch_id }) => mch_id === person.mch_id)
}

/** Whoever leads or may show cases writes any diary; others only their own. */
function mayWrite({ id, is_boss, rights }: Person, diary?: Diary) {
  // For a new diary there is no owner to compare with, so the last test fails and just the leaders
  // and those with the right may begin one.
  return !!is_boss || rights.includes('spokeman') || diary?.user_id === id
}

function cardOf(session: Session, { id, before_img, after_img, title, user_id, customer, store_id, visits }: Diary) {
  const { world } = session
  const author = world.people.find(person => person.id === user_id)
  // Empty pictures are removed first, so the cover holds none, one or two, and its length can go
  // straight into cover_num. Two covers and a visit with three pictures before and one after make
  // 6.
  const cover = [before_img, after_img].filter(Boolean).map(file => session.picture(file))
  return {
    id, title, cover,
    cover_num: cover.length + visits.reduce((count, { before, after }) => count + before.file_path.length + after.file_path.length, 0),
    headimgurl: author ? session.picture(author.headimgurl) : '',
    user_name: author?.nickname ?? '',
    spoke_name: customerName(world, customer),
    store_name: world.branches.find(branch => branch.id === store_id)?.name ?? '',
  }
}

/**
 * The returned list replaces the stored one, so a visit that is not sent back is gone, and
 * anything but an array leaves no visits.
 */
function visitsOf({ world, person }: Session, sent: unknown, known: DiaryVisit[]): DiaryVisit[] {
  const setFrom = (set?: Partial<MediaSet>) => setOf((Array.isArray(set?.file_path) ? set.file_path : []).map(addressOf).filter(Boolean))
  return (Array.isArray(sent) ? sent as Partial<CaseVisit>[] : []).map(({ id, title, record_day, content, before, after, create_user_name }, at) => {
    const visit = known.find(one => one.id === num(id))
    // one that comes back without its number still names who wrote it
    const writer = visit ?? known.find(({ user_id }) => create_user_name && staffName(world, user_id) === create_user_name)
    // The new visits are not in the world yet while this list is built, so the position is added
    // to keep their numbers apart. If the next number is 41, new visits at positions 0 and 2 get
    // 41 and 43. A known visit keeps its number and its writer, even when someone else saves the
    // diary.
    return {
      id: visit?.id ?? nextVisit(world) + at, user_id: writer?.user_id ?? person.id,
      title: textOf(title), record_day: dayOf(record_day), content: textOf(content), before: setFrom(before), after: setFrom(after),
    }
  })
}

export const diaries: Answers<DiariesApi> = {
  '/api/mch/spokesman/getSpokesmanLabel': (_, session) => {
    // Just services that have a diary become labels, so choosing a label does not lead to an empty
    // page.
    const shown = new Set(diariesOf(session).map(({ product_id }) => product_id))
    return session.world.services.filter(({ product_id }) => shown.has(product_id)).map(({ product_id, product_name }) => ({ id: product_id, server_name: product_name }))
  },

  '/api/mch/spokesman/spokesmansHomepage': ({ label_id, type, user_id, mch_store_id, page, pageSize, limit }, session) => {
    // Each condition lets everything through unless its own choice was made: label 0 or none means
    // all services, and user_id and mch_store_id count just with the matching type. The count is
    // taken before the page is cut.
    const found = diariesOf(session).filter(diary => (!num(label_id) || diary.product_id === num(label_id))
      && (type !== 'employee' || diary.user_id === num(user_id))
      && (type !== 'mch_store' || diary.store_id === num(mch_store_id)))
    return { list: pageOf(found, page, pageSize ?? limit, 15).map(diary => cardOf(session, diary)), count: found.length }
  },

  '/api/mch/spokesman/showNewJournal': open(({ id }, session) => {
    const { world } = session
    // Searches all diaries instead of diariesOf, because the reader may be a visitor or belong to
    // another mch_id.
    const diary = world.diaries.find(one => one.id === num(id)) ?? refuse('日记不存在')
    const { title, product_id, before_img, after_img, operate_day, visits, customer, user_id } = diary
    const shown = ({ file_path, ...set }: MediaSet) => ({ ...set, file_path: file_path.map(file => session.picture(file)) })
    // Decides whether the ids of author and customer and the customer's name are added to the
    // answer. The visitor test comes first, so the person is not consulted for a visitor.
    const own = !session.visitor && session.person.mch_id === diary.mch_id
    return {
      id: diary.id, title, operate_day, label_type: null, item_id: product_id || null, item_name: serviceName(world, product_id),
      before_img: before_img && session.picture(before_img), after_img: after_img && session.picture(after_img),
      postoperative: visits.map(({ user_id: writer, before, after, ...visit }) => ({
        ...visit, before: shown(before), after: shown(after), create_user_name: staffName(world, writer),
      })),
      ...own ? { user_id, spoke_user_id: customer, spoke_name: customerName(world, customer) } : {},
    }
  }),

  '/api/mch/spokesman/newJournal': once((sent, session) => {
    const { world, person } = session
    // An id that is sent must belong to a diary of the person's own mch_id, or the call is
    // refused. No id, or 0, means a new diary.
    const known = num(sent.id) ? diariesOf(session).find(({ id }) => id === num(sent.id)) ?? refuse('日记不存在') : undefined
    if (!mayWrite(person, known)) refuse('没有权限发布日记')
    const service = world.services.find(({ mch_id, product_id }) => mch_id === person.mch_id && product_id === num(sent.item_id))
    // Everything is worked out before anything is stored, so a missing title leaves a known diary
    // as it was. A service that is not found becomes 0, which the diary page returns as null.
    const written = {
      title: textOf(sent.title) || refuse('请输入日记标题'),
      product_id: service?.product_id ?? 0,
      before_img: addressOf(sent.before_img),
      after_img: addressOf(sent.after_img),
      operate_day: dayOf(sent.operate_day),
      visits: visitsOf(session, sent.postoperative, known?.visits ?? []),
    }
    // whose diary it is never changes
    if (known) {
      // The written part holds no author, customer or store, so these survive the edit. The early
      // return also means that an edit earns no points.
      Object.assign(known, written)
      return {}
    }
    // The store is taken from the customer, not from the writer, who may work in another one.
    const { id: customer, store_id } = num(sent.spoke_user_id) ? customerOf(session, sent.spoke_user_id) : refuse('请选择客户')
    // The homepage pages the diaries in stored order without sorting, so it is the unshift that
    // brings a new one to the top.
    keep(session, world.diaries, { ...written, store_id, customer }, () => ({ id: nextId(world.diaries), mch_id: person.mch_id, user_id: person.id, created: new Date() }), 'unshift')
    // one a day earns points
    return new Reply({}, earn(world, person, 'diary', { deeds: daily(person, 'diary') }))
  }),
}
