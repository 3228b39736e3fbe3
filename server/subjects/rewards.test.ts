/*
 * Checks when staff earn points and, above all, when they do not: on repeats, after deletions, for
 * corrected amounts and for points given by hand. Each test talks to a fresh server through ask,
 * which boils an answer down to a refusal, a number of points or undefined. Where no call leads to
 * the needed state, or a shorter way will do, tests change server.world directly and then check
 * what the calls make of it.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { addDays, dayText } from '../../src/rules/dates'
import { serve } from '../calls'

let server: ReturnType<typeof serve>
// A new server for each test keeps earned points, finished tasks and edited rules from leaking
// into the next one. The void keeps the assignment from becoming the hook's return value.
beforeEach(() => void (server = serve()))

const person = (name: string) => server.person(name)

/** What the server says to a member of staff: why not, or how many points were earned. */
async function ask(name: string, call: string, fields: object) {
  // The message comes first, and an empty one falls through to the points. So undefined means that
  // the call was accepted but earned nothing.
  const { message, score_info } = await server.ask(server.tokenOf(name), `/api/mch/${call}`, fields)
  return message || score_info?.task_score
}

const FILE = { url: 'http://server/uploads/1.mp3', duration: 3 }
const WORKS = '陈小满'
const practise = (file_arr: object[]) => ask(WORKS, 'employee/addTempPractice', { type: 1, file_arr, join_id: server.world.guideTemplates[0].id })

/** Books a customer, or nobody, in an appointment that is still open. */
function book(id: number, customer?: { id: number, user_name: string }, is_new = 0) {
  // The blocks go back just as they are, so that the customer is the only thing a booking changes.
  // Without a customer, the id is sent as empty text.
  const { day, blocks } = server.world.appointments.find(one => one.id === id)!
  return ask(WORKS, 'user/editAppointmentInfo', {
    appoint_id: id, date: day, consumerName: customer?.user_name ?? '游客', consumerId: customer?.id ?? '', is_new,
    service_arr: blocks.map(block => ({ service_id: block.id, service_user_id: block.user_id, s_time: block.start, e_time: block.end })),
  })
}

describe('the same earns once', () => {
  it('a practice with a recording, though it was deleted', async () => {
    // No recording and one without a duration earn nothing. The first complete one earns 5, and
    // the same file again earns nothing.
    expect([await practise([]), await practise([{ url: 'x' }]), await practise([FILE]), await practise([FILE])]).toEqual([undefined, undefined, 5, undefined])
    // The newest practice stands first, so the two complete recordings lead. The incomplete one
    // was stored as well, but without its file.
    expect(server.world.practices.slice(0, 4).map(({ files }) => files.length)).toEqual([1, 1, 0, 0])

    const checkIn = () => ask(WORKS, 'school/coursecommentSave', { course_id: server.world.courses[0].id, type: 2, voice: FILE.url, voice_duration: 3 })
    expect(await checkIn()).toBe(5)
    // Deleting the comment must not open the way to the same points again, so the second check-in
    // stays without any.
    await ask(WORKS, 'school/coursecommentDel', { comment_id: server.world.practices[0].id })
    expect(await checkIn()).toBeUndefined()
  })

  it('a customer who is booked, taken off and put back, or booked anew', async () => {
    const { id: user_id, mch_store_id } = person(WORKS)
    const [customer] = server.world.customers.filter(({ store_id }) => store_id === mch_store_id)
    const walkIn = async () => {
      // An appoint_id of -1 makes a new appointment, which is then read from the end of the list.
      // The far-off date keeps it in the future whenever the test runs.
      await ask(WORKS, 'user/moveAppointmentCard', { appoint_id: -1, service_user_id: user_id, s_time: '20:00', e_time: '21:00', shop_id: mch_store_id, date: '2099-01-01' })
      return server.world.appointments.at(-1)!.id
    }
    const id = await walkIn()
    // Only the first of five bookings earns; Array(4) spreads into four undefined. Taking the
    // customer off, putting them back or entering a new one in the same appointment adds nothing.
    expect([await book(id, customer), await book(id), await book(id, customer), await book(id), await book(id, { id: 0, user_name: '新客' }, 1)]).toEqual([5, ...Array(4)])
    await ask(WORKS, 'user/delAppointmentInfo', { appoint_id: id })
    // A different appointment with the same customer earns nothing either, so deleting and booking
    // again does not pay.
    expect(await book(await walkIn(), customer)).toBeUndefined()
  })

  it('a finished appointment, whose amounts are corrected after a lost answer', async () => {
    const { id, order } = server.world.tasks.find(({ user_id, task_key, done }) => user_id === person(WORKS).id && task_key === 'appointment_01' && !done)!
    const finish = (amount: number, attempt: string) => ask(WORKS, 'user/finishAppointUserTask', { id, amount, attempt })
    // The same attempt may come twice: it pays 15 once, and the second time only corrects the
    // amount. Another attempt meets a finished task and is refused.
    expect([await finish(98, 'one'), await finish(980, 'one'), await finish(1, 'other')]).toEqual([15, undefined, '任务已经完成'])
    expect(server.world.appointments.find(one => one.id === order)?.amounts?.amount).toBe(980)
  })

  it('the care of a customer, however many reminders somebody sets', async () => {
    const { id, mch_store_id } = person(WORKS)
    const [customer] = server.world.customers.filter(({ store_id }) => store_id === mch_store_id)
    const visit = async () => {
      // Saving with a next_date creates a reminder task, which lands at the end of tasks, and the
      // second call finishes exactly that one.
      await ask(WORKS, 'user/saveCommunication', { user_id: customer.id, data: [{ type: 2, status: true, content: '已问候', next_date: '2099-01-01' }] })
      return ask(WORKS, 'user/saveCommunication', { user_id: customer.id, content: '已回访', user_task_id: server.world.tasks.at(-1)!.id })
    }
    expect([await visit(), await visit()]).toEqual([10, undefined])
    // The second reminder is finished too, though it brought no points.
    expect(server.world.tasks.filter(({ user_id, task_key, date }) => user_id === id && task_key === 'return_visit' && date === '2099-01-01').every(({ done }) => done)).toBe(true)
  })

  it('a new store, but none that is only changed or takes the place of another', async () => {
    const report = () => ask('林知夏', 'user/userShareAction', { type: 'create_store' })
    expect(await report()).toBeUndefined()
    // The store is put into the world directly, as a copy of the first with a new id and an
    // opener.
    const open = () => server.world.branches.push({ ...server.world.branches[0], id: 99, opened_by: person('林知夏').id })
    open()
    // The first report of the larger number of stores earns 20; reporting the same number again
    // earns nothing.
    expect([await report(), await report()]).toEqual([20, undefined])
    server.world.branches.pop()
    expect(await report()).toBeUndefined()
    // The number of stores is back to what was already rewarded, so a store that replaces a closed
    // one brings nothing.
    open()
    expect(await report()).toBeUndefined()
  })
})

