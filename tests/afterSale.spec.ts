import { expect, open, test, yes } from './app'

test.use({ person: '13800138000' })

test('a refund is asked for, followed and withdrawn', async ({ page, world }) => {
  const order = world.orders.find(({ status, self_lifting }) => status === 2 && !self_lifting)!
  const [line] = order.lines
  await open(page, `/pages/order/order?order_id=${order.id}`)
  await page.getByRole('button', { name: '申请售后' }).first().click()
  await page.getByRole('button', { name: '退货退款' }).click()
  const amount = page.locator('input').first()
  await amount.fill('99999')
  await page.locator('textarea').fill('颜色不合适')
  await expect(amount).toHaveValue((line.price * line.num).toFixed(2))
  await page.getByRole('button', { name: '提交申请' }).click()
  await expect(page.getByText('退款申请已提交')).toBeVisible()
  expect(world.afterSales.at(-1)).toMatchObject({ line_id: line.id, re_type: 1, r_type: 0 })

  await page.getByRole('button', { name: '查看售后进度' }).click()
  await page.getByRole('button', { name: '撤销申请' }).first().click()
  await yes(page)
  await expect.poll(() => world.afterSales.some(({ line_id }) => line_id === line.id)).toBe(false)
})

test('after a refusal the form knows how much can come back by now, and keeps what is written', async ({ page, world }) => {
  const order = world.orders.find(({ status, self_lifting, lines }) => status === 2 && !self_lifting && lines.length === 1)!
  await open(page, `/pagesA/returnGoods/refund?refund_type=1&order_details_id=${order.lines[0].id}`)
  const amount = page.locator('input').first()
  await expect(amount).toHaveValue((order.z_price - order.freight).toFixed(2))
  await page.locator('textarea').fill('颜色不合适')
  order.z_price = order.freight + 5
  await page.getByRole('button', { name: '提交申请' }).click()
  await expect(amount).toHaveValue('5.00')
  await expect(page.locator('textarea')).toHaveValue('颜色不合适')
  await page.getByRole('button', { name: '提交申请' }).click()
  await expect(page.getByText('退款申请已提交')).toBeVisible()
})

test('each row gives back its share of what was paid; after a refusal a new request goes its own way', async ({ page, world }) => {
  const order = world.orders.find(({ status, lines }) => status === 5 && lines.length === 2)!
  const goods = order.lines.map(({ price, num }) => price * num)
  const paid = goods[0] + goods[1] - 30
  order.z_price = paid + order.freight

  for (const amount of goods) {
    const share = paid * amount / (goods[0] + goods[1])
    await open(page, `/pages/order/order?order_id=${order.id}`)
    await page.getByRole('button', { name: '申请售后' }).locator('visible=true').first().click()
    await page.getByRole('button', { name: '退货退款' }).click()
    await expect.poll(async () => Math.abs(Number(await page.locator('input').first().inputValue()) - share)).toBeLessThan(0.015)
    await page.locator('textarea').fill('不适合')
    await page.getByRole('button', { name: '提交申请' }).click()
    await expect(page.getByText('退款申请已提交')).toBeVisible()
  }
  const asked = world.afterSales.filter(({ line_id, r_type }) => r_type === 0 && order.lines.some(({ id }) => id === line_id))
  expect(Math.round(asked.reduce((sum, { amount }) => sum + amount * 100, 0))).toBe(paid * 100)

  await page.getByRole('button', { name: '查看售后进度' }).click()
  await expect(page.getByText('等待商家审核')).toHaveCount(3)
  await expect(page.getByText('商家拒绝退款')).toHaveCount(1)
})

test('goods go back with a courier, and a replacement is received', async ({ page, world }) => {
  await open(page, '/pagesA/afterSale/afterSale')
  await page.getByRole('button', { name: '填写物流' }).click()
  await page.getByRole('button', { name: '快递公司' }).click()
  await page.getByRole('option', { name: '顺丰速运' }).click()
  for (const [at, text] of ['SF123', '林知夏', '13800138000'].entries()) await page.locator('input').nth(at + 1).fill(text)
  await page.getByRole('button', { name: '提交', exact: true }).click()
  await expect(page.getByText('等待商家收货')).toBeVisible()
  expect(world.afterSales.some(({ sent }) => sent?.express_num === 'SF123')).toBe(true)

  await page.getByRole('button', { name: '确认收货' }).click()
  await yes(page)
  await expect(page.getByText('换货完成')).toBeVisible()
  await page.getByRole('button', { name: '查看物流' }).click()
  await expect(page.getByText('商品已寄出，等待商家收货')).toBeVisible()
})

test('several goods of an order are sent back with one request', async ({ page, world }) => {
  const order = world.orders.find(({ status, lines }) => status === 5 && lines.length === 2)!
  await open(page, `/pages/order/batchOrder?order_id=${order.id}`)
  await page.getByRole('checkbox', { name: '全选' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '退货退款' }).click()
  await page.locator('textarea').fill('都不适合')
  await page.getByRole('button', { name: '提交申请' }).click()
  await expect(page.getByText('退款申请已提交')).toBeVisible()
  expect(world.afterSales.slice(-2).map(({ line_id, amount }) => [line_id, amount])).toEqual(order.lines.map(({ id, price, num }) => [id, price * num]))
})
