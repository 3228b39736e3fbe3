/*
 * Answers the calls of the appointment book: the columns and cards of a day, moving, editing and
 * deleting appointments, looking up a phone number and choosing a colour. An appointment holds
 * blocks, each with a technician and times, and the book shows one card for each block. Moving
 * changes one block, while editing saves the whole appointment. Both end in `keepTask`, so that
 * the task follows the appointment. Both also run within `once`, where `keep` and `made` find what
 * an earlier sending of the same attempt created.
 */
import type { AppointmentsApi } from '../../contract/appointments'
import { COLUMN, minutesOf, ROW } from '../../src/rules/book'
import { dayText, parseTime, timeText } from '../../src/rules/dates'
import { num, refuse, Reply, type Answers } from '../answers'
import { keep, made, once } from '../once'
import { bookedIn, keepTask, LINES, newBlockId, openAppointment, techniciansOf, timesOf, WALK_IN } from '../rules/book'
import { addCustomer, customerOf, dropTasks, visitsOf } from '../rules/customers'
import { earn } from '../rules/rewards'
import { visibleStores } from '../rules/visibleStores'
import type { Session } from '../session'
import { nextId } from '../world'
import { workOf } from '../world/members'
import type { Appointment, AppointmentBlock } from '../world/appointments'

/** A day, also one with single digits. */
const dayIn = (date: unknown) => /^\d{4}-\d{1,2}-\d{1,2}$/.test(String(date)) ? dayText(parseTime(String(date))) : refuse('请选择日期')

function blocksOf({ world }: Session, { blocks }: Appointment) {
  // Ids go out under two names each. A person or service that is not found gives an empty name and
  // does not stop the whole day from loading.
  return blocks.map(({ id, user_id, start, end, services }) => ({
    id, user_id, service_id: id, service_user_id: user_id,
    name: world.people.find(person => person.id === user_id)?.nickname ?? '',
    s_time: start,
    e_time: end,
    product_arr: services.map(({ product_id, amount }) => ({ product_id, amount, product_name: world.services.find(service => service.product_id === product_id)?.product_name ?? '' })),
  }))
}

/** Somebody whom a block can be given to: a technician of the day, also of the store whose book is open, or who had it before. */
function technicianOf(session: Session, user_id: unknown, shop_id: unknown, { store_id, day, blocks }: Pick<Appointment, 'store_id' | 'day' | 'blocks'>) {
  const chosen = num(user_id)
  // Who already has a block of this appointment is accepted without a look at the day. The
  // appointment can thus still be saved when that technician is not in the book of the day.
  if (blocks.some(block => block.user_id === chosen)) return chosen
  return [store_id, shop_id].flatMap(store => techniciansOf(session, store, day, 0)).find(({ id }) => id === chosen)?.id ?? refuse('请选择技师')
}

const storeOf = (session: Session, shop_id: unknown) => visibleStores(session).find(({ id }) => id === num(shop_id)) ?? refuse('请先选择门店')

