/*
 * Checks that written text is not lost without a question: on the way back, on a reload, when a
 * login ends, and when a notification is tapped. Two questions are told apart throughout, one for
 * text that has not been sent and one for text that may have been saved already. Logins are ended
 * by emptying `world.logins`, which the page only learns from its next request; the tests then log
 * in again as the same person or as somebody else and look whether the text is back. The tables
 * `FORMS` and `BEGUN` each yield one test per row.
 */
import type { Locator, Page } from '@playwright/test'
import type { World } from '../server/world'
import { atRest, button, expect, expectMember, field, hangAnswer, loseAnswer, open, passLogin, seen, test, text, typePassword, yes } from './app'
import { give, photo } from './files'

test.use({ person: '13800138000' })

/**
 * Asked while nothing has been sent, so leaving surely loses the text.
 */
const question = (page: Page) => text(page, '内容还没有保存，确定离开吗？')

/**
 * Asked when a request is under way or got no answer, so that people look before they enter the
 * same thing twice.
 */
const sent = (page: Page) => seen(page, '提交过的内容可能已经保存')

const CHECKOUT = `/pages/pay/orderDetailsr?product=${encodeURIComponent('[{"pid":1},{"cid":100},{"num":1}]')}`

/**
 * Gives the first line of the first order in the wanted status. It fails if the world has no such
 * order.
 */
const ordered = (world: World, wanted: number) => world.orders.find(({ status }) => status === wanted)!.lines[0].id

/** Whether an iPhone's stroke from the edge closes the page; a browser has none that could be held up. */
const strokeCloses = (page: Page, onPhone: boolean) => !onPhone || page.evaluate(() => {
  const { plus } = window as unknown as { plus: { webview: { currentWebview: () => { getStyle: () => { popGesture?: string } } } } }
  // The check for the phone has to come first, because `plus` is looked up here without asking
  // whether it exists. A `popGesture` of none means that the stroke is switched off.
  return plus.webview.currentWebview().getStyle().popGesture !== 'none'
})

/** Where people write, and what stands in a field of it while that is empty. */
const FORMS: { what: string, route: string | ((world: World) => string), hint: string }[] = [
  { what: 'a new customer', route: '/pages/pagestore/clientele/AddCustomer', hint: '请输入姓名' },
  { what: 'an application for an item', route: '/pages/pagestore/condition/application?item=null', hint: '请输入' },
  { what: 'a tag', route: '/pages/pagestore/storeadmin/editClassGroup?type=1', hint: '请输入标签名称' },
  { what: 'a bank card', route: '/pages/pagestore/myCha/bankCardAdd', hint: '请输入持卡人姓名' },
  { what: 'an address', route: '/pages/address/addAddress?state_addre=1', hint: '请输入收货人姓名' },
  { what: 'a new password', route: '/pages/pagestore/setting/changepassword', hint: '请填写旧密码' },
  { what: 'a remark for the shop', route: CHECKOUT, hint: '选填，可与商家协商' },
  { what: 'a review', route: world => `/pages/evaluate/evaluating?order_details_id=${ordered(world, 3)}&num=all`, hint: '' },
  { what: 'the reason for a refund', route: world => `/pagesA/returnGoods/refund?order_details_id=${ordered(world, 2)}&refund_type=1`, hint: '' },
]

// The routes that need an order's id are functions, because `world` is only there once a test
// runs.
for (const { what, route, hint } of FORMS) {
  test(`${what} is asked for on the way back, and only while something is written`, async ({ page, world, onPhone }) => {
    await open(page, typeof route === 'string' ? route : route(world))
    // Forms whose row names no hint are found by their one visible textarea.
    const words = hint ? field(page, hint) : page.locator('textarea').locator('visible=true')
    await words.fill('苏禾')
    await button(page, '返回').click()
    await expect(question(page)).toBeVisible()
    await text(page, '取消').click()
    await expect(words).toHaveValue('苏禾')
    // With text in the field the stroke must be off on the phone, as it would close the page
    // without asking. In a browser the helper returns true, so the same line holds for both.
    expect(await strokeCloses(page, onPhone)).toBe(!onPhone)
    await words.fill('')
    // Polled because the page needs a moment to switch the stroke on again after the field was
    // emptied.
    await expect.poll(() => strokeCloses(page, onPhone)).toBe(true)
    await button(page, '返回').click()
    // No question stands in the way this time, and without an earlier page the way back ends at
    // home.
    await expect(page).toHaveURL(/tabbar\/home/i)
  })
}

