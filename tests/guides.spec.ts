import type { Page } from '@playwright/test'
import type { World } from '../server/world'
import { button, expect, field, open, test, text, yes } from './app'

test.use({ person: '13800138000' })

const EDITOR = '/pages/pagestore/storeadmin/editProject'
const tab = (page: Page, name: string) => page.getByRole('tab', { name }).click()
const paper = (page: Page) => page.locator('.ql-editor[contenteditable=true]')
const entries = (world: World, guide: number) => world.guideEntries.filter(entry => entry.guide === guide)

test('a boss adds a service, sorts it into a category, and deletes it again', async ({ page, world }) => {
  await open(page, '/pages/pagestore/storeadmin/projectTemplate')
  await text(page, '新建服务').click()
  await field(page, '请输入服务名称').fill('足部 & 小腿=放松?')
  await text(page, '确认').last().click()
  await expect(text(page, '足部 & 小腿=放松?')).toBeVisible()
  const service = world.services[world.services.length - 1]

  await button(page, '编辑 身体养护').click()
  await page.getByRole('checkbox', { name: '足部 & 小腿=放松?' }).click()
  // a colleague renames it meanwhile
  const category = world.serviceItems.find(({ item_id }) => item_id === 12)!
  category.item_name = '身体放松'
  await text(page, '保存').click()
  await expect.poll(() => service.item_id).toBe(12)
  expect(category.item_name).toBe('身体放松')

  await button(page, '足部 & 小腿=放松?').click()
  await expect(text(page, '暂无数据')).toBeVisible()
  await expect(text(page, '足部 & 小腿=放松?')).toBeVisible()
  await button(page, '返回').click()

  await text(page, '删除服务').click()
  await button(page, '删除 足部 & 小腿=放松?').click()
  await yes(page)
  await expect(page.getByText('足部 & 小腿=放松?')).toHaveCount(0)
  expect(service).toMatchObject({ gone: true, product_name: '足部 & 小腿=放松?' })
})

test('a guide grows by a standard, scripts, a material and a course', async ({ page, world, server }) => {
  await open(page, `${EDITOR}?product_id=107&name=${encodeURIComponent('头皮养护')}`)
  await button(page, '新建').click()
  await field(page, '请填写标题').fill('头皮养护标准')
  await paper(page).fill('先检测，再清洁')
  await text(page, '生成PC端链接填写').click()
  await expect(page.getByText(/operator\/writing/)).toBeVisible()
  const [[key, { content }]] = world.writings
  expect(content).toContain('先检测，再清洁')
  for (const [at, step] of ['再护发', '最后吹干'].entries()) {
    if (at) await text(page, '生成PC端链接填写').click()
    await fetch(`${server.origin}/operator/writing/${key}`, { method: 'POST', body: `${content}<p>${step}</p>` })
    await text(page, '同步到本地').click()
    await expect(paper(page)).toContainText(step)
  }
  await text(page, '完成').click()
  await expect(page.locator('uni-rich-text').getByText('最后吹干')).toBeVisible()

  await tab(page, '回访话术')
  await button(page, '新建').click()
  await field(page, '请输入的话术内容').fill('头皮还痒吗？')
  await text(page, '保存话术').click()
  await expect(page.getByText('回访天数,请输入大于0的正整数!')).toBeVisible()
  await field(page, '请填写第N天').fill('7')
  await text(page, '保存话术').click()
  await expect(text(page, '"头皮养护第7天回访"')).toBeVisible()

  await tab(page, '素材')
  await button(page, '关联').click()
  await page.getByRole('radio', { name: '补水小知识' }).first().click()
  await button(page, '关联素材库').click()
  await expect(button(page, '解除 补水小知识')).toBeVisible()

  await tab(page, '课程')
  await button(page, '关联').click()
  await page.getByRole('radio', { name: '院线产品手册' }).click()
  await button(page, '关联课程').click()
  await expect(button(page, '解除 院线产品手册')).toBeVisible()
  await text(page, '院线产品手册').first().click()
  await expect(page.getByRole('radio', { name: '院线产品手册' })).toBeChecked()
  await page.getByRole('radio', { name: '第一次到店怎么聊' }).click()
  await button(page, '切换课程').click()
  await button(page, '解除 第一次到店怎么聊').click()
  await yes(page)
  await expect(text(page, '暂无数据')).toBeVisible()
  expect(entries(world, 107)).toMatchObject([
    { type: 1, name: '头皮养护标准', content: expect.stringContaining('先检测，再清洁') },
    { type: 3, name: '头皮养护第7天回访', at_day: 7, content: '头皮还痒吗？' },
    { type: 4, link_id: 803 },
  ])
})

