/*
 * Drives the college pages in a browser as one employee, and in one group as the boss, and checks
 * both what the page shows and what the server keeps in `world`. The tests change `world` directly
 * to set a scene and read it afterwards to prove that a tap was recorded. Failures come from page
 * routes that answer in place of the server. A route with `times: 1` fails one request and then
 * steps aside, so the next tap reaches the server and shows what the page kept. Routes must be set
 * before the tap that sends the request.
 */
import type { Page } from '@playwright/test'
import { monthScore } from '../server/rules/rewards'
import { button, expect, field, loseAnswer, open, seen, tab, test, text, yes } from './app'
import { film, give } from './files'

test.use({ person: '13800138002' })

const EMPLOYEE = 103
const COLLEAGUE = 104
const COLLEGE = '/pages/pagestore/tabbar/college'
const COURSE = '/pagesC/knowledge/courseDetail'
/**
 * Sent with HTTP status 200, since none is given. The refusal stands only in the body's code, so
 * this tests how the app reads a body and not a failed request.
 */
const BUSY = { json: { code: 500, message: '服务器繁忙', data: {} } }

/**
 * Matches part of the text and takes the first visible hit, so hidden elements with the same text
 * neither match nor make the locator ambiguous.
 */
const comment = (page: Page, text: string) => page.locator('.comment').filter({ hasText: text }).locator('visible=true').first()

/**
 * Replaces whatever stood in the field and submits with Enter. It does not wait for the answer, so
 * callers must assert something that the result brings.
 */
async function search(page: Page, words: string) {
  await field(page, '搜索').fill(words)
  await field(page, '搜索').press('Enter')
}

test('a course is found by its title; a refused search shows nothing of the one before', { tag: '@full' }, async ({ page }) => {
  await open(page, COLLEGE)
  await expect(seen(page, '系列课程')).toBeVisible()
  await search(page, '肩颈')
  await expect(seen(page, '系列课程')).toHaveCount(0)
  await expect(seen(page, '肩颈舒缓十二式')).toBeVisible()
  await page.route('**/school/search', route => route.fulfill(BUSY), { times: 1 })
  await search(page, '补水手法')
  await expect(seen(page, '服务器繁忙')).toBeVisible()
  // The first search had found this course. Had the refusal left the old list standing, it would
  // pass for the result of the new words.
  await expect(seen(page, '肩颈舒缓十二式')).toHaveCount(0)
  // The words are still in the field and the route is used up, so Enter alone repeats the same
  // search against the server.
  await field(page, '搜索').press('Enter')
  await seen(page, '面部补水手法详解').last().click()
  await expect(seen(page, '所属频道：#面部护理基本功#')).toBeVisible()
})

test('a server that searches nothing finds the channels by their title', async ({ page }) => {
  // Without a limit on times, every search is refused here. The channel 实战文档 must therefore be
  // found without the server's search, by 文档 being part of its title.
  await page.route('**/school/search', route => route.fulfill({ json: { code: 500, message: '接口不存在', data: null } }))
  await open(page, COLLEGE)
  await search(page, '文档')
  await expect(text(page, '频道')).toBeVisible()
  await button(page, /实战文档/).click()
  await expect(seen(page, '共13个课程')).toBeVisible()
})

test('a course is watched at 1.5 times the speed and practised aloud; a refusal costs nothing', async ({ page, world, context, onPhone }) => {
  if (!onPhone) await context.grantPermissions(['microphone'])
  // Taken before the course is opened, so that the difference at the end covers watching and
  // practising together.
  const before = monthScore(world, { id: EMPLOYEE, mch_id: 1 })
  await open(page, `${COURSE}?id=601`)
  await button(page, '播放速度').click()
  await expect(button(page, '播放速度')).toHaveText('x1.5')
  // The label could change without the film obeying, so the rate is read from the video element
  // itself. It is polled because it may follow the label late.
  await expect.poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.playbackRate)).toBe(1.5)
  await expect.poll(() => world.learning.some(({ user_id, course_id }) => user_id === EMPLOYEE && course_id === 601), { timeout: 15_000 }).toBe(true)

  await button(page, '训练').click()
  await button(page, '语音练习').click()
  // Matches 0:01 to 0:09 but not 0:00, so the recording has run for at least a second before it is
  // finished.
  await expect(page.getByText(/^0:0[1-9]$/)).toBeVisible()
  await button(page, '完成录音').click()
  await page.route('**/coursecommentSave', route => route.fulfill(BUSY), { times: 1 })
  await button(page, '提交').click()
  await expect(page.getByText('服务器繁忙')).toBeVisible()
  // Nothing is recorded anew between the two taps. The second one can only succeed if the refused
  // recording was kept.
  await button(page, '提交').click()
  await page.getByText('元气值+5').click()
  await expect(comment(page, '陈小满').getByRole('button', { name: '播放' })).toBeVisible()
  await expect(button(page, '播放速度')).toBeVisible()
  expect(world.practices[0]).toMatchObject({ type: '语音', course_id: 601, user_id: EMPLOYEE, files: [expect.stringContaining('/uploads/')] })
  // Exactly 5 for two taps on submit: the refused request was answered by the route and never
  // reached the server.
  expect(monthScore(world, { id: EMPLOYEE, mch_id: 1 }) - before).toBe(5)

  await open(page, '/pages/pagestore/tabbar/home')
  await page.getByRole('tab', { name: '训练记录' }).click()
  await expect(page.locator('.entry').locator('visible=true').first()).toContainText('陈小满')
})

