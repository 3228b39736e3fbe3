import type { Page } from '@playwright/test'
import { close, markPaid } from '../server/rules/orders'
import { balanceOf } from '../server/rules/wallet'
import type { World } from '../server/world'
import { atRest, button, expect, expectMember, field, lookElsewhere, loseAnswer, open, option, passLogin, seen, test, text, typePassword, yes } from './app'

test.use({ person: '13800138000' })

const sku = (world: World, id: number) => world.goods.flatMap(({ skus }) => skus).find(one => one.id === id)!
const payButton = (page: Page) => page.getByRole('button', { name: '立即支付' })

function buyNow(page: Page, goods_id: number, cid: number, { num = 1, sec_id }: { num?: number, sec_id?: number } = {}) {
  const product = JSON.stringify([{ pid: goods_id }, { cid }, { num }, { sec_id }])
  return open(page, `/pages/pay/orderDetailsr?product=${encodeURIComponent(product)}&isDistribution=false&canshu=true&returnR=0`)
}

function fillCart(world: World, ...rows: [sku_id: number, num: number][]) {
  const user_id = world.people.find(({ mobile }) => mobile === '13800138000')!.id
  world.cart = rows.map(([sku_id, num], at) => ({ id: at + 1, user_id, goods_id: Math.floor(sku_id / 100), sku_id, num }))
  return user_id
}

test('goods of two shops are ordered from the cart and paid together, once, from the wallet', async ({ page, world }) => {
  const user_id = fillCart(world, [100, 1], [300, 1])
  world.received = [1, 3].map(coupon_id => ({ id: coupon_id, coupon_id, user_id, used: '' }))
  const before = { orders: world.orders.length, stock: sku(world, 100).stock }

  await open(page, '/pages/tabBar/shoppingCart')
  const more = page.getByRole('button', { name: '+' }).first()
  await more.click()
  await more.click()
  await page.getByRole('checkbox', { name: '全选' }).click()
  await expect(page.getByText('￥305.44')).toBeVisible()
  await page.getByRole('button', { name: '去结算(2)' }).click()

  for (const coupon of ['店铺优惠券', '平台优惠券']) {
    await page.getByText(coupon).click()
    await page.getByRole('option').first().click()
  }
  await payButton(page).dblclick()
  await typePassword(page, '111111')
  await expect(page.getByText('支付密码错误')).toBeVisible()
  await payButton(page).dblclick()
  await typePassword(page)
  await expect(page.getByText('付款成功')).toBeVisible()

  const orders = world.orders.slice(before.orders)
  expect(orders.map(({ shop_id, status, z_price }) => [shop_id, status, z_price])).toEqual([[1, 1, 184.36], [2, 1, 56.81]])
  expect(balanceOf(world.wallets.find(wallet => wallet.user_id === user_id)!)).toBe(758.83)
  expect([sku(world, 100).stock, world.cart.length, world.received.filter(({ used }) => used).length]).toEqual([before.stock - 3, 0, 2])
  await expect(page.getByText('￥241.17')).toBeVisible()
  await page.getByRole('button', { name: '查看订单' }).click()
  await expect(page.getByText('￥184.36')).toBeVisible()
})

test('who cancels at WeChat stays and pays from the wallet, once it has a password; an order to collect shows its code, and keeps the coupon for freight', async ({ page, world }) => {
  const user_id = world.orders[0].user_id
  world.received = [{ id: 9, coupon_id: 4, user_id, used: '' }]
  const wallet = world.wallets.find(one => one.user_id === user_id)!
  const password = wallet.pay_password
  wallet.pay_password = ''
  await buyNow(page, 1, 100)
  await page.getByText('店铺优惠券').click()
  await page.getByRole('option', { name: '免邮券' }).click()
  await expect(page.getByText('￥81.88').last()).toBeVisible()
  await page.getByRole('radio', { name: '到店自提' }).click()
  await page.getByRole('radio', { name: '微信支付' }).click()
  await payButton(page).click()
  await expect(page.getByText('请选择自提门店')).toHaveCount(2)
  await page.getByRole('button', { name: '请选择自提门店' }).click()
  await page.getByRole('radio').first().click()
  await field(page, '提货人').fill('周予安')
  await payButton(page).click()
  await page.frameLocator('iframe').getByRole('button', { name: '取消支付' }).click()
  await expect(page.getByText('付款已取消，可以选择其他支付方式')).toBeVisible()

  const order = world.orders.at(-1)!
  expect(order).toMatchObject({ status: 0, self_lifting: 1, freight: 0, z_price: 81.88, consignee: { name: '周予安' } })
  expect(world.received[0].used).toBe('')

  await page.getByRole('radio', { name: '余额支付' }).click()
  await payButton(page).click()
  await yes(page)
  await expect(page.getByRole('button', { name: '获取验证码' })).toBeVisible()
  wallet.pay_password = password
  await button(page, '返回').click()
  await payButton(page).click()
  await typePassword(page)
  await page.getByRole('button', { name: '查看订单' }).click()
  await page.getByRole('button', { name: '核销码' }).first().click()
  await expect(page.getByText(`核销码: ${order.extraction_code}`)).toBeVisible()
})

