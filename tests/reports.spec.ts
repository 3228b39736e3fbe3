/*
 * Writes plans, summaries and hygiene checks as a member of staff, then edits their templates and
 * looks through the files as a store manager. Expected figures come from the server's own rules,
 * such as `achieved`, `targetOf` and `monthScore`, applied to the same `world` the page is served
 * from. Figures that a submission changes are therefore taken before it. `sent` tells the page
 * through its address which kinds are done, while `send` puts such reports into `world`. Several
 * tests change `world` or the page's clock halfway to play a colleague or a passed night.
 */
import type { Page } from '@playwright/test'
import { monthScore } from '../server/rules/rewards'
import { achieved, targetOf } from '../server/rules/performance'
import type { World } from '../server/world'
import { addDays, dayText, timeText } from '../src/rules/dates'
import { atRest, button, expect, field, lookElsewhere, open, seen, swipe, test, text, yes } from './app'
import { film, give, photo } from './files'

const WRITE = '/pages/pagestore/tabbar/addlog'
/**
 * Matches any string holding the upload path, since the stored file's name is not known
 * beforehand.
 */
const uploaded = expect.stringContaining('/uploads/')
/**
 * Read once, from the clock of the test process; `page.clock` moves the time in the browser and
 * leaves this day alone.
 */
const today = dayText(new Date())

/**
 * The label matches as a part of the field's text, so 本月业绩 can find several fields and is narrowed
 * with `first()` where it is used.
 */
const input = (page: Page, label: string) => page.locator('.field').filter({ hasText: label }).locator('input, textarea').locator('visible=true')

/** Which reports somebody has sent before. */
const sent = (...kinds: number[]) => `${WRITE}?workStatus=${encodeURIComponent(JSON.stringify(Object.fromEntries(kinds.map(kind => [`status_${kind}`, true]))))}`

/**
 * Copies the person's first report in the list and gives the copy a new id, type and date, so
 * `sent(1)` in the address has a report 50001 behind it. The person needs an earlier report:
 * without one the spread adds nothing and the copies lack author and store. The copy is shallow
 * and shares its lists, such as `details`, with the earlier report.
 */
function send(world: World, user_id: number, ...kinds: (1 | 2 | 3)[]) {
  const before = world.reports.find(report => report.user_id === user_id)!
  world.reports.unshift(...kinds.map(type => ({ ...before, id: 50_000 + type, type, template_id: type, created: new Date() })))
}

