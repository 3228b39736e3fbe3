import { button, expect, field, open, seen, tab, test, yes } from './app'
import { give, photo } from './files'

const HOME = '/pages/pagestore/tabbar/home'

test.describe('a boss without a store', () => {
  test.use({ person: '13800138008' })

  test('is led to the stores, opens the first one, earns points and works at once', async ({ page, world }) => {
    await open(page, HOME)
    await page.getByRole('button', { name: '添加线下门店' }).click()

    await give(page, photo, () => page.getByText('门店头像').click())
    await field(page, '请填写门店名称').fill('初见一店')
    await page.getByText('营业时间').click()
    await page.getByRole('option', { name: '10', exact: true }).first().click()
    await yes(page)
    await expect(page.getByText('10:30~17:30')).toBeVisible()
    await page.getByText('所在地区').click()
    await yes(page)
    await page.getByRole('button', { name: '地图定位' }).click()
    await field(page, '请输入 城市+地址').fill('杭州市湖畔')
    await page.getByText('查询').click()
    await page.getByRole('option', { name: '湖畔花园' }).click()
    await expect(page.getByText('已定位')).toBeVisible()
    await page.getByRole('button', { name: '提交' }).dblclick()
    await expect(page.getByText('元气值+20')).toBeVisible()
    await page.getByText('元气值+20').click()

    await expect(page.getByText('营业时间:10:30~17:30')).toBeVisible()
    const own = world.branches.filter(({ mch_id }) => mch_id === 4)
    expect(own).toMatchObject([{ name: '初见一店', img: expect.stringContaining('/uploads/'), business_status: '1', sheng: '北京市', xian: '西城区', is_default: 1 }])
    expect([own[0].longitude, own[0].latitude]).toEqual(['120.236120', '30.341580'])
    await button(page, '返回').click()
    await expect(page.getByRole('button', { name: '初见一店' })).toBeVisible()
    await open(page, '/pagesA/myStore/storeList?shop_id=4')
    await expect(page.getByRole('radio', { name: '初见一店' })).toBeVisible()
  })
})

test.describe('a boss', () => {
  test.use({ person: '13800138000' })

  test('changes a store and nothing else of it; one that is needed is not deleted', async ({ page, world }) => {
    // a server need not say that a store is open
    world.branches[0].business_status = ''
    const before = { ...world.branches[0] }
    await open(page, '/pages/pagestore/storeadmin/index')
    await page.getByRole('button', { name: '删除西湖店' }).click()
    await button(page, '确定').click()
    await expect(page.getByText('门店还有员工，不能删除')).toBeVisible()
    await page.getByRole('button', { name: '修改西湖店' }).click()
    await expect(button(page, /^营业状态 ?营业$/)).toBeVisible()
    await seen(page, '营业时间').click()
    await page.getByRole('option', { name: '22', exact: true }).nth(2).click()
    await yes(page)
    await page.getByRole('button', { name: '地图定位' }).click()
    await page.route('**/userShareAction', route => route.abort())
    await page.getByRole('button', { name: '提交' }).click()
    await expect(page.getByText('营业时间:09:30~22:00')).toBeVisible()
    expect(world.branches[0]).toEqual({ ...before, business_hours: '09:30~22:00' })
  })

  test('closes the shop, and the mall says so', async ({ page, world }) => {
    await open(page, HOME)
    await tab(page, '经营').click()
    await page.getByText('门店管理').click()
    await page.getByRole('button', { name: '商户信息设置' }).click()
    await page.getByText('营业状态').click()
    await page.getByRole('option', { name: '已打烊' }).click()
    await expect(page.getByText('修改成功')).toBeVisible()
    await page.getByText('联系地址').click()
    await field(page, '街道、楼栋、门牌号').fill('文三路 300 号')
    await page.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('文三路 300 号')).toBeVisible()
    expect(world.merchants[0].address).toBe('浙江省-杭州市-西湖区 文三路 300 号')
    await open(page, '/pagesA/store/store?shop_id=1')
    await expect(page.getByText('已打烊')).toBeVisible()
  })
})

