import type { APIRequestContext, Page } from '@playwright/test'
import { gradeToPay } from '../server/rules/gradeOrders'
import { balanceOf, walletFor } from '../server/rules/wallet'
import type { World } from '../server/world'
import { atRest, button, expect, hangAnswer, lookElsewhere, loseAnswer, open, passLogin, seen, test, text, typePassword, yes } from './app'

const DAY = 86_400_000

/** The keys for the password stand there: what is asked next is the payment. */
async function toPassword(page: Page) {
  await expect(button(page, '1')).toBeVisible()
  await atRest(page)
}

const idOf = (world: World, mobile: string) => world.people.find(one => one.mobile === mobile)!.id

async function buy(page: Page, what: string, period: RegExp, channel: string) {
  await button(page, what).first().click()
  await page.getByRole('radio', { name: period }).click()
  await button(page, `立即${what}`).click()
  await page.getByRole('radio', { name: channel }).click()
  await button(page, '确定').click()
}

test('who follows a member\'s link logs in, buys once though the answer is lost, pays less from then on, and the member is rewarded', async ({ page, world }) => {
  const [buyer, member] = ['13800138001', '13800138000'].map(mobile => idOf(world, mobile))
  await open(page, `/pages/index/share?pages=vip&data=${encodeURIComponent(JSON.stringify({ isfx: 1, tui_id: member }))}`)
  await button(page, '开通').first().click()
  await passLogin(page, '13800138001')
  await button(page, '开通').first().click()
  await page.getByRole('radio', { name: /年卡/ }).click()
  await button(page, '立即开通').click()
  await page.getByRole('radio', { name: '余额支付' }).click()
  await button(page, '确定').click()
  await toPassword(page)
  await loseAnswer(page, '**/index.php*')
  await typePassword(page)
  await expect(page.getByText('会员购买成功')).toBeVisible()
  await expect(page.getByText(/银卡会员有效期至/)).toBeVisible()
  expect([buyer, member].map(id => balanceOf(walletFor(world, id)))).toEqual([832, 1016.8])
  expect(world.memberships.filter(({ user_id }) => user_id === buyer)).toHaveLength(1)
  await page.getByText('晨露舒缓修护面膜').first().click()
  await expect(page.getByText('84.55').first()).toBeVisible()
})

test('the member who shared the link is rewarded, though another tab was opened before the purchase', { tag: '@browser' }, async ({ another, world }) => {
  const page = await another('13800138001')
  await open(page, `/pagesA/vip/vip?data=${encodeURIComponent(JSON.stringify({ isfx: 1, tui_id: idOf(world, '13800138000') }))}`)
  await expect(button(page, '开通').first()).toBeVisible()
  const other = await page.context().newPage()
  await open(other, '/pagesA/vip/vip')
  await expect(button(other, '开通').first()).toBeVisible()
  await buy(page, '开通', /月卡/, '余额支付')
  await typePassword(page)
  await expect(page.getByText(/会员有效期至/)).toBeVisible()
  expect(world.gradeOrders).toMatchObject([{ referrer: idOf(world, '13800138000') }])
})

