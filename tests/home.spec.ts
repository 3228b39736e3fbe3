import { monthScore } from '../server/rules/rewards'
import { atRest, button, expect, loseAnswer, open, swipe, tab, test, text } from './app'

const HOME = '/pages/pagestore/tabbar/home'

test.describe('an employee', () => {
  test.use({ person: '13800138002' })

  test('finishes an appointment: amounts stay when a colleague has booked another service or they are refused, accepted ones earn points', async ({ page, world }) => {
    const person = world.people.find(({ mobile }) => mobile === '13800138002')!
    const before = monthScore(world, person)
    await open(page, HOME)
    await page.getByRole('checkbox', { name: /完成预约/ }).click()
    await page.getByRole('button', { name: '顾客付款' }).click()
    for (const key of ['5', '0', '0']) await page.getByRole('button', { name: key, exact: true }).click()
    const task = world.tasks.find(one => one.user_id === person.id && one.task_key === 'appointment_01' && !one.done)!
    const { services } = world.appointments.find(({ id }) => id === task.order)!.blocks[0]
    const { product_id, product_name } = world.services.find(one => one.mch_id === 1 && !services.some(({ product_id }) => product_id === one.product_id))!
    services.push({ product_id })
    await page.getByText('保存').click()
    await expect(page.getByText('刚被改过，请看过再操作')).toBeVisible()
    await page.getByText(`${product_name}:`).click()
    await button(page, '8').click()
    await page.route('**/finishAppointUserTask', route => route.fulfill({ json: { code: 500, message: '服务器繁忙', data: {} } }), { times: 1 })
    await page.getByText('保存').click()
    await expect(page.getByText('服务器繁忙')).toBeVisible()
    await expect(page.getByRole('button', { name: '顾客付款' })).toContainText('500')
    await page.getByText('保存').click()
    await expect(page.getByText(String(before + 15), { exact: true })).toBeVisible()
    await expect(page.getByRole('checkbox', { name: /完成预约/ })).toHaveCount(0)
    expect(world.appointments.find(({ id }) => id === task.order)?.amounts).toMatchObject({ amount: 500, nursing_costs: 8, product_arr: expect.arrayContaining([{ product_id, amount: 8 }]) })
    // the store's figures hold the points, too
    await expect(page.getByText(`元气值：${before + 15}`)).toHaveCount(1)
    // stars that have landed do not fly again
    await expect(page.locator('.sky')).toHaveCount(0)
  })

  test('an appointment is finished once though its answer was lost', { tag: '@full' }, async ({ page, world }) => {
    const person = world.people.find(({ mobile }) => mobile === '13800138002')!
    const before = monthScore(world, person)
    await open(page, HOME)
    await page.getByRole('checkbox', { name: /完成预约/ }).click()
    await page.getByRole('button', { name: '顾客付款' }).click()
    await button(page, '5').click()
    await loseAnswer(page, '**/finishAppointUserTask')
    await page.getByText('保存').click()
    await expect(page.getByText('网络连接失败')).toBeVisible()
    await page.getByText('保存').click()
    await expect(page.getByText(String(before + 15), { exact: true })).toBeVisible()
    await expect(page.getByRole('button', { name: '顾客付款' })).toBeHidden()
    expect(monthScore(world, person)).toBe(before + 15)
  })

  test('an answer from before the appointment was finished does not take its points back', async ({ page, world }) => {
    const before = monthScore(world, world.people.find(({ mobile }) => mobile === '13800138002')!)
    let arrive = () => {}
    const late = new Promise<void>(resolve => arrive = resolve)
    await page.route('**/home/getUserInfo', async (route) => {
      const response = await route.fetch()
      await late
      await route.fulfill({ response })
    })
    await open(page, HOME)
    await page.getByRole('checkbox', { name: /完成预约/ }).click()
    await page.getByRole('button', { name: '顾客付款' }).click()
    await button(page, '5').click()
    await page.getByText('保存').click()
    await expect(page.getByText(`元气值：${before + 15}`)).toHaveCount(1)
    arrive()
    await expect(page.getByText(String(before + 15), { exact: true })).toBeVisible()
  })

  test('hides a task that is not wanted, and finds the day again at every return', async ({ page, world }) => {
    await open(page, HOME)
    const row = page.getByText('填写今日工作汇报')
    const hide = page.locator('.swipe', { has: row }).getByText('不再提醒')
    await expect(row).toBeVisible()
    await expect(async () => {
      if (!await row.count()) return
      const box = (await row.boundingBox())!
      await swipe(page, [250, box.y + 10], [120, box.y + 12])
      await hide.click({ timeout: 1000 })
    }).toPass()
    await expect(row).toHaveCount(0)
    expect(world.tasks.some(({ hidden }) => hidden)).toBe(true)

    await page.getByRole('tab').nth(4).click()
    await expect(page.getByRole('tab', { selected: true }).first()).not.toHaveText(await page.getByRole('tab').nth(2).innerText())
    await tab(page, '经营').click()
    await tab(page, '首页').click()
    await expect(page.getByRole('tab').nth(2)).toHaveAttribute('aria-selected', 'true')
  })
})

