/*
 * These tests run the whole server through its calls and check where work and rights stay when
 * staff change places. The first one takes one person from a merchant to another and back, and
 * asks every reading call whether it gives away the other merchant's words. The other two start
 * servers of their own, for a move between branches of one merchant and for a manager who patrols
 * several branches. The helpers at the top share one world, so their order in the first test
 * matters.
 */
import { expect, it } from 'vitest'
import { dayText } from '../../src/rules/dates'
import { serve } from '../calls'
import { achieved } from '../rules/performance'
import { rest } from '.'

/**
 * The helpers below use this one world; the later tests call serve again and leave it alone.
 */
const { world, person, tokenOf, ask } = serve()
/**
 * This is the live record of the world, so her fields show later changes without a new lookup.
 */
const her = person('陈小满')
const [today, phone] = [dayText(new Date()), her.mobile]
const [FIRST, SECOND] = [{ boss: '林知夏', mch_id: 1, store: 11 }, { boss: '沈南枝', mch_id: 2, store: 21 }]

/** Joins the staff of a merchant by its invitation. */
async function join({ boss, store }: typeof FIRST) {
  // An invitation is made by the boss, so its merchant is that of the boss who asks.
  const { data } = await ask(tokenOf(boss), '/api/mchEmployee/getBindUrl', {}) as unknown as { data: { url: string } }
  // The key is the last part of the link; splitting at its name leaves it in second place.
  const [, key] = data.url.split('key=')
  // The code has to be asked for with the type that joinMch expects, otherwise the form below has
  // nothing to prove the number with.
  await ask('', '/api/mch/authorization/sendPhoneCode', { phone, type: 9 })
  const form = { key, mch_store_id: store, real_name: her.nickname, mobile: phone, code: '123456', accept_appointment: 1, password: 'Abc123', confirm_password: 'Abc123' }
  // The message is returned for refusals as well, so a test can compare either outcome.
  return (await ask('', '/api/mchEmployee/joinMch', form)).message
}

const leave = ({ boss }: typeof FIRST) => ask(tokenOf(boss), '/api/mchEmployee/removeEmployee', { id: her.id })

/** A day's work for a new customer: she is booked, comes, and is written about. */
async function work({ store }: typeof FIRST, customer: string) {
  const token = tokenOf(her.nickname)
  const service_arr = [{ service_id: 0, service_user_id: her.id, s_time: '10:00', e_time: '11:00', product_arr: [] }]
  // The booking is made with an appoint_id of -1, and its real id is then read from the end of the
  // list. Nothing else may book in between.
  await ask(token, '/api/mch/user/moveAppointmentCard', { appoint_id: -1, service_id: 0, service_user_id: her.id, s_time: '10:00', e_time: '11:00', shop_id: store, date: today })
  const appoint_id = world.appointments.at(-1)!.id
  // With consumerId 0 and is_new 1 the customer is created along with the edit, which is why the
  // last customer is read right after it.
  await ask(token, '/api/mch/user/editAppointmentInfo', { attempt: customer, appoint_id, consumerName: customer, consumerId: 0, is_new: 1, mobile: '13511112222', remark: `${customer}怕冷`, date: today, service_arr })
  const { id } = world.customers.at(-1)!
  await ask(token, '/api/mch/user/saveCommunication', { attempt: customer, user_id: id, content: `${customer}很满意`, img_list: [] })
  await ask(token, '/api/mch/customer/addCustomerPerformancePlan', {
    attempt: customer, customer_id: id, date: today.slice(0, 7), plan_info: { type: 3, product_id: '', product_name: '', amount: 0, arrived_num: 0, content: `${customer}的礼物` },
  })
  // The task is found by its order, the appointment made above. The amount is an odd one, so that
  // it can be recognised in the sums later.
  await ask(token, '/api/mch/user/finishAppointUserTask', { attempt: customer, id: world.tasks.find(({ order }) => order === appoint_id)!.id, amount: 4321, performance: 4321 })
}

/** Every name and text that belongs to one merchant alone. */
function wordsOf({ mch_id }: typeof FIRST) {
  const own = <Row extends { mch_id: number }>(rows: Row[]) => rows.filter(row => row.mch_id === mch_id)
  // The set removes repeats. Empty texts must go too: every answer includes the empty string, so a
  // single one would report a leak everywhere.
  return [...new Set([
    ...world.merchants.filter(({ id }) => id === mch_id).map(({ name }) => name),
    ...own(world.branches).map(({ name }) => name),
    ...own(world.people).filter(one => one !== her).map(({ nickname }) => nickname),
    ...own(world.customers).flatMap(({ user_name, mobile }) => [user_name, mobile]),
    ...own(world.records).map(({ content }) => content),
    ...own(world.practices).map(({ content }) => content),
    ...own(world.planRows).map(({ content }) => content),
    ...own(world.cardReviews).map(({ content }) => content),
    ...own(world.messages).map(({ content }) => content),
    ...own(world.courses).map(({ title }) => title),
    ...own(world.questions).map(({ content }) => content),
    ...own(world.trainingPlans).map(({ name }) => name),
  ])].filter(Boolean)
}

