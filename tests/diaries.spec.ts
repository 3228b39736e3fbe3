/*
 * Follows the diaries that show a customer's treatment in visits with pictures from before and
 * after: they are begun, continued, protected from others and read without a login. Tests fill in
 * the forms with media from ./files and compare the page with `world.diaries`, where a new diary
 * stands at the front. Several of them lose the answer to a save or let a colleague write
 * meanwhile, because a repeated save must not double a visit and a late one must not erase what
 * others added.
 */
import { button, expect, field, loseAnswer, open, seen, test, text, yes } from './app'
import { addMedia, film, give, photo } from './files'

/**
 * The name of an uploaded file is not known beforehand, so a path is recognised by this part of
 * it.
 */
const uploaded = expect.stringContaining('/uploads/')
const WALL = '/pages/pagestore/advocacy/index'

test.describe('a boss', () => {
  test.use({ person: '13800138000' })

  test('begins a diary with two covers and a visit, and adds one with a film weeks later', { tag: '@full' }, async ({ page, world }) => {
    await open(page, '/pages/pagestore/tabbar/home')
    await seen(page, '最美代言人').click()
    await button(page, '新增').click()
    await field(page, '请输入客户案例日记标题').fill('坚持补水 100%')
    await seen(page, '项目分类').click()
    await field(page, '请添加分类').fill('敏肌修护')
    await text(page, '添加').click()
    await expect(seen(page, '确定添加敏肌修护分类')).toBeVisible()
    // A new category is created after a question, and it still has to be chosen from the options
    // afterwards.
    await yes(page)
    await page.getByRole('option', { name: '敏肌修护' }).click()
    await seen(page, '选择客户').click()
    // The customers come in portions. The notice at the end is scrolled into sight as long as
    // options are missing, and the short timeouts let a try that came too early be repeated.
    await expect(async () => {
      if (await page.getByRole('option').count() < world.customers.length) await seen(page, '上拉加载更多').scrollIntoViewIfNeeded({ timeout: 1000 })
      await expect(page.getByRole('option')).toHaveCount(world.customers.length, { timeout: 1000 })
    }).toPass()
    await field(page, '搜索客户姓名').fill('方')
    // a search that was lost is asked for again with the next opening
    await page.route('**/SearchCustomers', route => route.abort(), { times: 1 })
    await text(page, '搜索').click()
    await expect(seen(page, '网络连接失败')).toBeVisible()
    await button(page, '关闭').click()
    await seen(page, '选择客户').first().click()
    // The dialog has kept the word 方 from before the failure: reopening it searches again and
    // leaves one customer.
    await expect(page.getByRole('option')).toHaveCount(1)
    await page.getByRole('option', { name: '方雨晴' }).click()
    await seen(page, '操作时间').click()
    // The date that the dialog offers is accepted as it is, so the check below looks at its form
    // and not at a certain day.
    await yes(page)
    for (const name of ['选择封面(Before)', '选择封面(After)']) {
      await give(page, photo, () => button(page, name).click())
      await yes(page)
    }
    // a visit that goes does not take the next one's picture along
    await button(page, '新增本次护理记录').click()
    await button(page, '新增本次护理记录').click()
    await field(page, '请填写第N次').last().fill('1')
    await addMedia(page, 2, photo)
    await button(page, '删除护理记录').first().click()
    await yes(page)
    await expect(button(page, '删除护理记录')).toHaveCount(1)
    await button(page, '确认发布').click()
    await expect(seen(page, '提交成功!')).toBeVisible()
    await expect(seen(page, '店铺名片')).toBeVisible()
    // One visit is left, the second one, with its own title and picture. The side without a
    // picture has an empty list and `file_type` null instead of being left out.
    expect(world.diaries[0]).toMatchObject({
      title: '坚持补水 100%', customer: 5001, before_img: uploaded, after_img: uploaded, operate_day: expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
      visits: [{ title: '1', record_day: '', before: { file_type: 1, file_path: [uploaded] }, after: { file_type: null, file_path: [] } }],
    })

    await seen(page, '最美代言人').click()
    await page.getByRole('tab', { name: '敏肌修护' }).click()
    await expect(page.locator('.diary').locator('visible=true')).toHaveCount(1)
    await button(page, '坚持补水 100%').click()
    await button(page, '更新日记').click()
    // A diary stays with its customer once it exists: the update form answers the tap with a
    // message instead of the list.
    await seen(page, '选择客户').click()
    await expect(seen(page, '客户不能修改哦!')).toBeVisible()
    await button(page, '新增本次护理记录').click()
    await field(page, '请填写第N次').last().fill('2')
    await addMedia(page, 3, film)
    // The answer to the first try is lost, and the category is changed before the second, so the
    // repetition differs from what was sent first.
    await loseAnswer(page, '**/newJournal')
    await button(page, '确认发布').click()
    await expect(seen(page, '网络连接失败')).toBeVisible()
    await seen(page, '项目分类').click()
    await page.getByRole('option', { name: '深层补水护理' }).click()
    await button(page, '确认发布').click()
    await expect(seen(page, '第2次')).toBeVisible()
    await button(page, '播放视频').click()
    await expect(button(page, '关闭视频')).toBeVisible()
    // The list pattern also fixes the numbers: one diary of this title with two visits, though the
    // second was sent twice. A film has `file_type` 2 where a photo has 1.
    expect(world.diaries.filter(({ title }) => title === '坚持补水 100%')).toMatchObject([
      { customer: 5001, visits: [{ title: '1' }, { title: '2', after: { file_type: 2, file_path: [expect.stringMatching(/\/uploads\/.*\.mp4$/)], max: 1 } }] },
    ])
    // its label has gone from the wall
    await button(page, '关闭视频').click()
    await button(page, '返回').click()
    // The diary was the only one under 敏肌修护 and has moved to another category, so the chosen tab
    // is gone and the wall falls back to 全部.
    await expect(page.getByRole('tab', { name: '全部' })).toHaveAttribute('aria-selected', 'true')
    await expect(button(page, '坚持补水 100%')).toBeVisible()
  })
})

