/*
 * Lists, saves and deletes the reminder dates that staff keep for a customer. Reading, changing
 * and deleting all go through customerOf, directly or by way of dateOf, before a date is returned
 * or altered. Saving runs under once and asks made for a record of an earlier attempt, so a
 * repeated submission can update that record where it would otherwise add a second. The handlers
 * share the list in session.world.specialDates, which is changed in place on saving and replaced
 * by a new array on deletion.
 */
import type { SpecialDatesApi } from '../../contract/specialDates'
import { reminderFault, reminderOf } from '../../src/rules/specialDates'
import { num, refuse, type Answers } from '../answers'
import { made, once } from '../once'
import { customerOf } from '../rules/customers'
import type { Session } from '../session'
import { nextId } from '../world'

/**
 * The result of customerOf is dropped here, as the call serves as a check on the session. A
 * missing id is refused before it.
 */
function dateOf(session: Session, id: unknown) {
  const found = session.world.specialDates.find(date => date.id === num(id)) ?? refuse('这条关怀已被删除')
  customerOf(session, found.user_id)
  return found
}

export const specialDates: Answers<SpecialDatesApi> = {
  '/api/mch/customer/getSpecialDateList': ({ user_id }, session) => {
    const customer = customerOf(session, user_id)
    return session.world.specialDates
      .filter(date => date.user_id === customer.id)
      .map(date => ({ ...date, type_str: reminderOf(date.type)?.title ?? '' }))
  },

  '/api/mch/customer/submitSpecialDate': once((form, session) => {
    const { world } = session
    const known = form.id ? dateOf(session, form.id) : made(session, world.specialDates)
    // The customer of a known record wins over form.user_id, so an edit cannot move a date to
    // someone else.
    const customer = customerOf(session, known?.user_id ?? form.user_id)
    if (!reminderOf(form.type)) refuse('请选择提醒类型')
    const fault = reminderFault(form)
    if (fault) refuse(fault)
    // A 0 still goes through num here, while undefined, null and '' become null; text below turns
    // a 0 into null as well.
    const optional = (value: unknown) => value === undefined || value === null || value === '' ? null : num(value)
    const text = (value: unknown) => value ? String(value) : null
    const date = {
      id: known?.id ?? nextId(world.specialDates),
      user_id: customer.id,
      type: num(form.type),
      remind_date: text(form.remind_date),
      date_type: optional(form.date_type),
      defaultValue: (form.defaultValue ?? []).map(place => num(place)),
      remark: String(form.remark ?? ''),
      repeat_cycle: text(form.repeat_cycle),
      week: optional(form.week),
      arrive_time: text(form.arrive_time),
      remind_dates: (form.remind_dates ?? []).map(String),
      remind_type: text(form.remind_type),
    }
    // The stored object is altered in place, so references to it stay valid.
    if (known) Object.assign(known, date)
    else world.specialDates.push(date)
    return {}
  }),

  '/api/mch/customer/delSpecialDate': ({ id }, session) => {
    const gone = dateOf(session, id)
    session.world.specialDates = session.world.specialDates.filter(date => date !== gone)
    return {}
  },
}
