import type { Appointment, BookedService, TechnicianBlock } from '@contract/appointments'
import type { FoundCustomer } from '@contract/customers'
import type { Id } from '@contract/envelope'
import { computed, nextTick, ref, watch } from 'vue'
import { mayHaveRecord, useCustomerMatches } from '@/subjects/customerMatches'
import { CHANGED } from '@/common/asShown'
import { busy, confirmed, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { post, save } from '@/common/req/network'
import { useSubmit } from '@/common/submits'
import { HELD } from '@/common/touched'
import { givenUp } from '@/common/unsaved'
import { blocksFault, bothReplaced, cardsOf, keepBlocks, keepTouched, minutesOf, nearestYear, WALK_IN } from '@/rules/book'
import { daysIn } from '@/rules/dates'
import { settle } from '@/rules/lostSave'
import type { BookDay } from './useBook'

/** The book ends at ten in the evening. */
const CLOSING = 22 * 60

const two = (number: number) => String(number).padStart(2, '0')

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

/** What each of them says, without the numbers that the server gives. */
const saidIn = ({ userName, user_phone, checked, remark, service_arr }: Draft): Said => ({
  services: JSON.stringify(service_arr.map(({ service_user_id, s_time, e_time, product_arr }) => [service_user_id, s_time, e_time, product_arr.map(({ product_id }) => product_id)])),
  customer: JSON.stringify([userName.trim(), user_phone]),
  checked: String(checked),
  remark: JSON.stringify(remark),
})

/** What is shown of it, but for the grade, which is saved by itself. */
const shownOf = (draft: Draft) => JSON.stringify([saidIn(draft), draft.confirmation >= 2])

/** A day of the book. */
type Shown = Omit<BookDay, 'left_arr'>

export function useEditor(shown: () => Shown, done: (answer: { score_info?: unknown }) => unknown) {
  const draft = ref<Draft>()
  /** Where the appointment stands. The book below may go on to another day or store meanwhile. */
  const place = ref(shown())
  const { matches, match } = useCustomerMatches(300)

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

  function tapMovable(card: Appointment) {
    if (!(card.service_user_id > 0)) return
    place.value = shown()
    draft.value = draftOf(card)
    first = draftOf(card)
    sent = filed = deleted = undefined
    matches.value = []
  }

  /** As it was opened, or as it was saved since. */
  let first: Draft | undefined
  /** What was sent, and for which day, and got no answer: it may have been saved. */
  let sent: { said: Said, date: string, added: { block: TechnicianBlock, as: TechnicianBlock }[] } | undefined
  /** The customer whose record began with that, and how she was called then. */
  let filed: { id: Id, customer: string } | undefined
  /** What was to be deleted, and got no answer. */
  let deleted: Id | undefined
  /** What "保存" would save; the grade has been saved by itself. */
  const said = (value?: Draft) => JSON.stringify({ ...value, isType: 0 })
  const written = (value = draft.value) => !!value && value.confirmation < 2 && said(value) !== said(first)
  const close = () => void (draft.value = undefined)
  /** A touch beside the sheet costs nothing that was changed. */
  async function leave() {
    const value = draft.value
    const given = !written(value) || await givenUp('close')
    if (given && draft.value === value) close()
  }

  function addUser() {
    draft.value?.service_arr.push({ id: -1, service_id: -1, user_id: -1, service_user_id: -1, name: '', s_time: '', e_time: '', product_arr: [] })
  }

  async function delFun(block: TechnicianBlock) {
    const { value } = draft
    if (!value || !await confirmed('确定要删除该技师吗？')) return
    if (block.id !== -1) value.del_service_ids.push(block.service_id)
    value.service_arr = value.service_arr.filter(other => other !== block)
  }

  function setTime(block: TechnicianBlock, end: boolean, time: string) {
    if (minutesOf(time) > CLOSING) toast('预约最晚到22:00结束')
    else if (!end) block.s_time = time
    else if (!block.s_time) toast('请先选择开始时间')
    else if (minutesOf(time) <= minutesOf(block.s_time)) toast('结束时间不能小于等于开始时间')
    else block.e_time = time
  }

  const setServices = (block: TechnicianBlock, services: BookedService[]) => void (block.product_arr = services)

  function selectConsumer({ id, user_name, mobile, consumerType }: FoundCustomer) {
    if (draft.value) Object.assign(draft.value, { userConsumerId: id, userName: user_name, user_phone: mobile, isType: consumerType })
    matches.value = []
  }

  function clearInput() {
    if (draft.value) Object.assign(draft.value, { userConsumerId: '', userName: '', user_phone: '' })
  }

  function yearOf(wanted: number) {
    const [year, month] = place.value.date.split('-').map(Number)
    return nearestYear({ year, month }, wanted)
  }
  const day = computed(() => {
    const { popMonth = '', popDay = '' } = draft.value ?? {}
    return { year: yearOf(Number(popMonth)), popMonth, popDay }
  })
  const daysOf = (month: number) => daysIn(yearOf(month), month)

  /** A month that is shorter ends before the chosen day. */
  function confirmDate(month: number, date: number) {
    const { value } = draft
    if (!value) return
    value.popMonth = two(month)
    value.popDay = two(Math.min(date, daysOf(month)))
  }

  /** Whose appointment it is. Who was filed without an answer has a record already, unless her name or number was corrected since. */
  const consumerOf = (value: Draft) => value.userConsumerId || (!value.checked && filed?.customer === saidIn(value).customer && filed.id) || ''

  /** Somebody without a record may be known by the number. Completes with whether the appointment can be saved. */
  async function knownByPhone({ user_phone: mobile }: Draft) {
    const answer = await busy('', () => post('/api/mch/user/checkMchUserMobile', { mobile }))
    if (!answer.ok) {
      tell(answer)
      return false
    }
    const { user_name, user_id } = answer.data
    if (!user_id || !user_name || user_id === filed?.id) return true
    if (!await confirmed(`客户名字：${user_name}\n手机：${mobile}\n是否要启用该档案?`, { title: '系统检测到相似客户', yes: '确认' })) return false
    if (draft.value) Object.assign(draft.value, { userName: user_name, userConsumerId: user_id })
    return true
  }

  /**
   * The appointment's card as it is by now: where it was opened, on the day on which it may have been put without an answer,
   * or in the store to which somebody was moved with it.
   */
  async function readAnew({ appoint_id }: Draft) {
    const { date, shop_id, user_id } = place.value
    const below = shown()
    for (const where of [{ date: sent?.date ?? date, shop_id, user_id }, { date, shop_id, user_id }, { date, shop_id: below.shop_id, user_id: below.user_id }]) {
      const answer = await busy('', () => post('/api/mch/user/getDayReservation', where))
      if (!answer.ok) return void tell(answer)
      const card = cardsOf(answer.data).find(one => one.appoint_id === appoint_id)
      if (card) place.value = { ...place.value, ...where }
      if (card) return card
    }
    toast('预约已移到别处或删除，请重新查看')
    if (draft.value?.appoint_id === appoint_id && !written()) close()
    // the book below the sheet still shows it
    void done({})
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

  const { submit: savePopData, pending } = useSubmit(async () => {
    const { value } = draft
    if (!value) return
    const fault = blocksFault(value.service_arr)
    if (fault) toast(fault)
    if (fault || !await settled(value) || value.user_phone && !consumerOf(value) && !await knownByPhone(value)) return
    if (!consumerOf(value) && !value.checked && await mayHaveRecord(value.userName)) return
    const current = await upToDate(value)
    if (!current) return
    const { appoint_id, userName, user_phone, remark, checked, service_arr, del_service_ids } = current
    const { year, popMonth, popDay } = day.value
    const date = `${year}-${popMonth}-${popDay}`
    const [first] = service_arr
    const answer = await busy('', () => save('/api/mch/user/editAppointmentInfo', {
      appoint_id, consumerName: userName, consumerId: consumerOf(current), mobile: user_phone || null, remark, is_new: checked ? 0 : 1,
      service_arr, service_user_id: first.user_id > 0 ? first.user_id : first.service_user_id, del_service_ids: del_service_ids.length ? del_service_ids : null,
      shop_id: place.value.shop_id, year, month: popMonth, startDay: popDay, endDay: popDay, date, color: '#000',
    }))
    if (answer.lost) {
      Object.assign(value, current)
      sent = { said: saidIn(current), date, added: value.service_arr.filter(({ service_id }) => service_id === -1).map(block => ({ block, as: { ...block } })) }
    }
    if (!answer.ok) {
      tell(answer)
      return
    }
    if (!answer.score_info) toast('保存成功')
    if (draft.value === value) close()
    void done(answer)
  })

  const { submit: delUser, pending: deleting } = useSubmit(async () => {
    const { value } = draft
    if (!value || !await confirmed('确定要删除该数据？') || !await settled(value)) return
    const seen = first && shownOf(first)
    const card = await readAnew(value)
    if (!card) return
    if (shownOf(draftOf(card)) !== seen) {
      // what was written here was given up with the appointment, and would hide what others wrote
      if (draft.value === value) [draft.value, first] = [draftOf(card), draftOf(card)]
      // what the sheet now loads of another customer would cover a message that was there before
      await nextTick()
      tell(CHANGED)
      void done({})
      return
    }
    const answer = await busy('', () => save('/api/mch/user/delAppointmentInfo', { appoint_id: value.appoint_id }))
    if (!answer.ok) {
      if (answer.lost) deleted = value.appoint_id
      tell(answer)
      return
    }
    toast('删除成功')
    if (draft.value === value) close()
    void done({})
  })

  /** The book says that it has gone, though the answer was lost. One that did not load says nothing. */
  watch(() => shown().dayList, (cards) => {
    if (!deleted || deleted !== draft.value?.appoint_id || !shown().head_arr.length || shown().date !== place.value.date || cards.some(({ appoint_id }) => appoint_id === deleted)) return
    toast('删除成功')
    close()
  })

  return { draft, place, matches, match, tapMovable, written, leave, addUser, delFun, setTime, setServices, selectConsumer, clearInput, daysOf, confirmDate, savePopData, delUser, pending: computed(() => pending.value || deleting.value) }
}
