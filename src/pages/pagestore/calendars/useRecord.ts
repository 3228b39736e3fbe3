import type { Appointment, TechnicianBlock } from '@contract/appointments'
import type { Id } from '@contract/envelope'
import { ref } from 'vue'
import { CHANGED } from '@/common/asShown'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { post } from '@/common/req/network'
import { HELD } from '@/common/touched'
import { blocksFault, bothReplaced, cardsOf, keepBlocks, keepTouched, WALK_IN } from '@/rules/book'
import { settle } from '@/rules/lostSave'
import type { BookDay } from './useBook'

/** What is being changed of an appointment: a copy, which counts once it is saved. */
export interface Draft {
  appoint_id: Id
  confirmation: number
  /** "12" and "23": the year is the one in which that day lies nearest. */
  popMonth: string
  popDay: string
  service_arr: TechnicianBlock[]
  userName: string
  userConsumerId: Id | ''
  user_phone: string
  isType: number
  remark: string
  /** No record is to be made of the customer. */
  checked: boolean
  del_service_ids: Id[]
}

/** What goes together in an appointment. */
const PARTS = {
  services: ['service_arr'], customer: ['userName', 'userConsumerId', 'user_phone'], checked: ['checked'], remark: ['remark'],
} satisfies Record<string, (keyof Draft)[]>
type Said = Record<keyof typeof PARTS, string>

/** What each of them says, without the numbers that the server gives. No text stands for a name that somebody else has rewritten since it was sent. */
const saidIn = ({ userName, user_phone, checked, remark, service_arr }: Omit<Draft, 'userName'> & { userName?: string }): Said => ({
  services: JSON.stringify(service_arr.map(({ service_user_id, s_time, e_time, product_arr }) => [service_user_id, s_time, e_time, product_arr.map(({ product_id }) => product_id)])),
  customer: JSON.stringify([userName?.trim(), user_phone]),
  checked: String(checked),
  remark: JSON.stringify(remark),
})

/** What is shown of it, but for the grade, which is saved by itself. */
const shownOf = (draft: Draft) => JSON.stringify([saidIn(draft), draft.confirmation >= 2])

/** A day of the book. */
export type Shown = Omit<BookDay, 'left_arr'>