test('a summary, a reply, a recording and a film each send their own, and stay until they are accepted', async ({ page, world, context, onPhone }) => {
  if (!onPhone) await context.grantPermissions(['microphone'])
  await open(page, `${COURSE}?id=604`)
  await expect(seen(page, '总结记录')).toBeVisible()
  await button(page, '训练').click()
  await button(page, '上传视频').click()
  await give(page, film, () => button(page, '添加').click())
  // The film is chosen but not yet sent. It has to outlast the summary, the reply and the
  // cancelled recording that follow.
  await expect(button(page, '删除视频')).toBeVisible()

  await button(page, '总结').click()
  await button(page, '我要分享总结~').click()
  await page.locator('textarea').fill('先听，再说')
  await page.route('**/coursecommentSave', route => route.fulfill(BUSY), { times: 1 })
  await button(page, '发布').click()
  await expect(page.getByText('服务器繁忙')).toBeVisible()
  await button(page, '发布').click()
  await expect(comment(page, '先听，再说')).toBeVisible()
  // Looks for practices that belong to a course and passes over those without one. Publishing the
  // summary must not have sent the waiting film along.
  expect(world.practices.some(({ course_id }) => course_id)).toBe(false)

  // The newest summary is the one just published, so the first of the last two is the one before
  // it. With summaries a, b and the new one, this picks b, which the page shows second, at
  // `nth(1)`. It stays a live object, so the reply can be read from it later.
  const [answered] = world.summaries.filter(({ course_id }) => course_id === 604).slice(-2)
  await page.locator('.comment').locator('visible=true').nth(1).getByRole('button', { name: '回复' }).click()
  // The text of the summary must not turn up in the reply.
  await expect(page.locator('textarea')).toHaveValue('')
  await page.locator('textarea').fill('谢谢分享')
  // it stands there though the comments do not load anew
  await page.route('**/courseCommentList', route => route.abort())
  await button(page, '发布').click()
  await expect(page.locator('.comment').locator('visible=true').nth(1)).toContainText('陈小满:谢谢分享')
  await page.unroute('**/courseCommentList')
  expect(answered.comments.at(-1)).toMatchObject({ user_id: EMPLOYEE, content: '谢谢分享' })

  await button(page, '训练').click()
  await button(page, '语音练习').click()
  await expect(page.getByText('正在录音')).toBeVisible()
  // The recording is dropped before the film is sent, so the practice stored below must be of the
  // type 视频 and hold one mp4.
  await button(page, '取消').click()
  await button(page, '上传视频').click()
  await expect(button(page, '删除视频')).toBeVisible()
  await button(page, '提交').click()
  await expect.poll(() => world.practices[0]).toMatchObject({ type: '视频', course_id: 604, files: [expect.stringMatching(/\.mp4$/)] })

  await page.getByText('元气值+5').click()
  await comment(page, '陈小满').getByRole('button', { name: '删除' }).click()
  await yes(page)
  // Counts hidden comments as well, unlike the locators above that filter by visibility.
  await expect(page.locator('.comment')).toHaveCount(0)
  expect(world.practices.some(({ course_id }) => course_id)).toBe(false)
})