test('a payment whose end is not known is asked for again; one that failed leads to the unpaid orders', async ({ page, world }) => {
  const unpaid = world.orders.find(({ status }) => status === 0)!
  const pay = async () => {
    await page.getByRole('radio', { name: '微信支付' }).click()
    await payButton(page).click()
    return page.frameLocator('iframe')
  }
  await open(page, '/pages/order/myOrder?status=1')
  await page.getByRole('button', { name: '去付款' }).click()
  const first = await pay()
  await expect(first.getByRole('button', { name: '确认支付' })).toBeVisible()
  const amount = unpaid.z_price
  // the shop has changed the price meanwhile
  unpaid.z_price = 1
  await first.getByRole('button', { name: '确认支付' }).click()
  await expect(page.getByText(/支付未完成/)).toBeVisible()
  unpaid.z_price = amount
  await yes(page)
  await page.getByRole('button', { name: '去付款' }).click()

  const second = await pay()
  await expect(second.getByRole('button', { name: '确认支付' })).toBeVisible()
  Object.assign(unpaid, { status: 1, paid: new Date() })
  await page.route('**/index.php*', route => route.abort())
  await second.getByRole('button', { name: '取消支付' }).click()
  await expect(page.getByText(/还没有查到付款结果/)).toBeVisible()
  await page.unroute('**/index.php*')
  await page.getByText('再查一次', { exact: true }).click()
  await expect(page.getByText('付款成功')).toBeVisible()
})

test('a payment without an answer is not called unpaid while the list does not name its order', async ({ page, world }) => {
  const unpaid = world.orders.find(({ status }) => status === 0)!
  await open(page, `/pages/order/order_payment?order_id=${unpaid.id}&showPay=true&ordertype=GM`)
  await payButton(page).click()
  await expect(button(page, '6')).toBeVisible()
  await page.route('**/index.php*', route => /action=order&app=index/.test(route.request().postData() ?? '') ? route.fulfill({ json: { code: 200, data: { order: [] } } }) : route.continue())
  await loseAnswer(page, '**/index.php*')
  await typePassword(page)
  await expect(page.getByText(/还没有查到付款结果/)).toBeVisible()
  await page.unroute('**/index.php*')
  await text(page, '再查一次').click()
  await expect(page.getByText('付款成功')).toBeVisible()
  expect(unpaid.status).toBe(1)
})

test('only a payment that the server took counts, and the button lives on after any other answer', async ({ page, world }) => {
  const unpaid = world.orders.find(({ status }) => status === 0)!
  let answer: object | undefined
  await page.route('**/index.php*', (route) => {
    if (!route.request().postData()?.includes('wallet_pay')) return route.continue()
    return answer ? route.fulfill({ json: answer }) : route.abort()
  })
  await open(page, `/pages/order/order_payment?order_id=${unpaid.id}&showPay=true&ordertype=GM`)
  const refusals: [object | undefined, string][] = [
    [{ code: 0, message: '', err: '余额已冻结' }, '余额已冻结'],
    [{ code: 404, message: '接口不存在' }, '接口不存在'],
    [{ code: 500, message: '服务器繁忙' }, '服务器繁忙'],
    [{ message: '没有代码' }, '网络连接失败，还没有付款'],
    [undefined, '网络连接失败，还没有付款'],
  ]
  for (const [refusal, text] of refusals) {
    answer = refusal
    await payButton(page).click()
    await typePassword(page)
    await expect(page.getByText(text)).toBeVisible()
  }
  await page.unroute('**/index.php*')
  await payButton(page).click()
  await typePassword(page)
  await expect(page.getByText('付款成功')).toBeVisible()
  expect(unpaid.status).toBe(1)
})

