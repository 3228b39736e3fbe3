/*
 * Checks pages that stay open while something changes behind them: the person's store, the login
 * or the date. The usual course is to open a page, let it come to rest, change `world` or the
 * clock, call `lookElsewhere` so that the page has an occasion to notice, and then check what it
 * shows. Text already written has to survive this.
 */
import { dayText } from '../src/rules/dates'
import { atRest, button, expect, field, lookElsewhere, open, seen, test, text, yes } from './app'

test.describe('a store manager who is moved', () => {
  test.use({ person: '13800138001' })

  test('goes on working on the page that is open, with what is written there', async ({ page, world }) => {
    const manager = world.people.find(({ mobile }) => mobile === '13800138001')!
    const colleague = world.people.find(({ mobile }) => mobile === '13800138005')!
    // Matches the store's name alone or in brackets at the end, such as 店长(西湖店), but not inside a
    // longer sentence.
    const here = (name: string) => seen(page, new RegExp(`^(.*\\()?${name}\\)?$`)).first()
    const pages = [
      '/pages/pagestore/tabbar/home', '/pages/pagestore/tabbar/my', '/pages/pagestore/storeadmin/shopCard', '/pages/pagestore/clientele/index',
      '/pages/pagestore/example/index', '/pages/pagestore/tabbar/mathTable', '/pages/pagestore/monthly/index', '/pages/pagestore/tabbar/historeLog',
    ]
    for (const [at, route] of pages.entries()) {
      // The stores alternate, so each page starts where the one before ended: the first goes from
      // 11 to 12, the second from 12 back to 11.
      const [before, after] = at % 2 ? ['滨江店', '西湖店'] : ['西湖店', '滨江店']
      await open(page, route)
      await expect(here(before)).toBeVisible()
      // A request still under way could otherwise bring the new store without the page having
      // looked again.
      await atRest(page)
      manager.mch_store_id = at % 2 ? 11 : 12
      await lookElsewhere(page)
      await expect(here(after)).toBeVisible()
    }

    const appointment = world.appointments.find(({ day, confirmation, blocks }) => day === dayText(new Date()) && !confirmation && blocks[0].user_id === manager.id)!
    // A name of its own lets the button be found among the other appointments.
    appointment.name = '约好的'
    await open(page, '/pages/pagestore/calendars/index')
    await expect(text(page, '陈小满')).toBeVisible()
    await button(page, /约好的/).click()
    await field(page, '请填写备注').fill('靠窗')
    manager.mch_store_id = colleague.mch_store_id
    await lookElsewhere(page)
    await expect(text(page, colleague.nickname)).toBeVisible()
    await button(page, '保存').click()
    await expect.poll(() => appointment.remark).toBe('靠窗')

    await open(page, '/pages/pagestore/clientele/AddCustomer')
    await field(page, '请输入姓名').fill('林小雨')
    await field(page, '请输入手机号码').fill('13512345678')
    manager.mch_store_id = 11
    await lookElsewhere(page)
    await expect(here('西湖店')).toBeVisible()
    await button(page, '保存').click()
    await yes(page)
    // The customer must go to the store the manager has when saving, whichever it was when the
    // form was opened.
    await expect.poll(() => world.customers.find(({ user_name }) => user_name === '林小雨')?.store_id).toBe(11)
  })
})

test.describe('an employee', () => {
  test.use({ person: '13800138002' })

  test('who writes is led to the login by the next tap, and everybody else at once', async ({ page, world, another }) => {
    const reader = await another('13800138002')
    await open(reader, '/pages/pagestore/monthly/index')
    await expect(seen(reader, '收入测算合计:')).toBeVisible()
    await open(page, '/pages/pagestore/clientele/AddCustomer')
    await field(page, '请输入姓名').fill('林小雨')
    await field(page, '请输入手机号码').fill('13512345678')
    await atRest(page)
    const speaker = await another('13800138002')
    await open(speaker, '/pages/pagestore/tabbar/home')
    await button(speaker, '评论').first().click()
    await speaker.locator('textarea').fill('写得很清楚')
    await atRest(speaker)
    // Ends all logins at once, for three pages of the same person: a form half filled in, a
    // comment half written and a page that is just read.
    world.logins.clear()
    for (const writer of [page, speaker]) {
      // The wait is set up before the page is prompted, or the answer could slip by. Once it has
      // come, the writer has asked the server and must still have the text.
      const looked = writer.waitForResponse('**/myCustomerHomepage*')
      await lookElsewhere(writer)
      await looked
    }
    await lookElsewhere(reader)
    await expect(field(reader, '请输入密码')).toBeVisible()
    await expect(speaker.locator('textarea')).toHaveValue('写得很清楚')
    await button(page, '保存').click()
    await yes(page)
    await expect(field(page, '请输入密码')).toBeVisible()
  })

  test('finds this month, and begins a training today, on pages that were left open over the 1st', async ({ page, world }) => {
    const now = new Date()
    /** The last day of a month, and the next one. */
    const turn = (later: number) => [0, 1].map(day => dayText(new Date(now.getFullYear(), now.getMonth() + later, day)))
    // Day 0 is the last day of the month before: in May, `turn(0)` gives April 30 and May 1. The
    // clock must be installed before the page opens.
    await page.clock.install({ time: `${turn(0)[0]}T23:50:00` })
    await open(page, '/pages/pagestore/tabbar/my')
    // `later` is 0 and then 1, so the second page gets the turn a month on and the clock never
    // runs backwards.
    for (const [later, route] of ['/pages/pagestore/monthly/index', '/pages/pagestore/tabbar/mathTable'].entries()) {
      const [evening, morning] = turn(later)
      await page.clock.setSystemTime(`${evening}T23:50:00`)
      await lookElsewhere(page)
      await open(page, route)
      await expect(button(page, '选择月份')).toContainText(evening.slice(0, 7))
      // Twenty minutes, from 23:50 to 00:10 on the 1st. The timers run here, so the open page has
      // to change without `lookElsewhere`.
      await page.clock.fastForward('20:00')
      await expect(button(page, '选择月份')).toContainText(morning.slice(0, 7))
    }
    const [evening, morning] = turn(2)
    await page.clock.setSystemTime(`${evening}T23:50:00`)
    await lookElsewhere(page)
    await open(page, `/pages/pagestore/tabbar/trainAdd?type=2&item=${world.guideTemplates[0].id}&title=${encodeURIComponent('开门三句话')}`)
    await expect(button(page, `开始时间 ${evening}`)).toBeVisible()
    // Setting the time fires no timers, so the page learns of the new day through `lookElsewhere`.
    await page.clock.setSystemTime(`${morning}T08:00:00`)
    await lookElsewhere(page)
    await expect(button(page, `开始时间 ${morning}`)).toBeVisible()
    await button(page, '提交').click()
    await expect.poll(() => world.trainingPlans.at(-1)).toMatchObject({ name: '开门三句话', s_date: morning })
  })
})