test('a reminder, a picture that is still on its way, and what is being saved are asked for, too', async ({ page }) => {
  await open(page, '/pages/pagestore/clientele/memorial?detail_id=5001')
  await page.getByRole('radio', { name: '特殊事件' }).click()
  await field(page, '请输入备注').fill('店庆')
  await button(page, '返回').click()
  await expect(question(page)).toBeVisible()
  await yes(page)
  await expect(text(page, '待办任务')).toBeVisible()

  await open(page, '/pages/pagestore/clientele/saveRecord?detail_id=5001&item=care')
  let arrive = () => {}
  const arrival = new Promise<void>(resolve => arrive = resolve)
  // Holds back whatever goes to index.php, the picture included. It is set after the page was
  // opened, so that the page's own loading is not meant to wait.
  await page.route('**/index.php*', async (route) => {
    await arrival
    await route.continue()
  })
  await give(page, photo, () => button(page, '添加图片').click())
  await expect(page.getByText('正在上传中...')).toBeVisible()
  await button(page, '返回').click()
  // Nothing has been typed here; a picture that is still uploading is enough to be asked about.
  await expect(question(page)).toBeVisible()
  await text(page, '取消').click()
  arrive()
  await expect(button(page, '删除图片')).toBeVisible()

  // one that is on its way to the server may yet fail
  let fail = () => {}
  const failure = new Promise<void>(resolve => fail = resolve)
  // Held first and aborted later, so this save fails after the question has already been shown
  // once.
  await page.route('**/saveCommunication', async (route) => {
    await failure
    await route.abort()
  })
  await button(page, '提交').click()
  await button(page, '返回').click()
  await expect(sent(page)).toBeVisible()
  await text(page, '取消').click()
  fail()
  await expect(page.getByText('网络连接失败')).toBeVisible()
  // The picture survives the failed save and can be submitted again without another upload.
  await expect(button(page, '删除图片')).toBeVisible()
})

test('what got no answer may be saved already, and whoever leaves it is told so', async ({ page, world }) => {
  await open(page, '/pages/pagestore/storeadmin/editClassGroup?type=2')
  await field(page, '请输入标签名称').fill('饮食')
  // The server does get the request, as the single tag at the end shows; only its answer is lost.
  await loseAnswer(page, '**/addTagGroupInfo')
  await button(page, '保存').click()
  await expect(seen(page, '可能已经成功')).toBeVisible()
  await button(page, '返回').click()
  await expect(sent(page)).toBeVisible()
  await yes(page)
  await expect(field(page, '请输入标签名称')).toHaveCount(0)
  expect(world.tagGroups.filter(({ group_name }) => group_name === '饮食')).toHaveLength(1)
})

test('a visit is saved also when its page is left while the photos are on their way', async ({ page, world }) => {
  let arrive = () => {}
  const arrival = new Promise<void>(resolve => arrive = resolve)
  // Only uploads are held, so the submit below is tapped while its photo is still on the way.
  await page.route('**/aliOss/upload*', async (route) => {
    await arrival
    await route.continue()
  })
  await open(page, '/pages/pagestore/clientele/details?detail_id=5001')
  await button(page, '添加沟通日志').click()
  await page.getByRole('checkbox', { name: '服务记录' }).click()
  await page.locator('textarea').fill('两颊不再泛红')
  await give(page, photo, () => button(page, '选择图片').click())
  await button(page, '提交').click()
  // a cover lies over the page's own
  await page.goBack()
  await expect(sent(page)).toBeVisible()
  await yes(page)
  await expect(button(page, '添加沟通日志')).toBeVisible()
  // Let go only after the page has been left. The text and its one picture must still arrive, so
  // saving may not depend on the page being open.
  arrive()
  await expect.poll(() => world.records[0].content).toBe('两颊不再泛红')
  expect(world.records[0].pictures).toHaveLength(1)
})

