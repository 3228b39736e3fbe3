import type { Page } from '@playwright/test'
import { answerNothing, atRest, button, expect, field, loseAnswer, open, scrollTo, seen, test, text } from './app'

test.use({ person: '13800138000' })

async function withCourier(page: Page, number: string) {
  await page.getByRole('button', { name: '快递公司' }).locator('visible=true').click()
  await page.getByRole('option', { name: '顺丰速运' }).click()
  await field(page, '请输入快递单号').fill(number)
  await button(page, '提交').click()
}

test('a shop lowers a price, and sends what it ticks; the shopper follows both parcels', async ({ page, world, another }) => {
  const sold = world.orders.filter(({ user_id }) => user_id !== world.people[0].id)
  const [unpaid, order] = [sold.find(({ status }) => status === 0)!, sold.find(({ lines, status }) => status === 1 && lines.length === 3)!]
  await open(page, '/pagesA/myStore/myOrder')
  await page.getByRole('tab', { name: /待付款\(/ }).click()
  const card = page.locator('.order', { hasText: unpaid.sNo })
  await card.getByRole('button', { name: '编辑订单' }).click()
  const price = page.locator('input').locator('visible=true').last()
  const opened = unpaid.z_price.toFixed(2)
  await expect(price).toHaveValue(opened)
  let lost = false
  await page.route('**/index.php*', async (route) => {
    if (lost || !route.request().postData()?.includes('order_edit')) return route.fallback()
    lost = true
    await route.fetch()
    await route.abort()
  })
  await price.fill('5')
  await button(page, '完成').click()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  expect(unpaid.z_price).toBe(5)
  await expect(price).toHaveValue('5.00')
  // a price that was put back is saved, too
  await price.fill(opened)
  await button(page, '完成').click()
  await expect.poll(() => unpaid.z_price).toBe(Number(opened))
  await button(page, '编辑').click()
  await price.fill('50.5')
  await button(page, '完成').click()
  await expect(page.getByText('商家改价优惠')).toBeVisible()
  await expect.poll(() => unpaid.z_price).toBe(50.5)
  await button(page, '返回').click()
  await expect(card.getByText('50.50')).toBeVisible()

  await page.getByRole('tab', { name: /待发货\(/ }).click()
  const three = page.locator('.order', { hasText: order.sNo })
  for (const { name } of order.lines.slice(0, 2)) await three.getByRole('checkbox', { name }).click()
  await three.getByRole('button', { name: '发货' }).click()
  await withCourier(page, 'SF12A')
  await expect(three.getByRole('checkbox', { name: order.lines[0].name })).toHaveCount(0)
  await three.getByRole('checkbox', { name: order.lines[2].name }).click()
  await three.getByRole('button', { name: '发货' }).click()
  await withCourier(page, 'SF12B')
  await expect(three).toHaveCount(0)
  expect([order.status, order.parcels.map(({ number }) => number)]).toEqual([2, ['SF12A', 'SF12B']])

  const buyer = await another(world.people.find(({ id }) => id === order.user_id)!.mobile)
  await open(buyer, `/pagesB/expressage/expressage?sNo=${order.sNo}`)
  for (const number of ['SF12A', 'SF12B']) await expect(buyer.getByText(number)).toBeVisible()
})

test('requests are answered: a refund, a replacement, and goods that are not taken back', async ({ page, world }) => {
  const of = (re_type: number, r_type: number) => world.afterSales.filter(one => one.re_type === re_type && one.r_type === r_type).pop()!
  const [refund, returned, exchange] = [of(2, 0), of(1, 3), of(3, 3)]
  const orderOf = ({ line_id }: typeof refund) => world.orders.find(({ lines }) => lines.some(({ id }) => id === line_id))!
  const cardOf = (request: typeof refund) => page.locator('.order', { hasText: orderOf(request).sNo })
  // it was collected at the store
  orderOf(refund).self_lifting = 1
  await open(page, '/pagesA/myStore/myOrder?status=sh')
  await cardOf(refund).getByRole('button', { name: '审核' }).click()
  await button(page, '通过').click()
  await field(page, '请输入退款金额').fill('99999')
  await expect(page.locator('input').locator('visible=true').last()).toHaveValue(refund.amount.toFixed(2))
  await button(page, '确定').click()
  await expect(cardOf(refund).getByText('退款成功')).toBeVisible()
  expect(refund.r_type).toBe(4)

  await scrollTo(page, cardOf(exchange))
  await cardOf(exchange).getByRole('button', { name: '审核' }).click()
  await button(page, '通过').click()
  await page.getByText('去寄出', { exact: true }).click()
  await withCourier(page, 'SF77')
  await expect(page.getByText('SF77（顺丰速运）')).toBeVisible()
  expect(exchange.r_type).toBe(11)
  await button(page, '返回').click()

  await cardOf(returned).getByRole('button', { name: '审核' }).click()
  await button(page, '拒绝').click()
  await field(page, '请输入拒绝原因').fill('已经拆封')
  await button(page, '确定').click()
  await expect(page.locator('.value', { hasText: '已经拆封' })).toBeVisible()
  await button(page, '返回').click()
  await page.getByRole('tab', { name: '全部' }).click()
  await field(page, '搜索订单号').fill(orderOf(returned).sNo)
  await page.getByText('搜索', { exact: true }).click()
  await cardOf(returned).getByRole('button', { name: '发货' }).click()
  await withCourier(page, 'SF78')
  await expect.poll(() => returned.r_type).toBe(10)
})

test('the numbers on the tabs stay while a further page brings nothing at all; a tab on which nothing stands has none', async ({ page }) => {
  await answerNothing(page, /m=order_list&.*(page=(?!1\b)|order_type=send)/)
  await open(page, '/pagesA/myStore/myOrder')
  await scrollTo(page, seen(page, '没有更多了'))
  await page.getByRole('tab', { name: /待发货\([1-9]/ }).click()
  await expect(page.getByRole('tab', { name: '待发货', exact: true })).toBeVisible()
  await expect(page.getByRole('tab', { name: /待付款\([1-9]/ })).toBeVisible()
})

test('a search that was wiped out has ended with the next tab', async ({ page, world }) => {
  const order = world.orders.find(({ status, shop_id }) => status === 1 && shop_id === 1)!
  await open(page, '/pagesA/myStore/myOrder')
  await field(page, '搜索订单号').fill(' 没有这样的订单 ')
  await text(page, '搜索').click()
  await expect(seen(page, '暂无订单')).toBeVisible()
  await field(page, '搜索订单号').fill('')
  await page.getByRole('tab', { name: /待发货/ }).click()
  await scrollTo(page, page.locator('.order', { hasText: order.sNo }))
})

test('goods that somebody asks about are not sent before there is an answer', async ({ page, world }) => {
  const order = world.orders.find(({ status, shop_id, lines }) => status === 1 && shop_id === 1 && lines.length === 1)!
  world.afterSales.push({ ...world.afterSales.find(({ r_type }) => !r_type)!, id: 9999, line_id: order.lines[0].id })
  await open(page, `/pagesA/myStore/order?order_id=${order.sNo}`)
  await button(page, '发货').click()
  await expect(page.getByText('这些商品有售后申请')).toBeVisible()
})

test('a return that was agreed to and never sent can still be refused', async ({ page, world }) => {
  const request = world.afterSales.find(({ re_type }) => re_type === 1)!
  Object.assign(request, { r_type: 1, sent: undefined })
  await open(page, `/pagesA/myStore/returnDetail?order_details_id=${request.line_id}`)
  await button(page, '拒绝').click()
  await expect(button(page, '通过')).toHaveCount(0)
  await field(page, '请输入拒绝原因').fill('一直没有寄回')
  await button(page, '确定').click()
  await expect(page.locator('.value', { hasText: '一直没有寄回' })).toBeVisible()
  expect(request.r_type).toBe(2)
})

test('a parcel whose address a colleague has just changed waits until the shop has seen the new one', async ({ page, world }) => {
  const order = world.orders.find(({ lines, status }) => status === 1 && lines.length === 3)!
  await open(page, `/pagesA/myStore/shipments?sNo=${order.sNo}`)
  await text(page, '全选').click()
  await button(page, '发货').click()
  await expect(seen(page, order.consignee.address)).toBeVisible()
  await atRest(page)
  order.consignee.address = '新搬来的街 8 号'
  await withCourier(page, 'SF12C')
  await expect(seen(page, '刚被改过')).toBeVisible()
  await expect(seen(page, '新搬来的街 8 号')).toBeVisible()
  expect(order.parcels).toEqual([])
  await button(page, '提交').click()
  await expect.poll(() => order.parcels).toMatchObject([{ number: 'SF12C' }])
})

test('a refund whose answer was lost is sent again, and paid once; whoever sends the goods sees it', { tag: '@full' }, async ({ page, world }) => {
  const order = world.orders.find(({ lines, status }) => status === 1 && lines.length === 3)!
  await open(page, `/pagesA/myStore/order?order_id=${order.sNo}`)
  await button(page, '申请退款').first().click()
  await page.locator('input').locator('visible=true').last().fill('5')
  await loseAnswer(page, '**/index.php*')
  await button(page, '确定').click()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await button(page, '确定').click()
  await expect(page.getByText('退款成功')).toBeVisible()
  expect(world.afterSales.filter(({ line_id }) => line_id === order.lines[0].id).map(({ amount }) => amount)).toEqual([5])
  await expect(text(page, '已退款 ￥5.00')).toBeVisible()
  await button(page, '发货').click()
  await expect(text(page, '全选')).toBeVisible()
  await expect(text(page, '已退款 ￥5.00')).toBeVisible()
})

test('goods whose money is back are called so, without a word of points', async ({ page, world }) => {
  const order = world.orders.find(({ lines, status }) => status === 1 && lines.length === 3)!
  const [{ id: line_id, price, num }] = order.lines
  world.afterSales.push({ ...world.afterSales[0], id: 9000, line_id, re_type: 2, r_type: 4, amount: price * num })
  await open(page, `/pagesA/myStore/order?order_id=${order.sNo}`)
  await button(page, '申请退款').first().click()
  await expect(seen(page, '这件商品的钱已经退回')).toBeVisible()
})

test('one piece is handed over by its code, the rest by a scan @browser', async ({ page, world }) => {
  const order = world.orders.find(({ status, self_lifting }) => status === 2 && self_lifting)!
  order.shop_id = 1
  Object.assign(order.lines[0], { num: 3 })
  order.lines.length = 1
  await open(page, '/pagesA/myStore/QRcode')
  await button(page, '输入核销码').click()
  await field(page, '请输入核销码').fill(order.extraction_code)
  await button(page, '查询').click()
  await expect(page.getByText('0/3')).toBeVisible()
  await button(page, '核销').dblclick()
  await expect(page.getByText('1/3')).toBeVisible()
  expect(order.collected).toBe(1)
  await button(page, '返回').click()
  await loseAnswer(page, '**/index.php*')
  for (const said of ['网络连接失败', '验证成功']) {
    await button(page, '扫一扫').click()
    await page.locator('.uni-modal input, .uni-modal textarea').fill(order.extraction_code)
    await page.locator('.uni-modal').getByText('确定').click()
    await expect(page.getByText(said)).toBeVisible()
  }
  await button(page, '查看订单').click()
  await expect(page.getByText('已完成')).toBeVisible()
  expect([order.status, order.collected]).toEqual([3, 3])
})