test('a reply that came without an answer stands there once after the next tap', { tag: '@full' }, async ({ page }) => {
  await open(page, `${COURSE}?id=604`)
  await button(page, '总结').click()
  // A locator is looked up anew at each use, so this still means the first visible comment after
  // the reply has been added.
  const answered = page.locator('.comment').locator('visible=true').first()
  await answered.getByRole('button', { name: '回复' }).click()
  await page.locator('textarea').fill('谢谢分享')
  await loseAnswer(page, '**/coursecommentReply')
  await button(page, '发布').click()
  await expect(answered.getByText('谢谢分享')).toBeVisible()
  // The reply already stands there, but its acceptance was not confirmed. The second tap must
  // bring the confirmation without adding the text again, hence the count of 1.
  await button(page, '发布').click()
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(answered.getByText('谢谢分享')).toHaveCount(1)
})

test('in a camp that unlocks, a course that was read opens the next one, also for somebody who has gone back by then', async ({ page, world }) => {
  await open(page, COLLEGE)
  await seen(page, '新人七日营').click()
  await expect(seen(page, '0/4')).toBeVisible()
  // Still locked while the camp stands at 0/4. The same tap is made again below, after one course
  // was read, and then opens the course.
  await seen(page, '客户说“太贵了”怎么回').click()
  await expect(page.getByText('该课程未到解锁时间')).toBeVisible()
  await button(page, '开始特训').click()
  await expect(seen(page, '所属频道：#新人七日营#')).toBeVisible()
  // Goes back as soon as the course shows, without waiting for the reading to be recorded. The
  // camp must still move on to 1/4.
  await page.goBack()
  await expect(seen(page, '1/4')).toBeVisible()
  expect(world.learning.some(({ user_id, course_id }) => user_id === EMPLOYEE && course_id === 604)).toBe(true)
  await seen(page, '客户说“太贵了”怎么回').click()
  await expect(seen(page, '我要分享总结~')).toBeVisible()
})

test('what is meant for one colleague is seen by nobody else', { tag: '@full' }, async ({ page, world }) => {
  const [camp] = world.camps
  const channel = world.channels.find(({ id }) => id === 702)!
  // Both are narrowed to the colleague, who is not the person signed in. The change is made before
  // the first page opens, so no page has loaded the earlier state.
  for (const one of [camp, channel]) Object.assign(one, { rule_type: 4, user_ids: [COLLEAGUE] })
  await open(page, COLLEGE)
  // Another camp is awaited first. Otherwise the count of 0 below would also pass on a page that
  // has not loaded its camps yet.
  await expect(seen(page, '手法精进营').first()).toBeVisible()
  await expect(seen(page, camp.title)).toHaveCount(0)
  await search(page, '肩颈')
  await expect(seen(page, '没有找到相关的频道和课程')).toBeVisible()
  // Hiding the course from lists is not enough: its own address must refuse it too.
  await open(page, `${COURSE}?id=603`)
  await expect(seen(page, '该课程未对你开放')).toBeVisible()

  // Gives back the camp alone, which shows that the list follows `user_ids` and that the camp was
  // hidden for that reason.
  camp.user_ids = [EMPLOYEE]
  await open(page, '/pagesC/knowledge/train')
  await expect(seen(page, camp.title)).toBeVisible()
})

test('a channel shows its chapters, each with all its courses, and a document opens', async ({ page, world }) => {
  await open(page, '/pagesC/knowledge/channelList?categoryId=706')
  await expect(page.getByRole('tab', { name: '实战文档' })).toHaveAttribute('aria-selected', 'true')
  await expect(seen(page, '共13个课程')).toBeVisible()
  // The counts tell chapter from channel: 13 courses in all, 7 after this tap, and 13 again under
  // the tab 全部.
  await button(page, '更多管理').click()
  await expect(seen(page, '共7个课程')).toBeVisible()
  await page.getByRole('tab', { name: '全部' }).click()
  await expect(seen(page, '共13个课程')).toBeVisible()
  await page.getByRole('tab', { name: '管理' }).click()
  await seen(page, '《院线产品手册》').click()
  await button(page, '文档下载').click()
  await expect.poll(() => world.learning.some(({ user_id, course_id }) => user_id === EMPLOYEE && course_id === 605)).toBe(true)

  const star = page.getByRole('checkbox', { name: '收藏' }).locator('visible=true')
  await star.click()
  await expect(page.getByText('收藏成功')).toBeVisible()
  // Can be read at once, without polling, because the notice of success has already been awaited.
  expect(world.collegeStars).toHaveLength(1)
  await star.click()
  await expect(page.getByText('已取消收藏')).toBeVisible()
  expect(world.collegeStars).toHaveLength(0)
})

