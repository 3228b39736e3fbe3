/*
 * Lists care records and practices and handles their likes, best marks, comments and, for care
 * records, deletion. Both kinds go through the same helpers: visible narrows a list to what the
 * person may look at, one picks a single entry from that, and like, best and comment change the
 * entry in place. Because the handlers fetch entries this way, one out of reach is treated as if
 * it did not exist. shared builds the part of a row that both lists have in common, and each list
 * adds its own fields.
 */
import type { RecordsApi } from '../../contract/records'
import { dayText, timeText } from '../../src/rules/dates'
import { num, pageOf, refuse, Reply, type Answers } from '../answers'
import { keep, once } from '../once'
import { planOf, practisedFor } from '../rules/training'
import { visibleStores } from '../rules/visibleStores'
import type { Session } from '../session'
import { nextId } from '../world'
import type { CareRecord, Comment, Practice } from '../world/records'

type Entry = CareRecord | Practice

/** What an entry's reader sees of its author, likes and comments. */
function shared(session: Session, entry: Entry) {
  const { world, person } = session
  const author = world.people.find(({ id }) => id === entry.user_id)
  // Decides is_del on the comments below: a boss may delete each of them, others their own.
  const boss = person.is_boss === 1
  return {
    id: entry.id,
    create_user_id: entry.user_id,
    headimgurl: author ? session.picture(author.headimgurl) : '',
    user_name: author?.nickname ?? '',
    mch_store_id: entry.store_id,
    mch_store_name: world.branches.find(({ id }) => id === entry.store_id)?.name ?? '',
    content: entry.content,
    is_like: entry.likes.includes(person.id),
    like_num: entry.likes.length,
    comment_num: entry.comments.length,
    comment_arr: entry.comments.map(({ id, user_id, content }) => ({
      id, content, user_name: world.people.find(one => one.id === user_id)?.nickname ?? '', is_del: boss || user_id === person.id,
    })),
    is_best: entry.best,
    created_at: timeText(entry.created),
  }
}

/** The record's own text, and under it what it says of single services. */
function textOf({ world }: Session, { content, notes = [] }: CareRecord) {
  const nameOf = (id: number) => world.services.find(({ product_id }) => product_id === id)?.product_name
  // Empty parts are left out, so a record with no content and one note for a service called A
  // reads "A：text" without a blank line above it.
  return [content, ...notes.filter(note => note.content).map(note => `${nameOf(note.product_id)}：${note.content}`)].filter(Boolean).join('\n')
}

/** What was written in stores, and by those who work there now. */
function ofStores<One extends Entry>({ world, person }: Session, entries: One[], stores: number[]) {
  // Staff are taken by the store they work in now. Someone who moves from store 11 to 12 brings
  // earlier entries along to 12, while 11 still shows them by their store_id.
  const staff = new Set(world.people.filter(({ mch_store_id }) => stores.includes(mch_store_id)).map(({ id }) => id))
  // The merchant has to match in either case, so neither a store nor an author lets in entries of
  // another merchant.
  return entries.filter(({ mch_id, store_id, user_id }) => mch_id === person.mch_id && (stores.includes(store_id) || staff.has(user_id)))
}

/** Entries of the stores that the person may look at. */
function visible<One extends Entry>(session: Session, entries: One[]) {
  return ofStores(session, entries, visibleStores(session).map(({ id }) => id))
}

function one<Kind extends Entry>(session: Session, entries: Kind[], id: unknown) {
  // An entry that exists but is not visible gets the same refusal as one that was deleted.
  return visible(session, entries).find(entry => entry.id === num(id)) ?? refuse('这条记录已被删除')
}

function like(session: Session, entry: Entry) {
  const { id } = session.person
  // Works as a switch: likes [4, 9] become [4] when person 9 taps, and [4, 9] again on the next
  // tap.
  entry.likes = entry.likes.includes(id) ? entry.likes.filter(liked => liked !== id) : [...entry.likes, id]
  return {}
}

function best({ person }: Session, entry: Entry) {
  if (!person.is_boss) refuse('只有管理者可以设置精华')
  entry.best = !entry.best
  return {}
}

function comment(session: Session, entry: Entry, content: unknown) {
  const { world, person } = session
  const text = String(content ?? '').trim()
  if (!text) refuse('请输入评论内容')
  // Comment ids are numbered through care records and practices together, so all comments of both
  // kinds are gathered first.
  const comments = [...world.records, ...world.practices].flatMap(({ comments }) => comments)
  keep(session, entry.comments, { content: text }, () => ({ id: nextId(comments), user_id: person.id }))
  return {}
}

function uncomment(session: Session, entries: Entry[], comment_id: unknown) {
  const has = ({ id }: Comment) => id === num(comment_id)
  // The request names only the comment, so its entry is searched for, and only among visible ones.
  const entry = visible(session, entries).find(({ comments }) => comments.some(has)) ?? refuse('评论不存在')
  const { person } = session
  // Seeing the entry is not enough: the comment must be the person's own, unless a boss deletes
  // it.
  if (person.is_boss !== 1 && entry.comments.find(has)?.user_id !== person.id) refuse('只能删除自己的评论')
  entry.comments = entry.comments.filter(comment => !has(comment))
  return {}
}

