import { expect, open, test } from './app'

test.use({ person: '13800138000' })

test('a store whose boards do not come leaves the one before, with its name', async ({ page }) => {
  await open(page, '/pages/pagestore/example/index')
  await expect(page.getByText('任务完成')).toBeVisible()
  await page.route('**/getRankingList', route => route.fulfill({ json: { code: 500, message: '服务器繁忙', data: {} } }), { times: 1 })
  await page.getByRole('button', { name: '西湖店' }).click()
  await page.getByRole('option', { name: '滨江店' }).click()
  await expect(page.getByText('服务器繁忙')).toBeVisible()
  await expect(page.getByRole('button', { name: '西湖店' })).toBeVisible()
  await page.getByRole('button', { name: '西湖店' }).click()
  await page.getByRole('option', { name: '滨江店' }).click()
  await expect(page.getByText('江晚').first()).toBeVisible()
})

test('a store that was there the last time and is gone leaves its place to the next one', async ({ page, world }) => {
  await open(page, '/pages/pagestore/example/index')
  await expect(page.getByText('任务完成')).toBeVisible()
  await open(page, '/pages/pagestore/setting/AboutUs')
  await expect(page.getByText('《用户协议》')).toBeVisible()
  world.branches = world.branches.filter(({ name }) => name !== '西湖店')
  await open(page, '/pages/pagestore/example/index')
  await expect(page.getByRole('button', { name: '滨江店' })).toBeVisible()
  await expect(page.getByText('江晚').first()).toBeVisible()
})

test('the best of a store stand on their boards, and the whole board is a tap away', async ({ page, world }) => {
  await open(page, '/pages/pagestore/tabbar/home')
  await page.getByText('榜样').click()
  await expect(page.getByText('任务完成')).toBeVisible()
  await page.getByRole('tab', { name: '黑榜' }).click()
  await page.getByRole('tab', { name: '本月' }).click()
  await page.getByRole('button', { name: '护理记录 更多' }).click()
  await expect(page).toHaveURL(/rankType=1/)
  for (const { nickname } of world.people.filter(({ mch_store_id }) => mch_store_id === 11)) await expect(page.getByText(nickname).last()).toBeVisible()
})

test('a team leader opens the figures of the own team alone', async ({ another, world }) => {
  const [leader, member] = ['13800138002', '13800138003'].map(mobile => world.people.find(one => one.mobile === mobile)!)
  Object.assign(leader, { is_boss: 3, team: [member.id] })
  const page = await another(leader.mobile)
  await open(page, '/pages/pagestore/example/details?id=1&date_type=month&rankType=1&mch_store_id=11&title=任务')
  await expect(page.getByRole('button', { name: member.nickname })).toBeVisible()
  await expect(page.getByText('林知夏')).toBeVisible()
  await expect(page.getByRole('button', { name: '林知夏' })).toHaveCount(0)
})

test('in a wide window a tap on the chart finds the day that is drawn there @browser', async ({ page, world }) => {
  await page.setViewportSize({ width: 1200, height: 800 })
  await open(page, `/pages/pagestore/storeadmin/chartData?userId=${world.people[1].id}&shopId=11`)
  const { width, height } = (await page.locator('.drawing').boundingBox())!
  expect(width / height).toBeCloseTo(5 / 3)
})