test('a channel that is refused or lost once keeps its introduction, its name and all its courses', { tag: '@full' }, async ({ page }) => {
  const channel = '/pagesC/knowledge/channelDetails?id=706'
  const refusal = { json: { code: 500, message: '系统错误', data: null } }
  await page.route('**/appChannelDetail', route => route.fulfill(refusal), { times: 1 })
  await open(page, channel)
  await expect(page.getByRole('checkbox', { name: '收藏' }).locator('visible=true')).toBeVisible()

  await open(page, COLLEGE)
  await expect(seen(page, '系列课程')).toBeVisible()
  // This refusal stays to the end of the test, while the one for the courses is lifted before the
  // retry. The name found last therefore cannot come from the channel's detail request.
  await page.route('**/appChannelDetail', route => route.fulfill(refusal))
  await page.route('**/school/course', route => route.abort())
  await open(page, channel)
  await expect(seen(page, '网络连接失败')).toBeVisible()
  await page.unroute('**/school/course')
  await button(page, '重试').click()
  await expect(text(page, '实战文档')).toBeVisible()
})

test('a channel leads from its page to every one of its courses', async ({ page }) => {
  await open(page, '/pagesC/knowledge/channelDetails?id=706')
  await expect(text(page, '实战文档')).toBeVisible()
  await seen(page, '目录').click()
  await seen(page, '院线产品手册').click()
  await expect(seen(page, '所属频道：#实战文档#')).toBeVisible()
})

test('a document whose file is gone counts as read, and a course without comments asks for none', { tag: '@full' }, async ({ page, world }) => {
  const document = world.courses.find(({ id }) => id === 605)!
  // The file's address is one that the route below answers with 404, and `is_comment: 0` turns
  // comments off for this course.
  Object.assign(document, { url: 'documents/gone', is_comment: 0 })
  await page.route('**/documents/gone', route => route.fulfill({ status: 404 }))
  await open(page, `${COURSE}?id=605`)
  await button(page, '文档下载').click()
  await expect(page.getByText('下载出错！')).toBeVisible()
  await expect.poll(() => world.learning.some(({ user_id, course_id }) => user_id === EMPLOYEE && course_id === 605)).toBe(true)
  // Shows that the page has loaded, so that the missing summary button is a finding and not just a
  // matter of time.
  await expect(page.getByRole('checkbox', { name: '收藏' }).locator('visible=true')).toBeVisible()
  await expect(button(page, '我要分享总结~')).toHaveCount(0)
})

test('a document is kept under its name; the browser opens one that it may not read', { tag: '@browser' }, async ({ page, world }) => {
  const document = world.courses.find(({ id }) => id === 605)!
  // The query belongs to the address and not to the name: the download must be called 产品手册.pdf,
  // without `?size=2`.
  document.url = 'documents/产品手册.pdf?size=2'
  await page.route('**/documents/**', route => route.fulfill({ body: 'a document' }))
  await open(page, `${COURSE}?id=605`)
  // The wait starts before the tap and is awaited after it, or a quick download could be over
  // before anyone listens. The popup below is handled alike.
  const downloading = page.waitForEvent('download')
  await button(page, '文档下载').click()
  expect((await downloading).suggestedFilename()).toBe('产品手册.pdf')

  document.url = 'http://files.test/产品手册.pdf'
  // Set on the context because a popup is a page of its own, which a route on `page` would not
  // cover. The header admits a different origin, so the app's script may not read the file, though
  // the browser can still show it.
  await page.context().route('http://files.test/**', route => route.fulfill({ contentType: 'text/plain', headers: { 'access-control-allow-origin': 'http://nobody.test' }, body: 'a document' }))
  await page.reload()
  const opening = page.waitForEvent('popup')
  await button(page, '文档下载').click()
  await expect((await opening).getByText('a document')).toBeVisible()
})

