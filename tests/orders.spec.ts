import { expect, expectRows, open, passLogin, test, yes } from './app'

test.use({ person: '13800138000' })

test('an unpaid order is cancelled and its goods can be sold again', async ({ page, world }) => {
  const order = world.orders.find(({ status }) => status === 0)!
  const sku = world.goods.flatMap(({ skus }) => skus).find(({ id }) => id === order.lines[0].sku_id)!
  const stock = sku.stock
  await open(page, '/pages/order/myOrder?status=1')
  await expect(page.getByText('￥255.00')).toBeVisible()
  await page.getByRole('button', { name: '取消订单' }).click()
  await yes(page)
  await expect(page.getByText('还没有相关订单')).toBeVisible()
  expect([order.status, sku.stock]).toEqual([6, stock + order.lines[0].num])

  await page.getByRole('tab', { name: '全部' }).click()
  await page.getByText(order.lines[0].name).first().click()
  await expect(page.getByText('订单详情')).toBeVisible()
  await page.getByRole('button', { name: '删除订单' }).locator('visible=true').click()
  await yes(page)
  await expect(page.getByText('我的订单', { exact: true })).toBeVisible()
  await expect(page.getByText('￥255.00')).toHaveCount(0)
})

test('the order that was received can be reviewed; a pickup order shows its code', async ({ page, world }) => {
  await open(page, '/pages/order/myOrder?status=3')
  await page.getByRole('button', { name: '核销码' }).click()
  const pickup = world.orders.find(({ status, self_lifting }) => status === 2 && self_lifting)!
  await expect(page.getByText(`核销码: ${pickup.extraction_code}`)).toBeVisible()
  await page.getByRole('button', { name: '关闭' }).click()

  const sent = world.orders.find(({ status, self_lifting }) => status === 2 && !self_lifting)!
  await page.getByText(sent.lines[0].name).click()
  await expect(page.getByText(sent.sNo)).toBeVisible()
  await page.getByRole('button', { name: '确认收货' }).click()
  await yes(page)
  await expect(page.getByText('交易成功')).toBeVisible()
  await expect(page.getByRole('button', { name: '评价' })).toBeVisible()
  expect(sent.status).toBe(3)
})

test('the list grows page by page, each order once', async ({ page, world }) => {
  await open(page, '/pages/order/myOrder')
  const own = world.orders.filter(({ user_id }) => user_id === world.orders[0].user_id)
  await expectRows(page, page.locator('.order'), own.map(({ lines }) => lines[0].name))
})

test('flash sales, group buys and a search list what they are about, however many other orders are newer', async ({ page, world }) => {
  const own = world.orders.filter(({ user_id }) => user_id === world.orders[0].user_id)
  const shows = async (fits: (order: typeof own[0]) => boolean) => {
    const found = own.filter(fits)
    await expect(page.locator('.order')).toHaveText(found.map(({ lines }) => new RegExp(lines[0].name)))
  }

  await open(page, '/pagesB/seckill/seckill_my')
  await shows(({ otype }) => otype === 'MS')
  await open(page, '/pagesA/group/groupOrder')
  await shows(({ otype }) => otype === 'pt')
  await page.getByRole('tab', { name: '拼团失败' }).click()
  await shows(({ otype, status }) => otype === 'pt' && [10, 11].includes(status))
  await page.getByRole('tab', { name: '待付款' }).click()
  await expect(page.getByText('您还没有相关的订单')).toBeVisible()

  const oldest = own.at(-1)!
  await open(page, `/pages/order/orderSearch?sreach_value=${oldest.sNo}`)
  await shows(order => order === oldest)
})

test.describe('addresses', () => {
  const kept = (page: import('@playwright/test').Page) => page.evaluate(() => JSON.parse(localStorage.getItem('dvn_address_id_def') ?? '{"data":null}').data)

  test('editing another address leaves the default; deleting the default forgets it everywhere', async ({ page, world }) => {
    await open(page, '/pages/address/receivingAddress?state_manage=2')
    await page.getByRole('button', { name: '编辑' }).nth(1).click()
    await expect(page.locator('input').first()).toHaveValue('周予安')
    const { province, city, county } = world.addresses[1]
    await page.getByText(`${province} ${city} ${county}`).click()
    await expect(page.getByRole('option', { selected: true })).toHaveText([province, city, county])
    await page.getByText('取消', { exact: true }).click()
    await page.locator('input').first().fill('周予安2')
    await page.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('周予安2')).toBeVisible()
    expect(await kept(page)).toBe(1)

    await page.getByRole('button', { name: '删除' }).first().click()
    await expect(page.getByText('这是默认地址，确定删除吗？')).toBeVisible()
    await yes(page)
    await expect(page.getByText('删除成功')).toBeVisible()
    expect(world.addresses.map(({ name, is_default }) => [name, is_default])).toEqual([['周予安2', 0]])
    expect(await kept(page)).toBeNull()
  })

  test('an address is added with its region, and one that is not complete is not', async ({ page, world }) => {
    await open(page, '/pages/address/addAddress?state_addre=1')
    const [name, phone, street] = [0, 1, 2].map(at => page.locator('input').nth(at))
    await name.fill('苏禾')
    await phone.fill('13800138003')
    await street.fill('解放路 88 号')
    await page.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('请填写完整信息')).toBeVisible()
    await page.getByText('请选择省市区').click()
    for (const place of ['浙江省', '宁波市', '鄞州区']) await page.getByRole('option', { name: place }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await page.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('添加成功')).toBeVisible()
    expect(world.addresses.at(-1)).toMatchObject({ name: '苏禾', province: '浙江省', city: '宁波市', county: '鄞州区', is_default: 0 })
  })
})

test.describe('a visitor', () => {
  test.use({ person: '' })

  test('is offered the login in place of orders, and comes back to them', async ({ page }) => {
    await open(page, '/pages/order/myOrder')
    await page.getByRole('button', { name: '去登录' }).click()
    await passLogin(page, '13800138000')
    await expect(page).toHaveURL(/myOrder/)
  })
})

test('the shopper has tabs of their own', async ({ page }) => {
  await open(page, '/pages/tabBar/my')
  const tabs = page.locator('.uni-tabbar__item:visible')
  await expect(tabs).toHaveText(['首页', '购物车', '个人中心'])
  await tabs.first().click()
  await page.getByRole('button', { name: '返回' }).click()
  await expect(tabs).toHaveText(['首页', '经营', '素材库', '学习', '我的'])
})

test('orders are found by what is in them, and their parcels are followed', async ({ page, world }) => {
  const order = world.orders.find(({ parcels }) => parcels.length === 2)!
  await open(page, '/pages/order/myOrder')
  await page.locator('input').fill('  ')
  await page.getByRole('button', { name: '搜索' }).click()
  await expect(page.getByText('请输入关键词')).toBeVisible()
  await page.locator('input').fill(order.sNo)
  await page.getByRole('button', { name: '搜索' }).click()
  await page.getByRole('button', { name: '查看物流' }).click()
  const [sent, waiting] = order.parcels
  await page.getByText(waiting.number).click()
  await expect(page.getByText('暂时没有物流信息~')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByText(sent.number).click()
  await expect(page.getByText(sent.steps[0].text)).toBeVisible()
})