test.describe('a member of staff', () => {
  test.use({ person: '13800138002' })

  test('plans the day with its appointments, one more customer and photos; neither a refusal nor a look at the summary loses anything', async ({ page, world }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    const booked = world.appointments.filter(({ day, blocks }) => day === today && blocks[0].user_id === me.id)
    await open(page, WRITE)
    // An array makes this check the number and order of the customers as well as their names.
    await expect(page.locator('.name--known')).toHaveText(booked.map(({ name }) => name))

    await button(page, '新增预约').click()
    await field(page, '输入搜索客户').fill('方')
    await page.getByRole('option', { name: '方雨晴' }).click()
    await button(page, '添加服务').click()
    await page.getByRole('checkbox', { name: '光子嫩肤' }).click()
    await text(page, '确认').click()
    await button(page, /^时间/).click()
    await page.getByRole('option', { name: '22' }).click()
    await page.getByRole('option', { name: '45' }).click()
    await yes(page)
    await button(page, '删除预约').first().click()
    await yes(page)
    // One customer was added and the first booked one removed, so the count is back at the number
    // booked: n + 1 - 1.
    await expect(input(page, '客流人次')).toHaveValue(String(booked.length))
    await button(page, '上传附件').click()
    await give(page, [photo, photo, photo], () => page.getByRole('option', { name: '图片' }).click())
    await button(page, '上传附件').click()
    await give(page, film, () => page.getByRole('option', { name: '视频' }).click())

    await button(page, '提交计划').click()
    await yes(page)
    // The refusal must leave everything entered so far in place; the report is read from `world`
    // only after the second try.
    await expect(seen(page, '请填写“今日重点工作”')).toBeVisible()
    await input(page, '今日重点工作').fill('回访老客')
    // The summary is opened and partly filled before the plan is sent, to show that changing
    // between the two drops neither one's entries.
    await page.getByRole('radio', { name: '日总结' }).click()
    await expect(input(page, '客流人次')).toHaveValue(String(booked.length))
    await input(page, '今日收获').fill('客户满意')
    await page.getByRole('radio', { name: '日计划' }).click()
    await button(page, '提交计划').click()
    await yes(page)
    // Sending takes a moment, so the newest report is polled until it is this person's.
    await expect.poll(() => world.reports[0].user_id).toBe(me.id)
    // A booked appointment is stored by its id as `order`. The added customer has none and gets
    // `order` 0, with the name, start and services chosen above. The removed one is `booked[0]`,
    // hence the slice. The files keep the order they were given in: three photos, then the film.
    expect(world.reports[0]).toMatchObject({
      type: 1, store_id: me.mch_store_id, files: [uploaded, uploaded, uploaded, expect.stringMatching(/\.mp4$/)],
      appointments: [...booked.slice(1).map(({ id }) => ({ order: id })), { order: 0, customer: 5001, name: '方雨晴', start: '22:45', services: [102] }],
    })
    expect(world.reports[0].details.at(-1)?.items[0]).toMatchObject({ name: '今日重点工作', value: '回访老客' })
    // the summary that was begun comes next
    await expect(input(page, '今日收获')).toHaveValue('客户满意')
    await expect(page.getByRole('radio')).toHaveCount(2)
  })

  test('services that did not come with the page are asked for where they are chosen; they keep their place while several are', async ({ page }) => {
    // The first two calls fail and later ones reach the server, so the list can come with the tap
    // on 重试.
    await page.route('**/getServiceProductList', route => route.abort(), { times: 2 })
    await open(page, WRITE)
    await expect(button(page, '新增预约')).toBeVisible()
    await atRest(page)
    await button(page, '新增预约').click()
    await button(page, '添加服务').click()
    await button(page, /重试/).click()
    const services = page.getByRole('checkbox')
    // once they lie still
    await services.last().click({ trial: true })
    const before = await services.last().boundingBox()
    // `all()` does not wait for elements to appear, so the trial click above has to come first.
    // Ticking every service must not move the last one, or a finger would hit a neighbour.
    for (const service of await services.all()) await service.click()
    expect(await services.last().boundingBox()).toEqual(before)
  })

  test('a plan that lay open over night lists today\'s customers; what was added and entered stays, words on yesterday\'s go with a yes', async ({ page, world }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    // `first` is the object in `world` itself; giving it another day further down takes it off the
    // server's list for today.
    const [first, ...others] = world.appointments.filter(({ day, blocks }) => day === today && blocks[0].user_id === me.id)
    await page.clock.setFixedTime(addDays(new Date(), -1))
    // Two kinds count as sent on the page's first day, which leaves the plan alone to write.
    await open(page, sent(2, 3))
    await expect(page.locator('.name--known').first()).toHaveText(first.name)
    // Words on a listed appointment are what the page must ask about before it replaces the list.
    await field(page, '输入销售计划...').first().fill('补水套餐')
    await button(page, '新增预约').click()
    await field(page, '输入搜索客户').fill('新来的')
    await input(page, '今日重点工作').fill('回访老客')

    first.day = dayText(addDays(new Date(), -1))
    await page.clock.setFixedTime(new Date())
    await lookElsewhere(page)
    await expect(seen(page, '昨天的预约里填写的内容会清除')).toBeVisible()
    await yes(page)
    await expect(page.locator('.name--known')).toHaveText(others.map(({ name }) => name))
    // The added customer is the row with an input; it belongs to no appointment and so outlasts
    // the exchange.
    await expect(page.locator('.row input')).toHaveValue('新来的')
    await expect(input(page, '今日重点工作')).toHaveValue('回访老客')
    // What was sent yesterday no longer counts, so the three kinds are open again.
    await expect(page.getByRole('radio')).toHaveCount(3)
  })

  test('goes on writing about the customer who was added while today\'s take the place of yesterday\'s', async ({ page, world }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    const [first, ...others] = world.appointments.filter(({ day, blocks }) => day === today && blocks[0].user_id === me.id)
    await page.clock.setFixedTime(addDays(new Date(), -1))
    await open(page, sent(2, 3))
    await expect(page.locator('.name--known').first()).toHaveText(first.name)
    await button(page, '新增预约').click()
    // Listed customers show their name as text and the added one has an input, which is how its
    // row is found.
    const plan = page.locator('.row', { has: page.locator('input') }).locator('textarea').locator('visible=true')
    await plan.click()
    await page.keyboard.type('one')
    first.day = dayText(addDays(new Date(), -1))
    await page.clock.setFixedTime(new Date())
    await lookElsewhere(page)
    await expect(page.locator('.name--known')).toHaveText(others.map(({ name }) => name))
    // Typed without a click before it: the keys reach whatever has the focus. If the new list
    // rebuilt this row or took its focus, the value would stay at `one`.
    await page.keyboard.type(' two')
    await expect(plan).toHaveValue('one two')
  })

  test('sums the day up from the month\'s figures, and checks the rooms photo by photo; with the last report the task is done', async ({ page, world }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    const task = world.tasks.find(({ user_id, task_key, date }) => user_id === me.id && task_key === 'report' && date === today)!
    const month = today.slice(0, 7)
    // The month without today, since today's figure is typed into the summary and added there.
    // With 10000 in the month and 800 of it today, the base is 9200, and typing 1500.5 shows
    // 10700.5.
    const before = { performance: achieved(world, me, month) - achieved(world, me, today), score: monthScore(world, me) }
    send(world, me.id, 1)
    await open(page, sent(1))
    await expect(page.getByRole('radio')).toHaveCount(2)
    await input(page, '今日业绩').fill('1500.5')
    await expect(input(page, '本月业绩').first()).toHaveValue(String(before.performance + 1500.5))
    await expect(input(page, '距目标还差')).toHaveValue(String(targetOf(world, me, month) - before.performance - 1500.5))
    // what was typed first comes back first
    await input(page, '本月业绩').first().fill('9000')
    await input(page, '今日业绩').fill('1500')
    // another template keeps what both ask for
    await input(page, '明日改进').fill('早点收尾')
    await seen(page, '今日工作模板').click()
    await text(page, '店内简版日总结').click()
    await expect(input(page, '今日亮点')).toBeVisible()
    await expect(input(page, '明日改进')).toHaveValue('早点收尾')
    await seen(page, '今日工作模板').click()
    await text(page, '美容师日总结').click()
    await expect(input(page, '今日业绩')).toHaveValue('1500')
    // The entries return in the order they were typed: 9000 for the month, then 1500 for the day,
    // which works the month out anew. The other way round, 9000 would stand here.
    await expect(input(page, '本月业绩').first()).toHaveValue(String(before.performance + 1500))
    await input(page, '今日收获').fill('客户满意')
    await button(page, '提交总结').click()
    await yes(page)
    await expect(text(page, '待办任务')).toBeVisible()
    expect(world.reports[0].type).toBe(2)

    await open(page, sent(1, 2))
    // The refusal comes as a code within an ordinary answer, and just once. The first photo fails,
    // yet the report below holds files for both places.
    await page.route('**/aliOss/upload', route => route.fulfill({ json: { code: 500, message: '不支持', data: null } }), { times: 1 })
    const slots = button(page, '请拍照上传')
    await give(page, photo, () => slots.first().click())
    await expect(seen(page, '上传失败')).toBeVisible()
    await expect(text(page, '不支持')).toBeVisible()
    await give(page, photo, () => slots.nth(1).click())
    await button(page, '提交卫生检查').click()
    await yes(page)
    await expect.poll(() => task.done).toBe(true)
    // Places without a photo are stored as empty strings, so the four items keep their order and
    // the check can be sent unfinished.
    expect(world.reports[0]).toMatchObject({ type: 3, files: [], details: [{ items: [{ name: '床品更换', value: uploaded, sample: expect.stringContaining('/images/care/') }, { value: uploaded }, { value: '' }, { value: '' }] }] })
    // The last of the three kinds completes the task, which adds its score to the month once.
    expect(monthScore(world, me)).toBe(before.score + task.score)
  })
})

