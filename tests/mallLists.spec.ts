import { expect, open, test } from './app'

test('a shopper says where they are, and the home remembers it', async ({ page }) => {
  await open(page, '/pages/tabBar/home')
  await page.getByRole('button', { name: '西湖区' }).click()
  await expect(page.getByText('当前地区：杭州市 西湖区')).toBeVisible()
  await page.getByRole('button', { name: 'Z', exact: true }).click()
  await expect(page.getByRole('button', { name: '镇江市' })).toBeInViewport()
  await page.locator('input').fill('宁波')
  await page.getByRole('button', { name: '搜索', exact: true }).click()
  await page.getByRole('button', { name: '宁波市' }).click()
  await page.getByRole('button', { name: '鄞州区' }).click()
  await expect(page.getByRole('button', { name: '鄞州区' })).toBeVisible()
  await expect(page.getByText('新品上市')).toBeVisible()
})

test('new goods go from their list into the cart; preferred shops lead in', async ({ page, world }) => {
  const goods = world.goods.find(({ xp, status, groups }) => xp && status === 2 && groups.length === 1)!
  await open(page, '/pagesB/home/proList?type=1')
  await page.getByRole('button', { name: `加入购物车 ${goods.name}` }).first().click()
  await expect(page.getByText('请先登录')).toBeVisible()
  await expect(page).toHaveURL(/login/)

  await open(page, '/pagesB/home/mchList')
  await page.getByRole('button', { name: '进店' }).first().click()
  await expect(page.getByText('件商品在售')).toBeVisible()
})

test('similar goods are one tap away from a card', async ({ page, world }) => {
  await open(page, '/pages/tabBar/home')
  await page.getByText('找相似').first().click()
  const alike = world.goods.find(({ id, cat_name }) => id > 1 && cat_name === world.goods[0].cat_name)!
  await page.getByText(alike.name).first().click()
  await expect(page.getByRole('button', { name: '立即购买' })).toBeVisible()
})
