import type { Page } from '@playwright/test'
import { button, expect, field, open, test, yes } from './app'
import { film, give, photo } from './files'

test.use({ person: '13800138001' })

const card = (page: Page, caption: string) => page.locator('.card').filter({ hasText: caption }).locator('visible=true').first()
const library = '/pages/pagestore/tabbar/material'

test('a manager adds pictures with a caption under a label, and finds them in the library', async ({ page, world }) => {
  await open(page, library)
  await expect(card(page, '护理前后对比')).toBeVisible()
  await button(page, '更多操作').click()
  await button(page, '上传素材').click()
  await give(page, [photo, { ...photo, name: 'second.png' }], () => button(page, '添加图片').click())
  await expect(page.getByRole('button', { name: '删除图片' })).toHaveCount(2)
  await page.getByRole('radio', { name: '视频' }).click()
  await expect(page.getByText('只能同时提交一种素材类型')).toBeVisible()
  await field(page, '请输入主题~').fill('秋天的第一次护理')
  await button(page, '提交').click()
  await expect(page.getByText('你还未选中标签')).toBeVisible()
  await page.getByRole('radio', { name: '门店活动' }).click()
  await page.getByRole('radio', { name: '节日海报' }).click()
  await button(page, '提交').click()
  await expect(card(page, '秋天的第一次护理')).toBeVisible()
  expect(world.materials[0]).toMatchObject({ type: 2, label_id: 3, explain: '秋天的第一次护理', file_path: [expect.stringContaining('/uploads/'), expect.stringContaining('/uploads/')] })

  await card(page, '秋天的第一次护理').getByRole('button', { name: '删除', exact: true }).click()
  await yes(page)
  await expect(page.getByText('秋天的第一次护理')).toHaveCount(0)
  expect(world.materials[0].id).toBe(801)
})

test('a refused film stays in its form', async ({ page, world }) => {
  await open(page, '/pagesC/material/add')
  await page.getByRole('radio', { name: '视频' }).click()
  await give(page, film, () => button(page, '添加视频').click())
  await expect(page.getByRole('button', { name: '删除视频' })).toBeVisible()
  await button(page, '添加视频').click()
  await expect(page.getByText('只能提交单个视频')).toBeVisible()
  await page.getByRole('radio', { name: '养生' }).click()
  const { labels } = world
  world.labels = labels.filter(({ id }) => id !== 8)
  await button(page, '提交').click()
  await expect(page.getByText('提交错误，请联系客服!')).toBeVisible()
  await expect(page.getByRole('radio', { name: '养生' })).toHaveCount(0)
  world.labels = labels
  await button(page, '提交').click()
  await expect.poll(() => world.materials[0]).toMatchObject({ type: 5, label_id: 8, file_path: [expect.stringMatching(/\.mp4$/)] })
})

test('a label, a started search and the favourites narrow the library; a preview leaves it as it was', async ({ page, world }) => {
  await open(page, library)
  await card(page, '护理前后对比').getByRole('checkbox', { name: '收藏' }).click()
  await expect(page.getByText('收藏成功')).toBeVisible()
  expect(world.materials[0].stars).toHaveLength(1)

  await field(page, '搜索').fill('面膜')
  await button(page, '搜索').click()
  await expect(page.locator('.card').locator('visible=true').filter({ hasNotText: '面膜' })).toHaveCount(0)
  await expect(card(page, '急救面膜')).toBeVisible()
  await field(page, '搜索').fill('')
  await button(page, '搜索').click()
  await button(page, '更多操作').click()
  await button(page, '我的收藏').click()
  await expect(page.locator('.card').locator('visible=true')).toHaveCount(1)
  await page.getByRole('radio', { name: '朋友圈文案' }).click()
  await expect(card(page, '居家护理小卡片')).toBeVisible()

  await card(page, '居家护理小卡片').getByRole('button', { name: '查看图片' }).click()
  await expect(page.getByText('1/3', { exact: true })).toBeVisible()
  world.materials = []
  await button(page, '返回').click()
  await expect(card(page, '居家护理小卡片')).toBeVisible()
})

test('material that cannot be deciphered is quiet, and is neither saved nor shared', async ({ page }) => {
  const item = { mc_id: 1, type: 2, explain: 'x', fileInfo: { path: ['y'], data: [] }, key_iv: { key: 'short', iv: '' }, star_status: 0, is_del: 0 }
  await open(page, `/pagesC/material/materialPreview?data=${encodeURIComponent(JSON.stringify(item))}`)
  await expect(page.getByText('1/1', { exact: true })).toBeVisible()
  await button(page, '分享').click()
  await expect(page.getByText('分享失败')).toBeVisible()
  await button(page, '下载').click()
  await expect(page.getByText('下载失败')).toBeVisible()
})

test('several pictures are saved, and the caption is ready to paste', async ({ page }) => {
  await open(page, library)
  await card(page, '居家护理小卡片').getByRole('button', { name: '下载' }).click()
  await expect(page.getByText('下载成功')).toBeVisible()
  await expect(page.getByText('文案已复制，请前往粘贴！')).toBeVisible()
})

test('pictures that a browser may not read are opened, and none is said to be saved', { tag: '@browser' }, async ({ page, world, context }) => {
  const picture = (name: string) => `http://files.test/${name}.png`
  Object.assign(world.materials.find(({ explain }) => explain === '居家护理小卡片')!, { file_path: [picture('a'), picture('b')] })
  await context.route('http://files.test/**', route => route.fulfill({ contentType: 'text/plain', headers: { 'access-control-allow-origin': 'http://nobody.test' }, body: 'a picture' }))
  // none opens where the browser blocks them
  await page.addInitScript(() => void (window.open = () => sessionStorage.blocks ? null : window))
  await open(page, library)
  const share = card(page, '居家护理小卡片').getByRole('button', { name: '分享' })
  await share.click()
  await expect(page.getByText('文件已打开，请在那里保存')).toBeVisible()
  await page.evaluate(() => void (sessionStorage.blocks = 1))
  await share.click()
  await expect(page.getByText('浏览器拦截了新窗口，请允许后重试')).toBeVisible()
})
