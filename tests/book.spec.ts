/*
 * Plays the appointment book in a browser, mostly under one person's login, and checks both the
 * cards shown and the records in `world`. A typical test clears today, pushes its own
 * appointments, opens the book and then drags cards or fills in the editor. The pushed objects are
 * the server's live records, so a test keeps hold of them to see what was saved, or changes them
 * to act as somebody else would. Intercepted requests decide which answers come late, get lost or
 * are refused, and they have to be set up before the step that sends them.
 */
import type { Page } from '@playwright/test'
import type { World } from '../server/world'
import { minutesOf } from '../src/rules/book'
import { addDays, dayText } from '../src/rules/dates'
import { atRest, button, expect, field, lookElsewhere, loseAnswer, open, seen, swipe, test, yes } from './app'

test.use({ person: '13800138000' })

const BOOK = '/pages/pagestore/calendars/index'
/**
 * Taken once, when the file loads, as year, month and day with dashes. Its first eight characters
 * therefore end in the dash before the day, and the tests append a two-digit day to them.
 */
const today = dayText(new Date())
/** A day of this month that no other month shows. */
const later = `${today.slice(0, 8)}${today.endsWith('15') ? 16 : 15}`
const [BOSS, FIRST] = [101, 103]

/** The book of one store, empty but for what a test puts there. */
function emptyDay(world: World) {
  // Read before the filter, which may drop this very appointment. The filter also puts a new array
  // in place, so appointments have to be pushed after this call.
  const { store_id } = world.appointments[0]
  world.appointments = world.appointments.filter(({ day }) => day !== today)
  return store_id
}

/** After the next move, or another save, the day's cards arrive once what this brings is called. */
async function holdBook(page: Page, save = 'moveAppointmentCard') {
  let answer = () => {}
  // A promise runs its function at once, so `answer` is already the real resolver when this line
  // is done. Until the caller uses it, the held request hangs.
  const asked = new Promise<void>(resolve => answer = resolve)
  await page.route(`**/${save}`, async (move) => {
    // The day's request is caught only once the save is under way, and before the save goes on.
    // Earlier readings of the day thus pass untouched, and the one that follows the save cannot
    // slip by. With `times: 1` later readings are free again.
    await page.route('**/getDayReservation', async (route) => {
      await asked
      await route.continue()
    }, { times: 1 })
    // The save itself is not delayed: the server has the change while the page still lacks the new
    // day.
    await move.continue()
  }, { times: 1 })
  return () => answer()
}

/** The book opens at the current hour, and the names above lie over what stands just before it. */
async function toMiddle(page: Page, name: string) {
  await button(page, name).scrollIntoViewIfNeeded()
  // The scroll before this one is content as soon as the card is in view, be it at the very edge.
  // In the middle it is clear of the names and has room for a drag in any direction.
  await button(page, name).evaluate(card => card.scrollIntoView({ block: 'center', inline: 'center' }))
}

/**
 * Takes a card 30 px right of and 20 px below its corner and carries it by the given distance. 28
 * px down are a quarter of an hour and 128 px across are one technician: [128, 56] brings a card
 * from 10:00 with 101 to 10:30 with 102. An appointment has a card for each technician, and the
 * first is taken. The card must be visible, as otherwise it has no box.
 */
async function drag(page: Page, name: string | RegExp, by: [number, number]) {
  const { x, y } = (await button(page, name).first().boundingBox())!
  await swipe(page, [x + 30, y + 20], [x + 30 + by[0], y + 20 + by[1]])
}

