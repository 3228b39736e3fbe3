/*
 * Checks what people are told, and where they end up, when a request has been sent but its answer
 * is slow. `hangAnswer` lets the server act and holds the answer back until the function it
 * returns is called, so `world` can already show a payment, order or withdrawal that the page
 * knows nothing of. Tests typically wait for that change, leave the page, and then let the late
 * answer in to see that it disturbs nothing. Two of them use routes of their own for requests that
 * are not to reach the server.
 */
import type { Page } from '@playwright/test'
import type { World } from '../server/world'
import { atRest, button, expect, field, hangAnswer, open, seen, test, text, typePassword, yes } from './app'

test.use({ person: '13800138000' })

/**
 * The parameter is a list of three objects with one key each, encoded because of its quotes and
 * brackets.
 */
const CHECKOUT = `/pages/pay/orderDetailsr?product=${encodeURIComponent('[{"pid":1},{"cid":100},{"num":1}]')}`

test('who leaves a payment whose answer hangs hears where to look, and sees there that it is paid', async ({ page, world }) => {
  const order = world.orders.find(({ status }) => status === 0)!
  await open(page, '/pages/order/myOrder?status=1')
  await button(page, '去付款').click()
  await button(page, '立即支付').click()
  await atRest(page)
  // Many requests go to the same index.php, so the one to hold is picked by words in its body.
  const arrive = await hangAnswer(page, '**/index.php*', /wallet_pay/)
  await typePassword(page)
  // From here on the order is paid on the server while the page still waits, which is the state
  // the question speaks of.
  await expect.poll(() => order.status).toBe(1)
  const question = text(page, '付款可能已经成功，请先到“我的订单”查看，不要重复付款。确定离开吗？')
  await button(page, '返回').click()
  await expect(question).toBeVisible()
  await text(page, '取消').click()
  // The page's own button and the browser's way back have to ask alike. Cancelling the first time
  // must not use the question up.
  await page.goBack()
  await expect(question).toBeVisible()
  await text(page, '离开').click()
  await expect(button(page, '去付款')).toHaveCount(0)

  // the next one is not called paid by that answer, and has a result of its own
  await open(page, CHECKOUT)
  await button(page, '立即支付').click()
  await expect(button(page, '6')).toBeVisible()
  // The answer to the first payment arrives while the password for the second order is being asked
  // for.
  arrive()
  // Gives the late answer time to have its effect. Without it the count of 0 below would prove
  // nothing.
  await atRest(page)
  expect(await seen(page, '支付成功').count()).toBe(0)
  expect(world.orders.at(-1)!.status).toBe(0)
  await typePassword(page)
  // The result has to carry the number of the new order, not that of the one paid before.
  await expect(seen(page, world.orders.at(-1)!.sNo)).toBeVisible()
  expect(world.orders.at(-1)!.status).toBe(1)
})

test('nobody is led to a payment outside whose order they have left', async ({ page, world }) => {
  await open(page, '/pages/goods/goodsDetailed?pro_id=4')
  await button(page, '立即购买').click()
  await page.getByRole('radio', { name: '15g' }).click()
  await button(page, '确定').click()
  await page.getByRole('radio', { name: '微信支付' }).click()
  await atRest(page)
  const before = world.orders.length
  const arrive = await hangAnswer(page, '**/index.php*', /app=place/)
  await button(page, '立即支付').click()
  // The order exists on the server although the page has not heard so. Leaving sooner could come
  // before the request had been handled.
  await expect.poll(() => world.orders.length).toBe(before + 1)
  await page.goBack()
  await text(page, '离开').click()
  await expect(button(page, '立即购买')).toBeVisible()
  arrive()
  // The late answer still leads to an entry in `payments`. Waiting for it makes sure that the
  // chain has run this far before the test looks whether anybody was taken along.
  await expect.poll(() => world.payments.length).toBe(1)
  await atRest(page)
  // Buying again works only if the goods page is still the one in front.
  await button(page, '立即购买').click()
  await expect(button(page, '立即支付')).toBeVisible()
})

