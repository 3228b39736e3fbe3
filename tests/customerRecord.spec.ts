/*
 * Works through one customer's record in the browser and compares what the page shows with
 * `world`, the data that the server side answers from. A test prepares its start by changing
 * `world`, opens the record through `details`, acts on the page and then reads `world` again
 * through `customer`. Where the page gives a visible sign that a save is done, a plain `expect` on
 * `world` follows it; where it gives none, `expect.poll` waits for the change. Routes alter,
 * refuse or hold back single answers to bring about states that the data alone would not give.
 */
import type { Page } from '@playwright/test'
import type { World } from '../server/world'
import { button, expect, field, fingers, open, option, swipe, tapBeside, test, text, turn, yes } from './app'

// The record is opened as this person in the whole file; the test with two phones adds a second
// person through `another`.
test.use({ person: '13800138000' })

/**
 * The customer must be in both `world.customers` and `world.profiles`, as the form tests look up
 * the profile by the same id.
 */
const ID = 5002
/**
 * `more` is put straight behind the id, so it has to bring its own `&`, as in `&path=task`.
 */
const details = (page: Page, more = '') => open(page, `/pages/pagestore/clientele/details?detail_id=${ID}${more}`)
/**
 * The search runs again at each call, so a polled expectation sees the present state even if the
 * entry in the array has been replaced.
 */
const customer = (world: World) => world.customers.find(({ id }) => id === ID)!

test('a record is kept up piece by piece, and no piece touches another', async ({ page, world }) => {
  await details(page)
  await button(page, '修改姓名').click()
  await field(page, '编辑姓名').fill('赵一诺诺')
  await text(page, '保存').click()
  await expect(text(page, '赵一诺诺')).toBeVisible()

  await text(page, '客户类型').click()
  // The choice below must differ from what is selected now, or the save would prove nothing.
  await expect(page.getByRole('option', { name: 'B客' })).toHaveAttribute('aria-selected', 'true')
  await option(page, 'A客').click()
  await yes(page)
  // The type goes from B客 (2) to A客 (1). The state sits in the same picker and was not touched, so
  // it has to keep its 2.
  await expect.poll(() => customer(world)).toMatchObject({ consumerType: 1, consumerState: 2 })

  await button(page, '修改余项').click()
  await field(page, '请填写余项').fill('小气泡清洁 剩 1 次\n背部淋巴排毒 剩 4 次')
  // Closing with unsaved text asks first. After 取消 the text is still in the field, since the 保存
  // that follows stores it without another fill.
  await tapBeside(page)
  await expect(text(page, '内容还没有保存，确定关闭吗？')).toBeVisible()
  await text(page, '取消').click()
  await text(page, '保存').click()
  await expect(text(page, '背部淋巴排毒 剩 4 次')).toBeVisible()
  // Lines are stored joined by a bar: two lines typed with a newline between them become one
  // string with `|` in its place. The remark is compared as well, because it must survive the
  // change of its neighbour.
  expect(customer(world)).toMatchObject({ account_info: '小气泡清洁 剩 1 次|背部淋巴排毒 剩 4 次', instro: '皮肤偏敏感，避开含酒精的产品。' })

  await button(page, '修改备注').click()
  await field(page, '请填写备注').fill('')
  await button(page, '完成').click()
  // An empty remark is a value to be saved, not a missing entry. Nothing on the page is awaited
  // here, hence the poll.
  await expect.poll(() => customer(world).instro).toBe('')

  await text(page, '今年目标金额').click()
  // Saving without an amount is refused with a message, and the field stays open for the fill
  // below. The amount may have a fraction: 30000.5 is shown as it was typed.
  await text(page, '保存').click()
  await expect(text(page, '请填写今年目标金额').first()).toBeVisible()
  await field(page, '请填写今年目标金额').fill('30000.5')
  await text(page, '保存').click()
  await expect(text(page, '30000.5')).toBeVisible()
})

