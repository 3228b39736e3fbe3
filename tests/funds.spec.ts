/*
 * Checks that withdrawals, bank cards and money records stay right when requests fail, answers get
 * lost or data changes behind an open page. The pages are driven as a merchant would, and the
 * outcome is counted in `world`: cards, withdrawals and the entries that make up a balance.
 * Network trouble is set up right before the tap it should hit, since it applies to requests sent
 * from then on.
 */
import { cashable } from '../server/rules/purses'
import { money } from '../src/rules/money'
import { button, expect, field, hangAnswer, loseAnswer, open, seen, test, yes } from './app'

test.use({ person: '13800138000' })

test('money leaves once for a bank card that was added on the way, though the answer is lost', { tag: '@full' }, async ({ page, world }) => {
  // Without a card the withdrawal page has to lead to adding one, and exactly one may exist at the
  // end.
  world.cards = []
  const before = world.withdrawals.length
  await open(page, '/pages/pagestore/myCha/myCha')
  await page.getByText('提现', { exact: true }).click()
  await page.getByText('请添加银行卡').click()
  for (const [name, text] of [['持卡人姓名', '林知夏'], ['银行卡号', '6225 8801 2345 6789'], ['开户银行', '招商银行'], ['开户支行', '文三路支行']]) await field(page, `请输入${name}`).fill(text)
  // a number that was mistyped is put right after a lost answer
  await field(page, '请输入银行卡号').fill('6225 8801 2345 6780')
  await loseAnswer(page, '**/index.php*')
  await button(page, '确认添加').click()
  await expect(seen(page, '网络连接失败')).toBeVisible()
  await field(page, '请输入银行卡号').fill('6225 8801 2345 6789')
  await button(page, '确认添加').click()
  await expect(page.getByText('招商银行（尾号6789）')).toBeVisible()
  // Two submissions with different numbers were made, the first without its answer arriving. The
  // second has to correct that card and not add another.
  expect(world.cards).toHaveLength(1)

  await field(page, '可提现').fill('99')
  await button(page, '获取验证码').click()
  await field(page, '请输入短信验证码').fill('123456')
  await button(page, '确认提现').click()
  await expect(page.getByText('不能低于最低提现金额')).toBeVisible()
  // The third decimal is cut off, not rounded: 300.509 becomes 300.50 and not 300.51.
  await page.locator('.money input').fill('300.509')
  await loseAnswer(page, '**/index.php*')
  // A double tap meets a lost answer, so several submissions of the same withdrawal are possible;
  // the counts below allow only one to take effect.
  await button(page, '确认提现').dblclick()
  await expect(page.getByText('提现申请已提交')).toBeVisible()
  await expect(page.getByText('￥300.50')).toBeVisible()
  await expect(page.getByText('（6789）')).toBeVisible()
  // Matching against an array also compares its length, so one new withdrawal is proved here and
  // not just at least one. The spaces typed into the card number are gone.
  expect(world.withdrawals.slice(before)).toMatchObject([{ money: 300.5, s_charge: 1.8, bank_number: '6225880123456789', status: 0 }])
  expect(world.fundsEntries.filter(({ price }) => price === -300.5)).toHaveLength(1)

  await button(page, '返回钱包').click()
  await page.getByText('账户明细').click()
  await page.getByText('提现到招商银行').first().click()
  await expect(page.getByText('-￥300.50')).toBeVisible()
})

test('after a lost answer somebody learns whether the money has left', async ({ page, world }) => {
  // Sums up in cents and rounds at the end, because decimal prices are inexact: 0.29 * 100 gives
  // 28.999999999999996.
  const balance = () => Math.round(world.fundsEntries.filter(({ owner }) => owner === 'merchant 1').reduce((all, { price }) => all + price * 100, 0))
  const before = balance()
  const { held } = cashable(world, 'merchant 1')
  await open(page, '/pages/pagestore/myCha/putForward?type=store')
  // what customers want back stays
  await expect(page.getByText(`暂不能提现 ¥${money(held)}`)).toBeVisible()
  await page.getByText('全部提现').click()
  await button(page, '获取验证码').click()
  await field(page, '请输入短信验证码').fill('123456')
  // The next two matching requests never reach the server and later ones pass, so no money can
  // have moved while the page still has to say that it does not know.
  await page.route('**/index.php*', route => route.abort(), { times: 2 })
  await button(page, '确认提现').click()
  await expect(page.getByText('还不知道刚才的提现是否成功')).toBeVisible()
  await page.getByText('招商银行（尾号2668）').click()
  await page.getByText('使用新卡提现').click()
  await expect(field(page, '请输入持卡人姓名')).toBeVisible()
  // Coming back from the card page is what makes the withdrawal page find out; nobody has to tap
  // for it.
  await button(page, '返回').click()
  await expect(page.getByText('余额没有变化')).toBeVisible()
  expect(balance()).toBe(before)
  await loseAnswer(page, '**/index.php*')
  await button(page, '确认提现').click()
  await expect(page.getByText('提现申请已提交').first()).toBeVisible()
  // Everything that could be withdrawn has left once, and the held amount alone remains. A
  // repeated withdrawal would push the balance below it.
  expect(balance()).toBe(Math.round(held * 100))
})