test('after a lost answer the order stays as it was sent, whatever is changed since, and is paid once', async ({ page, world }) => {
  const before = world.orders.length
  const wallet = world.wallets.find(({ user_id }) => user_id === world.orders[0].user_id)!
  fillCart(world, [100, 1])
  await open(page, '/pages/pay/orderDetailsr?cart_id=1')
  const remark = page.locator('input').locator('visible=true')
  await remark.fill('放门口')
  await loseAnswer(page, '**/index.php*')
  await payButton(page).click()
  await expect(seen(page, '订单可能已经提交')).toBeVisible()
  await remark.fill('放前台')
  await payButton(page).click()
  await expect(seen(page, '这个订单之前已经提交')).toBeVisible()
  await expect(remark).toHaveValue('放门口')
  await expect(seen(page, '订单已提交，请完成付款')).toBeVisible()
  await payButton(page).click()
  await typePassword(page)
  await expect(page.getByText('付款成功')).toBeVisible()
  expect(world.orders.length).toBe(before + 1)
  expect(world.orders.at(-1)).toMatchObject({ status: 1, remark: '放门口' })
  expect(balanceOf(wallet)).toBe(1000 - world.orders.at(-1)!.z_price)
})

test('whose login ends while the password is typed is led to another one', async ({ page, world }) => {
  await open(page, `/pages/order/order_payment?order_id=${world.orders.find(({ status }) => status === 0)!.id}&showPay=true&ordertype=GM`)
  await payButton(page).click()
  await expect(button(page, '6')).toBeVisible()
  world.logins.clear()
  await typePassword(page)
  await expect(button(page, '登录')).toBeVisible()
})

test('a browser that loads the page anew goes on with its order, and says when that was paid elsewhere; the next purchase is another one @browser', async ({ page, world }) => {
  const before = world.orders.length
  await open(page, '/pages/goods/goodsDetailed?pro_id=4')
  const buy = async () => {
    await button(page, '立即购买').click()
    await page.getByRole('radio', { name: '15g' }).click()
    await button(page, '确定').click()
    await expect(payButton(page)).toBeVisible()
  }
  await buy()
  await payButton(page).click()
  await expect(button(page, '6')).toBeVisible()
  await page.reload()
  await expect(seen(page, '订单已提交，请完成付款')).toBeVisible()
  world.orders.at(-1)!.created = new Date(0)
  await page.reload()
  await expect(seen(page, '之前提交的订单已关闭')).toBeVisible()
  await payButton(page).click()
  await expect(button(page, '6')).toBeVisible()
  markPaid(world, world.orders.at(-1)!, 'channel')
  await page.reload()
  await expect(text(page, '付款结果')).toBeVisible()
  expect(world.orders.length).toBe(before + 2)

  await open(page, '/pages/goods/goodsDetailed?pro_id=4')
  await buy()
  await expect(seen(page, '订单已提交')).toHaveCount(0)
})

test('an order goes where it was to go, though another one was begun over it', async ({ page, world }) => {
  const [home, friend] = world.addresses
  const offered = world.pointsGoods.find(({ goods_id }) => world.goods.find(({ id }) => id === goods_id)!.mch_id === 1)!
  const sendTo = async (from: typeof home, to: typeof home) => {
    await seen(page, from.address).click()
    await seen(page, to.address).click()
    await button(page, '返回').click()
    await expect(seen(page, to.address)).toBeVisible()
  }
  await open(page, `/pagesB/integral/integral_order?id=${offered.id}`)
  await sendTo(home, friend)
  await button(page, world.merchants[0].name).click()
  await seen(page, world.goods[0].name).first().click()
  await button(page, '立即购买').click()
  for (const part of world.goods[0].skus[0].path) await page.getByRole('radio', { name: part }).click()
  await button(page, '确定').click()
  await expect(payButton(page)).toBeVisible()
  await sendTo(home, home)
  for (const left of [payButton(page), button(page, '立即购买'), text(page, '店铺')]) {
    await button(page, '返回').click()
    await expect(left).toBeHidden()
  }
  await button(page, '确认兑换').click()
  await expect(button(page, '6')).toBeVisible()
  expect(world.orders.at(-1)).toMatchObject({ otype: 'integral', consignee: { name: friend.name, address: friend.address } })
})