test.describe('a store manager', () => {
  test.use({ person: '13800138001' })

  test('reorders a template, requires a field and adds one of the store\'s own; whoever leaves it empty is told which', async ({ page, world }) => {
    await open(page, WRITE)
    await input(page, '今日重点工作').fill('盘点耗材')
    await expect(seen(page, '西湖店')).toBeVisible()
    await seen(page, '今日工作模板').click()
    await expect(button(page, '编辑美容师日计划')).toBeVisible()
    await atRest(page)
    // Set right before the tap, so the single failure falls on the loading of the editor. Without
    // a template there is nothing to save, and 保存 must be absent.
    await page.route('**/getWorkTemplateInfo', route => route.abort(), { times: 1 })
    await button(page, '编辑美容师日计划').click()
    await expect(button(page, '保存')).toHaveCount(0)
    await button(page, '重试').click()
    // Gives the middle of a row's drag handle: a box at 300, 200 that is 40 by 40 gives 320, 220.
    // The name must match exactly, or a longer one could be taken. Both ends are measured before
    // the swipe starts, while the rows are still in place.
    const handle = async (name: string) => {
      const box = (await page.locator('.row').filter({ has: page.getByText(name, { exact: true }) }).getByLabel('拖动排序').boundingBox())!
      return [box.x + box.width / 2, box.y + box.height / 2] as [number, number]
    }
    await expect(seen(page, '需要的支持')).toBeVisible()
    await swipe(page, await handle('需要的支持'), await handle('今日重点工作'))
    await button(page, '添加自定义字段').click()
    await field(page, '请输入字段名').fill('今日心情')
    await page.locator('.box').getByText('保存').click()
    await page.getByRole('switch', { name: '今日心情' }).click()
    await expect(page.getByRole('switch', { name: '今日心情' })).toHaveAttribute('aria-checked', 'true')
    await button(page, '保存').click()
    await expect(seen(page, '保存成功')).toBeVisible()
    await button(page, '删除美容师日计划').waitFor()
    await text(page, '美容师日计划').click()

    await expect(input(page, '今日心情')).toBeVisible()
    // The star marks a required field. 需要的支持 was dragged to the top, and the new field comes last.
    await expect(page.locator('.field--tall .label')).toHaveText(['需要的支持', '*今日重点工作', '*今日心情'])
    await expect(input(page, '今日重点工作')).toHaveValue('盘点耗材')
    await button(page, '提交计划').click()
    await yes(page)
    // 今日重点工作 was filled before the template was edited and kept its text, so the new field is the
    // first one found empty.
    await expect(seen(page, '请填写“今日心情”')).toBeVisible()
    // Editing leaves the common template as it was and adds a copy for the store, which points
    // back to it through `of`.
    expect(world.reportTemplates.filter(({ name }) => name === '美容师日计划')).toMatchObject([{ id: 1, mch_id: undefined }, { mch_id: 1, of: 1 }])
  })

  test('gives a hygiene check a new place with its sample, and takes one away', async ({ page, world }) => {
    await open(page, `/pages/pagestore/tabbar/templateList?types=3&mch_store_id=11`)
    await button(page, '编辑前台卫生检查').click()
    await button(page, '删除区域台面整洁').click()
    await yes(page)
    await expect(button(page, '删除区域台面整洁')).toHaveCount(0)
    await button(page, '新增').click()
    await field(page, '请填写标题').last().fill('门口地垫')
    // a colleague changes it meanwhile
    const template = world.reportTemplates.find(({ name }) => name === '前台卫生检查')!
    // The editor still holds the old name of this place. Saving has to bring in the deletion and
    // the addition without writing that old name back.
    template.slots[1].name = '产品架'
    await give(page, photo, () => button(page, '请上传示例图').last().click())
    await button(page, '保存').click()
    await expect(seen(page, '保存成功')).toBeVisible()
    expect(template.slots).toMatchObject([{ name: '产品架' }, { name: '茶水区' }, { name: '门口地垫', sample: uploaded }])
  })

  test('looks through all pictures and films of the store\'s reports', async ({ page, world }) => {
    // One time per file, in the order of the reports, so the last entry belongs to the file at the
    // very end of the list.
    const files = world.reports.filter(({ store_id }) => store_id === 11).flatMap(({ files, created }) => files.map(() => timeText(created)))
    expect(files.length).toBeGreaterThan(50)
    await open(page, '/pages/pagestore/tabbar/fileList?mchId=11')
    // `last()` is a different file whenever more are loaded, so scrolling and checking are
    // repeated together. The short timeout keeps one try from waiting on a file that is not the
    // end yet.
    await expect(async () => {
      await page.locator('.file').last().scrollIntoViewIfNeeded()
      await expect(page.locator('.file').last()).toContainText(files[files.length - 1], { timeout: 500 })
    }).toPass()
    await button(page, '播放视频').first().click()
    await expect(button(page, '关闭视频')).toBeVisible()
  })
})