test('a script is rewritten for one merchant alone, while another one is being written', async ({ page, world }) => {
  const template = world.guideTemplates[0].id
  await open(page, `${EDITOR}?product_id=${template}&name=x&showId=1`)
  await tab(page, '服务话术')
  await text(page, '自定义话术').first().click()
  await text(page, '自定义话术').first().click()
  const fields = page.locator('textarea').locator('visible=true')
  await fields.nth(0).fill('您好，请坐')
  await fields.nth(1).fill('还没有写完')
  const [first, second] = entries(world, template).filter(({ type }) => type === 2)
  world.guideChanges.push({ mch_id: 1, item_id: first.id, content: '同事写的' }, { mch_id: 1, item_id: second.id, hidden: true })
  await text(page, '保存话术').first().click()
  await expect(page.getByText('同一处内容刚被别人改过')).toBeVisible()
  await text(page, '保存话术').first().click()
  await expect(text(page, '您好，请坐')).toBeVisible()
  await tab(page, '服务标准')
  await tab(page, '服务话术')
  await expect(fields).toHaveValue('还没有写完')
  expect(world.guideChanges).toMatchObject([{ mch_id: 1, content: '您好，请坐' }, { hidden: true }])
  expect(entries(world, template).map(({ content }) => content)).not.toContain('您好，请坐')
})

test('a table from the computer outlives an edit on the phone', async ({ page, world, server }) => {
  await open(page, `${EDITOR}?product_id=101&name=x`)
  await text(page, '生成PC端链接编辑').click()
  await expect(page.getByText(/operator\/writing/)).toBeVisible()
  const [key] = world.writings.keys()
  const table = '<table><tbody><tr><td>第一步</td></tr></tbody></table>'
  await fetch(`${server.origin}/operator/writing/${key}`, { method: 'POST', body: `<p>准备</p>${table}` })
  await text(page, '关闭').click()

  await text(page, '本地编辑').click()
  await field(page, '请填写标题').fill('新标准')
  await expect(paper(page).getByRole('img', { name: '表格' })).toBeVisible()
  await paper(page).getByText('准备').click()
  await paper(page).press('Home')
  await paper(page).pressSequentially('错')
  for (let times = 0; times < 3; times++) await button(page, '撤销').click()
  await expect(paper(page)).toHaveText('准备')
  await paper(page).press('Home')
  await paper(page).pressSequentially('先')
  await text(page, '完成').click()
  await expect(page.getByText('保存成功')).toBeVisible()
  // whoever writes on stays
  await paper(page).pressSequentially('要')
  await text(page, '完成').click()
  await expect(text(page, '第一步')).toBeVisible()
  expect(entries(world, 101)[0]).toMatchObject({ name: '新标准', content: `<p>先要准备</p>${table}` })
})

test('one of several standards shows what was written on the phone, and its steps keep their numbers', async ({ page, world }) => {
  const [standard] = entries(world, 101)
  const steps = '<ol><li>洁面</li></ol><p style="color:red">停一分钟</p><ol start="2"><li>敷膜</li></ol>'
  world.guideEntries.push({ ...standard, id: 99_001, mch_id: 1, name: '敷膜标准', content: steps })
  await open(page, `${EDITOR}?product_id=101&name=x`)
  await text(page, '敷膜标准').first().click()
  await text(page, '本地编辑').click()
  await paper(page).getByText('敷膜').click()
  await paper(page).press('End')
  await paper(page).pressSequentially('十分钟')
  world.guideEntries.at(-1)!.content = steps.replace('停一分钟', '停两分钟')
  await text(page, '完成').click()
  await expect(page.locator('uni-rich-text').getByText('敷膜十分钟')).toBeVisible()
  const written = steps.replace('敷膜', '敷膜十分钟').replace('停一分钟', '停两分钟')
  expect(world.guideEntries.at(-1)?.content).toBe(written)

  // who changes the title alone leaves the text as a colleague has written it meanwhile
  await text(page, '本地编辑').click()
  await expect(paper(page)).toContainText('敷膜十分钟')
  world.guideEntries.at(-1)!.content = `${written}<p>保湿</p>`
  await field(page, '请填写标题').fill('面膜标准')
  await text(page, '完成').click()
  await expect(text(page, '保湿')).toBeVisible()
  expect(world.guideEntries.at(-1)).toMatchObject({ name: '面膜标准', content: `${written}<p>保湿</p>` })
})

test('the picker of materials goes on to the last one', async ({ page, world }) => {
  const [material] = world.materials
  world.materials = Array.from({ length: 120 }, (_, at) => ({ ...material, id: 5000 + at, explain: `素材${at + 1}` }))
  await open(page, `${EDITOR}?product_id=107&name=x`)
  await tab(page, '素材')
  await button(page, '关联').click()
  await expect(async () => {
    await page.getByRole('radio').last().scrollIntoViewIfNeeded()
    await expect(page.getByRole('radio', { name: '素材120' })).toBeVisible({ timeout: 500 })
  }).toPass()
})

test('the directory leads through its folders, and finds guides by a word', async ({ page }) => {
  await open(page, '/pages/pagestore/tabbar/studyList?data=-100&isFocus=0')
  await text(page, '关怀客户').click()
  await expect(text(page, '节日关怀')).toBeVisible()
  await page.getByRole('link', { name: '全部' }).click()
  await expect(text(page, '工作汇报')).toBeVisible()
  await field(page, '请输入关键字~').fill('生日')
  await text(page, '搜索').click()
  await expect(text(page, '工作汇报')).toHaveCount(0)
  await expect(text(page, '生日关怀')).toBeVisible()
})
