import { test as base, expect, type BrowserContext, type Locator, type Page, type Request } from '@playwright/test'
import { host } from '../server/host'
import { readSettings } from '../server/settings'
import { Session } from '../server/session'
import { logIn } from '../server/rules/logins'
import type { World } from '../server/world'
import { needBuild } from './builds'
import { phone } from './phone/host'
import { lookInto } from './phone/page'

export interface App {
  /** The phone package runs, not the browser app. */
  onPhone: boolean
  /** Answers come as careless servers send them; a number has its own way each. */
  careless: number
  /** Phone number of who is logged in when the test begins; nobody without one. */
  person: string
  server: { origin: string, world: World, close: () => Promise<unknown> }
  /** The server's records, to see what was really saved. */
  world: World
  /** Another phone, where somebody else is logged in, or nobody. */
  another: (person?: string) => Promise<Page>
}

/** Device storage as the browser build writes it. */
function asStored(values: Record<string, unknown>) {
  return Object.entries(values).map(([name, value]) => ({
    name,
    value: typeof value === 'string' ? value : JSON.stringify({ type: typeof value, data: value }),
  }))
}

function loginKeys(world: World, phone: string) {
  const person = world.people.find(({ mobile }) => mobile === phone)
  if (!person) throw new Error(`nobody has the number ${phone}`)
  const { access_id, mch_id, bind_mch_id, orgId } = logIn(new Session(world, readSettings(), '', ''), person)
  const authority = Object.fromEntries(person.rights.map(right => [right, true]))
  return { access_id, mch_id, bind_mch_id, orgId, authority, shop_id: mch_id, store_type: '2', recommend_en: '', user_phone: phone }
}

/** What a device keeps before the app starts on it. */
function storageOf({ origin, world }: App['server'], person: string) {
  return { cookies: [], origins: person ? [{ origin, localStorage: asStored({ policyStorageKey: true, ...loginKeys(world, person) }) }] : [] }
}

/** What each phone has asked for and was not answered yet. */
const underWay = new WeakMap<BrowserContext, Set<Request>>()

function noteRequests(phone: BrowserContext) {
  const asked = new Set<Request>()
  underWay.set(phone, asked)
  phone.on('request', request => asked.add(request))
  phone.on('requestfinished', request => asked.delete(request))
  phone.on('requestfailed', request => asked.delete(request))
}

/** Whatever a test still holds up when it ends may get lost. */
function letGo(phone: BrowserContext) {
  return Promise.all(phone.pages().map(page => page.unrouteAll({ behavior: 'ignoreErrors' })))
}

/** Every test has a server of its own, with fresh records. */
export const test = base.extend<App>({
  person: ['', { option: true }],
  onPhone: [false, { option: true }],
  careless: [0, { option: true }],
  // its extras, such as that the same attempt counts once, are walked by the roads that are about them
  server: async ({ onPhone, careless }, use, { tags }) => {
    needBuild(onPhone ? 'phone' : 'browser')
    const settings = readSettings()
    const server = await host(0, onPhone ? phone : undefined, { ...settings, careless: settings.careless || careless, terse: onPhone && !tags.includes('@full') })
    await use(server)
    await server.close()
  },
  world: ({ server }, use) => use(server.world),
  baseURL: ({ server }, use) => use(server.origin),
  page: async ({ page, onPhone }, use) => {
    noteRequests(page.context())
    // a browser that stops holding up requests forgets one that is just held up: after the first time it goes on
    const { route } = page
    page.route = async (...held) => {
      await route.call(page, 'http://nowhere.test', nothing => nothing.continue())
      return route.apply(page, held)
    }
    await use(onPhone ? await lookInto(page) : page)
    await letGo(page.context())
  },
  storageState: ({ server, person }, use) => use(storageOf(server, person)),
  another: async ({ browser, server, onPhone }, use) => {
    const phones: BrowserContext[] = []
    await use(async (person = '') => {
      const phone = await browser.newContext({ baseURL: server.origin, storageState: storageOf(server, person) })
      phones.push(phone)
      noteRequests(phone)
      const page = await phone.newPage()
      return onPhone ? lookInto(page) : page
    })
    for (const phone of phones) {
      await letGo(phone)
      await phone.close()
    }
  },
})

export function tab(page: Page, name: string) {
  return page.locator('uni-tabbar').getByText(name, { exact: true }).locator('visible=true')
}

/** The staff's own tab says who is logged in. */
export async function expectMember(page: Page, name: string) {
  await tab(page, '我的').click()
  await expect(page.getByText(name, { exact: true }).locator('visible=true')).toBeVisible()
}

/** A text field by what stands in it while it is empty. */
export function field(page: Page, placeholder: string) {
  return page.locator('uni-input, uni-textarea').filter({ hasText: placeholder }).locator('input, textarea').locator('visible=true')
}

/** A button by its whole name, or by a pattern of it. */
export function button(page: Page, name: string | RegExp) {
  return page.getByRole('button', { name, exact: true }).locator('visible=true')
}

/** A choice in a sheet. */
export function option(page: Page, name: string) {
  return page.getByRole('option', { name, exact: true }).locator('visible=true')
}

/** A text that is these words and no more. */
export function text(page: Page, words: string | RegExp) {
  return page.getByText(words, { exact: true }).locator('visible=true')
}

/** A text with these words in it. */
export function seen(page: Page, words: string | RegExp) {
  return page.getByText(words).locator('visible=true')
}

/** Agrees to what the app asks, in a sheet or in a dialog, whose button may say what it does. */
export function yes(page: Page) {
  return text(page, '确定').or(button(page, '确定')).or(page.locator('.uni-modal__btn:last-child').locator('visible=true')).last().click()
}

