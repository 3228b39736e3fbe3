/*
 * Leads a merchant through freight templates and through taking platform goods into the shop, then
 * checks the result from the shopper's side. Pages and tests work on the same `world`: what is
 * saved in a page is looked up there, and what a test changes there shows once the page loads its
 * data again. Templates come first, because goods refer to one by `freight_id` and a group buy
 * cannot be picked without one.
 */
import type { Page } from '@playwright/test'
import { button, expect, field, open, seen, test, text, yes } from './app'

test.use({ person: '13800138000' })

/**
 * Only checkboxes that are really drawn count. The check further down that a province is gone
 * relies on this, as a hidden one of the same name would spoil its count of zero.
 */
const box = (page: Page, name: string) => page.getByRole('checkbox', { name }).locator('visible=true')

/**
 * Adds one rule to the open template and returns once it is listed there. The provinces must be
 * passed in the order of the page's list: 上海市 and 浙江省 are tapped in reverse, yet "上海市,浙江省" is
 * awaited. The first save closes the choice of provinces, the second the rule itself.
 */
async function addRule(page: Page, amount: string, ...provinces: string[]) {
  await text(page, '添加规则').click()
  await field(page, '请输入运费金额').fill(amount)
  await seen(page, '请选择省份').click()
  // whatever is tapped first, they stand in the order of the list
  for (const name of [...provinces].reverse()) await box(page, name).click()
  await button(page, '保存').click()
  await expect(text(page, provinces.join())).toBeVisible()
  await button(page, '保存').click()
  await expect(page.getByText(`${amount} 元运费`)).toBeVisible()
}

test('a template gets a price for each province, and leaves nothing to the next one; its shoppers pay by it', async ({ page, world }) => {
  world.freightTemplates = world.freightTemplates.filter(({ mch_id }) => mch_id !== 1)
  await open(page, '/pages/pagestore/merchandise/freight')
  await button(page, '添加运费模板').click()
  await addRule(page, '6.5', '上海市', '浙江省')
  // The template with the 6.5 rule is abandoned unsaved. The next one is saved straight away, and
  // its complaints about a missing name and then a missing rule prove that nothing was carried
  // over.
  await button(page, '返回').click()
  await yes(page)

  await button(page, '添加运费模板').click()
  await button(page, '保存').click()
  await expect(page.getByText('请输入模板名称')).toBeVisible()
  await field(page, '模板名称').fill('江浙沪')
  await button(page, '保存').click()
  await expect(page.getByText('请添加运费规则')).toBeVisible()
  await addRule(page, '9.5', '上海市', '浙江省')
  await text(page, '添加规则').click()
  await seen(page, '请选择省份').click()
  // Waiting for a province that is still free makes sure the list is drawn; otherwise the zero for
  // 浙江省 would hold before anything has loaded.
  await expect(box(page, '江苏省')).toBeVisible()
  await expect(box(page, '浙江省')).toHaveCount(0)
  // Leaves first the provinces and then the unfinished second rule, so the template keeps just the
  // 9.5 one.
  await button(page, '返回').click()
  await button(page, '返回').click()
  await page.getByRole('switch', { name: '设为默认' }).click()
  await button(page, '保存').click()
  await expect(page.getByText('未使用')).toBeVisible()
  await expect(page.getByText('江浙沪')).toBeVisible()

  const [template] = world.freightTemplates.filter(({ mch_id }) => mch_id === 1)
  // Provinces are stored as region codes, 310000 for 上海市 and 330000 for 浙江省, and the typed "9.5"
  // as a number.
  expect(template).toMatchObject({ name: '江浙沪', is_default: 1, rules: [{ freight: 9.5, provinces: ['310000', '330000'] }] })
  // Existing goods do not take up the new template by themselves here, so the ones of this
  // merchant are pointed at it before the order is opened.
  for (const goods of world.goods) if (goods.mch_id === 1) goods.freight_id = template.id

  const product = encodeURIComponent(JSON.stringify([{ pid: 1 }, { cid: 100 }, { num: 1 }]))
  await open(page, `/pages/pay/orderDetailsr?product=${product}&isDistribution=false&canshu=true&returnR=0`)
  await expect(page.getByText('￥9.5')).toBeVisible()
  // 江苏省 is in no rule, so the same purchase can no longer be delivered. The change happens behind
  // the page, hence the reload.
  world.addresses[0].province = '江苏省'
  await page.reload()
  await expect(page.getByText('不配送到该地区')).toBeVisible()
  const before = world.orders.length
  await button(page, '立即支付').click()
  await expect(page.getByText('不配送到该地区，请更换收货地址')).toBeVisible()
  expect(world.orders.length).toBe(before)
})

