import { expect, open, test } from './app'

test.use({ person: '13800138000' })

test('a shop is entered from its goods, followed, and bought from', async ({ page, world }) => {
  await open(page, '/pages/goods/goodsDetailed?pro_id=4')
  await page.getByRole('button', { name: '进店逛逛' }).click()
  await expect(page.getByText('件商品在售')).toBeVisible()
  await page.getByRole('button', { name: '收藏店铺' }).click()
  await expect.poll(() => world.followed).toContainEqual({ user_id: world.people[0].id, mch_id: 1 })

  await page.getByRole('button', { name: '立即领取' }).first().click()
  await expect(page.getByRole('button', { name: '去使用' })).toBeVisible()

  await page.getByRole('tab', { name: '全部商品' }).click()
  await page.getByRole('button', { name: '加入购物车 晨露紧致抗皱眼霜' }).first().click()
  await page.getByRole('radio', { name: '15g' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('已加入购物车')).toBeVisible()
  expect(world.cart).toHaveLength(1)

  await page.getByRole('button', { name: '分享店铺' }).click()
  await page.getByRole('button', { name: '二维码' }).click()
  await page.getByRole('button', { name: '保存图片' }).click()
  await expect(page.getByText('图片已保存')).toBeVisible()
  await page.getByRole('button', { name: '关闭' }).click()
  await expect(page.getByRole('button', { name: '保存图片' })).toBeHidden()

  await page.getByRole('tab', { name: '商品分类' }).click()
  await page.getByRole('button', { name: '彩妆' }).click()
  await expect(page.getByText('晨露丝绒唇釉').first()).toBeVisible()
})

test('a shop that recommends nothing opens on all that it has', async ({ page, world }) => {
  for (const goods of world.goods) goods.tj = false
  await open(page, '/pagesA/store/store?shop_id=1')
  await expect(page.getByRole('tab', { name: '全部商品' })).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByRole('button', { name: /^加入购物车/ }).first()).toBeVisible()
  await page.getByRole('tab').first().click()
  await expect(page.getByText('晨露').first()).toBeHidden()
})
