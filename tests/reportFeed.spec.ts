/*
 * Drives the report feed in a browser, as a colleague and as a boss, and checks both what the page
 * shows and what the server's `world` holds afterwards. The tests put reports into `world` through
 * `summary` before they open the page, so the feed reads them on its first load. `card` then finds
 * them again by their words. Because `summary` hands back the very object it stored, likes and
 * comments made through the page can be read straight from it.
 */
import type { Page } from '@playwright/test'
import type { World } from '../server/world'
import type { Report } from '../server/world/reports'
import { addDays } from '../src/rules/dates'
import { button, expect, field, loseAnswer, open, scrollTo, seen, tapBeside, test, text, yes } from './app'

const FEED = '/pages/pagestore/tabbar/workLog'

/**
 * A string matches any part of a report's text, so the words must tell reports apart: 第1份 with
 * both its ends does not match 第11份. Hidden reports are passed over, as an earlier page may still
 * be in the document.
 */
const card = (page: Page, text: string | RegExp) => page.locator('.report').locator('visible=true').filter({ hasText: text })

/** A summary that says one thing. */
function summary(world: World, id: number, name: string, value: string, more: Partial<Report> = {}) {
  // The person must exist in `world`; an unknown name throws here rather than giving a report
  // without an author.
  const user_id = world.people.find(({ nickname }) => nickname === name)!.id
  const report: Report = {
    id, type: 2, mch_id: 1, store_id: 11, user_id, template_id: 2, appointments: [], files: [], likes: [], best: false, comments: [], created: new Date(),
    details: [{ group: '总结', items: [{ field: '', name: '今日收获', value }] }], ...more,
  }
  // Goes to the front, so of several calls the last one made stands first. `more` was spread last
  // and wins over the defaults, for example over `type` or `store_id`.
  world.reports.unshift(report)
  return report
}

test.describe('a colleague', () => {
  test.use({ person: '13800138002' })

  test('likes a report, comments it, and copies it into a chat: that one, not the one copied before', async ({ page, world, context, onPhone }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    const first = summary(world, 50_001, '苏禾', '早上很顺利')
    const second = summary(world, 50_002, '唐糖', '下午很充实')
    await open(page, FEED)

    const report = card(page, '早上很顺利')
    await report.getByRole('button', { name: '点赞' }).click()
    await expect(report.getByRole('button', { name: '点赞' })).toHaveText('1')
    expect(first.likes).toEqual([me.id])
    await report.getByRole('button', { name: '评论' }).click()
    await field(page, '请输入评论内容~').fill('辛苦了')
    // With words typed, a tap beside the box asks before closing. 取消 leaves the box open with its
    // text, which the next tap on 评论 then sends.
    await tapBeside(page)
    await expect(seen(page, '确定关闭吗')).toBeVisible()
    await text(page, '取消').click()
    await text(page, '评论').click()
    await expect(report.getByText('陈小满：辛苦了')).toBeVisible()
    expect(first.comments).toMatchObject([{ user_id: me.id, content: '辛苦了' }])
    await report.getByRole('button', { name: '删除评论' }).click()
    await yes(page)
    await expect(report.getByText('辛苦了')).toHaveCount(0)
    expect(first.comments).toEqual([])
    // somebody else's report is not theirs to delete
    await expect(report.getByRole('button', { name: '更多' })).toHaveCount(0)

    if (!onPhone) await context.grantPermissions(['clipboard-read', 'clipboard-write'])
    // `as const` keeps each pair a tuple; without it the words and the report would merge into one
    // union type and `details` could not be taken out.
    for (const [text, { details }] of [['早上很顺利', first], ['下午很充实', second]] as const) {
      await card(page, text).getByRole('button', { name: '复制并分享' }).click()
      await expect(seen(page, '内容已复制，请前往粘贴')).toBeVisible()
      // Emptied after the first copy, so the text read below can only have been written by the tap
      // on 微信.
      if (!onPhone) await page.evaluate(() => navigator.clipboard.writeText(''))
      await button(page, '微信').click()
      // The text is compared whole, with its line breaks and the empty list of appointments. The
      // value comes from the report of this round, so a text left from the round before would
      // fail.
      if (!onPhone) await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toBe(`所在门店:\n西湖店\n今日预约:\n\n今日工作内容:\n1.总结\n今日收获 ${details[0].items[0].value}\n`)
      // on a phone the first one earns points, which take the sheet along
      if (!onPhone) await tapBeside(page)
    }
  })

  test('a comment that came without an answer stands there once after the next tap', { tag: '@full' }, async ({ page, world }) => {
    summary(world, 50_001, '苏禾', '早上很顺利')
    await open(page, FEED)
    const report = card(page, '早上很顺利')
    await report.getByRole('button', { name: '评论' }).click()
    await field(page, '请输入评论内容~').fill('辛苦了')
    await loseAnswer(page, '**/addEmployeeComment')
    await text(page, '评论').click()
    await expect(report.getByText('陈小满：辛苦了')).toBeVisible()
    // The first tap already stored the comment although its answer was lost. This one has to close
    // the box without adding a second, which the count of 1 below checks.
    await text(page, '评论').click()
    await expect(page.locator('.layer--open')).toHaveCount(0)
    await expect(report.getByText('陈小满：辛苦了')).toHaveCount(1)
  })

  test('deletes the own summary of today and may write it again', async ({ page, world }) => {
    // One report of each type, all of today, with ids 50001 to 50003. With the three kinds sent,
    // 写汇报 has nothing left to offer and says so.
    for (const type of [1, 2, 3] as const) summary(world, 50_000 + type, '陈小满', `第${type}份`, { type })
    await open(page, FEED)
    await button(page, '写汇报').click()
    await expect(seen(page, '你的今日工作汇报已完成！')).toBeVisible()
    await card(page, '第2份').getByRole('button', { name: '更多' }).click()
    await button(page, '删除').click()
    await yes(page)
    await expect(card(page, '第2份')).toHaveCount(0)
    expect(world.reports.some(({ id }) => id === 50_002)).toBe(false)
    // at once, before anything else has been read
    await button(page, '写汇报').click()
    // Type 2 is the one deleted, so it alone may be written again; the other two kinds stay taken.
    await expect(page.getByRole('radio')).toHaveText(['日总结'])
  })
})

