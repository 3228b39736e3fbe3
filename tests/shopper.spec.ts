import { matches } from '../server/secrets'
import { expect, open, tab, test, yes } from './app'
import { give } from './files'

const PHONE = '13800138002'
test.use({ person: PHONE })

test('the shopper sees what waits, and the areas that the operator has switched on', async ({ page, world }) => {
  const [{ id: goods_id, skus: [{ id: sku_id }] }] = world.goods
  const { id: user_id } = world.people.find(({ mobile }) => mobile === PHONE)!
  world.cart.push({ id: 901, user_id, goods_id, sku_id, num: 2 }, { id: 902, user_id, goods_id, sku_id: world.goods[0].skus[1].id, num: 3 })
  Object.assign(world.plugin, { PT: 1, MS: 0 })
  await open(page, '/pages/tabBar/my')
  await expect(page.getByRole('button', { name: '我的拼团' })).toBeVisible()
  await expect(page.getByRole('button', { name: '我的秒杀' })).toHaveCount(0)
  await expect(page.locator('uni-tabbar').getByText('5', { exact: true })).toBeVisible()
})

test('a member whose page does not load is no visitor, and tries again', async ({ page }) => {
  await page.route('**/index.php**', route => route.request().postData()?.includes('app=index') ? route.fulfill({ json: { code: 500, message: '服务器开小差了', data: null } }) : route.continue())
  await open(page, '/pages/tabBar/my')
  await expect(page.getByText('服务器开小差了')).toBeVisible()
  await expect(page.getByRole('button', { name: '去登录' })).toHaveCount(0)
  await page.unroute('**/index.php**')
  await page.getByRole('button', { name: '重试' }).click()
  await expect(page.getByText('陈小满')).toBeVisible()
})

test('the language is chosen on the shopper\'s page, and stays as it was when the server does not take it', async ({ page }) => {
  await open(page, '/pages/tabBar/my')
  await page.getByRole('button', { name: 'Language' }).click()
  await page.getByRole('option', { name: 'English' }).click()
  await expect(page.getByText('My orders')).toBeVisible()
  await page.reload()
  await expect(page.getByText('My orders')).toBeVisible()

  await page.route('**/index.php**', route => route.request().postData()?.includes('select_language') ? route.abort() : route.continue())
  await page.getByRole('button', { name: 'Language' }).click()
  await page.getByRole('option', { name: '中文' }).click()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await expect(page.getByText('My orders')).toBeVisible()
})

test('a shopper takes over the orders of an account under another number, with a code from there', async ({ page, world }) => {
  const [boss, person] = ['13800138000', PHONE].map(phone => world.people.find(({ mobile }) => mobile === phone)!)
  const count = (id: number) => world.orders.filter(({ user_id }) => user_id === id).length
  const both = count(boss.id) + count(person.id)
  await open(page, '/pages/my/gradeUse')
  await page.evaluate(() => localStorage.setItem('phoneNumbers', '13800138000'))
  await open(page, '/pages/tabBar/my')
  await expect(page.getByText('是否同步13800138000的账号信息')).toBeVisible()
  await yes(page)
  await page.getByRole('button', { name: '获取验证码' }).click()
  await page.locator('input').nth(1).fill('123456')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('我的收藏')).toBeVisible()
  expect([count(boss.id), count(person.id)]).toEqual([0, both])
})

test('the shopper chooses name, picture and, once, the birthday', async ({ page, world }) => {
  const person = world.people.find(({ mobile }) => mobile === PHONE)!
  person.nickname = ''
  await open(page, '/pages/tabBar/my')
  await expect(page.getByText(PHONE)).toBeVisible()
  await page.getByRole('button', { name: '个人资料' }).click()
  await page.getByRole('button', { name: '昵称' }).click()
  const name = page.locator('input:visible')
  await name.fill('七个字的新昵称')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('昵称最多6个字')).toBeVisible()
  await name.fill('满满')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('button', { name: '昵称' })).toContainText('满满')

  await give(page, { name: 'me.png', mimeType: 'image/png', buffer: Buffer.from('picture') }, () => page.getByRole('button', { name: '头像' }).click())
  await expect(page.getByText('头像已更新')).toBeVisible()

  await page.getByRole('button', { name: '生日' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.locator('uni-modal').getByText('确定', { exact: true }).click()
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect(page.getByRole('button', { name: '生日' })).toHaveCount(0)
  expect(person).toMatchObject({ nickname: '满满', headimgurl: expect.stringContaining('/uploads/'), birthday: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) })
})