test.describe('an employee', () => {
  test.use({ person: '13800138002' })

  test('changes only the own diaries, and begins none; a refusal keeps what was written', async ({ page, world }) => {
    const { id } = world.people.find(({ mobile }) => mobile === '13800138002')!
    // For `true` this finds a diary written by the employee, for `false` one by somebody else.
    // Both get clear titles below, by which they can be tapped.
    const [own, other] = [true, false].map(mine => world.diaries.find(({ user_id }) => (user_id === id) === mine)!)
    own.title = '我写的'
    other.title = '同事写的'
    await open(page, WALL)
    await button(page, '同事写的').click()
    // The diary has to be on the screen before the missing button means anything.
    await expect(seen(page, other.visits[0].content)).toBeVisible()
    await expect(button(page, '更新日记')).toHaveCount(0)
    await button(page, '返回').click()
    await expect(button(page, '新增')).toHaveCount(0)
    await button(page, '我写的').click()
    await button(page, '更新日记').click()
    await field(page, '请输入客户案例日记标题').fill('')
    await button(page, '确认发布').click()
    await expect(seen(page, '请输入日记标题')).toBeVisible()
    await field(page, '请输入客户案例日记标题').fill('肤色亮了')
    await button(page, '新增本次护理记录').click()
    await field(page, '请填写第N次').last().fill('98')
    // Copied before saving, because `own` is the entry in `world` and its visits grow with the
    // save.
    const titles = own.visits.map(({ title }) => title)
    await loseAnswer(page, '**/newJournal')
    await button(page, '确认发布').click()
    await expect(seen(page, '网络连接失败')).toBeVisible()
    await button(page, '确认发布').click()
    await expect(seen(page, '第98次')).toBeVisible()
    expect(own).toMatchObject({ title: '肤色亮了', user_id: id })
    // The visit was sent twice, the first time with its answer lost, and must have been added
    // once, behind the others.
    expect(own.visits.map(({ title }) => title)).toEqual([...titles, '98'])
  })

  test('goes on with a diary to which a colleague adds a visit meanwhile', { tag: '@full' }, async ({ page, world }) => {
    const { id } = world.people.find(({ mobile }) => mobile === '13800138002')!
    const own = world.diaries.find(({ user_id }) => user_id === id)!
    own.title = '我写的'
    await open(page, WALL)
    await button(page, '我写的').click()
    await button(page, '更新日记').click()
    await button(page, '新增本次护理记录').click()
    await field(page, '请填写第N次').last().fill('98')
    await addMedia(page, 1, photo)
    // and a photo and words to another one
    own.visits[0].after = { file_type: 1, file_path: [...own.visits[0].after.file_path, 'https://files/theirs.png'], max: 9 }
    const titles = own.visits.map(({ title }) => title)
    // The copy is made before the words below are changed, so they belong to the first visit
    // alone.
    own.visits.push({ ...own.visits[0], id: 999, title: '99' })
    own.visits[0].content = '补记一笔'
    await button(page, '确认发布').click()
    await expect(seen(page, '第98次')).toBeVisible()
    // It does not matter which of the two new visits comes first, so both lists are sorted.
    expect(own.visits.map(({ title }) => title).sort()).toEqual([...titles, '98', '99'].sort())
    // The first visit got a photo from each side, and both must be there. The colleague's words
    // stay, as the employee did not touch that text.
    expect(own.visits[0]).toMatchObject({ content: '补记一笔', after: { file_path: expect.arrayContaining(['https://files/theirs.png', uploaded]) } })
  })

  test('offers the photos of a care record: they become a visit of that customer and service', async ({ page, world }) => {
    // Sends the care record straight to the server in the name of the first login in `world`,
    // without going through a form.
    const offer = (product_id: number) => page.request.post('/api/mch/user/saveCommunication', {
      headers: { 'access-id': [...world.logins.keys()][0] },
      data: { user_id: 5001, data: [{ type: 5, status: true, product_list: [{ product_id, status: true, is_spokesman: true, content: '不再泛红', before: {}, after: { file_path: ['https://files/after.png'] } }] }] },
    })
    const count = world.diaries.length
    await offer(108)
    // The same customer and service again: this must continue the diary of the first call, so
    // there is one diary more, with visits 1 and 2.
    await offer(108)
    expect(world.diaries).toHaveLength(count + 1)
    expect(world.diaries[0]).toMatchObject({ customer: 5001, product_id: 108, after_img: 'https://files/after.png', visits: [{ title: '1' }, { title: '2', content: '不再泛红' }] })
    await open(page, WALL)
    await expect(page.locator('.diary').first()).toContainText('背部淋巴排毒日记')
  })
})

test('a customer reads the shared diary without a login, and nobody\'s name', async ({ page, world, onPhone }) => {
  const diary = world.diaries.find(({ visits }) => visits.length === 3)!
  const route = `pages/pagestore/advocacy/detail?id=${diary.id}`
  // The same route is reached in two ways: through `open` on a phone, otherwise under the /H5/
  // address.
  if (onPhone) await open(page, `/${route}`)
  else await page.goto(`/H5/${route}`)
  await expect(seen(page, diary.visits[2].content)).toBeVisible()
  await expect(button(page, '播放视频')).toBeVisible()
  await expect(button(page, '更新日记')).toHaveCount(0)
  // The page could simply leave a name undrawn, so the answer itself is read: no key may begin
  // with `spoke_` or `user_id`.
  const { data } = await (await page.request.get(`/api/mch/spokesman/showNewJournal?id=${diary.id}`)).json()
  expect(Object.keys(data)).not.toEqual(expect.arrayContaining([expect.stringMatching(/^(spoke_|user_id)/)]))
})