/** Taps beside what lies over the page, once it takes that. */
export function tapBeside(page: Page) {
  return page.locator('.layer--open .shade').click({ position: { x: 9, y: 9 } })
}

/** Fills in the login that a visitor was led to. */
export async function passLogin(page: Page, phone: string, password = 'Abc123') {
  await field(page, '请输入手机号').fill(phone)
  await field(page, '请输入密码').fill(password)
  await page.getByRole('checkbox').click()
  await button(page, '登录').click()
}

/** Types the wallet's payment password on the keys that the app shows. */
export async function typePassword(page: Page, password = '123456') {
  for (const digit of password) await button(page, digit).tap()
}

/** Opens a page by its route. */
export function open(page: Page, route: string) {
  return page.goto(`/#${route}`)
}

/** Waits until nothing is on its way: what changes on the server from now on is news to the page. */
export function atRest(page: Page) {
  return expect.poll(() => underWay.get(page.context())!.size).toBe(0)
}

/** What is asked next of such an address arrives, but its answer is lost. */
export function loseAnswer(page: Page, address: string, times = 1) {
  return page.route(address, async (route) => {
    await route.fetch()
    await route.abort()
  }, { times })
}

/** What is asked next of such an address, in these words, is done at once, but its answer hangs until somebody calls what this gives. */
export async function hangAnswer(page: Page, address: string, words = /^/) {
  let arrive = () => {}
  const arrival = new Promise<void>(resolve => arrive = resolve)
  let hangs = false
  await page.route(address, async (route) => {
    if (hangs || !words.test(route.request().postData() ?? '')) return route.fallback()
    hangs = true
    const response = await route.fetch()
    await arrival
    await route.fulfill({ response })
  })
  return arrive
}

/** What the older interface is asked in these words is answered with nothing at all, as some servers do where there are no rows. */
export function answerNothing(page: Page, words: RegExp) {
  return page.route('**/index.php*', route => words.test(route.request().postData() ?? '') ? route.fulfill({ json: { code: 200, message: '', data: [] } }) : route.fallback())
}

/** Somebody looks into another app, or into another tab of the browser, and comes back. */
export function lookElsewhere(page: Page) {
  return page.evaluate(() => {
    const { plus } = parent as unknown as { plus?: { globalEvent: { fire: (name: string) => void } } }
    for (const [event, visibilityState] of [['pause', 'hidden'], ['resume', 'visible']]) {
      if (plus) plus.globalEvent.fire(event)
      else Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true }).dispatchEvent(new Event('visibilitychange'))
    }
  })
}

/** Scrolls on until it is there: pages may hold few rows. It goes no further at once than rows are drawn ahead, and so passes none. */
export async function scrollTo(page: Page, target: Locator) {
  await expect(async () => {
    await page.mouse.wheel(0, 1500)
    await expect(target).toBeVisible({ timeout: 500 })
  }).toPass({ intervals: [30] })
}

/** Scrolls through a list, of which only what is near the screen is drawn, to its end: each row stands there once, in this order, known by these words. */
export async function expectRows(page: Page, rows: Locator, words: string[]) {
  const read: string[] = []
  await expect(async () => {
    const drawn = await rows.allInnerTexts()
    const known = read.indexOf(drawn[0])
    read.splice(known < 0 ? read.length : known, Infinity, ...drawn)
    await rows.last().scrollIntoViewIfNeeded()
    await expect(page.getByText('没有更多了')).toBeAttached({ timeout: 50 })
    expect(read).toEqual(words.map(word => expect.stringContaining(word)))
  }).toPass({ intervals: [30] })
}

type Place = [x: number, y: number]

/** Fingers on the glass: each call says what happens to them, where they are then, and at which second, where it matters how fast they are. */
export async function fingers(page: Page) {
  // a sheet on its way out still takes what touches the page below
  await expect(page.locator('.layer:not(.layer--open)').locator('visible=true')).toHaveCount(0)
  const cdp = await page.context().newCDPSession(page)
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', places: Place[], timestamp?: number) => cdp.send('Input.dispatchTouchEvent', { type, touchPoints: places.map(([x, y]) => ({ x, y })), timestamp })
}

/** A finger on the glass, from one place to another. */
export async function swipe(page: Page, from: Place, to: Place) {
  const touch = await fingers(page)
  await touch('touchStart', [from])
  for (let step = 1; step <= 10; step++) await touch('touchMove', [[from[0] + (to[0] - from[0]) * step / 10, from[1] + (to[1] - from[1]) * step / 10]])
  await touch('touchEnd', [])
}

export async function middle(target: Locator): Promise<Place> {
  const { x, y, width, height } = (await target.boundingBox())!
  return [x + width / 2, y + height / 2]
}

/** Pushes the wheel on which this row stands on by so many rows, and rests there. */
export async function turn(page: Page, row: string, rows: number) {
  const target = option(page, row).first()
  // its sheet has come up
  await target.evaluate(row => Promise.all(row.closest('.sheet')!.getAnimations().map(({ finished }) => finished)))
  const [x, y] = await middle(target)
  const touch = await fingers(page)
  const now = Date.now() / 1000
  // all in one go: a wheel that a busy machine lets rest on the way falls into the next row
  await Promise.all([
    touch('touchStart', [[x, y]], now - 0.3),
    // the first pixels only tell a stroke from a tap
    ...Array.from({ length: 10 }, (_, at) => touch('touchMove', [[x, y - (15 + 44 * rows) * (at + 1) / 10]], now - 0.28 + at / 50)),
    touch('touchEnd', [], now),
  ])
}

export { expect }
