import type { Page } from '@playwright/test'
import type { CareRecord } from '../server/world/records'
import { timeText } from '../src/rules/dates'
import { expect, expectRows, hangAnswer, loseAnswer, open, scrollTo, tab, tapBeside, test, yes } from './app'

const HOME = '/pages/pagestore/tabbar/home'

test.use({ person: '13800138000' })

/** The card of the work log with this place in it. */
const card = (page: Page, at: number) => page.locator('.entry').nth(at)
const cardButton = (page: Page, at: number, name: string) => card(page, at).getByRole('button', { name, exact: true })

/** The card of a record, once somebody has scrolled to it. */
const cardOf = (page: Page, { created }: CareRecord) => page.locator('.entry').filter({ hasText: timeText(created) })

test('records are added to what stands, and none is missed', async ({ page, world }) => {
  world.records.splice(90)
  await open(page, HOME)
  await expectRows(page, page.locator('.entry'), world.records.map(({ created }) => timeText(created)))
})

test('a like shows at once and goes back when it is refused', async ({ page, world }) => {
  await open(page, HOME)
  const [record] = world.records
  const like = cardButton(page, 0, '点赞')
  const was = await like.getAttribute('aria-pressed')
  const turned = String(was !== 'true')
  let refuse = () => {}
  await page.route('**/clickCommunicationLike', route => new Promise(resolve => refuse = () => resolve(route.fulfill({ json: { code: 500, message: '这条记录已被删除' } }))), { times: 1 })
  await like.click()
  await expect(like).toHaveAttribute('aria-pressed', turned)
  refuse()
  await expect(page.getByText('这条记录已被删除')).toBeVisible()
  await expect(like).toHaveAttribute('aria-pressed', was ?? '')

  // taps within a second of the last one do not count
  await expect(async () => {
    await cardButton(page, 0, '精华').click()
    await expect(cardButton(page, 0, '精华')).toHaveAttribute('aria-pressed', 'true', { timeout: 100 })
  }).toPass()
  await expect.poll(() => record.best).toBe(true)
})

test('comments appear where the reader is, one after the other, and are counted', async ({ page, world }) => {
  await open(page, HOME)
  const record = world.records[11]
  const own = cardOf(page, record)
  const press = (name: string) => own.getByRole('button', { name, exact: true })
  await scrollTo(page, own)
  const before = record.comments.length
  for (const text of ['写得很清楚', '下次也这样']) {
    await press('评论').click()
    await page.locator('textarea').fill(text)
    await page.getByRole('button', { name: '评论', exact: true }).last().click()
    await expect(own.getByText(text)).toBeVisible()
  }
  await expect(press('评论')).toHaveText(String(before + 2))
  await press('删除评论').last().click()
  await yes(page)
  await expect(press('评论')).toHaveText(String(before + 1))
  expect(record.comments.at(-1)?.content).toBe('写得很清楚')
})

test('a comment that arrives late closes no box that was opened since', async ({ page }) => {
  await open(page, HOME)
  const words = page.locator('textarea')
  await cardButton(page, 0, '评论').click()
  await words.fill('写得很清楚')
  const arrive = await hangAnswer(page, '**/addCommunicationComment')
  await Promise.all([page.waitForRequest('**/addCommunicationComment'), page.getByRole('button', { name: '评论', exact: true }).last().click()])
  await tapBeside(page)
  await expect(words).toBeHidden()
  await cardButton(page, 1, '评论').click()
  arrive()
  await expect(card(page, 0).getByText('写得很清楚')).toBeVisible()
  await words.fill('下次也这样')
  await expect(words).toHaveValue('下次也这样')
})

