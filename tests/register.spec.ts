import type { Page } from '@playwright/test'
import { button, expect, expectMember, field, loseAnswer, open, passLogin, seen, tab, test, yes } from './app'

async function fillStore(page: Page, phone: string) {
  await field(page, '请输入店铺名').fill('云朵小筑')
  await page.getByText('请选择经营范围').click()
  await page.getByRole('checkbox', { name: '皮肤管理' }).click()
  await page.getByRole('checkbox', { name: '美容护肤' }).click()
  await yes(page)
  await expect(page.getByText('美容护肤,皮肤管理', { exact: true })).toBeVisible()
  await field(page, '请输入负责人').fill('云朵朵')
  await field(page, '请输入手机号').fill(phone)
  await page.getByText('获取验证码').click()
  await expect(page.getByText('验证码已发送')).toBeVisible()
  await field(page, '请填写验证码').fill('123456')
  await field(page, '密码长度不低于8位').fill('Qihe2026')
  await field(page, '请再次输入密码').fill('Qihe2026')
}

/** The home of a new store leads on to where its first branch is made. */
function expectNoBranch(page: Page) {
  return expect(button(page, '添加线下门店')).toBeVisible()
}

test('a store registers once, works at once, and waits for review at the next login', async ({ page, world }) => {
  await open(page, '/pages/login/login')
  await button(page, '注册店铺').click()
  await field(page, '请输入手机号').fill('13800138000')
  await page.getByText('获取验证码').click()
  await expect(page.getByText('该手机号已注册，请直接登录')).toBeVisible()
  await fillStore(page, '13700137000')

  await button(page, '注册').click()
  await expect(page.getByText('请先阅读并勾选同意用户协议与隐私政策')).toBeVisible()
  await page.getByRole('checkbox', { name: '同意隐私政策和用户协议' }).click()
  await field(page, '请填写验证码').fill('654321')
  await button(page, '注册').click()
  await expect(page.getByText('验证码错误，请重新输入')).toBeVisible()
  await field(page, '请填写验证码').fill('123456')
  await button(page, '注册').dblclick()
  await expectNoBranch(page)
  expect(world.merchants.filter(({ name }) => name === '云朵小筑')).toMatchObject([{ scope_ids: [1, 2], mch_status: 0 }])
  expect(world.people.at(-1)).toMatchObject({ mobile: '13700137000', nickname: '云朵朵', is_boss: 1 })
  expect(world.people.at(-1)?.password).not.toContain('Qihe2026')

  await open(page, '/pages/login/login')
  await field(page, '请输入手机号').fill('13700137000')
  await field(page, '请输入密码').fill('Qihe2026')
  await page.getByRole('checkbox').click()
  await button(page, '登录').click()
  await expect(page.getByText('审核中', { exact: true })).toBeVisible()
})

test('a link of another system brings the names along, and its contacts wait to be confirmed', async ({ page, world }) => {
  await open(page, `/pages/login/register?crm_share=hefengli-58a0&customer_name=${encodeURIComponent('和风里50%店')}&username=${encodeURIComponent('苏和')}`)
  await expect(field(page, '请输入店铺名')).toHaveValue('和风里50%店')
  await expect(field(page, '请输入负责人')).toHaveValue('苏和')
  await expect(page.getByText('《用户协议》')).toBeHidden()
  await fillStore(page, '13700137001')
  const asked = page.waitForResponse(/crmShareContacts$/)
  await button(page, '注册').click()
  expect((await (await asked).json()).data.exists).toBeTruthy()
  expect(world.sharedStores.filter(({ mch_id }) => mch_id === world.people.at(-1)?.mch_id).map(({ name }) => name)).toEqual(['和风里 · 湖滨店', '和风里 · 城西店'])
  await expect(seen(page, '和风里 · 湖滨店')).toBeVisible()
})

test('whoever finds no business to choose from is told so', async ({ page }) => {
  await page.route('**/getBusinessScope', route => route.fulfill({ json: [] }))
  await open(page, '/pages/login/register')
  await page.getByText('请选择经营范围').click()
  await expect(seen(page, '暂无可选的经营范围')).toBeVisible()
})

