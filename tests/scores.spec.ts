/*
 * Follows points from the boss's taps to the month's score in `world`: given to one member, given
 * again after a lost answer, and set as rules. `monthScore` is read before points are given, and
 * later checks count from that number. Routes make one member's log or one answer fail, to show
 * whose name and figures the page keeps. `lookElsewhere` stands for leaving and coming back, after
 * which changes made in `world` have to show.
 */
import { monthScore } from '../server/rules/rewards'
import { atRest, expect, lookElsewhere, loseAnswer, open, tapBeside, test, yes } from './app'

test.use({ person: '13800138000' })

test('a boss looks into the scores of the staff, and gives points', async ({ page, world }) => {
  const member = world.people.find(({ nickname }) => nickname === '苏禾')!
  const before = monthScore(world, member)
  await open(page, '/pages/pagestore/tabbar/home')
  await page.getByText('元气值', { exact: true }).first().click()
  await expect(page.getByText('客户服务')).toBeVisible()
  await page.getByRole('button', { name: '林知夏' }).click()
  await page.getByRole('option', { name: '苏禾' }).click()
  await expect(page.getByText(String(before), { exact: true })).toBeVisible()

  // another member's points never stand over this log
  const other = world.people.find(({ nickname }) => nickname === '唐糖')!
  // `Number` lets the id match whether it is sent as text or as a number. Only the log of 唐糖
  // fails; the others go on to the server.
  await page.route('**/getUserScoreLogList', route => Number(route.request().postDataJSON().user_id) === other.id
    ? route.fulfill({ json: { code: 500, message: '服务器繁忙', data: {} } })
    : route.continue())
  await page.getByRole('button', { name: '苏禾' }).click()
  await page.getByRole('option', { name: '唐糖' }).click()
  await expect(page.getByText('服务器繁忙')).toBeVisible()
  // The name changes together with the log, so after the failure 苏禾 still stands above the points
  // that are hers.
  await expect(page.getByRole('button', { name: '苏禾' }).first()).toBeVisible()

  await page.getByRole('button', { name: '编辑元气值' }).click()
  await page.locator('textarea').fill('给别人的')
  await page.getByRole('button', { name: '关闭' }).click()
  await page.getByText('关闭', { exact: true }).last().click()
  await page.getByRole('button', { name: '编辑元气值' }).click()
  // Words given up by closing the box must not turn up when points are next given, perhaps to
  // somebody else.
  await expect(page.locator('textarea')).toHaveValue('')
  await page.locator('textarea').fill('代班')
  await page.getByRole('radio', { name: '自定义' }).click()
  await expect(page.locator('textarea')).toHaveValue('代班')
  await page.getByRole('radio', { name: '模版' }).click()
  await page.getByRole('option', { name: '迟到' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  // 迟到 takes five points, once.
  expect(monthScore(world, member)).toBe(before - 5)
  // The same notice is awaited again below; this one has to be gone first, or it would pass for
  // the second.
  await expect(page.getByText('提交成功')).toBeHidden()

  // whoever is chosen for points gets them, though that log does not come
  const given = monthScore(world, other)
  // `last()` is the name inside the box, `first()` the one on the page behind it. Choosing here
  // changes who gets the points, even while that person's log fails to load.
  await page.getByRole('button', { name: '苏禾' }).last().click()
  await page.getByRole('radio', { name: '唐糖' }).click()
  await yes(page)
  await expect(page.getByText('服务器繁忙').first()).toBeVisible()
  await page.getByRole('radio', { name: '模版' }).click()
  await page.getByRole('option', { name: '迟到' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  // Both are compared, so points that went to 苏禾 a second time would show as well.
  expect([member, other].map(one => monthScore(world, one))).toEqual([before - 5, given - 5])
  await page.getByRole('button', { name: '关闭' }).click()
  await expect(page.getByRole('button', { name: '唐糖' }).first()).toBeVisible()
  await expect(page.getByRole('button', { name: '重试' })).toBeVisible()
  // With the route gone, coming back to the page is enough to load the log; 重试 is not tapped.
  await page.unroute('**/getUserScoreLogList')
  await lookElsewhere(page)

  await page.getByRole('button', { name: /迟到/ }).click()
  await expect(page.getByText('-5')).toBeVisible()
})

test('points whose answer was lost stand in the log; the same given once more on purpose count again', async ({ page, world }) => {
  const [me] = world.people
  const before = monthScore(world, me)
  await open(page, '/pages/pagestore/tabbar/home')
  await page.getByText('元气值', { exact: true }).first().click()
  await page.getByRole('button', { name: '编辑元气值' }).click()
  // The same rule for the same person both times, so nothing in what is chosen tells a repeat from
  // a new wish.
  const give = async () => {
    await page.getByRole('radio', { name: '模版' }).click()
    await page.getByRole('option', { name: '迟到' }).click()
    await page.getByRole('button', { name: '保存' }).click()
  }
  await loseAnswer(page, '**/addUserScoreLog')
  await give()
  await expect(page.getByText('可能已经成功')).toBeVisible()
  await expect(page.getByRole('button', { name: /迟到/ })).toBeVisible()
  // The points count although no answer came. Their entry is in the log before the next tap, so
  // giving them again is on purpose and must bring the total to -10.
  expect(monthScore(world, me)).toBe(before - 5)
  await give()
  await expect.poll(() => monthScore(world, me)).toBe(before - 10)
})

test('a boss sets what points are given for, and what a month asks', async ({ page, world }) => {
  await open(page, '/pages/pagestore/tabbar/manage')
  await page.getByText('绩效评比').click()
  const mark = page.getByRole('button', { name: '修改' })
  await mark.click()
  await atRest(page)
  /** A colleague has a mark of their own meanwhile. */
  async function markedElsewhere(points: number) {
    world.passMarks.set(1, points)
    await lookElsewhere(page)
    await expect(page.getByText(String(points), { exact: true })).toBeVisible()
  }
  await markedElsewhere(80)
  // nothing was typed: a tap beside the box closes it
  await tapBeside(page)
  await expect(page.getByText('编辑元气值')).toBeHidden()
  await mark.click()
  await page.locator('input').last().fill('120')
  await markedElsewhere(90)
  // 120 was typed over 80 while a colleague set 90. The first tap warns and saves nothing yet; the
  // second puts 120 in place of the 90.
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('同一处内容刚被别人改过')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('120', { exact: true })).toBeVisible()

  // what was typed for one rule outlives a new one
  await page.locator('input').first().fill('21')
  await page.getByRole('button', { name: '新增' }).click()
  await page.getByRole('button', { name: '请选择元气类型' }).click()
  await page.getByRole('option', { name: '工作汇报' }).click()
  const fields = page.locator('input')
  // The new rule's name and points are the last two inputs: with six on the page, the name is at
  // index 4. `count()` does not wait, so the box must be open by now.
  await fields.nth(await fields.count() - 2).fill('周报优秀')
  await fields.last().fill('8')
  await page.getByRole('button', { name: '保存' }).last().click()
  await page.getByRole('tab', { name: '工作汇报' }).click()
  await page.getByRole('button', { name: '周报优秀' }).click()
  await page.getByText('确定', { exact: true }).last().click()
  await expect(page.getByRole('button', { name: '周报优秀' })).toHaveCount(0)

  await page.locator('input').first().fill('7')
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('保存成功！')).toBeVisible()
  // The key joins 1 and the rule's id. For an unknown rule it finds nothing, and the comparison
  // below fails.
  const points = (rule: string) => world.ruleScores.get(`1 ${world.scoreRules.find(({ name }) => name === rule)?.id}`)
  // 21 was typed before the rule was added and the tab changed, 7 after it; one tap on 保存 stores
  // both.
  expect([world.passMarks.get(1), points('提交工作汇报'), points('完成预约服务')]).toEqual([120, 7, 21])
})
