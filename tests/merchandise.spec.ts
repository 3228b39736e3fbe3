/*
 * Drives the product forms through the browser and compares the outcome with `world`, the state
 * behind the pages, which the tests also alter to play a second editor, a sale or the passing of
 * time. Saving takes a moment, so a wait for a visible sign or a poll comes before the plain
 * expects on `world`, which do not retry. Objects taken from `world` are live: old values have to
 * be copied before they change.
 */
import type { Page } from '@playwright/test'
import { button, expect, field, open, option, seen, test, text } from './app'
import { give, photo } from './files'

test.use({ person: '13800138000' })

/** A line of a form that opens a list, and what is chosen there. */
async function choose(page: Page, line: string, choice: string) {
  await text(page, line).click()
  await option(page, choice).click()
}

test('a new product is written, approved and put on the shelf, and a shopper picks its colour', async ({ page, world, another }) => {
  await open(page, '/pages/pagestore/merchandise/index')
  await text(page, '自营商品').click()
  // Price, cost and stock are also what the variants start from: 粉色 is left as it is below and
  // must end with 98.5 and 20.
  for (const [name, words] of [['请输入商品名称', '云朵身体乳'], ['方便顾客搜索到商品', '留香'], ['请输入成本价', '30'], ['请输入原价', '128'], ['请输入售价', '98.5'], ['请输入库存', '20'], ['低于此数时提醒', '5']]) await field(page, name).fill(words)
  await text(page, '请选择商品分类').click()
  // Without `exact`, 身体 could match 身体护理 as well, and a click that finds two elements fails.
  for (const name of ['身体', '身体护理']) await page.getByRole('option', { name, exact: true }).click()
  await button(page, '确定').click()
  await choose(page, '请选择商品品牌', '山茶')
  await choose(page, '请选择单位', '瓶')
  await give(page, photo, () => seen(page, '上传图片').first().click())
  await give(page, photo, () => seen(page, '上传图片').first().click())

  await text(page, '请设置商品属性').click()
  await text(page, '请选择属性名称').click()
  await page.getByRole('checkbox', { name: '颜色' }).click()
  await button(page, '保存').click()
  await page.getByRole('checkbox', { name: '粉色' }).click()
  await button(page, '添加属性值 颜色').click()
  // The comma comes back full-width and does not split the text: 浅蓝，珠光 stays one value, so there
  // are two variants and not three.
  await field(page, '请输入对应的属性值').fill('浅蓝,珠光')
  await button(page, '添加').click()
  await expect(page.getByRole('checkbox', { name: '浅蓝，珠光' })).toBeChecked()
  // Each variant has two visible inputs, price and then stock, so 2 and 3 belong to the second
  // variant.
  const fields = page.locator('.input input').locator('visible=true')
  await fields.nth(2).fill('108')
  await fields.nth(3).fill('6')
  await give(page, photo, () => page.getByRole('button', { name: '上传图片' }).locator('visible=true').nth(1).click())
  await button(page, '完成').click()
  await expect(text(page, '粉色，浅蓝，珠光')).toBeVisible()

  await text(page, '编辑商品详情').click()
  await text(page, '点击添加商品详情').click()
  await text(page, '插入文字').click()
  // The angle brackets have to be stored escaped and the line break as a br element; the shopper
  // later reads the brackets as plain text.
  await field(page, '请输入文字').fill('含水量 <b> 高\n早晚使用')
  await button(page, '加粗').click()
  await button(page, '确定').click()
  await button(page, '完成').click()
  await button(page, '保存并提交审核').click()
  await expect(text(page, '自营商品')).toBeVisible()
  const product = world.goods.find(({ name }) => name === '云朵身体乳')!
  expect(product).toMatchObject({ cid: 43, unit: '瓶', status: 1, mch_status: 1, content: '<p style="font-weight:bold">含水量 &lt;b&gt; 高<br>早晚使用</p>' })
  expect(product.skus).toMatchObject([{ path: ['粉色'], price: 98.5, stock: 20 }, { path: ['浅蓝，珠光'], price: 108, cost: 30, stock: 6 }])
  expect(product.skus[1].img).toContain('/uploads/')

  const shopper = await another('13800138002')
  await open(shopper, `/pages/goods/goodsDetailed?pro_id=${product.id}`)
  await expect(shopper.getByText('商品已下架')).toBeVisible()
  // Puts the submission 61 seconds into the past instead of waiting that long; the list opened
  // next has to offer 上架.
  product.submitted = new Date(Date.now() - 61_000)
  await text(page, '我的商品').click()
  await button(page, '上架').click()
  await expect(text(page, '上架成功')).toBeVisible()
  await expect.poll(() => product.status).toBe(2)

  // 留香 is the keyword and not a part of the name, so a hit shows that keywords are searched too.
  await open(shopper, '/pagesA/search/searchResult?keyword=留香')
  await text(shopper, '云朵身体乳').click()
  await expect(shopper.getByText('含水量 <b> 高')).toBeVisible()
  await button(shopper, '加入购物车').click()
  await shopper.getByRole('radio', { name: '浅蓝，珠光' }).click()
  await expect(shopper.getByText('￥108.00').first()).toBeVisible()
  await expect(shopper.locator('.head .picture img').last()).toHaveAttribute('src', product.skus[1].img!)
  await button(shopper, '确定').click()
  // An array in `toMatchObject` must also match in length: exactly one item is in the cart, with
  // the variant that was picked.
  await expect.poll(() => world.cart).toMatchObject([{ goods_id: product.id, sku_id: product.skus[1].id }])
})

