import type { Page } from '@playwright/test'
import { expect, field, open, test } from './app'

test.use({ person: '13800138000' })

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).locator('visible=true')

test('money leaves once for a bank card that was added on the way, though the answer is lost', async ({ page, world }) => {
  world.cards = []
  const before = world.withdrawals.length
  await open(page, '/pages/pagestore/myCha/myCha')
  await page.getByText('提现', { exact: true }).click()
  await page.getByText('请添加银行卡').click()
  for (const [name, text] of [['持卡人姓名', '林知夏'], ['银行卡号', '6225 8801 2345 6789'], ['开户银行', '招商银行'], ['开户支行', '文三路支行']]) await field(page, `请输入${name}`).fill(text)
  await button(page, '确认添加').click()
  await expect(page.getByText('招商银行（尾号6789）')).toBeVisible()

  await field(page, '可提现').fill('99')
  await button(page, '获取验证码').click()
  await field(page, '请输入短信验证码').fill('123456')
  await button(page, '确认提现').click()
  await expect(page.getByText('不能低于最低提现金额')).toBeVisible()
  await page.locator('.money input').fill('300.509')
  await page.route('**/index.php*', async (route) => {
    await route.fetch()
    await route.abort()
  }, { times: 1 })
  await button(page, '确认提现').dblclick()
  await expect(page.getByText('提现申请已提交')).toBeVisible()
  await expect(page.getByText('￥300.50')).toBeVisible()
  expect(world.withdrawals.slice(before)).toMatchObject([{ money: 300.5, s_charge: 1.8, bank_number: '6225880123456789', status: 0 }])
  expect(world.fundsEntries.filter(({ price }) => price === -300.5)).toHaveLength(1)

  await button(page, '返回钱包').click()
  await page.getByText('账户明细').click()
  await page.getByText('提现到招商银行').first().click()
  await expect(page.getByText('-￥300.50')).toBeVisible()
})

test('records of money and points, and a refused withdrawal is deleted', async ({ page, world }) => {
  await open(page, '/pages/pagestore/myCha/records')
  await expect(page.getByText('商城订单').first()).toBeVisible()
  await page.getByRole('tab', { name: '积分记录' }).click()
  await expect(page.getByText('-80')).toBeVisible()
  await open(page, '/pages/pagestore/myCha/myFinance')
  await page.getByRole('tab', { name: '未通过' }).click()
  await page.getByText('提现到招商银行').click()
  await expect(page.getByText('开户姓名与银行卡不一致')).toBeVisible()
  await button(page, '删除').click()
  await page.getByText('确定', { exact: true }).click()
  await expect(page.getByText('暂无记录')).toBeVisible()
  expect(world.withdrawals.map(({ status }) => status)).toEqual([1])
})
