import { expect, field, open, test, yes } from './app'

test.use({ person: '13800138000' })

test('a boss applies for an item; back on its page it is under review', async ({ page, world }) => {
  await open(page, '/pages/pagestore/tabbar/manage')
  await page.getByText('品项馆').click()
  await page.getByRole('button', { name: '屏障修护管理' }).click()
  await page.getByRole('button', { name: '立即合作' }).click()
  const submit = page.getByRole('button', { name: '提交' })
  await field(page, '请填写').last().fill('23800138000')
  await submit.click()
  await expect(page.getByText('请选择城市!')).toBeVisible()
  await page.getByText('所在城市').click()
  await yes(page)
  await submit.click()
  await expect(page.getByText('手机号格式错误!')).toBeVisible()
  await field(page, '请填写').last().fill('13800138000')
  await submit.click()
  await expect(page.getByText('审核中')).toBeVisible()
  await expect(page.getByRole('button', { name: '立即合作' })).toHaveCount(0)
  expect(world.cooperations.at(-1)).toMatchObject({ mch_id: 1, item_id: 1, status: 3, apply_name: '栖禾美学', apply_mobile: '13800138000', apply_city: '北京市-北京市-东城区' })
})

test('an item with a contact is asked for in person', async ({ page }) => {
  await open(page, '/pages/pagestore/condition/details?item_id=2')
  await page.getByRole('button', { name: '立即合作' }).click()
  await page.getByRole('button', { name: '复制微信号' }).click()
  await expect(page.getByText('已复制微信号!')).toBeVisible()
})