test('an edited product keeps its choices and its detail; its new price counts once it is approved again', async ({ page, world }) => {
  const product = world.goods[0]
  // A copy, because `product` itself changes with the edits and the save; the old ids and stock
  // are compared at the end.
  const { skus } = structuredClone(product)
  // A table and a video join the detail. The form is saved without touching them, so the content
  // must come back character for character.
  const before = product.content = `<table><tr><td>成分</td></tr></table>${product.content}<video src="/operator/videos/2.mp4"></video>`
  await open(page, '/pagesA/myStore/myPro')
  await button(page, '下架').first().click()
  await expect(text(page, '已下架')).toBeVisible()
  await button(page, '编辑').first().click()
  await field(page, '请输入售价').fill('95')
  // somebody else adds to the stock meanwhile, and saves another keyword
  product.skus[0].stock += 100
  // The form was loaded before this and still holds the old stock and keyword. Saving must not
  // write those back.
  Object.assign(product, { keyword: '换季', attempt: 'of somebody else' })
  await page.getByText('商品属性').click()
  // a size that goes and comes back leaves the others as they are
  for (let tap = 0; tap < 2; tap++) await page.getByRole('checkbox', { name: skus[0].path[0], exact: true }).click()
  await expect(page.locator('.input input').locator('visible=true').nth(3)).toHaveValue(String(skus[1].stock))
  // 7瓶 takes the place of the second size, so input 3 is now the stock of the new one. The removed
  // size's id must not live on.
  await page.getByRole('checkbox', { name: skus[1].path[0] }).click()
  await page.getByRole('checkbox', { name: '7瓶' }).click()
  await page.locator('.input input').locator('visible=true').nth(3).fill('3')
  await button(page, '完成').click()
  await button(page, '保存并提交审核').click()
  await expect.poll(() => product.mch_status).toBe(1)
  expect(product).toMatchObject({ content: before, keyword: '换季' })
  // The price comes from the form, the stock from the other editor: with 20 at loading, 120 is
  // expected here, not 20.
  expect(product.skus[0]).toMatchObject({ id: skus[0].id, price: 95, stock: skus[0].stock + 100 })
  expect(product.skus.map(({ id }) => id)).not.toContain(skus[1].id)
  await page.getByRole('tab', { name: '审核商品' }).click()
  await expect(text(page, '审核中')).toBeVisible()
  await open(page, `/pages/goods/goodsDetailed?pro_id=${product.id}`)
  await button(page, '播放视频').click()
  await expect(page.locator('video')).toHaveAttribute('src', /videos\/2\.mp4$/)
})

test('a part of a form that a browser loads anew leads back to the form @browser', async ({ page, world }) => {
  Object.assign(world.goods[0], { status: 3, mch_status: 4 })
  await open(page, `/pagesA/myStore/uploadPro?pageStatus=editor&p_id=${world.goods[0].id}`)
  await seen(page, '商品属性').click()
  await expect(button(page, '添加属性')).toBeVisible()
  await page.reload()
  await expect(seen(page, '页面已重新加载')).toBeVisible()
  // After the reload this part no longer has its form, so it must not offer 完成; the way back is
  // all that is left.
  await expect(button(page, '完成')).toHaveCount(0)
  await button(page, '返回').last().click()
  await expect(field(page, '请输入售价')).toBeVisible()
})

