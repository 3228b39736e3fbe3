import { button, expect, field, open, seen, swipe, tab, tapBeside, test, yes } from './app'
import { give, photo } from './files'

test.describe('a boss without any store', () => {
  test.use({ person: '13800138008' })

  test('applies for a shop, is refused, applies again, and it opens', async ({ page, world }) => {
    const merchant = world.merchants[3]
    /** The minute that a decision takes is over. */
    const decide = () => merchant.application!.sent = new Date(0)
    await open(page, '/pages/pagestore/tabbar/home')
    // whoever has no store is led to where one is made, once
    await expect(button(page, '添加线下门店')).toBeVisible()
    await button(page, '返回').click()
    await page.getByRole('link', { name: '商城' }).click()
    await button(page, '关闭').click()
    await tab(page, '个人中心').click()
    await button(page, '我的店铺').click()
    await button(page, '申请开店').click()
    await field(page, '请输入店铺名称').fill('栖禾美学')
    await field(page, '请简单介绍店铺').fill('安静的小店')
    await expect(page.getByText('店铺名称已存在')).toBeVisible()
    await field(page, '请输入店铺名称').fill('初见小铺')
    await field(page, '请输入经营范围').fill('护肤')
    await expect(page.getByText('店铺名称已存在')).toHaveCount(0)
    await field(page, '请输入申请人姓名').fill('初见')
    await field(page, '请输入身份证号').fill('33010619900101123X')
    await field(page, '请输入手机号码').fill('13800138008')
    await page.getByText('请选择联系地址').click()
    await button(page, '保存').click()
    await expect(page.getByText('请选择地区并填写详细地址')).toBeVisible()
    await page.getByText('所在地区').click()
    await yes(page)
    await field(page, '街道、楼栋、门牌号').fill('文一路 1 号')
    await button(page, '保存').click()
    await page.getByRole('radio', { name: '企业' }).click()
    await button(page, '提交申请').click()
    await expect(page.getByText('请先阅读并同意入驻协议')).toBeVisible()
    await page.getByRole('link', { name: '商户入驻协议' }).click()
    await expect(page.getByText('一、入驻条件')).toBeVisible()
    await button(page, '返回').click()
    await page.getByRole('checkbox', { name: '我已阅读并同意' }).click()
    await button(page, '提交申请').dblclick()
    await expect(page.getByText('提交成功')).toBeVisible()

    await button(page, '返回').click()
    await button(page, '我的店铺').click()
    await expect(page.getByText('申请审核中')).toBeVisible()
    decide()
    await button(page, '返回').click()
    await button(page, '我的店铺').click()
    await expect(page.getByText('企业店铺需要上传营业执照')).toBeVisible()

    await button(page, '重新申请').click()
    await expect(field(page, '请输入店铺名称')).toHaveValue('初见小铺')
    await give(page, photo, () => button(page, '上传').click())
    await page.getByRole('checkbox', { name: '我已阅读并同意' }).click()
    await button(page, '提交申请').click()
    await expect(page.getByText('提交成功')).toBeVisible()
    decide()
    await button(page, '返回').click()
    await button(page, '我的店铺').click()
    await expect(page.getByText('初见小铺')).toBeVisible()
    expect(merchant).toMatchObject({ shop: 2, name: '初见小铺', address: expect.stringContaining('文一路 1 号'), application: { upImg: expect.stringContaining('/uploads/') } })
  })
})

test.describe('somebody without a shop, or with a new one', () => {
  test.use({ person: '13800138002' })

  test('applies as a shopper, and adds a first store as its boss', async ({ page, world }) => {
    const shopper = world.people.find(({ mobile }) => mobile === '13800138002')!
    const { mch_id } = shopper
    Object.assign(shopper, { mch_id: 0, mch_store_id: 0 })
    await open(page, '/pagesA/myStore/myStore')
    await button(page, '申请开店').click()
    await expect(field(page, '请输入店铺名称')).toBeVisible()

    // a login that has registered names no other merchant
    Object.assign(shopper, { mch_id, is_boss: 1 })
    world.branches = world.branches.filter(branch => branch.mch_id !== mch_id)
    await page.evaluate(() => localStorage.removeItem('bind_mch_id'))
    await open(page, '/pagesA/myStore/storeList?status_class=1')
    await button(page, '添加门店').click()
    await expect(field(page, '请输入门店名称')).toBeVisible()
  })
})

