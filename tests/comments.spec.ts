/*
 * Takes a buyer through reviewing goods from an order, first with stars, a picture and no name,
 * then with a later addition, and reads the result on the goods' own page. The same order line
 * carries all three steps.
 */
import { expect, open, test } from './app'
import { give, photo } from './files'

test.use({ person: '13800138000' })

test('a buyer reviews goods with a picture, and adds to it later', async ({ page, world }) => {
  const line = world.orders.find(({ status }) => status === 3)!.lines[0]
  const before = world.goodsComments.length
  await open(page, `/pages/evaluate/evaluating?order_details_id=${line.id}&num=all`)
  await page.getByRole('button', { name: '发表评价' }).click()
  await expect(page.getByText('请写下您的评价')).toBeVisible()

  await page.getByRole('radio', { name: '2' }).click()
  await page.locator('textarea').fill('有点干，搭配精华刚好')
  await give(page, photo, () => page.getByRole('button', { name: '上传图片' }).click())
  await expect(page.getByText('添加图片(1/9)')).toBeVisible()
  await page.getByRole('checkbox', { name: '匿名评价' }).click()
  await page.getByRole('button', { name: '发表评价' }).click()
  await expect(page.getByText('评价成功').last()).toBeVisible()
  // Compares only what was added since `before`, and the one-element array allows exactly one new
  // review.
  expect(world.goodsComments.slice(before)).toMatchObject([{ goods_id: line.goods_id, stars: 2, anonymous: 1, images: [expect.stringContaining('/uploads/')] }])

  await open(page, `/pages/evaluate/evaluating?order_details_id=${line.id}&num=all&add=true`)
  await page.locator('textarea').fill('两周后更喜欢了')
  await page.getByRole('button', { name: '发表评价' }).click()
  await expect(page.getByText('评价成功').last()).toBeVisible()

  await open(page, `/pages/evaluate/evaluate?pid=${line.goods_id}`)
  await page.getByRole('tab', { name: '有图(1)' }).click()
  // The addition has no picture of its own, yet shows under the tab for pictures beside a single
  // anonymous name: it belongs to the first review.
  await expect(page.getByText('匿名用户')).toHaveCount(1)
  await expect(page.getByText('两周后更喜欢了')).toBeVisible()
})