test.describe('a boss', () => {
  test.use({ person: '13800138000' })

  test('gets back all that a lost connection kept from the home, and follows the stores as they change', async ({ page, world }) => {
    const lost = ['**/getUserInfo*', '**/myCustomerHomepage*', '**/getHomeTask']
    for (const url of lost) await page.route(url, route => route.abort())
    await open(page, HOME)
    await expect(page.getByText('任务没有加载出来')).toBeVisible()
    for (const url of lost) await page.unroute(url)
    await page.getByRole('button', { name: '重试' }).first().click()
    await expect(page.getByRole('button', { name: '西湖店' })).toBeVisible()
    await expect(page.getByText('元气值', { exact: true }).first()).toBeVisible()

    world.branches.find(({ name }) => name === '西湖店')!.name = '西溪店'
    await tab(page, '经营').click()
    await tab(page, '首页').click()
    await expect(page.getByRole('button', { name: '西溪店' })).toBeVisible()
  })

  test('is congratulated on nothing where there is no pass mark', async ({ page, world }) => {
    world.passMarks.set(1, 0)
    await open(page, HOME)
    await expect(page.locator('#monthStar')).toBeVisible()
    await expect(page.getByText('恭喜')).toHaveCount(0)
  })

  test('draws the home down to see how the stores stand', async ({ page }) => {
    await open(page, HOME)
    await expect(page.getByText('待办任务')).toBeVisible()
    await expect(async () => {
      await swipe(page, [180, 250], [180, 600])
      await page.locator('input').first().click({ timeout: 1000 })
    }).toPass()
    await page.locator('input').first().fill('滨江')
    const staff = page.getByText('员工数：')
    await expect(staff).toHaveText(['员工数：2人'])
    await page.route('**/getMchScoreChart', route => route.abort(), { times: 1 })
    await page.locator('input').first().fill('拱墅')
    await page.getByRole('button', { name: '重试' }).first().click()
    await expect(staff).toHaveText(['员工数：1人'])
    await page.getByText('返回首页').click()
    await expect(page.getByText('搜索美业人工作指南')).toBeInViewport()
  })
})

test.describe('a boss on a phone that an employee used', () => {
  test.use({ person: '13800138000' })

  test('sees the stores of a boss; a refused answer replaces no store on the device', async ({ page }) => {
    await page.addInitScript(() => {
      const keep = (key: string, data: object) => localStorage.setItem(key, JSON.stringify({ type: 'object', data }))
      keep('userinfo', { is_boss: 0 })
      keep('shopData', { mch_id: 1, mch_name: '栖禾' })
    })
    await page.route('**/api/store/getInfo', route => route.fulfill({ json: { code: 500, message: '系统繁忙', data: {} } }))
    const refused = page.waitForResponse('**/api/store/getInfo')
    const stores = page.waitForRequest('**/myCustomerHomepage?*')
    await open(page, HOME)
    expect((await stores).url()).toContain('is_boss=1')
    await refused
    await expect(page.getByRole('button', { name: '西湖店' })).toBeVisible()
    expect(await page.evaluate(() => [localStorage.getItem('shopData'), localStorage.getItem('categoryPath')])).toEqual([expect.stringContaining('栖禾'), null])
  })
})

test.describe('an employee', () => {
  test.use({ person: '13800138002' })

  for (const { what, labels } of [
    { what: 'whose interests do not load', labels: { code: 500, message: '没有标签', data: {} } },
    { what: 'who has nothing to choose from', labels: { code: 0, message: '', data: { list: [] } } },
  ]) {
    test(`${what} goes on to the home, and stays there`, async ({ page }) => {
      await page.route('**/media/isDiyLabel', route => route.fulfill({ json: { code: 0, message: '', data: false } }))
      await page.route('**/media/labelIndex', route => route.fulfill({ json: labels }))
      await open(page, HOME)
      await button(page, '继续').click()
      await expect(page.getByText('待办任务')).toBeVisible()
      await tab(page, '经营').click()
      const checked = page.waitForResponse('**/appUpdateInfo')
      await tab(page, '首页').click()
      await checked
      await atRest(page)
      await expect(page.getByText('待办任务')).toBeVisible()
      await expect(page.getByText('请选择素材库范围')).toHaveCount(0)
    })
  }

  test('works on where the server does not name the merchant again, and shops once the merchant has let them go', async ({ page, world }) => {
    await page.route('**/api/store/getInfo', route => route.fulfill({ json: { code: 0, message: '', data: { mch_id: 0, mch_name: '' } } }))
    await open(page, HOME)
    await expect(page.getByText('待办任务')).toBeVisible()
    await atRest(page)
    await expect(page).toHaveURL(/pagestore\/tabbar\/home/)
    Object.assign(world.people.find(({ mobile }) => mobile === '13800138002')!, { mch_id: 0, mch_store_id: 0 })
    await tab(page, '经营').click()
    await tab(page, '首页').click()
    await expect(page).toHaveURL(/tabBar\/home/)
  })
})

test.describe('a boss without a store', () => {
  test.use({ person: '13800138008' })

  test('sees in the book that there is none', async ({ page }) => {
    await open(page, '/pages/pagestore/calendars/index')
    await expect(page.getByRole('button', { name: '添加线下门店' })).toBeVisible()
    await button(page, '返回').click()
    await expect(text(page, '还没有门店，请先添加门店')).toBeVisible()
  })

  test('is told so, and finds the tasks once there is one', async ({ page, world }) => {
    await open(page, HOME)
    await expect(page.getByText('还没有门店，请先添加门店！')).toBeVisible()
    await expect(page.getByRole('button', { name: '添加线下门店' })).toBeVisible()
    world.branches.push({ ...world.branches[0], id: 41, mch_id: 4, name: '初见一店' })
    await button(page, '返回').click()
    await expect(page.getByRole('button', { name: '初见一店' })).toBeVisible()
  })
})
