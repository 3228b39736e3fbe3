import { expect, open, test } from './app'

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
  await page.getByText('确定', { exact: true }).click()
  const code = page.getByLabel('验证码').locator('input')
  await code.fill('000000')
  await expect(page.getByText('验证码错误')).toBeVisible()
  await code.fill('123456')
  await expect(page.getByText('密码登录')).toBeVisible()
  expect([person.mobile, [...world.logins.values()].includes(person.id)]).toEqual([`cancelled ${person.id}`, false])
})
