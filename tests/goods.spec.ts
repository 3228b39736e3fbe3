import { expect, open, test } from './app'

test.describe('a shopper', () => {
  test.use({ person: '13800138000' })

  test('goes from the mall home to goods, picks size and colour, and hands the purchase over', async ({ page, world }) => {
    const [goods] = world.goods.filter(({ name }) => name === '晨露丝绒唇釉')
    await open(page, '/pages/tabBar/home')
    await expect(page.getByText('限时秒杀')).toBeVisible()
    await page.getByText(goods.name).first().click()
    await page.getByRole('button', { name: '立即购买' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await expect(page.getByText('请选择商品规格')).toBeVisible()
    await page.getByRole('radio', { name: '正红' }).click()
    await page.getByRole('radio', { name: '礼盒' }).click()
    await page.getByRole('button', { name: '+' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    const cid = goods.skus.find(({ path }) => path.join() === '正红,礼盒')!.id
    await expect(page).toHaveURL(/orderDetailsr/)
    const product = new URLSearchParams(page.url().split('?')[1]).get('product')!
    expect(JSON.parse(decodeURIComponent(product))).toEqual([{ pid: goods.id }, { cid }, { num: 2 }, {}])
  })

  test('keeps goods in the cart and as favourites, and receives a coupon once', async ({ page, world }) => {
    await open(page, '/pages/goods/goodsDetailed?pro_id=4')
    await page.getByRole('button', { name: '加入购物车' }).click()
    await page.getByRole('radio', { name: '15g' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await expect(page.getByText('已加入购物车')).toBeVisible()
    await page.getByRole('button', { name: '收藏' }).click()
    await expect(page.getByRole('button', { name: '已收藏' })).toBeVisible()
    await page.getByText('领券').click()
    await page.getByRole('button', { name: '领取' }).first().click()
    await expect(page.getByText('领取成功')).toBeVisible()
    await expect.poll(() => [world.cart.length, world.favourites.length, world.received.length]).toEqual([1, 1, 1])
  })

  test('sees at once when goods sold out meanwhile', async ({ page, world }) => {
    await open(page, '/pages/goods/goodsDetailed?pro_id=4')
    await page.getByRole('button', { name: '立即购买' }).click()
    await page.getByRole('radio', { name: '15g' }).click()
    for (const sku of world.goods.find(({ id }) => id === 4)!.skus) sku.stock = 0
    await page.getByRole('button', { name: '确定' }).click()
    await expect(page.getByText(/库存不足/)).toBeVisible()
    await expect(page.getByText('商品已售罄~')).toBeVisible()
    await expect(page).toHaveURL(/goodsDetailed/)
  })
})

test('goods that do not load say why; a visitor who buys is led to the login', async ({ page }) => {
  await open(page, '/pages/goods/goodsDetailed?pro_id=99999')
  await expect(page.getByText('商品不存在或已删除')).toBeVisible()
  await open(page, '/pages/index/share?pages=goodsDetailed&productId=2&isfx=true&fatherId=105')
  await page.getByRole('button', { name: '立即购买' }).click()
  await expect(page.getByText('请先登录')).toBeVisible()
  await expect(page).toHaveURL(/login\?landing_code=1/)
})

test('the configured layout draws its blocks, and a hundred goods more are only a scroll away', async ({ page }) => {
  await open(page, '/pages/tabBar/home?mch_id=2')
  await expect(page.getByText('好友拼团')).toBeVisible()
  await open(page, '/pages/tabBar/home?mch_id=1')
  await page.reload()
  await expect(async () => {
    await page.mouse.wheel(0, 20000)
    await expect(page.getByText('找相似').nth(99)).toBeAttached({ timeout: 300 })
  }).toPass()
})