test('whose login ends while they write logs in over it, and saves it once', async ({ page, world }) => {
  await open(page, '/pages/pagestore/tabbar/home')
  // Makes sure that the app knows who is logged in before anything is written, since the text is
  // later given back to that person alone.
  await expectMember(page, '林知夏')
  const write = async () => {
    await open(page, '/pages/pagestore/storeadmin/editClassGroup?type=2')
    await field(page, '请输入标签名称').fill('饮食')
    // Ended on the server only. The page goes on as if logged in until the save is refused.
    world.logins.clear()
    await button(page, '保存').click()
  }
  const added = () => world.tagGroups.filter(({ group_name }) => group_name === '饮食')
  await write()
  await passLogin(page, '13800138000')
  await expect(field(page, '请输入标签名称')).toHaveValue('饮食')
  // The login brings the text back but does not send it; it takes this second tap, and exactly one
  // tag may come of it.
  await button(page, '保存').click()
  await expect.poll(() => added().length).toBe(1)

  // what somebody else wrote is no concern of theirs
  await expectMember(page, '林知夏')
  await write()
  await passLogin(page, '13800138001')
  await expectMember(page, '周予安')
  // Still the one tag from before: the text of the first person was neither saved nor carried over
  // into the account of the second.
  expect(added()).toHaveLength(1)
})

test('who has another number by now finds their text after the login, and whoever was given the old one does not', async ({ page, world }) => {
  const [writer, other] = ['13800138000', '13800138001'].map(phone => world.people.find(({ mobile }) => mobile === phone)!)
  const name = field(page, '请输入标签名称')
  // Goes through home first, to see that the writer is the one logged in, before the text is
  // written.
  const write = async () => {
    await open(page, '/pages/pagestore/tabbar/home')
    await expectMember(page, writer.nickname)
    await open(page, '/pages/pagestore/storeadmin/editClassGroup?type=2')
    await name.fill('饮食')
  }
  // Ends the login and meets the next one with the given number, which may by then belong to
  // somebody else.
  const goOnAs = async (phone: string) => {
    await atRest(page)
    world.logins.clear()
    await button(page, '保存').click()
    await passLogin(page, phone)
  }
  await write()
  // The person stays the same and only the number changes, so text that was kept by phone number
  // would not be found again.
  writer.mobile = '13800138555'
  await goOnAs(writer.mobile)
  await expect(name).toHaveValue('饮食')
  // Emptied so that the way back asks nothing and no old text is left for the second half.
  await name.fill('')
  await button(page, '返回').click()
  await expect(text(page, '待办任务')).toBeVisible()

  await write()
  // The order matters: the other person takes over the number ending in 8555 before the writer
  // gets the one ending in 8666. The login that follows uses 8555, the writer's number at the time
  // of writing, and still must not bring up the text.
  other.mobile = writer.mobile
  writer.mobile = '13800138666'
  await goOnAs(other.mobile)
  await expectMember(page, other.nickname)
  await expect(name).toHaveCount(0)
})

/** What people are in the middle of when their login ends, and the tap that needs it. */
const BEGUN: { what: string, begin: (page: Page) => Promise<unknown>, words: (page: Page) => Locator, save: (page: Page) => Locator }[] = [
  {
    what: 'a visit',
    // Each `begin` goes just as far as the place where `words` can be filled in. For the visit
    // that means opening the sheet and ticking a kind of record.
    async begin(page) {
      await open(page, '/pages/pagestore/clientele/details?detail_id=5001')
      await button(page, '添加沟通日志').click()
      await page.getByRole('checkbox', { name: '服务记录' }).click()
    },
    words: page => page.locator('textarea').locator('visible=true'),
    save: page => button(page, '提交'),
  },
  {
    what: 'what is left of a customer\'s packages',
    async begin(page) {
      await open(page, '/pages/pagestore/clientele/details?detail_id=5001')
      await button(page, '修改余项').click()
    },
    words: page => page.locator('textarea').locator('visible=true'),
    save: page => button(page, '保存'),
  },
  {
    what: 'an order',
    // The remark stands on the checkout itself, so opening the page is enough.
    begin: page => open(page, CHECKOUT),
    words: page => field(page, '选填，可与商家协商'),
    save: page => button(page, '立即支付'),
  },
]

