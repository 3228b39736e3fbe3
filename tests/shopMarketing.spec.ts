import { addDays, dayText } from '../src/rules/dates'
import { button, expect, field, lookElsewhere, open, seen, test, text, yes } from './app'

test.use({ person: '13800138000' })

test('a coupon for one class is issued, received and counts for that class alone; who holds it keeps it', async ({ page, world, another }) => {
  await open(page, '/pagesA/myStore/coupon')
  await page.getByRole('button', { name: '优惠券类型' }).click()
  await page.getByRole('option', { name: '折扣券' }).click()
  for (const [hint, text] of [['请输入优惠券名称', '面膜八五折'], ['请输入发行数量', '5'], ['如 8.5', '8.5'], ['0 为无门槛', '0']]) await field(page, hint).fill(text)
  await page.getByRole('radio', { name: '指定分类' }).click()
  await page.getByRole('button', { name: '选择分类' }).click()
  await page.getByRole('button', { name: '护肤' }).last().click()
  await page.getByRole('checkbox', { name: '面膜' }).click()
  await button(page, '保存').click()
  for (const day of ['开始时间', '结束时间']) {
    await page.getByRole('button', { name: day }).click()
    await button(page, '确定').click()
  }
  await button(page, '提交').click()
  await expect(page.getByText('面膜八五折')).toBeVisible()
  const coupon = world.coupons.at(-1)!
  expect(coupon).toMatchObject({ activity_type: 3, discount: 0.85, range: { type: 3, ids: [22] }, left: 5 })

  const [mask, other] = [true, false].map(inside => world.goods.find(({ mch_id, cid, mch_status, status }) => mch_id === 1 && (cid === 22) === inside && mch_status === 2 && status === 2)!)
  world.received.push({ id: 9001, coupon_id: coupon.id, user_id: world.people.find(({ mobile }) => mobile === '13800138003')!.id, used: '', at: new Date() })
  const settle = async (goods: typeof mask) => {
    const shopper = await another('13800138003')
    await open(shopper, `/pages/pay/orderDetailsr?canshu=true&product=${encodeURIComponent(JSON.stringify([{ pid: goods.id }, { cid: goods.skus[0].id }, { num: 1 }]))}`)
    await expect(shopper.getByText(goods.name)).toBeVisible()
    return shopper
  }
  const shopper = await settle(mask)
  await shopper.getByText('店铺优惠券').click()
  await expect(shopper.getByText('面膜八五折')).toBeVisible()
  await expect((await settle(other)).getByText('店铺优惠券')).toHaveCount(0)

  await button(page, '领取记录').first().click()
  await expect(page.getByText('苏禾')).toBeVisible()
  await button(page, '返回').click()
  await button(page, '删除').first().click()
  await yes(page)
  await expect(seen(page, '面膜八五折')).toHaveCount(0)
  await open(shopper, '/pagesB/coupon/mycoupon')
  await expect(shopper.getByText('面膜八五折')).toBeVisible()
})

test('the way back from the goods of a coupon leads to the coupon, without those that were taken out @browser', async ({ page, world }) => {
  await open(page, '/pagesA/myStore/coupon')
  await page.getByRole('radio', { name: '指定商品' }).click()
  await text(page, '请选择商品').click()
  const names = world.goods.filter(({ mch_id, mch_status, status }) => mch_id === 1 && mch_status === 2 && status === 2).slice(0, 3).map(({ name }) => name)
  const tick = (name: string) => page.getByRole('checkbox', { name }).locator('visible=true').click()
  for (const name of names) await tick(name)
  await button(page, '确定').click()
  await text(page, '已选 3 件商品').click()
  await text(page, '编辑').click()
  await tick(names[0])
  await text(page, '完成').click()
  await text(page, '编辑').click()
  await tick(names[1])
  await button(page, '删除').click()
  await expect(text(page, names[1])).toHaveCount(0)
  await page.goBack()
  await expect(text(page, '已选 2 件商品')).toBeVisible()
})

