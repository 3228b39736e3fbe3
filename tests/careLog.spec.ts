import { expect, open, swipe, test, text, yes } from './app'
import { addMedia, film, give, photo } from './files'

test.use({ person: '13800138002' })

const uploaded = expect.stringContaining('/uploads/')

test('a visit is written down with a picture before and a film after, and outlives what is folded or taken off; the customer and the home show it', async ({ page, world }) => {
  const before = world.records.length
  await open(page, '/pages/pagestore/clientele/details?detail_id=5001')
  await page.getByRole('button', { name: '添加沟通日志' }).click()
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('请至少填写一项记录')).toBeVisible()

  await page.getByRole('checkbox', { name: '服务记录' }).click()
  await page.locator('textarea').fill('两颊不再泛红')
  // what is folded is not saved, but not lost either
  await page.getByRole('checkbox', { name: '服务记录' }).click()
  await expect(page.getByText('已填写的内容不会提交')).toBeVisible()
  await yes(page)
  await expect(page.locator('textarea')).toHaveCount(0)
  await page.getByRole('checkbox', { name: '服务记录' }).click()
  await expect(page.locator('textarea')).toHaveValue('两颊不再泛红')
  await page.getByRole('checkbox', { name: '照片存档' }).click()
  await page.getByRole('button', { name: '新增标签' }).last().click()
  await page.getByRole('checkbox', { name: '光子嫩肤' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await addMedia(page, 0, photo)
  await expect(page.getByRole('button', { name: '删除图片' })).toHaveCount(1)
  for (const [taps, end] of [[1, '关闭'], [2, '确认']] as const) {
    await page.getByRole('button', { name: '新增标签' }).last().click()
    for (let tap = 0; tap < taps; tap++) await page.getByRole('checkbox', { name: '光子嫩肤' }).last().click()
    await page.getByRole('button', { name: end }).click()
    await expect(page.getByRole('button', { name: '删除图片' })).toHaveCount(1)
  }
  await page.getByRole('button', { name: '选择图片/ 视频' }).first().click()
  await text(page, '视频').click()
  await expect(page.getByText('图片视频不建议同时上传!')).toBeVisible()
  await addMedia(page, 1, film)
  await expect(page.getByRole('button', { name: '选择图片/ 视频' })).toHaveCount(1)
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('提交成功!')).toBeVisible()
  expect(world.records.slice(0, world.records.length - before)).toMatchObject([
    { type: 1, customer: 5001, content: '两颊不再泛红' },
    { type: 5, customer: 5001, services: [102], notes: [{ product_id: 102, before: [uploaded], after: [expect.stringMatching(/\/uploads\/.*\.mp4$/)] }] },
  ])

  const entry = page.locator('.entry').locator('visible=true')
  await expect(entry.first()).toContainText('两颊不再泛红')

  await open(page, '/pages/pagestore/tabbar/home')
  await page.getByRole('tab', { name: '照片存档' }).click()
  await expect(entry.first()).toContainText('陈小满')
  await entry.first().getByRole('button', { name: '播放视频' }).click()
  await expect(page.getByRole('button', { name: '关闭视频' })).toBeVisible()
})

test('one reminder holds for the whole form, and comes up on its day', async ({ page, world }) => {
  await open(page, '/pages/pagestore/clientele/communicate?detail_id=5001')
  const date = page.getByRole('button', { name: '提醒日期' })
  for (const [at, name] of ['服务记录', '回访记录'].entries()) {
    await page.getByRole('checkbox', { name }).click()
    await date.nth(at).click()
    await yes(page)
    await expect(date.nth(at)).toHaveText(/\d{4}-\d\d-\d\d/)
  }
  await expect(date.first()).toHaveText('提醒日期：')
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('提交成功!')).toBeVisible()
  expect(world.records[0]).toMatchObject({ type: 2, customer: 5001 })
  expect(world.tasks.at(-1)).toMatchObject({ customer: 5001, title: '方雨晴 回访', done: false })
})

test('an act of care begins with a text; its pictures change places under a finger', async ({ page, world }) => {
  await open(page, `/pages/pagestore/clientele/saveRecord?detail_id=5001&user_name=${encodeURIComponent('方雨晴')}&item=${encodeURIComponent('保湿 100% & 防晒')}`)
  await expect(page.locator('textarea')).toHaveValue('保湿 100% & 防晒')
  await give(page, [photo, { ...photo, name: 'larger.png', buffer: Buffer.concat([photo.buffer, Buffer.alloc(9)]) }], () => page.getByRole('button', { name: '添加图片' }).click())
  await expect(page.getByRole('button', { name: '删除图片' })).toHaveCount(2)
  const { x, y, width } = (await page.locator('.tile').first().boundingBox())!
  await swipe(page, [x + 20, y + 40], [x + 20 + width * 1.2, y + 40])
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('保存成功!')).toBeVisible()
  expect(world.records[0]).toMatchObject({ type: 6, content: '保湿 100% & 防晒' })
  const sizes = world.records[0].pictures.map(url => world.uploads.get(url.split('/').pop()!)!.body.byteLength)
  expect(sizes).toEqual([photo.buffer.length + 9, photo.buffer.length])
})
