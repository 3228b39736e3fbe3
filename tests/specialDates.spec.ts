import type { Page } from '@playwright/test'
import { dayText } from '../src/rules/dates'
import type { World } from '../server/world'
import { expect, open, option, test, text, yes } from './app'

test.use({ person: '13800138000' })

const MEMORIAL = '/pages/pagestore/clientele/memorial'
const row = (page: Page, name: string) => page.getByRole('button', { name })
/** Saved, and back on the home: no page had been open before. */
async function saveAll(page: Page) {
  await page.getByText('提交', { exact: true }).click()
  await expect(page.getByText('保存成功!')).toBeVisible()
  await expect(text(page, '待办任务')).toBeVisible()
}
const latest = (world: World) => world.specialDates[world.specialDates.length - 1]
const edit = (page: Page, record: object) => open(page, `${MEMORIAL}?item=${encodeURIComponent(JSON.stringify(record))}`)

test('a birthday in a leap month opens again as it was entered, whatever was turned and cancelled', async ({ page, world }) => {
  await open(page, `${MEMORIAL}?detail_id=5009`)
  await page.getByRole('radio', { name: '生日' }).click()
  await page.getByText('提交', { exact: true }).click()
  await expect(page.getByText('请先选择日期!')).toBeVisible()
  await row(page, '日期').click()
  await page.getByRole('tab', { name: '农历' }).click()
  for (const name of ['一九八七', '闰六月', '十五']) await option(page, name).click()
  await expect(page.getByText('农历 一九八七年闰六月十五')).toBeVisible()
  // wheels that have only just been turned are not confirmed
  await expect(async () => {
    await yes(page)
    await expect(row(page, '日期')).toContainText('闰六月', { timeout: 500 })
  }).toPass()
  await saveAll(page)
  const saved = latest(world)
  expect(saved).toMatchObject({ user_id: 5009, type: 1, remind_date: '1987-06-15', date_type: 1, defaultValue: [37, 6, 14] })

  await edit(page, saved)
  await expect(page.getByText('(农)1987-闰06-15')).toBeVisible()
  await row(page, '日期').click()
  await page.getByRole('tab', { name: '公历' }).click()
  await option(page, '1990').click()
  await text(page, '取消').click()
  await row(page, '日期').click()
  await expect(page.getByText('农历 一九八七年闰六月十五')).toBeVisible()
})

test('a weekly visit on Sundays becomes a treatment on marked days, and is deleted', async ({ page, world }) => {
  await open(page, `${MEMORIAL}?detail_id=5009`)
  await page.getByRole('radio', { name: '到店固定周期' }).click()
  await row(page, '提醒周期').click()
  await option(page, '周日').click()
  await row(page, '到店时间').click()
  await option(page, '9:00').click()
  await saveAll(page)
  const saved = latest(world)
  expect(saved).toMatchObject({ type: 9, week: 0, arrive_time: '9:00' })

  await edit(page, saved)
  await page.getByRole('radio', { name: '疗程周期' }).click()
  const now = new Date()
  // days that no other month shows
  const day = (number: number) => dayText(new Date(now.getFullYear(), now.getMonth() + 1, number))
  await row(page, '向后').click()
  for (const number of [20, 15, 20, 16]) await row(page, day(number)).click()
  await saveAll(page)
  expect(latest(world)).toMatchObject({ id: saved.id, type: 10, week: null, remind_dates: [day(15), day(16)] })

  await edit(page, latest(world))
  await page.getByText('删除', { exact: true }).click()
  await yes(page)
  await expect.poll(() => world.specialDates.some(({ id }) => id === saved.id)).toBe(false)
})

test('a refused reminder keeps what was entered; nobody writes to customers of other stores', async ({ page, world }) => {
  const elsewhere = world.specialDates.find(({ user_id, type }) => type === 7 && user_id === 5001)!
  await edit(page, { ...elsewhere, remark: '“A&B” = 百分之 50%' })
  world.people[0].is_boss = 0
  world.people[0].mch_store_id = 13
  // an open task would lead to her all the same
  world.tasks = []
  await page.getByText('提交', { exact: true }).click()
  await expect(page.getByText('客户不存在')).toBeVisible()
  await expect(page.locator('textarea')).toHaveValue('“A&B” = 百分之 50%')
  expect(elsewhere.remark).not.toContain('A&B')
})