/** What every page could ask with: her, the stores, and all that the other merchant's records are called. */
function questions({ mch_id, store }: typeof FIRST, other: typeof FIRST) {
  // The same day is given under many names and forms, because the calls differ in what they read.
  // A call ignores the fields it does not know.
  const time = { page: 1, limit: 100, pageSize: 100, page_size: 100, date: today, month: today.slice(0, 7), year: today.slice(0, 4), time: today, query_year: today.slice(0, 4), query_month: today.slice(5, 7) }
  const at = (shop: number) => ({ ...time, mch_store_id: shop, shop_id: shop, store_id: shop, orgId: shop })
  // The last row of the other merchant is taken, or undefined where it has none; the filter below
  // drops those.
  const theirs = (rows: { id: number, mch_id: number }[]) => rows.filter(row => row.mch_id === other.mch_id).at(-1)?.id
  const named = [world.customers, world.appointments, world.tasks, world.records, world.practices, world.messages, world.scoreLog, world.trainingPlans, world.reports, world.courses].map(theirs).filter(Boolean)
  // Three kinds of question are asked: about the own merchant, about her in each store, and about
  // every foreign id under each name an id may have. One id is tried in all roles, since it is not
  // known which call reads which.
  return [
    { ...time, mch_id }, { ...at(store), user_id: her.id }, { ...at(other.store), user_id: her.id },
    ...named.map(id => ({ ...at(other.store), id, user_id: id, customer_id: id, appoint_id: id, plan_id: id, plan_list_id: id, log_id: id, report_id: id, template_id: id, lcl_id: id })),
  ]
}

/**
 * Only the part from the last slash on is tested. So /api/mch/message/getList becomes /getList and
 * stays, while /api/mch/user/saveCommunication becomes /saveCommunication and goes. Calls that
 * write must be left out, or asking them all would change the world under test.
 */
const READS = Object.keys(rest).filter(call => !/register|login|unsubscribe|joinMch|showNewJournal|joinShopInfo|\/(add|edit|del|save|change|submit|set|remove|hide|click|finish|mark|send|move|update|star|assign|report[A-Z])/i.test(call.replace(/.*(?=\/)/, '')))

it('whoever goes to another merchant leaves the work where it was done, and finds it there on the way back', async () => {
  await work(FIRST, '顾盼兮')
  // Taken before she leaves, to compare with at the end of the round trip.
  const before = wordsOf(FIRST)
  // As long as she is staff somewhere, the invitation of another merchant is refused.
  expect(await join(SECOND)).toBe('该手机号已是门店员工，请直接登录')
  await leave(FIRST)
  // between two stores one is a shopper
  const token = tokenOf(her.nickname)
  // The token still works for the shop, while the calls for staff turn her away.
  expect([(await ask(token, '/api/mch/message/getList', {})).message, (await ask(token, 'user/index', {})).code]).toEqual(['您已不是门店员工，请联系门店重新邀请', 200])
  expect(await join(SECOND)).toBe('加入成功')
  await work(SECOND, '宋知微')
  expect(her.total_score).toBeLessThan(60)
  // She finished 4321 in each store in the same month. Had the first store's work come along, this
  // would be 8642.
  expect(achieved(world, her, today.slice(0, 7))).toBe(4321)

  const told: string[] = []
  // Each row is who asks, the merchant they belong to, and the one they must hear nothing of.
  for (const [name, own, other] of [[her.nickname, SECOND, FIRST], [SECOND.boss, SECOND, FIRST], [FIRST.boss, FIRST, SECOND]] as const) {
    const token = tokenOf(name)
    const shared = new Set(wordsOf(own))
    // Words that both merchants use prove nothing, so only those peculiar to the other one are
    // looked for.
    const words = wordsOf(other).filter(word => !shared.has(word))
    const asked = questions(own, other)
    for (const call of READS) {
      for (const fields of asked) {
        const answer = JSON.stringify(await ask(token, call, fields))
        const word = words.find(one => answer.includes(one))
        // The calls are collected rather than failed at once, so one run names every leak.
        if (word) told.push(`${call} tells ${name} of ${word}`)
      }
    }
  }
  expect([...new Set(told)]).toEqual([])
  // Neither her work elsewhere nor all the questions may have altered what the first merchant
  // holds.
  expect(wordsOf(FIRST)).toEqual(before)

  await leave(SECOND)
  await join(FIRST)
  const { data } = await ask(tokenOf(her.nickname), '/api/mch/employee/getPerformanceTarget', { user_id: her.id, month: today.slice(0, 7) }) as unknown as { data: object }
  // Back in the first store she finds her own plan from before, without the one written in the
  // second.
  expect(JSON.stringify(data)).toContain('顾盼兮的礼物')
  expect(JSON.stringify(data)).not.toContain('宋知微')
})