test('a new card is put into the book, becomes a customer\'s with two technicians, and moves to another day', async ({ page, world }) => {
  const store_id = emptyDay(world)
  // a new card comes up partly over the second technician
  const whole = { id: 900, user_id: 102, start: '08:00', end: '22:00', services: [] }
  world.appointments.push({ id: 9998, mch_id: 1, store_id, day: today, customer: 0, name: '整天', mobile: '', consumerType: 0, remark: '', confirmation: 0, blocks: [whole] })
  await open(page, BOOK)
  await expect(seen(page, '林知夏')).toBeVisible()
  await button(page, '新增预约').click()
  // 60 px to the left bring the new card from between two columns to the first technician, which
  // the check for `BOSS` below confirms.
  await drag(page, '请移动到对应的技师和时间', [-60, 40])
  await expect(button(page, /游客/)).toBeVisible()
  // The all-day card lay beneath the new one; had the finger caught it instead, its start would
  // have moved.
  expect(whole.start).toBe('08:00')
  // This is the server's own record, and the later checks read the same object after each save.
  const appointment = world.appointments.find(({ day, id }) => day === today && id !== 9998)!
  expect(appointment).toMatchObject({ name: '游客', customer: 0, blocks: [{ user_id: BOSS }] })
  // Booking also leaves the technician an open task for that day, bound to the appointment by
  // `order`.
  expect(world.tasks.find(({ order }) => order === appointment.id)).toMatchObject({ user_id: BOSS, date: today, done: false })

  // under a finger the book stands still; a phone's knows no mouse, and may replace the card while that is down
  await button(page, /游客/).tap()
  // Depending on what the editor shows, there is a customer to clear or an empty name field.
  // `first()` is needed because both may match, and a click wants a single target.
  await button(page, /清除客户/).or(field(page, '请输入姓名')).first().click()
  await field(page, '请输入姓名').fill('方雨晴')
  await page.getByRole('option', { name: '方雨晴' }).click()
  await expect(seen(page, '客户标签')).toBeVisible()
  await page.getByText('+添加技师').click()
  // Saved too early, with no technician chosen in the added row. The words then stand twice on the
  // page, on the button and outside it, and the editor stays open for the rest.
  await button(page, '保存').click()
  await expect(seen(page, '请选择技师')).toHaveCount(2)
  await button(page, /请选择技师/).click()
  await page.getByRole('option', { name: '陈小满' }).click()
  // `last()` picks the row just added; the first technician's times must stay as they are.
  await button(page, /开始时间/).last().click()
  await page.getByRole('option', { name: '20', exact: true }).click()
  // There is a 15 among the hours as well as among the minutes, and the minutes come last.
  // Together with the hour before, this makes 20:15.
  await page.getByRole('option', { name: '15' }).last().click()
  await yes(page)
  await button(page, /结束时间/).last().click()
  await page.getByRole('option', { name: '21', exact: true }).click()
  await yes(page)
  await button(page, /添加服务/).last().click()
  await page.getByRole('checkbox', { name: '光子嫩肤' }).click()
  await button(page, '确认').click()
  await button(page, '保存').click()
  // One appointment, but two cards, one under each technician.
  await expect(button(page, /方雨晴/)).toHaveCount(2)
  // Arrays have to agree in length, so `[{}]` asks for exactly one service without saying which.
  expect(appointment).toMatchObject({ name: '方雨晴', customer: 5001, blocks: [{ user_id: BOSS }, { user_id: FIRST, start: expect.stringMatching(/^20:/), services: [{}] }] })

  // A day that is not today, that every month has, and that needs no leading zero when it is
  // appended to the month below.
  const other = new Date().getDate() === 10 ? 11 : 10
  await button(page, /方雨晴/).first().click()
  await button(page, /预约日期/).click()
  await page.getByRole('option', { name: `${other}日`, exact: true }).click()
  await yes(page)
  await button(page, '保存').click()
  await expect(button(page, /方雨晴/)).toHaveCount(0)
  expect(appointment.day).toBe(`${today.slice(0, 8)}${other}`)
})

test('a refused move goes back; a finished appointment stays where it is', async ({ page, world }) => {
  const store_id = emptyDay(world)
  const block = { id: 900, user_id: BOSS, start: '10:00', end: '11:00', services: [] }
  const mine = { id: 9999, mch_id: 1, store_id, day: today, customer: 0, name: '散客', mobile: '', consumerType: 0, remark: '', confirmation: 0, blocks: [block] }
  // The copy gets a block of its own. Spreading `mine` alone would share `block`, and moving one
  // appointment would move both. `confirmation: 2` is what marks it as finished here.
  world.appointments.push(mine, { ...mine, id: 10000, name: '已完成的', confirmation: 2, blocks: [{ ...block, id: 901, start: '12:00', end: '13:00' }] })
  await open(page, BOOK)
  await toMiddle(page, '散客')
  // The refusal comes as a regular answer with code 500 in its body. It holds for one move, so the
  // second drag reaches the server.
  await page.route('**/moveAppointmentCard', route => route.fulfill({ json: { code: 500, message: '技师休息', data: {} } }), { times: 1 })
  await drag(page, '散客', [128, 0])
  await expect(seen(page, '技师休息')).toBeVisible()
  await expect(seen(page, '10:00-11:00')).toBeVisible()
  // The same 128 px again: only if the card has truly gone back to 101 does this take it to 102.
  // The 56 px down add half an hour.
  await drag(page, '散客', [128, 56])
  await expect(seen(page, '10:30-11:30')).toBeVisible()
  expect(block).toMatchObject({ user_id: 102, start: '10:30', end: '11:30' })
  await button(page, /已完成的/).click()
  await expect(seen(page, '预约已结束，不能修改')).toBeVisible()
  // Anchored at both ends, the pattern names the very buttons that would change something; closing
  // must remain possible.
  await expect(button(page, /^(保存|搜索客户|添加服务|删除技师)$/)).toHaveCount(0)
  await button(page, '关闭').click()
  await expect(seen(page, '预约已结束，不能修改')).toBeHidden()
})

