import type { Page } from '@playwright/test'
import type { World } from '../server/world'
import { button, expect, field, open, seen, test, text, typePassword } from './app'

test.use({ person: '13800138000' })

const slots = ({ flashSlots }: World) => ({
  now: flashSlots.find(({ begins, ends }) => begins.getTime() <= Date.now() && ends.getTime() > Date.now())!,
  coming: flashSlots.find(({ begins }) => begins.getTime() > Date.now())!,
})
const saleIn = ({ flashSales, goods }: World, slot_id: number) => {
  const sale = flashSales.find(one => one.slot_id === slot_id)!
  return { ...sale, name: goods.find(({ id }) => id === sale.goods_id)!.name }
}
const slot = (page: Page, title: string) => page.getByRole('tab', { name: title })

test('a shopper finds the sale, buys one piece of it and collects that at a store', async ({ page, world }) => {
  const { now } = slots(world)
  const { id, name, num } = saleIn(world, now.id)
  await open(page, '/pages/tabBar/home')
  await page.getByText('更多').first().click()
  await expect(slot(page, now.title)).toHaveAttribute('aria-selected', 'true')
  const card = page.locator('.sale').filter({ hasText: name })
  await card.getByRole('button', { name: '立即抢购' }).click()
  await field(page, '说点什么').fill('昨天刚用完一瓶')
  await page.getByRole('button', { name: '发送' }).click()
  await expect(page.getByText('昨天刚用完一瓶')).toBeVisible()
  await page.getByRole('button', { name: '立即抢购' }).last().click()
  await page.getByRole('button', { name: '确定' }).click()

  await page.getByRole('radio', { name: '到店自提' }).click()
  await page.getByRole('button', { name: '请选择自提门店' }).click()
  await page.getByRole('radio').first().click()
  await page.getByRole('button', { name: '立即支付' }).click()
  await typePassword(page)
  await expect(page.getByText('抢购成功')).toBeVisible()

  const order = world.orders.at(-1)!
  expect(order).toMatchObject({ otype: 'MS', sec_id: id, status: 2, self_lifting: 1 })
  expect(world.flashSales.find(sale => sale.id === id)!.num).toBe(num - 1)
  await expect(page.getByText(`￥${order.z_price.toFixed(2)}`)).toBeVisible()
  await page.getByRole('button', { name: '查看订单' }).click()
  await page.getByRole('button', { name: '核销码' }).click()
  await expect(page.getByText(`核销码: ${order.extraction_code}`)).toBeVisible()

  await open(page, '/pagesB/seckill/seckill_my')
  await page.getByRole('tab', { name: '待收货' }).click()
  await page.getByRole('button', { name: '核销码' }).click()
  await expect(page.getByText(`核销码: ${order.extraction_code}`)).toBeVisible()
})

test('a platform\'s sale is bought as such, though a shop\'s has its number', async ({ page, world }) => {
  const shops = world.flashSales.find(({ slot_id, platform_activities_id }) => slot_id === slots(world).now.id && !platform_activities_id)!
  const platform = { ...shops, platform_activities_id: 2, price: shops.price - 1, num: 7, max_num: 9 }
  world.flashSales.push(platform)
  await open(page, '/pagesB/seckill/seckill')
  const cards = page.locator('.sale').filter({ hasText: world.goods.find(({ id }) => id === shops.goods_id)!.name })
  await expect(cards).toHaveCount(2)
  await cards.last().getByRole('button', { name: '立即抢购' }).click()
  await page.getByRole('button', { name: '立即抢购' }).last().click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '立即支付' }).click()
  await typePassword(page)
  await expect(page.getByText('抢购成功')).toBeVisible()
  expect(world.orders.at(-1)).toMatchObject({ otype: 'PM', lines: [{ price: platform.price }] })
})