test.describe('a boss', () => {
  test.use({ person: '13800138000' })

  test('sees who came, and what came in, today', async ({ page, another, world }) => {
    world.shopVisits = []
    world.fundsEntries = [{ id: 1, owner: 'merchant 1', type_name: '商城订单', remake: '', price: 88.5, integral: 0, created: new Date() }]
    const guest = await another('13900139000')
    await open(guest, '/pagesA/store/store?shop_id=1')
    await expect(guest.getByText('件商品在售')).toBeVisible()
    // who looks at the own goods is no visitor
    await open(page, '/pagesA/store/store?shop_id=1')
    await expect(page.getByText('件商品在售')).toBeVisible()
    await open(page, '/pagesA/myStore/myStore')
    await expect(button(page, '今日访客')).toContainText('1')
    await expect(button(page, '今日收入')).toContainText('88.50')
    await expect(button(page, '账户余额')).toContainText('88.50')
  })

  test('sees all visits, however few people they fold into', async ({ page, world }) => {
    const now = Date.now()
    world.shopVisits = Array.from({ length: 60 }, (_, at) => ({ user_id: world.people[Math.floor(at / 20)].id, mch_id: 1, event: '浏览了店铺', at: new Date(now - at * 1000) }))
    await open(page, '/pagesA/myStore/myCli')
    await expect(page.getByText(world.people[2].nickname).last()).toBeVisible()
    await expect(page.getByText('没有更多了')).toBeVisible()
  })

  test('takes somebody in by a link, moves them to a new store, and lets them go', async ({ page, another, world }) => {
    await open(page, '/pagesA/myStore/myStore')
    await button(page, '门店管理').click()
    await button(page, '添加门店').click()
    await button(page, '保存').click()
    await expect(page.getByText('请先补充头像信息!')).toBeVisible()
    await give(page, photo, () => page.getByText('头像设置').click())
    await field(page, '请输入门店名称').fill('城西店')
    await page.getByText('请选择营业时间').click()
    await yes(page)
    await button(page, '保存').click()
    await expect(page.getByText('城西店')).toBeVisible()
    await expect(page.getByText('营业时间 12:30~17:30')).toBeVisible()
    await button(page, '返回').click()

    await button(page, '我的员工').click()
    await button(page, '邀请员工加入').click()
    await expect(page.getByText('微信', { exact: true })).toBeVisible()
    const newcomer = await another()
    await open(newcomer, '/pages/tabBar/home')
    await expect(tab(newcomer, '购物车')).toBeVisible()
    await open(newcomer, `/pagesA/myStore/addStaff?type=0&key=${world.invitations[world.invitations.length - 1].key}`)
    await newcomer.getByText('请选择归属门店').click()
    await newcomer.getByRole('option', { name: '西湖店' }).click()
    await field(newcomer, '请输入您的姓名').fill('阿初')
    await field(newcomer, '请输入要绑定的手机号').fill('13700137000')
    await newcomer.getByText('获取验证码').click()
    await field(newcomer, '请输入验证码').fill('123456')
    await field(newcomer, '请输入密码').fill('Qihe2026')
    await field(newcomer, '请再次确认密码').fill('Qihe2026')
    await button(newcomer, '确认加入').click()
    await yes(newcomer)
    await expect(newcomer.getByText('关注公众号')).toBeVisible()
    await newcomer.goBack()
    await expect(newcomer.getByText('关注公众号')).toBeHidden()

    await tapBeside(page)
    await button(page, '返回').click()
    await button(page, '我的员工').click()
    await page.getByText('请选择', { exact: true }).click()
    await page.getByRole('option', { name: '西湖店' }).click()
    const row = page.getByRole('listitem', { name: '阿初' })
    /** Draws the row aside, once no sheet lies over it any more. */
    async function draw(action: string) {
      await expect(async () => {
        const { x, y, width, height } = (await row.boundingBox())!
        await swipe(page, [x + width - 20, y + height / 2], [x + 20, y + height / 2])
        await expect(button(page, action)).toBeVisible({ timeout: 1000 })
      }).toPass()
      await button(page, action).click()
    }
    await expect(row).toContainText('西湖店')
    await draw('修改门店')
    await page.getByRole('option', { name: '城西店' }).click()
    await expect(row).toHaveCount(0)
    await page.getByText('西湖店', { exact: true }).first().click()
    await page.getByRole('option', { name: '所有门店' }).click()
    await expect(row).toContainText('城西店')
    await draw('删除')
    await yes(page)
    await expect(row).toHaveCount(0)
    expect(world.people.find(({ nickname }) => nickname === '阿初')).toMatchObject({ mch_id: 0, mch_store_id: 0 })
  })

  test('a store that has moved has no old place on the map; one that is needed stays', async ({ page, world }) => {
    await open(page, '/pagesA/myStore/storeList?status_class=1')
    await button(page, '编辑 滨江店').click()
    await button(page, '删除门店').click()
    await expect(page.getByText('门店还有员工，不能删除')).toBeVisible()
    await field(page, '街道、楼栋、门牌号').fill('江南大道 600 号')
    await button(page, '保存').click()
    await expect(page.getByText('江南大道 600 号')).toBeVisible()
    expect(world.branches[1]).toMatchObject({ address: '江南大道 600 号', longitude: '', latitude: '', business_hours: '09:30~21:00' })
  })

  test('a description that did not load is not shown as an empty one', async ({ page, world }) => {
    await page.route('**/getMchInfo', async (route) => {
      const json = await (await route.fetch()).json()
      delete json.data.shop_information
      await route.fulfill({ json })
    })
    await page.route('**/index.php*', route => /action=mch&m=index/.test(route.request().postData() ?? '') ? route.abort() : route.continue())
    await open(page, '/pagesA/myStore/storeSetup')
    await expect(seen(page, '网络连接失败')).toBeVisible()
    await page.unroute('**/index.php*')
    await button(page, '重试').click()
    await expect(seen(page, world.merchants[0].shop_information)).toBeVisible()
  })

  test('closes the shop for good once no order is open, and may apply again', async ({ page, world }) => {
    await open(page, '/pagesA/myStore/myStore')
    await button(page, '店铺设置').click()
    await expect(button(page, /经营范围.*护/)).toBeVisible()
    await page.getByText('店铺简介').click()
    await field(page, '用一句话介绍店铺').fill('新的简介')
    await yes(page)
    await expect(button(page, /店铺简介.*新的简介/)).toBeVisible()
    await button(page, '关闭店铺').click()
    await yes(page)
    await expect(page.getByText('店铺还有未完成的订单，不能关闭')).toBeVisible()

    world.orders = world.orders.filter(({ shop_id }) => shop_id !== 1)
    world.auctions = []
    await button(page, '关闭店铺').click()
    await yes(page)
    await button(page, '我的店铺').click()
    await expect(button(page, '申请开店')).toBeVisible()
    expect(world.merchants[0]).toMatchObject({ shop: 0, shop_information: '新的简介' })
    await open(page, '/pages/goods/goodsDetailed?pro_id=4')
    await page.getByText('立即购买').click()
    await expect(page.getByText('店铺已打烊，暂时不能购买')).toBeVisible()
  })

  test('only looks at the stores of another merchant', async ({ page }) => {
    await open(page, '/pagesA/myStore/storeList?status_class=1&shop_id=2')
    await expect(page.getByText('南枝总店')).toBeVisible()
    await expect(page.getByText('编辑')).toHaveCount(0)
    await expect(page.getByText('添加门店')).toHaveCount(0)
  })
})