test('the shopper secures the account: payment password, phone number, and last the login password', async ({ page, world }) => {
  const person = world.people.find(({ mobile }) => mobile === PHONE)!
  const wallet = world.wallets.find(({ user_id }) => user_id === person.id)!
  const field = (at: number) => page.locator('input:visible').nth(at)
  const tap = (name: string) => page.getByRole('button', { name }).locator('visible=true').click()

  await open(page, '/pagesB/setUp/setUp')
  await tap('修改支付密码')
  await expect(field(0)).toHaveValue(PHONE)
  await tap('获取验证码')
  await expect(page.getByText('S后重新获取')).toBeVisible()
  await field(1).fill('123456')
  await field(2).fill('012345')
  await field(3).fill('012346')
  for (const at of [2, 3]) await expect(field(at)).toHaveAttribute('type', 'password')
  await tap('确定')
  await expect(page.getByText('两次输入的密码不一致')).toBeVisible()
  await field(3).fill('012345')
  await tap('确定')
  await expect(page.getByText('支付密码已设置')).toBeVisible()
  expect(matches('012345', wallet.pay_password)).toBe(true)

  await tap('修改手机号码')
  await field(0).fill('13700137000')
  await tap('获取验证码')
  await field(1).fill('123456')
  await tap('确定')
  await expect(page.getByRole('button', { name: '修改手机号码' })).toContainText('13700137000')

  await tap('修改登录密码')
  await expect(field(0)).toHaveValue('13700137000')
  await tap('获取验证码')
  await field(1).fill('123456')
  await field(2).fill('Fresh9')
  await field(3).fill('Fresh9')
  await tap('确定')
  await expect(page.getByText('密码登录')).toBeVisible()
  expect([matches('Fresh9', person.password), [...world.logins.values()].includes(person.id)]).toEqual([true, false])
})

test('a phone number comes from WeChat inside it, and is proven by a code elsewhere', async ({ page, world, onPhone }) => {
  const person = world.people.find(({ mobile }) => mobile === PHONE)!
  await open(page, '/pages/my/authorization')
  const bind = page.getByText('微信手机号一键绑定')
  if (!onPhone) {
    world.wechatPhones.push({ sealed: 'sealed', phone: '13700137009' })
    await bind.evaluate(button => button.dispatchEvent(new CustomEvent('getphonenumber', { detail: { encryptedData: 'sealed', iv: 'iv' } })))
    await expect(page.getByText('手机号码已绑定')).toBeVisible()
    expect(person.mobile).toBe('13700137009')
    await expect(tab(page, '购物车')).toBeVisible()
    await open(page, '/pages/my/authorization')
  }
  await bind.click()
  await expect(page.getByText('请输入新的手机号码')).toBeVisible()
})

test('who logs out in the settings and closes the login is a visitor of the mall', async ({ page }) => {
  await open(page, '/pagesB/setUp/setUp')
  await page.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '关闭' }).locator('visible=true').click()
  await expect(page.getByText('登录后享受更多服务')).toBeVisible()
})

test('favourites open, lead to similar goods, and are given up together', async ({ page, world }) => {
  const { id: user_id } = world.people.find(({ mobile }) => mobile === PHONE)!
  const [first, second, gone] = world.goods
  world.favourites.push(...[first, second, gone].map(({ id }) => ({ user_id, goods_id: id })))
  world.followed = [{ user_id, mch_id: 1 }, { user_id: user_id + 1, mch_id: 1 }]
  gone.recycle = 1
  await open(page, '/pages/collection/collection')
  await page.getByText(gone.name).click()
  await expect(page.getByText('商品已删除').nth(1)).toBeVisible()
  await page.getByRole('button', { name: '管理' }).click()
  await page.getByRole('checkbox', { name: second.name }).click()
  await page.getByRole('button', { name: '完成' }).click()
  await page.getByRole('button', { name: '管理' }).click()
  await page.getByRole('checkbox', { name: first.name }).click()
  await page.getByRole('checkbox', { name: gone.name }).click()
  await page.getByRole('button', { name: '取消收藏' }).click()
  await expect(page.getByText(first.name)).toHaveCount(0)
  expect(world.favourites).toEqual([{ user_id, goods_id: second.id }])

  await page.getByRole('tab', { name: '店铺' }).click()
  await page.getByRole('checkbox', { name: '全选' }).click()
  await page.getByRole('button', { name: '取消收藏' }).click()
  await expect(page.getByText('还没有收藏的店铺')).toBeVisible()
  expect(world.followed).toEqual([{ user_id: user_id + 1, mch_id: 1 }])
})

test('what the operator wrote can be read, and asked for again after a lost connection', async ({ page }) => {
  await open(page, '/pages/my/gradeUse')
  await expect(page.getByText('会员等级')).toBeVisible()
  await page.route('**/index.php**', route => route.request().postData()?.includes('about_us') ? route.abort() : route.continue())
  await open(page, '/pages/my/aboutMe')
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await page.unroute('**/index.php**')
  await page.getByRole('button', { name: '重试' }).click()
  await expect(page.getByText('栖禾生活是栖禾门店的线上商城')).toBeVisible()
})
