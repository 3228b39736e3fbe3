import { movePoints, pointsOf } from '../server/rules/points'
import { answerNothing, atRest, button, expect, lookElsewhere, open, seen, test, text } from './app'

test.use({ person: '13800138000' })

test('a shopper signs in once a day, and finds the points', async ({ page, world }) => {
  const { user_id } = world.orders[0]
  world.signIns = []
  const before = pointsOf(world, user_id)
  await open(page, '/pages/tabBar/my')
  await page.getByRole('button', { name: '每日签到' }).click()
  const sign = page.getByRole('button', { name: '签到', exact: true })
  await sign.dblclick()
  await expect(page.getByText('签到成功!')).toBeVisible()
  expect([pointsOf(world, user_id), world.signIns.length]).toEqual([before + 5, 1])
  await page.getByRole('button', { name: '我知道了' }).click()
  await expect(page.getByText('今日已签到')).toBeVisible()
  await page.getByRole('button', { name: '签到规则' }).click()
  await page.getByRole('button', { name: '我知道了' }).click()
  await open(page, '/pages/my/myScore')
  await expect(page.getByText(String(before + 5))).toBeVisible()
})

test('points that came meanwhile are counted once somebody is back', async ({ page, world }) => {
  const { user_id } = world.orders[0]
  await answerNothing(page, /app=records&.*page=(?!1\b)/)
  await open(page, '/pages/my/myScore')
  await expect(seen(page, '没有更多了')).toBeVisible()
  await atRest(page)
  movePoints(world, user_id, '活动奖励', 7)
  await lookElsewhere(page)
  await expect(seen(page, '活动奖励')).toBeVisible()
  await expect(text(page, String(pointsOf(world, user_id)))).toBeVisible()
})

test('the mall\'s home reminds of the sign-in once a day', async ({ page, world }) => {
  world.signIns = []
  await page.clock.install()
  await open(page, '/pages/tabBar/home')
  const reminder = button(page, '去签到')
  await expect(reminder).toBeVisible()
  await button(page, '关闭').click()
  await expect(reminder).toBeHidden()
  await page.reload()
  await expect(seen(page, '超值拼团')).toBeVisible()
  await expect(reminder).toBeHidden()
  await page.clock.fastForward('24:00:00')
  await expect(reminder).toBeVisible()
})

test('where several sign-ins a day are allowed, the next one opens by itself', async ({ page, world }) => {
  world.signIns = []
  world.signRule = { times: 2, wait: 4 }
  await open(page, '/pagesA/shop/sign')
  const sign = page.getByRole('button', { name: '签到', exact: true })
  for (const left of ['今天还可以签到1次', '今天的签到次数已用完']) {
    await sign.click()
    await expect(page.getByText(left)).toBeVisible()
    await page.getByRole('button', { name: '我知道了' }).click()
  }
  await expect(page.getByText('今日已签到')).toBeVisible()
  expect(world.signIns).toHaveLength(2)
})

test('a coupon says that it was received, though the list was being read again', async ({ page }) => {
  await open(page, '/pagesA/shop/coupon')
  await page.getByText('店铺优惠券').click()
  const coupon = button(page, /满200减30/)
  await expect(coupon).toContainText('立即领取')
  await button(page, '我的优惠券').click()
  await expect(seen(page, '已过期')).toBeVisible()
  let receive = () => {}
  const tapped = new Promise<void>(resolve => receive = resolve)
  await page.route('**/index.php*', async (route) => {
    const sent = route.request().postData() ?? ''
    if (sent.includes('app=receive')) {
      // its answer comes after that of the list, which was asked for before
      const listed = page.waitForResponse('**/index.php*')
      receive()
      await listed
      return route.continue()
    }
    const response = await route.fetch()
    await tapped
    return route.fulfill({ response })
  })
  await button(page, '返回').click()
  await coupon.click()
  await expect(coupon).toContainText('去使用')
})

test('a coupon is received, found among the own ones, and leads to its shop', async ({ page, world }) => {
  // closed for good
  world.merchants[1].shop = 0
  await open(page, '/pagesA/shop/coupon')
  await page.getByText('店铺优惠券').click()
  await page.getByRole('button', { name: '满200减30' }).click()
  await expect(page.getByText('去使用')).toBeVisible()
  await expect(page.getByText('满100减10')).toHaveCount(0)
  expect(world.received).toHaveLength(1)
  await open(page, '/pagesB/coupon/mycoupon')
  await expect(page.getByText('满200减30')).toBeVisible()
  await page.getByRole('button', { name: '去使用' }).click()
  await expect(page.getByText('全部商品').first()).toBeVisible()
})
