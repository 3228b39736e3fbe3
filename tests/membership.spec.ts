import type { Page } from '@playwright/test'
import { balanceOf, walletFor } from '../server/wallet'
import type { World } from '../server/world'
import { expect, open, test } from './app'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).locator('visible=true')
const idOf = (world: World, mobile: string) => world.people.find(one => one.mobile === mobile)!.id

async function typePassword(page: Page) {
  for (const digit of '123456') await button(page, digit).last().click()
}

test.describe('who is no member yet', () => {
  test.use({ person: '13800138001' })

  test('buys a membership from the wallet, once even when the answer is lost, and pays less from then on', async ({ page, world }) => {
    const user_id = idOf(world, '13800138001')
    const wallet = walletFor(world, user_id)
    await open(page, '/pagesA/vip/vip')
    await button(page, '开通').first().click()
    await page.getByRole('radio', { name: /年卡/ }).click()
    await button(page, '立即开通').click()
    await page.getByRole('radio', { name: '余额支付' }).click()
    await button(page, '确定').click()
    await page.route('**/index.php*', async (route) => {
      await route.fetch()
      await route.abort()
    }, { times: 1 })
    await typePassword(page)
    await expect(page.getByText('会员购买成功')).toBeVisible()
    await expect(page.getByText(/银卡会员有效期至/)).toBeVisible()
    expect(balanceOf(wallet)).toBe(832)
    expect(world.memberships.filter(one => one.user_id === user_id)).toHaveLength(1)

    await page.getByRole('button', { name: '晨露舒缓修护面膜' }).first().click()
    await expect(page.getByText('84.55').first()).toBeVisible()
  })
})