test('of grade and state only what was chosen is saved; what is unknown says so', async ({ page, world }) => {
  await page.route('**/user/detail*', async (route) => {
    const response = await route.fetch()
    const answer = await response.json()
    // Properties that are undefined drop out when the answer is written as JSON, so the page
    // receives a record without type and state, while `world` still holds both.
    Object.assign(answer.data, { consumerType: undefined, consumerState: undefined, stage: [{ title: '客户类型', content: '' }] })
    await route.fulfill({ response, json: answer })
  })
  await details(page)
  await text(page, '客户类型').click()
  // a touch that turns nothing
  await turn(page, 'B客', 0.2)
  // it is in sight: scrolling to another one would turn the wheel, too
  await option(page, '活跃').click()
  // A list given to `toHaveText` also fixes number and order: exactly two visible options are
  // selected. The slight turn left the first wheel at 未设置, and the tap moved the second to 活跃.
  await expect(page.getByRole('option', { selected: true }).locator('visible=true')).toHaveText(['未设置', '活跃'])
  await yes(page)
  await expect(text(page, '保存成功!')).toBeVisible()
  // The type is still the 2 that the page was never told. Had the unset wheel been sent along with
  // the state, that 2 would have been lost.
  expect(customer(world)).toMatchObject({ consumerType: 2, consumerState: 1 })
})

test('two people who have a record open lose nothing of each other; what both wrote is saved at the second tap', async ({ page, another, world }) => {
  // A known start, so that the two changes below can be told apart from what was there before.
  customer(world).account_info = '小气泡清洁 剩 3 次|背部淋巴排毒 剩 5 次'
  customer(world).beautician = []
  const other = await another('13800138001')
  const both = [page, other]
  // Both editors are opened before either is saved, so the second save starts from a copy that is
  // out of date by then.
  for (const phone of both) {
    await details(phone)
    await button(phone, '修改余项').click()
  }
  for (const [phone, items] of [[other, '小气泡清洁 剩 2 次\n背部淋巴排毒 剩 5 次'], [page, '小气泡清洁 剩 3 次\n背部淋巴排毒 剩 5 次\n手部护理 剩 1 次']] as const) {
    await field(phone, '请填写余项').fill(items)
    await text(phone, '保存').click()
    // The editor has to be closed before the next phone saves; this fixes who comes second and has
    // to be merged.
    await expect(text(phone, '保存')).toHaveCount(0)
  }
  // The second phone sent 剩 3 次 in the first line, but had not changed it, so the 剩 2 次 of the
  // first phone stays. The third line is new and is added.
  expect(customer(world).account_info).toBe('小气泡清洁 剩 2 次|背部淋巴排毒 剩 5 次|手部护理 剩 1 次')

  // The same with ticks: both dialogs open while nobody is chosen, and each phone ticks a
  // different technician.
  for (const phone of both) await text(phone, '技师').click()
  for (const [phone, name] of [[other, '苏禾'], [page, '陈小满']] as const) {
    await phone.getByRole('checkbox', { name }).click()
    await button(phone, '确定').click()
    await expect(text(phone, '选择技师')).toHaveCount(0)
  }
  // This phone ticked somebody else, so the name can have come only from the other phone's save.
  await expect(button(page, /^技师/)).toContainText('苏禾')
  expect(customer(world).beautician).toHaveLength(2)

  for (const phone of both) await button(phone, '修改姓名').click()
  await field(other, '编辑姓名').fill('赵一一')
  await text(other, '保存').click()
  await expect(text(other, '赵一一')).toBeVisible()
  await field(page, '编辑姓名').fill('赵诺')
  await text(page, '保存').click()
  await expect(page.getByText('刚被别人改过')).toBeVisible()
  // A name is one value and cannot be merged as lines or ticks can. The later writer is warned,
  // and until the second tap the name saved first stands.
  expect(customer(world).user_name).toBe('赵一一')
  await text(page, '保存').click()
  await expect(text(page, '赵诺')).toBeVisible()
  expect(customer(world).user_name).toBe('赵诺')

  for (const phone of both) await button(phone, '修改备注').click()
  await field(other, '请填写备注').fill('皮肤偏敏感')
  await button(other, '完成').click()
  await expect.poll(() => customer(world).instro).toBe('皮肤偏敏感')
  await field(page, '请填写备注').fill('对香精过敏')
  await button(page, '完成').click()
  await expect(page.getByText('刚被别人改过')).toBeVisible()
  // Leaving after the warning, without a second tap on 完成, must not drop the remark silently.
  await button(page, '返回').click()
  await expect(page.getByText('赵诺的备注还没有保存')).toBeVisible()
  // The question alone writes nothing; the colleague's remark is replaced after the answer below.
  expect(customer(world).instro).toBe('皮肤偏敏感')
  await yes(page)
  await expect.poll(() => customer(world).instro).toBe('对香精过敏')
})

