import { expect, open, test } from './app'

test.use({ person: '13800138000' })

test('a store\'s profit follows what is typed', async ({ page }) => {
  await open(page, '/pages/pagestore/storeadmin/estimateIndex')
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('radio', { name: '5张' }).click()
  for (const [name, value] of [['营业面积', '100'], ['每床每日接待', '4'], ['客单价', '300.5'], ['每月营业', '26'], ['房租与水电', '20000']]) await page.locator('.line', { hasText: name }).locator('input').fill(value)
  await expect(page.getByText('156260', { exact: true })).toBeVisible()
  await expect(page.getByText('总成本')).toHaveCount(0)
  await page.getByRole('radio', { name: '30%' }).click()
  await page.getByRole('radio', { name: '12%' }).click()
  await expect(page.getByText('85629.2', { exact: true })).toBeVisible()
  await expect(page.getByText('预计利润')).toHaveCount(0)
  await page.getByRole('button', { name: '立即计算' }).click()
  await expect(page.getByText('70630.8', { exact: true })).toBeVisible()
})