test.describe('who is no member yet', () => {
  test.use({ person: '13800138001' })

  async function choose(page: Page, period: RegExp) {
    await button(page, '开通').first().click()
    await page.getByRole('radio', { name: period }).click()
    await button(page, '立即开通').click()
    await page.getByRole('radio', { name: '余额支付' }).click()
    await button(page, '确定').click()
    await toPassword(page)
  }

  test('buys the grade that was chosen, though the first password was wrong', async ({ page, world }) => {
    await page.clock.install()
    await open(page, '/pagesA/vip/vip')
    await choose(page, /月卡/)
    // the cards go on by themselves every five seconds
    await page.route('**/index.php*', async (route) => {
      await page.clock.runFor(8000)
      await route.continue()
    }, { times: 1 })
    await typePassword(page, '654321')
    await expect(page.getByText('支付密码错误')).toBeVisible()
    await typePassword(page)
    await expect(page.getByText(/会员有效期至/)).toBeVisible()
    expect(world.gradeOrders.filter(({ paid }) => paid)).toMatchObject([{ grade_id: 1, method: 1, money: 19.9 }])
  })

  test('hears that the chosen grade, or its period, is gone: no other one takes its place', async ({ page, world }) => {
    const gone = seen(page, '您选择的会员已不再提供')
    await open(page, '/pagesA/vip/vip')
    await choose(page, /年卡/)
    world.grades.shift()
    await lookElsewhere(page)
    await expect(gone).toBeVisible()
    await expect(button(page, '1')).toHaveCount(0)
    await expect(gone).toHaveCount(0)
    await choose(page, /季卡/)
    delete world.grades[0].prices[2]
    await lookElsewhere(page)
    await expect(gone).toBeVisible()
    await expect(button(page, '1')).toHaveCount(0)
  })

  test('is a member once it is paid, though the channel calls the payment cancelled', async ({ page, world }) => {
    await open(page, '/pagesA/vip/vip')
    await button(page, '开通').first().click()
    await button(page, '立即开通').click()
    await page.getByRole('radio', { name: '支付宝' }).click()
    // a refusal holds an empty list where a purchase holds its order
    await page.route('**/index.php*', route => route.request().postData()?.includes('grade_order') ? route.fulfill({ json: { code: 500, message: '暂停办理会员', data: [] } }) : route.continue())
    await button(page, '确定').click()
    await expect(page.getByText('暂停办理会员')).toBeVisible()
    await page.unroute('**/index.php*')
    const payment = page.waitForRequest(one => /action=pay&/.test(one.postData() ?? ''))
    await button(page, '确定').click()
    // what the order holds goes on to its payment as it came
    expect(new URLSearchParams((await payment).postData()!).get('order_list')).toBe(JSON.stringify([world.gradeOrders[0].id]))
    const leave = page.frameLocator('iframe').getByRole('button', { name: '取消支付' })
    await expect(leave).toBeVisible()
    const [{ user_id, sNo }] = world.gradeOrders
    gradeToPay(world, user_id, sNo)!.pay('channel')
    await leave.click()
    await expect(page.getByText(/银卡会员有效期至/)).toBeVisible()
  })
})

