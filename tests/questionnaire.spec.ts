import type { Page } from '@playwright/test'
import { button, expect, test } from './app'

/** Taps on until the question is there: a tap while a card moves does not count. */
async function nextTo(page: Page, title: string) {
  await expect(async () => {
    if (!await page.getByText(title, { exact: true }).isVisible()) await button(page, '下一题').last().click({ timeout: 1000 })
    await expect(page.getByText(title, { exact: true })).toBeVisible({ timeout: 300 })
  }).toPass({ intervals: [100] })
}

test('a customer fills in a form from its link, without a login', async ({ page, world }) => {
  const [form] = world.forms
  form.questions = [0, 4, 5, 6, 8, 11].map(at => form.questions[at])
  await page.goto('/#/pages/formPage/index?userId=101&actionId=11&toId=first-visit&crm=dvn_mch_store&db=tsx')
  await page.getByText('开始', { exact: true }).click()
  await page.locator('input').first().fill('林深')
  await nextTo(page, '请填写肤质')
  // somebody thinks again at once
  await page.getByText('干性').dispatchEvent('click')
  await page.getByText('敏感性').dispatchEvent('click')
  await expect(page.getByText('请填写肌肤困扰')).toBeVisible()
  await page.getByRole('checkbox', { name: '干燥缺水' }).click()
  await nextTo(page, '请填写想体验的项目')
  await page.getByText('光子嫩肤').click()
  await expect(page.getByText('请填写最想改善的两点')).toBeVisible()
  await expect(page.getByRole('checkbox', { name: '干燥缺水', checked: false })).toBeVisible()
  await page.getByRole('checkbox', { name: '细纹松弛' }).click()
  await page.getByRole('checkbox', { name: '色斑暗沉' }).click()
  await nextTo(page, '请填写从哪里知道我们')

  await page.getByText('老顾客').click()
  await page.route('**/storeH5FormSave', route => route.fulfill({ json: { code: 500, message: '', data: null } }), { times: 1 })
  await button(page, '提交').last().click()
  await expect(page.getByText('出错了，请联系管理员')).toBeVisible()
  await page.getByText('朋友介绍').click()
  await button(page, '提交').last().click()
  await expect(page.getByText('感谢你的填写!')).toBeVisible()
  expect(world.filledForms).toMatchObject([{ user_id: 101, store_id: 11, answers: {
    field_1: '林深',
    field_5: '敏感性',
    field_6: ['干燥缺水'],
    field_7: 302,
    field_9: ['细纹松弛', '色斑暗沉'],
    field_12: '朋友介绍',
  } }])
})

test('a link that cannot be read says what to do; where the server was only busy it opens with the next try', async ({ page }) => {
  await page.route('**/getFormOfField', route => route.fulfill({ json: { code: 500, message: '服务器繁忙', data: null } }), { times: 1 })
  await page.goto('/#/pages/formPage/index?userId=101&actionId=11&toId=first-visit&crm=dvn_mch_store')
  await page.getByText('开始', { exact: true }).click()
  await expect(page.getByText('服务器繁忙')).toBeVisible()
  await button(page, '重试').click()
  await expect(page.locator('input').first()).toBeVisible()

  await page.route('**/getFormOfField', route => route.fulfill({ json: { code: 500, message: '系统错误', data: null } }), { times: 1 })
  await page.reload()
  await expect(page.locator('input').first()).toBeVisible()

  await page.goto('/#/pages/formPage/index?userId=101&actionId=11&toId=gone&crm=dvn_mch_store')
  await page.reload()
  await page.getByText('开始', { exact: true }).click()
  await expect(page.getByText('这份问卷打不开，请向门店重新要一个链接')).toBeVisible()
})
