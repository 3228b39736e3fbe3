/*
 * Plays training plans through the pages as a store manager and as an employee, then compares what
 * the pages show with `world`, the server's state that the tests read and change directly. A plan
 * made on one page is practised on the next and counted again in the statistics, so the long first
 * test depends on its order of steps. The later tests set a plan's people by hand, to stand for
 * what others do meanwhile. Refusals are put in with routes that apply to a single request.
 */
import type { Page } from '@playwright/test'
import { dayText } from '../src/rules/dates'
import { expect, field, open, seen, swipe, test } from './app'

/**
 * These are ids as they stand in a plan's `user_ids`. The arrays below are compared in order, so
 * the names ticked in the first test have to be clicked in the order 102, 103, 104.
 */
const MANAGER = 102
const [EMPLOYEE, OTHER] = [103, 104]
/**
 * The refusal is in the body: `fulfill` answers with HTTP status 200 unless told otherwise, so the
 * page has to look at `code` to notice it.
 */
const BUSY = { json: { code: 500, message: '服务器繁忙', data: {} } }

/**
 * Expects the page of one plan to be open, and leaves once the recording has been submitted,
 * without waiting for a result. Callers check for that themselves.
 */
async function practise(page: Page) {
  await page.getByRole('button', { name: '语音练习' }).click()
  // Matches 0:02 to 0:09, so a recording lasts about two seconds or more before it is finished,
  // and the sums further down have something to add up.
  await expect(page.getByText(/^0:0[2-9]$/)).toBeVisible()
  await page.getByRole('button', { name: '完成录音' }).click()
  await page.getByRole('button', { name: '提交' }).last().click()
}

