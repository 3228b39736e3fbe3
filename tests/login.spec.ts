import type { Page } from '@playwright/test'
import { atRest, button, expect, expectMember, field, open, passLogin, tab, test, text } from './app'

test('a first start leads through the guide to the login and home, and a reload keeps the login', async ({ page, world }) => {
  await page.goto('/')
  const swipe = async () => {
    await page.mouse.move(330, 400)
    await page.mouse.down()
    await page.mouse.move(40, 400, { steps: 8 })
    await page.mouse.up()
  }
  await expect(page.locator('uni-swiper-item')).toHaveCount(3)
  await expect(async () => {
    await swipe()
    await expect(page.getByText(/\ds 后进入/)).toBeVisible({ timeout: 1000 })
  }).toPass()
  await page.getByRole('button', { name: '立即体验' }).click()
  await passLogin(page, '13800138000')
  await expectMember(page, '林知夏')
  expect(world.logins.size).toBe(1)
  await page.reload()
  await expectMember(page, '林知夏')
})

test('what is wrong with a login is said, and what was typed stays', async ({ page }) => {
  await open(page, '/pages/login/login')
  await passLogin(page, '13800138000', 'wrong')
  await expect(page.getByText('手机号或密码错误')).toBeVisible()
  await expect(page.locator('input').nth(0)).toHaveValue('13800138000')

  await page.getByText('验证码登录').click()
  await page.locator('input').nth(0).fill('13800138000')
  await page.locator('input').nth(1).fill('123456')
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page.getByText('请先获取验证码')).toBeVisible()
})

test('a login that did not load once opens the next time @browser', async ({ page }) => {
  await open(page, '/pages/tabBar/shoppingCart')
  await expect(text(page, '去登录')).toBeVisible()
  await atRest(page)
  await page.route(/\.js$/, file => file.abort())
  await text(page, '去登录').click()
  await expect(text(page, '连接服务器超时，点击屏幕重试')).toBeVisible()
  await page.unroute(/\.js$/)
  await page.goBack()
  await tab(page, '首页').click()
  await tab(page, '购物车').click()
  await text(page, '去登录').click()
  await expect(page).toHaveURL(/login/)
  // what a tap on the page that did not load does: some browsers ask for its files again by themselves, others never
  await page.reload()
  await expect(field(page, '请输入密码')).toBeVisible()
})

test('a device that can keep no login says so, and goes on with it', async ({ page }) => {
  await open(page, '/pages/login/login')
  await page.getByRole('checkbox').waitFor()
  await page.evaluate(() => {
    localStorage.setItem('full', '')
    for (let size = 2 ** 23; size >= 1; size /= 2) {
      try {
        for (;;) localStorage.setItem('full', localStorage.getItem('full') + 'x'.repeat(size))
      }
      catch {}
    }
  })
  await passLogin(page, '13800138000')
  await expect(page.getByText('存储空间已满')).toBeVisible()
  await expectMember(page, '林知夏')
})

test('a message goes also where a busy device draws a second late', { tag: '@browser' }, async ({ page }) => {
  await page.addInitScript(() => void (window.requestAnimationFrame = draw => window.setTimeout(draw, 1000)))
  await page.route('**/sendPhoneCode', async (route) => {
    await new Promise(resolve => setTimeout(resolve, 400))
    await route.fulfill({ json: { code: 500, message: '发送过于频繁', data: null } })
  })
  await open(page, '/pages/login/login')
  await page.getByText('验证码登录').click()
  await page.locator('input').nth(0).fill('13800138001')
  await page.getByText('获取验证码').click()
  await expect(page.getByText('发送过于频繁')).toBeVisible()
  await expect(page.getByText('发送过于频繁')).toBeHidden()
})

test('a browser that fills in number and password has done enough', { tag: '@browser' }, async ({ page }) => {
  await open(page, '/pages/login/login')
  for (const [hint, value] of [['请输入手机号', '13800138000'], ['请输入密码', 'Abc123']]) {
    await field(page, hint).evaluate((input: HTMLInputElement, typed) => {
      input.value = typed
      input.dispatchEvent(new Event('input', { bubbles: true }))
    }, value)
  }
  await page.getByRole('checkbox').click()
  await button(page, '登录').click()
  await expectMember(page, '林知夏')
})

test.describe('on an iPhone', () => {
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.0 Mobile/15E148 Safari/604.1' })

  test('WeChat is offered once the server has said so, also when its first answer was lost', { tag: '@browser' }, async ({ page }) => {
    let asked = 0
    await page.route('**/noLogin/appInit', route => ++asked === 1 ? route.abort() : route.fallback())
    await open(page, '/pages/login/login')
    await expect(button(page, '微信登录')).toBeVisible()
    expect(asked).toBe(2)
  })
})

test('a code login works once the code was asked for', async ({ page }) => {
  await open(page, '/pages/login/login')
  await page.getByText('验证码登录').click()
  await page.locator('input').nth(0).fill('13800138001')
  await page.getByText('获取验证码').click()
  await expect(page.getByText('验证码已发送')).toBeVisible()
  await expect(page.getByText(/\d+s后重新获取/)).toBeVisible()
  await page.locator('input').nth(1).fill('123456')
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await expectMember(page, '周予安')
})

