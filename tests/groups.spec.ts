import type { Page } from '@playwright/test'
import { atRest, button, expect, field, open, passLogin, seen, test, typePassword, yes } from './app'

test.use({ person: '13800138000' })

test('a shopper opens a group and pays; a friend follows the link as a visitor, logs in and joins; both see it succeed', async ({ page, world, another }) => {
  await open(page, '/pagesA/group/group')
  const name = world.goods.find(({ id }) => id === 23)!.name
  await page.getByText(name, { exact: true }).click()
  await expect(page.getByText('拼团玩法')).toBeVisible()
  await page.getByRole('button', { name: /2人团/ }).click()
  await page.getByRole('radio').first().click()
  await button(page, '确定').click()
  await expect(page.getByText('订单确认')).toBeVisible()
  await button(page, '立即支付').click()
  await typePassword(page)
  await expect(page.getByText('还差')).toBeVisible()

  const order = world.orders.at(-1)!
  expect(order).toMatchObject({ otype: 'pt', status: 9 })

  const friend = await another()
  world.addresses.push({ ...world.addresses[0], id: 77, user_id: world.people.find(({ mobile }) => mobile === '13800138001')!.id })
  await open(friend, `/pages/index/share?pages=group_end&sNo=${order.sNo}&activity_no=2&isfx=true`)
  await button(friend, '立即参团').click()
  await passLogin(friend, '13800138001')
  await button(friend, '立即参团').click()
  await friend.getByRole('radio').first().click()
  await button(friend, '确定').click()
  await button(friend, '立即支付').click()
  const paid = friend.waitForRequest(request => !!request.postData()?.includes('m=wallet_pay'))
  await typePassword(friend)
  await expect(friend.getByText('拼团成功').first()).toBeVisible()
  expect(world.orders.filter(({ group }) => group === order.group).map(({ status }) => status)).toEqual([1, 1])
  expect(Object.fromEntries(new URLSearchParams((await paid).postData()!))).toMatchObject({
    orde_id: String(world.orders.at(-1)!.id), man_num: '2', activity_no: '2', ptcode: world.groups.at(-1)!.code,
  })

  await open(page, '/pagesA/group/groupOrder')
  await expect(page.getByText('待发货').first()).toBeVisible()
})

test('who comes a moment too late hears so and finds other groups, without choosing a size for one that is full', async ({ page, world }) => {
  const [group] = world.groups
  const captain = world.orders.find(order => order.group === group.id)!
  world.groups.push({ ...group, id: 90, code: 'T90' })
  world.orders.push({ ...captain, id: 9000, sNo: 'PT9000', group: 90 })
  await open(page, `/pagesA/group/group_end?sNo=${captain.sNo}&activity_no=${group.activity_id}`)
  await expect(button(page, '立即参团')).toBeVisible()
  group.state = 'full'
  await button(page, '立即参团').click()
  await expect(seen(page, '这个团已经满员')).toBeVisible()
  await expect(button(page, '去参团')).toBeVisible()
  world.groups.at(-1)!.state = 'full'
  await button(page, '去参团').click()
  await expect(button(page, '去参团')).toBeHidden()
  await expect(button(page, '再开一团')).toBeVisible()
  await expect(button(page, '确定')).toBeHidden()
})

test('goods that did not load say so, and are bought alone with another tap', async ({ page }) => {
  await open(page, '/pagesA/group/groupDetailed?pro_id=23&activity_no=2')
  const alone = seen(page, '单独购买')
  await expect(alone).toBeVisible()
  await atRest(page)
  await page.route(/index\.php/, route => route.abort(), { times: 1 })
  await alone.click()
  await expect(seen(page, '网络连接失败')).toBeVisible()
  await alone.click()
  await expect(button(page, '确定')).toBeVisible()
})

test('a group of any size can be opened, however many there are', async ({ page, world }) => {
  const { levels } = world.groupActivities.find(({ id }) => id === 2)!
  levels.splice(0, levels.length, ...[2, 3, 5, 10, 20].map(man => ({ ...levels[0], man })))
  await open(page, '/pagesA/group/groupDetailed?pro_id=23&activity_no=2')
  await page.getByRole('button', { name: /20人团/ }).click()
  await expect(page.getByRole('radio', { name: '20人团' })).toBeChecked()
})

/** The device's keyboard comes, or goes, while its field keeps the focus. */
async function keyboard(page: Page, height: number, onPhone: boolean) {
  if (!onPhone) return page.setViewportSize({ width: 375, height: 812 - height })
  return page.evaluate((tall) => {
    const { plus } = parent as unknown as { plus: { globalEvent: { fire: (name: string, event: object) => void } } }
    plus.globalEvent.fire('KeyboardHeightChange', { height: tall })
  }, height)
}