test('goods are entered in an activity, approved, and sold in the mall', { tag: '@full' }, async ({ page, world }) => {
  await open(page, '/pagesA/myStore/platform_activities')
  await page.locator('.activity', { hasText: '年货拼团节' }).getByRole('button', { name: '去报名' }).click()
  await button(page, '设置活动商品').click()
  for (const name of ['护肤', '眼部']) await page.getByRole('tab', { name }).click()
  const goods = page.getByRole('checkbox').filter({ hasText: '规格：' })
  await expect(goods.filter({ hasNotText: '眼霜' })).toHaveCount(0)
  await goods.first().click()
  await button(page, '添加到拼团').click()
  await field(page, '请输入活动库存').fill('99999')
  await button(page, '提交审核').click()
  await expect(page.getByText('活动库存不能大于商品库存')).toBeVisible()
  await button(page, '返回').click()
  await expect(page.getByText('确定离开吗')).toBeVisible()
  await text(page, '取消').click()
  await page.locator('input').locator('visible=true').last().fill('3')
  await button(page, '提交审核').click()
  await expect(page.getByText('审核中')).toBeVisible()
  const entry = world.activityEntries.at(-1)!
  entry.submitted = new Date(Date.now() - 60_000)
  await page.getByRole('tab', { name: '商品列表' }).click()
  await expect(page.getByText('￥').first()).toBeVisible()
  expect(entry).toMatchObject({ state: 2, num: 3 })
  expect(world.groupActivities.at(-1)).toMatchObject({ platform: 3, goods_id: entry.goods_id })

  // the answer is lost, and somebody else adds to it before the next tap
  await button(page, '增加库存').click()
  await page.locator('input').locator('visible=true').last().fill('4')
  let lost = false
  let others = 3
  await page.route('**/index.php*', async (route) => {
    if (lost || !route.request().postData()?.includes('modify_pro')) return route.fallback()
    lost = true
    await route.fetch()
    entry.num += others
    await route.abort()
  })
  await button(page, '确定').click()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await button(page, '确定').click()
  await expect(page.locator('.layer--open')).toHaveCount(0)
  await expect(page.getByText('库存 10')).toBeVisible()
  expect(entry.num).toBe(10)

  // what is seen to have arrived is done: the same amount once more is more
  others = 0
  lost = false
  for (const sum of [14, 18]) {
    await button(page, '增加库存').click()
    await page.locator('input').locator('visible=true').last().fill('4')
    await button(page, '确定').click()
    await expect(page.getByText(`库存 ${sum}`)).toBeVisible()
    await expect(page.locator('.layer--open')).toHaveCount(0)
  }
  expect(entry.num).toBe(18)

  // it is sold out while somebody looks up how many there are
  await button(page, '增加库存').click()
  entry.num = 0
  await lookElsewhere(page)
  await expect(page.getByText('库存 0')).toBeVisible()
  await page.locator('input').locator('visible=true').last().fill('2')
  await button(page, '确定').click()
  await expect(page.getByText('库存 2')).toBeVisible()
})

test('an amount becomes a code; whoever pays it is in the records, and the balance grows @browser', async ({ page, world, another }) => {
  await open(page, '/pagesA/myStore/cashier')
  await page.getByRole('button', { name: '二维码收款' }).click()
  await button(page, '确认').click()
  await field(page, '输入收款金额').fill('18.80')
  await button(page, '确认').click()
  await expect(page.getByText('￥18.80', { exact: true })).toBeVisible()
  await expect.poll(() => world.collections.length).toBe(1)
  const payers = [await another(), await another()]
  for (const payer of payers) await payer.goto(`/operator/pay/collect/${world.collections[0].token}`)
  for (const payer of payers) await payer.getByRole('button', { name: '确认支付' }).click()
  await expect(payers[0].getByText('支付成功')).toBeVisible()
  await expect(payers[1].getByText('请让商家出示新的收款码')).toBeVisible()
  expect(world.fundsEntries.at(-1)).toMatchObject({ owner: 'merchant 1', price: 18.8 })
  await page.getByRole('button', { name: '收款记录' }).locator('visible=true').click()
  await expect(page.getByText('18.80')).toBeVisible()
})

test('what employees sold by their links is counted for a span of days', async ({ page, world }) => {
  const employee = world.people.find(({ mobile }) => mobile === '13800138002')!
  const sold = world.orders.find(({ shop_id, status, user_id }) => shop_id === 1 && status === 5 && user_id !== employee.id)!
  sold.referrer = employee.id
  await open(page, '/pagesA/myStore/activityStatistics')
  await expect(page.getByText(`￥${sold.z_price.toFixed(2)}`)).toBeVisible()
  // the page was left open over night
  const tomorrow = addDays(new Date(), 1)
  await page.clock.setFixedTime(tomorrow)
  await lookElsewhere(page)
  await page.getByRole('button', { name: '时间选择' }).click()
  await yes(page)
  await expect(page.getByText(`${dayText(tomorrow)}-${dayText(tomorrow)}`)).toBeVisible()
  await expect(page.getByText(`￥${sold.z_price.toFixed(2)}`)).toHaveCount(0)

  // a group that failed has paid everybody back
  Object.assign(sold, { status: 11, created: new Date() })
  await page.reload()
  await expect(page.getByText(employee.nickname)).toBeVisible()
  await expect(page.getByText(`￥${sold.z_price.toFixed(2)}`)).toHaveCount(0)
})
