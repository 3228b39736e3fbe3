import { expect, open, test } from './app'

const PHONE = '13800138002'
test.use({ person: PHONE })

test('the shopper sees what waits, and the areas that the operator has switched on', async ({ page, world }) => {
  const [{ id: goods_id, skus: [{ id: sku_id }] }] = world.goods
  const { id: user_id } = world.people.find(({ mobile }) => mobile === PHONE)!
  world.cart.push({ id: 901, user_id, goods_id, sku_id, num: 2 }, { id: 902, user_id, goods_id, sku_id: world.goods[0].skus[1].id, num: 3 })
  world.plugin.PT = 1
  await open(page, '/pages/tabBar/my')
  await expect(page.getByRole('button', { name: '我的拼团' })).toBeVisible()
  await expect(page.getByRole('button', { name: '我的秒杀' })).toHaveCount(0)
  await expect(page.locator('uni-tabbar').getByText('5', { exact: true })).toBeVisible()
})

test('the shopper changes name, picture and, once, the birthday', async ({ page, world }) => {
  const person = world.people.find(({ mobile }) => mobile === PHONE)!
  await open(page, '/pages/tabBar/my')
  await expect(page.getByText(person.nickname)).toBeVisible()
  await page.getByRole('button', { name: '个人资料' }).click()
  await page.getByRole('button', { name: '昵称' }).click()
  const name = page.locator('input:visible')
  await name.fill('七个字的新昵称')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('昵称最多6个字')).toBeVisible()
  await name.fill('满满')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('button', { name: '昵称' })).toContainText('满满')

  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '头像' }).click()
  await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer: Buffer.from('picture') })
  await expect(page.getByText('头像已更新')).toBeVisible()

  await page.getByRole('button', { name: '生日' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.locator('uni-modal').getByText('确定', { exact: true }).click()
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect(page.getByRole('button', { name: '生日' })).toHaveCount(0)
  expect(person).toMatchObject({ nickname: '满满', headimgurl: expect.stringContaining('/uploads/'), birthday: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) })
})
