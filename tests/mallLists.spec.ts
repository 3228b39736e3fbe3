import { atRest, expect, open, scrollTo, test } from './app'

test('a shopper says where they are, and the home remembers it', async ({ page }) => {
  await open(page, '/pages/tabBar/home')
  await page.getByRole('button', { name: '西湖区' }).click()
  await expect(page.getByText('当前地区：杭州市 西湖区')).toBeVisible()
  await page.getByRole('button', { name: 'Z', exact: true }).click()
  await expect(page.getByRole('button', { name: '镇江市' })).toBeInViewport()
  await page.locator('input').fill('宁波')
  await page.getByRole('button', { name: '搜索', exact: true }).click()
  await page.getByRole('button', { name: '宁波市' }).click()
  await page.getByRole('button', { name: '鄞州区' }).click()
  await expect(page.getByRole('button', { name: '鄞州区' })).toBeVisible()
  await expect(page.getByText('新品上市')).toBeVisible()
})

test('the home of a mall without classes ends above its goods', async ({ page }) => {
  await page.route('**/index.php*', async (route) => {
    if (!/action=index&app=index\b/.test(route.request().postData() ?? '')) return route.continue()
    const response = await route.fetch()
    const answer = await response.json()
    await route.fulfill({ json: { ...answer, data: { ...answer.data, bottom_list: [] } } })
  })
  await open(page, '/pages/tabBar/home')
  await expect(page.getByText('新品上市')).toBeVisible()
  await atRest(page)
  await expect(page.getByText('重试')).toHaveCount(0)
})

test('new goods go from their list into the cart; preferred shops lead in', async ({ page, world }) => {
  const goods = world.goods.find(({ xp, status, groups }) => xp && status === 2 && groups.length === 1)!
  await open(page, '/pagesB/home/proList?type=1')
  await page.getByRole('button', { name: `加入购物车 ${goods.name}` }).first().click()
  await expect(page.getByText('请先登录')).toBeVisible()
  await expect(page).toHaveURL(/login/)

  for (let id = 101; id <= 125; id++) {
    world.merchants.push({ ...world.merchants[0], id, name: `第${id}家店` })
    world.branches.push({ ...world.branches[0], id, mch_id: id })
  }
  await open(page, '/pagesB/home/mchList')
  const shop = page.getByText('第120家店')
  await scrollTo(page, shop)
  await page.getByRole('button', { name: '进店' }).last().click()
  await expect(page.getByText('件商品在售')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  await expect(shop).toBeVisible()
})

test('goods of a full reduction stand in their list', async ({ page, world }) => {
  const { id, title, begins } = world.reductions[0]
  await open(page, `/pagesB/home/substration?title=${encodeURIComponent(title)}&id=${id}`)
  await expect(page.getByText(`活动时间：${begins.getFullYear()}.`)).toBeVisible()
  await page.getByRole('button', { name: '去抢购' }).first().click()
  await expect(page.getByRole('button', { name: '立即购买' })).toBeVisible()
})

test('a choice that is refused goes back, with what belongs to it', async ({ page }) => {
  await open(page, '/pagesA/store/store?shop_id=1')
  const goods = page.getByText('晨露舒缓修护面膜').first()
  await expect(goods).toBeVisible()
  const chosen = page.getByRole('tab', { selected: true })
  await page.route('**/index.php?*', route => route.fulfill({ json: { code: 500, message: '系统繁忙' } }))
  await page.getByRole('tab', { name: '商品分类' }).click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(chosen).toHaveText('店铺推荐')
  await expect(goods).toBeVisible()
})

test('similar goods are one tap away from a card', async ({ page, world }) => {
  await open(page, '/pages/tabBar/home')
  await page.getByText('找相似').first().click()
  const alike = world.goods.find(({ id, cid }) => id > 1 && cid === world.goods[0].cid)!
  await page.getByText(alike.name).first().click()
  await expect(page.getByRole('button', { name: '立即购买' })).toBeVisible()
})

test.describe('a shopper', () => {
  test.use({ person: '13800138000' })

  test('begins with one piece of each product, whatever was taken of the last', async ({ page, world }) => {
    const [first, next] = world.goods.filter(({ xp, status, groups, skus, active }) => xp && status === 2 && groups.length === 1 && skus.length > 1 && active !== 6)
    await open(page, '/pagesB/home/proList?type=1')
    for (const { name, skus } of [first, next]) {
      await page.getByRole('button', { name: `加入购物车 ${name}` }).first().click()
      await page.getByRole('radio', { name: skus[0].path.join() }).click()
      if (name === first.name) await page.getByRole('button', { name: '+' }).click()
      await page.getByRole('button', { name: '确定' }).click()
      await expect(page.getByText('已加入购物车').last()).toBeVisible()
      await expect(page.getByRole('button', { name: '确定' })).toBeHidden()
    }
    await expect.poll(() => world.cart.map(({ num }) => num).sort()).toEqual([1, 2])
  })
})

test('a phone offers a newer app, once; a browser has it already', async ({ page, world, onPhone }) => {
  world.appUpdate = { version: '3.2.0', note: '<p>下单更快了</p>', desc: '', is_update: true, isWgtUpt: false, android: { address: 'http://elsewhere/app.apk', wgt_url: '' } }
  await open(page, '/pages/tabBar/home')
  await expect(page.getByText('新品上市')).toBeVisible()
  const offer = page.getByText('3.2.0 新版本来了')
  if (!onPhone) return expect(offer).toBeHidden()
  await expect(page.getByText('下单更快了')).toBeVisible()
  await page.getByRole('button', { name: '立即更新' }).click()
  // that address is not safe
  await expect(page.getByText('安装失败')).toBeVisible()
  await expect(offer).toBeHidden()
})
