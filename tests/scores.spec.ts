import { expect, open, test } from './app'

test.use({ person: '13800138000' })

test('a boss looks into the scores of the staff, and gives points', async ({ page, world }) => {
  const member = world.people.find(({ nickname }) => nickname === '苏禾')!
  const before = member.month_score
  await open(page, '/pages/pagestore/tabbar/home')
  await page.getByText('元气值', { exact: true }).first().click()
  await expect(page.getByText('客户服务')).toBeVisible()
  await page.getByRole('button', { name: '林知夏' }).click()
  await page.getByRole('option', { name: '苏禾' }).click()
  await expect(page.getByText(String(before), { exact: true })).toBeVisible()

  await page.getByRole('button', { name: '编辑元气值' }).click()
  await page.getByRole('radio', { name: '模版' }).click()
  await page.getByRole('option', { name: '迟到' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(member.month_score).toBe(before - 5)

  await page.getByRole('button', { name: '关闭' }).click()
  await page.getByRole('button', { name: /迟到/ }).click()
  await expect(page.getByText('-5')).toBeVisible()
})