test('who closes the sheet in which they pay is led to no payment any more', async ({ another, world }) => {
  const page = await another('13800138001')
  // Needs an auction that has begun and has no bids yet.
  const { id } = world.auctions.find(({ bids, begins }) => !bids.length && begins < new Date())!
  // Each row has the page, the taps that open its sheet, and words from the body of the first
  // request that paying sends.
  const sheets: [route: string, taps: string[], sent: RegExp][] = [
    [`/pagesA/bidding/bidding_detailed?bindding_id=${id}`, ['我要出价'], /promise/],
    ['/pagesA/vip/vip', ['开通', '立即开通'], /grade_order/],
  ]
  for (const [route, taps, sent] of sheets) {
    const toSheet = async () => {
      for (const tap of taps) await button(page, tap).first().click()
    }
    // `postData` is null for a request without a body, hence the empty string to test against.
    const asks = (words: RegExp) => page.waitForRequest(request => words.test(request.postData() ?? ''))
    await open(page, route)
    await toSheet()
    await page.getByRole('radio', { name: '支付宝' }).click()
    await atRest(page)
    const arrive = await hangAnswer(page, '**/index.php*', sent)
    // The wait begins together with the click, since a request sent before anybody listens would
    // be missed.
    await Promise.all([asks(sent), button(page, '确定').click()])
    await button(page, '取消').click()
    // Closing the sheet does not stop the second request, so the test waits for it as well. Only
    // afterwards does an open page show that nothing led away. The & keeps longer action names
    // from matching.
    await Promise.all([asks(/action=pay&/), arrive()])
    await atRest(page)
    await toSheet()
    await expect(button(page, '取消')).toBeVisible()
  }
})

test('whoever pays has chosen how: a tap on another way changes nothing any more', async ({ page }) => {
  await open(page, '/pagesB/myWallet/recharge')
  await field(page, '充值金额').fill('10')
  const way = page.getByRole('radio', { name: '微信支付' })
  await way.click()
  await atRest(page)
  // The answer is not released in this test, so the tap on the other way falls while the request
  // is still under way.
  await hangAnswer(page, '**/index.php*', /recharge/)
  await button(page, '立即充值').click()
  await expect(button(page, '立即充值')).toHaveClass(/btn--off/)
  await page.getByRole('radio', { name: '支付宝' }).click()
  await expect(way).toBeChecked()
})

/**
 * Replaces the whole cart with a single line, which is why the button reads 去结算(1), and ends on
 * the checkout. `world.cart` has to be set before the page is opened, as the page reads it then.
 */
async function settleCart(page: Page, world: World) {
  const user_id = world.people.find(({ mobile }) => mobile === '13800138000')!.id
  world.cart = [{ id: 1, user_id, goods_id: 1, sku_id: 100, num: 1 }]
  await open(page, '/pages/tabBar/shoppingCart')
  await page.getByRole('checkbox', { name: '全选' }).click()
  await button(page, '去结算(1)').click()
  await expect(button(page, '立即支付')).toBeVisible()
  await atRest(page)
}

test('goods that leave the cart without having been ordered are not called so', async ({ page, world }) => {
  await settleCart(page, world)
  // Aborted before it reaches the server, so no order comes of it. Other requests fall through to
  // their usual handling.
  await page.route('**/index.php*', route => /app=place/.test(route.request().postData() ?? '') ? route.abort() : route.fallback())
  await button(page, '立即支付').click()
  // To the page, a request that never arrived looks the same as one whose answer was lost, so it
  // can only say that the order may have been placed.
  await expect(seen(page, '订单可能已经提交')).toBeVisible()
  // This status makes the goods count as no longer valid, so the line can leave the cart by being
  // cleared instead of ordered.
  world.goods.find(({ id }) => id === 1)!.status = 3
  await page.goBack()
  await button(page, '清空失效商品').click()
  await expect(text(page, '购物车还是空的')).toBeVisible()
  expect(await seen(page, '商品已提交订单').count()).toBe(0)
})

test('goods whose order hangs are gone from the cart, which says so as soon as it is read', async ({ page, world }) => {
  await settleCart(page, world)
  await hangAnswer(page, '**/index.php*', /app=place/)
  await button(page, '立即支付').click()
  // The server takes the goods out when it accepts the order, so an empty cart shows that the
  // request arrived.
  await expect.poll(() => world.cart).toHaveLength(0)
  await page.goBack()
  await expect(seen(page, '下单可能已经成功，请先到“我的订单”查看')).toBeVisible()
  await yes(page)
  await expect(seen(page, '商品已提交订单')).toBeVisible()
  await expect(seen(page, '购物车还是空的')).toBeVisible()
})