test('cards at the same time lie beside each other; a second finger leaves the first one its card', async ({ page, world }) => {
  const store_id = emptyDay(world)
  const block = { id: 900, user_id: BOSS, start: '10:00', end: '11:00', services: [] }
  const one = { id: 9999, mch_id: 1, store_id, day: today, customer: 0, name: '先来的', mobile: '', consumerType: 0, remark: '', confirmation: 0, blocks: [block] }
  world.appointments.push(one, { ...one, id: 10000, name: '后来的', blocks: [{ ...block, id: 901, start: '12:00', end: '13:00' }] })
  await open(page, BOOK)
  await toMiddle(page, '先来的')
  // Both places are measured before any finger is down, because the first card moves during the
  // gesture.
  const [first, second] = [(await button(page, /先来的/).boundingBox())!, (await button(page, /后来的/).boundingBox())!]
  const cdp = await page.context().newCDPSession(page)
  // `swipe` moves one finger, so this gesture is sent as raw touch events. Each event lists the
  // fingers that are down at that moment: two points when the second joins, one once it has left,
  // none at the end. The `id` tells them apart.
  const fingers = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number, y: number, id: number }[]) => cdp.send('Input.dispatchTouchEvent', { type, touchPoints })
  const held = (down: number) => ({ x: first.x + 30, y: first.y + 20 + down, id: 1 })
  const other = { x: second.x + 30, y: second.y + 60, id: 2 }
  await fingers('touchStart', held(0))
  await fingers('touchMove', held(28))
  await fingers('touchStart', held(28), other)
  // the other one leaves
  await fingers('touchMove', held(28))
  // 224 px from the starting point are eight quarters of an hour, from 10:00 to 12:00, exactly the
  // time of the other card. The distance counts from where the first finger went down, whatever
  // the second one did.
  await fingers('touchMove', held(224))
  await fingers('touchEnd')
  await expect(seen(page, '12:00-13:00')).toHaveCount(2)
  expect(block).toMatchObject({ start: '12:00', end: '13:00' })
  // Each card must open its own appointment. If one covered the other, a click in its middle would
  // open the wrong one or never arrive.
  for (const name of ['先来的', '后来的']) {
    await button(page, name).click()
    // The name stands in a field with this label or else in the editor's first input, so either is
    // accepted.
    await expect(field(page, '请输入姓名').or(page.locator('.editor input').first())).toHaveValue(name)
    await button(page, '关闭').click()
    await expect(page.locator('.editor')).toBeHidden()
  }
})

test('a note makes no record of a customer, and leaves her appointment where somebody else has moved it; a new card outlives a reload', async ({ page, world }) => {
  const store_id = emptyDay(world)
  const block = { id: 900, user_id: BOSS, start: '10:00', end: '11:00', services: [] }
  const appointment = { id: 9999, mch_id: 1, store_id, day: today, customer: 0, name: '散客', mobile: '', consumerType: 0, remark: '', confirmation: 0, blocks: [block] }
  world.appointments.push(appointment)
  const known = world.customers.length
  await open(page, BOOK)
  await button(page, /散客/).click()
  // Moved by somebody else while the editor is open with 10:00. If saving the note sent the old
  // times along, the card would fall back to them.
  Object.assign(block, { start: '11:00', end: '12:00' })
  await field(page, '请填写备注').fill('靠窗')
  await button(page, '保存').click()
  await expect(seen(page, '11:00-12:00')).toBeVisible()
  await expect(page.locator('.editor')).toBeHidden()
  expect(appointment).toMatchObject({ remark: '靠窗', blocks: [{ start: '11:00', end: '12:00' }] })
  // who had no record wanted none
  expect(world.customers).toHaveLength(known)

  const answer = await holdBook(page)
  await toMiddle(page, '散客')
  await drag(page, '散客', [0, 28])
  // The server has the move, but the day is still held back, so the card shows 11:15 from what the
  // page itself knows. The editor opened next has to start from that time too.
  await expect(seen(page, '11:15-12:15')).toBeVisible()
  await button(page, '散客').click()
  await expect(button(page, /开始时间/)).toContainText('11:15')
  await button(page, '关闭').click()
  await button(page, '新增预约').click()
  // The new name serves as a mark: once it appears, the held day has arrived. The new card, not
  // yet placed and unknown to the server, must still be standing after that.
  Object.assign(appointment, { name: '改名的' })
  answer()
  await expect(button(page, /改名的/)).toBeVisible()
  await expect(button(page, /请移动到对应的技师和时间/)).toBeVisible()

  await button(page, /改名的/).click()
  // Deleted elsewhere while its editor is open. Saving must not bring it back; the page has to say
  // so and take the card away.
  world.appointments = world.appointments.filter(({ id }) => id !== appointment.id)
  await button(page, '保存').click()
  await expect(seen(page, '预约已移到别处或删除，请重新查看')).toBeVisible()
  await expect(page.locator('.booked').filter({ hasText: '改名的' })).toHaveCount(0)
})