test.describe('a store manager', () => {
  test.use({ person: '13800138001' })

  test('gives three people something to practise, and every page counts the same', async ({ page, world, context, onPhone }) => {
    // Recording in a browser needs the permission beforehand, as nobody is there to answer its
    // prompt.
    if (!onPhone) await context.grantPermissions(['microphone'])
    await open(page, '/pages/pagestore/tabbar/manage')
    await seen(page, '新增训练计划').click()
    // Names match by substring unless `exact` is set, and 新增 is also the beginning of 新增训练计划.
    await page.getByRole('button', { name: '新增', exact: true }).click()
    await page.getByRole('button', { name: '训练类型' }).click()
    await page.getByRole('option', { name: '工作节点' }).click()
    await page.getByRole('button', { name: '训练内容' }).click()
    await page.getByRole('button', { name: '唤醒沉睡客户' }).click()
    await expect(field(page, '请输入训练名称')).toHaveValue('唤醒沉睡客户')
    await page.getByRole('button', { name: '选择员工' }).click()
    await page.getByRole('radio', { name: '西湖店' }).click()
    for (const name of ['周予安', '陈小满', '苏禾']) await page.getByRole('checkbox', { name }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await page.getByRole('radio', { name: '2次' }).click()
    await page.getByRole('button', { name: '提交' }).click()
    await page.getByText('元气值+2').click()
    // Read without polling, so this counts on the reward text not appearing before the plan is
    // stored. New plans are expected at the end of the list.
    const plan = world.trainingPlans.at(-1)!
    expect(plan).toMatchObject({ type: 2, target_num: 2, e_date: '', user_ids: [MANAGER, EMPLOYEE, OTHER] })

    await open(page, '/pages/pagestore/tabbar/train')
    // A locator is looked up afresh at each use, so the same `row` serves again after each return
    // to the list.
    const row = page.getByRole('link', { name: '唤醒沉睡客户' })
    await expect(row).toContainText('0/2')
    await row.click()
    await practise(page)
    await page.getByText('元气值+5').click()
    await expect(row).toContainText('1/2')
    await row.click()
    await practise(page)
    await expect(seen(page, '提交成功')).toBeVisible()

    await open(page, '/pages/pagestore/tabbar/starChange')
    const line = page.locator('.cells').filter({ hasText: '唤醒沉睡客户' })
    // The two recordings just made are expected at the front of the list, unlike plans, which are
    // taken from the end.
    const seconds = world.practices.slice(0, 2).reduce((all, { duration }) => all + duration, 0)
    // With recordings of 2 and 3 seconds this looks for 5秒, then 2, then 0, with any white space
    // between the cells. The backslashes are doubled because the pattern is built from a string.
    await expect(line).toHaveText(new RegExp(`${seconds}秒\\s*2\\s*0`))
    await line.getByRole('link').click()
    await expect(page.locator('.figure').filter({ hasText: '训练次数' })).toContainText('2')
    // a month whose marks did not come is not shown
    await page.route('**/getEmployeePracticePlanCalender', route => route.fulfill(BUSY), { times: 1 })
    await page.getByRole('button', { name: '上个月' }).click()
    await expect(seen(page, '服务器繁忙')).toBeVisible()
    // The heading has to stay at the current month after the refused step back. `getMonth` counts
    // from 0, so July gives 6 and is shown as 7月.
    await expect(seen(page, `${new Date().getFullYear()}年${new Date().getMonth() + 1}月`)).toBeVisible()
    await page.getByRole('button', { name: `${dayText(new Date())} 已训练` }).click()
    await expect(page.getByRole('button', { name: '播放' }).locator('visible=true')).toHaveCount(2)

    await open(page, '/pages/pagestore/storeadmin/storeTarin')
    // Here the same sum is in minutes with one decimal, and a trailing .0 is dropped: 5 seconds
    // give 0.0833, shown as 0.1, while 60 seconds give 1.0, shown as 1.
    await expect(page.locator('.line').filter({ hasText: '周予安' }).first()).toHaveText(new RegExp(`周予安\\s*2次.*${(seconds / 60).toFixed(1).replace('.0', '')}分钟`))
  })

  test('a plan keeps its people when one more joins, and the next one does not overwrite it', async ({ page, world }) => {
    const [plan] = world.trainingPlans
    // `plan` is the server's own object: what is set here is what the page loads, and the checks
    // below see what saving has changed in it.
    plan.user_ids = [EMPLOYEE, OTHER]
    await open(page, '/pages/pagestore/storeadmin/storeTarin')
    await page.getByRole('button', { name: `编辑 ${plan.name}` }).click()
    await page.getByRole('button', { name: '选择员工' }).click()
    await page.getByRole('radio', { name: '西湖店' }).click()
    await expect(page.getByRole('checkbox', { name: '陈小满' })).toBeChecked()
    await page.getByRole('checkbox', { name: '唐糖' }).click()
    await page.getByRole('button', { name: '确定' }).click()
    await field(page, '请输入训练名称').fill('开门三句话')
    // The way back is tried with a changed name, and cancelling has to keep both the name and the
    // newly ticked person for the submit that follows.
    await page.getByRole('button', { name: '返回' }).click()
    await expect(seen(page, '内容还没有保存，确定离开吗？')).toBeVisible()
    await page.getByText('取消', { exact: true }).last().click()
    await page.getByRole('button', { name: '提交' }).click()
    await expect(seen(page, '提交成功')).toBeVisible()
    // another tap sends nothing before the next plan is begun
    await expect(page.getByRole('button', { name: '提交' })).toHaveClass(/btn--off/)
    expect(plan).toMatchObject({ name: '开门三句话', user_ids: [EMPLOYEE, OTHER, 105] })

    // Typing again makes the same form submit once more, now as a new plan: the count goes up by
    // one and the edited plan keeps its name.
    const count = world.trainingPlans.length
    await field(page, '请输入训练名称').fill('送客三句话')
    await page.getByRole('button', { name: '提交' }).click()
    await expect.poll(() => world.trainingPlans.length).toBe(count + 1)
    expect(plan.name).toBe('开门三句话')
  })

  test('is told once who has got a plan of their own meanwhile, and changes that of the others', async ({ page, world }) => {
    const [plan] = world.trainingPlans
    plan.user_ids = [EMPLOYEE, OTHER]
    await open(page, '/pages/pagestore/storeadmin/storeTarin')
    await page.getByRole('button', { name: `编辑 ${plan.name}` }).click()
    await field(page, '请输入训练名称').fill('开门三句话')
    // Changed behind the open form, which still holds both people from when it was loaded.
    plan.user_ids = [OTHER]
    await page.getByRole('button', { name: '提交' }).click()
    await expect(seen(page, /^陈小满已不在这个计划里/)).toBeVisible()
    // The first submit only brings the notice and must leave the plan as it was. The second one
    // goes through, for the one person who remains.
    expect(plan.name).not.toBe('开门三句话')
    await page.getByRole('button', { name: '提交' }).click()
    await expect(seen(page, '提交成功')).toBeVisible()
    expect(plan).toMatchObject({ name: '开门三句话', user_ids: [OTHER] })
  })
})

test.describe('an employee', () => {
  test.use({ person: '13800138002' })

  test('makes an own plan from a guide; one that could not be deleted comes back', async ({ page, world }) => {
    const guide = world.guideTemplates[0]
    // The page gets its guide as JSON in a query parameter, which has to be encoded because of its
    // quotes, braces and Chinese name.
    await open(page, `/pages/pagestore/tabbar/taskGuide?data=${encodeURIComponent(JSON.stringify({ template_id: guide.id, name: guide.name }))}`)
    await page.getByRole('button', { name: '新增训练' }).click()
    await page.getByRole('button', { name: '提交' }).click()
    await page.getByText('元气值+2').click()
    // the guide is planned now
    await expect(page.getByRole('button', { name: '语音练习' })).toBeVisible()
    await expect(page.getByRole('button', { name: '新增训练' })).toHaveCount(0)
    // `join_id` ties the plan to the guide. The last check of this test uses it to see that the
    // plan is gone.
    expect(world.trainingPlans.at(-1)).toMatchObject({ type: 2, join_id: guide.id, user_ids: [EMPLOYEE], batch: false })

    await open(page, '/pages/pagestore/tabbar/train')
    const row = page.getByRole('link', { name: guide.name })
    const actions = page.locator('.swipe', { has: row })
    // Swipes the row open, taps delete and confirms. A swipe may not take hold, so `toPass`
    // repeats the block until it runs through without an error.
    async function remove() {
      const yes = page.getByText('确定', { exact: true }).last()
      await expect(async () => {
        // An earlier attempt may already have opened the confirmation, and another swipe under it
        // would fail.
        if (await yes.isVisible()) return
        const { x, y, width } = (await row.boundingBox())!
        // Goes leftwards from 20 pixels inside the right edge: a row at x 0 with a width of 375 is
        // dragged from 355 to 60.
        await swipe(page, [x + width - 20, y + 20], [x + 60, y + 20])
        // The short timeout ends an attempt whose swipe did not open the row, so that the next can
        // begin.
        await actions.getByText('删除', { exact: true }).click({ timeout: 1000 })
      }).toPass()
      await yes.click()
      // Otherwise the next call could take this confirmation for its own and skip the swipe.
      await expect(yes).toBeHidden()
    }
    await expect(row).toBeVisible()
    // Only the first deletion is refused; the second reaches the server.
    await page.route('**/delEmployeePracticePlan', route => route.fulfill(BUSY), { times: 1 })
    await remove()
    await expect(seen(page, '服务器繁忙')).toBeVisible()
    await expect(row).toBeVisible()
    await remove()
    await expect(seen(page, '删除成功')).toBeVisible()
    await expect(row).toHaveCount(0)
    expect(world.trainingPlans.some(({ join_id }) => join_id === guide.id)).toBe(false)
  })
})
