/*
 * Drives the running app through Playwright and checks what browser history, reloads, typed
 * addresses, window sizes and scrolling do to the page on show. The tests act on the page through
 * role and text locators, while `world` is the data behind the app, read directly to know what a
 * page should show or what must stay unchanged. Tests in the phone group are skipped unless
 * `onPhone` is set. Some of them replace functions of `plus` inside the page, which has to happen
 * before the tap that calls them.
 */
import { atRest, button, expect, field, open, passLogin, seen, tab, test, text } from './app'
import type { plus } from './phone/device/plus'

/**
 * Callbacks given to `page.evaluate` run inside the page, where `plus` hangs on the window. The
 * type import gives them its shape and is erased on compiling, so no device code gets loaded into
 * the test.
 */
type Phone = Window & { plus: typeof plus }

test.use({ person: '13800138000' })

test('who changes the tab on a deeper page has left that page for good', { tag: '@browser' }, async ({ page }) => {
  await open(page, '/pages/pagestore/tabbar/home')
  await page.getByRole('button', { name: '消息' }).click()
  await page.getByRole('button', { name: '返回' }).click()
  // This step must replace the home entry in the history. If it added one, the second way back
  // below would show home instead of the blank page.
  await tab(page, '我的').click()
  await page.getByRole('button', { name: '设置' }).click()
  await expect(page.getByText('退出登录')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('使用手册')).toBeVisible()
  await page.goBack()
  // A new Playwright page begins on about:blank. Reaching it after two steps back proves that
  // neither the messages page nor the home tab left an entry behind.
  await expect(page).toHaveURL('about:blank')
})

test('a browser leads back from a page that it has loaded anew, and shows the page of an address that is typed', { tag: '@browser' }, async ({ page, world }) => {
  await open(page, '/pages/pagestore/tabbar/home')
  await button(page, '消息').click()
  // A reload wipes whatever the scripts kept in memory, so the back button has to find home by
  // what outlives a load.
  await page.reload()
  await button(page, '返回').click()
  await expect(page).toHaveURL(/pagestore\/tabbar\/home/)
  await expect(text(page, '待办任务')).toBeVisible()

  const expectGoods = (pro_id: number) => {
    // Takes the text from 使用方法 up to the next tag: out of "使用方法：早晚使用</p>" comes "使用方法：早晚使用". Goods
    // without these words make the destructuring throw, so only goods with such a passage can be
    // checked here.
    const [use] = /使用方法[^<]+/.exec(world.goods.find(({ id }) => id === pro_id)!.content)!
    return expect(page.getByText('使用方法')).toHaveText(use)
  }
  // The two addresses differ in `pro_id` alone, so the page must react to a changed query and not
  // just to a changed route.
  for (const pro_id of [1, 2]) {
    await open(page, `/pages/goods/goodsDetailed?pro_id=${pro_id}`)
    await expectGoods(pro_id)
  }
  await page.goBack()
  await expectGoods(1)
  await page.goForward()
  await expectGoods(2)
})

test('a window that shows somebody else than who has logged in since saves nothing', { tag: '@browser' }, async ({ page, world }) => {
  const own = world.people.find(({ mobile }) => mobile === '13800138001')!
  // `own` is the live object inside `world`. Without a deep copy the last comparison would hold it
  // against itself and pass whatever was saved.
  const before = structuredClone(own)
  await open(page, '/pages/pagestore/setting/myInfo')
  await expect(text(page, '林知夏')).toBeVisible()
  // Pages of one context share cookies and storage, so the login in the second page changes the
  // session under the first, which still shows the earlier person.
  const other = await page.context().newPage()
  await open(other, '/pages/login/login')
  await passLogin(other, own.mobile)
  await expect(other).toHaveURL(/pagestore\/tabbar\/home/)

  await button(page, '提交修改').click()
  await text(page, '重新打开').click()
  await expect(text(page, own.nickname)).toBeVisible()
  expect(own).toEqual(before)
})

test('a note is as long as somebody writes it', async ({ page }) => {
  await open(page, '/pages/pagestore/tabbar/starChange')
  await page.getByRole('button', { name: '编辑元气值' }).click()
  // Either locator may match, or both; `first` leaves a single element, as Playwright refuses to
  // act on several.
  const note = page.getByPlaceholder('请填写备注').or(page.locator('uni-textarea textarea')).first()
  await note.focus()
  // `insertText` writes into whatever holds the focus, which is why the field is focused just
  // before. A length limit below 200 would show up as a shorter value.
  await page.keyboard.insertText('好'.repeat(200))
  await expect(note).toHaveValue('好'.repeat(200))
})