test('of two people in one book, nobody moves or deletes what the other has changed meanwhile', async ({ page, world, another }) => {
  const store_id = emptyDay(world)
  // Builds an appointment with one block for each technician, all at the same time. Block ids are
  // ten times the appointment's id plus the position, so 9999 with two technicians gets 99990 and
  // 99991, and no two blocks share one.
  const of = (id: number, name: string, start: string, end: string, technicians: number[]) => ({
    id, mch_id: 1, store_id, day: today, customer: 0, name, mobile: '', consumerType: 0, remark: '', confirmation: 0,
    blocks: technicians.map((user_id, at) => ({ id: 10 * id + at, user_id, start, end, services: [] })),
  })
  const [moved, renamed, shared] = [of(9997, '散客', '10:00', '11:00', [BOSS]), of(9998, '路人', '12:00', '13:00', [BOSS]), of(9999, '双人', '14:00', '15:00', [BOSS, 102])]
  world.appointments.push(moved, renamed, shared)
  const colleague = await another('13800138001')
  // Both books are loaded before anybody moves a card, so each starts from the same state and the
  // slower one is out of date afterwards.
  await open(colleague, BOOK)
  await open(page, BOOK)

  await toMiddle(page, '散客')
  await toMiddle(colleague, '散客')
  await drag(colleague, '散客', [0, 56])
  await expect(seen(colleague, '10:30-11:30')).toBeVisible()
  // This page still believes in 10:00. The move is refused, and the card shows the colleague's
  // 10:30 instead.
  await drag(page, '散客', [128, 0])
  await expect(seen(page, '刚被改过，请看过再操作')).toBeVisible()
  await expect(seen(page, '10:30-11:30')).toBeVisible()
  expect(moved.blocks).toMatchObject([{ user_id: BOSS, start: '10:30' }])
  // The same drag passes now, because the page has seen the colleague's change; 10:30 stays, only
  // the technician is new.
  await drag(page, '散客', [128, 0])
  await expect.poll(() => moved.blocks).toMatchObject([{ user_id: 102, start: '10:30' }])

  await button(page, '路人').click()
  // a name of one's own that never arrived is no hindrance
  await field(page, '请输入姓名').or(page.locator('.editor input').first()).fill('过客')
  // Cut off before it reaches the server, so the typed name lives in this editor alone.
  await page.route('**/editAppointmentInfo', route => route.abort(), { times: 1 })
  await button(page, '保存').click()
  await expect(seen(page, '网络连接失败')).toBeVisible()
  await button(colleague, '路人').click()
  await field(colleague, '请输入姓名').or(colleague.locator('.editor input').first()).fill('方雨晴')
  await colleague.getByRole('option', { name: '方雨晴' }).click()
  await button(colleague, '保存').click()
  await expect(button(colleague, '方雨晴')).toBeVisible()
  // The colleague has put a customer in meanwhile, so the first deletion is refused. The editor
  // takes over her name in place of the typed one, and only a second, informed deletion goes
  // through.
  await button(page, '删除').click()
  await yes(page)
  await expect(page.locator('.editor input').first()).toHaveValue('方雨晴')
  // `toContain` compares by identity, so this asks for the very record pushed above.
  expect(world.appointments).toContain(renamed)
  await button(page, '删除').click()
  await yes(page)
  await expect(page.locator('.editor')).toBeHidden()
  expect(world.appointments).not.toContain(renamed)

  // each takes off another technician: none is left
  await button(page, '双人').first().click()
  // Both editors open with two technicians, before either of them takes one off.
  await button(colleague, '双人').first().click()
  await button(colleague, '删除技师').first().click()
  await yes(colleague)
  await button(colleague, '保存').click()
  // A single card left shows that the colleague's save is through before this page goes on.
  await expect(button(colleague, '双人')).toHaveCount(1)
  // Takes off 102, the only one whom the colleague's save has left. Put together, the two removals
  // would leave nobody, so this one is refused, the editor shows no technician any more, and the
  // record keeps 102.
  await button(page, '删除技师').last().click()
  await yes(page)
  await button(page, '保存').click()
  await expect(seen(page, '请添加技师')).toBeVisible()
  await expect(button(page, '删除技师')).toHaveCount(0)
  expect(shared.blocks).toMatchObject([{ user_id: 102 }])
})

