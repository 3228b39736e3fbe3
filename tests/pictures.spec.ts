import { button, expect, lookElsewhere, open, test, yes } from './app'
import { give, photo } from './files'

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

test('what is transparent in a picture is white once it is cropped', { tag: '@browser' }, async ({ page }) => {
  await open(page, '/pages/pagestore/advocacy/addDiary')
  await give(page, photo, () => button(page, '选择封面(Before)').click())
  await yes(page)
  const colour = await button(page, '选择封面(Before)').locator('img').evaluate(async (picture: HTMLImageElement) => {
    await picture.decode()
    const pen = document.createElement('canvas').getContext('2d')!
    pen.drawImage(picture, 0, 0)
    return [...pen.getImageData(0, 0, 1, 1).data]
  })
  expect(colour).toEqual([255, 255, 255, 255])
})