test('a visitor writes a comment and logs in; it is still there, and is sent with the next tap', async ({ another, onPhone }) => {
  const page = await another()
  await open(page, '/pagesA/group/groupDetailed?pro_id=23&activity_no=2')
  await field(page, '说点什么').click()
  await keyboard(page, 300, onPhone)
  await expect(page.getByText('单独购买')).toHaveCount(0)
  await keyboard(page, 0, onPhone)
  await expect(page.getByText('单独购买')).toBeVisible()
  await field(page, '说点什么').fill('姐妹们一起来')
  await page.getByRole('button', { name: '发送' }).click()
  await passLogin(page, '13800138001')
  await expect(field(page, '说点什么')).toHaveValue('姐妹们一起来')
  await page.getByRole('button', { name: '发送' }).click()
  await expect(page.getByText('评论成功').last()).toBeVisible()
})

test('a price that changed while the page was open is said with the new amount; the order stays, and the next tap pays it once', async ({ page, world }) => {
  const before = world.orders.length
  await open(page, '/pagesA/group/groupDetailed?pro_id=23&activity_no=2')
  await page.getByRole('button', { name: /2人团/ }).click()
  await page.getByRole('radio').first().click()
  await button(page, '确定').click()
  await expect(button(page, '立即支付')).toBeVisible()
  await atRest(page)
  const level = world.groupActivities.find(({ id }) => id === 2)!.levels.find(({ man }) => man === 2)!
  level.price = 5
  await button(page, '立即支付').click()
  await expect(seen(page, /订单金额有变动，请确认后付款：￥/)).toBeVisible()
  const order = world.orders.at(-1)!
  await expect(seen(page, `￥${order.z_price.toFixed(2)}`).last()).toBeVisible()
  await button(page, '立即支付').click()
  await typePassword(page)
  await expect(button(page, '邀请好友参团')).toBeVisible()
  expect(world.orders.length).toBe(before + 1)
  expect(order.status).toBe(9)
})

test('a group that is paid later invites friends all the same, and its order is complete once it was reviewed', async ({ page, world, onPhone }) => {
  await open(page, '/pagesA/group/groupDetailed?pro_id=23&activity_no=2')
  await page.getByRole('button', { name: /2人团/ }).click()
  await page.getByRole('radio').first().click()
  await button(page, '确定').click()
  await button(page, '立即支付').click()
  await expect(button(page, '6')).toBeVisible()

  const goods = world.goods.find(({ id }) => id === 23)!
  goods.status = 3
  await open(page, '/pagesA/group/groupOrder')
  await button(page, '去付款').click()
  // some servers say it before anybody pays
  if (onPhone) {
    await button(page, '立即支付').click()
    await typePassword(page)
  }
  await expect(page.getByText(`${goods.name} 已下架`)).toBeVisible()
  goods.status = 2
  await page.goBack()
  await button(page, '去付款').click()
  await button(page, '立即支付').click()
  await typePassword(page)
  await expect(button(page, '邀请好友参团')).toBeVisible()

  const order = world.orders.at(-1)!
  order.status = 2
  await open(page, '/pagesA/group/groupOrder')
  await page.getByText(order.lines[0].name).click()
  await button(page, '确认收货').click()
  await yes(page)
  await button(page, '评价').click()
  await page.locator('textarea').fill('和姐妹一起买的')
  await button(page, '发表评价').click()
  await expect(page.getByText('评价成功').last()).toBeVisible()
  await open(page, '/pagesA/group/groupOrder')
  await expect(page.getByText('交易完成')).toBeVisible()
  await expect(page.locator('.stamp').getByText('拼团成功')).toBeVisible()
  await page.getByText(order.lines[0].name).click()
  await expect(button(page, '申请售后')).toBeVisible()
})

test.describe('inside WeChat', { tag: '@browser' }, () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14) Mobile MicroMessenger/8.0' })

  test('a group buy is shared under the name of its merchant', async ({ page, world }) => {
    await page.addInitScript(() => {
      const shared: Record<string, unknown> = {}
      const invoke = (name: string, card: unknown, done: (answer: object) => void) => {
        shared[name] = card
        done({ err_msg: `${name}:ok` })
      }
      Object.assign(window, { shared, WeixinJSBridge: { invoke, on() {} } })
    })
    await open(page, '/pagesA/group/groupDetailed?pro_id=23&activity_no=2')
    for (const menu of ['updateAppMessageShareData', 'updateTimelineShareData']) {
      await expect.poll(() => page.evaluate(name => (window as unknown as { shared: Record<string, unknown> }).shared[name], menu))
        .toMatchObject({ title: world.merchants[0].name, link: expect.stringMatching(/groupDetailed\?pro_id=23&activity_no=2&user_en=&recommend_en=&mch_id=1$/) })
    }
  })
})

test('the platform\'s groups that did not load say so below those of the shops, and come with another try', async ({ page, world }) => {
  const { goods_id } = world.groupActivities.find(({ platform }) => platform)!
  const offer = page.getByText(world.goods.find(({ id }) => id === goods_id)!.name, { exact: true })
  await page.route(/index\.php/, route => route.request().postData()?.includes('pthd_groupbuy') ? route.abort() : route.fallback())
  await open(page, '/pagesA/group/group')
  await expect(page.getByText('去开团').first()).toBeVisible()
  await expect(button(page, '重试')).toBeVisible()
  await expect(offer).toBeHidden()
  await page.unroute(/index\.php/)
  await button(page, '重试').click()
  await expect(offer).toBeAttached()
  await expect(button(page, '重试')).toBeHidden()
})
