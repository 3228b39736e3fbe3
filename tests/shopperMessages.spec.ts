import { expect, open, test, yes } from './app'

test.use({ person: '13800138000' })

test('a shopper reads the news, and deletes what is old', { tag: '@full' }, async ({ page, world }) => {
  await open(page, '/pages/tabBar/home')
  await page.getByRole('button', { name: '消息' }).click()
  await expect(page.getByText('共14条消息，有2条未读')).toBeVisible()
  await page.getByText('您购买的商品已经发出').first().click()
  await expect(page.getByText('发货通知')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  await expect(page.getByText('有1条未读')).toBeVisible()
  await page.getByRole('button', { name: '全部已读' }).click()
  await expect(page.getByText('有0条未读')).toBeVisible()

  await page.getByRole('button', { name: '编辑' }).click()
  await page.getByRole('checkbox').first().click()
  await page.getByRole('button', { name: '删除' }).click()
  await yes(page)
  await expect(page.getByText('共13条消息')).toBeVisible()
  expect(world.shopperMessages).toHaveLength(13)

  await page.getByRole('button', { name: '编辑' }).click()
  await page.getByRole('checkbox', { name: '全选' }).click()
  await expect(page.getByRole('checkbox', { name: '全选' })).toBeChecked()
  await page.getByRole('button', { name: '删除' }).click()
  await yes(page)
  await expect(page.getByText('暂时没有消息')).toBeVisible()
  expect(world.shopperMessages).toHaveLength(0)
})
