import type { Page } from '@playwright/test'
import type { World } from '../server/world'
import { monthScore } from '../server/rules/rewards'
import { dayText } from '../src/rules/dates'
import { button, expect, lookElsewhere, open, seen, test, text } from './app'
import { film, give } from './files'

test.use({ person: '13800138002' })

const EMPLOYEE = 103
const GUIDE = '/pages/pagestore/tabbar/taskGuide'
const BUSY = { json: { code: 500, message: '服务器繁忙', data: {} } }

/** A task of today, opened on the home. */
async function openTask(page: Page, world: World, key: string) {
  const task = world.tasks.find(({ user_id, date, task_key, done }) => user_id === EMPLOYEE && date === dayText(new Date()) && task_key === key && !done)!
  await open(page, '/pages/pagestore/tabbar/home')
  await seen(page, task.title).first().click()
  await expect(seen(page, '跟进阶段')).toBeVisible()
  return task
}

test('the record that a task asks for finishes it and earns its points once', async ({ page, world }) => {
  const before = monthScore(world, { id: EMPLOYEE, mch_id: 1 })
  const task = await openTask(page, world, 'appointment_04')
  await expect(seen(page, '预约信息')).toBeVisible()
  const [booked] = world.appointments.find(({ id }) => id === task.order)!.blocks[0].services
  const service = world.services.find(({ product_id }) => product_id === booked.product_id)!
  await expect(seen(page, `${service.product_name}服务标准`)).toBeVisible()
  await page.getByRole('radio', { name: 'A客' }).click()
  await expect(page.getByRole('radio', { name: 'A客' })).toHaveAttribute('aria-checked', 'true')

  await page.locator('textarea').first().fill('已确认到店时间，皮肤近期敏感')
  await page.route('**/saveCommunication', route => route.fulfill(BUSY), { times: 1 })
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('服务器繁忙')).toBeVisible()
  await button(page, '返回').click()
  await expect(page.getByText('内容还没有保存，确定离开吗？')).toBeVisible()
  await text(page, '取消').click()
  await expect(page.locator('textarea').first()).toHaveValue('已确认到店时间，皮肤近期敏感')
  await page.getByRole('button', { name: '提交' }).click()
  await expect(seen(page, '工作日志')).toBeVisible()
  await expect(seen(page, task.title)).toHaveCount(0)
  expect(world.records[0]).toMatchObject({ type: 1, customer: task.customer, content: '已确认到店时间，皮肤近期敏感' })
  expect([task.done, monthScore(world, { id: EMPLOYEE, mch_id: 1 }) - before]).toEqual([true, task.score])
  expect(world.customers.find(({ id }) => id === task.customer)?.consumerType).toBe(1)
})

test('a service that is booked while others are chosen for the record stays in it', async ({ page, world }) => {
  const task = await openTask(page, world, 'appointment_04')
  const { services } = world.appointments.find(({ id }) => id === task.order)!.blocks[0]
  const [chosen, booked] = world.services.filter(({ mch_id, product_id }) => mch_id === 1 && !services.some(one => one.product_id === product_id))
  const tag = (name: string) => page.locator('.section').first().getByRole('checkbox', { name, exact: true })
  await button(page, '新增标签').first().click()
  await page.getByRole('checkbox', { name: chosen.product_name }).locator('visible=true').click()
  services.push({ ...services[0], product_id: booked.product_id })
  await lookElsewhere(page)
  await expect(tag(booked.product_name)).toHaveCount(1)
  await button(page, '确认').click()
  await expect(tag(chosen.product_name)).toBeVisible()
  await expect(tag(booked.product_name)).toBeVisible()
})

test('amounts are corrected and a guide is chosen beside a half-written record; a refused review switch goes back', async ({ page, world }) => {
  const task = await openTask(page, world, 'appointment_low_comment')
  const appointment = world.appointments.find(({ id }) => id === task.order)!
  await page.locator('textarea').first().fill('已致电道歉')

  const shown = page.getByRole('radio', { name: '展示差评' })
  await page.route('**/changeAppointmentCommentStatus', route => route.fulfill(BUSY), { times: 1 })
  await page.getByRole('radio', { name: '隐藏差评' }).click()
  await expect(page.getByText('服务器繁忙')).toBeVisible()
  await expect(shown).toHaveAttribute('aria-checked', 'true')
  await page.getByRole('radio', { name: '隐藏差评' }).click()
  await expect.poll(() => appointment.review?.shown).toBe(false)

  const receipt = page.getByRole('button', { name: '收款明细' })
  await receipt.click()
  await page.getByRole('button', { name: '手工费' }).click()
  for (let digits = String(appointment.amounts!.labor_costs).length; digits; digits--) await page.getByRole('button', { name: '删除', exact: true }).click()
  for (const digit of '66') await page.getByRole('button', { name: digit, exact: true }).click()
  await page.route('**/changeAppointAmount', route => route.abort(), { times: 1 })
  await page.getByText('保存', { exact: true }).click()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await page.getByText('保存', { exact: true }).click()
  await expect(receipt).toContainText('手工费:66')
  expect(appointment.amounts).toMatchObject({ labor_costs: 66, user_id: EMPLOYEE })

  await page.getByRole('button', { name: '更多' }).click()
  await page.getByRole('button', { name: '到店后回访' }).click()
  await expect(seen(page, '到店后回访标准')).toBeVisible()
  await expect(page.getByRole('button', { name: '语音练习' })).toBeVisible()
  await expect(page.locator('textarea').first()).toHaveValue('已致电道歉')
})