test('the default moves; a template in use is only looked at, any other one is edited or deleted', async ({ page, world }) => {
  await open(page, '/pagesA/myStore/freight')
  await button(page, '设为默认').click()
  await expect(page.getByText('设置成功')).toBeVisible()
  // The list is not narrowed to one merchant, so more than one default may stand in it.
  await expect.poll(() => world.freightTemplates.filter(({ is_default }) => is_default).map(({ id }) => id)).toEqual([2, 3])

  await button(page, '查看').click()
  await page.getByText('18 元运费').click()
  await expect(page.getByText('内蒙古自治区,西藏自治区,青海省,宁夏回族自治区,新疆维吾尔自治区')).toBeVisible()
  await expect(button(page, '保存')).toHaveCount(0)
  await button(page, '返回').click()

  await button(page, '编辑').click()
  await page.locator('input').locator('visible=true').fill('三省包邮')
  await button(page, '保存').click()
  await expect(page.getByText('三省包邮')).toBeVisible()
  await button(page, '编辑').click()
  await button(page, '删除模板').click()
  await yes(page)
  await expect(page.getByText('标准运费')).toBeVisible()
  // Template 3 is gone although it was among the defaults above: being the default does not
  // protect a template from deletion, being in use does.
  await expect.poll(() => world.freightTemplates.map(({ id }) => id)).toEqual([1, 2])
})

test('a group buy of the platform is picked, once there is a freight template, and a shopper opens a group in it', async ({ page, world, another }) => {
  const templates = world.freightTemplates
  // The templates are only set aside; putting the same list back later stands for a merchant who
  // has added one meanwhile.
  world.freightTemplates = templates.filter(({ mch_id }) => mch_id !== 1)
  await open(page, '/pages/pagestore/merchandise/choose_shoppingTwo')
  const [{ goods_id }] = world.productActivities
  const { name } = world.goods.find(({ id }) => id === goods_id)!
  await button(page, '添加商品').click()
  await expect(page.getByText('请选择商品')).toBeVisible()
  await box(page, name).first().locator('.tickMark').click()
  await button(page, '添加商品').click()
  await page.getByText('去添加', { exact: true }).click()
  await expect(page.getByText('还没有运费模板', { exact: true })).toBeVisible()
  world.freightTemplates = templates
  await button(page, '返回').click()
  // Nothing is ticked again after the way back, so the earlier choice must have survived the
  // detour.
  await button(page, '添加商品').click()

  await page.getByText('请选择开始时间').click()
  await page.locator('.layer--open').getByText('确定', { exact: true }).click()
  await page.getByText('请选择结束时间').click()
  // Only the year is moved on, which puts the end safely after the start that was confirmed as
  // proposed.
  await page.getByRole('option', { name: String(new Date().getFullYear() + 1) }).click()
  await page.locator('.layer--open').getByText('确定', { exact: true }).click()
  await page.getByText('请选择背景音乐').click()
  await page.getByRole('radio', { name: '午后吉他' }).click()
  await expect(page.getByText('午后吉他')).toHaveCount(2)
  await button(page, '确定').click()
  await expect(page.getByText('我的商品')).toBeVisible()

  const activity = world.groupActivities.at(-1)!
  expect(activity).toMatchObject({ picked: 1, music: 'audio/2.mp3' })
  // Picking gives the shop goods of its own, placed first in the list, with the platform's name
  // and the shop's template; the activity refers to them by `goods_id`.
  expect(world.goods[0]).toMatchObject({ id: activity.goods_id, mch_id: 1, name, status: 2, freight_id: 1 })
  await button(page, '返回').click()
  // After a finished pick the tick must be gone, unlike after the detour above, or the same goods
  // could be added again by accident.
  await expect(box(page, name).first()).not.toBeChecked()

  const shopper = await another('13800138001')
  await open(shopper, `/pagesA/group/groupDetailed?pro_id=${activity.goods_id}&activity_no=${activity.id}&platform_activities_id=0`)
  await expect(shopper.getByText(name).first()).toBeVisible()
  await expect(shopper.getByText('拼团玩法')).toBeVisible()
})

test('goods of the platform are found by class and name, and become the shop\'s own', async ({ page, world }) => {
  await open(page, '/pagesA/myStore/choose_shopping')
  await button(page, '分类').click()
  await page.getByRole('option', { name: '护肤' }).click()
  await page.getByRole('button', { name: '子分类' }).click()
  await page.getByRole('option', { name: '面膜' }).click()
  await page.getByRole('button', { name: '更多' }).click()
  await field(page, '请输入商品名称').fill('晨露')
  await button(page, '确定').click()
  // Class, subclass and name together leave a single match. Without waiting for it, the tick for
  // all could take in goods that the filter is about to remove.
  await expect(page.locator('.goods')).toHaveCount(1)
  await box(page, '全选').click()
  await button(page, '添加商品').click()
  await expect(page.getByText('我的商品')).toBeVisible()
  expect(world.goods[0]).toMatchObject({ name: '晨露舒缓修护面膜', mch_id: 1, status: 2, mch_status: 2, freight_id: 1 })
})