test('a browser keeps what was chosen for an order when it loads the page anew, and other tabs choose for their own', { tag: '@browser' }, async ({ page, world }) => {
  world.received = [{ id: 9, coupon_id: 3, user_id: world.orders[0].user_id, used: '' }]
  const collectAt = async (page: Page, before: RegExp, store: string, reload = false) => {
    await button(page, before).click()
    await expect(page.getByRole('radio', { name: store })).toBeVisible()
    if (reload) await page.reload()
    await page.getByRole('radio', { name: store }).click()
    await expect(button(page, new RegExp(store))).toBeVisible()
  }
  const begin = async (page: Page) => {
    await buyNow(page, 1, 100)
    await page.getByRole('radio', { name: '到店自提' }).click()
  }
  await begin(page)
  await seen(page, '平台优惠券').click()
  await option(page, '平台九五折').click()
  await collectAt(page, /请选择自提门店/, '滨江店')
  await field(page, '提货人').fill('周予安')
  const other = await page.context().newPage()
  await begin(other)
  await collectAt(other, /请选择自提门店/, '西湖店')

  await page.reload()
  await expect(button(page, /滨江店/)).toBeVisible()
  await collectAt(page, /滨江店/, '西湖店', true)
  await payButton(page).click()
  await expect(button(page, '6')).toBeVisible()
  expect(world.orders.at(-1)).toMatchObject({ self_lifting: 1, consignee: { name: '周予安' }, coupons: { platform: '平台九五折' } })
})

test('an address that was tapped counts, though a browser loads the address book anew before the way back', { tag: '@browser' }, async ({ page, world }) => {
  const [home, friend] = world.addresses
  await buyNow(page, 1, 100)
  await seen(page, home.address).click()
  await seen(page, friend.address).click()
  await page.reload()
  await expect(seen(page, friend.address)).toBeVisible()
  await button(page, '返回').click()
  await expect(payButton(page)).toBeVisible()
  await expect(seen(page, friend.address)).toBeVisible()
})

test('an order that somebody began does not go on for whoever has logged in since', { tag: '@browser' }, async ({ page }) => {
  const collector = field(page, '提货人')
  const collect = async () => {
    await page.getByRole('radio', { name: '到店自提' }).click()
    await button(page, '请选择自提门店').click()
    await page.getByRole('radio').first().click()
    await expect(collector).toBeVisible()
  }
  await buyNow(page, 1, 100)
  await collect()
  await collector.fill('林小雨')
  const other = await page.context().newPage()
  await open(other, '/pages/login/login')
  await passLogin(other, '13800138001')
  await expectMember(other, '周予安')
  await page.reload()
  await collect()
  await expect(collector).toHaveValue('')
})

test('an order that closes while its payment page is open takes its button along', async ({ page, world }) => {
  const unpaid = world.orders.find(({ status }) => status === 0)!
  await open(page, `/pages/order/order_payment?order_id=${unpaid.id}&showPay=true&ordertype=GM`)
  await expect(payButton(page)).toBeVisible()
  unpaid.status = 6
  await payButton(page).click()
  await expect(text(page, '订单已关闭，请重新下单').first()).toBeVisible()
  await expect(payButton(page)).toHaveCount(0)

  // what it was made of has left the cart
  fillCart(world, [100, 1])
  await open(page, '/pages/pay/orderDetailsr?cart_id=1')
  await payButton(page).click()
  await button(page, '关闭').click()
  world.orders.at(-1)!.status = 6
  await payButton(page).click()
  await expect(button(page, '返回购物车')).toBeVisible()
  await expect(payButton(page)).toHaveCount(0)
})