test('a card with a wrong name is put right, and a failed reload hides no card', async ({ page, world }) => {
  const fill = async (number: string, name: string) => {
    await page.getByText('使用新卡提现').click()
    for (const [title, text] of [['持卡人姓名', name], ['银行卡号', number], ['开户银行', '招商银行'], ['开户支行', '文三路支行']]) await field(page, `请输入${title}`).fill(text)
    // Fails only requests whose body names `withdrawal_terms` and lets the rest through, so the
    // card is saved while the reload after it breaks. The route stays in place for the rest of the
    // test.
    await page.route('**/index.php*', route => route.request().postData()?.includes('withdrawal_terms') ? route.abort() : route.continue())
    await button(page, '确认添加').click()
    await expect(seen(page, `招商银行（尾号${number.slice(-4)}）`).first()).toBeVisible()
  }
  await open(page, '/pages/pagestore/myCha/putForward?type=store')
  await page.getByText('招商银行（尾号2668）').click()
  await fill('6225880100002668', '林知秋')
  // The number is that of the existing card, so the new name and branch must replace the old ones
  // and leave a single card.
  expect(world.cards).toMatchObject([{ user_name: '林知秋', branch: '文三路支行' }])
  await page.getByText('招商银行（尾号2668）').click()
  await fill('6225880100006789', '林知秋')
  await page.getByText('招商银行（尾号6789）').click()
  // The list could not be loaded again, so the new card has to be added to what the page already
  // knew, with the older one still in it.
  await expect(page.getByText('招商银行（尾号2668）')).toBeVisible()
})

test('a card that is edited can be written in once it is there', async ({ page, world }) => {
  const [{ id, user_name }] = world.cards
  const arrive = await hangAnswer(page, '**/index.php*', /app=bank&/)
  await open(page, `/pagesB/myWallet/bankCardAdd?type=store&id=${id}`)
  await expect(seen(page, '编辑银行卡')).toBeVisible()
  // While the answer hangs there is no field at all, so nothing can be typed that the arriving
  // card would then overwrite. The title awaited before shows that the page itself is already
  // drawn.
  await expect(field(page, '请输入持卡人姓名')).toHaveCount(0)
  arrive()
  await expect(field(page, '请输入持卡人姓名')).toHaveValue(user_name)
})

test('no other card takes the place of a chosen one that is gone', async ({ page, world }) => {
  const [first] = world.cards
  world.cards.push({ ...first, id: 50, bank_name: '招商银行', bank_number: '6225880100006789', is_default: 0 })
  const before = world.withdrawals.length
  await open(page, '/pages/pagestore/myCha/putForward?type=store')
  await button(page, /尾号2668/).click()
  await page.getByRole('radio', { name: /尾号6789/ }).click()
  await button(page, '确定').click()
  await page.getByText('全部提现').click()
  await button(page, '获取验证码').click()
  await field(page, '请输入短信验证码').fill('123456')
  // Removes the card pushed above, which is the last one, while the page still shows it as chosen.
  world.cards.pop()
  await button(page, '确认提现').click()
  await expect(seen(page, '请选择银行卡')).toBeVisible()
  await expect(button(page, /银行卡.*选择银行卡/)).toBeVisible()
  await button(page, '确认提现').click()
  await expect(seen(page, '请先选择银行卡')).toBeVisible()
  // Neither attempt may fall back on the remaining card, although it is the only one left. The
  // withdrawal goes through only after that card is chosen by hand; amount and code need not be
  // typed again.
  expect(world.withdrawals).toHaveLength(before)
  await button(page, /选择银行卡/).click()
  await page.getByRole('radio', { name: /尾号2668/ }).click()
  await button(page, '确定').click()
  await button(page, '确认提现').click()
  await expect(page.getByText('提现申请已提交')).toBeVisible()
})

test.describe('for a store manager', () => {
  // Overrides the person set for the file, within this group only.
  test.use({ person: '13800138001' })

  test('the merchant\'s wallet stays closed', async ({ page }) => {
    await open(page, '/pages/pagestore/myCha/myCha')
    await expect(page.getByText('没有查看资金的权限')).toBeVisible()
    await expect(page.getByText('提现', { exact: true })).toHaveCount(0)
  })
})

test('records of money and points, and a refused withdrawal is deleted', async ({ page, world }) => {
  await open(page, '/pages/pagestore/myCha/records')
  await expect(page.getByText('商城订单').first()).toBeVisible()
  await page.getByRole('tab', { name: '积分记录' }).click()
  await expect(page.getByText('-80')).toBeVisible()
  await open(page, '/pages/pagestore/myCha/myFinance')
  await page.getByRole('tab', { name: '未通过' }).click()
  await button(page, /提现到招商银行.*未通过/).click()
  await expect(page.getByText('开户姓名与银行卡不一致')).toBeVisible()
  await button(page, '删除').click()
  await yes(page)
  await expect(page.getByText('暂无记录')).toBeVisible()
  // The refused withdrawal is gone from the data as well, and the one left has status 1.
  expect(world.withdrawals.map(({ status }) => status)).toEqual([1])
})
