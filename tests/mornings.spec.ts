import { button, expect, field, lookElsewhere, open, seen, test, text, yes } from './app'

test.describe('a store manager who is moved', () => {
  test.use({ person: '13800138001' })

  test('goes on working on the page that is open, with what is written there', async ({ page, world }) => {
    const manager = world.people.find(({ mobile }) => mobile === '13800138001')!
    const colleague = world.people.find(({ mobile }) => mobile === '13800138005')!
    const here = (name: string) => seen(page, new RegExp(`^(.*\\()?${name}\\)?$`)).first()
    const pages = [
      '/pages/pagestore/tabbar/home', '/pages/pagestore/tabbar/my', '/pages/pagestore/storeadmin/shopCard', '/pages/pagestore/clientele/index',
      '/pages/pagestore/example/index', '/pages/pagestore/tabbar/mathTable', '/pages/pagestore/monthly/index', '/pages/pagestore/tabbar/historeLog',
    ]
    for (const [at, route] of pages.entries()) {
      const [before, after] = at % 2 ? ['滨江店', '西湖店'] : ['西湖店', '滨江店']
      await open(page, route)
      await expect(here(before)).toBeVisible()
      manager.mch_store_id = at % 2 ? 11 : 12
      await lookElsewhere(page)
      await expect(here(after)).toBeVisible()
    }

    await open(page, '/pages/pagestore/calendars/index')
    await expect(text(page, '陈小满')).toBeVisible()
    manager.mch_store_id = colleague.mch_store_id
    await lookElsewhere(page)
    await expect(text(page, colleague.nickname)).toBeVisible()

    await open(page, '/pages/pagestore/clientele/AddCustomer')
    await field(page, '请输入姓名').fill('林小雨')
    await field(page, '请输入手机号码').fill('13512345678')
    manager.mch_store_id = 11
    await lookElsewhere(page)
    await expect(here('西湖店')).toBeVisible()
    await button(page, '保存').click()
    await yes(page)
    await expect.poll(() => world.customers.find(({ user_name }) => user_name === '林小雨')?.store_id).toBe(11)
  })
})