// Runs the same course for each row: save without a login, close the login, write something else,
// save again and log in.
for (const { what, begin, words, save } of BEGUN) {
  test(`who closes the login over ${what} goes on in peace until they save, and finds it all after the next one`, async ({ page, world }) => {
    await begin(page)
    await words(page).fill('下周再来')
    await atRest(page)
    world.logins.clear()
    await save(page).click()
    await expect(field(page, '请输入密码')).toBeVisible()
    // Closes the login and must lead back to the page with the text, not past it.
    await page.goBack()
    await expect(words(page)).toHaveValue('下周再来')
    await atRest(page)
    // neither the login nor what announces it
    await expect(field(page, '请输入密码')).toBeHidden()
    // Matches 请登录 and 请先登录, with or without an exclamation mark, and nothing longer.
    await expect(text(page, /^请(先)?登录!?$/)).toBeHidden()
    // Differs from the first text on purpose: after the login the later words have to be there,
    // not those kept at the first attempt to save.
    await words(page).fill('下月再来')
    await save(page).click()
    await passLogin(page, '13800138000')
    await expect(words(page)).toHaveValue('下月再来')
    await expect(field(page, '请输入密码')).toBeHidden()
  })
}

test('an order still goes where its shopper has chosen after they had to log in again', async ({ page, world }) => {
  await open(page, CHECKOUT)
  await page.getByText('文三路 268 号').click()
  // Picks an address other than the one shown at first. If the choice were lost over the login,
  // the order would go to the first one again.
  await page.getByText('江南大道 588 号').click()
  await button(page, '返回').click()
  await expect(seen(page, '江南大道 588 号')).toBeVisible()
  await field(page, '选填，可与商家协商').fill('放门口')
  await atRest(page)
  world.logins.clear()
  await button(page, '立即支付').click()
  await passLogin(page, '13800138000')
  const payment = button(page, '立即支付')
  await expect(payment).toBeVisible()
  await atRest(page)
  // The order is not placed by the login itself; the shopper has to tap once more.
  await payment.click()
  await expect(button(page, '6')).toBeVisible()
  // The remark and the address were both chosen before the login ended, and they have to reach the
  // stored order together.
  expect(world.orders.at(-1)).toMatchObject({ remark: '放门口', consignee: { address: '江南大道 588 号 1201' } })
})

test('a new number that was typed is still there after the login', async ({ page, world }) => {
  const [own, shop] = [field(page, '请输入新的手机号码'), field(page, '请输入11位电话号码')]
  const openShop = () => button(page, /联系电话/).click()
  // The two pages differ in where the number is typed: on the first it is in the page, on the
  // second in a sheet that has to be opened.
  for (const { route, begin, number } of [
    { route: '/pagesB/setUp/changePhone', number: own, begin: () => field(page, '请输入验证码').fill('123456') },
    { route: '/pagesA/myStore/storeSetup', number: shop, begin: openShop },
  ]) {
    await open(page, route)
    await begin()
    await number.fill('13800138111')
    await atRest(page)
    world.logins.clear()
    await button(page, '确定').click()
    await passLogin(page, '13800138000')
    // The sheet is closed after the login, so it is opened again before looking. The comparison
    // works because `number` is the very same locator object.
    if (number === shop) await openShop()
    await expect(number).toHaveValue('13800138111')
  }
})

