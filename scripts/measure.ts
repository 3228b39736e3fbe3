import { gzipSync } from 'node:zlib'
import { chromium, type Page } from '@playwright/test'
import { host } from '../server/host'
import type { World } from '../server/world'
import { clockOf } from '../server/world/appointments'
import { dayText } from '../src/rules/dates'
import { SCOPES } from '../src/rules/staff'
import { findChromium } from './chromium.mjs'
import { growLarge } from './largeMerchant'
import { measurePages } from './measurePages'

/** Taps that open a page: where, on which text or label, and what is there once it is drawn. */
const OPENINGS = [
  { from: '/pages/login/login', tap: '注册店铺', drawn: '请选择经营范围' },
  { from: '/pages/pagestore/tabbar/home', tap: '消息', drawn: '全部已读' },
  { from: '/pages/tabBar/home', tap: '晨露丝绒唇釉', drawn: '商品详情' },
  { from: '/pages/tabBar/my', tap: '收货地址', drawn: '新增收货地址' },
]
const RUNS = 3

/** Pages that show much of a large merchant. */
const LARGE = [
  '/pages/pagestore/tabbar/home', '/pages/pagestore/clientele/list', '/pages/pagestore/clientele/details?detail_id=5001',
  '/pages/pagestore/storelist/business?user_id=102', '/pages/pagestore/monthly/index', '/pages/pagestore/monthly/overview',
  '/pages/pagestore/message/message', '/pagesA/myStore/choosePro', '/pages/order/myOrder', '/pages/tabBar/shoppingCart', '/pages/collection/collection',
]

const median = (values: number[]) => Math.round(values.sort((a, b) => a - b)[Math.floor(values.length / 2)])

/** A phone that is four times slower than this machine. */
async function slowPage(origin: string) {
  const browser = await chromium.launch({ executablePath: findChromium() })
  const page = await browser.newPage({ baseURL: origin, viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true, locale: 'zh-CN' })
  const session = await page.context().newCDPSession(page)
  const slow = (rate: number) => session.send('Emulation.setCPUThrottlingRate', { rate })
  await slow(4)
  return { page, slow }
}

async function firstLoad(origin: string) {
  const { page } = await slowPage(origin)
  const files: Promise<number>[] = []
  page.on('response', (response) => {
    if (/\.(js|css)$|\/$/.test(new URL(response.url()).pathname)) files.push(response.body().then(body => gzipSync(body).length))
  })
  await page.goto('/#/pages/login/login')
  await page.locator('input').first().waitFor()
  const time = await page.evaluate(() => performance.now())
  await page.waitForLoadState('networkidle')
  const bytes = (await Promise.all(files)).reduce((sum, size) => sum + size, 0)
  await page.context().browser()?.close()
  return { time, bytes }
}

/** Logs in as the demo boss, as the app itself would be after a login. */
async function logIn(page: Page) {
  await page.goto('/#/pages/login/login')
  await page.evaluate(async () => {
    const body = JSON.stringify({ phone: '13800138000', password: 'Abc123' })
    const answer = await fetch('/api/mch/authorization/login', { method: 'POST', headers: { 'content-type': 'application/json' }, body })
    const { data } = await answer.json()
    localStorage.setItem('access_id', data.access_id)
    localStorage.setItem('shop_id', JSON.stringify({ type: 'number', data: data.mch_id }))
  })
}

/** From the finger's touch to the first frame that shows the text. */
function tapToDrawn(page: Page, tap: string, drawn: string) {
  return page.evaluate(([tap, drawn]) => new Promise<number>((resolve) => {
    const target = [...document.querySelectorAll('uni-text, uni-view')]
      .filter(element => element.textContent === tap || element.getAttribute('aria-label') === tap).at(-1) as HTMLElement
    const start = performance.now()
    const watch = new MutationObserver(() => {
      if (!document.body.textContent?.includes(drawn)) return
      watch.disconnect()
      requestAnimationFrame(() => resolve(performance.now() - start))
    })
    watch.observe(document.body, { childList: true, subtree: true, characterData: true })
    target.click()
  }), [tap, drawn])
}

type Served = Awaited<ReturnType<typeof host>>