test('an address that was edited elsewhere is shown first; a shop that closes its order is named, and the other one is paid', async ({ page, world }) => {
  const user_id = fillCart(world, [100, 1], [300, 1])
  const address = world.addresses.find(one => one.user_id === user_id && one.is_default)!
  await open(page, '/pages/pay/orderDetailsr?cart_id=1,2')
  await expect(seen(page, address.address)).toBeVisible()
  await atRest(page)
  address.address = '刚搬来的路 9 号'
  await payButton(page).click()
  await expect(seen(page, '收货地址有变动')).toBeVisible()
  await expect(seen(page, '刚搬来的路 9 号')).toBeVisible()

  await payButton(page).click()
  await button(page, '关闭').click()
  const [first, second] = world.orders.slice(-2)
  close(world, first)
  await payButton(page).click()
  await expect(seen(page, `${world.merchants[0].name}已关闭订单`)).toBeVisible()
  await expect(seen(page, first.lines[0].name)).toHaveCount(0)
  await expect(seen(page, '商家改价')).toHaveCount(0)
  await payButton(page).click()
  await typePassword(page)
  await expect(seen(page, '付款成功')).toBeVisible()
  expect([first.status, second.status]).toEqual([6, 1])
})

test('an order that its shop sends elsewhere at another price says both before it is paid', { tag: '@full' }, async ({ page, world }) => {
  await buyNow(page, 1, 100)
  await payButton(page).click()
  await button(page, '关闭').click()
  const order = world.orders.at(-1)!
  order.consignee.address = '刚搬来的路 9 号'
  order.z_price += 8
  await payButton(page).click()
  await expect(seen(page, '商家修改了收货地址')).toBeVisible()
  await expect(seen(page, `订单金额有变动，请确认后付款：￥${order.z_price.toFixed(2)}`)).toBeVisible()
  await expect(seen(page, '刚搬来的路 9 号')).toBeVisible()
  await payButton(page).click()
  await typePassword(page)
  await expect(seen(page, '付款成功')).toBeVisible()
})

test('of orders that are paid together one is paid elsewhere: that is no payment of the other one, which is paid by itself', async ({ page, world }) => {
  const user_id = fillCart(world, [100, 1], [300, 1])
  await open(page, '/pages/pay/orderDetailsr?cart_id=1,2')
  await page.getByRole('radio', { name: '微信支付' }).click()
  await payButton(page).click()
  const leave = page.frameLocator('iframe').getByRole('button', { name: '取消支付' })
  await expect(leave).toBeVisible()
  const [first, second] = world.orders.slice(-2)
  markPaid(world, first, 'channel')
  await leave.click()
  await expect(seen(page, '付款已取消')).toBeVisible()

  // the next tap comes while the order is read anew
  let tell = () => {}
  const told = new Promise<void>(resolve => tell = resolve)
  await page.route('**/index.php*', async (route) => {
    if (/app=settlement/.test(route.request().postData() ?? '')) await told
    await route.continue()
  })
  await page.getByRole('radio', { name: '余额支付' }).click()
  await payButton(page).click()
  await expect(seen(page, `订单金额有变动，请确认后付款：￥${second.z_price}`)).toBeVisible()
  await payButton(page).click()
  tell()
  await expect(button(page, '6')).toBeVisible()
  await expect(seen(page, first.lines[0].name)).toBeVisible()
  await expect(seen(page, /商家改价|已关闭订单/)).toHaveCount(0)
  await typePassword(page)
  await expect(seen(page, '付款成功')).toBeVisible()
  await expect(seen(page, `￥${second.z_price}`)).toBeVisible()
  expect([second.status, balanceOf(world.wallets.find(wallet => wallet.user_id === user_id)!)]).toEqual([1, 1000 - second.z_price])
})

test('a shop that closes its order ends the payment once the other one is paid elsewhere', async ({ page, world }) => {
  fillCart(world, [100, 1], [300, 1])
  await open(page, '/pages/pay/orderDetailsr?cart_id=1,2')
  await payButton(page).click()
  await button(page, '关闭').click()
  const [first, second] = world.orders.slice(-2)
  markPaid(world, first, 'channel')
  close(world, second)
  await payButton(page).click()
  await expect(button(page, '返回购物车')).toBeVisible()
  await expect(seen(page, '付款成功')).toHaveCount(0)
})