test('what was just saved can be moved and deleted before the book has come', async ({ page, world }) => {
  const store_id = emptyDay(world)
  const appointment = { id: 9999, mch_id: 1, store_id, day: today, customer: 0, name: '散客', mobile: '', consumerType: 0, remark: '', confirmation: 0, blocks: [{ id: 900, user_id: BOSS, start: '10:00', end: '11:00', services: [] }] }
  world.appointments.push(appointment)
  await open(page, BOOK)
  await toMiddle(page, '散客')
  await button(page, '散客').click()
  await field(page, '请输入姓名').or(page.locator('.editor input').first()).fill('常客')
  await button(page, '林知夏').click()
  await page.getByRole('option', { name: '陈小满' }).click()
  await button(page, /结束时间/).click()
  await page.getByRole('option', { name: '12', exact: true }).click()
  await page.getByRole('option', { name: '30', exact: true }).click()
  await yes(page)
  // Holds the day that is read after the edit. Together with the second hold below, no fresh day
  // reaches the page until the end, so each step has to build on what was saved before it.
  const saved = await holdBook(page, 'editAppointmentInfo')
  await button(page, '保存').click()
  await expect(page.locator('.editor')).toBeHidden()
  await expect(seen(page, '10:00-12:30')).toBeVisible()
  await toMiddle(page, '常客')
  const moved = await holdBook(page)
  await drag(page, '常客', [0, 28])
  // The card keeps its length of two and a half hours: 10:00-12:30 becomes 10:15-12:45. The new
  // technician from the edit must survive the move as well.
  await expect.poll(() => appointment.blocks).toMatchObject([{ user_id: FIRST, start: '10:15', end: '12:45' }])
  await button(page, '常客').click()
  await button(page, '删除').click()
  await yes(page)
  await expect(page.locator('.editor')).toBeHidden()
  expect(world.appointments).not.toContain(appointment)
  // Let go only now, when the move and the deletion have succeeded without a fresh day.
  saved()
  moved()
})

test('a name that is saved as soon as it is typed is looked for first', async ({ page, world }) => {
  const store_id = emptyDay(world)
  const appointment = { id: 9999, mch_id: 1, store_id, day: today, customer: 0, name: '游客', mobile: '', consumerType: 0, remark: '', confirmation: 0, blocks: [{ id: 900, user_id: BOSS, start: '10:00', end: '11:00', services: [] }] }
  world.appointments.push(appointment)
  let answer = () => {}
  const waiting = new Promise<void>(resolve => answer = resolve)
  // Without `times`, as typing may start more than one search. All of them wait for the same
  // promise, and once it is resolved later ones pass at once.
  await page.route('**/SearchCustomers', async (route) => {
    await waiting
    await route.continue()
  })
  await open(page, BOOK)
  await button(page, /游客/).click()
  await field(page, '请输入姓名').fill('方雨晴')
  // Saved while the search is still out. The save has to wait for its result, or the name would be
  // stored without the link to the existing record.
  await button(page, '保存').click()
  answer()
  await expect(page.getByText('“方雨晴”已有档案')).toBeVisible()
  await page.getByRole('option', { name: '方雨晴' }).click()
  await button(page, '保存').click()
  // Polled, since the click returns before the server has written. The id proves that the existing
  // customer was taken.
  await expect.poll(() => appointment.customer).toBe(world.customers.find(({ user_name }) => user_name === '方雨晴')!.id)
})

