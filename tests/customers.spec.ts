/*
 * Checks the customer pages from the overview with its figures through the list and its filter to
 * the form for a new customer and the staff list, in the roles of boss, manager and employee.
 * Numbers on the page are compared with the totals that the server answers and with `world`, which
 * the tests also change directly to prepare a state or to play a colleague. Many tests are about
 * timing: a route holds an answer until the test releases it, loses it or refuses it once, and the
 * page must neither lose what was entered nor save it twice. The order of steps around such a
 * route is therefore part of what is tested.
 */
import type { Page } from '@playwright/test'
import { atRest, button, expect, field, loseAnswer, open, seen, tapBeside, test, text, yes } from './app'

const HOME = '/pages/pagestore/clientele/index'
const LIST = '/pages/pagestore/clientele/list?orgId=11'
/**
 * Leaves out cards that are in the document but hidden, which the class alone would match, too.
 */
const cards = (page: Page) => page.locator('.customer').locator('visible=true')

// The second value is the number of customers that this person gets to see. `as const` keeps the
// pairs typed as text and number instead of a mixture of both.
for (const [person, all] of [['13800138000', 12], ['13800138002', 6]] as const) {
  test.describe(`as ${person}`, () => {
    test.use({ person })

    test('every figure opens the customers that it counts', async ({ page }) => {
      /** How many customers the list has in all, once it is opened. */
      async function listed(open: () => Promise<void>) {
        // The wait must begin before the tap, or the request could be gone by the time somebody
        // listens for it.
        const [asked] = await Promise.all([page.waitForRequest('**/getCustomerList'), open()])
        const { data } = await (await asked.response())!.json()
        // where there are none, some servers say nothing at all
        const total = Number(data?.total ?? 0)
        // The list has to have drawn its rows or its empty notice before the way back is taken.
        await expect(text(page, total ? '专属技师' : '暂无数据').first()).toBeVisible()
        await button(page, '返回').click()
        return total
      }

      await open(page, HOME)
      await expect(button(page, '总客户数')).toContainText(String(all))
      expect(await listed(() => button(page, '总客户数').click())).toBe(all)
      for (const tile of ['A客', '稳定', '到店2次']) {
        // The number at the very end is the count. The `$` matters for 到店2次, where the 2 of the
        // title would otherwise be found first.
        const [count] = (await button(page, tile).innerText()).match(/\d+$/)!
        expect(await listed(() => button(page, tile).click())).toBe(Number(count))
      }
      for (const [title, action] of [['方案铺垫', '铺垫'], ['有效买单', '邀约'], ['成交跟进', '跟进']]) {
        // For 1/12 the match is the whole text, then 1, then 12; the leading comma skips the
        // whole. The second number must be what this person sees in all, the first what the list
        // behind the button holds.
        const [, count, of] = (await page.locator('.band', { hasText: title }).innerText()).match(/(\d+)\/(\d+)/)!
        expect(Number(of)).toBe(all)
        expect(await listed(() => text(page, action).click())).toBe(Number(count))
      }
    })
  })
}