// Each row yields a test of its own: the words for its title, the route, the placeholder of the
// field and the button in the bar at the foot.
for (const [what, route, place, foot] of [
  ['the note of an order', `/pages/pay/orderDetailsr?product=${encodeURIComponent('[{"pid":1},{"cid":100},{"num":1}]')}`, '选填，可与商家协商', '立即支付'],
  ['how little stock a merchant is warned of', '/pagesA/myStore/uploadPro', '低于此数时提醒', '保存并提交审核'],
] as const) {
  test(`${what} stands above the bar at the foot of its page when a keyboard comes up below it`, async ({ page }) => {
    await open(page, route)
    const typed = field(page, place)
    await typed.click()
    const { y, height } = (await typed.boundingBox())!
    // The window is cut off right at the lower edge of the field: at y 500 and height 24 it
    // becomes 524 high. A bar fixed to the foot would now cover the field unless the page moves it
    // up.
    await page.setViewportSize({ width: 375, height: Math.ceil(y + height) })
    // The page may move only after the resize, so both positions are read again until the field
    // ends above the bar. The height of the field is taken from the first measurement.
    await expect.poll(async () => (await typed.boundingBox())!.y + height < (await button(page, foot).boundingBox())!.y).toBe(true)
  })
}

test('a bar of the browser that comes and goes leaves whoever scrolls where they are', { tag: '@browser' }, async ({ page }) => {
  await open(page, '/pagesA/myStore/uploadPro')
  await field(page, '请输入商品名称，最多20字').click()
  // The field tapped before keeps the focus while the page is scrolled, so a resize that brought
  // the focused field back into view would change the 600.
  await page.evaluate(() => scrollTo(0, 600))
  for (const height of [868, 812]) {
    // The listener is sent before the window changes and is not awaited yet; otherwise the event
    // could pass unheard. The animation frame gives the page's own resize handlers their turn
    // before the scroll position is read.
    const turned = page.evaluate(() => new Promise(done => addEventListener('resize', () => requestAnimationFrame(done))))
    await page.setViewportSize({ width: 375, height })
    await turned
    expect(await page.evaluate(() => scrollY)).toBe(600)
  }
})

test('the way back leads through what lies over a page, and then to the page before', async ({ page }) => {
  await open(page, '/pages/pagestore/tabbar/home')
  await page.getByRole('link', { name: /达标/ }).click()
  await page.getByRole('button', { name: '编辑元气值' }).click()
  await page.getByText('增加', { exact: true }).click()
  await expect(page.getByText('元气类型').last()).toBeVisible()
  // Two layers lie over the page now, the choice of a type upon the editor. Each step back may
  // close just one: first the choice, then the editor, and only the third leaves the page.
  await page.goBack()
  await expect(page.getByText('减少')).toBeHidden()
  await expect(page.getByText('保存')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('保存')).toBeHidden()
  await expect(page.getByText('元气值记录')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('待办任务')).toBeVisible()
})

test('whoever goes back from an address without a page has the page that they see', { tag: '@browser' }, async ({ page }) => {
  await open(page, '/pages/pagestore/tabbar/home')
  await page.getByRole('link', { name: /达标/ }).click()
  await expect(page.getByText('元气值记录')).toBeVisible()
  await open(page, '/pages/nowhere')
  await expect(page.getByText('该功能即将上线')).toBeVisible()
  await page.goBack()
  // Seeing the records is not enough: opening the editor and closing it by a further step back
  // shows that the page returned to also works and that history and view agree.
  await page.getByRole('button', { name: '编辑元气值' }).click()
  await expect(page.getByText('保存')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('保存')).toBeHidden()
  await expect(page.getByText('元气值记录')).toBeVisible()
})

test('an enlarged picture is closed by a browser\'s way back, and the page under it stays where it was', { tag: '@browser' }, async ({ page }) => {
  await open(page, '/pages/pagestore/tabbar/home')
  await expect(text(page, '待办任务')).toBeVisible()
  await open(page, '/pages/pagestore/clientele/details?detail_id=5001')
  const small = page.locator('.tile').first()
  await small.scrollIntoViewIfNeeded()
  await atRest(page)
  await small.click()
  // The enlarged picture sits in a div directly under the body, outside the page's own elements,
  // so this selector cannot catch the small tile.
  const large = page.locator('body > div > img').first()
  await expect(large).toBeInViewport()
  const place = await small.boundingBox()
  await large.hover()
  // The wheel turns over the enlarged picture. Positions are relative to the window, so a page
  // that scrolled along underneath would give the tile another box below.
  await page.mouse.wheel(0, -300)
  await page.goBack()
  await expect(large).toBeHidden()
  expect(await small.boundingBox()).toEqual(place)
  // One more step back reaches home, so the picture took exactly one entry of the history.
  await page.goBack()
  await expect(text(page, '待办任务')).toBeVisible()
})

