import type { Page } from '@playwright/test'
import { addMonths, dayText, parseTime } from '../src/rules/dates'
import { button, expect, loseAnswer, lookElsewhere, open, seen, test, text, yes } from './app'

const MONTHLY = '/pages/pagestore/monthly/index'
const YEAR = '/pages/pagestore/clientele/yearPlanPage?name=X&id='
const monthOf = (from: number) => dayText(addMonths(new Date(), from)).slice(0, 7)
const month = monthOf(0)

const box = (page: Page) => page.locator('.layer--open').last()

/** Fills the small form that lies over the page. */
async function enter(page: Page, value: number) {
  await box(page).locator('input').fill(String(value))
  await button(page, '保存').last().click()
}

async function chooseService(page: Page, name: string) {
  await page.getByRole('checkbox', { name }).locator('visible=true').click()
  await button(page, '确认').click()
}

test.describe('a member of staff', () => {
  test.use({ person: '13800138002' })

  test('sets a target and plans a customer; the store and her own record show it', async ({ page, world }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    const planned = () => world.planRows.filter(row => row.user_id === me.id && row.month === month)
    const customer = world.customers.find(({ id, beautician }) => beautician.includes(me.id) && !planned().some(row => row.customer === id))!

    await open(page, '/pages/pagestore/tabbar/home')
    await text(page, '每月计划').click()
    const own = page.locator('.member', { hasText: me.nickname })
    await own.getByRole('button', { name: '目标业绩' }).click()
    await enter(page, 36000)
    await expect(own).toContainText('36000')
    expect(world.targets.find(target => target.user_id === me.id && target.month === month)?.amount).toBe(36000)

    await own.getByRole('progressbar').first().click()
    await button(page, '新增').click()
    await page.locator('.customer', { hasText: customer.user_name }).locator('visible=true').click()
    await button(page, '提交').click()
    await expect(page.getByText(`${customer.user_name}目标金额为空!`)).toBeVisible()
    const card = page.locator('.card', { hasText: customer.user_name }).locator('visible=true')
    await expect(card.getByText('选择项目')).toBeInViewport()
    await card.getByText('选择项目').click()
    await button(page, '确认').click()
    await expect(page.getByText('请选择品相')).toBeVisible()
    await chooseService(page, '胶原提拉')
    await card.getByText('填写金额').click()
    await enter(page, 12345)
    await expect(card).toContainText('业绩金额:1.23W')
    await button(page, '提交').click()
    await expect(text(page, '每月计划').first()).toBeVisible()
    expect(planned().at(-1)).toMatchObject({ customer: customer.id, type: 1, amount: 12345 })
    expect(planned().some(({ type, content }) => type === 3 && content)).toBe(true)

    await button(page, '目标顾客月度计划').click()
    await expect(page.locator('.customer', { hasText: customer.user_name })).toContainText('12345')
    await page.getByRole('link', { name: customer.user_name }).locator('visible=true').click()
    await text(page, '顾客年度规划表').click()
    await expect(page.locator('.month', { hasText: '目标业绩:12345' }).locator('visible=true')).toContainText('胶原提拉')
  })

  test('hands a plan in again whose answer was lost; nothing doubles, and what was planned meanwhile stays', async ({ page, world }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    const planned = () => world.planRows.filter(row => row.user_id === me.id && row.month === month && row.type === 1)
    await open(page, MONTHLY)
    const meter = page.locator('.member', { hasText: me.nickname }).getByRole('progressbar').first()
    await expect(meter).toBeVisible()
    const [first] = planned()
    world.planRows.push({ ...first, id: 9001, amount: 4321 })
    await meter.click()
    await expect(text(page, '4321')).toBeVisible()
    await button(page, / 添加项目$/).first().dblclick()
    const row = page.locator('.card').first().locator('.cells').last()
    await row.getByText('选择项目').click()
    await chooseService(page, '胶原提拉')
    await row.getByText('填写金额').click()
    await enter(page, 777)
    await loseAnswer(page, '**/setPerformanceTargetPlan')
    await button(page, '提交').click()
    await expect(page.getByText('网络连接失败')).toBeVisible()
    const handed = planned().length
    await page.getByRole('link').locator('visible=true').first().click()
    await expect(text(page, '顾客年度规划表')).toBeVisible()
    await button(page, '返回').click()
    await button(page, '提交').click()
    await expect(text(page, '每月计划').first()).toBeVisible()
    expect(planned()).toHaveLength(handed)
    expect(planned().filter(({ amount }) => [4321, 777].includes(Number(amount)))).toHaveLength(2)
  })

  test('goes on with the row and the customer who were meant, though the month is read anew meanwhile', async ({ page, world }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    const planned = () => world.planRows.filter(row => row.user_id === me.id && row.month === month && row.type === 1)
    const cards = page.locator('.card.plan').locator('visible=true')
    /** Somebody changes a row elsewhere, and the page learns of it once this is called. */
    async function news(amount: number) {
      planned()[0].amount = amount
      let arrive = () => {}
      const held = new Promise<void>(resolve => arrive = resolve)
      await page.route('**/getPerformanceTarget', async (route) => {
        await held
        await route.continue()
      }, { times: 1 })
      return async () => {
        arrive()
        await expect(button(page, String(amount))).toBeVisible()
      }
    }

    const short = { ...planned()[0], id: 9001, amount: 56 }
    world.planRows.push(short)
    await open(page, MONTHLY)
    const meter = page.locator('.member', { hasText: me.nickname }).getByRole('progressbar').first()
    await expect(meter).toBeVisible()
    let arrive = await news(4321)
    await meter.click()
    await button(page, / 添加项目$/).first().click()
    const row = cards.first().locator('.cells').last()
    await row.getByText('填写金额').click()
    await arrive()
    await enter(page, 777)
    await expect(row).toContainText('777')

    // that row has gone by then
    await cards.first().getByRole('link').click()
    await expect(text(page, '顾客年度规划表')).toBeVisible()
    arrive = await news(4320)
    world.planRows.splice(world.planRows.indexOf(short), 1)
    await button(page, '返回').click()
    await button(page, '56').click()
    await arrive()
    await expect(seen(page, '此项刚被删除')).toBeVisible()
    await expect(page.locator('.layer--open')).toHaveCount(0)

    const names = await cards.getByRole('link').allInnerTexts()
    expect(names.length).toBeGreaterThan(1)
    await cards.first().getByRole('link').click()
    await expect(text(page, '顾客年度规划表')).toBeVisible()
    arrive = await news(4322)
    await button(page, '返回').click()
    await button(page, /^删除客户 /).first().click()
    await arrive()
    await yes(page)
    await expect(cards.getByRole('link')).toHaveText(names.slice(1))
  })

  test('reads which customer has gone, and the others are saved; on the 1st the next month is there', async ({ page, world }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    const planned = () => world.planRows.filter(row => row.user_id === me.id && row.month === month)
    const [{ customer }] = planned()
    const { user_name } = world.customers.find(({ id }) => id === customer)!
    await page.clock.install()
    await open(page, MONTHLY)
    await page.locator('.member', { hasText: me.nickname }).getByRole('progressbar').first().click()
    await expect(seen(page, user_name)).toBeVisible()
    world.customers = world.customers.filter(({ id }) => id !== customer)
    world.planRows = world.planRows.filter(row => row.customer !== customer)
    world.planNotes = world.planNotes.filter(notes => notes.customer !== customer)
    const others = planned().length
    await button(page, '提交').click()
    await expect(seen(page, `${user_name}已被删除`)).toBeVisible()
    expect(planned()).toHaveLength(others)

    await expect(button(page, '选择月份')).toHaveText(month)
    await page.clock.fastForward(parseTime(`${monthOf(1)}-02`).getTime() - Date.now())
    await expect(button(page, '选择月份')).toHaveText(monthOf(1))
  })

  test('plans in a customer\'s year; a new and a deleted row leave what was typed in the others', async ({ page, world }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    const row = world.planRows.find(one => one.user_id === me.id && one.month === month && one.type === 1)!
    const gone = { ...row, id: 9001 }
    world.planRows.push(gone, { ...row, id: 9002, user_id: 101, amount: 77 })
    const own = () => world.planRows.filter(one => one.user_id === me.id && one.customer === row.customer && one.month === month)

    await open(page, YEAR + row.customer)
    await page.locator('.card.month').nth(Number(month.slice(5)) - 1).getByRole('button', { name: /^目标业绩/ }).click()
    await expect(box(page).locator('input')).toHaveCount(2)
    await box(page).locator('input').first().fill('555')
    await button(page, '删除').last().click()
    await yes(page)
    await expect(box(page).locator('input')).toHaveCount(1)
    // the year is read anew while a service is being chosen
    const service = world.services.find(({ mch_id, product_id, product_name }) => mch_id === 1 && product_id !== row.product_id && product_name !== '头皮养护')!
    await box(page).locator('.cells', { has: page.locator('input') }).getByRole('button').nth(1).click()
    world.planRows.find(({ id }) => id === 9002)!.amount = 78
    await lookElsewhere(page)
    await expect(page.locator('.layer--open').first()).toContainText('78')
    await chooseService(page, service.product_name)
    await text(page, '+新增').click()
    await text(page, '业绩目标').click()
    await page.getByRole('option', { name: '消耗目标' }).click()
    await text(page, '请选择项目').click()
    await chooseService(page, '头皮养护')
    await enter(page, 3)
    await expect(text(page, '项目规划')).toHaveCount(0)
    await button(page, '保存').click()
    await expect(page.getByText('更新成功!')).toBeVisible()
    expect(own()).toMatchObject([{ id: row.id, amount: 555, product_id: service.product_id }, { type: 2, amount: 0, arrived_num: 3 }])
    expect(world.planRows.find(({ id }) => id === 9002)?.amount).toBe(78)
  })

  test('changes neither a month that is over nor what others plan, whatever sends it', async ({ request, server, world }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    const token = [...world.logins].find(([, id]) => id === me.id)![0]
    const before = structuredClone([world.planRows, world.targets])
    const { id: foreign, customer: customer_id } = world.planRows.find(row => row.user_id !== me.id && row.month === month && world.customers.some(one => one.id === row.customer && one.store_id === me.mch_store_id))!
    const over = world.planRows.find(row => row.user_id === me.id && row.month === monthOf(-1))!
    const target = (id: number, of: string) => id * 1_000_000 + Number(of.replace('-', ''))
    const plan_info = { type: 1, product_id: over.product_id, amount: 5, arrived_num: 0 }
    for (const [call, data, message] of [
      ['employee/setPerformanceTargetAmount', { target_id: target(104, month), amount: 1 }, '仅限本人修改!'],
      ['employee/setPerformanceTargetAmount', { target_id: target(me.id, monthOf(-1)), amount: 1 }, '已过期，不可修改!'],
      ['employee/setPerformanceTargetPlan', { target_id: target(104, month), plan_data: [] }, '仅限本人修改!'],
      ['customer/delCustomerPerformancePlan', { id: foreign }, '仅限本人修改!'],
      ['customer/delCustomerPerformancePlan', { id: over.id }, '已过期，不可修改!'],
      ['customer/addCustomerPerformancePlan', { customer_id, date: monthOf(-1), plan_info }, '已过期，不可修改!'],
      ['customer/editCustomerPerformancePlan', { customer_id, date: month, target_arr: [{ id: foreign, ...plan_info }] }, '仅限本人修改!'],
    ] as const) {
      const answer = await request.post(`${server.origin}/api/mch/${call}`, { headers: { 'access-id': token }, data })
      expect(await answer.json(), call).toMatchObject({ message })
    }
    expect([world.planRows, world.targets]).toEqual(before)
  })
})