test.describe('the boss', () => {
  test.use({ person: '13800138000' })

  test('from a figure to a customer and back: row and figures have followed', async ({ page, world }) => {
    // This is the entry in `world` itself, not a copy, so the poll below sees the stage change.
    const [customer] = world.customers
    await open(page, HOME)
    // One of twelve has this stage at the start. The customer opened below moves to it, so the
    // same band must say 2/12 at the end.
    await expect(page.locator('.band', { hasText: '方案确认' })).toContainText('1/12')
    await button(page, '总客户数').click()
    await expect(cards(page).first()).toContainText('新客建档')
    await cards(page).first().click()
    await text(page, '跟进阶段').last().click()
    await page.getByRole('option', { name: '方案确认' }).click()
    // The stage is saved before the tags are opened, and the message about the tags is awaited
    // before leaving, so both changes are there when the list comes back.
    await expect.poll(() => customer.stage).toBe(7)
    await text(page, '客户标签').click()
    await page.getByRole('checkbox', { name: '体态' }).click()
    await button(page, '确定').click()
    await expect(page.getByText('添加标签成功！')).toBeVisible()
    // Nothing is reloaded by the test: the row, and after one more step back the figures, have to
    // follow by themselves.
    await button(page, '返回').click()
    await expect(cards(page).first()).toContainText('方案确认')
    await expect(cards(page).first()).toContainText('体态')
    await button(page, '返回').click()
    await expect(page.locator('.band', { hasText: '方案确认' })).toContainText('2/12')
  })

  test('a name as long as a web address leaves the number beside it on the screen', async ({ page, world }) => {
    const [customer] = world.customers
    // 78 characters without a space, so the line has no gap between words at which to break.
    customer.user_name = 'https://customers.example/'.repeat(3)
    await open(page, `/pages/pagestore/clientele/communicate?detail_id=${customer.id}`)
    // A ratio of 1 asks for the whole number on the screen; one that is partly pushed over the
    // edge fails.
    await expect(text(page, customer.mobile)).toBeInViewport({ ratio: 1 })
  })

  test('a store without figures keeps the way to another month; next month nobody has paid', async ({ page }) => {
    // A successful answer without figures. It is given once, so the request for the next month
    // gets the real one.
    await page.route('**/getMchCustomerDataStatic', route => route.fulfill({ json: { code: 0, message: '', data: {} } }), { times: 1 })
    await open(page, HOME)
    await expect(text(page, '暂无数据')).toBeVisible()
    await button(page, '选择月份').click()
    await page.getByRole('option', { name: '下月' }).click()
    // The button still answers for the next month, but with a message instead of a list, since
    // payments can be looked at for this month and the last one.
    await text(page, '邀约').click()
    await expect(page.getByText('有效买单只能查看本月或上月的哦')).toBeVisible()
  })

  test('figures that are refused take nothing else with them, and can be asked for again', async ({ page }) => {
    const refused = { json: { code: 500, message: '漏斗还在统计', data: null } }
    // Refused once, so that 重试 below reaches the server.
    await page.route('**/getMchCustomerDataStatic', route => route.fulfill(refused), { times: 1 })
    await open(page, HOME)
    await expect(text(page, '漏斗还在统计')).toBeVisible()
    // The customer numbers come from another request and must stay usable beside the refused
    // figures.
    await expect(button(page, '总客户数')).toBeVisible()
    await text(page, '重试').click()
    await expect(page.locator('.band', { hasText: '方案确认' })).toBeVisible()
    // what stood there before stays, unless it was refused for good
    await page.route('**/myCustomerNumber*', route => route.fulfill({ json: { code: 500, message: '系统繁忙', data: null } }), { times: 1 })
    await button(page, '选择月份').click()
    await page.getByRole('option', { name: '上月' }).click()
    // The month has to have changed first; otherwise the next line could still be looking at the
    // time before the refusal.
    await expect(button(page, '选择月份')).toContainText('上月')
    await expect(button(page, '总客户数')).toBeVisible()
  })

  test('the filter starts with what the list was opened for; words count once they are searched for', async ({ page }) => {
    // Collects the body of each list request. `pop` takes the latest one and removes it, so the
    // same request is not looked at twice.
    const asked: { search: string, screen: Record<string, unknown> }[] = []
    page.on('request', request => request.url().endsWith('/getCustomerList') && asked.push(request.postDataJSON()))
    await open(page, `${LIST}&D=4`)
    await expect(cards(page)).toHaveCount(1)
    // Typed but not searched for: the request that the filter sends below must still have an empty
    // `search`.
    await field(page, '搜索姓名关键字').fill('韩')
    await button(page, '筛选').click()
    await expect(page.getByRole('radio', { name: '方案确认' })).toHaveAttribute('aria-checked', 'true')
    // A second tap on the chosen stage takes the choice away, which empties `stage_id`.
    await page.getByRole('radio', { name: '方案确认' }).click()
    await button(page, '选择标签').click()
    await page.getByRole('checkbox', { name: '干性' }).click()
    // Two sheets are open, each with its own 确定; the last one belongs to the tags. The next line
    // waits for that sheet to go, so that one button of this name is left.
    await button(page, '确定').last().click()
    await expect(text(page, '选择标签')).toHaveCount(0)
    await button(page, '确定').click()
    await expect(cards(page)).toHaveCount(3)
    // The stage that the list was opened with is gone and the tag is in. 韩 stands in the field but
    // has not been searched for, so it is not sent.
    expect(asked.pop()).toMatchObject({ search: '', screen: { stage_id: '', customer_belong: expect.anything(), tag_ids: [301] } })
    await text(page, '搜索').click()
    await expect(cards(page)).toHaveCount(1)
    await button(page, '筛选').click()
    await text(page, '重置').click()
    // 重置 empties the filter but keeps the word, which has been searched for by now. Each try of
    // the poll takes one entry off, until the request of the reset comes up.
    await expect.poll(() => asked.pop()).toMatchObject({ search: '韩', screen: { customer_belong: '', tag_ids: null } })
  })

  test('while it is unknown who looks at it, the list has not loaded; it is not empty', async ({ page }) => {
    const member = '**/api/mch/home/getUserInfo'
    // Without a limit on its use the refusal also meets repeated requests, so it has to be taken
    // away before 重试 can succeed.
    await page.route(member, route => route.fulfill({ json: { code: 500, message: '系统繁忙', data: null } }))
    await open(page, LIST)
    // The list needs to know the person first. If that fails, it offers another try instead of
    // claiming that there are no customers.
    await expect(text(page, '重试')).toBeVisible()
    await page.unroute(member)
    await text(page, '重试').click()
    await expect(cards(page).first()).toBeVisible()
  })

  test('the list says that it is filtered, until it shows everybody again', async ({ page }) => {
    await open(page, LIST)
    const menu = button(page, '筛选')
    await expect(cards(page).first()).toBeVisible()
    await expect(menu).toHaveAttribute('aria-pressed', 'false')
    await menu.click()
    await page.getByRole('radio', { name: '方案确认' }).click()
    await button(page, '确定').click()
    await expect(menu).toHaveAttribute('aria-pressed', 'true')
    await menu.click()
    // The reset works at once, without a tap on 确定.
    await text(page, '重置').click()
    await expect(menu).toHaveAttribute('aria-pressed', 'false')
  })

  test('a new customer belongs to the store whose list was open', async ({ page, world }) => {
    await open(page, '/pages/pagestore/clientele/list?orgId=12')
    await button(page, '新增').click()
    await expect(seen(page, '滨江店')).toBeVisible()
    await field(page, '请输入姓名').fill('方静')
    await field(page, '请输入手机号码').fill('13957105556')
    await text(page, '保存').click()
    await yes(page)
    // New customers are appended to `world.customers`, so the last entry is the one just saved.
    // Its store comes from `orgId=12` in the address, not from a choice in the form.
    await expect.poll(() => world.customers.at(-1)).toMatchObject({ user_name: '方静', store_id: 12 })
  })

  test('a new customer arrives with staff, stage and tags, and is deleted again', async ({ page, world }) => {
    await open(page, LIST)
    await button(page, '新增').click()
    await button(page, '添加技师').click()
    await page.getByRole('checkbox', { name: '苏禾' }).click()
    await button(page, '确定').click()
    // Part of a known name brings up a suggestion. It is not taken, and the customer is saved as
    // 方, just as typed.
    await field(page, '请输入姓名').fill('方')
    await expect(text(page, '方雨晴').last()).toBeVisible()
    await field(page, '请输入手机号码').fill('13957105555')
    await page.getByRole('radio', { name: 'B客' }).click()
    await text(page, '跟进阶段').click()
    await page.getByRole('option', { name: '首次体验' }).click()
    await text(page, '客户标签').click()
    await page.getByRole('checkbox', { name: '敏感' }).click()
    await button(page, '确定').click()
    await text(page, '保存').click()
    // Declining the question must leave the form as it was: the second 保存 goes through without
    // anything being filled in again.
    await seen(page, '取消').click()
    await text(page, '保存').click()
    await yes(page)
    await expect(cards(page).first()).toContainText('苏禾')
    const added = world.customers.at(-1)!
    // What was chosen, as numbers: B客 is 2, 首次体验 is 3, 敏感 is 303 and the technician is 104. No
    // consultant was chosen, which gives an empty list.
    expect(added).toMatchObject({ user_name: '方', store_id: 11, consumerType: 2, stage: 3, tags: [303], beautician: [104], consultant: [] })

    await button(page, '删除 方').click()
    await yes(page)
    await expect(button(page, '删除 方')).toHaveCount(0)
    // `toContain` compares by identity, which works because `added` is the very object that was in
    // the array.
    expect(world.customers).not.toContain(added)
  })

  test('a customer who is known is suggested though the first search was lost; one whom no search could find is saved at the second tap', async ({ page, world }) => {
    const before = world.customers.length
    await open(page, '/pages/pagestore/clientele/AddCustomer')
    // The first search fails, but the name is not typed again, so the suggestion below can come
    // only from a search that the page repeated by itself.
    await page.route('**/SearchCustomers', route => route.abort(), { times: 1 })
    await field(page, '请输入姓名').fill('方雨')
    await expect(text(page, '方雨晴')).toBeVisible()
    // From here on each search fails, also the repeated ones.
    await page.route('**/SearchCustomers', route => route.abort())
    await field(page, '请输入姓名').fill('新来的')
    await field(page, '请输入手机号码').fill('13957106666')
    await atRest(page)
    await text(page, '保存').click()
    // The form cannot tell whether she is known, so the first tap warns and a second one goes on
    // to the usual question.
    await expect(page.getByText('没有查到“新来的”是否已有档案')).toBeVisible()
    await text(page, '保存').click()
    await yes(page)
    // `slice(before)` leaves what this test has added, and the list pattern demands exactly one
    // entry.
    await expect.poll(() => world.customers.slice(before)).toMatchObject([{ user_name: '新来的' }])
  })

  test('a new customer is not saved before the search for her name has come back, and it shows whom it found', async ({ page, world }) => {
    const before = world.customers.length
    let answer = () => {}
    const waiting = new Promise<void>(resolve => answer = resolve)
    // The search is held back until `answer` is called, so 保存 is tapped while its result is still
    // open.
    await page.route('**/SearchCustomers', async (route) => {
      await waiting
      await route.continue()
    })
    await open(page, '/pages/pagestore/clientele/AddCustomer')
    await field(page, '请输入姓名').fill('方雨晴')
    await field(page, '请输入手机号码').click()
    await field(page, '请输入手机号码').fill('13957106666')
    await text(page, '保存').click()
    // Released after the tap on 保存: the save has to wait for this result and then stop because of
    // it.
    answer()
    await expect(page.getByText('“方雨晴”已有档案')).toBeVisible()
    await expect(page.locator('.matches')).toHaveText('方雨晴')
    // The match stops the first save, and the second tap confirms that another customer of the
    // same name is meant.
    expect(world.customers).toHaveLength(before)
    await text(page, '保存').click()
    await yes(page)
    await expect.poll(() => world.customers.length).toBe(before + 1)
  })

  test('whoever leaves the form of a new customer while it is saved finds her in the list', async ({ page }) => {
    let answer = () => {}
    const waiting = new Promise<void>(resolve => answer = resolve)
    await page.route('**/myCustomerAdd', async (route) => {
      await waiting
      await route.continue()
    })
    await open(page, LIST)
    await button(page, '新增').click()
    await field(page, '请输入姓名').fill('新来的')
    await field(page, '请输入手机号码').fill('13957106666')
    await text(page, '保存').click()
    // Leaving before the request is under way would test a form that had not begun to save, so the
    // request is awaited together with the confirmation.
    await Promise.all([page.waitForRequest('**/myCustomerAdd'), yes(page)])
    // the device's own way back: the page is covered
    await page.goBack()
    await yes(page)
    await expect(text(page, '客户列表')).toBeVisible()
    // The save is finished when the list is already on the screen, so the list has to take in the
    // new row afterwards.
    answer()
    await expect(cards(page).first()).toContainText('新来的')
  })

  test('a new customer whose answer was lost is saved once, as she was written last', { tag: '@full' }, async ({ page, world }) => {
    const before = world.customers.length
    await open(page, LIST)
    await button(page, '新增').click()
    await field(page, '请输入姓名').fill('新来的')
    await field(page, '请输入手机号码').fill('13957106666')
    await loseAnswer(page, '**/myCustomerAdd')
    await text(page, '保存').click()
    await yes(page)
    await expect(page.getByText('网络连接失败')).toBeVisible()
    // The name is changed between the two tries, so the second request is no plain repetition of
    // the first.
    await field(page, '请输入姓名').fill('新来的客户')
    await text(page, '保存').click()
    await yes(page)
    await expect(cards(page).first()).toContainText('新来的客户')
    // If the first request was carried out although its answer was lost, the second must change
    // that customer instead of adding another: one entry, with the later name.
    expect(world.customers.slice(before).map(({ user_name }) => user_name)).toEqual(['新来的客户'])
  })

  test('of thousands of customers only those near the screen are drawn, and the list stays where it was', async ({ page, world }) => {
    const [first] = world.customers
    // Ids fall while names rise: 客户1 has id 80, 客户80 has id 1.
    world.customers = Array.from({ length: 80 }, (_, at) => ({ ...first, id: 80 - at, user_name: `客户${at + 1}` }))
    await open(page, LIST)
    await expect(button(page, '客户1')).toBeVisible()

    // the next rows arrive while a customer is looked at, and those after them are not asked for before the way back
    const hold = () => {
      let go = () => {}
      return { until: new Promise<void>(resolve => go = resolve), go: () => go() }
    }
    const [opened, back] = [hold(), hold()]
    await page.route('**/getCustomerList', async (route) => {
      // The first page is there already. The second waits for `opened`, those after it for `back`.
      await (route.request().postDataJSON().page === 2 ? opened : back).until
      await route.continue()
    })
    await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight))
    await button(page, '客户1').click()
    await expect(text(page, '客户详情')).toBeVisible()
    opened.go()
    // The second page of the list has arrived behind the record; the record must still show the
    // customer who was opened.
    await expect(text(page, '客户1')).toBeVisible()
    await button(page, '返回').click()
    await expect(text(page, '客户列表')).toBeVisible()
    back.go()

    // New rows make the document longer, so one jump to the end is not enough. The short timeout
    // and interval let the next jump follow quickly until the last row is there.
    await expect(async () => {
      await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight))
      await expect(button(page, '客户80')).toBeVisible({ timeout: 100 })
    }).toPass({ intervals: [20] })
    // All 80 are loaded by now, but fewer than 30 rows may be in the document.
    await expect.poll(() => page.locator('.customer').count()).toBeLessThan(30)
    await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight / 2))
    await expect(button(page, '客户41')).toBeVisible()
    await button(page, '客户41').click()
    await expect(text(page, '客户详情')).toBeVisible()
    await button(page, '返回').click()
    // Checked without scrolling: the list must come back at the row that was tapped, though rows
    // out of sight are not kept in the document.
    await expect(button(page, '客户41')).toBeInViewport()
    await expect.poll(() => page.locator('.customer').count()).toBeLessThan(30)
  })
})