test('an order that was deleted elsewhere leaves the one beside it to be paid, and its own payment page says so', async ({ page, world }) => {
  fillCart(world, [100, 1], [300, 1])
  await open(page, '/pages/pay/orderDetailsr?cart_id=1,2')
  await payButton(page).click()
  await button(page, '关闭').click()
  const [first, second] = world.orders.slice(-2)
  const erase = (order: typeof first) => {
    close(world, order)
    order.deleted = true
  }
  erase(first)
  await payButton(page).click()
  await expect(seen(page, first.lines[0].name)).toHaveCount(0)
  await expect(seen(page, `￥${second.z_price}`).last()).toBeVisible()

  await open(page, `/pages/order/order_payment?order_id=${second.id}&showPay=true&ordertype=GM`)
  await expect(payButton(page)).toBeVisible()
  await atRest(page)
  erase(second)
  await payButton(page).click()
  await expect(payButton(page)).toHaveCount(0)
  await expect(seen(page, '订单不存在').first()).toBeVisible()
})

test('a note stays with its shop when the goods of another one have left the cart', async ({ page, world }) => {
  const user_id = fillCart(world, [100, 1], [300, 1])
  await open(page, '/pages/pay/orderDetailsr?cart_id=1,2')
  const notes = page.locator('input').locator('visible=true')
  await notes.first().fill('给第一家')
  await notes.last().fill('给第二家')
  world.cart.shift()
  await seen(page, world.addresses.find(one => one.user_id === user_id && one.is_default)!.address).click()
  await button(page, '返回').click()
  await expect(notes).toHaveCount(1)
  await expect(notes).toHaveValue('给第二家')
  await payButton(page).click()
  await expect(button(page, '6')).toBeVisible()
  expect(world.orders.at(-1)).toMatchObject({ shop_id: 2, remark: '给第二家' })
})

test('one refusal of an order does not close it: the next tap pays', async ({ page, world }) => {
  const unpaid = world.orders.find(({ status }) => status === 0)!
  await open(page, `/pages/order/order_payment?order_id=${unpaid.id}&showPay=true&ordertype=GM`)
  await expect(payButton(page)).toBeVisible()
  await atRest(page)
  await page.route('**/index.php*', route => route.request().postData()?.includes('order_details') ? route.fulfill({ json: { code: 500, message: '系统维护中' } }) : route.continue())
  await payButton(page).click()
  await expect(seen(page, '系统维护中')).toBeVisible()
  await page.unroute('**/index.php*')
  await payButton(page).click()
  await typePassword(page)
  await expect(seen(page, '付款成功')).toBeVisible()
})

test('what has changed meanwhile is said before anything is ordered', async ({ page, world }) => {
  const before = world.orders.length
  const wallet = world.wallets.find(({ user_id }) => user_id === world.orders[0].user_id)!
  await buyNow(page, 1, 100)
  await expect(page.getByText('￥89.88').first()).toBeVisible()
  await atRest(page)
  sku(world, 100).price = 100
  await payButton(page).click()
  await expect(page.getByText('价格有变动，请确认后重新提交')).toBeVisible()
  await expect(page.getByText('￥100.00').first()).toBeVisible()
  sku(world, 100).stock = 0
  await payButton(page).click()
  // it stays there, and nothing can be paid
  await expect(page.getByText(/库存不足/).first()).toBeVisible()
  await expect(payButton(page)).toHaveClass(/btn--off/)

  await atRest(page)
  sku(world, 100).stock = 5
  await lookElsewhere(page)
  await expect(payButton(page)).not.toHaveClass(/btn--off/)
  wallet.pay_password = ''
  await page.reload()
  await payButton(page).click()
  await expect(page.getByText('您还没有设置支付密码，现在去设置吗？')).toBeVisible()
  expect(world.orders.length).toBe(before)

  await yes(page)
  await page.getByRole('button', { name: '获取验证码' }).click()
  await expect(page.getByText(/后重新获取/)).toBeVisible()
  const [code, first, again] = [1, 2, 3].map(at => page.locator('input').nth(at))
  await code.fill('123456')
  await first.fill('654321')
  await again.fill('654322')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('两次输入的密码不一致')).toBeVisible()
  await again.fill('654321')
  await page.getByRole('button', { name: '确定' }).click()
  await payButton(page).click()
  await typePassword(page, '654321')
  await expect(page.getByText('付款成功')).toBeVisible()
})

