import { catchUp } from '../server/catchUp'
import { totalsOf } from '../server/rules/commission'
import { answerNothing, button, expect, field, open, passLogin, seen, test, typePassword } from './app'

test.use({ person: '13800138000' })

const FRIEND = '13800138001'

test('a friend follows a shared link, logs in and buys: the commission is expected, then withdrawn, and a refund takes it back', async ({ page, world, another }) => {
  const [boss, friend] = ['13800138000', FRIEND].map(phone => world.people.find(({ mobile }) => mobile === phone)!)
  const before = totalsOf(world, boss.id)
  const shared = world.sharedGoods.find(({ reward }) => reward === 16)!
  world.addresses.push({ ...world.addresses[0], id: 77, user_id: friend.id })

  const phone = await another()
  await open(phone, `/pages/index/share?pages=goodsDetailed&productId=${shared.goods_id}&isfx=true&isDistribution=true&fatherId=${boss.id}&fx_id=${shared.id}`)
  await phone.getByRole('button', { name: '立即购买' }).click()
  await passLogin(phone, FRIEND)
  await phone.getByRole('button', { name: '立即购买' }).click()
  await phone.getByRole('radio', { disabled: false }).first().click()
  await phone.getByRole('button', { name: '+' }).click()
  await phone.getByRole('button', { name: '确定' }).click()
  await phone.getByRole('button', { name: '立即支付' }).click()
  await typePassword(phone)
  await expect(phone.getByText('付款成功')).toBeVisible()
  const order = world.orders.at(-1)!
  expect(order).toMatchObject({ user_id: friend.id, referrer: boss.id, otype: 'FX', reward: 32 })

  await open(page, '/pages/tabBar/my')
  await button(page, '分销中心').click()
  await expect(page.getByText((before.expected + 32).toFixed(2))).toBeVisible()
  await button(page, '推广订单').click()
  await expect(page.getByText(order.sNo)).toBeVisible()
  await button(page, '返回').click()

  order.status = 3
  const left = (before.left + 32).toFixed(2)
  await button(page, '佣金明细').click()
  await expect(page.getByText('+32.00')).toBeVisible()
  await button(page, '返回').click()
  await expect(page.getByText(`${left}可提现佣金`)).toBeVisible()

  await button(page, '提现').click()
  await page.getByText('请添加银行卡').click()
  for (const [name, text] of [['持卡人姓名', boss.nickname], ['银行卡号', '6225880123456789'], ['开户银行', '招商银行'], ['开户支行', '文三路支行']]) await field(page, `请输入${name}`).fill(text)
  await button(page, '确认添加').click()
  await field(page, '可提现').fill('32')
  await button(page, '获取验证码').click()
  await field(page, '请输入短信验证码').fill('123456')
  await button(page, '确认提现').click()
  await expect(page.getByText('正在审核，审核通过后到账')).toBeVisible()
  await button(page, '完成').click()
  await expect(page.getByText(`${before.left.toFixed(2)}可提现佣金`)).toBeVisible()
  await button(page, '提现').click()
  await expect(page.getByText('有一笔提现正在审核中')).toBeVisible()

  world.withdrawals.at(-1)!.added = new Date(0)
  catchUp(world)
  await button(page, '提现明细').click()
  await page.getByText('审核成功').click()
  await expect(page.getByText('佣金已转入您的银行卡')).toBeVisible()

  world.afterSales.push({ id: 999, line_id: order.lines[0].id, re_type: 2, r_type: 9, amount: order.z_price - order.freight, content: '', photos: [], created: new Date(), r_content: '' })
  expect(totalsOf(world, boss.id)).toEqual({ ...before, left: before.left - 32 })
})

test('the first referrer stays, and nobody comes by themselves', async ({ page, world }) => {
  const [boss, manager, employee] = world.people
  await open(page, `/pages/index/share?pages=home&isfx=true&fatherId=${boss.id}`)
  await expect(page.getByText('分销商品').first()).toBeVisible()
  // the employee came by the boss
  for (const { id } of [employee, manager, world.people[4]]) {
    const bound = page.waitForResponse(response => !!response.request().postData()?.includes('bindPID'))
    await open(page, `/pagesA/distribution/fxProduct?isfx=true&fatherId=${id}`)
    await (await bound).finished()
    await expect(page.getByText('分享赚').first()).toBeVisible()
  }
  expect(world.referrals.filter(({ user_id }) => user_id === boss.id).map(({ by }) => by)).toEqual([manager.id])
})

test('somebody who is no distributor yet finds the goods that make one; packages stand by their level', async ({ page, world }) => {
  for (const order of world.orders) order.level = undefined
  for (const order of world.orders.filter(({ otype }) => otype === 'FX')) order.status = 6
  await open(page, '/pagesA/distribution/distribution_center')
  await page.getByRole('button', { name: '去看看分销商品' }).click()
  await expect(page.getByText('分享赚').first()).toBeVisible()
  await page.getByRole('button', { name: '价格' }).click()
  await page.getByText('彩妆').click()
  await open(page, '/pagesA/distribution/fxPackageProduct')
  await page.getByText('钻石分销员').click()
  const names = world.sharedGoods.filter(({ level }) => level === 3).map(({ goods_id }) => world.goods.find(({ id }) => id === goods_id)!.name)
  for (const name of names) await expect(page.getByText(name)).toBeVisible()
  await expect(page.getByText('分享赚')).toHaveCount(names.length)

  // what a friend's order has earned is there to be withdrawn, also without a purchase
  world.orders.find(({ otype, referrer }) => otype === 'FX' && referrer === world.people[0].id)!.status = 3
  await open(page, '/pagesA/distribution/distribution_center')
  await expect(page.getByText('可提现佣金')).toBeVisible()
})

test('a member of the team shows the own people, and no other one\'s', async ({ page, world }) => {
  const [, , employee, beautician] = world.people
  await open(page, '/pagesA/distribution/distribution_team')
  await page.getByRole('button', { name: '下级(2人)' }).click()
  await expect(page.getByText('江晚')).toBeVisible()
  await page.route('**/index.php**', route => route.abort())
  await page.getByRole('button', { name: '下级(0人)' }).first().click()
  await expect(page.getByText('江晚')).toBeHidden()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  expect([employee, beautician].every(({ id }) => world.referrals.some(({ user_id }) => user_id === id))).toBe(true)
})

test('what promoted orders come to is never said of a search that finds none', async ({ page }) => {
  await answerNothing(page, /app=promote_order&.*search=[^&]/)
  await open(page, '/pagesA/distribution/distribution_order')
  await expect(seen(page, /订单数量：[1-9]/)).toBeVisible()
  await field(page, '搜索订单编号、商品或买家').fill('没有这样的订单')
  await button(page, '搜索').click()
  await expect(seen(page, '订单数量：—')).toBeVisible()
})