test('whoever was dismissed shops on with the own wallet and orders, and founds a store with the same number', async ({ page, world }) => {
  const person = world.people.find(({ mobile }) => mobile === '13800138002')!
  const [order] = world.orders.filter(({ user_id }) => user_id === person.id)
  Object.assign(person, { mch_id: 0, mch_store_id: 0 })
  await open(page, '/pages/login/login')
  await passLogin(page, person.mobile)
  await expect(page).toHaveURL(/tabBar\/home/)
  await expect(seen(page, '超值拼团')).toBeVisible()
  await expect(button(page, '返回')).toHaveCount(0)
  await tab(page, '个人中心').click()
  await button(page, '我的钱包').click()
  await expect(seen(page, '1000.00').first()).toBeVisible()
  await open(page, '/pages/order/myOrder')
  await expect(seen(page, order.lines[0].name).first()).toBeVisible()

  const count = world.people.length
  await open(page, '/pages/login/login')
  await button(page, '注册店铺').click()
  await fillStore(page, person.mobile)
  await page.getByRole('checkbox', { name: '同意隐私政策和用户协议' }).click()
  await button(page, '注册').click()
  await expect(page).toHaveURL(/InterestLabel|pagestore/)
  expect(person).toMatchObject({ nickname: '云朵朵', is_boss: 1, mch_id: world.merchants.at(-1)!.id })
  expect([world.people.length, order.user_id]).toEqual([count, person.id])
})

async function pickWechat(page: Page, name: string) {
  await page.getByRole('checkbox').click()
  await button(page, '微信登录').click()
  await page.getByRole('link', { name }).click()
}

test('a WeChat that has no account is bound to one, and logs in by itself from then on', async ({ page, world }) => {
  await open(page, '/pages/login/login')
  await pickWechat(page, '云朵朵')
  await page.getByText('绑定已有账户', { exact: true }).click()
  await expect(page.getByText('《软件许可及服务协议》')).toBeVisible()
  await field(page, '请输入手机号').fill('13800138002')
  await field(page, '请输入密码').fill('wrong')
  await button(page, '登录').click()
  await expect(page.getByText('手机号或密码错误')).toBeVisible()
  await field(page, '请输入密码').fill('Abc123')
  await loseAnswer(page, '**/authorization/login')
  await button(page, '登录').click()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await button(page, '登录').click()
  await expectMember(page, '陈小满')
  expect(world.people.find(({ mobile }) => mobile === '13800138002')?.wechat).toBe('wx-guest')

  await page.evaluate(() => localStorage.clear())
  await open(page, '/pages/login/login')
  await pickWechat(page, '云朵朵')
  await expectMember(page, '陈小满')
  expect(page.url()).not.toContain('code=')
})

test('a WeChat that has no account registers a store', async ({ page, world }) => {
  await open(page, '/pages/login/login')
  await pickWechat(page, '阿初的小店')
  await page.getByText('注册新店铺', { exact: true }).click()
  await fillStore(page, '13700137002')
  await page.getByRole('checkbox', { name: '同意隐私政策和用户协议' }).click()
  await button(page, '注册').click()
  await expectNoBranch(page)
  expect(world.people.at(-1)?.wechat).toBe('wx-newcomer')
})

test('a WeChat code that this browser did not ask for logs nobody in', { tag: '@browser' }, async ({ page, world }) => {
  world.wechatCodes.set('theirs', 'wx-boss')
  await page.goto('/?code=theirs&state=login00#/pages/login/auth')
  await expect(page.getByText('授权失败,请重新登录')).toBeVisible()
  expect(world.logins.size).toBe(0)
  await button(page, '去登录').click()
  await expect(button(page, '注册店铺')).toBeVisible()
})

test('a link binds nobody\'s WeChat to the account that logs in by it', async ({ page, world }) => {
  world.strangers.set('theirs', 'wx-guest')
  await open(page, '/pages/login/accessaccount?status_key=theirs&wechat=1')
  await field(page, '请输入手机号').fill('13800138002')
  await field(page, '请输入密码').fill('Abc123')
  await button(page, '登录').click()
  await expectMember(page, '陈小满')
  expect(world.people.map(({ wechat }) => wechat)).not.toContain('wx-guest')
})