test('a comment whose answer was lost stands there once, though its box was closed before it was sent again', { tag: '@full' }, async ({ page, world }) => {
  await open(page, HOME)
  const send = async () => {
    await cardButton(page, 0, '评论').click()
    await page.locator('textarea').fill('写得很清楚')
    await page.getByRole('button', { name: '评论', exact: true }).last().click()
  }
  await loseAnswer(page, '**/addCommunicationComment')
  await send()
  await expect(page.getByText('可能已经成功')).toBeVisible()
  await tapBeside(page)
  await send()
  await expect(page.locator('.layer--open')).toHaveCount(0)
  expect(world.records[0].comments.filter(({ content }) => content === '写得很清楚')).toHaveLength(1)
})

test('the log is narrowed to a service and to anybody of a large store; 取消 shows everything again', async ({ page, world }) => {
  const colleague = world.people.find(({ mobile }) => mobile === '13800138007')!
  for (let at = 0; at < 30; at++) world.people.push({ ...colleague, id: 900 + at, nickname: `新人${at}` })
  world.records[0].user_id = 929
  await open(page, HOME)
  await page.getByText('筛选', { exact: true }).click()
  await page.getByRole('tab', { name: '选择员工' }).click()
  await page.getByRole('button', { name: '栖禾美学(拱墅店)' }).click()
  await expect(async () => {
    await page.getByRole('radio').last().hover()
    await page.mouse.wheel(0, 1000)
    await page.getByRole('radio', { name: '新人29' }).click({ timeout: 500 })
  }).toPass()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.locator('.entry')).toHaveCount(1)

  await page.getByText('筛选', { exact: true }).first().click()
  await page.getByRole('tab', { name: '选择项目' }).click()
  await page.getByRole('radio', { name: '光子嫩肤' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('暂无数据')).toBeVisible()
  await page.getByRole('button', { name: '不再筛选 新人29' }).click()
  await expect(card(page, 0)).toContainText('光子嫩肤')

  await page.getByText('筛选', { exact: true }).first().click()
  await page.getByRole('button', { name: '取消' }).click()
  await expect(page.getByRole('button', { name: /不再筛选/ })).toHaveCount(0)
  await expect(card(page, 0)).toContainText('新人29')
})

test('practice is heard and seen, one clip at a time, and never deleted as a record', async ({ page }) => {
  await open(page, HOME)
  await page.getByRole('tab', { name: '训练记录' }).click()
  const play = page.getByRole('button', { name: '播放', exact: true })
  const pause = page.getByRole('button', { name: '暂停' })
  await play.first().click()
  await expect(pause).toHaveCount(1)
  await play.first().click()
  await expect(pause).toHaveCount(1)
  await expect(pause).toHaveCount(0)
  await expect(page.getByRole('button', { name: '删除', exact: true })).toHaveCount(0)
  await page.getByRole('button', { name: '播放视频' }).first().click()
  await expect.poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0)
  await page.getByRole('button', { name: '关闭视频' }).click()
  await expect(page.locator('video')).toHaveCount(0)
})

test('a clip goes on while somebody scrolls further, and ends when they leave', async ({ page }) => {
  await page.addInitScript(() => {
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      this.loop = true
      return play.call(this)
    }
  })
  await open(page, HOME)
  const practice = page.getByRole('tab', { name: '训练记录' })
  await practice.click()
  const pause = page.getByRole('button', { name: '暂停' })
  const scrollAway = () => expect(async () => {
    await page.mouse.wheel(0, 3000)
    await expect(pause).toHaveCount(0, { timeout: 500 })
  }).toPass({ intervals: [30] })
  await page.getByRole('button', { name: '播放', exact: true }).first().click()
  await expect(pause).toHaveCount(1)
  await scrollAway()
  await practice.scrollIntoViewIfNeeded()
  await expect(pause).toHaveCount(1)

  await scrollAway()
  await tab(page, '我的').click()
  await tab(page, '首页').click()
  await practice.scrollIntoViewIfNeeded()
  await expect(page.getByRole('button', { name: '播放', exact: true }).first()).toBeInViewport()
  await expect(pause).toHaveCount(0)
})