test('the course of a guide opens from the task', async ({ page, world }) => {
  const { id, task_key } = world.tasks.find(task => task.user_id === EMPLOYEE && task.task_key === 'appointment_04' && !task.done)!
  // The guide takes its task as encoded JSON in the address, with the same id under both `id` and
  // `t_id`.
  await open(page, `/pages/pagestore/tabbar/taskGuide?data=${encodeURIComponent(JSON.stringify({ id, t_id: id, task_key }))}`)
  await page.getByRole('tab', { name: '课程' }).click()
  await page.locator('.entry').locator('visible=true').first().click()
  await expect(seen(page, '所属频道')).toBeVisible()
})

test('a question is asked, and answered', async ({ page, world }) => {
  await open(page, COLLEGE)
  await seen(page, '同事问答').click()
  await button(page, '发表评论').click()
  await field(page, '请输入问题').fill('换季时补水多久做一次？')
  await button(page, '问题分类').click()
  await page.getByRole('option', { name: '专业技术' }).click()
  await button(page, '提交').click()
  await expect(page.getByText('提交成功')).toBeVisible()
  await page.getByRole('tab', { name: '未解答' }).click()
  await seen(page, '换季时补水多久做一次？').click()
  await button(page, '我要回答').click()
  await field(page, '写下你的评论...').fill('两周一次')
  await page.route('**/answerSave', route => route.fulfill(BUSY), { times: 1 })
  await button(page, '发表评论').click()
  await expect(page.getByText('服务器繁忙')).toBeVisible()
  await button(page, '发表评论').click()
  await expect(seen(page, '两周一次')).toBeVisible()
  // An array in `toMatchObject` must agree in length, so the refused attempt may not have left a
  // second answer. Category 26 is what the option 专业技术 was stored as.
  expect(world.questions.at(-1)).toMatchObject({ user_id: EMPLOYEE, category: 26, answers: [{ content: '两周一次' }] })
})

test('an employee hears who gives the right to build courses', async ({ page }) => {
  await open(page, '/pagesC/knowledge/channelList')
  await button(page, '频道管理').click()
  await expect(page.getByText('老板未给你分配使用授权！')).toBeVisible()
})

test.describe('the boss', () => {
  // Overrides the person set for the whole file, within this group alone.
  test.use({ person: '13800138000' })

  test('adds a channel from a template', async ({ page, world }) => {
    await open(page, '/pagesC/knowledge/templatebase')
    await button(page, '提交').click()
    await expect(page.getByText('请先选择模板!')).toBeVisible()
    await page.getByRole('radio').filter({ hasText: '顾问成长课' }).click()
    await button(page, '提交').click()
    await yes(page)
    await expect(page.getByText('添加模板成功!')).toBeVisible()
    // All three chapters must come over from the template, in this order and with none besides.
    expect(world.channels.at(-1)).toMatchObject({ title: '顾问成长课', chapters: [{ title: '倾听与提问' }, { title: '方案怎么讲' }, { title: '异议处理' }] })
    await open(page, COLLEGE)
    await expect(tab(page, '学习')).toBeVisible()
    await expect(seen(page, '顾问成长课').first()).toBeVisible()
  })
})

test('a question stays marked as a favourite, though it was being read again', { tag: '@full' }, async ({ page, world }) => {
  const [read, save] = ['**/questionDetail', '**/school/star']
  await open(page, `/pagesC/knowledge/questionDetail?id=${world.questions[0].id}`)
  await button(page, '我要回答').click()
  await expect(button(page, '发表评论')).toBeVisible()
  // its answer is from before the save, and comes while that is under way
  let saving = () => {}
  // Settles when the save request sets out. The two routes below use it to force one order: read
  // answered by the server, save begun, old answer delivered, save carried out.
  const begun = new Promise<void>(resolve => saving = resolve)
  await page.route(read, async (route) => {
    // Fetched before the save goes on, so the answer still says that the question is no favourite.
    // It is then held back until the save has begun.
    const response = await route.fetch()
    await begun
    return route.fulfill({ response })
  }, { times: 1 })
  await page.route(save, async (route) => {
    // Listening has to start before `saving()` releases the held answer, which could otherwise
    // arrive unnoticed and leave the save waiting.
    const answered = page.waitForResponse(read)
    saving()
    await answered
    return route.continue()
  }, { times: 1 })
  const asked = page.waitForRequest(read)
  await button(page, '返回').click()
  // The second reading must be under way before the star is tapped, or the two requests would not
  // overlap.
  await asked
  const saved = page.waitForResponse(save)
  const star = page.getByRole('checkbox', { name: '收藏' }).locator('visible=true')
  await star.click()
  await saved
  await expect(star).toBeChecked()
})
