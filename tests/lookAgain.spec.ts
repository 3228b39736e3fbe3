import { button, expect, field, loseAnswer, lookElsewhere, open, seen, test, text, yes } from './app'

test.use({ person: '13800138000' })

test('a customer whom somebody else has deleted leaves the list when that is said', async ({ page, world }) => {
  await open(page, '/pages/pagestore/clientele/list')
  const deletes = button(page, /^删除 /)
  const [first, second] = [await deletes.first().getAttribute('aria-label'), await deletes.nth(1).getAttribute('aria-label')]
  world.customers = world.customers.filter(({ user_name }) => first !== `删除 ${user_name}`)
  await deletes.first().click()
  await yes(page)
  await expect(seen(page, '已经不在这里了')).toBeVisible()
  await expect(deletes.first()).toHaveAccessibleName(second!)
})

test('points whose answer was lost stand in the log, and what was typed in its box', async ({ page }) => {
  await open(page, '/pages/pagestore/tabbar/starChange')
  await button(page, '编辑元气值').click()
  await field(page, '请填写元气值').fill('7')
  await field(page, '请填写备注').fill('月末盘点')
  await loseAnswer(page, '**/addUserScoreLog')
  await button(page, '保存').click()
  await expect(seen(page, '网络连接失败')).toBeVisible()
  await expect(field(page, '请填写备注')).toHaveValue('月末盘点')
  await expect(button(page, /月末盘点/)).toHaveCount(1)
})

test('who looks into another app comes back to the same place, and to what is new there', async ({ page, world }) => {
  const [report] = world.reports.splice(0)
  const add = (id: number, value: string) => world.reports.unshift({
    ...report, id, type: 2, store_id: 12, user_id: world.people.find(({ mobile }) => mobile === '13800138000')!.id, created: new Date(),
    details: [{ group: '总结', items: [{ field: '', name: '今日收获', value }] }],
  })
  add(60_000, '开店')
  await open(page, '/pages/pagestore/tabbar/historeLog')
  await button(page, '西湖店').click()
  await page.getByRole('option', { name: '滨江店' }).click()
  await expect(text(page, '开店')).toBeVisible()
  add(60_001, '打烊')
  await lookElsewhere(page)
  await expect(text(page, '打烊')).toBeVisible()
  await expect(button(page, '滨江店')).toBeVisible()

  for (let at = 2; at < 30; at++) add(60_000 + at, `第${at}份`)
  await open(page, '/pages/pagestore/tabbar/workLog')
  await expect(async () => {
    await page.mouse.wheel(0, 3000)
    await expect(text(page, '开店')).toBeInViewport({ timeout: 500 })
  }).toPass()
  // the list may still be looking for its end
  let begun = 0
  page.on('request', request => void (begun += Number(request.url().endsWith('/getWorkReportList') && request.postDataJSON().page === 1)))
  const shown = page.waitForResponse('**/getWorkReportFinishStatus')
  await lookElsewhere(page)
  await shown
  expect(begun).toBe(0)
  await expect(text(page, '开店')).toBeInViewport()

  // in the morning all of it is read again, and the reader stays there, too
  await page.clock.setFixedTime(Date.now() + 24 * 3_600_000)
  await lookElsewhere(page)
  await expect.poll(() => begun).toBe(1)
  await expect(text(page, '开店')).toBeInViewport()
})

for (const [choice, route, call, name] of [
  ['the scopes of the merchant', 'storeadmin/shoppingInfo', 'getBusinessScope', /^营业范围/],
  ['the stores whose staff are shown', 'staff/staff', 'storeList*', /更换$/],
  ['the stores whose staff train', 'storeadmin/addTarin', 'myCustomerHomepage*', /^选择员工/],
  ['the staff whose tasks are drawn', 'storeadmin/chartData?userId=103&name=陈小满&shopId=11&shopName=西湖店', 'mchEmployee/getList*', /^陈小满/],
  ['the staff whose points are listed', 'tabbar/starChange', 'getMchEmployeeList', /^林知夏/],
  ['the stores whose staff have targets', 'tabbar/mathTable', 'myCustomerHomepage*', '选择门店'],
  ['the stores whose plans are listed', 'monthly/overview', 'myCustomerHomepage*', '选择门店'],
  ['what customers are filtered by', 'clientele/list', 'listInit*', '筛选'],
] as const) {
  test(`${choice} are asked for again where they are chosen, and only then the sheet opens`, async ({ page }) => {
    const choices = page.locator('.sheet, .panel').locator('[role=option], [role=checkbox], [role=radio]').locator('visible=true')
    await page.route(`**/${call}`, route => route.abort())
    await open(page, `/pages/pagestore/${route}`)
    await button(page, name).click()
    await expect(seen(page, '网络连接失败').first()).toBeVisible()
    await expect(choices).toHaveCount(0)
    await page.unroute(`**/${call}`)
    await button(page, name).click()
    await expect(choices.first()).toBeVisible()
  })
}