test('a record that is refused while another page lies over it is not lost on the way back', async ({ page, world }) => {
  await openTask(page, world, 'appointment_04')
  await page.locator('textarea').first().fill('已确认到店时间')
  const back = button(page, '返回')
  let refuse = () => {}
  await page.route('**/saveCommunication', async (route) => {
    await new Promise<void>(done => refuse = done)
    await route.fulfill(BUSY)
  }, { times: 1 })
  await page.getByRole('button', { name: '提交' }).click()
  await page.getByRole('button', { name: '更多' }).click()
  await expect(page.getByRole('button', { name: '到店后回访' })).toBeVisible()
  const refused = page.waitForResponse('**/saveCommunication')
  refuse()
  await refused
  await back.click()
  await expect(seen(page, '跟进阶段')).toBeVisible()
  await back.click()
  await expect(page.getByText('内容还没有保存，确定离开吗？')).toBeVisible()
})

test('a practice by voice and one by film outlive a refusal, and cost no half-written record', async ({ page, world, context, onPhone }) => {
  if (!onPhone) await context.grantPermissions(['microphone'])
  const [{ id }] = world.guideTemplates
  const task = world.tasks.find(({ user_id, customer, done }) => user_id === EMPLOYEE && customer && !done)!
  await open(page, `${GUIDE}?data=${encodeURIComponent(JSON.stringify({ id: task.id, t_id: task.id, my_task: true, log_types: '2', template_id: id }))}`)
  await page.locator('textarea').first().fill('先练一遍再打电话')
  await page.getByRole('button', { name: '语音练习' }).click()
  await expect(page.getByText(/^0:0[1-9]$/)).toBeVisible()
  await page.getByRole('button', { name: '完成录音' }).click()
  await page.route('**/addTempPractice', route => route.fulfill(BUSY), { times: 1 })
  await page.getByRole('button', { name: '提交' }).last().click()
  await expect(page.getByText('服务器繁忙')).toBeVisible()
  await expect(page.getByRole('button', { name: '播放' })).toBeVisible()
  await page.getByRole('button', { name: '提交' }).last().click()
  await expect.poll(() => world.practices[0]).toMatchObject({ type: '语音', join_id: id, user_id: EMPLOYEE, files: [expect.stringContaining('/uploads/')] })
  expect(world.practices[0].duration).toBeGreaterThan(1)
  await page.getByText('元气值+5').click()
  await expect(page.getByText('元气值+5')).toBeHidden()

  await page.getByRole('button', { name: '上传视频' }).click()
  await give(page, film, () => page.getByRole('button', { name: '添加' }).click())
  await expect(page.getByRole('button', { name: '删除视频' })).toBeVisible()
  await page.getByRole('button', { name: '提交' }).last().click()
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(world.practices[0]).toMatchObject({ type: '视频', join_id: id, files: [expect.stringMatching(/\/uploads\/.*\.mp4$/)] })
  await expect(page.locator('textarea').first()).toHaveValue('先练一遍再打电话')

  await open(page, '/pages/pagestore/tabbar/home')
  await page.getByRole('tab', { name: '训练记录' }).click()
  await expect(page.locator('.entry').locator('visible=true').first()).toContainText('陈小满')
})

test('without a microphone the page says so', { tag: '@browser' }, async ({ page, world }) => {
  await page.addInitScript(() => void (navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error('no microphone'))))
  await open(page, `${GUIDE}?data=${encodeURIComponent(JSON.stringify({ template_id: world.guideTemplates[0].id }))}`)
  await page.getByRole('button', { name: '语音练习' }).click()
  await expect(page.getByText('没有可用的麦克风')).toBeVisible()
})
