import type { Locator, Page } from '@playwright/test'
import type { World } from '../server/world'
import { dayText } from '../src/rules/dates'
import { button, expect, open, option, seen, test } from './app'

test.use({ person: '13800138000' })

/** Two taps of the right thumb on one spot of the glass, whatever lies there by then. Without a pause the second one comes as soon as the first has turned something. */
async function tapTwice(page: Page, what: Locator, pause = 0) {
  await what.click({ trial: true })
  const { x, y, width, height } = (await what.boundingBox())!
  // the second tap comes late where the machine is busy: what rests under the finger does so for longer
  const cdp = await page.context().newCDPSession(page)
  await cdp.send('Animation.setPlaybackRate', { playbackRate: 0.1 })
  await page.mainFrame().evaluate(async ([x, y, pause]) => {
    function tap() {
      let view: Window = window
      let spot = { clientX: x, clientY: y }
      let hit = document.elementFromPoint(x, y)
      // on a phone each page is a window of its own
      while (hit?.tagName === 'IFRAME') {
        const { left, top } = hit.getBoundingClientRect()
        spot = { clientX: spot.clientX - left, clientY: spot.clientY - top }
        view = (hit as HTMLIFrameElement).contentWindow!
        hit = view.document.elementFromPoint(spot.clientX, spot.clientY)
      }
      hit?.dispatchEvent(new (view as typeof globalThis & Window).MouseEvent('click', { bubbles: true, cancelable: true, ...spot }))
      return view.document
    }
    const shown = tap()
    await new Promise((resolve) => {
      if (pause) setTimeout(resolve, pause)
      else new MutationObserver(resolve).observe(shown, { subtree: true, attributeFilter: ['aria-checked', 'aria-expanded', 'aria-pressed'] })
    })
    tap()
  }, [x + width * 0.8, y + height / 2, pause])
  await cdp.send('Animation.setPlaybackRate', { playbackRate: 1 })
}

interface Road {
  what: string
  from: string
  /** What is tapped twice. */
  spot: (page: Page) => Locator | Promise<Locator>
  /** Where one tap leads to, and where "返回" leads from there. */
  to: string | RegExp
  back: string | RegExp
  /** What one tap leaves on the server as it was. */
  kept: (world: World) => unknown
}

const ROADS: Road[] = [
  {
    what: 'a task',
    from: '/pages/pagestore/tabbar/home',
    async spot(page) {
      const task = seen(page, /回访/).first()
      // the customer's grades come up there
      await task.evaluate(element => scrollBy(0, element.getBoundingClientRect().top - 187))
      return task
    },
    to: '跟进阶段',
    back: '待办任务',
    kept: world => world.customers,
  },
  {
    what: '返回',
    from: '/pages/pagestore/tabbar/my',
    async spot(page) {
      await button(page, '设置').click()
      await seen(page, '修改密码').click()
      return button(page, '返回')
    },
    to: '退出登录',
    back: '使用手册',
    kept: world => world.people,
  },
  {
    what: '确定 before the checkout',
    from: '/pages/goods/goodsDetailed?pro_id=4',
    async spot(page) {
      await button(page, '立即购买').click()
      await page.getByRole('radio', { name: '15g' }).click()
      return button(page, '确定')
    },
    to: '立即支付',
    back: '立即购买',
    kept: world => world.orders.length,
  },
  {
    what: '确定 for the cart',
    from: '/pages/goods/goods',
    async spot(page) {
      await tapTwice(page, button(page, /^加入购物车/).first(), 150)
      await page.getByRole('radio').first().click()
      return button(page, '确定')
    },
    to: '已加入购物车',
    back: '推荐',
    kept: ({ cart }) => cart.length > 1 || cart.some(({ num }) => num > 1),
  },
  {
    what: '加入购物车 once a size is chosen',
    from: '/pages/goods/goodsDetailed?pro_id=4',
    async spot(page) {
      await button(page, '加入购物车').click()
      await page.getByRole('radio', { name: '15g' }).click()
      await button(page, '确定').click()
      await expect(seen(page, '已加入购物车')).toBeVisible()
      await expect(seen(page, '已加入购物车')).toBeHidden()
      return button(page, '加入购物车')
    },
    to: '已加入购物车',
    back: '推荐',
    kept: ({ cart }) => cart.some(({ num }) => num > 2),
  },
  {
    what: 'a coupon',
    from: '/pagesA/shop/coupon',
    async spot(page) {
      await seen(page, '店铺优惠券').click()
      return button(page, /立即领取/).first()
    },
    to: '去使用',
    back: '推荐',
    kept: ({ received }) => received.length > 1,
  },
  {
    what: 'the returns',
    from: '/pages/tabBar/my',
    spot: page => button(page, /售后/),
    to: '查看详情',
    back: '我的订单',
    kept: world => world.afterSales,
  },
]

for (const { what, from, spot, to, back, kept } of ROADS) {
  for (const pause of [40, 200]) {
    test(`${what} takes two taps ${pause} ms apart for one`, async ({ page, world }) => {
      const before = JSON.stringify(kept(world))
      await open(page, from)
      await tapTwice(page, await spot(page), pause)
      await expect(seen(page, to).first()).toBeVisible()
      await button(page, '返回').click()
      await expect(seen(page, back).first()).toBeVisible()
      expect(JSON.stringify(kept(world))).toBe(before)
    })
  }
}

/** What a tap turns, and another one back. */
const TURNS = [
  { what: 'a heading that folds', from: '/pages/pagestore/tabbar/home', spot: (page: Page) => button(page, /今日待办/) },
  {
    what: 'a tick in a row that opens',
    from: '/pages/message/systemMesage',
    async spot(page: Page) {
      await button(page, '编辑').click()
      return page.getByRole('checkbox').first()
    },
  },
  {
    what: 'a day that gets a shift',
    from: '/pages/pagestore/calendars/index',
    async spot(page: Page) {
      await page.getByRole('tab', { name: '班次' }).click()
      await button(page, '技师').click()
      await option(page, '陈小满').click()
      await button(page, '班次设置').click()
      await page.getByRole('radio', { name: '晚班' }).click()
      // the months beside this one may show today, too
      return button(page, dayText(new Date())).and(page.locator('.cell--on'))
    },
  },
  { what: 'a round button over cards', from: '/pages/pagestore/tabbar/material', spot: (page: Page) => button(page, '更多操作') },
]

for (const { what, from, spot } of TURNS) {
  test(`${what} turns once`, async ({ page }) => {
    await open(page, from)
    const turned = await spot(page)
    const state = () => turned.evaluate(element => element.ariaExpanded ?? element.ariaChecked ?? element.ariaPressed)
    const before = await state()
    await tapTwice(page, turned)
    await expect(turned).toBeVisible()
    expect(await state()).not.toBe(before)
  })
}

test('a number is as high as its "+" was tapped, however quickly', async ({ page }) => {
  await open(page, '/pages/goods/goodsDetailed?pro_id=4')
  await button(page, '加入购物车').click()
  await page.getByRole('radio', { name: '15g' }).click()
  await tapTwice(page, button(page, '+'), 120)
  await expect(page.locator('.stepper input').locator('visible=true')).toHaveValue('3')
})