export const appointments: Answers<AppointmentsApi> = {
  '/api/mch/user/getDayCoordinate': ({ shop_id, date, user_id }, session) => {
    const day = dayIn(date)
    const { shifts } = session.world
    // Full hours get id 1 and the lines between them 0: "10:00" gives 1, "10:30" gives 0. Who has
    // no shift on that day has an empty `class`.
    return {
      employeeList: techniciansOf(session, shop_id, day, user_id).map(one => ({
        user_id: one.id, name: one.nickname, class: shifts.filter(workOf(one)).find(shift => shift.date === day)?.title ?? '',
      })),
      timeList: LINES.map(title => ({ id: title.endsWith(':00') ? 1 : 0, title })),
    }
  },

  '/api/mch/user/getDayReservation': ({ shop_id, date, user_id }, session) => {
    const day = dayIn(date)
    // Asked for in the same way as `employeeList`, because a card's place across is the position
    // of its technician in this list. The third technician has index 2, so x is twice COLUMN.
    const columns = techniciansOf(session, shop_id, day, user_id).map(({ id }) => id)
    return bookedIn(session, shop_id, day, user_id).flatMap((appointment) => {
      const { id, name, customer, mobile, remark, confirmation, unfiled } = appointment
      // The type in the customer's record comes first; the one kept in the appointment serves when
      // there is no such record.
      const { consumerType } = session.world.customers.find(one => one.id === customer) ?? appointment
      const service_arr = blocksOf(session, appointment)
      // Cards appear for the technicians shown, but each carries all blocks of its appointment in
      // `service_arr`. A start has to be one of LINES, as its position there gives y. `is_new` is
      // sent only for an appointment whose customer is not to be filed.
      return service_arr.filter(({ user_id }) => columns.includes(user_id)).map(({ service_id, service_user_id, s_time, e_time }) => ({
        appoint_id: id, service_id, service_user_id, consumerName: name, consumerId: customer, consumerType, mobile, remark, confirmation, s_time, e_time, service_arr, ...unfiled && { is_new: 0 },
        time_diff: minutesOf(e_time) - minutesOf(s_time),
        x: COLUMN * columns.indexOf(service_user_id),
        y: ROW * LINES.indexOf(s_time),
      }))
    })
  },

  '/api/mch/user/moveAppointmentCard': once(({ appoint_id, service_id, service_user_id, s_time, e_time, shop_id, date }, session) => {
    const { world } = session
    // Times and day are read before anything is stored, so a bad value leaves the book as it was.
    const times = timesOf(s_time, e_time)
    const day = dayIn(date)
    // A card put on a free place has no appointment yet and arrives with -1. It starts as a
    // walk-in.
    if (num(appoint_id) === -1) {
      const { id: store_id, mch_id } = storeOf(session, shop_id)
      const user_id = technicianOf(session, service_user_id, store_id, { store_id, day, blocks: [] })
      const blocks = [{ id: newBlockId(world), user_id, ...times, services: [] }]
      // The second part holds what an attempt may change when it is sent again: store, day and
      // blocks. The callback supplies the rest for an appointment that is new.
      keepTask(session, keep(session, world.appointments, { store_id, day, blocks }, () => ({
        id: nextId(world.appointments), mch_id, ...WALK_IN, remark: '', confirmation: 0,
      })))
      return {}
    }
    const appointment = openAppointment(session, appoint_id)
    const block = appointment.blocks.find(({ id }) => id === num(service_id)) ?? refuse('预约不存在')
    // Moving does not change the day. The date is sent to notice a caller who still sees the card
    // on a day it has left.
    if (appointment.day !== day) refuse('预约刚被改到别的日期，请重新查看')
    // `technicianOf` runs before `assign` writes anything, so a refused technician does not leave
    // the block with new times.
    Object.assign(block, times, { user_id: technicianOf(session, service_user_id, shop_id, appointment) })
    keepTask(session, appointment)
    return {}
  }),

  '/api/mch/user/editAppointmentInfo': once((sent, session) => {
    const { world, person } = session
    const appointment = openAppointment(session, sent.appoint_id)
    const { mch_id, store_id } = appointment
    const name = String(sent.consumerName ?? '').trim() || refuse('请输入姓名')
    const mobile = String(sent.mobile ?? '').trim()
    const day = dayIn(sent.date)
    if (!sent.service_arr?.length) refuse('请添加技师')
    // Taken once and counted up, because the new blocks are not in the world yet. If 905 is free,
    // two new blocks get 905 and 906.
    let newest = newBlockId(world)
    // An id is kept if it belongs to this appointment; any other `service_id` leads to a new
    // block.
    const saved = sent.service_arr.map((block): AppointmentBlock => ({
      id: appointment.blocks.find(({ id }) => id === num(block.service_id))?.id ?? newest++,
      user_id: technicianOf(session, block.service_user_id, sent.shop_id, { store_id, day, blocks: appointment.blocks }),
      ...timesOf(block.s_time, block.e_time),
      services: (block.product_arr ?? []).map(({ product_id, amount }) => ({ product_id: num(product_id), amount: num(amount) || undefined })),
    }))

    // only what is said to be deleted goes
    const gone = [...saved.map(({ id }) => id), ...(sent.del_service_ids ?? []).map(num)]
    // Saved blocks replace their old versions, and blocks that the caller did not mention stay.
    // With blocks 1, 2 and 3, saving 2 and deleting 3 leaves 1 and the new 2, so a block added by
    // somebody else meanwhile is not lost.
    const blocks = [...appointment.blocks.filter(({ id }) => !gone.includes(id)), ...saved]

    // Read before the appointment is overwritten below, since the reward depends on whether it
    // already had a customer.
    const before = appointment.customer
    const known = num(sent.consumerId) ? customerOf(session, sent.consumerId) : undefined
    // A chosen customer comes first. Otherwise one is filed if asked for, but not under the
    // walk-in name, and in the remaining cases the appointment has no customer.
    const booked = known ?? (num(sent.is_new) && name !== WALK_IN.name
      ? addCustomer(session, { mch_id, store_id, user_name: name, mobile, creator: person.id, created: timeText(new Date()) })
      : undefined)
    // or somebody else was chosen since, or nobody is to be filed
    const filed = made(session, world.customers)
    // `made` is asked after `addCustomer`, so somebody filed by this very save is the one booked
    // and stays. Another customer filed by an earlier sending goes, together with the tasks.
    if (filed && filed !== booked) {
      world.customers = world.customers.filter(one => one !== filed)
      dropTasks(world, filed.id)
    }
    // The name in the customer's record wins over the typed one. A walk-in sent with `is_new` 1
    // does not count as unfiled.
    Object.assign(appointment, {
      day, name: booked?.user_name ?? name, mobile, blocks, customer: booked?.id ?? 0, consumerType: booked?.consumerType ?? 0, unfiled: !booked && !num(sent.is_new), remark: String(sent.remark ?? '').slice(0, 200),
    })
    keepTask(session, appointment)
    // An appointment that already had a customer earns nothing when it is saved again, nor does
    // one without a customer.
    if (!booked || before) return {}
    // until she has been there, neither this appointment nor another one of hers earns again
    const deeds = [`booked ${appointment.id}`, `booked ${booked.id} after ${visitsOf(world, booked)[0]?.id ?? 0}`]
    // Customer 8 without a visit gives the deed "booked 8 after 0"; with a visit its id takes the
    // place of the 0, so the text differs.
    return new Reply({}, earn(world, person, 'booking', { title: `预约客户 ${name}`, deeds }))
  }),

  '/api/mch/user/delAppointmentInfo': ({ appoint_id }, session) => {
    const { world } = session
    const { id } = openAppointment(session, appoint_id)
    world.appointments = world.appointments.filter(one => one.id !== id)
    // Tasks point to the appointment by its id in `order` and would otherwise outlive it.
    world.tasks = world.tasks.filter(({ order }) => order !== id)
    return {}
  },

  '/api/mch/user/checkMchUserMobile': ({ mobile }, session) => {
    const stores = visibleStores(session).map(({ id }) => id)
    const typed = String(mobile ?? '').trim()
    // Nothing typed must find nobody, or it would match a customer whose number is empty.
    // Customers of stores outside the person's view are not found either.
    const found = session.world.customers.find(customer => typed && customer.mobile === typed && stores.includes(customer.store_id))
    return found ? { user_name: found.user_name, user_id: found.id } : {}
  },

  '/api/mch/home/getUserColor': (_, { person }) => ({ background: person.color ?? '' }),

  '/api/mch/home/setUserColor': ({ background }, { person }) => {
    // Takes "#" and six hex digits, as in "#b7905b". Anything else is refused before the old
    // colour is touched.
    person.color = /^#[\da-f]{6}$/i.test(String(background)) ? String(background) : refuse('请选择颜色')
    return {}
  },
}
