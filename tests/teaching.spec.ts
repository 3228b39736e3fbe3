import type { Page } from '@playwright/test'
import { campsOf, channelsOf } from '../server/rules/college'
import { Session } from '../server/session'
import { readSettings } from '../server/settings'
import { button, expect, field, loseAnswer, open, option, scrollTo, seen, swipe, tapBeside, test, text } from './app'
import { film, give } from './files'

test.use({ person: '13800138000' })

const EMPLOYEE = 103
const COLLEAGUE = 104
const FORM = '/pagesC/knowledge/addCourseFrom'

async function choose(page: Page, row: RegExp, choice: string) {
  await button(page, row).click()
  await option(page, choice).click()
}

test('a manager writes a course and films another', async ({ page, world, server }) => {
  await open(page, '/pagesC/knowledge/management')
  await button(page, '课程添加').click()
  await button(page, '新增').click()
  await field(page, '请填写课程名称').fill('秋冬补水问答')
  await button(page, '生成PC端链接填写').click()
  await expect(text(page, '同步到本地')).toBeVisible()
  await tapBeside(page)
  await expect(text(page, '同步到本地')).toBeHidden()
  await expect.poll(() => world.writings.size).toBe(1)
  const [[key]] = world.writings
  await fetch(`${server.origin}/operator/writing/${key}`, { method: 'POST', body: '<p>先问，再答</p>' })
  // it is not left out unasked
  await button(page, '提交').click()
  await expect(seen(page, '不带上它提交吗')).toBeVisible()
  await text(page, '取消').click()
  // it is still found under its first link
  await button(page, '生成PC端链接填写').click()
  await text(page, '同步到本地').click()
  await expect(page.locator('.ql-editor[contenteditable=true]')).toHaveText('先问，再答')
  await text(page, '完成').click()
  await button(page, '返回').click()
  await expect(page.getByText('内容还没有保存，确定离开吗？')).toBeVisible()
  await text(page, '取消').click()
  await button(page, '提交').click()
  await expect(text(page, '秋冬补水问答').first()).toBeVisible()
  expect(world.courses.at(-1)).toMatchObject({ goodtype: 1, showdetail: expect.stringContaining('先问，再答'), status: 1, rule_type: 1, is_comment: 1 })

  await button(page, '新增').click()
  await choose(page, /^\*?课程类型/, '视频')
  await field(page, '请填写课程名称').fill('补水示范')
  await give(page, film, () => button(page, '添加').last().click())
  await button(page, '提交').click()
  await expect(text(page, '添加成功')).toBeVisible()
  await expect.poll(() => world.courses.at(-1)).toMatchObject({ title: '补水示范', goodtype: 3, url: expect.stringMatching(/\.mp4$/) })
})

test('a course keeps its text when another tab writes one, and loses it when somebody empties it', { tag: '@browser' }, async ({ page, world }) => {
  const [course, other] = world.courses
  const write = async (page: Page, { id }: typeof course) => {
    await open(page, `${FORM}?item=${id}`)
    await button(page, '本地编辑').click()
    await expect(page.locator('.ql-editor[contenteditable=true]')).toBeVisible()
  }
  const before = course.showdetail
  await write(page, course)
  const second = await page.context().newPage()
  await write(second, other)
  await second.locator('.ql-editor').fill('另一门课的内容')
  await text(second, '完成').click()
  await expect(button(second, '提交')).toBeVisible()

  await button(page, '返回').click()
  await field(page, '请填写课程名称').fill('换了名字')
  await button(page, '提交').click()
  await expect.poll(() => course.title).toBe('换了名字')
  expect(course.showdetail).toBe(before)

  await button(second, '本地编辑').click()
  await second.locator('.ql-editor[contenteditable=true]').fill('')
  await text(second, '完成').click()
  await button(second, '提交').click()
  await expect.poll(() => other.showdetail).toBe('')
})

const BUILT = [
  { what: 'channel', list: 'addChannel', name: '请填写频道名称', rule: /^频道权限/, inside: '章节管理', chapter: '请填写章节名称' },
  { what: 'camp that unlocks', list: 'addTraining', name: '请填写训练营名称', rule: /^训练营权限/, inside: '任务', chapter: '请填写阶段名称' },
]

