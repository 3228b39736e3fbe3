import type { Page } from '@playwright/test'
import { dayText } from '../src/rules/dates'
import { monthScore } from '../server/rules/rewards'
import { atRest, expect, open, test, yes } from './app'

test.use({ person: '13800138000' })

const HOME = '/pages/pagestore/tabbar/home'
const BUSY = { json: { code: 500, message: '服务器繁忙', data: {} } }

const circles = (page: Page) => page.getByRole('checkbox', { name: /完成预约/ })

async function press(page: Page, field: string, digits: string) {
  await page.getByRole('button', { name: field }).click()
  for (const digit of digits) await page.getByRole('button', { name: digit, exact: true }).click()
}

test('a refused finish changes nothing, and the next customer begins with an empty sheet', async ({ page, world }) => {
  const [first, second] = world.tasks.filter(({ user_id, task_key, done }) => user_id === world.people[0].id && task_key === 'appointment_01' && !done)
  const before = monthScore(world, world.people[0])
  await open(page, HOME)
  await page.route('**/finishAppointUserTask', route => route.fulfill(BUSY), { times: 1 })
  await circles(page).first().click()
  await press(page, '顾客付款', '980')
  await page.getByText('保存', { exact: true }).click()
  await expect(page.getByText('服务器繁忙')).toBeVisible()
  await page.getByText('关闭').click()
  await yes(page)
  await expect(circles(page)).toHaveCount(2)

  for (const [circle, paid] of [[1, '300'], [0, '1200']] as const) {
    await circles(page).nth(circle).click()
    await expect(page.getByRole('button', { name: '顾客付款' })).toContainText('请输入...')
    await press(page, '顾客付款', paid)
    await page.getByText('保存', { exact: true }).click()
  }
  await expect(page.getByText(String(before + 30), { exact: true })).toBeVisible()
  await expect(circles(page)).toHaveCount(0)
  expect([first, second].map(({ done, order }) => [done, world.appointments.find(({ id }) => id === order)?.amounts?.amount])).toEqual([[true, 1200], [true, 300]])
})

test('an answer that comes late leaves alone what is typed for the next customer', async ({ page }) => {
  let answer = () => {}
  const held = new Promise<void>(resolve => answer = resolve)
  await open(page, HOME)
  await page.route('**/finishAppointUserTask', async (route) => {
    await held
    await route.continue()
  }, { times: 1 })
  await circles(page).first().click()
  await press(page, '顾客付款', '980')
  await page.getByText('保存', { exact: true }).click()
  await page.getByText('关闭').click()
  await yes(page)
  await circles(page).nth(1).click()
  await press(page, '顾客付款', '300')
  answer()
  await expect(circles(page)).toHaveCount(1)
  await expect(page.getByRole('button', { name: '顾客付款' })).toContainText('300')
})

test('a service that was not chosen yet is created on the way, and its amount counts', async ({ page, world }) => {
  await open(page, HOME)
  await circles(page).nth(1).click()
  await page.getByText('请选择项目').click()
  await page.getByText('新建服务').click()
  await page.locator('input').last().fill('足部护理')
  await page.getByText('确认', { exact: true }).last().click()
  await page.getByRole('checkbox', { name: '光子嫩肤' }).click()
  await page.getByRole('checkbox', { name: '足部护理' }).click()
  await page.getByText('确认', { exact: true }).click()
  await page.getByText('足部护理:').click()
  await page.getByRole('button', { name: '8', exact: true }).click()
  // a service above it goes: digits still go to the chosen one
  await page.getByRole('button', { name: '删除 光子嫩肤' }).click()
  await expect(page.getByRole('button', { name: '项目数' })).toContainText('1')
  await page.getByRole('button', { name: '0', exact: true }).click()
  await expect(page.getByRole('button', { name: '护理消耗' })).toContainText('80')
  await page.getByText('保存', { exact: true }).click()

  const { product_id } = world.services.find(({ product_name }) => product_name === '足部护理')!
  await expect.poll(() => world.appointments.find(({ day, amounts }) => amounts && day === dayText(new Date()))?.amounts)
    .toMatchObject({ product_num: 1, nursing_costs: 80, product_arr: [{ product_id, amount: 80 }] })
})

test('tasks that did not load are not mixed up with those of another day; groups open one by one', async ({ page }) => {
  await open(page, HOME)
  await page.getByRole('button', { name: '展开 唤醒沉睡客户' }).first().click()
  await expect(page.getByText('两周未到店')).toHaveCount(1)
  await expect(page.getByText('送上节日祝福')).toHaveCount(0)

  await atRest(page)
  await page.route('**/getHomeTask', route => route.abort(), { times: 1 })
  await page.getByRole('tab').nth(0).click()
  await expect(page.getByText('任务没有加载出来')).toBeVisible()
  await expect(page.getByText('唤醒沉睡客户')).toHaveCount(0)
  await page.getByText('重试').click()
  await expect(page.getByText('暂无数据')).toBeVisible()
  await page.getByRole('button', { name: '未完成' }).click()
  await page.getByText('已完成').click()
  await expect(circles(page)).toHaveCount(0)
  await expect(page.getByText('填写今日工作汇报').first()).toBeVisible()
})

test.describe('at a desk', { tag: '@browser' }, () => {
  test.use({ hasTouch: false, isMobile: false })

  test('the mouse draws a task aside; a refusal leaves it there', async ({ page, world }) => {
    await open(page, HOME)
    await expect(page.getByText('工作日志')).toBeVisible()
    const hide = page.getByRole('button', { name: '不再提醒' })
    const task = page.getByText(/预约前准备/).first()
    const title = await task.innerText()
    await expect(async () => {
      const { y } = (await task.boundingBox())!
      await page.mouse.move(250, y + 10)
      await page.mouse.down()
      await page.mouse.move(120, y + 30, { steps: 5 })
      await page.mouse.up()
      await expect(hide).toHaveCount(1, { timeout: 500 })
    }).toPass()
    await page.route('**/hideUserTask', route => route.fulfill(BUSY), { times: 1 })
    await hide.click()
    await expect(page.getByText('服务器繁忙')).toBeVisible()
    await hide.click()
    await expect(page.getByText(title)).toHaveCount(0)
    expect(world.tasks.filter(({ hidden }) => hidden).map(one => one.title)).toEqual([title])
    expect(page.url()).toContain(HOME)
  })
})