test.describe('a member', () => {
  test.use({ person: '13800138000' })

  test('upgrades for what the days left cost more, and renews the new grade', async ({ page, world }) => {
    const [membership] = world.memberships
    const { ends } = membership
    await open(page, '/pages/tabBar/my')
    await button(page, '会员中心').click()
    await button(page, '升级').click()
    await button(page, '升级').click()
    await button(page, '立即升级').click()
    await page.getByRole('radio', { name: '支付宝' }).click()
    const total = page.locator('.total')
    const before = await total.innerText()
    world.grades[2].prices[3]! += 365
    await button(page, '确定').click()
    await expect(page.getByText('价格有变动')).toBeVisible()
    await expect(total).not.toHaveText(before)
    await button(page, '确定').click()
    await page.frameLocator('iframe').locator('#pay').click()
    await expect(page.getByText(/黑金会员有效期至/)).toBeVisible()
    expect(membership).toMatchObject({ grade_id: 3, ends })

    await button(page, '续费').click()
    await button(page, '续费').click()
    await expect(page.getByRole('radio', { name: /季卡/ })).toBeVisible()
    await expect(page.getByRole('radio', { name: /月卡/ })).toHaveCount(0)
  })

  const leave = (page: Page) => page.frameLocator('iframe').getByRole('button', { name: '取消支付' })

  async function payOutside(page: Page, what: string) {
    await open(page, '/pagesA/vipClub/vipClub')
    await button(page, what).click()
    await button(page, what).click()
    await button(page, `立即${what}`).click()
    await page.getByRole('radio', { name: '支付宝' }).click()
    await button(page, '确定').click()
    await expect(leave(page)).toBeVisible()
  }

  function comes(world: World) {
    const [{ user_id, sNo }] = world.gradeOrders
    gradeToPay(world, user_id, sNo)!.pay('channel')
  }

  test('upgrades outside the app, and is not told back there that the grade is gone', async ({ page, world }) => {
    await payOutside(page, '升级')
    comes(world)
    await lookElsewhere(page)
    // it is the shopper's own by now
    await expect(seen(page, '没有可购买的会员')).toBeVisible()
    await expect(page.getByRole('radio', { name: '支付宝' })).toBeVisible()
    await leave(page).click()
    await expect(page.getByText(/黑金会员有效期至/)).toBeVisible()
  })

  test('goes back from the payment\'s own page to where it was opened', { tag: '@browser' }, async ({ page }) => {
    await payOutside(page, '续费')
    await page.goBack()
    await expect(page.getByText('付款已取消')).toBeVisible()
    await expect(leave(page)).toHaveCount(0)
    await expect(page.getByRole('radio', { name: '支付宝' })).toBeVisible()
  })

  test('leaves while the answer hangs: the page that is opened anew knows of the payment', async ({ page, world }) => {
    await open(page, '/pagesA/vipClub/vipClub')
    await button(page, '续费').click()
    await buy(page, '续费', /月卡/, '余额支付')
    await atRest(page)
    const arrive = await hangAnswer(page, '**/index.php*', /grade_order/)
    await typePassword(page)
    await expect.poll(() => world.gradeOrders.length).toBe(1)
    await page.goBack()
    await expect(seen(page, '付款可能已经成功，请先到“VIP会员中心”查看')).toBeVisible()
    await yes(page)
    await button(page, '续费').click()
    const bought = seen(page, '会员购买成功')
    await expect(bought).toBeVisible()
    await expect(seen(page, /会员有效期至/)).toBeVisible()
    await expect(bought).toBeHidden()
    arrive()
    await atRest(page)
    expect(await bought.count()).toBe(0)
    expect(world.gradeOrders).toHaveLength(1)
  })

  test('hears of a payment under way, though an earlier one was refused meanwhile', async ({ page }) => {
    const doubt = seen(page, '还不知道刚才的付款是否成功')
    const refuse: (() => void)[] = []
    await page.route('**/index.php*', async (route) => {
      if (!route.request().postData()?.includes('grade_order')) return route.fallback()
      await new Promise<void>(resolve => refuse.push(resolve))
      await route.fulfill({ json: { code: 500, message: '暂停办理会员' } })
    })
    await open(page, '/pagesA/vipClub/vipClub')
    for (const sent of [1, 2]) {
      await button(page, '续费').click()
      await buy(page, '续费', /月卡/, '余额支付')
      if (sent === 2) {
        await expect(doubt).toBeVisible()
        await button(page, '确定').click()
      }
      await typePassword(page)
      await expect.poll(() => refuse.length).toBe(sent)
      await page.goBack()
      await text(page, '离开').click()
    }
    refuse[0]()
    await expect(seen(page, '暂停办理会员')).toBeVisible()
    await button(page, '续费').click()
    await buy(page, '续费', /月卡/, '余额支付')
    await expect(doubt).toBeVisible()
  })

  test('pays for no other period once a payment that was given up has come', async ({ page, world }) => {
    await payOutside(page, '续费')
    await leave(page).click()
    await expect(page.getByText('付款已取消')).toBeVisible()
    comes(world)
    await button(page, '取消').click()
    await button(page, '续费').click()
    await page.getByRole('radio', { name: /年卡/ }).click()
    await button(page, '立即续费').click()
    await button(page, '确定').click()
    await expect(seen(page, /会员有效期至/)).toBeVisible()
    expect(world.gradeOrders).toHaveLength(1)
  })

  test('can go on with a payment of which nobody knows, after a warning', async ({ page }) => {
    let selling = false
    let offline = true
    await page.route('**/index.php*', (route) => {
      const form = route.request().postData() ?? ''
      selling ||= form.includes('app=grade')
      if (form.includes('check_status')) return offline ? route.abort() : route.fulfill({ json: { code: 500, message: '接口不存在' } })
      // how the membership stood before could not be read
      return selling && form.includes('app=member') ? route.abort() : route.continue()
    })
    await payOutside(page, '续费')
    await leave(page).click()
    await page.getByText('稍后再说').click()
    // what did not get through warns nobody: it may be paid
    const lost = page.getByText('网络连接失败')
    await button(page, '确定').click()
    await expect(lost).toBeVisible()
    await expect(lost).toBeHidden()
    await button(page, '确定').click()
    await expect(lost).toBeVisible()
    offline = false
    await button(page, '确定').click()
    await expect(page.getByText('请先查看，不要重复付款')).toBeVisible()
    await button(page, '确定').click()
    await expect(leave(page)).toBeVisible()
  })

  test('has upgraded though the answer was lost, and the page below goes on with the new grade', async ({ page, world }) => {
    await open(page, '/pagesA/vipClub/vipClub')
    await button(page, '升级').click()
    await button(page, '升级').click()
    await button(page, '立即升级').click()
    await page.getByRole('radio', { name: '余额支付' }).click()
    await button(page, '确定').click()
    await toPassword(page)
    await loseAnswer(page, '**/index.php*')
    await typePassword(page)
    await expect(page.getByText(/黑金会员有效期至/)).toBeVisible()
    expect(world.gradeOrders).toHaveLength(1)
    await page.goBack()
    await button(page, '续费').click()
    await expect(page.getByText('续费黑金会员')).toBeVisible()
  })

  test('taps again after a lost answer: what is paid by then is found, and not paid once more', async ({ page, world }) => {
    const ends = world.memberships[0].ends.getTime()
    await open(page, '/pagesA/vipClub/vipClub')
    await button(page, '续费').click()
    await button(page, '续费').click()
    await button(page, '立即续费').click()
    await page.getByRole('radio', { name: '余额支付' }).click()
    await button(page, '确定').click()
    await toPassword(page)
    await loseAnswer(page, '**/index.php*', 2)
    await typePassword(page)
    await expect(page.getByText(/还不知道刚才的付款是否成功/)).toBeVisible()
    await button(page, '续费').click()
    await button(page, '立即续费').click()
    await button(page, '确定').click()
    // the member centre opens by itself
    await expect(seen(page, /会员有效期至/)).toBeVisible()
    expect(world.gradeOrders).toHaveLength(1)
    expect(world.memberships[0].ends.getTime()).toBeGreaterThan(ends)
  })

  /** Pays from the wallet without an answer. What this gives lets the payment arrive after all. */
  async function payInVain(page: Page, request: APIRequestContext, what: string, period: RegExp) {
    await open(page, '/pagesA/vipClub/vipClub')
    await button(page, what).click()
    await buy(page, what, period, '余额支付')
    await toPassword(page)
    const sent = page.waitForRequest(/index\.php/)
    await page.route('**/index.php*', route => route.abort(), { times: 1 })
    await typePassword(page)
    const payment = await sent
    await expect(seen(page, '会员没有变化，可以再试一次')).toBeVisible()
    return () => request.post(payment.url(), { data: payment.postData()!, headers: { 'content-type': 'application/x-www-form-urlencoded' } })
  }

  /** Closes the sheet while an earlier payment is still looked for, until somebody calls what this gives. */
  async function closeEarly(page: Page, request: APIRequestContext) {
    await payInVain(page, request, '续费', /月卡/)
    const arrive = await hangAnswer(page, '**/index.php*', /app=member/)
    const look = page.waitForRequest(one => /app=member/.test(one.postData() ?? ''))
    await buy(page, '续费', /月卡/, '余额支付')
    await look
    await button(page, '取消').click()
    return arrive
  }

  test('pays nothing any more once the sheet is closed, though an earlier payment was still looked for', async ({ page, request }) => {
    const arrive = await closeEarly(page, request)
    arrive()
    await atRest(page)
    await button(page, '续费').click()
    await expect(button(page, '立即续费')).toBeVisible()
  })

  test('pays in the sheet that was closed and opened again while an earlier payment was looked for', async ({ page, request }) => {
    const arrive = await closeEarly(page, request)
    await buy(page, '续费', /月卡/, '余额支付')
    arrive()
    await expect(button(page, '1')).toBeVisible()
  })

  for (const [when, period, channel] of [
    ['before the next tap, for another period', /年卡/, '余额支付'],
    ['before the next tap, through another channel', /月卡/, '支付宝'],
    ['while the password is typed again', /月卡/, '余额支付'],
    ['never', /月卡/, '余额支付'],
  ] as const) {
    test(`pays once when a payment got no answer and arrives ${when}`, async ({ page, world, request }) => {
      const arrive = await payInVain(page, request, '续费', /月卡/)
      if (when.startsWith('before')) await arrive()
      await buy(page, '续费', period, channel)
      if (!when.startsWith('before')) {
        await toPassword(page)
        if (when !== 'never') await arrive()
        await typePassword(page)
      }
      await expect(seen(page, /会员有效期至/)).toBeVisible()
      expect(world.gradeOrders).toMatchObject([{ method: 1, paid: expect.any(Date) }])
    })
  }

  for (const when of ['before', 'after'] as const) {
    test(`pays once when a payment arrives ${when} the page is opened anew`, async ({ page, world, request }) => {
      const arrive = await payInVain(page, request, '续费', /月卡/)
      await page.goBack()
      if (when === 'before') await arrive()
      await button(page, '续费').click()
      if (when === 'after') {
        await expect(seen(page, '专享').first()).toBeVisible()
        await atRest(page)
        await arrive()
        await buy(page, '续费', /年卡/, '余额支付')
      }
      await expect(seen(page, '会员购买成功')).toBeVisible()
      await expect(seen(page, /会员有效期至/)).toBeVisible()
      expect(world.gradeOrders).toHaveLength(1)
    })
  }

  test('hears that an upgrade is bought which arrives late, not that it is gone', async ({ page, world, request }) => {
    const arrive = await payInVain(page, request, '升级', /黑金/)
    await button(page, '升级').click()
    await expect(button(page, '立即升级')).toBeVisible()
    await arrive()
    const gone = seen(page, '您选择的会员已不再提供')
    await lookElsewhere(page)
    await expect(gone.or(seen(page, '会员购买成功'))).toHaveText('会员购买成功')
    await expect(seen(page, /黑金会员有效期至/)).toBeVisible()
    expect(world.gradeOrders).toHaveLength(1)
  })

  test('is reminded of the end once a day, until that is enough', async ({ page, world, another }) => {
    const [membership] = world.memberships
    membership.ends = new Date(Date.now() + 3 * DAY)
    await open(page, '/pages/tabBar/my')
    await expect(page.getByText('您的会员即将到期')).toBeVisible()
    await button(page, '关闭').click()
    await expect(page.getByText('您的会员即将到期')).toBeHidden()
    await page.reload()
    await expect(page.getByText('林知夏')).toBeVisible()
    await expect(page.getByText('您的会员即将到期')).toBeHidden()

    const other = await another('13800138000')
    await open(other, '/pages/tabBar/my')
    await other.getByText('不再提醒').click()
    await button(other, '立即续费').click()
    await expect(button(other, '续费')).toBeVisible()
    expect(membership.quiet).toBe(true)
  })

  test('gets a gift; the wallet gives its part when the rest is paid', async ({ page, world }) => {
    const { user_id } = world.memberships[0]
    const balance = () => balanceOf(walletFor(world, user_id))
    world.gifts.push({ id: 5000, user_id, grade_id: 2, ends: new Date(Date.now() + DAY) })
    // it was promised: that its goods have left the shelf since changes nothing
    world.goods.find(({ id }) => id === world.grades.find(grade => grade.id === 2)!.gift.goods_id)!.status = 3
    await open(page, '/pagesB/coupon/mycoupon')
    await button(page, '去使用').click()
    await page.getByRole('switch').click()
    await page.locator('input').locator('visible=true').fill('3')
    await page.getByText('还需支付').click()
    await page.getByRole('radio', { name: '支付宝' }).click()
    await button(page, '立即支付').click()
    await expect(page.getByText('￥3.00')).toBeVisible()
    await typePassword(page)
    const pay = page.frameLocator('iframe').locator('#pay')
    await expect(pay).toBeVisible()
    expect(balance()).toBe(1000)
    await pay.click()
    await expect(page.getByText('付款成功')).toBeVisible()
    expect(balance()).toBe(997)
    expect(world.orders.at(-1)).toMatchObject({ otype: 'VIP', status: 1, from_wallet: 3 })
  })
})