/** What the server holds of the open appointment: as it was opened, as a save without an answer may have left it, and as others have changed it. */
export function useRecord(shown: () => Shown, gone: (value: Draft) => void) {
  /** Where the appointment stands. The book below may go on to another day or store meanwhile. */
  const place = ref(shown())
  /** As it was opened, or as it was saved since. */
  let first: Draft | undefined
  /** What was sent, and for which day, and got no answer: it may have been saved. */
  let sent: { said: Said, date: string, added: { block: TechnicianBlock, as: TechnicianBlock }[] } | undefined
  /** The customer whose record began with that, and how she was called then. */
  let filed: { id: Id, customer: string } | undefined

  function draftOf({ appoint_id, confirmation, consumerName, consumerId, consumerType, mobile, remark, is_new, service_arr }: Appointment): Draft {
    const [, popMonth, popDay] = place.value.date.split('-')
    return {
      appoint_id, confirmation, popMonth, popDay, remark, isType: consumerType, del_service_ids: [],
      // who has a name and no record wanted none, also where the server does not say so
      checked: is_new === 0 || !consumerId && consumerName !== WALK_IN,
      userName: consumerName, userConsumerId: consumerId || '', user_phone: mobile,
      service_arr: JSON.parse(JSON.stringify(service_arr)),
    }
  }

  /** The card as the sheet begins with it. */
  function opened(card: Appointment) {
    first = draftOf(card)
    sent = filed = undefined
    return draftOf(card)
  }

  /** What "保存" would save; the grade has been saved by itself. */
  const said = (value?: Draft) => JSON.stringify({ ...value, isType: 0 })
  const isTouched = (value: Draft) => said(value) !== said(first)
  /** Whether the card says something else than the sheet began with. */
  const isNews = (card: Appointment) => !first || shownOf(draftOf(card)) !== shownOf(first)

  /** Whose appointment it is. Who was filed without an answer has a record already, unless her name or number was corrected since. */
  const consumerOf = (value: Draft) => value.userConsumerId || (!value.checked && filed?.customer === saidIn(value).customer && filed.id) || ''

  const isFiled = (customer: Id) => customer === filed?.id

  /** It was sent for this day, and no answer came. */
  function unanswered(value: Draft, date: string) {
    sent = { said: saidIn(value), date, added: value.service_arr.filter(({ service_id }) => service_id === -1).map(block => ({ block, as: { ...block } })) }
  }

  /**
   * The appointment's card as it is by now: where it was opened, on the day on which it may have been put without an answer,
   * or in the store to which somebody was moved with it.
   */
  async function readAnew(value: Draft) {
    const { date, shop_id, user_id } = place.value
    const below = shown()
    for (const where of [{ date: sent?.date ?? date, shop_id, user_id }, { date, shop_id, user_id }, { date, shop_id: below.shop_id, user_id: below.user_id }]) {
      const answer = await busy('', () => post('/api/mch/user/getDayReservation', where))
      if (!answer.ok) return void tell(answer)
      const card = cardsOf(answer.data).find(one => one.appoint_id === value.appoint_id)
      if (card) place.value = { ...place.value, ...where }
      if (card) return card
    }
    gone(value)
  }

  /** What arrived though its answer did not is nobody else's. Completes with whether that is known. */
  async function settled(value: Draft) {
    if (!sent) return true
    const card = await readAnew(value)
    if (!card) return false
    const [now, before] = [draftOf(card), first ?? value]
    const [said, was] = [saidIn(now), saidIn(before)]
    const known: Partial<Said> = settle(was, sent.said, saidIn(value), said)
    if (!value.userConsumerId && card.consumerId && said.customer === sent.said.customer) filed = { id: card.consumerId, customer: said.customer }
    for (const [part, keys] of Object.entries(PARTS) as [keyof Said, (keyof Draft)[]][]) {
      // technicians are compared one by one, also with what others wrote
      if (part === 'services' ? known[part] !== said[part] : known[part] === was[part]) Object.assign(now, Object.fromEntries(keys.map(key => [key, before[key]])))
      else if (!known[part]) Object.assign(now, Object.fromEntries(keys.map(key => [key, undefined])))
    }
    first = now
    const news = draftOf(card).service_arr.filter(({ service_id }) => !before.service_arr.some(one => one.service_id === service_id))
    for (const { block, as } of sent.added) {
      const stored = news.find(one => one.service_user_id === as.service_user_id && one.s_time === as.s_time && one.e_time === as.e_time)
      if (!stored) continue
      news.splice(news.indexOf(stored), 1)
      // it goes on with its number, however it was changed here since
      const { id, service_id, user_id } = stored
      Object.assign(block, { id, service_id, user_id })
      if (!value.service_arr.includes(block)) value.del_service_ids.push(service_id)
      if (!first.service_arr.some(one => one.service_id === service_id)) first.service_arr.push(stored)
    }
    sent = undefined
    return true
  }

  /** The appointment as it is to be saved: what others changed since it was opened stays. */
  async function upToDate(value: Draft) {
    const card = await readAnew(value)
    if (!card || !first) return
    const now = draftOf(card)
    let clashed = false
    const clash = () => clashed = true
    const current = {
      ...keepTouched(value, first, now, [PARTS.customer, PARTS.checked, PARTS.remark], clash),
      service_arr: keepBlocks(value.service_arr, first.service_arr, now.service_arr, clash),
    }
    const fault = blocksFault(current.service_arr)
    const doubled = bothReplaced(value.service_arr, first.service_arr, now.service_arr)
    if (!fault && !doubled && !clashed) return current
    Object.assign(value, current)
    first = draftOf(card)
    if (fault) toast(fault)
    else tell(doubled ? CHANGED : HELD)
  }

  return { place, opened, isTouched, isNews, consumerOf, isFiled, readAnew, settled, upToDate, unanswered }
}