test('pictures that are added after the login has ended are sent after the next one', async ({ page, world }) => {
  await open(page, '/pages/pagestore/clientele/saveRecord?detail_id=5001&item=care')
  await expect(button(page, '添加图片')).toBeVisible()
  await atRest(page)
  world.logins.clear()
  // Here it is the upload that finds the login gone, not a save.
  await give(page, photo, () => button(page, '添加图片').click())
  await passLogin(page, '13800138000')
  // The picture chosen before the login appears without being picked a second time.
  await expect(button(page, '删除图片')).toBeVisible()
  await button(page, '提交').click()
  await expect.poll(() => world.records[0].pictures).toHaveLength(1)
})

test('who logs in again in another tab goes on writing in the first one; after somebody else that is over', { tag: '@browser' }, async ({ page, context, world }) => {
  // A page of the same context shares its cookies and local storage, which is how the login in one
  // tab reaches the other.
  const other = await context.newPage()
  // In the first round the same person logs in, and the tag is saved from the first tab. In the
  // second it is somebody else, and the first tab must say so instead of saving in their name.
  for (const { phone, who, outcome } of [
    { phone: '13800138000', who: '林知夏', outcome: () => expect.poll(() => world.tagGroups.some(({ group_name }) => group_name === '饮食')).toBe(true) },
    { phone: '13800138001', who: '周予安', outcome: () => expect(seen(page, '登录状态已在另一个窗口改变')).toBeVisible() },
  ]) {
    await open(page, '/pages/pagestore/storeadmin/editClassGroup?type=2')
    await field(page, '请输入标签名称').fill('饮食')
    await atRest(page)
    await open(other, '/pages/login/login')
    await passLogin(other, phone)
    await expectMember(other, who)
    await button(page, '保存').click()
    await outcome()
  }
})

test('a shopper whose login ends closes it and goes on writing, and finds it all after the next one', async ({ another, world }) => {
  // Called without a number, so nobody is logged in and the address page begins with the login.
  const page = await another()
  // of no store
  Object.assign(world.people.find(({ mobile }) => mobile === '13800138002')!, { mch_id: 0, mch_store_id: 0 })
  await open(page, '/pages/address/addAddress')
  await expect(field(page, '请输入密码')).toBeVisible()
  await passLogin(page, '13800138002')
  const name = field(page, '请输入收货人姓名')
  await name.fill('苏禾')
  await field(page, '请输入手机号').fill('13800138111')
  await field(page, '街道').fill('江南大道588号')
  await button(page, /所在地区/).click()
  await yes(page)
  await atRest(page)
  world.logins.clear()
  await button(page, '保存').click()
  await expect(field(page, '请输入密码')).toBeVisible()
  await page.goBack()
  // Changed after the first login was closed, so the later name is the one to come back at the
  // end.
  await name.fill('苏晴')
  await button(page, '保存').click()
  await expect(field(page, '请输入密码')).toBeVisible()
  // a server that refuses once who they are
  let refused = false
  // A flag is used instead of `times: 1`, which would count requests of other kinds too and could
  // be used up before the one that is meant.
  await page.route('**/index.php*', (route) => {
    if (refused || !/action=user&app=index/.test(route.request().postData() ?? '')) return route.fallback()
    refused = true
    return route.fulfill({ json: { code: 500, message: '系统繁忙' } })
  })
  await passLogin(page, '13800138002')
  await expect(name).toHaveValue('苏晴')
  // Proves that the refusal really took place; otherwise the text might have come back without
  // this case having been tried.
  expect(refused).toBe(true)
})

test('a browser\'s own way back asks, too, and so does its reload', { tag: '@browser' }, async ({ page }) => {
  // The pages are reached by taps, which gives the browser a history of three entries to go back
  // through.
  await open(page, '/pages/pagestore/tabbar/my')
  await button(page, '设置').click()
  await button(page, '修改密码').click()
  const name = field(page, '请填写旧密码')
  await name.fill('苏禾')
  // The first round stays and the second leaves, so the question has to work again after it was
  // cancelled.
  for (const answer of ['取消', '离开']) {
    await page.goBack()
    await expect(question(page)).toBeVisible()
    await expect(page).toHaveURL(/changepassword/)
    await text(page, answer).click()
    if (answer === '取消') {
      await expect(name).toHaveValue('苏禾')
      const asked = page.waitForEvent('dialog')
      // Not awaited, because the reload is held up by the dialog that is dismissed in the next
      // step. Dismissing means staying on the page.
      void page.evaluate(() => location.reload())
      await (await asked).dismiss()
      await expect(name).toHaveValue('苏禾')
    }
  }
  // Each step back must lead exactly one page further, first to the settings and then to the page
  // before, even though one step was cancelled on the way.
  await expect(text(page, '退出登录')).toBeVisible()
  await page.goBack()
  await expect(text(page, '使用手册')).toBeVisible()
})