for (const { what, list, name, rule, inside, chapter } of BUILT) {
  test(`a manager builds a ${what} for one employee alone`, async ({ page, world }) => {
    await open(page, `/pagesC/knowledge/${list}`)
    await button(page, '新增').click()
    await field(page, name).fill('小满的功课')
    await choose(page, rule, '指定人员')
    await button(page, /选择指定人/).click()
    await page.getByRole('radio').locator('visible=true').first().click()
    await page.getByRole('checkbox', { name: '陈小满' }).click()
    await button(page, '确定').click()
    await expect(button(page, /选择指定人.*陈小满/)).toBeVisible()
    await button(page, '提交').click()

    await button(page, `小满的功课 ${inside}(0)`).click()
    await button(page, '新增').click()
    await field(page, chapter).fill('第一周')
    await button(page, '确定').click()
    for (const course of ['第一次到店怎么聊', '面部补水手法详解']) {
      await button(page, '添加课程 第一周').click()
      await page.getByRole('option', { name: course }).click()
    }
    await button(page, '提交').click()
    await expect(button(page, new RegExp(`^小满的功课 ${inside}\\([12]\\)$`))).toBeVisible()

    const of = (person: number) => {
      world.logins.set(`login of ${person}`, person)
      const session = new Session(world, readSettings(), '', `login of ${person}`)
      return [...channelsOf(session), ...campsOf(session)].find(({ title }) => title === '小满的功课')
    }
    expect(of(COLLEAGUE)).toBeUndefined()
    expect(of(EMPLOYEE)).toMatchObject({ chapters: [{ title: '第一周', courses: [604, 601] }] })
    if (list === 'addTraining') expect(of(EMPLOYEE)).toMatchObject({ task_mode: 2, comment_mode: 2 })
  })
}

test('a hundred courses of a chapter are sorted by drag', async ({ page, world }) => {
  const channel = world.channels.find(({ id }) => id === 701)!
  const [chapter, other] = channel.chapters
  const [course] = world.courses
  const added = Array.from({ length: 100 }, (_, at) => ({ ...course, id: 2001 + at, title: `第${at + 1}课` }))
  world.courses.push(...added)
  chapter.courses = added.map(({ id }) => id)
  await open(page, '/pagesC/knowledge/addChannel')
  await button(page, '面部护理基本功 章节管理(2)').click()
  const handle = async (title: string) => {
    const box = (await page.locator('.row').filter({ has: page.getByText(title, { exact: true }) }).getByLabel('拖动排序').boundingBox())!
    return [box.x + box.width / 2, box.y + box.height / 2] as [number, number]
  }
  await expect(text(page, '第1课')).toBeVisible()
  await swipe(page, await handle('第1课'), await handle('第4课'))
  await button(page, '移除 第3课').dblclick()
  await button(page, '提交').click()
  await expect.poll(() => channel.chapters[0].courses.slice(0, 4)).toEqual([2002, 2004, 2001, 2005])
  expect(channel.chapters).toMatchObject([{ title: chapter.title }, { title: other.title, courses: other.courses }])
})

test('two managers who build the same channel lose nothing of each other; a new chapter whose answer is lost stands there once', { tag: '@full' }, async ({ page, world, another }) => {
  const other = await another('13800138000')
  for (const phone of [page, other]) {
    await open(phone, '/pagesC/knowledge/addChannel')
    await button(phone, '身体养护 章节管理(1)').click()
  }
  const add = async (phone: Page, chapter: string, course: string) => {
    await button(phone, `添加课程 ${chapter}`).click()
    await option(phone, course).click()
  }
  await add(page, '肩颈', '第一次到店怎么聊')
  await button(page, '提交').click()
  await expect(button(page, '身体养护 章节管理(1)')).toBeVisible()

  await add(other, '肩颈', '面部补水手法详解')
  await button(other, '新增').click()
  await field(other, '请填写章节名称').fill('背部')
  await button(other, '确定').click()
  await loseAnswer(other, '**/ChapterEdit')
  await button(other, '提交').click()
  await expect(text(other, /^网络连接失败/)).toBeVisible()
  await add(other, '背部', '肩颈舒缓十二式')
  await button(other, '提交').click()
  await expect(button(other, '身体养护 章节管理(2)')).toBeVisible()
  expect(world.channels.find(({ id }) => id === 702)!.chapters).toMatchObject([{ title: '肩颈', courses: [603, 601, 604] }, { title: '背部', courses: [603] }])
})