test.describe('an employee', () => {
  test.use({ person: '13800138002' })

  test('finds the orders, and nothing that is the boss\'s', async ({ page, request }) => {
    await open(page, '/pagesA/myStore/myStore')
    await expect(button(page, '我的订单')).toBeVisible()
    for (const name of ['账户余额', '店铺设置', '我的员工', '门店管理']) await expect(button(page, name)).toHaveCount(0)

    const login = await request.post('/api/mch/authorization/login', { data: { phone: '13800138002', password: 'Abc123' } })
    const { access_id } = (await login.json()).data
    const said = async (m: string) => Number((await (await request.post('/index.php', { multipart: { access_id, module: 'app', action: 'mch', m, shop_id: '1', shop_information: '别人的' } })).json()).code)
    expect([await said('set_shop'), await said('cancellation_shop'), await said('apply'), await said('application')]).toEqual([500, 500, 500, 500])
    const moved = await request.post('/api/mchEmployee/changeEmployeeStore', { headers: { 'access-id': access_id }, data: { user_id: 104, mch_store_id: 12 } })
    expect((await moved.json()).message).toBe('只能修改自己的资料')
  })
})

test.describe('pages of the mall that links lead to', () => {
  test.use({ person: '13800138000' })

  test('list all goods, play a film, and share a card', async ({ page }) => {
    await open(page, '/pages/goods/goods')
    await expect(page.getByText('晨露舒缓修护面膜').first()).toBeVisible()
    await open(page, '/pages/liveReplay/liveReplay')
    await expect(page.getByText('没有可以播放的回放')).toBeVisible()
    await open(page, '/pagesC/shareDemo/shareDemo')
    await button(page, '分享给好友').click()
    await button(page, '二维码').click()
    await expect(button(page, '保存图片')).toBeVisible()
  })
})
