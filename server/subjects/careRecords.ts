/*
 * Saves what a member of staff noted about a customer and sets off what follows from it. The sent
 * sections are reduced to parts, the parts are stored as records, spokesman notes go to showCase,
 * next dates become return visit tasks, and finally the task that asked for the record is
 * finished. Refusing comes before the first write, so an empty form stores nothing. A fixed menu
 * of care texts is served as well.
 */
import type { CareRecordsApi, MediaSet, SentEntry, SentSection } from '../../contract/careRecords'
import { dayText, parseTime } from '../../src/rules/dates'
import { num, refuse, Reply, type Answers } from '../answers'
import { keepAll, once } from '../once'
import { customerOf } from '../rules/customers'
import { showCase } from '../rules/diaries'
import { daily, earn, evidenceOf } from '../rules/rewards'
import { seesTask } from '../rules/tasks'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Customer } from '../world/customers'

const CARE = 6
const TEMPLATES = ['生日当天送上祝福和一份小礼物，请她好好宠爱自己。', '换季提醒：注意保湿与防晒，附上居家护理步骤。', '护理后第三天问候皮肤状态，解答居家护理的疑问。', '节日问候，告知会员专属礼遇。', '天气转凉，提醒添衣，并预留她喜欢的护理时间。']

/**
 * Null and undefined become empty text, and blanks alone count as nothing, which the emptiness
 * checks below rely on.
 */
const textOf = (value: unknown) => String(value ?? '').trim()
/**
 * Keeps entries whose text starts with the http or https scheme. Anything that is not an array
 * gives an empty list, so callers can read length and spread it without checking.
 */
const addressesOf = (list: unknown) => Array.isArray(list) ? list.filter((one): one is string => /^https?:\/\//.test(String(one))) : []
const filesOf = (set?: SentEntry['before']) => addressesOf((set as MediaSet | undefined)?.file_path)

/** What a section says of one service; there is nothing to keep of most. */
function noteOf({ product_id, content, is_spokesman, before, after }: SentEntry) {
  const note = { product_id: num(product_id), content: textOf(content), is_spokesman: !!is_spokesman, before: filesOf(before), after: filesOf(after) }
  return note.content || note.before.length || note.after.length ? [note] : []
}

function partOf({ type, content, img_list, product_list = [], next_date }: Partial<SentSection>) {
  // A product counts when its status is set. With three chosen and a text on one of them, services
  // holds three ids and notes holds one entry.
  const chosen = product_list.filter(({ status }) => status)
  return {
    type: num(type), content: textOf(content), pictures: addressesOf(img_list), next_date: next_date && dayText(parseTime(String(next_date))),
    services: chosen.map(({ product_id }) => num(product_id)), notes: chosen.flatMap(noteOf),
  }
}

/** On those days the member finds the customer among the tasks. */
function remind(session: Session, { id: customer, user_name }: Customer, days: string[]) {
  const { tasks } = session.world
  // The task goes to whoever writes the record, under that person's store, whatever store the
  // customer belongs to.
  const { id: user_id, mch_id, mch_store_id } = session.person
  keepAll(session, tasks, days.map(date => ({ date, customer })), 'date', () => ({
    id: nextId(tasks), mch_id, user_id, mch_store_id, title: `${user_name} 回访`, task_key: 'return_visit', log_types: '2', score: 10, done: false, hidden: false,
  }))
}

/**
 * A record that a task asked for finishes it, and its owner earns the points: once a day for the same care of a customer,
 * since everybody sets reminders. An appointment still waits for its amounts.
 */
function finishTask(session: Session, customer: Customer, task_id: number, files: string[]) {
  const { world, person } = session
  const task = world.tasks.filter(seesTask(session)).find(({ id }) => id === task_id)
  // Here and below an empty answer is given instead of a refusal, because the record has already
  // been stored and should stand even if no task is finished.
  if (!task || task.done || task.customer !== customer.id || task.task_key === 'appointment_01') return {}
  const owner = world.people.find(({ id }) => id === task.user_id)
  // A boss may finish the task of somebody else; other people finish just their own.
  if (!owner || (owner !== person && !person.is_boss)) return {}
  task.done = true
  // For a return visit to customer 12 the deed is "return_visit 12", so two such tasks for the
  // same customer share one key.
  const earned = earn(world, owner, task, { deeds: daily(owner, `${task.task_key} ${customer.id}`), evidence: evidenceOf(files) })
  // The points go to the owner, so a boss who finished the task for another is not told of them.
  return owner === person ? new Reply({}, earned) : {}
}

export const careRecords: Answers<CareRecordsApi> = {
  '/api/mch/user/saveCommunication': once(({ user_id, data, user_task_id, ...single }, session) => {
    const { world, person } = session
    const customer = customerOf(session, user_id)
    // Sections that are switched off go first, then those with no text, picture, note or next
    // date; chosen products alone do not keep a section. Without data the loose fields form a
    // single part of type CARE.
    const parts = data
      ? data.filter(({ status }) => status).map(partOf).filter(({ content, pictures, notes, next_date }) => content || pictures.length || notes.length || next_date)
      : [partOf({ ...single, type: CARE })]
    if (!parts.length) refuse('请至少填写一项记录')
    // next_date is taken off here because it is not part of the record; it lives on as a task
    // through remind.
    keepAll(session, world.records, parts.map(({ next_date, ...part }) => part), 'type', () => ({
      id: nextId(world.records), mch_id: person.mch_id, store_id: customer.store_id, customer: customer.id, user_id: person.id, amount: 0, likes: [], best: false, comments: [], created: new Date(),
    }), 'unshift')
    for (const note of parts.flatMap(({ notes }) => notes)) if (note.is_spokesman) showCase(session, customer, note)
    remind(session, customer, parts.flatMap(({ next_date }) => next_date || []))
    // The evidence for the points is every picture of the parts together with the before and after
    // files of their notes.
    return finishTask(session, customer, num(user_task_id), parts.flatMap(({ pictures, notes }) => [...pictures, ...notes.flatMap(({ before, after }) => [...before, ...after])]))
  }),

  '/api/mch/user/careMenu': () => ({ careMenuData: TEMPLATES.map(xiangmuname => ({ xiangmuname })), count: TEMPLATES.length }),
}