test.describe('a boss', () => {
  test.use({ person: '13800138000' })

  test('reads the own reports store by store; back from a search no other store\'s stand under the first one', async ({ page, world }) => {
    // A new array is safe to set here because `summary` looks up `world.reports` at every call.
    // Both reports belong to store 12, so 西湖店 starts out empty.
    world.reports = []
    summary(world, 50_002, '许清和', '开店准备', { store_id: 12 })
    summary(world, 50_001, '林知夏', '滨江店盘点', { store_id: 12 })
    await open(page, FEED)
    await button(page, '查询').click()
    await expect(seen(page, '暂无数据')).toBeVisible()
    await button(page, '西湖店').click()
    await page.getByRole('option', { name: '滨江店' }).click()
    await expect(card(page, '滨江店盘点')).toBeVisible()
    await seen(page, '日志查询').click()
    await button(page, '群成员').click()
    await button(page, '许清和').click()
    await expect(card(page, '许清和').first()).toBeVisible()
    await page.goBack()
    await page.goBack()
    await expect(button(page, '西湖店')).toBeVisible()
    await seen(page, '我发出的').click()
    await expect(seen(page, '暂无数据')).toBeVisible()
    // Checked after the empty notice has shown: the report of 滨江店 was on this list before the
    // search and must not come back under 西湖店.
    await expect(card(page, '滨江店盘点')).toHaveCount(0)
  })

  test('finds a word, a member and a range of days among 5,000 reports', async ({ page, world }) => {
    const now = new Date()
    world.reports = []
    // Counting down while adding to the front leaves 第1份 first, with the highest id, 59999. The
    // remainder picks the author: 4321 % 3 is 1, 苏禾, and 300 % 3 is 0, 陈小满. Ten reports share a
    // day: 190 to 199 are 19 days old, 200 to 209 are 20.
    for (let at = 5000; at > 0; at--) summary(world, 60_000 - at, ['陈小满', '苏禾', '唐糖'][at % 3], `第${at}份`, { created: addDays(now, -Math.floor(at / 10)) })
    await open(page, '/pages/pagestore/tabbar/historeLog')
    await seen(page, '日志查询').click()
    await field(page, '输入你要查询的数据').fill('第4321份')
    await text(page, '搜索').click()
    await expect(card(page, '份')).toHaveText(/第4321份/)
    await page.goBack()

    await button(page, '群成员').click()
    await button(page, '陈小满').click()
    // The newest report whose number divides by three, hence the first one by 陈小满.
    await expect(card(page, '陈小满').first()).toContainText('第3份')
    await expect(card(page, '苏禾')).toHaveCount(0)
    await field(page, '输入你要查询的数据').fill('第300份')
    await text(page, '搜索').click()
    await expect(card(page, '份')).toHaveText(/第300份/)
    await page.goBack()
    await page.goBack()

    await button(page, '日期').click()
    // Writes a day as the calendar's buttons are named, with month and day padded to two digits.
    const day = (ago: number) => {
      const date = addDays(now, -ago)
      return [date.getFullYear(), String(date.getMonth() + 1).padStart(2, '0'), String(date.getDate()).padStart(2, '0')].join('-')
    }
    await button(page, day(20)).click()
    // A day before the chosen start is refused, and the start stays, so day 19 can still complete
    // the range.
    await button(page, day(21)).click()
    await expect(seen(page, '不能小于开始时间')).toBeVisible()
    await button(page, day(19)).click()
    await expect(card(page, '第190份')).toBeVisible()
    // The range from 20 to 19 days ago holds reports 190 to 209. Scrolling to the end first makes
    // the absence of 210, which is 21 days old, mean something: nothing more is left to load.
    await scrollTo(page, seen(page, '没有更多了'))
    await expect(card(page, '第209份')).toBeVisible()
    await expect(card(page, '第210份')).toHaveCount(0)
  })
})