export const records: Answers<RecordsApi> = {
  '/api/mch/customer/getCommunicationList': ({ user_id, customer_id, page, limit, is_best, type, product_id, item_id }, session) => {
    const { world, person } = session
    // One number that may mean an author or a customer; a record matches if either fits.
    // customer_id is tested separately, which is how a customer's log can be narrowed to one
    // colleague.
    const whose = num(user_id)
    // Stays 0 when no item was asked for, which switches the filter off. An item without services
    // gives an empty array, which counts as true, so nothing matches.
    const ofItem = num(item_id) && world.services.filter(service => service.item_id === num(item_id)).map(service => service.product_id)
    const rows = visible(session, world.records).filter(record =>
      (!whose || record.user_id === whose || record.customer === whose)
      && (!num(customer_id) || record.customer === num(customer_id))
      && (!num(type) || record.type === num(type))
      && (!is_best || record.best)
      && (!num(product_id) || record.services.includes(num(product_id)))
      && (!ofItem || record.services.some(service => ofItem.includes(service))))
    // Only the rows of the asked page are built, while the total below counts all that matched.
    const data = pageOf(rows, page, limit).map(record => ({
      ...shared(session, record),
      content: textOf(session, record),
      type: record.type,
      product_arr: world.services.filter(service => record.services.includes(service.product_id)).map(({ product_name }) => product_name),
      amount: record.amount || undefined,
      c_user_name: world.customers.find(({ id }) => id === record.customer)?.user_name ?? '',
      img_list: [...record.pictures, ...record.notes?.flatMap(({ before, after }) => [...before, ...after]) ?? []].map(path => session.picture(path)),
      is_del: person.is_boss === 1 || record.user_id === person.id,
    }))
    return new Reply(data, { total: rows.length })
  },

  '/api/mch/employee/getEmployeePracticeList': ({ mch_store_id, join_id, plan_list_id, user_id, page, limit, date }, session) => {
    const { world } = session
    const store = num(mch_store_id)
    // A plan asked for without a user means the reader's own. 0 is left when neither is given and
    // stands for everyone.
    const whose = num(user_id) || (num(plan_list_id) && session.person.id)
    const plan = num(plan_list_id) ? planOf(session, plan_list_id, whose) : undefined
    // The last argument accepts whatever it is given, so practice for the plan is not limited
    // further at this point.
    const practices = plan ? practisedFor(world, plan, whose, () => true) : world.practices
    const seen = visible(session, practices)
    // The store narrows what is already visible, so naming a store out of reach shows nothing
    // extra. As in ofStores, practice by its present staff counts even if it was done elsewhere.
    const rows = (store ? ofStores(session, seen, [store]) : seen).filter(practice =>
      (!whose || practice.user_id === whose)
      && (!num(join_id) || practice.join_id === num(join_id))
      && (!date || dayText(practice.created) === date))
    return {
      data: pageOf(rows, page, limit).map(practice => ({
        ...shared(session, practice),
        type: practice.type,
        file_path: practice.files.map(path => session.picture(path)),
        duration: practice.duration,
        is_del: false,
      })),
    }
  },

  '/api/mch/employee/clickCommunicationLike': ({ comm_id }, session) => like(session, one(session, session.world.records, comm_id)),
  '/api/mch/employee/clickEmployeePracticeLike': ({ practice_id }, session) => like(session, one(session, session.world.practices, practice_id)),
  '/api/mch/employee/clickCommunicationBest': ({ comm_id }, session) => best(session, one(session, session.world.records, comm_id)),
  '/api/mch/employee/clickEmployeePracticeBest': ({ practice_id }, session) => best(session, one(session, session.world.practices, practice_id)),
  '/api/mch/employee/addCommunicationComment': once(({ comm_id, content }, session) => comment(session, one(session, session.world.records, comm_id), content)),
  '/api/mch/employee/addEmployeePracticeComment': once(({ practice_id, content }, session) => comment(session, one(session, session.world.practices, practice_id), content)),
  '/api/mch/employee/delCommunicationComment': ({ comment_id }, session) => uncomment(session, session.world.records, comment_id),
  '/api/mch/employee/delEmployeePracticeComment': ({ comment_id }, session) => uncomment(session, session.world.practices, comment_id),

  '/api/mch/user/delCommunication': ({ id }, session) => {
    const { world, person } = session
    // one settles whether the record can be seen; whether it may be deleted is a second question,
    // answered below.
    const record = one(session, world.records, id)
    if (person.is_boss !== 1 && record.user_id !== person.id) refuse('只能删除自己的记录')
    world.records = world.records.filter(other => other !== record)
    return {}
  },
}