test('an appointment whose answer was lost is saved as it was written last: one new customer, one more technician', async ({ page, world }) => {
  const store_id = emptyDay(world)
  const block = { id: 900, user_id: BOSS, start: '10:00', end: '11:00', services: [] }
  const appointment = { id: 9999, mch_id: 1, store_id, day: today, customer: 0, name: '游客', mobile: '', consumerType: 0, remark: '', confirmation: 0, blocks: [block] }
  world.appointments.push(appointment)
  const known = world.customers.length
  await open(page, BOOK)
  await button(page, /游客/).click()
  await button(page, /清除客户/).or(field(page, '请输入姓名')).first().click()
  await field(page, '请输入姓名').fill('王一')
  await field(page, '请输入手机号码').fill('13911112222')
  await page.getByText('+添加技师').click()
  await button(page, /请选择技师/).click()
  await page.getByRole('option', { name: '陈小满' }).click()
  // Sets the hour in the last technician's row and leaves the minutes alone, which is why the
  // final check looks at the hour only.
  const choose = async (time: RegExp, hour: string) => {
    await button(page, time).last().click()
    await page.getByRole('option', { name: hour, exact: true }).click()
    await yes(page)
  }
  await choose(/开始时间/, '18')
  await choose(/结束时间/, '19')
  await field(page, '请填写备注').fill('靠窗')
  // The server carries out the save, but the page hears of a failure. From here on the customer
  // and the second technician exist, while the editor believes that nothing was stored.
  await loseAnswer(page, '**/editAppointmentInfo')
  await button(page, '保存').click()
  await expect(seen(page, '网络连接失败')).toBeVisible()
  // a colleague writes another note meanwhile
  appointment.remark = '靠门'

  // The editor is changed again after the lost answer, so the next save differs both from what the
  // server has and from what was sent first.
  await choose(/结束时间/, '20')
  const other = new Date().getDate() === 10 ? 11 : 10
  await button(page, /预约日期/).click()
  await page.getByRole('option', { name: `${other}日`, exact: true }).click()
  await yes(page)
  await button(page, '保存').click()
  // The colleague's note is reported once, before anything is overwritten. Saving again after that
  // is a decision, and the own note wins.
  await expect(seen(page, '刚被别人改过')).toBeVisible()
  await loseAnswer(page, '**/editAppointmentInfo')
  await button(page, '保存').click()
  // Since the page gets no answer this time either, the record itself has to tell that the save
  // went through.
  await expect.poll(() => appointment.day).toBe(`${today.slice(0, 8)}${other}`)
  await expect(seen(page, '网络连接失败')).toBeVisible()
  // The third save finds its own work already done; it has to end well and add nothing.
  await button(page, '保存').click()
  await expect(page.locator('.editor')).toBeHidden()
  // Everything past the old length is new: one customer after all these saves, and the appointment
  // points to that one.
  expect(world.customers.slice(known)).toMatchObject([{ id: appointment.customer, user_name: '王一' }])
  // `block` is the first technician's live record. The list must have exactly two entries, so a
  // repeated save may not have added the second technician again.
  expect(appointment).toMatchObject({ remark: '靠窗', blocks: [block, { user_id: FIRST, end: expect.stringMatching(/^20:/) }] })
})

test('a new card that is moved before the book has brought it stays one appointment; the book stands still under a finger', async ({ page, world }) => {
  emptyDay(world)
  // A function, not a list, because the appointments change during the test and each call has to
  // look afresh.
  const booked = () => world.appointments.filter(({ day }) => day === today)
  await open(page, BOOK)
  await expect(seen(page, '林知夏')).toBeVisible()
  await button(page, '新增预约').click()
  // Placing a new card goes through the same request as moving one, so the default hold fits.
  const answer = await holdBook(page)
  await drag(page, '请移动到对应的技师和时间', [-60, 28])
  await expect(seen(page, '点击卡片即可编辑预约')).toBeVisible()
  // The start depends on the hour at which the book opened, so it is read from the record instead
  // of being written down here.
  const [{ blocks: [{ start }] }] = booked()

  const { x, y } = (await button(page, /游客/).boundingBox())!
  const cdp = await page.context().newCDPSession(page)
  const finger = (type: 'touchStart' | 'touchMove', down: number) => cdp.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: x + 30, y: y + 20 + down }] })
  await finger('touchStart', 0)
  await finger('touchMove', 28)
  // The held day arrives while the finger is on the card. If the book redrew itself now, the card
  // would be pulled from under the finger and the rest of the gesture lost.
  answer()
  await atRest(page)
  await finger('touchMove', 56)
  await cdp.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  // The way counts once, from the first touch: 56 px are 30 minutes, so a start at 10:15, or 615,
  // has to become 645. One entry in the list also means that no second appointment was made.
  await expect.poll(() => booked().map(({ blocks }) => minutesOf(blocks[0].start))).toEqual([minutesOf(start) + 30])
  await expect(button(page, /游客/)).toHaveCount(1)

  // a call takes the finger away, and the phone does not say so
  await atRest(page)
  // The card now lies 56 px lower than when it was measured, so the finger goes down there. No
  // `touchEnd` follows.
  await finger('touchStart', 56)
  await finger('touchMove', 84)
  booked()[0].name = '改名的'
  // Coming back to the page has to end the abandoned gesture. If the book went on waiting for the
  // finger, the new name would never appear.
  await lookElsewhere(page)
  await expect(button(page, /改名的/)).toBeVisible()
})

