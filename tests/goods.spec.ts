/*
 * Follows shoppers and visitors from the mall home to goods, choice of variant, cart, coupons and
 * the handover to the order page. The tests change stock, prices or end times in `world` while a
 * page is open, to see whether it notices when it next asks or when its countdown runs out. What a
 * purchase hands over is read back from the address. The browser's clock can be faked, but the
 * test process and its dates keep real time.
 */
import type { Page } from '@playwright/test'
import { expect, open, scrollTo, seen, test } from './app'

/** What the address of the confirmation hands over. */
const bought = (page: Page) => JSON.parse(decodeURIComponent(new URLSearchParams(page.url().split('?')[1]).get('product')!))

test.describe('a shopper', () => {
  test.use({ person: '13800138000' })

  test('goes from the mall home to goods, picks size and colour, and hands the purchase over', async ({ page, world }) => {
    const [goods] = world.goods.filter(({ name }) => name === '晨露丝绒唇釉')
    await open(page, '/pages/tabBar/home')
    await expect(page.getByText('找相似').first()).toBeVisible()
    await page.getByText(goods.name).last().click()
    await page.getByRole('button', { name: '立即购买' }).click()
    // Confirming with nothing chosen must ask for a variant and keep the choice open, as the next
    // taps depend on it.
    await page.getByRole('button', { name: '确定' }).click()
    await expect(page.getByText('请选择商品规格')).toBeVisible()
    await page.getByRole('radio', { name: '正红' }).click()
    await page.getByRole('radio', { name: '礼盒' }).click()
    await page.getByRole('button', { name: '+' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    // A variant's `path` holds one value for each choice in a fixed order, here colour before
    // size, so the joined text is "正红,礼盒" whatever is tapped first.
    const cid = goods.skus.find(({ path }) => path.join() === '正红,礼盒')!.id
    await expect(page).toHaveURL(/orderDetailsr/)
    // The purchase is a list of objects with one key each, so position matters: goods, variant,
    // number. One tap on + has raised the number from 1 to 2.
    expect(bought(page)).toEqual([{ pid: goods.id }, { cid }, { num: 2 }, {}])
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
    // The data is polled because favourites and coupons are saved by requests that may still be
    // under way when the page has already changed.
    await expect.poll(() => [world.cart.length, world.favourites.length, world.received.length]).toEqual([1, 1, 1])
  })

  test('buys at once what was chosen before, and chooses anew when that sold out meanwhile', async ({ page, world }) => {
    await open(page, '/pages/goods/goodsDetailed?pro_id=4&isDistribution=false')
    await page.getByRole('button', { name: '规格' }).click()
    await page.getByRole('radio', { name: '15g' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await expect(page.getByText('15g × 1')).toBeVisible()
    // These are the live variants inside `world`, so setting the stock to zero takes effect for
    // the next request while the page still remembers 15g as chosen.
    const [small, large] = world.goods.find(({ id }) => id === 4)!.skus
    small.stock = 0
    await page.getByRole('button', { name: '立即购买' }).click()
    await expect(page.getByText(/库存不足/)).toBeVisible()
    await expect(page.getByText('选择商品规格')).toBeVisible()
    // The second attempt must not insist on the remembered variant: the choice opens again with
    // 15g disabled, and only 30g leads on.
    await page.getByRole('button', { name: '立即购买' }).click()
    await expect(page.getByRole('radio', { name: '15g' })).toHaveAttribute('aria-disabled', 'true')
    await page.getByRole('radio', { name: '30g' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await expect(page).toHaveURL(/orderDetailsr.*isDistribution=false/)
    expect(bought(page)[1]).toEqual({ cid: large.id })
    // the shop has changed it meanwhile
    for (const one of [small, large]) one.price = 7777
    await page.goBack()
    await expect(seen(page, '￥7777.00').first()).toBeVisible()
  })

  test('sees a bargain end while looking at it', async ({ page, world }) => {
    world.bargains[0].ends = new Date(Date.now() + 300_000)
    // Has to come before the page opens, so that its countdown runs on the fake clock from the
    // start.
    await page.clock.install()
    await open(page, '/pages/goods/goodsDetailed?pro_id=5&bargain_id=1&attr_id=500&status=1&isbegin=1&leftTime=300')
    await expect(page.getByText('￥19.00')).toBeVisible()
    // Only the browser's clock jumps five minutes. The end in the data is 300 seconds ahead in
    // real time, so it is moved to now, and page and data agree that the bargain is over.
    world.bargains[0].ends = new Date()
    await page.clock.fastForward('05:00')
    await expect(page.getByText('活动已结束')).toBeVisible()
  })
})

test('goods that do not load say why and can be asked again; a visitor who buys is led to the login', async ({ page }) => {
  await open(page, '/pages/goods/goodsDetailed?pro_id=99999')
  await expect(page.getByText('商品不存在或已删除')).toBeVisible()
  // Every request for data fails from here until the route is removed, which lets the retry button
  // succeed without loading the page anew.
  await page.route(/index\.php/, route => route.abort())
  await open(page, '/pages/index/share?pages=goodsDetailed&productId=2&isfx=true&fatherId=105')
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await page.unroute(/index\.php/)
  await page.getByRole('button', { name: '重试' }).click()
  await page.getByRole('button', { name: '立即购买' }).click()
  await expect(page.getByText('请先登录')).toBeVisible()
  await expect(page).toHaveURL(/login\?landing_code=1/)
})

test('the configured layout draws its blocks; a sale that ends leaves it', async ({ page, world }) => {
  // Picks a slot that is running at this moment, as only such a sale has a price that can vanish
  // when it ends.
  const slot = world.flashSlots.find(({ begins, ends }) => begins.getTime() < Date.now() && ends.getTime() > Date.now())!
  // A price of 39 in the data is awaited as ￥39.00; this form only fits whole amounts.
  const price = `￥${world.flashSales.find(({ slot_id }) => slot_id === slot.id)!.price}.00`
  slot.ends = new Date(Date.now() + 300_000)
  await page.clock.install()
  await open(page, '/pages/tabBar/home?mch_id=2')
  await expect(page.getByText('好友拼团')).toBeVisible()
  await expect(page.getByText(price)).toBeVisible()
  slot.ends = new Date()
  await page.clock.fastForward('05:00')
  await expect(page.getByText(price)).toBeHidden()
})

test('a hundred goods more are only a scroll away, and another tab begins with its first', async ({ page, world }) => {
  // Index 99 is the hundredth of the goods with status 2. Its number of sales serves as the mark
  // by which it is recognised on the page.
  const hundredth = world.goods.filter(({ status }) => status === 2)[99]
  await open(page, '/pages/tabBar/home')
  await scrollTo(page, page.getByText(`已售 ${hundredth.volume}件`))
  await page.getByRole('tab', { name: '彩妆' }).click()
  const [first] = world.goods.filter(({ cid }) => cid === 31)
  // After the long scroll the first goods of the new tab must be within the window, so the tab may
  // not keep the old scroll position.
  await expect(page.getByText(`已售 ${first.volume}件`).last()).toBeInViewport()
})