test.describe('a tapped notification', () => {
  test.skip(({ onPhone }) => !onPhone, 'a browser has none')

  // Fires the click as the phone would. `plus` is taken from `parent`, which is the window itself
  // when the page is not inside a frame.
  const tapOn = (page: Page, payload: object) => page.evaluate((message) => {
    const { plus } = parent as unknown as { plus: { push: { fire: (name: string, message: object) => void } } }
    plus.push.fire('click', message)
  }, { payload })

  test('takes nobody away from what they write', async ({ page }) => {
    const tap = (payload: object) => tapOn(page, payload)
    await open(page, '/pages/pagestore/clientele/AddCustomer')
    const name = field(page, '请输入姓名')
    await name.fill('苏禾')
    // A message with a page to go to would replace the form, so it has to ask first.
    await tap({ url: '/pages/pagestore/tabbar/home' })
    await expect(question(page)).toBeVisible()
    await text(page, '取消').click()
    await expect(name).toHaveValue('苏禾')

    // Without an address the tap opens the list of messages on top of the form. Nothing is lost by
    // that, so no question is expected and the name is there on return.
    await tap({})
    await expect(text(page, '全部已读')).toBeVisible()
    await button(page, '返回').click()
    await expect(name).toHaveValue('苏禾')
    await name.fill('')
    await tap({})
    await expect(text(page, '全部已读')).toBeVisible()
    await button(page, '返回').click()
    await expect(page).toHaveURL(/tabbar\/home/)
  })

  test('takes nobody from a payment under way without a word', async ({ page }) => {
    await open(page, CHECKOUT)
    await button(page, '立即支付').click()
    await expect(button(page, '6')).toBeVisible()
    await hangAnswer(page, '**/index.php*', /wallet_pay/)
    await typePassword(page)
    await expect(seen(page, '支付中...')).toBeVisible()
    // One page of the app, one address outside it and one message without any: while the payment's
    // answer is held, each of them has to ask.
    for (const payload of [{ url: '/pages/order/myOrder' }, { url: 'https://store.test' }, {}]) {
      await tapOn(page, payload)
      await expect(seen(page, '付款可能已经成功')).toBeVisible()
      await text(page, '取消').click()
    }
  })

  test('shows the messages also to whoever has to log in first, and then what was being written', async ({ page, world }) => {
    await open(page, '/pages/pagestore/tabbar/home')
    await expectMember(page, '林知夏')
    await open(page, '/pages/pagestore/clientele/AddCustomer')
    const name = field(page, '请输入姓名')
    await name.fill('苏禾')
    world.logins.clear()
    await tapOn(page, {})
    // Two things wait for this login, the messages that were tapped and the form below them. The
    // messages come first, and the way back then leads to the text.
    await passLogin(page, '13800138000')
    await expect(seen(page, world.messages[0].title)).toBeVisible()
    await button(page, '返回').click()
    await expect(name).toHaveValue('苏禾')
  })
})

test.describe('a boss without a store', () => {
  test.use({ person: '13800138008' })

  test('is asked nothing by a page that was left', { tag: '@browser' }, async ({ page }) => {
    const question = page.getByText('请先创建商户下属门店信息')
    await open(page, '/pages/pagestore/storeadmin/shopCard')
    await expect(question).toBeVisible()
    // Changes the address directly, so the page is left without the question having been answered.
    // The question must go along with its page.
    await page.evaluate(() => location.hash = '#/pages/pagestore/tabbar/my')
    await expect(question).toBeHidden()
  })
})
