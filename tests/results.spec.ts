/*
 * Checks a boss's view of staff figures: the wide table of a large store, and the way from a board
 * to one member's tasks. The figures read from the board are looked for again on the member's
 * page, then the store and the period are changed and compared with `world`.
 */
import { addMonths, dayText } from '../src/rules/dates'
import { expect, open, test } from './app'

test.use({ person: '13800138000' })

test('the figures of a large store keep their names in place, and lead to a member', async ({ page, world }) => {
  const employee = world.people.find(({ nickname }) => nickname === '陈小满')!
  // The copies keep the store of 陈小满 and differ in id, number and name: 员工1号 has id 2000, 员工200号
  // has 2199.
  for (let at = 0; at < 200; at++) world.people.push({ ...employee, id: 2000 + at, mobile: `1370000${1000 + at}`, nickname: `员工${at + 1}号` })
  await open(page, '/pages/pagestore/tabbar/manage')
  await page.getByText('员工目标统计').click()
  const name = page.getByRole('link', { name: '员工200号' })
  await name.scrollIntoViewIfNeeded()
  const { x } = (await name.boundingBox())!
  await page.getByText('训练时间（分）').scrollIntoViewIfNeeded()
  await expect(page.getByText('训练时间（分）')).toBeInViewport()
  // The table has been scrolled sideways by now, as the check above shows; an equal x means the
  // column of names stayed behind.
  expect((await name.boundingBox())!.x).toBe(x)
  await name.click()
  await expect(page.getByRole('button', { name: '员工200号' })).toBeVisible()
})

test('a board leads to the tasks of its best, with the same figures; the store and the period can be changed', async ({ page, world }) => {
  await open(page, '/pages/pagestore/example/index')
  const best = page.locator('.board').filter({ hasText: '任务完成' }).locator('.place--first')
  const name = await best.locator('.name').innerText()
  const [done, all] = (await best.locator('.figures').innerText()).split('/')
  await best.click()
  const member = page.getByRole('button', { name, exact: true })
  const figure = (text: string) => page.locator('.line').filter({ hasText: text })
  await expect(member).toBeVisible()
  // The colon and the end of the line fence the number in, so a 3 is not found in 13.
  await expect(figure('已完成任务量')).toHaveText(new RegExp(`:\\s*${done}$`))
  await expect(figure('任务总数量')).toHaveText(new RegExp(`:\\s*${all}$`))

  // nobody's figures stand under another name
  const choose = async (store: string) => {
    await page.getByRole('button', { name: '西湖店' }).click()
    await page.getByRole('option', { name: store }).click()
  }
  // Either call may fail on the way to the other store. The old member must stay, and so must the
  // button 西湖店, which `choose` taps again in the next round.
  for (const [call, message] of [['**/mchEmployee/getList*', '员工列表繁忙'], ['**/getScoreChart', '服务器繁忙']]) {
    await page.route(call, route => route.fulfill({ json: { code: 500, message, data: {} } }), { times: 1 })
    await choose('滨江店')
    await expect(page.getByText(message)).toBeVisible()
    await expect(member).toBeVisible()
  }
  await choose('滨江店')
  const first = world.people.find(({ mch_store_id }) => mch_store_id === 12)!
  await expect(page.getByRole('button', { name: first.nickname })).toBeVisible()
  await page.getByRole('tab', { name: '上月' }).click()
  const month = dayText(addMonths(new Date(), -1)).slice(0, 7)
  // `month` is the year and month at the start of a day's text. Tasks with a group are left out of
  // the total.
  const tasks = world.tasks.filter(({ user_id, group, date }) => user_id === first.id && !group && date.startsWith(month))
  await expect(figure('任务总数量')).toHaveText(new RegExp(`:\\s*${tasks.length}$`))
})
