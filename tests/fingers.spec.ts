import { button, expect, field, fingers, middle, open, option, seen, test, turn, yes } from './app'

test.use({ person: '13800138000' })

test('what a turned wheel shows is chosen, also right after the turn, and the wheels beside it follow', async ({ page }) => {
  await open(page, '/pages/pagestore/storeadmin/addEdit')
  await seen(page, '营业时间').click()
  await turn(page, '12', 2)
  await yes(page)
  await expect(seen(page, '14:30~17:30')).toBeVisible()

  await seen(page, '所在地区').click()
  await turn(page, '北京市', 2)
  await option(page, '唐山市').click()
  await yes(page)
  await expect(seen(page, '河北省-唐山市-路南区')).toBeVisible()
})

test('each key counts when it is pressed, and once', async ({ page }) => {
  await open(page, '/pages/pagestore/tabbar/home')
  await page.getByRole('checkbox', { name: /完成预约/ }).first().click()
  await button(page, '顾客付款:').click()
  // a mouse
  await button(page, '8').click()
  const [five, zero] = [await middle(button(page, '5')), await middle(button(page, '0'))]
  const touch = await fingers(page)
  await touch('touchStart', [five])
  await touch('touchStart', [five, zero])
  await touch('touchEnd', [])
  await button(page, '7').tap()
  await expect(button(page, '顾客付款:')).toContainText(/8507$/)
})

test('a point that is typed first means "0.", and a copied phone number fits', async ({ page }) => {
  await open(page, '/pagesB/myWallet/recharge')
  const money = page.locator('uni-input input')
  await money.pressSequentially('.5')
  await expect(money).toHaveValue('0.5')

  await open(page, '/pages/pagestore/setting/changephone')
  const phone = field(page, '请填写新手机号')
  for (const copied of ['+86 138 0013 8055', '138-0013-8055']) {
    await phone.fill('')
    await phone.focus()
    await page.keyboard.insertText(copied)
    await expect(phone).toHaveValue('13800138055')
  }

  // other fields keep every digit
  await open(page, '/pages/pagestore/storeadmin/addEdit')
  const name = page.locator('uni-input input').first()
  await name.focus()
  await page.keyboard.insertText('8613800138055')
  await expect(name).toHaveValue('8613800138055')
})