it('amounts that were entered in the guide outlive the empty keypad, and earn', async () => {
  const task = server.world.tasks.find(({ user_id, task_key, done }) => user_id === person(WORKS).id && task_key === 'appointment_01' && !done)!
  const appointment = server.world.appointments.find(({ id }) => id === task.order)!
  Object.assign(appointment, { customer: 0, day: dayText(new Date()) })
  // With no services left and no customer, the amounts are what the appointment has to earn by.
  for (const block of appointment.blocks) block.services = []
  await ask(WORKS, 'user/changeAppointAmount', { appoint_id: appointment.id, amount: 980, performance: 500 })
  const empty = { amount: '', performance: '', labor_costs: '', nursing_costs: '', product_num: 1, product_arr: [{ product_id: 0, amount: 0 }] }
  // The later performance wins over the empty one from the spread. Empty text leaves the stored
  // amount of 980 alone, while 600 replaces the earlier 500.
  expect(await ask(WORKS, 'user/finishAppointUserTask', { ...empty, id: task.id, performance: '600' })).toBe(15)
  expect(appointment.amounts).toMatchObject({ amount: 980, performance: 600 })
})

it('what the boss sets for a rule is what is earned by it, and the log holds the recording', async () => {
  const rules = server.world.scoreRules.filter(({ name }) => ['手法训练打卡', '完成预约服务'].includes(name))
  // Both rules are set to 8, which differs from their usual 5 and 15, so the result below can only
  // come from the edited scores.
  await ask('林知夏', 'user/editScoreRuleData', { data: [{ list: rules.map(({ id }) => ({ id, score: 8 })) }] })
  const { id } = server.world.tasks.find(({ user_id, task_key, done }) => user_id === person(WORKS).id && task_key === 'appointment_01' && !done)!
  expect([await practise([FILE]), await ask(WORKS, 'user/finishAppointUserTask', { id, amount: 1 })]).toEqual([8, 8])
  const log = server.world.scoreLog.find(({ title }) => title === '练习打卡')!
  const { data } = await server.ask(server.tokenOf(WORKS), '/api/mch/userScore/getUserScoreLogInfo', { log_id: log.id })
  expect(data).toMatchObject({ voice_arr: [FILE], img_arr: [], video_arr: [] })
})

