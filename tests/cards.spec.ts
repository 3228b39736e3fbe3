import { button, expect, open, test } from './app'

test.describe('a boss', () => {
  test.use({ person: '13800138000' })

  test('shows the card of any store, and of everybody there', async ({ page, world }) => {
    await open(page, '/pages/pagestore/tabbar/home')
    await page.getByText('店铺名片').click()
    await expect(page.getByText(world.branches[0].business_hours)).toBeVisible()
    await page.getByRole('button', { name: '更多门店' }).click()
    await page.getByRole('option', { name: '栖禾美学(滨江店)' }).click()
    await expect(page.getByText('浙江省杭州市滨江区江南大道 588 号二层')).toBeVisible()
    // reviews that do not come keep the card of their store back
    await page.route('**/getCardComment', route => route.abort(), { times: 1 })
    await page.getByRole('button', { name: '更多门店' }).click()
    await page.getByRole('option', { name: '栖禾美学(拱墅店)' }).click()
    await expect(page.getByText('网络连接失败')).toBeVisible()
    await expect(page.getByText('浙江省杭州市滨江区江南大道 588 号二层')).toBeVisible()
    await page.getByRole('button', { name: '更多门店' }).click()
    await page.getByRole('option', { name: '栖禾美学(西湖店)' }).click()
    const review = world.cardReviews.find(({ user_id }) => world.people.some(({ id, mch_store_id }) => id === user_id && mch_store_id === 11))!
    await expect(page.getByText(world.customers.find(({ id }) => id === review.customer)!.user_name).first()).toBeVisible()
    await page.getByRole('button', { name: '陈小满' }).click()
    await expect(page.getByText('从业六年')).toBeVisible()
    await page.getByRole('button', { name: '西湖店' }).click()
    await expect(page.getByText('导航').last()).toBeVisible()
  })
})

test.describe('a manager', () => {
  test.use({ person: '13800138001' })

  test('changes the cards of the own staff, and not the boss\'s', async ({ page }) => {
    const edit = button(page, '编辑')
    await open(page, '/pages/pagestore/storelist/business?user_id=103')
    await expect(edit).toBeVisible()
    await page.goto('about:blank')
    const asked = page.waitForResponse('**/mchEmployee/editDetail*')
    await open(page, '/pages/pagestore/storelist/business?user_id=101')
    await expect(page.getByText('林知夏').first()).toBeVisible()
    await asked
    await expect(edit).toHaveCount(0)
  })
})

test.describe('an employee', () => {
  test.use({ person: '13800138002' })

  test('has a card too, and one store', async ({ page, onPhone }) => {
    // what customers say may be missing: the card stands all the same
    await page.route('**/getCardComment', route => route.fulfill({ json: { code: 500, message: '系统繁忙' } }), { times: 1 })
    await open(page, '/pages/pagestore/storelist/business')
    await expect(page.getByText('陈小满').first()).toBeVisible()
    await button(page, '重试').click()
    await expect(page.getByText('系统繁忙')).toHaveCount(0)
    await page.getByRole('button', { name: '分享' }).click()
    await page.getByRole('button', { name: '微信' }).click()
    if (!onPhone) await expect(page.getByText('小程序卡片请在手机 App 中分享')).toBeVisible()
    await open(page, '/pages/pagestore/storeadmin/shopCard')
    await expect(page.getByText('导航')).toBeVisible()
    await expect(page.getByText('更多门店')).toHaveCount(0)
  })
})