test.describe('an employee', () => {
  test.use({ person: '13800138002' })

  test('finds whom they have added among their own customers, the newest first, until a colleague looks after them', async ({ page, world }) => {
    await open(page, LIST)
    // The index completes the phone number, so the two customers get different ones, ending in 0
    // and 1.
    for (const [at, name] of ['先来的', '后来的'].entries()) {
      await button(page, '新增').click()
      await field(page, '请输入姓名').fill(name)
      await field(page, '请输入手机号码').fill(`1395710700${at}`)
      await text(page, '保存').click()
      await yes(page)
      // The first must be in the list before the second is added, or it would not be settled who
      // is the newest.
      await expect(cards(page).first()).toContainText(name)
    }
    await expect(cards(page).nth(1)).toContainText('先来的')
    // Plays the colleague: with technician 104 entered, the newest customer no longer counts as
    // the employee's own, and the one added before moves up.
    world.customers.at(-1)!.beautician = [104]
    await open(page, HOME)
    await button(page, '总客户数').click()
    await expect(cards(page).first()).toContainText('先来的')
  })
})

test.describe('a manager', () => {
  test.use({ person: '13800138001' })

  test('gives customers of the pool to a technician, and takes one away', async ({ page, world }) => {
    const { id } = world.people.find(({ nickname }) => nickname === '苏禾')!
    // Reads the technician's customers anew at each call, so it serves for the state before, for
    // the poll and for the final check.
    const own = () => world.customers.filter(({ beautician }) => beautician.includes(id)).map(({ user_name }) => user_name)
    const [gone] = own()
    await open(page, '/pages/pagestore/clientele/staffList')
    await expect(button(page, '江晚')).toHaveCount(0)
    await button(page, '苏禾').click()
    await text(page, '添加').click()
    await field(page, '搜索客户').fill('方雨')
    await expect(button(page, /^添加 /)).toHaveCount(1)
    // A quick second tap must not take back or spoil what the first one has done.
    await button(page, '添加 方雨晴').dblclick()
    await expect.poll(own).toContain('方雨晴')
    await tapBeside(page)
    await expect(text(page, '客户列表')).toHaveCount(0)
    await expect(text(page, '方雨晴')).toBeVisible()
    await text(page, '编辑').click()
    await button(page, `移除 ${gone}`).click()
    // The row is gone from the page before `own` is read, so a plain check is enough.
    await expect(text(page, gone)).toHaveCount(0)
    expect(own()).not.toContain(gone)
  })

  test('an invitation is shared only with its link', async ({ page, world }) => {
    await page.route('**/getBindUrl*', route => route.abort())
    await open(page, '/pages/pagestore/clientele/staffList')
    await button(page, '新增').click()
    await expect(page.getByText('网络连接失败')).toBeVisible()
    // Without a link there is nothing to share, so the ways of sharing must not be offered. The
    // next tap asks for the link again.
    await expect(text(page, '微信')).toHaveCount(0)
    await page.unroute('**/getBindUrl*')
    await button(page, '新增').click()
    await expect(text(page, '微信')).toBeVisible()
    expect(world.invitations.at(-1)?.mch_id).toBe(1)
  })
})