it('pictures and films that belong to a care stand with its points, each as what they are', async () => {
  const [photo, film] = ['http://server/uploads/1.png', 'http://server/uploads/2.mp4']
  const task = server.world.tasks.find(({ user_id, task_key, done }) => user_id === person(WORKS).id && task_key === 'appointment_04' && !done)!
  // The photo is sent as the picture before and the film as the one after, to show that files are
  // sorted by what they are and not by where they were entered.
  await ask(WORKS, 'user/saveCommunication', {
    user_id: task.customer, user_task_id: task.id,
    data: [{ type: 5, status: true, product_list: [{ product_id: 101, status: true, before: { file_path: [photo] }, after: { file_path: [film] } }] }],
  })
  // The newest log entry is the last one, so this is the entry the care has just made.
  const { data } = await server.ask(server.tokenOf(WORKS), '/api/mch/userScore/getUserScoreLogInfo', { log_id: server.world.scoreLog.at(-1)!.id })
  expect(data).toMatchObject({ score_info: { title: task.title }, img_arr: [photo], video_arr: [film], voice_arr: [] })
})

// Each row gives a label, how many days ahead the appointment lies, a change to it, the amounts
// sent and the points expected. A product with id 0 is an empty line and does not count as a
// service.
it.each([
  ['nobody, without a service or an amount', 0, { customer: 0 }, { product_num: 1, product_arr: [{ product_id: 0, amount: 0 }] }, undefined],
  ['nobody, with a service', 0, { customer: 0 }, { product_num: 1, product_arr: [{ product_id: 101, amount: 0 }] }, 15],
  ['nobody, who paid', 0, { customer: 0 }, { amount: 98 }, 15],
  ['a customer who comes tomorrow', 1, {}, { amount: 98 }, undefined],
])('a finished appointment of %s', async (_, later, change, amounts, earned) => {
  const task = server.world.tasks.find(({ user_id, task_key, done }) => user_id === person(WORKS).id && task_key === 'appointment_01' && !done)!
  const appointment = server.world.appointments.find(({ id }) => id === task.order)!
  Object.assign(appointment, change, { day: dayText(addDays(new Date(), later)) })
  for (const block of appointment.blocks) block.services = []
  expect(await ask(WORKS, 'user/finishAppointUserTask', { id: task.id, ...amounts, attempt: 'one' })).toBe(earned)
  // Sent again with an amount, the same attempt earns 15 only in the first row, where nothing was
  // earned before and the day was right. The customer due tomorrow brings nothing even now.
  expect(await ask(WORKS, 'user/finishAppointUserTask', { id: task.id, amount: 1, attempt: 'one' })).toBe(earned || later ? undefined : 15)
  // Finishing moves the appointment to today, also the one that was due tomorrow.
  expect(appointment.day).toBe(dayText(new Date()))
})

it('the points of a chart add up to its total, also after some were taken', async () => {
  const user_id = person(WORKS).id
  for (const [score, change_type] of [[1000, 1], [900, 2]]) await ask('周予安', 'user/addUserScoreLog', { title: '代班', score, user_id, change_type })
  // The deduction is moved into another group, so that the chart has to add a negative line to a
  // positive one.
  server.world.scoreLog.at(-1)!.group = '营销分享'
  const { data } = await server.ask(server.tokenOf('周予安'), '/api/mch/employee/getScoreChart', { user_id, date_type: 'week' }) as { data: { score_data: { log: { num: number }[] }[] } }
  // The total is the last line of the log; reversing puts it first and leaves the groups as the
  // rest.
  const [total, ...lines] = data.score_data[1].log.map(({ num }) => num).reverse()
  expect(lines.reduce((sum, line) => sum + line, 0)).toBe(total)
})

it('points that the same attempt gives to somebody else are taken from whoever had them', async () => {
  const totals = () => [WORKS, '苏禾'].map(name => person(name).total_score)
  const [first, second] = totals()
  // Both calls carry the same attempt, so the second one moves the 10 points instead of giving
  // them twice: the first member ends where they began.
  for (const name of [WORKS, '苏禾']) await ask('周予安', 'user/addUserScoreLog', { title: '代班', score: 10, user_id: person(name).id, change_type: 1, attempt: 'one' })
  expect(totals()).toEqual([first, second + 10])
})

// The manager may not set points on a task she takes part in, yet may join one worth 0. The boss
// may do both, and a score outside 0 to 1000 is refused.
it.each([
  ['周予安', ['苏禾', '周予安'], 10, '自己参与的任务不能设置元气值'],
  ['周予安', ['苏禾', '周予安'], 0, undefined],
  ['周予安', ['苏禾'], 999_999, '元气值应为0到1000之间的整数'],
  ['周予安', ['苏禾'], 10, undefined],
  ['林知夏', ['林知夏', '周予安'], 10, undefined],
])('%s hands a task to %s that earns %i points, as they may give them by hand', async (name, staff, score, said) => {
  const task = { task_title: '盘点', s_date: '2024-5-1', e_date: '2024-5-2', score, user_ids: staff.map(one => person(one).id) }
  expect(await ask(name, 'user/assignEmployeeCustomTask', task)).toBe(said)
})