it('whoever is moved in the middle of the day works on: tasks and customers come along, what was earned stays', async () => {
  const server = serve()
  const { world } = server
  const [mover, colleague, manager] = ['苏禾', '江晚', '许清和'].map(server.person)
  const call = async <Data>(name: string, url: string, fields: object) => (await server.ask(server.tokenOf(name), url, fields) as unknown as { code: number, data: Data })
  const tasks = async (name: string, mch_store_id: number) => (await call<{ list: { id: number }[] }>(name, '/api/mch/home/getHomeTask', { mch_store_id, date: today })).data.list.map(({ id }) => id)
  // The day of a store is read as the named person sees it, then cut down to the appointments of
  // the mover.
  const book = async (name: string, shop_id: number) =>
    (await call<{ appoint_id: number, service_user_id: number }[]>(name, '/api/mch/user/getDayReservation', { shop_id, date: today, user_id: 0 })).data.filter(one => one.service_user_id === mover.id).map(one => one.appoint_id)
  const revenue = async () => (await call<{ id: number, total_finish_amount: number }[]>('林知夏', '/api/mch/mchStore/getMchScoreChart', {})).data.map(store => store.total_finish_amount)

  const before = { tasks: await tasks(mover.nickname, 11), book: await book(mover.nickname, 11), revenue: await revenue() }
  // With an empty book the comparisons after the move would hold without proving anything.
  expect(before.book.length).toBeGreaterThan(1)
  await call('林知夏', '/api/mchEmployee/changeEmployeeStore', { user_id: mover.id, mch_store_id: 12 })

  expect(await tasks(mover.nickname, 12)).toEqual(before.tasks)
  // The mover and the manager of the new store see the whole book, while a colleague there sees
  // none of it.
  expect([await book(mover.nickname, 12), await book(manager.nickname, 12), await book(colleague.nickname, 12)]).toEqual([before.book, before.book, []])
  expect(await revenue()).toEqual(before.revenue)
  const { customer, id } = world.appointments.find(one => one.id === before.book[0])!
  expect(await call(mover.nickname, '/api/mch/user/saveCommunication', { attempt: 'a', user_id: customer, content: '换店后照常护理', img_list: [] })).toMatchObject({ code: 0 })
  const done = world.tasks.find(({ order, task_key }) => order === id && task_key === 'appointment_01')!
  expect(await call(mover.nickname, '/api/mch/user/finishAppointUserTask', { attempt: 'b', id: done.id, amount: 100, performance: 100 })).toMatchObject({ code: 0 })
  // The 100 is earned after the move, yet it is added to the first row of the chart; the other
  // stores keep their sums.
  expect(await revenue()).toEqual([before.revenue[0] + 100, ...before.revenue.slice(1)])
})

it('a patrol manager has the own work in the own store, and sees there what is hers', async () => {
  const server = serve()
  const [patrol, token] = [server.person('陈小满'), server.tokenOf('陈小满')]
  const call = async <Data>(url: string, fields: object) => (await server.ask(token, url, fields) as unknown as { data: Data }).data
  // The record is changed directly. The patrolled stores are 12 and 13, and her own one, 11, is
  // deliberately not among them.
  Object.assign(patrol, { is_boss: 4, stores: [12, 13] })
  const [own] = (await call<{ mchStore: { id: number }[] }>('/api/mch/user/myCustomerHomepage', {})).mchStore
  expect(own.id).toBe(11)
  expect((await call<{ list: object[] }>('/api/mch/home/getHomeTask', { mch_store_id: own.id, date: today })).list.length).toBeGreaterThan(0)
  const columns = async (shop_id: number) => (await call<{ employeeList: { name: string }[] }>('/api/mch/user/getDayCoordinate', { shop_id, date: today })).employeeList.map(({ name }) => name)
  // In her own store she gets just her own column, in a patrolled one those of the staff there.
  expect([await columns(11), await columns(12)]).toEqual([['陈小满'], ['许清和', '江晚']])
  const plans = await call<{ list: { user_name: string }[] }>('/api/mch/employee/getPerformanceTarget', { mch_store_id: 11 })
  expect(plans.list.map(one => one.user_name)).toEqual(['陈小满'])
})
