import type { Page } from '@playwright/test'
import { button, expect, field, open, swipe, test, text, yes } from './app'

test.use({ person: '13800138000' })

async function drawAside(page: Page, name: string) {
  await text(page, name).click({ trial: true })
  const box = (await text(page, name).boundingBox())!
  await swipe(page, [330, box.y + 10], [150, box.y + 10])
}

/** Saved, and back in the list. */
async function saveTag(page: Page) {
  await button(page, '保存').click()
  await expect(text(page, '选择颜色')).toHaveCount(0)
}

test('a tag is added to a group, moved and recoloured; tags of a deleted group stay', async ({ page, world }) => {
  await open(page, '/pages/pagestore/storeadmin/tagList')
  await text(page, '肤质').click()
  await text(page, '添加标签').click()
  await field(page, '请输入标签名称').fill('A&B=?')
  await page.getByRole('radio', { name: '#3CB371' }).click()
  await saveTag(page)
  await expect(text(page, 'A&B=?')).toBeVisible()
  const tag = world.tags.find(({ tag_name }) => tag_name === 'A&B=?')!
  expect(tag).toMatchObject({ color: '#3CB371', group_id: 31 })

  await drawAside(page, 'A&B=?')
  await button(page, '修改').last().click()
  await expect(text(page, '编辑标签')).toBeVisible()
  await text(page, '所属标签').click()
  await page.getByRole('option', { name: '习惯' }).click()
  await saveTag(page)
  expect(tag.group_id).toBe(33)

  await button(page, '返回').click()
  await drawAside(page, '习惯')
  await button(page, '删除').last().click()
  await yes(page)
  await expect(page.getByText('删除成功')).toBeVisible()
  await page.getByRole('tab', { name: '未分组' }).click()
  await expect(text(page, 'A&B=?')).toBeVisible()
})

test('back from the library, the picker knows its new tags and what was chosen; what a colleague took off stays off', async ({ page, world }) => {
  const customer = world.customers.find(({ id }) => id === 5002)!
  const [gone, ...others] = customer.tags
  await open(page, '/pages/pagestore/clientele/details?detail_id=5002')
  await text(page, '客户标签').click()
  await page.getByRole('checkbox', { name: '体态' }).click()
  await text(page, '去修改').click()
  await text(page, '添加分组').click()
  await field(page, '请输入标签名称').fill('饮食')
  await saveTag(page)
  await expect(text(page, '饮食')).toBeVisible()
  await button(page, '返回').click()
  await expect(text(page, '饮食')).toBeVisible()
  customer.tags = others
  await button(page, '确定').click()
  await expect(page.getByText('添加标签成功！')).toBeVisible()
  expect(customer.tags).not.toContain(gone)
  expect(customer.tags).toHaveLength(others.length + 1)
})

test('a label of the material library gets its name and picture', async ({ page, world }) => {
  await open(page, '/pages/pagestore/storeadmin/customerInit')
  await text(page, '朋友圈素材库标签').click()
  await text(page, '添加标签').click()
  await text(page, '保存').click()
  await expect(text(page, '请输入标签名称').last()).toBeVisible()
  await field(page, '请输入标签名称').fill('节气')
  await page.getByRole('checkbox').nth(4).click()
  await page.getByRole('checkbox').nth(5).click()
  await text(page, '保存').click()
  await expect(text(page, '节气')).toBeVisible()
  expect(world.labels.find(({ name }) => name === '节气')).toMatchObject({ mch_id: 1, icon_id: 6 })
})