test.describe('a phone', () => {
  test.skip(({ onPhone }) => !onPhone, 'a browser has its own way back, and no clock')

  test('gives the stroke from its edge back to a page once nothing lies over it, and never to a tab', async ({ page }) => {
    const stroke = () => page.evaluate(() => (window as unknown as Phone).plus.webview.currentWebview()?.getStyle().popGesture)
    await open(page, '/pages/pagestore/tabbar/train')
    await button(page, '功能讲解').click()
    // Polled because the style may follow the tap with a delay; until there is a webview the value
    // is undefined and the poll goes on.
    await expect.poll(stroke).toBe('none')
    await button(page, '关闭').click({ position: { x: 10, y: 10 } })
    await expect.poll(stroke).toBe('close')

    await open(page, '/pages/pagestore/tabbar/home')
    await text(page, '未完成').click()
    await expect(text(page, '任务状态')).toBeVisible()
    await page.goBack()
    await expect(text(page, '任务状态')).toBeHidden()
    expect(await stroke()).toBe('none')
  })

  test('shows its clock in black or white, as the top of the page has it', async ({ page }) => {
    const clock = page.locator('uni-clock')
    const black = 'rgb(0, 0, 0)'
    const white = 'rgb(255, 255, 255)'
    await open(page, '/pages/pagestore/tabbar/home')
    await expect(clock).toHaveCSS('color', black)
    await tab(page, '经营').click()
    await expect(clock).toHaveCSS('color', white)
    await open(page, '/pages/order/myOrder')
    await expect(clock).toHaveCSS('color', white)
    await open(page, '/pages/pagestore/clientele/customerSetting')
    await expect(clock).toHaveCSS('color', black)
  })

  test('keeps what scrolls from its white clock, and buttons below it', async ({ page }) => {
    for (const [route, words, ground] of [['/pages/tabBar/my', '我的订单', 'rgb(1, 67, 67)'], ['/pages/pagestore/tabbar/my', '使用手册', 'rgb(29, 27, 25)']]) {
      await open(page, route)
      await expect(seen(page, words)).toBeVisible()
      // Far more than the page is long; the browser stops at the end, which puts content under the
      // clock.
      await page.evaluate(() => scrollTo(0, 9999))
      // Asks which element lies on top 12 pixels below the upper edge. Its background must be the
      // ground colour of the page, not that of something scrolled there.
      await expect.poll(() => page.evaluate(() => getComputedStyle(document.elementFromPoint(99, 12)!).backgroundColor)).toBe(ground)
    }
    await open(page, '/pages/pagestore/storeadmin/estimateIndex')
    await expect(button(page, '返回')).toBeVisible()
    expect((await button(page, '返回').boundingBox())!.y).toBeGreaterThanOrEqual(24)
  })

  test('says so where it has no WeChat to share to', async ({ page }) => {
    await open(page, '/pages/goods/goodsDetailed?pro_id=4')
    await button(page, '分享').click()
    await page.evaluate(() => {
      const { share } = (parent as Phone).plus
      // The stub gives both signs of a missing app, `nativeClient` false and a failing `send`, so
      // the message is due whether the page looks first or just tries.
      share.getServices = answer => answer([{ id: 'weixin', authenticated: true, nativeClient: false, send: (_message: object, _sent: () => void, failed: (why: object) => void) => failed({ code: -8 }) }])
    })
    await button(page, '微信好友').click()
    await expect(seen(page, '没有安装微信')).toBeVisible()
  })

  test('leads to its settings where the camera or the album were refused for good', async ({ page }) => {
    await open(page, '/pages/pagestore/tabbar/home')
    // An answer that names the camera neither as granted nor as refused for now has to be read as
    // a lasting refusal. The album's refusal is set here too but needed only after the next page
    // opens, so it must outlive that.
    await page.evaluate(() => {
      const { android, gallery } = (parent as Phone).plus
      android.requestPermissions = (_asked, answer) => answer({ granted: [], deniedPresent: [] })
      gallery.save = (_place, _saved, refused) => refused({ code: 11, message: 'No Permission' })
    })
    await button(page, '扫一扫').click()
    await expect(seen(page, '需要相机权限')).toBeVisible()
    await text(page, '取消').click()

    await open(page, '/pages/goods/goodsDetailed?pro_id=4')
    await button(page, '分享').click()
    await button(page, '二维码').click()
    await button(page, '保存图片').click()
    await expect(seen(page, '需要相册权限')).toBeVisible()
    await text(page, '去设置').click()
    await expect(text(page, '应用权限')).toBeVisible()
  })
})

test('a wide window draws all in the sizes of a phone, and a poster whole', { tag: '@browser' }, async ({ page }) => {
  await page.setViewportSize({ width: 900, height: 600 })
  await open(page, '/pagesA/distribution/distribution_share')
  await expect(page.locator('.poster')).toBeInViewport({ ratio: 1 })
  await open(page, '/pages/pagestore/setting/changepassword')
  // If sizes grew with the window from a width of 375, these 44 pixels would be 44 × 900 / 375 =
  // 105.6 here.
  await expect(text(page, '提交修改')).toHaveCSS('height', '44px')
})
