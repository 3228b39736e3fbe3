/*
 * Plays the bargain pages in a browser and compares what they show with `world`, the server's
 * data, which the tests read and change directly. A test sets its terms in `world` first, then
 * opens the pages, and a second phone comes from `another`, with a number or as a visitor who has
 * yet to log in. Whatever is changed in `world` later shows on a page only once that page has
 * reason to ask or count again.
 */
import { balanceOf } from '../server/rules/wallet'
import { button, expect, open, passLogin, seen, test, typePassword } from './app'

test.use({ person: '13800138000' })

test('a shopper starts a bargain and shares it; a friend follows the link, logs in and cuts to the lowest price, for which it is ordered and paid', async ({ page, world, another }) => {
  const activity = world.bargains.find(({ goods_id }) => goods_id === 34)!
  // With two people wanted, the one friend's cut is also the last, so it alone has to reach the
  // lowest price.
  activity.people = 2
  const before = balanceOf(world.wallets[0])

  await open(page, '/pages/goods/goodsDetailed?pro_id=34&attr_id=3400&bargain_id=5')
  await button(page, '立即砍价').click()
  await expect(page.getByText('已砍掉')).toBeVisible()
  await button(page, '我知道了').click()
  await button(page, '邀请好友砍价').click()
  // The wait starts before the click, since a request sent in between would be missed; the next
  // step but one awaits it.
  const asked = page.waitForRequest(request => !!request.postData()?.includes('getcode'))
  await button(page, '二维码').click()
  const link = new URLSearchParams((await asked).postData()!).get('href')!
  await button(page, '关闭').click()

  const friend = await another()
  // Only the route behind the `#` is opened; what precedes it is the site's own address.
  await open(friend, link.split('#')[1])
  await button(friend, '帮好友砍一刀').click()
  await passLogin(friend, '13800138002')
  await expect(friend.getByText('林知夏:')).toBeVisible()
  // The first press only led to the login, so the cut is asked for a second time.
  await button(friend, '帮好友砍一刀').click()
  await expect(friend.getByText('您帮好友砍掉了')).toBeVisible()
  await button(friend, '我知道了').click()
  await expect(friend.getByText('已帮好友砍到底价').first()).toBeVisible()

  await page.reload()
  await expect(page.getByText('陈小满')).toBeVisible()
  await button(page, '立即下单').click()
  await expect(page.getByText('￥29.00').first()).toBeVisible()
  await button(page, '立即支付').click()
  await typePassword(page)
  await expect(page.getByText('付款成功')).toBeVisible()

  const order = world.orders.at(-1)!
  expect(order).toMatchObject({ otype: 'KJ', status: 1, lines: [{ price: 29, num: 1 }] })
  // The array must match in length too: one bargaining for this activity, tied to the new order.
  expect(world.bargainings.filter(({ bargain_id }) => bargain_id === activity.id)).toMatchObject([{ order_id: order.id }])
  expect(balanceOf(world.wallets[0])).toBeCloseTo(before - order.z_price, 2)
})

test('goods whose bargain was begun go on with it', async ({ page }) => {
  await open(page, '/pages/goods/goodsDetailed?pro_id=34&attr_id=3400&bargain_id=5')
  await button(page, '立即砍价').click()
  await button(page, '我知道了').click()
  await button(page, '返回').click()
  await expect(button(page, '继续砍价')).toBeVisible()
})

test('a bargain begins under the shopper\'s eyes, in the list and on its goods page; their own stand apart, each with its next step', async ({ page, world, another }) => {
  const activity = world.bargains.find(({ goods_id }) => goods_id === 19)!
  activity.begins = new Date(Date.now() + 300_000)
  const goods = await another('13800138001')
  // The clocks are installed before the pages open, so that the countdowns run on them.
  for (const phone of [page, goods]) await phone.clock.install()
  await open(goods, `/pages/goods/goodsDetailed?pro_id=19&attr_id=1900&bargain_id=${activity.id}&status=0&isbegin=0&leftTime=300`)
  await expect(button(goods, '未开始')).toBeVisible()
  await open(page, '/pagesA/bargain/bargain?topTabBar=true')
  const row = page.locator('.card').filter({ hasText: world.goods.find(({ id }) => id === 19)!.name })
  await expect(row.getByText('未开始')).toBeVisible()
  await expect(button(page, '继续砍价')).toHaveCount(1)
  // Only the phones' clocks jump five minutes; in `world` the start is brought forward to now
  // instead, so both sides agree that it has come.
  activity.begins = new Date()
  for (const phone of [page, goods]) await phone.clock.fastForward('05:00')
  await expect(row.getByRole('button', { name: '立即砍价' })).toBeVisible()
  await expect(button(goods, '立即砍价')).toBeVisible()

  await button(page, '我的砍价').click()
  await expect(seen(page, '已付款')).toBeVisible()
  await button(page, '继续砍价').click()
  await expect(seen(page, '73.00')).toBeVisible()
})

test('a bargain that was begun on the way stands among the own ones', async ({ page, world }) => {
  const { name } = world.goods.find(({ id }) => id === world.bargains[4].goods_id)!
  await open(page, '/pagesA/bargain/bargain')
  await seen(page, world.goods.find(({ id }) => id === world.bargains[0].goods_id)!.name).click()
  await button(page, '更多砍价').click()
  await page.locator('.card').filter({ hasText: name }).getByRole('button', { name: '立即砍价' }).click()
  await button(page, '我知道了').click()
  // Three steps back undo three moves forward, down to the list opened first, which has to know of
  // a bargain begun after it.
  for (let below = 0; below < 3; below++) await button(page, '返回').click()
  await expect(seen(page, '我的砍价')).toBeVisible()
  await expect(seen(page, name)).toBeVisible()
})
