import type { Locator, Page } from '@playwright/test'
import { expect, open, test, yes } from './app'

test.use({ person: '13800138001' })

async function middle(target: Locator) {
  const { x, y, width, height } = (await target.boundingBox())!
  return { x: x + width / 2, y: y + height / 2 }
}

/** Nothing lies over it any more. A trial with the mouse would count as a tap: the app makes touches of what the mouse does. */
const free = (target: Locator) => target.tap({ trial: true })

/** The page taps by itself: on a busy machine two fingers would come too far apart. */
async function tapTwice(target: Locator) {
  await free(target)
  await target.evaluate((element) => {
    const touch = new Touch({ identifier: 1, target: element })
    for (const [type, touches] of [['touchstart', [touch]], ['touchend', []], ['touchstart', [touch]], ['touchend', []]] as const) {
      element.dispatchEvent(new TouchEvent(type, { bubbles: true, cancelable: true, touches: [...touches], changedTouches: [touch] }))
    }
  })
}

/** Keeps a finger on something until what it leads to can be seen. */
async function press(page: Page, target: Locator, until: Locator) {
  const cdp = await page.context().newCDPSession(page)
  await free(target)
  await cdp.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [await middle(target)] })
  await expect(until).toBeVisible()
  await cdp.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

test('a label leads to the records of its category, and is made, changed and deleted by touch', async ({ page, world }) => {
  const own = () => world.portraitLabels.filter(({ customer }) => customer === 5002)
  world.records[0] = { ...world.records[0], customer: 5002, user_id: 102, type: 1, content: '背部放松了很多', services: [104] }

  await open(page, '/pages/pagestore/clientele/photoEdit?id=5002')
  await page.locator('.portrait').tap({ position: { x: 60, y: 200 } })
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('请选择品项！')).toBeVisible()
  await page.getByText('请选择品项', { exact: true }).click()
  await page.getByRole('option', { name: '身体养护' }).click()
  await page.getByRole('button', { name: '提交' }).click()
  const bubble = page.locator('.portrait').getByText('身体养护')
  await expect(bubble).toBeVisible()
  expect(own()).toMatchObject([{ item_id: 12, had: true, view: { clientY: 200, type: 0, rotateNum: 180 } }])

  await tapTwice(bubble)
  await page.getByRole('radio', { name: '未消费' }).click()
  await page.getByRole('button', { name: '提交' }).click()
  await expect.poll(own).toMatchObject([{ had: false, view: { clientY: 200 } }])

  await expect(page.getByText('编辑信息')).toBeHidden()
  await bubble.tap()
  await expect(page.getByText('背部放松了很多')).toBeVisible()
  await page.getByRole('tab', { name: '年度规划' }).click()
  await expect(page.getByText('背部放松了很多')).toBeHidden()
  await page.locator('.page > .layer--open > .shade').click({ position: { x: 180, y: 20 } })
  await expect(page.getByText('工作日志')).toBeHidden()
  await press(page, bubble, page.getByText('确认删除"身体养护"品项数据？'))
  await yes(page)
  await expect(bubble).toBeHidden()
  expect(own()).toEqual([])
})

test('a label that was placed on a wide screen can be read on a phone', async ({ page, world }) => {
  const [label] = world.portraitLabels
  world.portraitLabels = [{ ...label, customer: 5002, view: { ...label.view, type: 1, boxLeft: 700 } }]
  await open(page, '/pages/pagestore/clientele/photoEdit?id=5002')
  await expect(page.locator('.bubble')).toBeInViewport({ ratio: 1 })
})