test('each size keeps its price, stock and id while another attribute comes, and while somebody else edits the product', async ({ page, world }) => {
  const product = world.goods[0]
  const [five, ten] = structuredClone(product.skus)
  // Both sizes start with equal prices. If the form's new price went by the old amount instead of
  // by the size, the 10片 rows would change too.
  product.skus[1].price = five.price
  Object.assign(product, { status: 3, mch_status: 4, content: '<table><tr><td><img src="/operator/images/goods/3.svg"><img src="/operator/images/goods/4.svg"></td></tr></table><p><br></p>' })
  const { content } = product
  await open(page, `/pages/pagestore/merchandise/uploadPro?pageStatus=editor&p_id=${product.id}`)
  await field(page, '请输入售价').fill('95')

  await seen(page, '商品属性').click()
  await button(page, '添加属性').click()
  await field(page, '请输入属性名称').fill('包装盒的颜色与封面的图案')
  await button(page, '添加').click()
  for (const value of ['雾粉', '雪白']) {
    await button(page, '添加属性值 包装盒的颜色与封面的图案').click()
    await field(page, '请输入对应的属性值').fill(value)
    await button(page, '添加').click()
  }
  await button(page, '完成').click()
  // Two sizes times two values make four variants. Those with 雾粉 take over the existing ids and
  // stock, those with 雪白 have none yet. The locator is looked up anew on each use: once 7 is
  // filled in, that input is no longer missing, and `first()` means the next one, which gets 8.
  const missing = page.locator('.input--missing input')
  await expect(missing).toHaveCount(2)
  await missing.first().fill('7')
  await missing.first().fill('8')
  await button(page, '完成').click()
  // Changed once more after the split, the price must reach both 5片 rows.
  await field(page, '请输入售价').fill('99')

  // who has only looked at the detail has changed nothing
  await text(page, '编辑商品详情').click()
  await button(page, '完成').click()

  // somebody else lowers the price of the other size meanwhile, and one is sold
  product.skus[1].price = 70
  product.skus[1].stock -= 1
  product.attempt = 'of somebody else'
  await button(page, '保存').click()
  await expect(text(page, '已保存')).toBeVisible()
  // 10片 with 雾粉 keeps the other editor's 70 and the sale. The new 10片 row has the price the form
  // had loaded, not 70.
  expect(product.skus).toMatchObject([
    { id: five.id, path: ['5片', '雾粉'], price: 99, stock: five.stock },
    { path: ['5片', '雪白'], price: 99, stock: 7 },
    { id: ten.id, path: ['10片', '雾粉'], price: 70, stock: ten.stock - 1 },
    { path: ['10片', '雪白'], price: five.price, stock: 8 },
  ])
  expect(product.content).toBe(content)
})

test('after a lost answer nothing is withdrawn by mistake, and stock is added once', { tag: '@full' }, async ({ page, world }) => {
  // Loses one answer: `route.fetch()` lets the request do its work, then `abort()` makes the page
  // see a network failure. `call` is emptied before the first await, so a repeated request passes
  // even while the first is under way. `meanwhile` runs after the change is made and before the
  // page hears of the failure.
  const lose = (call: string, meanwhile = () => {}) => page.route('**/index.php*', async (route) => {
    if (!call || !route.request().postData()?.includes(call)) return route.fallback()
    call = ''
    await route.fetch()
    meanwhile()
    await route.abort()
  })
  const [product] = world.goods
  Object.assign(product, { status: 1, mch_status: 4 })
  await open(page, '/pages/pagestore/merchandise/myPro')
  await page.getByRole('tab', { name: '审核商品' }).click()
  await lose('submit_audit')
  await button(page, '提交审核').click()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  // The submission arrived although its answer did not, so the page must find this out and the
  // state must stay 1.
  await expect(text(page, '审核中')).toBeVisible()
  expect(product.mch_status).toBe(1)

  const [first, second] = product.skus.map(({ stock }) => stock)
  await open(page, `/pages/pagestore/merchandise/addStock?p_id=${product.id}`)
  const amounts = page.locator('.input input')
  // Taking away exactly the whole stock is the first amount refused, since the reduction has to be
  // smaller than the stock.
  await amounts.last().fill(`-${second}`)
  await expect(page.getByText('减少的数量要小于库存')).toBeVisible()
  // what is seen to have arrived is done: the same amount once more is more
  await amounts.first().fill('5')
  await lose('up_stock')
  await button(page, '保存').click()
  await expect(page.getByText('库存可能已经改好')).toBeVisible()
  await expect(amounts.first()).toHaveValue('')
  await amounts.first().fill('5')
  // one is sold meanwhile: the stock does not tell whether these are in it
  await lose('up_stock', () => product.skus[0].stock--)
  await button(page, '保存').click()
  // 5 and 5 were added and 1 was sold, which makes 9. The second time the stock rose by 4, not 5,
  // so the page cannot tell whether the amount arrived.
  await expect(text(page, String(first + 9))).toBeVisible()
  await button(page, '返回').click()
  await expect(seen(page, '可能已经保存')).toBeVisible()
  await text(page, '取消').click()
  // Saves the same uncertain amount again. It must not count twice: that would give `first + 14`.
  await button(page, '保存').click()
  await expect(text(page, '保存成功')).toBeVisible()
  expect(product.skus.map(({ stock }) => stock)).toEqual([first + 9, second])
})

test.describe('a store manager', () => {
  // Replaces the person set at the top for this block.
  test.use({ person: '13800138001' })
  test('sees the entry for own goods, and is told that the boss has not given it', async ({ page }) => {
    await open(page, '/pages/pagestore/merchandise/index')
    await text(page, '自营商品').click()
    await expect(page.getByText('老板未给你分配使用授权！')).toBeVisible()
  })
})
