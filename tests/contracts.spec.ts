/*
 * Checks that a person without a contract login sees a sample, is asked to log in on signing, and
 * finds an empty list after declining.
 */
import { expect, open, test } from './app'

test.use({ person: '13800138000' })

test('without a contract login a sample stands, and signing leads to the login', async ({ page }) => {
  await open(page, '/pagesC/contract/index')
  await expect(page.getByText('门店合作协议（示例）')).toBeVisible()
  await page.getByText('签署合同').click()
  await expect(page.getByText('请先登录/注册，方可进行下一步操作')).toBeVisible()
  await page.getByText('取消', { exact: true }).click()
  await page.getByText('待我处理').click()
  await expect(page.getByText('暂无数据')).toBeVisible()
})