test('a withdrawal that hangs leaves once: its page says so, and where withdrawals are listed', async ({ page, world }) => {
  await open(page, '/pages/pagestore/myCha/myCha')
  await button(page, '提现').click()
  await field(page, '可提现').fill('100')
  await button(page, '获取验证码').click()
  await field(page, '请输入短信验证码').fill('123456')
  await atRest(page)
  const before = world.withdrawals.length
  const arrive = await hangAnswer(page, '**/index.php*', /withdraw/)
  await button(page, '确认提现').click()
  // Exactly one more withdrawal is stored, although the page has had no answer to it.
  await expect.poll(() => world.withdrawals.length).toBe(before + 1)
  await page.goBack()
  await expect(seen(page, '提现可能已经成功，请先到“账户明细”查看')).toBeVisible()
  await text(page, '离开').click()
  // the next one is not called sent by that answer
  await button(page, '提现').click()
  // The form has to be open again before the old answer comes in, or there would be no second
  // withdrawal it could be mistaken for.
  await expect(field(page, '可提现')).toBeVisible()
  arrive()
  await atRest(page)
  expect(await seen(page, '提现申请已提交').count()).toBe(0)
})

test('a form that hangs may be saved, and whoever leaves it hears so; after a refusal it is not', async ({ page, world }) => {
  await open(page, '/pages/pagestore/storeadmin/tagList')
  await text(page, '添加分组').click()
  const name = field(page, '请输入标签名称')
  await name.fill('饮食')
  // The function given to a promise runs at once, so after the next statement `refuse` is the one
  // that lets the route go on.
  let refuse = () => {}
  const refusal = new Promise<void>(resolve => refuse = resolve)
  // Answers in the server's place, so the first save stores nothing. With `times: 1` the second
  // save goes through, and exactly one group is expected at the end.
  await page.route('**/addTagGroupInfo', async (route) => {
    await refusal
    await route.fulfill({ json: { code: 500, message: '系统繁忙' } })
  }, { times: 1 })
  await button(page, '保存').click()
  await page.goBack()
  await expect(seen(page, '提交过的内容可能已经保存')).toBeVisible()
  await text(page, '取消').click()
  refuse()
  await expect(seen(page, '系统繁忙')).toBeVisible()
  // After the refusal it is certain that nothing was saved, so the question changes from "may have
  // been saved" to "not saved yet".
  await page.goBack()
  await expect(text(page, '内容还没有保存，确定离开吗？')).toBeVisible()
  await text(page, '取消').click()
  await button(page, '保存').click()
  await expect.poll(() => world.tagGroups.filter(({ group_name }) => group_name === '饮食')).toHaveLength(1)
})

test('the way back leads out of a comment that hangs, too', async ({ page, world }) => {
  // Opened first so that there is a page to return to once the course is left.
  await open(page, '/pages/pagestore/tabbar/home')
  await expect(text(page, '待办任务')).toBeVisible()
  await open(page, `/pagesC/knowledge/courseDetail?id=${world.courses[0].id}`)
  await text(page, '我要分享总结~').click()
  const words = field(page, '请输入内容~')
  await words.fill('先问，再答')
  await hangAnswer(page, '**/coursecommentSave')
  // The comment must be on its way before going back, otherwise the question would be about text
  // that has not been sent.
  await Promise.all([page.waitForRequest('**/coursecommentSave'), text(page, '发布').click()])
  // The first step back only closes the field; the second one leaves the course, and that one
  // asks.
  await page.goBack()
  await expect(words).toBeHidden()
  await page.goBack()
  await expect(seen(page, '提交过的内容可能已经保存')).toBeVisible()
  await yes(page)
  await expect(text(page, '待办任务')).toBeVisible()
})

test('whoever leaves a form that hangs sees that the list waits for it, and then the list', { tag: '@browser' }, async ({ page }) => {
  await open(page, '/pages/pagestore/storeadmin/tagList')
  await text(page, '添加分组').click()
  await field(page, '请输入标签名称').fill('饮食')
  await atRest(page)
  await hangAnswer(page, '**/addTagGroupInfo')
  // Installed after the page has come to rest and before saving, so that timers started from here
  // on obey the test.
  await page.clock.install()
  await button(page, '保存').click()
  // Stops the page's time half a second ahead of its own now, since the clock can only be moved
  // forwards. After this, timers fire only through `runFor`.
  await page.clock.pauseAt(new Date(await page.evaluate(() => Date.now()) + 500))
  await page.goBack()
  await page.clock.runFor(500)
  await expect(seen(page, '提交过的内容可能已经保存')).toBeVisible()
  await yes(page)
  await page.clock.runFor(1000)
  // One second after leaving, the notice is up and the list still lacks the new tag.
  await expect(page.locator('uni-toast')).toBeVisible()
  await expect(text(page, '饮食')).toBeHidden()
  // The answer is never released here, so it is the passing of time that ends the wait and brings
  // the list with the tag the server already has.
  await page.clock.runFor(10_000)
  await page.clock.resume()
  await expect(text(page, '饮食')).toBeVisible()
  await expect(page.locator('uni-toast')).toBeHidden()
})