test('a store that is not approved leads to the review notice', async ({ page }) => {
  await open(page, '/pages/login/login')
  await passLogin(page, '13800138009')
  await expect(page.getByText('门店资料审核中，请耐心等待')).toBeVisible()
  await expect(page.getByText('审核中', { exact: true })).toBeVisible()
})

test('a login leads to where it was asked for, but not once that was given up', async ({ page }) => {
  await open(page, '/pages/tabBar/shoppingCart')
  await button(page, '去登录').click()
  await expect(button(page, '登录')).toBeVisible()
  await page.goBack()
  await expect(button(page, '去登录')).toBeVisible()
  await open(page, '/pages/login/login')
  await passLogin(page, '13800138000')
  await expectMember(page, '林知夏')
})

for (const { who, phone, arrives } of [
  { who: 'one of the staff', phone: '13800138000', arrives: (page: Page) => expectMember(page, '林知夏') },
  { who: 'the boss of a store in review', phone: '13800138009', arrives: (page: Page) => expect(text(page, '审核中')).toBeVisible() },
]) test(`${who} who reads the agreement while the login is under way goes on when they are back`, async ({ page }) => {
  let answer = () => {}
  await page.route('**/authorization/login', async (route) => {
    await new Promise<void>(resolve => answer = resolve)
    await route.continue()
  })
  await open(page, '/pages/login/login')
  await passLogin(page, phone)
  // before the cover comes
  await page.getByText('《用户协议》').dispatchEvent('click')
  await expect(page.frameLocator('iframe').getByText('用户协议').first()).toBeVisible()
  const answered = page.waitForResponse('**/authorization/login')
  answer()
  await answered
  await page.goBack()
  await arrives(page)
})

test.describe('with a login', () => {
  test.use({ person: '13800138000' })

  test('the server forgets it: back to the login, and the next person finds nothing of the first', async ({ page, world }) => {
    world.people.find(({ nickname }) => nickname === '沈南枝')!.rights = ['work', 'itemHall']
    await open(page, '/pages/pagestore/tabbar/home')
    await expectMember(page, '林知夏')
    world.logins.clear()
    await page.reload()
    await expect(page.getByText('请登录!')).toBeVisible()
    await passLogin(page, '13900139000')
    await expectMember(page, '沈南枝')
    const kept = await page.evaluate(() => ['mch_id', 'bind_mch_id', 'orgId', 'authority'].map(key => localStorage.getItem(key)))
    expect(kept.map(value => JSON.parse(value!).data)).toEqual([2, 2, 21, { work: true, itemHall: true }])
  })
})

for (const { way, go, stays } of [
  {
    way: 'sets a password anew',
    go: (page: Page) => page.getByText('忘记密码').click(),
    async stays(page: Page) {
      await field(page, '请输入注册时的手机号').fill('13800138001')
      await button(page, '下一步').click()
      await expect(page.getByText('获取验证码')).toBeVisible()
    },
  },
  {
    way: 'goes on to the mall',
    go: (page: Page) => button(page, '关闭').click(),
    async stays(page: Page) {
      await tab(page, '个人中心').click()
      await expect(text(page, '登录后享受更多服务')).toBeVisible()
    },
  },
]) test(`who ${way} is not led back to the login by late answers to the page before`, async ({ page }) => {
  let answer = () => {}
  const late = new Promise<void>(resolve => answer = resolve)
  const answers: Promise<unknown>[] = []
  await page.route('**/api/mch/**', async (route) => {
    if (answers.length) await late
    answers.push(route.request().response().catch(() => {}))
    await route.continue()
  })
  await open(page, '/pages/pagestore/tabbar/home')
  await go(page)
  answer()
  await expect.poll(() => answers.length).toBeGreaterThan(1)
  await Promise.all(answers)
  await stays(page)
})

test('a link takes nobody out of the app unasked, and what is shown inside moves nothing', { tag: '@browser' }, async ({ page }) => {
  await open(page, `/pages/index/table?url=${encodeURIComponent('https://forms.example@strange.example/x')}`)
  await expect(page.getByText('打开 strange.example', { exact: false })).toBeVisible()
  await text(page, '取消').click()
  await expect(page).toHaveURL(/tabBar\/home/)

  await open(page, `/pages/index/webview?url=${encodeURIComponent(`${new URL(page.url()).origin}/operator/pages/manual.html`)}`)
  const inside = page.frameLocator('iframe').locator('body')
  await inside.evaluate(() => parent.postMessage({ type: 'WEB_INVOKE_APPSERVICE', data: { name: 'navigateTo', arg: { url: '/pages/login/register' } } }, '*'))
  await page.goBack()
  await expect(page).toHaveURL(/tabBar\/home/)

  await open(page, '/pages/index/share?pages=__proto__')
  await expect(page).toHaveURL(/tabBar\/home/)
})

test('an in-app web page shows web addresses only', async ({ page }) => {
  await open(page, '/pages/login/login')
  await page.getByText('《用户协议》').click()
  await expect(page.frameLocator('iframe').getByText('用户协议').first()).toBeVisible()
  await open(page, `/pages/index/webview?url=${encodeURIComponent('javascript:alert(1)')}`)
  await expect(page.getByText('这个链接打不开')).toBeVisible()
})
