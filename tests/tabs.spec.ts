import type { Page } from '@playwright/test'
import { atRest, expect, open, tab, test } from './app'

const kept = (page: Page, key: string) => page.evaluate(name => JSON.parse(localStorage.getItem(name) ?? 'null')?.data, key)

test.describe('boss', () => {
  test.use({ person: '13800138000' })

  test('the tabs show the member and what may be managed, also after a reload', async ({ page, world }) => {
    await open(page, '/pages/pagestore/tabbar/home')
    await tab(page, '经营').click()
    await expect(page.getByText('总裁专区')).toBeVisible()
    await expect(page.getByText('单店盈利评估')).toBeVisible()
    await expect(page.getByText('手艺人名片')).toBeHidden()

    await tab(page, '我的').click()
    await expect(page.getByText('栖禾美学')).toBeVisible()
    await page.reload()
    await expect(page.getByText('栖禾美学')).toBeVisible()
    await expect(tab(page, '购物车')).toBeHidden()

    await atRest(page)
    // a right that was withdrawn is gone from the device, too
    world.people.find(({ mobile }) => mobile === '13800138000')!.rights = ['work']
    await tab(page, '学习').click()
    await tab(page, '我的').click()
    await expect.poll(() => kept(page, 'authority')).toEqual({ work: true })

    await page.getByText('使用手册').click()
    await expect(page.frameLocator('iframe').getByText('使用手册')).toBeVisible()
  })
})

test.describe('employee', () => {
  test.use({ person: '13800138002' })

  test('the assistant stands where it was put, and shows the tutorial of the page', async ({ page, onPhone }) => {
    await open(page, '/pages/pagestore/tabbar/material')
    const assistant = page.getByRole('button', { name: '功能讲解' })
    await expect(assistant).toBeVisible()
    const drag = async (y: number) => {
      const touches = (clientY: number) => [{ identifier: 0, clientX: 350, clientY }]
      await assistant.dispatchEvent('touchstart', { touches: touches(600) })
      await assistant.dispatchEvent('touchmove', { touches: touches(y) })
    }
    await drag(810)
    await expect.poll(() => kept(page, 'logoBottom')).toBe(10)
    await drag(0)
    // its own height below the top; the window ends above the tab bar, and a phone's begins with the status bar
    await expect.poll(() => kept(page, 'logoBottom')).toBe(812 - 50 - 90 - (onPhone ? 24 : 0))
    const { y } = (await assistant.boundingBox())!
    await page.reload()
    await expect.poll(async () => (await assistant.boundingBox())?.y).toBe(y)

    await assistant.click()
    await expect(page.locator('video')).toHaveAttribute('src', /videos\/4\.mp4$/)
    await page.getByRole('button', { name: '关闭' }).click({ position: { x: 10, y: 10 } })
    await expect(page.locator('video')).toHaveCount(0)
  })

  test('an instrument starts once, however fast the fingers are', async ({ page, world }) => {
    const scanned = (sn: string) => open(page, `/pages/pagestore/tabbar/codeResult?data=${encodeURIComponent(JSON.stringify({ sn }))}`)
    const start = page.getByRole('button', { name: '开启仪器' })

    await scanned('QH-1002')
    for (let tap = 0; tap < 4; tap++) await start.click()
    await expect(page.getByText('仪器不在线，请检查电源和网络')).toBeVisible()
    await expect(page.getByText('请求参数：')).toBeHidden()
    await start.click()
    await expect(page.getByText('请求参数：{"sn":"QH-1002"}')).toBeVisible()
    await expect(page.getByText(/返回参数：.*"code":1/)).toBeVisible()

    await scanned('QH-1001')
    await page.reload()
    await start.evaluate((button: HTMLElement) => [1, 2, 3].forEach(() => button.click()))
    await expect(page.getByText('请求成功')).toBeVisible()
    await expect(start).toBeHidden()
    expect(world.instruments.map(({ starts }) => starts)).toEqual([1, 0])
  })
})