test('a boss is asked about shared stores: adds, merges, undoes, hands in, and is asked again only about the rest', async ({ page, world }) => {
  async function logIn() {
    await open(page, '/pages/login/login')
    await page.getByText('验证码登录').click()
    await page.locator('input').nth(0).fill('13900139000')
    await page.getByRole('checkbox').click()
    await page.getByText('获取验证码').click()
    await page.locator('input').nth(1).fill('123456')
    await page.getByRole('button', { name: '登录', exact: true }).click()
  }
  const row = (name: string) => page.getByRole('checkbox', { name }).locator('visible=true')

  await logIn()
  await row('湖墅店').click()
  await button(page, '新增').click()
  await row('解放路店').click()
  await button(page, '合并').click()
  await button(page, '请选择').click()
  await page.getByRole('option', { name: '南枝总店' }).click()
  await expect(field(page, '请填写合并门店名')).toHaveValue('南枝总店')
  await field(page, '请填写合并门店名').fill('南枝解放路店')
  await button(page, '合并').last().click()
  await row('钱江店').click()
  await button(page, '新增').click()

  await page.getByRole('tab', { name: '已有门店' }).click()
  await expect(page.getByText('南枝解放路店')).toBeVisible()
  await button(page, '编辑').click()
  await row('钱江店').click()
  await button(page, '恢复').click()
  await expect(page.getByText('南枝 · 钱江店')).toHaveCount(0)

  await page.route('**/crmShareContactsConfirmSave', route => route.abort(), { times: 1 })
  await button(page, '提交').click()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await button(page, '提交').click()
  await expect(page.getByText('待办任务')).toBeVisible()
  expect(world.branches.filter(({ mch_id }) => mch_id === 2).map(({ name }) => name)).toEqual(['南枝解放路店', '南枝 · 湖墅店'])

  await page.evaluate(() => localStorage.clear())
  await logIn()
  await expect(row('钱江店')).toBeVisible()
  await expect(row('湖墅店')).toHaveCount(0)
})

test.describe('forms of a store', () => {
  test.use({ person: '13800138000' })

  test('a message leads to the tables of a store, which get a new one; a refused one says why', async ({ page, world }) => {
    await open(page, '/pages/pagestore/message/message')
    await page.getByText('门店表格').click()
    await page.getByRole('button', { name: '滨江店' }).click()
    await page.getByText('+新增表格').click()
    await field(page, '请填写').fill('新品体验')
    for (const day of ['选择开始时间', '选择结束时间']) {
      await page.getByText(day).click()
      await yes(page)
    }
    await page.getByRole('button', { name: '选择供应商' }).click()
    await page.getByRole('option', { name: '清荷肌研' }).click()
    await page.getByRole('button', { name: '确认' }).click()
    await expect(page.getByText('请选择品相')).toBeVisible()
    await page.getByRole('button', { name: '选择品项' }).click()
    await page.getByRole('option', { name: '光感焕肤' }).click()
    await page.getByRole('button', { name: '确认' }).click()
    await expect(page.getByRole('button', { name: '新品体验' })).toBeVisible()
    expect(world.storeTables.at(-1)).toMatchObject({ store_id: 12, title: '新品体验', item_id: 3 })
  })

  test('what was searched for is kept, and goes when it is cleared', async ({ page }) => {
    await open(page, '/pages/pagestore/search/index')
    await page.getByText('美甲').click()
    await page.getByRole('button', { name: '清空' }).click()
    await expect(page.getByRole('button', { name: '美甲' })).toHaveCount(2)
    await page.getByRole('button', { name: '清除历史搜索' }).click()
    await yes(page)
    await expect(page.getByText('历史搜索', { exact: true })).toHaveCount(0)
  })
})

test('an employee, or another merchant, changes no store', async ({ request, world }) => {
  const before = structuredClone([world.branches, world.merchants])
  for (const phone of ['13800138002', '13900139000']) {
    const login = await request.post('/api/mch/authorization/login', { data: { phone, password: 'Abc123' } })
    const { access_id } = (await login.json()).data
    for (const m of ['edit_store_page', 'edit_store', 'del_store']) {
      const answer = await request.post('/index.php', { multipart: { access_id, module: 'app', action: 'mch', m, id: '13', shop_id: '1', name: '别人的店' } })
      expect(Number((await answer.json()).code)).toBe(500)
    }
  }
  expect([world.branches, world.merchants]).toEqual(before)
})

test.describe('the orders of a store', () => {
  test.use({ person: '13800138000' })

  test('are searched and filtered', async ({ page }) => {
    await open(page, '/pages/pagestore/storeadmin/orderManage')
    await expect(page.getByRole('button', { name: '搜索' })).toBeVisible()
    const filter = page.getByRole('button', { name: '筛选' })
    await filter.click()
    // the panel lies over the tabs: nothing of them takes its taps
    await page.getByRole('radio', { name: '今天' }).click()
    await expect(page.getByRole('radio', { name: '今天' })).toBeChecked()
    await page.getByRole('button', { name: '确定' }).click()
    await expect(page.getByText('时间范围')).toBeHidden()
  })
})
