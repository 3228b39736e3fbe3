/*
 * Follows custom tasks from both ends: the boss hands one out to people of two stores, and an
 * employee reports on one that the test puts into `world` itself. The pages are driven by
 * hand-like steps, while tasks, reports and points are checked in `world`. The first test also
 * holds back a request and lets a person leave midway, so the order of its steps matters.
 */
import { addDays, dayText } from '../src/rules/dates'
import { monthScore } from '../server/rules/rewards'
import { expect, open, test, text, yes } from './app'
import { film, give, photo } from './files'

const HAND_OUT = '/pages/pagestore/clientele/arrangePlan'
const REPORT = '/pages/pagestore/clientele/taskDetails'
const today = dayText(new Date())

test.describe('who leads', () => {
  test.use({ person: '13800138000' })

  test('hands a task to people of two stores, once everything is entered; neither stores that did not come nor somebody who has left take anything with them', async ({ page, world, onPhone }) => {
    const [first, second] = world.branches.filter(({ mch_id }) => mch_id === 1)
    // One person for each store, in the order of the stores. The loop below relies on that when it
    // pairs them by index.
    const staff = [first, second].map(({ id }) => world.people.find(({ mch_store_id }) => mch_store_id === id)!)
    let lose = () => Promise.resolve()
    // The handler neither answers nor aborts, but stores the abort in `lose`. The request hangs
    // while the form is filled in, until the test calls `lose()`. Later requests pass.
    await page.route('**/myCustomerHomepage*', route => void (lose = () => route.abort()), { times: 1 })
    await open(page, HAND_OUT)
    const publish = page.getByRole('button', { name: '发布' })
    await publish.click()
    await expect(page.getByText('请填写任务标题', { exact: true }).last()).toBeVisible()
    await page.locator('input').first().fill('盘点耗材')
    for (const field of ['开始时间', '结束时间']) {
      await page.getByRole('button', { name: field }).click()
      await yes(page)
      await expect(page.getByRole('button', { name: field })).toHaveCount(0)
    }
    await page.getByRole('button', { name: '减少' }).click()
    for (let times = 0; times < 3; times++) await page.getByRole('button', { name: '增加' }).click()
    await page.locator('.ql-editor[contenteditable=true]').fill('数量 < 5 的请补货')
    await lose()
    // The failure is shown on the button itself, and tapping it there loads the stores again. What
    // was entered before must survive this.
    await page.getByRole('button', { name: '参与人' }).getByText('网络连接失败').click()
    for (const [at, { name }] of [first, second].entries()) {
      await page.getByRole('radio', { name }).click()
      await page.getByRole('checkbox', { name: staff[at].nickname }).click()
    }
    // Skips the store's first person, who is already in `staff`, and takes the second. That store
    // is still the selected one after the loop, so the checkbox is in view.
    const [, leaves] = world.people.filter(({ mch_store_id }) => mch_store_id === second.id)
    await page.getByRole('checkbox', { name: leaves.nickname }).click()
    await page.getByRole('button', { name: '确定' }).locator('visible=true').click()
    await expect(page.getByRole('button', { name: '参与人' })).toContainText(staff[1].nickname)
    // Happens after the choice was confirmed and before publishing, so the form still names
    // somebody who no longer belongs to the store.
    Object.assign(leaves, { mch_id: 0, mch_store_id: 0 })
    await publish.click()
    await yes(page)
    // only some servers say who has left
    await expect(page.getByText(onPhone ? '提交成功' : `提交成功，${leaves.nickname}已不在门店`)).toBeVisible()
    expect(world.tasks.slice(-2)).toMatchObject(staff.map(({ id }) => ({ user_id: id, title: '盘点耗材', date: today, until: today, score: 3 })))
    // The sign typed as `<` must arrive escaped, as text and not as the start of a tag.
    expect(world.handedTasks.at(-1)).toMatchObject({ remarks: expect.stringContaining('数量 &lt; 5 的请补货') })
  })
})

test.describe('who takes part', () => {
  test.use({ person: '13800138002' })

  test('reports with a picture and a film; the first report earns the points, and the report stands in the task', async ({ page, world }) => {
    const me = world.people.find(({ mobile }) => mobile === '13800138002')!
    const id = 99001
    // The files differ in kind and in the case of their endings. Two tiles are expected below for
    // these three files.
    world.handedTasks.push({ id, remarks: '<p>拍照上传</p>', reports: [{ user_id: world.people[0].id, created: new Date(), content: '我已完成', files: ['http://a.test/1.JPEG', 'http://a.test/2.mov', 'http://a.test/3.pdf'] }] })
    // Runs from yesterday to tomorrow, so today lies inside it. `handed` ties the task to the
    // entry above, which holds the remarks and reports.
    world.tasks.push({ id, handed: id, mch_id: me.mch_id, user_id: me.id, mch_store_id: me.mch_store_id, date: dayText(addDays(new Date(), -1)), until: dayText(addDays(new Date(), 1)), title: '整理仓库', score: 4, done: false, task_key: 'custom', log_types: '', hidden: false })
    const before = monthScore(world, me)

    await open(page, '/pages/pagestore/tabbar/home')
    await page.getByText('整理仓库').click()
    await expect(page.getByText('拍照上传')).toBeVisible()
    await expect(page.locator('.report .tile')).toHaveCount(2)
    await page.getByRole('button', { name: '隐藏汇报' }).click()
    await expect(page.getByText('我已完成')).toHaveCount(0)

    await page.locator('textarea').fill('仓库已整理')
    // The picture goes first and the film second, and the stored report is expected to list its
    // files in that order.
    for (const [kind, file] of [['图片', photo], ['视频', film]] as const) {
      await page.getByRole('button', { name: '上传附件' }).click()
      await give(page, file, () => text(page, kind).click())
    }
    await expect(page.getByRole('button', { name: '删除视频' })).toBeVisible()
    await page.getByRole('button', { name: '提交' }).click()
    await expect.poll(() => world.handedTasks.at(-1)!.reports.at(-1)).toMatchObject({ user_id: me.id, content: '仓库已整理', files: [expect.stringMatching(/\.png$/), expect.stringMatching(/\.mp4$/)] })
    // The gain equals the task's own score of 4. The report already there came from somebody else
    // and does not use up the points.
    expect(monthScore(world, me)).toBe(before + 4)
    expect(world.scoreLog.at(-1)).toMatchObject({ evidence: { pictures: [expect.stringMatching(/\.png$/)], films: [expect.stringMatching(/\.mp4$/)] } })
    expect(world.tasks.at(-1)!.done).toBe(true)

    await open(page, `${REPORT}?id=${id}`)
    await expect(page.locator('.report').last()).toContainText('仓库已整理')
  })
})