test('a flash sale is reckoned as a whole; an order that did not load cannot be paid', async ({ page, world }) => {
  await page.addInitScript(() => localStorage.setItem('language', 'en'))
  await buyNow(page, 4, 400, { num: 3, sec_id: world.flashSales.find(({ goods_id }) => goods_id === 4)!.id })
  await expect(page.getByText('9.2/10')).toBeVisible()
  await expect(page.getByText('￥426.60').first()).toBeVisible()
  await page.getByRole('radio', { name: 'Alipay' }).click()
  await page.getByRole('button', { name: 'Pay now' }).click()
  await page.frameLocator('iframe').locator('#pay').click()
  await expect(page.getByText('Thank you. We are getting your order ready.')).toBeVisible()
  expect(world.orders.at(-1)).toMatchObject({ otype: 'MS', z_price: 426.6, status: 1 })

  await open(page, '/pages/order/order_payment?order_id=99999&showPay=true')
  await expect(page.getByText('订单不存在')).toBeVisible()
  await expect(page.getByRole('button', { name: 'Pay now' })).toHaveCount(0)
})

test('a choice that the server did not take is not ordered in another form', async ({ page, world }) => {
  const before = world.orders.length
  await buyNow(page, 1, 100)
  const pickup = page.getByRole('radio', { name: '到店自提' })
  await expect(pickup).toBeVisible()
  await page.route('**/index.php*', route => route.fulfill({ json: { code: 500, message: '暂时不能自提' } }), { times: 1 })
  await pickup.click()
  await expect(seen(page, '暂时不能自提')).toBeVisible()
  await expect(page.getByRole('radio', { name: '快递配送' })).toBeChecked()
  await expect(payButton(page)).not.toHaveClass(/btn--off/)
  let lose = () => {}
  await page.route('**/index.php*', route => new Promise(resolve => lose = () => resolve(route.abort())), { times: 1 })
  await pickup.click()
  // at once: what takes long covers the screen
  await payButton(page).dispatchEvent('click')
  lose()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await expect(page.getByRole('radio', { name: '快递配送' })).toBeChecked()
  expect(world.orders.length).toBe(before)
  await payButton(page).click()
  await expect(page.getByText('请输入支付密码')).toBeVisible()
})

test('a coupon that has run out is refused once: the next tap orders without it', async ({ page, world }) => {
  const user_id = world.orders[0].user_id
  world.received = [1, 3].map(coupon_id => ({ id: coupon_id, coupon_id, user_id, used: '' }))
  await buyNow(page, 1, 100, { num: 3 })
  for (const coupon of ['店铺优惠券', '平台优惠券']) {
    await page.getByText(coupon).click()
    await page.getByRole('option').first().click()
  }
  await expect(seen(page, '￥184.36')).toBeVisible()
  await page.route('**/index.php*', (route) => {
    const form = new URLSearchParams(route.request().postData() ?? '')
    const runOut = form.get('app') === 'place' && (form.get('coupon_id') || /\d/.test(form.get('mch_coupons') ?? ''))
    return runOut ? route.fulfill({ json: { code: 500, message: '优惠券已过期' } }) : route.fallback()
  })
  world.received = []
  await payButton(page).click()
  await expect(seen(page, '优惠券已过期')).toBeVisible()
  await payButton(page).click()
  await expect(button(page, '6')).toBeVisible()
})

test('whoever goes back from the payment hears where the goods of the cart are', async ({ page, world }) => {
  fillCart(world, [100, 1])
  await open(page, '/pages/tabBar/shoppingCart')
  await page.getByRole('checkbox', { name: '全选' }).click()
  await page.getByRole('button', { name: '去结算(1)' }).click()
  await payButton(page).click()
  await button(page, '关闭').click()
  await button(page, '返回').click()
  await expect(seen(page, '商品已提交订单')).toBeVisible()
  await expect(seen(page, '购物车还是空的')).toBeVisible()
})