const TECHNICIANS = 20
const CARDS = 300

/** A full day of a large store: every technician is booked from the first quarter of an hour to the last. */
function fillBook({ people, appointments }: World) {
  const boss = people.find(({ mobile }) => mobile === '13800138000')!
  const staff = Array.from({ length: TECHNICIANS }, (_, at) => ({ ...boss, id: 5000 + at, nickname: `技师${at + 1}`, mobile: `1990000${5000 + at}`, is_boss: SCOPES.staff }))
  people.forEach(person => person.noAppointments = true)
  people.push(...staff)
  const day = dayText(new Date())
  for (let at = 0; at < CARDS; at++) {
    const start = 32 + Math.floor(at / TECHNICIANS) * 3
    appointments.push({
      id: 50000 + at, mch_id: 1, store_id: boss.mch_store_id, day, customer: 0, name: `客户${at + 1}`, mobile: '', consumerType: 0, remark: '', confirmation: 0,
      blocks: [{ id: 50000 + at, user_id: 5000 + at % TECHNICIANS, start: clockOf(start), end: clockOf(start + 3), services: [] }],
    })
  }
}

/** Draws a card through the book, to its edge and on; what share of the frames came in time, and the longest wait for one. */
async function dragCard(page: Page) {
  await page.getByLabel(/^客户/).locator('visible=true').first().waitFor()
  await page.waitForLoadState('networkidle')
  // the day is full: there is a card wherever a finger comes down
  const from = { x: 200, y: 400 }
  const session = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: { x: number, y: number }[]) => session.send('Input.dispatchTouchEvent', { type, touchPoints })
  await page.evaluate('drawn = []; (function next(now) { if (now) drawn.push(now); requestAnimationFrame(next) })()')
  await touch('touchStart', [from])
  for (let step = 1; step <= 120; step++) {
    await touch('touchMove', [{ x: Math.min(from.x + step * 3, 370), y: from.y + Math.sin(step / 10) * 60 }])
    await page.waitForTimeout(8)
  }
  const frames = await page.evaluate<number[]>('drawn')
  await touch('touchEnd', [])
  const waits = frames.slice(1).map((now, at) => now - frames[at])
  return { inTime: Math.round(100 * waits.filter(wait => wait < 17.5).length / waits.length), longest: Math.round(Math.max(...waits)) }
}

async function measureLoads({ origin, world }: Served) {
  const loads = []
  for (let run = 0; run < RUNS; run++) loads.push(await firstLoad(origin))
  console.log(`login, first load      ${(loads[0].bytes / 1024).toFixed(0)} KB compressed`)
  console.log(`login can be typed in  ${median(loads.map(({ time }) => time))} ms`)

  for (const { from, tap, drawn } of OPENINGS) {
    const times = []
    for (let run = 0; run < RUNS; run++) {
      const { page } = await slowPage(origin)
      await logIn(page)
      await page.goto(`/#${from}`)
      await page.reload()
      await page.getByText(tap).or(page.getByLabel(tap)).first().waitFor()
      await page.waitForLoadState('networkidle')
      times.push(await tapToDrawn(page, tap, drawn))
      await page.context().browser()?.close()
    }
    console.log(`tap to drawn           ${median(times)} ms  ${tap} on ${from}`)
  }

  fillBook(world)
  const { page } = await slowPage(origin)
  await logIn(page)
  await page.goto('/#/pages/pagestore/calendars/index')
  await page.reload()
  const { inTime, longest } = await dragCard(page)
  console.log(`card through a full day ${inTime} % of the frames in time, the longest took ${longest} ms`)
  await page.context().browser()?.close()
}

const served = await host()
// pages that are named are measured alone
const named = process.argv.slice(2)
if (!named.length) await measureLoads(served)

growLarge(served.world)
const { page, slow } = await slowPage(served.origin)
await logIn(page)
// from the home the device knows the member, as it does for whoever opens another page
await page.goto('/#/pages/pagestore/tabbar/home')
await page.reload()
await page.waitForLoadState('networkidle')
await measurePages(page, slow, named.length ? named : LARGE)
await page.context().browser()?.close()
await served.close()
