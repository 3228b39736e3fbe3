/*
 * Searches the shop by a popular word, by a suggestion and from the history, going back to the
 * search page in between. The order matters, as the history checked near the end is made by the
 * searches before it.
 */
import { expect, open, test } from './app'

test('goods are found by word, suggestion and history', async ({ page }) => {
  await open(page, '/pages/tabBar/home')
  await page.getByText('搜索你想要的商品').click()
  const field = page.locator('input')
  // Exact, because a part of the name would also match buttons such as 历史搜索.
  const search = page.getByRole('button', { name: '搜索', exact: true })

  await field.fill('   ')
  await search.click()
  await expect(page.getByText('请输入关键词')).toBeVisible()

  await expect(page.getByText('热门搜索已隐藏')).toBeVisible()
  await page.getByRole('switch', { name: '热门搜索' }).click()
  await page.getByRole('button', { name: '面膜', exact: true }).click()
  await expect(page.getByText('晨露舒缓修护面膜').first()).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()

  await field.fill('唇')
  await page.getByRole('button', { name: '晨露丝绒唇釉' }).click()
  await expect(page.getByText('已售').first()).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()

  await page.getByRole('button', { name: '历史搜索' }).click()
  await page.getByRole('button', { name: '面膜', exact: true }).first().click()
  await expect(page).toHaveURL(/searchResult/)
  await page.getByRole('button', { name: '返回' }).click()
  // 面膜 was searched twice but stands once, in front because it was used last. The blank search
  // left nothing behind.
  expect(await page.evaluate(() => JSON.parse(localStorage.getItem('history')!).data)).toEqual(['面膜', '晨露丝绒唇釉'])
  await page.getByRole('button', { name: '已清空' }).click()
  await expect(page.getByText('历史搜索')).toHaveCount(0)

  await field.fill('没有这样的商品')
  await search.click()
  await expect(page.getByText('没有找到相关商品')).toBeVisible()
})
