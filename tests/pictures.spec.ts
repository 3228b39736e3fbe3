import { expect, lookElsewhere, open, test } from './app'

const PICTURES = '**/operator/images/**'

test.use({ person: '13800138000' })

test('pictures that did not arrive leave a quiet place, and come with the next try', async ({ page }) => {
  const face = page.locator('img.face').first()
  const icons = page.locator('.nav .icon div')
  const quiet = /^(url\("?)?data:/
  const there = /operator/

  await page.route(PICTURES, route => route.abort())
  await open(page, '/pages/pagestore/clientele/list')
  await expect(face).toHaveAttribute('src', quiet)
  await page.unroute(PICTURES)
  await lookElsewhere(page)
  await expect(face).toHaveAttribute('src', there)

  await page.route(PICTURES, route => route.abort())
  await open(page, '/pages/tabBar/home')
  await expect(icons.last()).toHaveCSS('background-image', quiet)
  await page.unroute(PICTURES)
  await lookElsewhere(page)
  await expect(icons.last()).toHaveCSS('background-image', there)
})