test('who has left the store stays with the customer until taken away, and ticks count once they are saved', async ({ page, world }) => {
  const gone = world.people.find(({ nickname }) => nickname === '苏禾')!
  // The technician now belongs to store 12 but is still entered with the customer, so the dialog
  // has to offer somebody from outside the store's present staff.
  gone.mch_store_id = 12
  customer(world).beautician = [gone.id]
  const staff = '**/api/mch/mchStore/getMchEmployeeList'
  await details(page)
  // Without the list of staff the dialog stays closed and the failure is shown. The next tap asks
  // again, which is why the route has to go before it.
  await page.route(staff, route => route.abort())
  await text(page, '技师').click()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await expect(text(page, '选择技师')).toHaveCount(0)
  await page.unroute(staff)
  await text(page, '技师').click()
  await expect(page.getByRole('checkbox', { name: '苏禾' })).toHaveAttribute('aria-checked', 'true')
  await page.getByRole('checkbox', { name: '陈小满' }).click()
  await button(page, '确定').click()
  await expect(text(page, '选择技师')).toHaveCount(0)
  const added = world.people.find(({ nickname }) => nickname === '陈小满')!
  // The order of the ids does not matter, so both sides are sorted in the same way before they are
  // compared.
  expect(customer(world).beautician.sort()).toEqual([added.id, gone.id].sort())
})

test('a refused stage goes back; tags are chosen, also behind a search', async ({ page, world }) => {
  await details(page)
  const change = '**/api/mch/customer/changeCustomerStage'
  // The refusal stands in the body (`code: 500`), while the HTTP status is the default 200, so the
  // page has to look at the code to notice it.
  await page.route(change, route => route.fulfill({ json: { code: 500, message: '该阶段已停用', data: null } }))
  await text(page, '跟进阶段').last().click()
  await page.getByRole('option', { name: '方案铺垫' }).click()
  await expect(page.getByText('该阶段已停用')).toBeVisible()
  // The tapped stage must not stay selected after the refusal; the mark returns to the stage that
  // is still saved.
  await expect(page.getByRole('option', { name: '首次体验' })).toHaveAttribute('aria-selected', 'true')
  await page.unroute(change)
  await page.getByRole('tab', { name: '衰退期' }).click()
  await page.getByRole('option', { name: '沉睡唤醒' }).click()
  await expect(text(page, '沉睡唤醒').last()).toBeVisible()
  expect(customer(world).stage).toBe(14)

  await text(page, '客户标签').click()
  await page.getByRole('checkbox', { name: '油性' }).click()
  await page.getByRole('checkbox', { name: '体态' }).click()
  await page.getByRole('tab', { name: '未分组标签' }).click()
  await page.locator('input').locator('visible=true').fill('怕冷')
  await text(page, '添加').click()
  // A tag that is added by its name is ticked at once and needs no tap of its own.
  await expect(page.getByRole('checkbox', { name: '怕冷' })).toHaveAttribute('aria-checked', 'true')
  await button(page, '确定').click()
  await expect(page.getByText('添加标签成功！')).toBeVisible()
  // The names come in the order of `world.tags`, not of the taps. 油性 is missing from the result
  // because its tap took it away; 体态 and 怕冷 have joined 抗衰, which was there before.
  const names = world.tags.filter(({ tag_id }) => customer(world).tags.includes(tag_id)).map(({ tag_name }) => tag_name)
  expect(names).toEqual(['抗衰', '体态', '怕冷'])
})

