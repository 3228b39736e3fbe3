import { expect, open, test, yes } from './app'

test.use({ person: '13800138002' })

test('the staff find help, log out, and nobody is logged in any more', async ({ page }) => {
  await open(page, '/pages/pagestore/tabbar/my')
  await page.getByText('客服中心').click()
  await page.getByRole('button', { name: '联系TA' }).first().click()
  await page.getByRole('button', { name: '添加微信好友' }).click()
  await expect(page).toHaveURL(/webview/)
  await open(page, '/pages/pagestore/tabbar/my')
  await page.getByRole('button', { name: '设置' }).click()
  await page.getByRole('button', { name: '退出登录' }).click()
  await expect(page.getByText('密码登录')).toBeVisible()
  expect(await page.evaluate(() => localStorage.getItem('access_id'))).toBeNull()
})

test('an account is cancelled only with the code that was sent', async ({ page, world }) => {
  const person = world.people.find(({ mobile }) => mobile === '13800138002')!
  await open(page, '/pages/pagestore/tabbar/my')
  await expect(page.getByText(person.mobile)).toBeVisible()
  await page.getByRole('button', { name: '设置' }).click()
  await page.getByRole('button', { name: '注销账号' }).click()
  await yes(page)
  const code = page.getByLabel('验证码').locator('input')
  await code.fill('000000')
  await expect(page.getByText('验证码错误')).toBeVisible()
  await code.fill('123456')
  await expect(page.getByText('密码登录')).toBeVisible()
  expect([person.mobile, [...world.logins.values()].includes(person.id)]).toEqual([`cancelled ${person.id}`, false])
})

test('password and phone number are changed, and the next login takes both', async ({ page, world }) => {
  await page.route('**/getUserInfo', route => route.abort(), { times: 1 })
  await open(page, '/pages/pagestore/setting/changepassword')
  await page.getByRole('button', { name: '重试' }).click()
  const [old, fresh, again] = [0, 1, 2].map(at => page.locator('input').nth(at))
  await expect(again).toBeVisible()
  const submit = page.getByRole('button', { name: '提交修改' })
  await old.fill('wrong1')
  await fresh.fill('Fresh9')
  await again.fill('Fresh8')
  await submit.click()
  await expect(page.getByText('两次输入的密码不一致,请重新输入!')).toBeVisible()
  await again.fill('Fresh9')
  await submit.click()
  await expect(page.getByText('旧密码不正确')).toBeVisible()
  await old.fill('Abc123')
  await submit.click()
  await expect(page.getByText('密码修改成功')).toBeVisible()
  // the form leaves by itself, and would take the next page along
  await expect(submit).toBeHidden()

  await open(page, '/pages/pagestore/setting/changephone')
  await page.locator('input').first().fill('13700137000')
  await page.getByRole('button', { name: '获取验证码' }).click()
  await page.locator('input').nth(1).fill('123456')
  await submit.click()
  await expect(page.getByText('手机号修改成功')).toBeVisible()
  expect(world.people.some(({ mobile }) => mobile === '13700137000')).toBe(true)
})

test('the staff change their own profile', async ({ page, world }) => {
  await open(page, '/pages/pagestore/setting/myInfo')
  await page.getByRole('button', { name: '昵称' }).click()
  await page.locator('input').last().fill('小满老师')
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByLabel('是否接受预约').click()
  await page.getByRole('button', { name: '生日' }).click()
  await expect(page.getByRole('option', { name: '1995', selected: true })).toBeVisible()
  await expect(page.getByRole('option', { name: String(new Date().getFullYear() + 1) })).toHaveCount(0)
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '提交修改' }).click()
  await expect(page.getByText('修改成功')).toBeVisible()
  expect(world.people.find(({ mobile }) => mobile === '13800138002')).toMatchObject({
    nickname: '小满老师', noAppointments: true, noPush: false, birthday: '1995-01-01',
  })
})
