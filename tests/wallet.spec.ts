/*
 * Drives the wallet pages in a browser while holding the same `world` that answers them. A test
 * acts through the page and checks the balance with `balanceOf`, or changes the world behind the
 * page with `move`, `pay` or `catchUp` and expects the page to follow. Steps within a test build
 * on each other's balance.
 */
import { balanceOf, move, walletFor } from '../server/rules/wallet'
import { rechargeToPay } from '../server/rules/recharges'
import { catchUp } from '../server/catchUp'
import { button, expect, field, open, passLogin, scrollTo, test } from './app'

test.use({ person: '13800138000' })

test('a shopper tops up the wallet, withdraws to a card, and gets the money back when that is refused', async ({ page, world }) => {
  const wallet = world.wallets.find(({ user_id }) => user_id === world.orders[0].user_id)!
  await open(page, '/pages/tabBar/my')
  await button(page, '我的钱包').click()
  await expect(page.getByText('1000.00').first()).toBeVisible()
  await expect(page.getByText('系统充值')).toBeVisible()

  await button(page, '充值').click()
  // The third decimal is cut off, not rounded: 200.509 becomes 200.50, and 1000 + 200.50 gives the
  // 1200.5 checked below.
  await field(page, '请输入充值金额').fill('200.509')
  await page.getByRole('radio', { name: '支付宝' }).click()
  await button(page, '立即充值').click()
  await page.frameLocator('iframe').locator('#pay').click()
  await expect(page.getByText('充值成功').last()).toBeVisible()
  await expect(page.getByText('￥200.50')).toBeVisible()
  expect(balanceOf(wallet)).toBe(1200.5)

  await button(page, '返回钱包').click()
  await expect(page.getByText('1200.50').first()).toBeVisible()
  await button(page, '提现').click()
  await page.getByText('请添加银行卡').click()
  for (const [name, text] of [['持卡人姓名', '别人'], ['银行卡号', '6225880123456789'], ['开户银行', '招商银行'], ['开户支行', '文三路支行']]) await field(page, `请输入${name}`).fill(text)
  await button(page, '确认添加').click()
  await page.getByText('全部提现').click()
  await button(page, '获取验证码').click()
  await field(page, '请输入短信验证码').fill('123456')
  await button(page, '确认提现').click()
  await expect(page.getByText('提现申请已提交')).toBeVisible()
  // The money leaves the wallet on application, so a refusal has to put the whole 1200.50 back.
  expect(balanceOf(wallet)).toBe(0)

  // Dated back to 1970, the application is long overdue, so `catchUp` settles it now and the test
  // need not wait.
  world.withdrawals.at(-1)!.added = new Date(0)
  catchUp(world)
  await button(page, '返回钱包').click()
  await expect(page.getByText('提现失败')).toBeVisible()
  await expect(page.getByText('1200.50').first()).toBeVisible()
})

test('a top-up that was paid is topped up, though the channel calls it cancelled', async ({ page, world }) => {
  // A locator is looked up anew at each use, so this one also finds the button of the second
  // payment.
  const leave = page.frameLocator('iframe').getByRole('button', { name: '取消支付' })
  await open(page, '/pagesB/myWallet/recharge')
  await field(page, '请输入充值金额').fill('20')
  await button(page, '立即充值').click()
  await leave.click()
  await expect(page.getByText('付款已取消')).toBeVisible()
  await button(page, '立即充值').click()
  await expect(leave).toBeVisible()
  const [{ user_id, sNo }] = world.recharges
  // Pays on the server alone: the page learns nothing until the click on cancel makes it ask.
  rechargeToPay(world, user_id, sNo)!.pay('channel')
  await leave.click()
  await expect(page.getByText('充值成功').last()).toBeVisible()
  await expect(page.getByText('￥20.00')).toBeVisible()
})

test('money that comes in while somebody scrolls shows no entry twice', async ({ page, world }) => {
  const wallet = walletFor(world, world.orders[0].user_id)
  for (let money = 1; money <= 25; money++) move(wallet, 1, money)
  // between the first entries and those that follow
  const coming = [50, 50, 50]
  await page.route('**/index.php*', (route) => {
    // `splice(0)` empties the list, so the three amounts arrive once, before the first matching
    // request goes on.
    if (route.request().postData()?.includes('wallet_detailed')) for (const money of coming.splice(0)) move(wallet, 1, money)
    return route.continue()
  })
  await open(page, '/pagesB/myWallet/myWallet')
  await scrollTo(page, page.getByText('+1000.00'))
  // Newest first, 25 down to 16 are ten entries. Three arrivals push 16 from tenth to thirteenth
  // place, where a list continued by position could show it again.
  await expect(page.getByText('+16.00')).toHaveCount(1)
})

test('money can be withdrawn before the balance has come', async ({ page }) => {
  // A handler that neither answers nor passes on leaves the request pending, so the balance never
  // comes.
  await page.route('**/index.php*', route => /app=details/.test(route.request().postData() ?? '') ? undefined : route.fallback())
  await open(page, '/pagesB/myWallet/myWallet')
  await button(page, '提现').click()
  await expect(page.getByText('请添加银行卡')).toBeVisible()
})

test.describe('a visitor', () => {
  test.use({ person: '' })

  test('logs in on the way to the wallet, and withdraws at once', async ({ page }) => {
    await open(page, '/pagesB/myWallet/myWallet')
    await passLogin(page, '13800138000')
    await expect(page.getByText('1000.00').first()).toBeVisible()
    // Without `exact`, a button whose name merely contains the word would match too.
    await page.getByRole('button', { name: '提现', exact: true }).click()
    await expect(page.getByText('请添加银行卡')).toBeVisible()
  })
})