test('a task leads to the form, which stays under the title while stage and tags arrive above it', async ({ page }) => {
  let arrive = () => {}
  // The function given to a promise runs at once, so `arrive` is already the real resolve when the
  // test calls it. Both routed requests wait for this one promise.
  const late = new Promise<void>(resolve => arrive = resolve)
  await page.route(/getCustomerTag|getCustomerStage/, async (route) => {
    await late
    await route.fallback()
  })
  await details(page, '&path=task')
  /** How far below the title the tabs of the form stand. */
  const gap = async () => {
    const title = await text(page, '客户详情').boundingBox()
    const tabs = await page.getByRole('tab', { name: '详细档案' }).boundingBox()
    // From the lower edge of the title to the upper edge of the tabs: with the title at 10 and 20
    // high and the tabs at 60, the gap is 30.
    return tabs!.y - title!.y - title!.height
  }
  await expect(text(page, '修改档案')).toBeInViewport()
  await expect.poll(gap).toBeLessThan(50)
  arrive()
  // Both late parts must be in the document before the second measurement. Taken earlier, it would
  // just repeat the first one, before anything could push the form down.
  await expect(text(page, '抗衰')).toBeAttached()
  await expect(text(page, '首次体验').last()).toBeAttached()
  await expect.poll(gap).toBeLessThan(50)
})

test('the form keeps what is typed while another tab is looked at; only a chosen place moves the customer', async ({ page, world }) => {
  // Remembered before the first save, which changes job and needs and must leave the place alone.
  const { points } = world.profiles.get(ID)!
  await details(page, '&path=task')
  await text(page, '修改档案').click()
  await field(page, '请填写').first().fill('园艺师')
  await text(page, '护理需求').click()
  await page.getByRole('checkbox', { name: '美白' }).click()
  await yes(page)
  // The form is left with unsaved entries and opened again; the save below proves that they were
  // kept.
  await page.getByRole('tab', { name: '关怀提醒' }).click()
  await expect(text(page, '新增提醒')).toBeVisible()
  await page.getByRole('tab', { name: '详细档案' }).click()
  await text(page, '保存档案').first().click()
  await expect(page.getByText('保存成功!')).toBeVisible()
  // The needs are one string with commas. 美白 was ticked last but stands in the middle, so the
  // order is not that of ticking.
  expect(world.profiles.get(ID)).toMatchObject({ job: '园艺师', needs: '补水,美白,抗衰', points })

  await text(page, '修改档案').click()
  await field(page, '请输入城市+小区名称').fill('杭州桂花城')
  await text(page, '查询小区').click()
  await option(page, '桂花城').click()
  await text(page, '保存档案').first().click()
  // The place is one string, longitude before latitude. It changes here because a result of the
  // search was chosen.
  await expect.poll(() => world.profiles.get(ID)?.points).toBe('120.262418,30.349976')

  await text(page, '修改档案').click()
  const pin = page.getByRole('button', { name: '放大' })
  // The touches below use positions on the screen, so the map has to be in sight before `y` is
  // measured.
  await pin.scrollIntoViewIfNeeded()
  const { y } = (await pin.boundingBox())!
  // two fingers do not move it
  const touch = await fingers(page)
  // Both fingers go 70 to the left and stay 60 apart.
  await touch('touchStart', [[220, y], [160, y]])
  await touch('touchMove', [[150, y], [90, y]])
  await touch('touchEnd', [])
  await swipe(page, [220, y], [120, y])
  await text(page, '保存档案').first().click()
  // One finger drags 100 to the left, so the longitude grows from 120.262418 to 120.27 and
  // something. `y` does not change, so the latitude keeps its 30.349; the last digits are left
  // open.
  await expect.poll(() => world.profiles.get(ID)?.points).toMatch(/^120\.27\d{4},30\.349\d{1,3}$/)
})

test('the log and the reminders follow what was written on their pages', async ({ page, world }) => {
  const [birthday] = world.specialDates.filter(({ user_id, type }) => user_id === ID && type === 1)
  // With `date_type` 1 the date is shown with (农) before it: 1987-06-15 becomes (农)1987-06-15.
  Object.assign(birthday, { remind_date: '1987-06-15', date_type: 1 })
  await details(page)
  await expect(text(page, '工作日志')).toBeVisible()
  await page.getByRole('tab', { name: '关怀提醒' }).click()
  await expect(page.getByText('(农)1987-06-15')).toBeVisible()
  await button(page, '修改生日').click()
  await text(page, '删除').click()
  await yes(page)
  // Wait until the reminders are back on the screen. Before that the date would be missing in any
  // case, and the next check would prove nothing.
  await expect(text(page, '新增提醒')).toBeVisible()
  await expect(page.getByText('(农)1987-06-15')).toHaveCount(0)
})