test.describe('the boss', () => {
  test.use({ person: '13800138000' })

  test('reads what a store plans though the list of stores does not come', async ({ page, world }) => {
    const [{ id, name }] = world.branches
    await page.route('**/myCustomerHomepage*', route => route.abort())
    await open(page, `/pages/pagestore/monthly/overview?mch_store_id=${id}&time=${month}`)
    await expect(seen(page, '归属员工').first()).toBeVisible()
    await page.unroute('**/myCustomerHomepage*')
    await text(page, '重试').click()
    await expect(button(page, '选择门店')).toHaveText(name)
  })

  test('looks at one member, another store and a whole year; the own income ratio is worked out', async ({ page, world }) => {
    await open(page, MONTHLY)
    await expect(page.locator('.member')).toHaveCount(5)
    await button(page, /苏禾 收入/).click()
    await expect(page.getByText('仅限本人修改!')).toBeVisible()
    await button(page, /林知夏 收入/).click()
    await box(page).locator('input').nth(0).fill('40000')
    await button(page, '开始计算').click()
    await expect(page.getByText('请填写月度平均收入哦!')).toBeVisible()
    await box(page).locator('input').nth(1).fill('5000')
    await button(page, '开始计算').click()
    await expect(button(page, /林知夏 收入/)).toContainText('12.5%')

    await button(page, '选择门店').click()
    await page.getByRole('radio', { name: '苏禾' }).click()
    await button(page, '确定').click()
    await expect(page.locator('.member')).toHaveCount(1)
    await page.locator('.member').getByRole('progressbar').first().click()
    await page.locator('.plan').first().click()
    await expect(page.getByText('仅限本人修改!')).toBeVisible()
    await page.goBack()
    await button(page, '选择年度').click()
    await yes(page)
    await expect(text(page, '全部月份')).toBeVisible()
    await expect(page.locator('.member .target')).toHaveCount(12)

    const [, second] = world.branches
    await button(page, '目标顾客月度计划').click()
    await button(page, '选择门店').click()
    await page.getByRole('radio', { name: second.name }).locator('visible=true').click()
    await button(page, '确定').click()
    const names = world.customers.filter(({ store_id }) => store_id === second.id).map(({ user_name }) => user_name)
    await expect(page.locator('.customer').locator('visible=true').first()).toContainText(new RegExp(names.join('|')))
  })
})
