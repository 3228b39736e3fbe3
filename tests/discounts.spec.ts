import type { Page } from '@playwright/test'
import { balanceOf } from '../server/rules/wallet'
import { button, expect, open, test, text, typePassword } from './app'

test.use({ person: '13800138000' })

async function rows(page: Page, ...texts: string[]) {
  for (const hasText of texts) await expect(page.locator('.fact, .line').filter({ hasText }).first()).toBeVisible()
}

test('goods of two shops with every discount; the shop lowers the price while the shopper pays, and both read the same', { tag: '@full' }, async ({ page, world, another }) => {
  const { id: user_id } = world.people[0]
  world.cart = [[400, 1], [200, 1], [300, 2]].map(([sku_id, num], at) => ({ id: at + 1, user_id, goods_id: sku_id / 100, sku_id, num }))
  world.received = [1, 3].map(coupon_id => ({ id: coupon_id, coupon_id, user_id, used: '' }))
  await open(page, '/pages/pay/orderDetailsr?cart_id=1,2,3')
  for (const coupon of ['店铺优惠券', '平台优惠券']) {
    await page.getByText(coupon).click()
    await page.getByRole('option').first().click()
  }
  await expect(page.getByText('平台九五折 −￥18.52')).toBeVisible()
  await button(page, '立即支付').click()
  await expect(page.getByText('请输入支付密码')).toBeVisible()
  await button(page, '关闭').click()

  const order = world.orders.at(-2)!
  const shop = await another('13800138000')
  await open(shop, `/pagesA/myStore/order?order_id=${order.sNo}&edit=1`)
  await shop.locator('input').locator('visible=true').last().fill('200')
  await rows(shop, '商品总额￥310.96', '优惠券￥30.00', '满减优惠￥30.00', '平台优惠券￥12.54', '商家改价优惠￥46.42', '运费￥8.00')
  await button(shop, '完成').click()
  await expect(shop.getByText('￥200.00').first()).toBeVisible()

  await button(page, '立即支付').click()
  await expect(page.getByText('订单金额有变动，请确认后付款')).toBeVisible()
  await expect(text(page, '￥313.62')).toBeVisible()
  await expect(page.getByText('-￥46.42')).toBeVisible()
  await button(page, '立即支付').click()
  await typePassword(page)
  await expect(page.getByText('付款成功')).toBeVisible()
  expect(balanceOf(world.wallets.find(wallet => wallet.user_id === user_id)!)).toBe(686.38)
  await open(page, `/pages/order/order?order_id=${order.id}`)
  await rows(page, '商品金额￥310.96', '满减优惠 -￥30.00', '满200减30-￥30.00', '平台九五折-￥12.54', '商家改价 -￥46.42', '运费￥8.00', '实付款￥200.00')
})

test('what a coupon pays in full needs no payment and no password', async ({ page, world }) => {
  const { id: user_id } = world.people[0]
  world.coupons.push({ ...world.coupons[0], id: 900, name: '体验券', money: 500, from: 0 })
  world.received = [{ id: 900, coupon_id: 900, user_id, used: '' }]
  world.cart = [{ id: 1, user_id, goods_id: 1, sku_id: 100, num: 1 }]
  world.wallets = []
  await open(page, '/pages/pay/orderDetailsr?cart_id=1')
  await page.getByRole('radio', { name: '到店自提' }).click()
  await page.getByRole('button', { name: '请选择自提门店' }).click()
  await page.getByRole('radio').first().click()
  await page.getByText('店铺优惠券').click()
  await page.getByRole('option', { name: '体验券' }).click()
  await expect(page.getByText('余额支付')).toHaveCount(0)
  await button(page, '立即支付').click()
  await expect(page.getByText('付款成功')).toBeVisible()
  expect(world.orders.at(-1)).toMatchObject({ z_price: 0, status: 2 })
})