test('a cart that arrives late does not take back what was changed meanwhile', async ({ page, world }) => {
  fillCart(world, [100, 2])
  await open(page, '/pages/tabBar/shoppingCart')
  const more = page.getByRole('button', { name: '+' })
  await expect(more).toBeVisible()
  const tabs = page.locator('.uni-tabbar__item:visible')
  await tabs.nth(2).click()
  let arrive = () => {}
  const late = new Promise<void>(resolve => arrive = resolve)
  await page.route('**/index.php*', async (route) => {
    if (!/action=cart&app=index/.test(route.request().postData() ?? '')) return route.continue()
    const response = await route.fetch()
    await late
    await route.fulfill({ response })
  })
  await tabs.nth(1).click()
  await more.click()
  await expect.poll(() => world.cart[0].num).toBe(3)
  const arrived = page.waitForResponse('**/index.php*')
  arrive()
  await arrived
  await more.click()
  await expect.poll(() => world.cart[0].num).toBe(4)
})

test('what sold out on the way leads back to the cart, and the rest is bought; a closed shop sells nothing', async ({ page, world }) => {
  fillCart(world, [100, 1], [300, 1], [400, 1])
  world.merchants.find(({ id }) => id === 2)!.mch_status = 0
  await open(page, '/pages/tabBar/shoppingCart')
  await expect(page.getByText('失效商品 (1)')).toBeVisible()
  await page.getByRole('checkbox', { name: '全选' }).click()
  const settle = (count: number) => page.getByRole('button', { name: `去结算(${count})` }).click()
  sku(world, 400).stock = 0
  await settle(2)
  await expect(page.getByText(/库存不足/)).toBeVisible()
  await page.getByRole('button', { name: '返回购物车' }).click()
  await settle(1)

  await expect(payButton(page)).toBeVisible()
  sku(world, 100).stock = 0
  await payButton(page).click()
  await expect(page.getByText('该规格已售罄，请选择其他规格')).toHaveCount(2)
})

test('what was ticked to be bought is not deleted, and what was ticked to be deleted is not bought', async ({ page, world }) => {
  fillCart(world, [100, 1], [300, 1], [400, 1])
  const [bought, deleted, kept] = [100, 300, 400].map(cid => world.goods.find(({ skus }) => skus.some(({ id }) => id === cid))!.name)
  const tick = (name: string) => page.getByRole('checkbox', { name }).click()
  await open(page, '/pages/tabBar/shoppingCart')
  await tick(bought)
  await text(page, '编辑').click()
  await tick(deleted)
  await button(page, '删除').click()
  await yes(page)
  await expect(text(page, deleted)).toHaveCount(0)
  expect(world.cart).toHaveLength(2)
  await tick(kept)
  await text(page, '完成').click()
  await expect(button(page, '去结算(1)')).toBeVisible()
  await expect(page.getByRole('checkbox', { name: bought })).toBeChecked()
})

test('the cart holds whole pieces that can be bought, and lets go of the rest', async ({ page, world }) => {
  fillCart(world, [100, 2], [300, 1], [400, 1])
  sku(world, 300).stock = 0
  world.goods.find(({ id }) => id === 4)!.status = 3
  await open(page, '/pages/tabBar/shoppingCart')
  await expect(page.getByText('该规格已售罄，请选择其他规格')).toBeVisible()
  const { stock } = sku(world, 100)
  const field = page.locator('input').first()
  for (const [typed, kept] of [['9999', stock], ['0', 1], ['3', 3]]) {
    await field.fill(String(typed))
    await field.blur()
    await expect(field).toHaveValue(String(kept))
    await expect.poll(() => world.cart[0].num).toBe(kept)
  }
  await page.getByRole('button', { name: '清空失效商品' }).click()
  await expect(page.getByText('暂时不能购买')).toHaveCount(0)
  await page.getByText('编辑').click()
  await page.getByRole('checkbox', { name: '全选' }).click()
  await page.getByRole('button', { name: '删除' }).click()
  await yes(page)
  await expect(page.getByText('购物车还是空的')).toBeVisible()
  expect(world.cart).toEqual([])
  fillCart(world, [100, 1])
  await lookElsewhere(page)
  await expect(text(page, '编辑')).toBeVisible()
})
