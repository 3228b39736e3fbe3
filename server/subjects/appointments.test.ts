/*
 * Tries the calls of the appointment book on a fresh server for each test. `beforeEach` puts
 * appointment 9999 with its single block 900 straight into the world, and the helpers then send
 * requests with one token. `appointment` is the very object in the world, so the tests can change
 * it behind the caller's back and read the outcome from it. What the book shows is read through
 * `cardIn`.
 */
import { beforeEach, expect, it } from 'vitest'
import { addDays, dayText } from '../../src/rules/dates'
import { serve } from '../calls'
import type { Appointment } from '../world/appointments'

const [today, tomorrow] = [0, 1].map(days => dayText(addDays(new Date(), days)))
const [OLD_STORE, NEW_STORE] = [11, 12]

let server: ReturnType<typeof serve>
let token: string
let appointment: Appointment

beforeEach(() => {
  server = serve()
  token = server.tokenOf('林知夏')
  const [customer] = server.world.customers.filter(({ store_id }) => store_id === OLD_STORE)
  appointment = {
    id: 9999, mch_id: 1, store_id: OLD_STORE, day: today, customer: customer.id, name: customer.user_name, mobile: '', consumerType: 0, remark: '', confirmation: 0,
    blocks: [{ id: 900, user_id: server.person('陈小满').id, start: '10:00', end: '11:00', services: [] }],
  }
  server.world.appointments.push(appointment)
})

const ask = (call: string, fields: object) => server.ask(token, `/api/mch/${call}`, fields)
/**
 * A complete move that is valid for the prepared card. `fields` comes last, so a test names just
 * what differs. The technician is read at each call, so after a handover the new one is the
 * default.
 */
const move = (fields: object) => ask('user/moveAppointmentCard', { appoint_id: 9999, service_id: 900, s_time: '12:00', e_time: '13:00', shop_id: OLD_STORE, date: today, service_user_id: appointment.blocks[0].user_id, ...fields })
/**
 * Looks at today's book of the store and gives undefined if the card is not in it.
 */
const cardIn = async (shop_id: number) => (await ask('user/getDayReservation', { shop_id, date: today, user_id: '' }) as { data: { appoint_id: number, consumerName: string, is_new?: number }[] }).data.find(({ appoint_id }) => appoint_id === 9999)

it('a card is moved on the day on which it stands', async () => {
  // Moves the appointment while the caller still believes in today. The move with the old date is
  // refused, the one with the right date goes through.
  appointment.day = tomorrow
  expect((await move({})).message).toContain('别的日期')
  expect((await move({ date: tomorrow })).code).toBe(0)
  expect(appointment.blocks).toMatchObject([{ start: '12:00' }])
})

it('a new card is one appointment, wherever its attempt puts it', async () => {
  const before = server.world.appointments.length
  // The id -1 asks for a new card. The second sending repeats the first and the third has a later
  // start, yet all three share one attempt, so one appointment remains, at 15:00.
  for (const s_time of ['14:00', '14:00', '15:00']) await move({ attempt: 'one', appoint_id: -1, s_time, e_time: '16:00' })
  expect(server.world.appointments.slice(before)).toMatchObject([{ name: '游客', blocks: [{ start: '15:00' }] }])
})

it('who works in another store now takes the appointments along, and can hand them to colleagues there', async () => {
  // The person changes stores but the appointment keeps its old `store_id`. The card has to show
  // up in the new store's book, and a colleague there has to be accepted for it.
  server.person('陈小满').mch_store_id = NEW_STORE
  const colleague = server.world.people.find(one => one.mch_store_id === NEW_STORE && one.nickname !== '陈小满')!
  expect(await cardIn(NEW_STORE)).toBeDefined()
  expect(await move({ shop_id: NEW_STORE, service_user_id: colleague.id })).toMatchObject({ code: 0 })
  expect(appointment.blocks).toMatchObject([{ user_id: colleague.id }])
})

it('the book knows a customer by the corrected name, and who is to have no record', async () => {
  await ask('customer/changeCustomerName', { user_id: appointment.customer, user_name: '改过的' })
  expect(await cardIn(OLD_STORE)).toMatchObject({ consumerName: '改过的' })
  expect(server.world.tasks.find(({ order }) => order === 9999)?.title).toBe('改过的 完成预约')

  const service_arr = [{ service_id: 900, service_user_id: appointment.blocks[0].user_id, s_time: '10:00', e_time: '11:00' }]
  // With `is_new` 0 the name stands in the appointment without a customer being filed, so this
  // count must not change.
  const known = server.world.customers.length
  await ask('user/editAppointmentInfo', { appoint_id: 9999, date: today, consumerName: '路过的', consumerId: '', is_new: 0, service_arr })
  expect(await cardIn(OLD_STORE)).toMatchObject({ consumerName: '路过的', is_new: 0 })
  expect(server.world.customers).toHaveLength(known)
})

it('who was filed with a lost answer goes again once another customer is booked, or none', async () => {
  const [known] = server.world.customers
  const before = server.world.customers.length
  const service_arr = [{ service_id: 900, service_user_id: appointment.blocks[0].user_id, s_time: '10:00', e_time: '11:00' }]
  const save = (fields: object) => ask('user/editAppointmentInfo', { attempt: 'one', appoint_id: 9999, date: today, consumerName: '新来的', consumerId: '', is_new: 1, service_arr, ...fields })
  // Each row is a save of the same attempt with the number of customers there should then be above
  // the start. The new one is filed, renamed without a second record, withdrawn for a known
  // customer, filed again, and withdrawn once nobody is to be filed.
  for (const [fields, more] of [[{}, 1], [{ consumerName: '改过的' }, 1], [{ consumerName: known.user_name, consumerId: known.id }, 0], [{}, 1], [{ is_new: 0 }, 0]] as const) {
    await save(fields)
    expect(server.world.customers).toHaveLength(before + more)
  }
})

it('an appointment of which nobody is to be reminded is a task again once it is a colleague\'s, or on another day', async () => {
  // The appointment was put into the world without a call, so this first move is what brings its
  // task about.
  await move({})
  const task = server.world.tasks.find(({ order }) => order === 9999)!
  const service_arr = [{ service_id: 900, service_user_id: 101, s_time: '10:00', e_time: '11:00' }]
  // A new time alone leaves the task hidden; another technician or another day brings it back. The
  // last row keeps technician 101, who has the block since the second.
  for (const [change, hidden] of [
    [() => move({ s_time: '11:00' }), true],
    [() => move({ service_user_id: 101 }), false],
    [() => ask('user/editAppointmentInfo', { appoint_id: 9999, date: tomorrow, consumerName: '路过的', is_new: 0, service_arr }), false],
  ] as const) {
    task.hidden = true
    await change()
    // Reads the object found at the start, so the task has to be changed in place and not replaced
    // by a new one.
    expect(task.hidden).toBe(hidden)
  }
})