test.describe('inside WeChat', { tag: '@browser' }, () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14) Mobile MicroMessenger/8.0' })

  test('a visitor is logged in on the way and comes back to the invitation', async ({ page, world }) => {
    await open(page, '/pagesA/storeBinding/index?monkey=1&key=nanzhi-7c41e9')
    await page.getByRole('link', { name: '予安' }).click()
    await button(page, '绑定店铺').click()
    await button(page, '确定').click()
    await expect(page.getByText('绑定成功')).toBeVisible()
    expect(world.invitations[0].accepted).toEqual([{ user_id: 102 }])
    const kept = await page.evaluate(() => ['mch_id', 'shop_id', 'bind_mch_id', 'orgId', 'authority', 'history'].map(key => JSON.parse(localStorage.getItem(key) ?? '{}').data))
    expect(kept).toEqual([1, 1, 1, 11, { work: true, media: true }, undefined])
  })
})

test.describe('with a login', () => {
  test.use({ person: '13800138008' })

  test('an invitation binds to its shop; one that ran out says so', async ({ page, world }) => {
    await open(page, '/pagesA/storeBinding/index?monkey=1&key=nanzhi-7c41e9&from=chat')
    await expect(page.getByText('南枝皮肤管理')).toBeVisible()
    let sent = 0
    page.on('request', request => sent += Number(request.url().endsWith('/bindUser')))
    await button(page, '绑定店铺').click()
    await button(page, '确定').dblclick()
    await expect(page.getByText('绑定成功')).toBeVisible()
    await expect(page.getByText('南枝总店')).toBeVisible()
    await expect(page.getByRole('radio')).toHaveCount(0)
    expect(sent).toBe(1)
    expect(world.invitations[0].accepted.length).toBe(1)
    const kept = await page.evaluate(() => ['shop_id', 'mch_id'].map(key => JSON.parse(localStorage.getItem(key)!).data))
    expect(kept).toEqual([4, 4])

    await page.goto('about:blank')
    await open(page, '/pagesA/storeBinding/index?key=nanzhi-03b5d2')
    await expect(page.getByText('邀请链接已过期，请向门店重新获取')).toBeVisible()
    await expect(button(page, '绑定店铺')).toBeHidden()
  })
})

test('a forgotten password is set anew with an SMS code', async ({ page, world }) => {
  await open(page, '/pages/login/login')
  await page.getByText('忘记密码').click()
  await field(page, '请输入注册时的手机号').fill('13800138999')
  await button(page, '下一步').click()
  await expect(page.getByText('该账号不存在，请检查后重新输入')).toBeVisible()
  await field(page, '请输入注册时的手机号').fill('13800138001')
  await button(page, '下一步').click()
  await expect(page.getByText('获取验证码')).toBeVisible()

  const offline = '**/index.php*'
  await page.route(offline, route => route.abort())
  await page.getByText('获取验证码').click()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  await page.unroute(offline)
  await page.getByText('获取验证码').click()
  await expect(page.getByText(/5\ds后重新获取/)).toBeVisible()

  await field(page, '请输入验证码').fill('000000')
  await button(page, '下一步').click()
  await expect(page.getByText('验证码错误，请重新输入')).toBeVisible()
  await field(page, '请输入验证码').fill('123456')
  await expect(async () => {
    await button(page, '下一步').click()
    await expect(page.getByText('设置新密码')).toBeVisible({ timeout: 3000 })
  }).toPass()

  await field(page, '新密码，6到15位字母或数字').fill('New 2026')
  await field(page, '请再次输入新密码').fill('New2026')
  await button(page, '保存').click()
  await expect(page.getByText('密码须为6到15位字母或数字')).toBeVisible()
  await field(page, '新密码，6到15位字母或数字').fill('New2026')

  world.codes.clear()
  await button(page, '保存').click()
  await expect(page.getByText('验证码已失效，请重新获取')).toBeVisible()
  await page.getByText('获取验证码').click()
  await expect(page.getByText(/5\ds后重新获取/)).toBeVisible()
  await field(page, '请输入验证码').fill('123456')
  await button(page, '下一步').click()
  await expect(page.locator('input').first()).toHaveValue('New2026')
  await button(page, '保存').dblclick()
  await expect(page.getByText('密码已重置，请重新登录')).toBeVisible()
  await field(page, '请输入手机号').fill('13800138001')
  await field(page, '请输入密码').fill('New2026')
  await page.getByRole('checkbox').click()
  await button(page, '登录').click()
  await expectMember(page, '周予安')
  expect(world.codes.size).toBe(0)
})