test('a new card is one appointment though its answer was lost, and opens though the day did not come; what was deleted closes', { tag: '@full' }, async ({ page, world }) => {
  emptyDay(world)
  const booked = () => world.appointments.filter(({ day }) => day === today)
  await open(page, BOOK)
  await expect(seen(page, '林知夏')).toBeVisible()
  // Each reading of the day fails until the route is taken off, so the page knows the new card
  // only from its own doing.
  await page.route('**/getDayReservation', route => route.abort())
  await button(page, '新增预约').click()
  await loseAnswer(page, '**/moveAppointmentCard')
  await drag(page, '请移动到对应的技师和时间', [-60, 28])
  await expect(seen(page, '网络连接失败')).toBeVisible()
  await expect(button(page, /游客/)).toHaveCount(1)
  const [{ blocks: [{ start }] }] = booked()
  // The server has the card though the page was told otherwise. This drag must move that
  // appointment and not create another one beside it.
  await drag(page, /游客/, [0, 56])
  await expect.poll(() => booked()[0].blocks[0].start).not.toBe(start)
  await expect(button(page, /游客/)).toHaveCount(1)
  expect(booked()).toHaveLength(1)

  await page.unroute('**/getDayReservation')
  await button(page, /游客/).tap()
  await expect(page.locator('.editor')).toBeVisible()
  // neither the deletion nor the day comes: it is still there
  await page.route('**/delAppointmentInfo', route => route.abort(), { times: 1 })
  // A refused reading tells nothing about whether the appointment still exists, so the editor must
  // not close on it.
  await page.route('**/getDayReservation', route => route.fulfill({ json: { code: 500, message: '暂无权限', data: {} } }))
  await button(page, '删除').click()
  await yes(page)
  await expect(seen(page, '暂无权限')).toBeVisible()
  await expect(page.locator('.editor')).toBeVisible()
  await page.unroute('**/getDayReservation')

  // The opposite case: the deletion is carried out and only its answer is lost. The day can be
  // read again, shows that the appointment is gone, and so the editor may close.
  await loseAnswer(page, '**/delAppointmentInfo')
  await button(page, '删除').click()
  await yes(page)
  await expect(page.locator('.editor')).toBeHidden()
  expect(booked()).toHaveLength(0)
})

test('a book that lies open over night goes on to the new day; the appointment that is open there stays on its own', async ({ page, world }) => {
  const store_id = emptyDay(world)
  const tomorrow = dayText(addDays(new Date(), 1))
  const of = (id: number, day: string, name: string) => ({ id, mch_id: 1, store_id, day, customer: 0, name, mobile: '', consumerType: 0, remark: '', confirmation: 0, blocks: [{ id, user_id: BOSS, start: '10:00', end: '11:00', services: [] }] })
  const appointment = of(9998, today, '今天的')
  // Both lie at the same hour with the same technician, so only the name tells which day is shown.
  world.appointments.push(appointment, of(9999, tomorrow, '明天的'))
  // Installed before the book opens, so that its timers and its idea of today follow the jump
  // below.
  await page.clock.install()
  await open(page, BOOK)
  await expect(button(page, /今天的/)).toBeVisible()
  await atRest(page)
  let answer = () => {}
  const asked = new Promise<void>(resolve => answer = resolve)
  await page.route('**/getDayReservation', async (route) => {
    await asked
    await route.continue()
  })
  // Listening starts before the clock jumps, as the request may go out during the jump.
  const reading = page.waitForRequest('**/getDayReservation')
  await page.clock.fastForward('24:00:00')
  await reading
  // The new day is asked for but not there yet, so the old card can still be opened.
  await button(page, /今天的/).click()
  await field(page, '请填写备注').fill('靠窗')
  answer()
  await expect(page.getByText(`${tomorrow.slice(5, 7)}月${tomorrow.slice(8)}日`)).toBeVisible()
  await button(page, '保存').click()
  await expect(page.locator('.editor')).toBeHidden()
  await expect(button(page, /明天的/)).toBeVisible()
  // The page has gone on to tomorrow before the save, yet the note must land on the appointment's
  // own day.
  expect(appointment).toMatchObject({ day: today, remark: '靠窗' })
})

test('a book that did not load is tried again, and opens on the day that was tapped', async ({ page, world }) => {
  const store_id = emptyDay(world)
  world.appointments.push({ id: 9999, mch_id: 1, store_id, day: later, customer: 0, name: '改天的', mobile: '', consumerType: 0, remark: '', confirmation: 0, blocks: [{ id: 900, user_id: BOSS, start: '10:00', end: '10:15', services: [] }] })
  await page.route('**/myCustomerHomepage*', route => route.fulfill({ json: { code: 500, message: '门店没有加载，请重试', data: {} } }), { times: 1 })
  // Two failures one after the other: the stores are refused first, and after the retry the day
  // does not arrive. Each is limited to one request, so the first retry brings the stores and
  // leaves a retry for the day.
  await page.route('**/getDayReservation', route => route.abort(), { times: 1 })
  await open(page, BOOK)
  await expect(seen(page, '门店没有加载')).toBeVisible()
  await button(page, '重试').click()
  await expect(seen(page, '门店没有加载')).toBeHidden()
  await expect(button(page, '重试')).toBeVisible()
  await page.getByRole('tab', { name: '月视图' }).click()
  // The failed day is not retried; tapping another one has to load and open that one.
  await button(page, later).click()
  await expect(seen(page, '10:00-10:15')).toBeVisible()
})

