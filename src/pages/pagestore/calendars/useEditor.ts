/*
 * Edits one appointment in a sheet over the book, working on a draft that useRecord makes from the
 * tapped card. Saving and deleting both wait for the record to settle and read the appointment
 * again before they write, so that changes made elsewhere are noticed. Confirmations and requests
 * take time, and another sheet may be open when they end; the draft held at the start is therefore
 * compared with the present one before a sheet is closed. After a write the caller is told through
 * done, and a lost answer to a deletion is resolved by watching the book.
 */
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
import { givenUp } from '@/common/unsaved'
import { blocksFault, minutesOf, nearestYear, placeIn } from '@/rules/book'
import { daysIn } from '@/rules/dates'
import { useRecord, type Draft, type Shown } from './useRecord'

/** The book ends at ten in the evening. */
const CLOSING = 22 * 60

const two = (number: number) => String(number).padStart(2, '0')

export function useEditor(shown: () => Shown, done: (answer: { score_info?: unknown }) => unknown) {
  const draft = ref<Draft>()
  const { place, opened, isTouched, isNews, consumerOf, isFiled, readAnew, settled, upToDate, unanswered } = useRecord(shown, gone)
  const { matches, match } = useCustomerMatches(300)

  function tapMovable(card: Appointment) {
    if (!(card.service_user_id > 0)) return
    // The store and the year are taken from this book, not from the one shown later, which may be
    // of another day.
    place.value = shown()
    draft.value = opened(card)
    // An appointment opened again must not be closed by a deletion that was lost in an earlier
    // sheet.
    deleted = undefined
    matches.value = []
  }

  /** What was to be deleted, and got no answer. */
  let deleted: Id | undefined
  // From a confirmation of 2 on nothing counts as written, so leave closes without a question.
  const written = (value = draft.value) => !!value && value.confirmation < 2 && isTouched(value)
  const close = () => void (draft.value = undefined)

  function gone({ appoint_id }: Draft) {
    toast('预约已移到别处或删除，请重新查看')
    if (draft.value?.appoint_id === appoint_id && !written()) close()
    // the book below the sheet still shows it
    void done({})
  }

  /** A touch beside the sheet costs nothing that was changed. */
  async function leave() {
    // Remembered across the question: a sheet opened meanwhile is a different draft and stays
    // open.
    const value = draft.value
    const given = !written(value) || await givenUp('close')
    if (given && draft.value === value) close()
  }

  function addUser() {
    // The -1 marks a block that exists only in the draft; delFun and the save tell it from stored
    // ones by that.
    draft.value?.service_arr.push({ id: -1, service_id: -1, user_id: -1, service_user_id: -1, name: '', s_time: '', e_time: '', product_arr: [] })
  }

  async function delFun(block: TechnicianBlock) {
    const { value } = draft
    if (!value || !await confirmed('确定要删除该技师吗？')) return
    // Only a stored block has to be named to the server as deleted; one added here just drops out
    // of the list.
    if (block.id !== -1) value.del_service_ids.push(block.service_id)
    value.service_arr = value.service_arr.filter(other => other !== block)
  }

  function setTime(block: TechnicianBlock, end: boolean, time: string) {
    // The limit holds for start and end alike, and 22:00 itself passes: 1320 is not more than
    // 1320, while 22:15 gives 1335 and is refused.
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
    // The draft keeps a month and a day but no year, so the year is found from the month of the
    // book.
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
    // Day 31 moved to a February of 28 days becomes min(31, 28), so "28".
    value.popDay = two(Math.min(date, daysOf(month)))
  }

  /** Somebody without a record may be known by the number. Completes with whether the appointment can be saved. */
  async function knownByPhone({ user_phone: mobile }: Draft) {
    const answer = await busy('', () => post('/api/mch/user/checkMchUserMobile', { mobile }))
    if (!answer.ok) {
      tell(answer)
      return false
    }
    const { user_name, user_id } = answer.data
    // With no customer found under the number, or one that isFiled accepts, saving goes on without
    // a question.
    if (!user_id || !user_name || isFiled(user_id)) return true
    if (!await confirmed(`客户名字：${user_name}\n手机：${mobile}\n是否要启用该档案?`, { title: '系统检测到相似客户', yes: '确认' })) return false
    if (draft.value) Object.assign(draft.value, { userName: user_name, userConsumerId: user_id })
    return true
  }

  const { submit: savePopData, pending } = useSubmit(async () => {
    const { value } = draft
    if (!value) return
    const fault = blocksFault(value.service_arr)
    if (fault) toast(fault)
    // The checks run from left to right and stop at the first that fails, so faulty blocks cost no
    // request. The number is looked up only when one is given and no customer is chosen.
    if (fault || !await settled(value) || value.user_phone && !consumerOf(value) && !await knownByPhone(value)) return
    // Asked again because knownByPhone may just have put a customer into the draft.
    if (!consumerOf(value) && !value.checked && await mayHaveRecord(value.userName)) return
    // Comes after the questions, which may stand open for long; from here on current is sent, not
    // the draft.
    const current = await upToDate(value)
    if (!current) return
    const { appoint_id, userName, user_phone, remark, checked, service_arr, del_service_ids } = current
    const { year, popMonth, popDay } = day.value
    const date = `${year}-${popMonth}-${popDay}`
    // At least one block is needed here, as its technician is sent for the appointment: a user_id
    // of -1 with a service_user_id of 7 sends 7.
    const [first] = service_arr
    const answer = await busy('', () => save('/api/mch/user/editAppointmentInfo', {
      appoint_id, consumerName: userName, consumerId: consumerOf(current), mobile: user_phone || null, remark, is_new: checked ? 0 : 1,
      service_arr, service_user_id: first.user_id > 0 ? first.user_id : first.service_user_id, del_service_ids: del_service_ids.length ? del_service_ids : null,
      shop_id: place.value.shop_id, year, month: popMonth, startDay: popDay, endDay: popDay, date, color: '#000',
    }))
    // A lost answer leaves open whether the server saved, so the draft takes over what was sent
    // and useRecord is told of it with its date.
    if (answer.lost) unanswered(Object.assign(value, current), date)
    if (!answer.ok) {
      tell(answer)
      return
    }
    // An answer with score_info gets no toast here; done receives it instead.
    if (!answer.score_info) toast('保存成功')
    // what was just saved here is nobody else's change, also for whoever goes on before the book has come
    const saved = { consumerName: userName.trim(), consumerId: consumerOf(current) || 0, mobile: user_phone, remark, is_new: checked ? 0 : 1, service_arr: service_arr.filter(({ service_id }) => service_id > 0) }
    const { dayList, head_arr } = shown()
    // Goes through the whole list, since several cards may belong to one appointment.
    for (const card of dayList) if (card.appoint_id === appoint_id) Object.assign(card, saved, placeIn(service_arr, head_arr, card))
    if (draft.value === value) close()
    void done(answer)
  })

  const { submit: delUser, pending: deleting } = useSubmit(async () => {
    const { value } = draft
    if (!value || !await confirmed('确定要删除该数据？') || !await settled(value)) return
    // Read before deleting: if the card is gone, or others have changed it, nothing is deleted.
    const card = await readAnew(value)
    if (!card) return
    if (isNews(card)) {
      // what was written here was given up with the appointment, and would hide what others wrote
      if (draft.value === value) draft.value = opened(card)
      // what the sheet now loads of another customer would cover a message that was there before
      await nextTick()
      tell(CHANGED)
      void done({})
      return
    }
    const answer = await busy('', () => save('/api/mch/user/delAppointmentInfo', { appoint_id: value.appoint_id }))
    if (!answer.ok) {
      // Remembered for the watch below, which closes the sheet once the book no longer has the
      // appointment.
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
    // A missing card proves the deletion only while the sheet still shows that appointment and the
    // book is of the same day; on another day it would be absent anyway.
    if (!deleted || deleted !== draft.value?.appoint_id || !shown().head_arr.length || shown().date !== place.value.date || cards.some(({ appoint_id }) => appoint_id === deleted)) return
    toast('删除成功')
    close()
  })

  return { draft, place, matches, match, tapMovable, written, leave, addUser, delFun, setTime, setServices, selectConsumer, clearInput, daysOf, confirmDate, savePopData, delUser, pending: computed(() => pending.value || deleting.value) }
}
