import type { Page } from '@playwright/test'
import { dayText } from '../src/rules/dates'
import { atRest, button, expect, open, swipe, test, text, yes } from './app'

test.use({ person: '13800138000' })

const now = new Date()
/** A day of this month that no other month shows, and that is not selected when the calendar opens. */
const day = dayText(new Date(now.getFullYear(), now.getMonth(), now.getDate() === 15 ? 16 : 15))
const [FIRST, SECOND] = [{ id: 103, name: '陈小满' }, { id: 104, name: '苏禾' }]

const cell = (page: Page) => page.getByRole('button', { name: day }).locator('visible=true')

async function openShifts(page: Page) {
  await open(page, '/pages/pagestore/calendars/index')
  await page.getByRole('tab', { name: '班次' }).click()
}

async function choose(page: Page, before: string, { name }: { name: string }) {
  await page.getByRole('button', { name: before }).locator('visible=true').click()
  await page.getByRole('option', { name }).click()
}

test('shifts are painted for one technician after another, and stand where they were put', async ({ page, world }) => {
  world.shifts = [{ mch_id: 1, user_id: SECOND.id, date: day, title: '早班' }]
  const stored = () => world.shifts.map(({ user_id, date, title }) => [user_id, date, title])
  await openShifts(page)
  await atRest(page)
  await page.getByRole('button', { name: '班次设置' }).click()
  await expect(page.getByText('请先选择技师！')).toBeVisible()
  await choose(page, '技师', FIRST)
  await page.getByRole('button', { name: '班次设置' }).click()
  await page.getByRole('radio', { name: '晚班' }).click()
  await cell(page).click()
  await choose(page, FIRST.name, SECOND)
  await expect(page.getByText('是否要保存设置的排班？')).toBeVisible()
  await yes(page)
  await expect(cell(page)).toContainText('早班')
  expect(stored()).toEqual([[SECOND.id, day, '早班'], [FIRST.id, day, '晚班']])

  // the day is still selected: a tap takes off the only shift of the month
  await page.getByRole('radio', { name: '早班' }).click()
  await cell(page).click()
  await page.getByRole('button', { name: '保存设置' }).click()
  await expect(page.getByRole('button', { name: '班次设置' })).toBeVisible()
  expect(stored()).toEqual([[FIRST.id, day, '晚班']])

  await page.reload()
  await openShifts(page)
  await choose(page, '技师', FIRST)
  await expect(cell(page)).toContainText('晚班')
  await cell(page).click()
  await expect(page.getByText(`${day.slice(5, 7)}月${day.slice(8)}日`)).toBeVisible()
})

test('two people paint one month: each of their days stays, and a day that both painted is held back once', async ({ page, another, world }) => {
  world.shifts = []
  const later = dayText(new Date(now.getFullYear(), now.getMonth(), now.getDate() === 18 ? 19 : 18))
  const other = await another('13800138001')
  for (const phone of [page, other]) {
    await openShifts(phone)
    await choose(phone, '技师', FIRST)
    await button(phone, '班次设置').click()
  }
  for (const [phone, shift, days] of [[other, '早班', [day]], [page, '晚班', [day, later]]] as const) {
    await phone.getByRole('radio', { name: shift }).click()
    for (const one of days) await button(phone, one).click()
    await button(phone, '保存设置').click()
    await expect(phone.getByText(phone === page ? '刚被别人改过' : '保存成功')).toBeVisible()
  }
  expect(world.shifts).toMatchObject([{ date: day, title: '早班' }])
  await button(page, '保存设置').click()
  await expect(button(page, '班次设置')).toBeVisible()
  expect(world.shifts.map(({ date, title }) => [date, title]).sort()).toEqual([[day, '晚班'], [later, '晚班']])
})

test('what was painted stays when it is not saved; shifts that did not load are not saved over', async ({ page, world }) => {
  const before = structuredClone(world.shifts)
  await openShifts(page)
  await choose(page, '技师', FIRST)
  await page.getByRole('button', { name: '班次设置' }).click()
  await page.getByRole('radio', { name: '全天' }).click()
  await cell(page).click()
  await page.route('**/setMyMonthClass', route => route.abort(), { times: 1 })
  await page.getByRole('button', { name: '关闭' }).click()
  await yes(page)
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await expect(cell(page)).toContainText('全天')
  expect(world.shifts).toEqual(before)

  await page.route('**/myMonthClassTime', route => route.abort(), { times: 1 })
  await choose(page, FIRST.name, SECOND)
  await text(page, '取消').click()
  await expect(page.getByRole('button', { name: '保存设置' })).toHaveCount(0)
  await page.getByRole('button', { name: '重试' }).click()
  await expect(page.getByRole('button', { name: '班次设置' })).toBeVisible()
  expect(world.shifts).toEqual(before)

  // whose shifts are set stays as it was chosen, though that day of the book does not come
  await page.route('**/getDayReservation', route => route.abort())
  const asked = page.waitForRequest('**/getDayReservation')
  await choose(page, SECOND.name, FIRST)
  await asked
  await atRest(page)
  await expect(button(page, FIRST.name)).toBeVisible()
})

test('a month that did not load is tried again, and leads to its days', async ({ page, world }) => {
  const next = new Date(now.getFullYear(), now.getMonth() + 1, 9)
  world.appointments[0] = { ...world.appointments[0], day: dayText(next), name: '唯一的预约', store_id: 11 }
  await open(page, '/pages/pagestore/calendars/index')
  await page.getByRole('tab', { name: '月视图' }).click()
  await expect(page.getByRole('button', { name: day })).toBeVisible()
  await atRest(page)
  await page.route('**/getMonthReservation', route => route.abort(), { times: 1 })
  await swipe(page, [300, 300], [100, 300])
  await page.getByRole('button', { name: '重试' }).click()
  await expect(page.getByText('唯一的预约')).toBeVisible()
  await page.getByRole('button', { name: dayText(next) }).click()
  await expect(page.getByText(`${dayText(next).slice(5, 7)}月09日`)).toBeVisible()
  await expect(page.getByText('唯一的预约')).toBeVisible()
})