test('another day begins at its first appointment, wherever the book stood, and stays where it was scrolled to', async ({ page, world }) => {
  const { store_id } = world.appointments[0]
  // far from the clock's hour
  const start = new Date().getHours() < 15 ? 21 : 8
  const of = (id: number, hour: number, name: string) => ({
    id, mch_id: 1, store_id, day: later, customer: 0, name, mobile: '', consumerType: 0, remark: '', confirmation: 0,
    blocks: [{ id, user_id: BOSS, start: `${String(hour).padStart(2, '0')}:00`, end: `${String(hour + 1).padStart(2, '0')}:00`, services: [] }],
  })
  // The start is at least seven hours from the present one: 21 up to 14 o'clock, 8 from 15 o'clock
  // on. As the book opens at the current hour, the card comes into view only if the book scrolls
  // to it.
  world.appointments = [of(9998, start, '最早的')]
  await open(page, BOOK)
  await expect(seen(page, '林知夏')).toBeVisible()
  await page.getByRole('tab', { name: '班次' }).click()
  await button(page, later).click()
  await expect(button(page, /最早的/)).toBeInViewport()

  // Twelve hours from the first card, so that the two are far apart. With a start at 21 the new
  // one, at 9, is even the earliest of the day, and still the book may not jump when the day is
  // read again.
  world.appointments.push(of(9999, start === 8 ? 20 : 9, '远处的'))
  await lookElsewhere(page)
  await button(page, /远处的/).scrollIntoViewIfNeeded()
  world.appointments[0].name = '改名的'
  await lookElsewhere(page)
  // Only attached, not visible: the new name proves that the day was read again, while the view
  // must have stayed with the far card.
  await expect(button(page, /改名的/)).toBeAttached()
  await expect(button(page, /远处的/)).toBeInViewport()
  await page.getByRole('tab', { name: '月视图' }).click()
  await expect(button(page, /远处的/)).toHaveCount(0)
  await page.getByRole('tab', { name: '日视图' }).click()
  // Changing the view removes the cards and draws them anew; the place scrolled to has to outlast
  // that.
  await expect(button(page, /远处的/)).toBeInViewport()
})

test('the book of another store begins at its first appointment, wherever the former one stood', async ({ page, world }) => {
  const of = (id: number, store_id: number, user_id: number, start: string, end: string, name: string) => ({
    id, mch_id: 1, store_id, day: later, customer: 0, name, mobile: '', consumerType: 0, remark: '', confirmation: 0, blocks: [{ id, user_id, start, end, services: [] }],
  })
  // One store's card lies at 20:00 and the other's at 08:00. If the new store's book kept the
  // former position, the morning card would be out of view.
  world.appointments = [of(9998, 11, BOSS, '20:00', '21:00', '晚上的'), of(9999, 12, 106, '08:00', '09:00', '早上的')]
  await open(page, BOOK)
  await expect(seen(page, '林知夏')).toBeVisible()
  await page.getByRole('tab', { name: '班次' }).click()
  await button(page, later).click()
  await expect(button(page, /晚上的/)).toBeInViewport()
  await page.getByRole('tab', { name: '班次' }).click()
  await button(page, /西湖店/).click()
  await seen(page, /滨江店/).click()
  // one sheet has gone, the other one stands
  await expect(button(page, '关闭')).toHaveCount(1)
  await button(page, '关闭').click()
  await expect(button(page, /早上的/)).toBeInViewport()
})

test('a window that grows shows the appointments of all technicians in it', { tag: '@browser' }, async ({ page, world }) => {
  const store_id = emptyDay(world)
  const colleague = world.people.find(({ id }) => id === FIRST)!
  // Eight copies of one colleague, made unique by ids from 2000 to 2007, by number and by name.
  // They are added before the book opens, so that it is wider than the first window.
  world.people.push(...Array.from({ length: 8 }, (_, at) => ({ ...colleague, id: 2000 + at, mobile: `1370000${1000 + at}`, nickname: `技师${at + 1}` })))
  const whole = { id: 900, user_id: 2007, start: '08:00', end: '22:00', services: [] }
  world.appointments.push({ id: 9999, mch_id: 1, store_id, day: today, customer: 0, name: '整天', mobile: '', consumerType: 0, remark: '', confirmation: 0, blocks: [whole] })
  await open(page, BOOK)
  await expect(seen(page, '林知夏')).toBeVisible()
  // Not merely out of view but absent: the last technician's card is not drawn while her column
  // lies outside. Its length, from 8 to 22, keeps the hour from being the cause.
  await expect(button(page, /整天/)).toHaveCount(0)
  // Nothing is reloaded or scrolled; the change of size alone has to bring the missing cards.
  await page.setViewportSize({ width: 1600, height: 800 })
  await expect(button(page, /整天/)).toBeInViewport()
})