test('of a course that two managers have open each one\'s changes are saved; the same title is held back once', async ({ page, world, another }) => {
  const other = await another('13800138000')
  const course = world.courses.find(({ id }) => id === 602)!
  for (const phone of [page, other]) await open(phone, `${FORM}?item=602`)
  await field(other, '请填写课程名称').fill('敏感肌')
  await field(page, '请填写课程名称').fill('敏感肌护理')
  await field(page, '请填写简介').fill('换季必看')
  await button(page, '提交').click()
  await expect.poll(() => course.title).toBe('敏感肌护理')

  await button(other, '提交').click()
  await expect(text(other, '同一处内容刚被别人改过。您填写的还在，再点一次就会替换对方的内容')).toBeVisible()
  expect(course.title).toBe('敏感肌护理')
  await button(other, '提交').click()
  await expect.poll(() => course).toMatchObject({ title: '敏感肌', description: '换季必看' })
})

test('a course stays valid that nobody has called invalid', async ({ page, world }) => {
  const course = world.courses.find(({ id }) => id === 601)!
  course.status = '' as never
  await open(page, `${FORM}?item=${course.id}`)
  await expect(button(page, /^状态 ?有效$/)).toBeVisible()
  await field(page, '请填写课程名称').fill('补水手法')
  await button(page, '提交').click()
  await expect.poll(() => course).toMatchObject({ title: '补水手法', status: 1 })
})

test('what did not load, or belongs to another channel, is not saved over', async ({ page, world }) => {
  await open(page, '/pagesC/knowledge/addChannel')
  await button(page, '面部护理基本功 章节管理(2)').click()
  await expect(button(page, '提交')).toBeVisible()
  // who comes back to the first one later would save its old chapters
  for (const channel of [702, 701]) {
    await open(page, `/pagesC/knowledge/addChapter?sp_id=${channel}`)
    await expect(text(page, '没有读到章节，请从列表重新打开')).toBeVisible()
    await expect(button(page, '提交')).toHaveCount(0)
  }

  await page.route('**/courseDetail*', route => route.fulfill({ json: { code: 500, message: '服务器繁忙' } }), { times: 1 })
  await open(page, `${FORM}?item=601`)
  await expect(text(page, '服务器繁忙')).toBeVisible()
  await expect(button(page, '提交')).toHaveCount(0)
  await button(page, '重试').click()
  await field(page, '请填写课程名称').fill('补水手法')
  await button(page, '提交').click()
  await expect.poll(() => world.courses[0]).toMatchObject({ title: '补水手法', goodtype: 3, url: expect.stringContaining('videos/0.mp4'), views: 12_345 })
})

test('only a search that was started filters the courses', async ({ page }) => {
  await open(page, '/pagesC/knowledge/addCourse')
  await page.getByRole('tab', { name: '视频' }).click()
  await expect(text(page, '晨夕会流程')).toBeVisible()
  await field(page, '请输入课程名称').fill('肩颈')
  await text(page, '晨夕会流程').scrollIntoViewIfNeeded()
  await scrollTo(page, text(page, '面部补水手法详解'))
  await text(page, '搜索').click()
  await expect(text(page, '晨夕会流程')).toHaveCount(0)
  await expect(text(page, '肩颈舒缓十二式')).toBeVisible()
})

test.describe('an employee', () => {
  test.use({ person: '13800138002' })

  test('hears that the college is not theirs to build', async ({ page }) => {
    await open(page, '/pagesC/knowledge/addChannel')
    await expect(text(page, '老板未给你分配使用授权！')).toBeVisible()
  })
})