test('who wanted more than there is left can ask for less', async ({ page, world }) => {
  const { now } = slots(world)
  const { id, goods_id } = saleIn(world, now.id)
  const sale = world.flashSales.find(one => one.id === id)!
  await open(page, `/pagesB/seckill/seckill_detail?pro_id=${goods_id}&navType=1&id=${id}`)
  const buy = page.getByRole('button', { name: '立即抢购' })
  const confirm = page.getByRole('button', { name: '确定' })
  await buy.click()
  await page.getByRole('button', { name: '+' }).click()
  sale.num = 1
  // the next tap does not wait for what is left
  let tell = () => {}
  const told = new Promise<void>(resolve => tell = resolve)
  await page.route('**/index.php*', async (route) => {
    if (/action=product&app=index/.test(route.request().postData() ?? '')) await told
    await route.continue()
  })
  await confirm.click()
  await expect(page.getByText('秒杀商品仅剩 1 件')).toBeVisible()
  await buy.click()
  await expect(confirm).toBeVisible()
  tell()
  await expect(text(page, '库存 1')).toBeVisible()
  await confirm.click()
  await expect(page.getByRole('button', { name: '立即支付' })).toBeVisible()
})

test('the platform\'s sales that did not load are not called sold out, and come with another try', async ({ page, world }) => {
  let sold = false
  await page.route('**/index.php*', async (route) => {
    const sent = route.request().postData() ?? ''
    if (sent.includes('pthd_seckill')) return route.abort()
    return sold && sent.includes('action=seckill') ? route.fulfill({ json: { code: 200, message: '', data: { list: [], rule: '', time_list: [] } } }) : route.continue()
  })
  const { name } = saleIn(world, slots(world).now.id)
  await open(page, '/pagesB/seckill/seckill')
  await expect(text(page, name)).toBeVisible()
  await expect(button(page, '重试')).toBeVisible()
  sold = true
  await open(page, '/pages/tabBar/my')
  await expect(seen(page, '我的订单')).toBeVisible()
  await open(page, '/pagesB/seckill/seckill')
  await expect(seen(page, '网络连接失败')).toBeVisible()
  await expect(seen(page, '暂无秒杀商品')).toHaveCount(0)
  await page.unroute('**/index.php*')
  await button(page, '重试').click()
  await expect(text(page, name)).toBeVisible()
  await expect(button(page, '重试')).toHaveCount(0)
})

test('a sale ends and the next one opens while somebody looks on', async ({ page, another, world }) => {
  const { now, coming } = slots(world)
  const next = saleIn(world, coming.id)
  now.ends = coming.begins = new Date(Date.now() + 300_000)
  const other = await another()
  for (const phone of [page, other]) await phone.clock.install()
  await open(page, '/pagesB/seckill/seckill')
  await expect(slot(page, now.title)).toHaveAttribute('aria-selected', 'true')
  await open(other, `/pagesB/seckill/seckill_detail?pro_id=${next.goods_id}&navType=2&id=${next.id}`)
  await expect(other.getByText('距开始')).toBeVisible()
  now.ends = coming.begins = new Date()
  for (const phone of [page, other]) await phone.clock.fastForward('05:00')
  await expect(other.getByRole('button', { name: '立即抢购' })).toBeVisible()
  await expect(slot(page, coming.title)).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByText(next.name)).toBeVisible()
})

test('a slow answer never lands under another slot, and a text from the platform means that it has no sale', async ({ page, world }) => {
  await page.addInitScript(() => localStorage.setItem('language', 'en'))
  const { now, coming } = slots(world)
  const [first, second] = [saleIn(world, now.id), saleIn(world, coming.id)]
  let arrive = () => {}
  const slow = new Promise<void>(resolve => arrive = resolve)
  await page.route('**/index.php*', async (route) => {
    const sent = route.request().postData() ?? ''
    if (sent.includes('pthd_seckill')) return route.fulfill({ body: 'none', contentType: 'text/plain' })
    if (sent.includes('action=seckill') && sent.includes(`&id=${coming.id}`)) await slow
    return route.continue()
  })
  await open(page, '/pagesB/seckill/seckill')
  await expect(page.getByText(first.name)).toBeVisible()
  await slot(page, coming.title).click()
  await slot(page, now.title).click()
  const late = page.waitForResponse(answer => !!answer.request().postData()?.match(`action=seckill.*&id=${coming.id}`))
  arrive()
  await late
  // by then it would be there
  await page.getByRole('button', { name: 'Rules' }).click()
  await expect(page.getByText('抢完即止')).toBeVisible()
  await expect(slot(page, now.title)).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByText(first.name)).toBeVisible()
  await expect(page.getByText(second.name)).toHaveCount(0)
})
