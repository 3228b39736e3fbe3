import { pointsOf } from '../server/rules/points'
import { balanceOf } from '../server/rules/wallet'
import { button, expect, loseAnswer, open, passLogin, seen, test, text, typePassword, yes } from './app'

test.describe('a shopper', () => {
  test.use({ person: '13800138000' })

  test('exchanges points and money for goods, and finds the order among the exchanges', async ({ page, world }) => {
    const [{ user_id }] = world.orders
    const wallet = world.wallets.find(one => one.user_id === user_id)!
    const offered = world.pointsGoods[1]
    const goods = world.goods.find(({ id }) => id === offered.goods_id)!
    goods.freight_id = 1

    await open(page, '/pagesB/integral/integral?toBack=true&needLogin=1')
    await expect(page.getByText('我的积分：500')).toBeVisible()
    await text(page, goods.name).click()
    await button(page, '立即兑换').click()
    await expect(page.getByText('商品金额（余额￥1000.00）')).toBeVisible()
    await button(page, '确认兑换').dblclick()
    await typePassword(page)
    await expect(page.getByText('付款成功').last()).toBeVisible()
    await expect(page.getByText('￥17.90+150')).toBeVisible()
    expect([pointsOf(world, user_id), balanceOf(wallet)]).toEqual([350, 982.1])

    await open(page, '/pagesB/integral/exchange')
    await page.getByText('￥9.90+150').click()
    await expect(seen(page, '待发货')).toBeVisible()
    await expect(page.getByText('￥17.90+150')).toBeVisible()
    expect(world.orders.filter(({ otype }) => otype === 'integral')).toHaveLength(1)
  })

  test('exchanges once though the answer is lost and another store chosen; cancelled among the exchanges, it gives the points back', { tag: '@full' }, async ({ page, world }) => {
    const [{ user_id }] = world.orders
    const offered = world.pointsGoods.find(({ goods_id }) => world.goods.some(({ id, mch_id }) => id === goods_id && mch_id === 1))!
    Object.assign(offered, { points: 150, money: 9.9 })
    await open(page, `/pagesB/integral/integral_order?id=${offered.id}`)
    await page.getByRole('radio', { name: '到店自提' }).click()
    const choose = async (before: RegExp, store: string) => {
      await button(page, before).click()
      await page.getByRole('radio', { name: store }).click()
    }
    await choose(/请选择自提门店/, '滨江店')
    await expect(button(page, /滨江店/)).toBeVisible()
    await loseAnswer(page, '**/index.php*')
    await button(page, '确认兑换').click()
    await expect(seen(page, '订单可能已经提交')).toBeVisible()
    await choose(/滨江店/, '西湖店')
    await expect(seen(page, '这个订单之前已经提交')).toBeVisible()
    await expect(button(page, /滨江店/)).toBeVisible()
    expect(pointsOf(world, user_id)).toBe(350)

    // another phone has emptied the wallet
    world.wallets.find(one => one.user_id === user_id)!.entries = []
    await button(page, '确认兑换').click()
    await typePassword(page)
    await expect(seen(page, '余额不足，现在去充值吗？')).toBeVisible()
    await text(page, '取消').click()

    await open(page, '/pagesB/integral/exchange')
    await expect(button(page, '去付款')).toBeVisible()
    await button(page, '取消订单').click()
    await yes(page)
    await expect(seen(page, '您还没有兑换过商品')).toBeVisible()
    expect(pointsOf(world, user_id)).toBe(500)
  })
})

test('who follows a link to goods for points logs in to exchange them', async ({ page, world }) => {
  const offered = world.pointsGoods[0]
  await open(page, `/pages/index/share?pages=integral_detail&id=${offered.id}&isfx=true`)
  await page.getByRole('button', { name: '立即兑换' }).click()
  await passLogin(page, '13800138000')
  await expect(page.getByRole('button', { name: '立即兑换' })).toBeVisible()
})
