/*
 * Checks the message list of a store manager, from reading to deleting, and the choice of
 * interests that a new person makes before the home page. Taps go through the page, and the result
 * is read from `world`, by user id for messages and by `memberKey` for interests.
 */
import { memberKey } from '../server/world/members'
import { expect, open, scrollTo, swipe, test } from './app'

test.describe('messages', () => {
  test.use({ person: '13800138001' })

  test('are read, deleted and counted; the list misses none', async ({ page, world }) => {
    const person = world.people.find(({ mobile }) => mobile === '13800138001')!
    // A function, so that each poll filters the current messages; `total` is the count before
    // anything is deleted.
    const own = () => world.messages.filter(({ user_id }) => user_id === person.id)
    const total = own().length
    await open(page, '/pages/pagestore/tabbar/home')
    await page.getByRole('button', { name: '消息' }).click()
    await page.getByText('客户关怀').first().click()
    await expect.poll(() => own().filter(({ read }) => !read).length).toBe(2)
    await expect(page.getByText('总客户数')).toBeVisible()
    await page.goBack()
    await page.getByText('全部已读').click()
    await expect.poll(() => own().every(({ read }) => read)).toBe(true)

    const question = page.getByText('确定要删除该信息吗？')
    // The swipe may not uncover the button at once, so the whole step is repeated. The check at
    // the start ends it when the question is already open, and the short timeout lets a failed
    // swipe be tried again soon.
    await expect(async () => {
      if (await question.isVisible()) return
      const row = (await page.getByText('预约提醒').first().boundingBox())!
      await swipe(page, [250, row.y], [100, row.y])
      await page.getByRole('button', { name: '删除' }).first().click({ timeout: 1000 })
    }).toPass()
    await expect(question).toBeVisible()
    // `exact` leaves out the question itself, which contains 删除 too.
    await page.getByText('删除', { exact: true }).last().click()
    await expect(page.getByText('操作成功!')).toBeVisible()
    await scrollTo(page, page.getByText('没有更多了'))
    expect(own().length).toBe(total - 1)
    await expect(page.locator('.message')).toHaveCount(total - 1)
  })
})

test.describe('somebody new', () => {
  test.use({ person: '13800138003' })

  test('chooses interests once, and only from a list that was loaded', async ({ page, world }) => {
    const labels = '**/api/mch/media/labelIndex'
    await page.route(labels, route => route.abort())
    await open(page, '/pages/pagestore/tabbar/home')
    await expect(page.getByText('网络连接失败').first()).toBeVisible()
    // The block has to go before the retry, or the list would fail again.
    await page.unroute(labels)
    await page.getByRole('button', { name: '重试' }).click()
    await page.getByText('节日海报').click()
    await page.getByText('继续').click()
    await expect(page.getByText('待办任务')).toBeVisible()
    const person = world.people.find(({ mobile }) => mobile === '13800138003')!
    expect(world.interests.get(memberKey(person))).toEqual([3])
  })
})
