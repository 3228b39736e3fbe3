import type { Page } from '@playwright/test'

interface Call { name: string, asked: number, answered: number }

interface Watched {
  calls: Call[]
  /** When the last new text stood on the screen, and the answer or file before it had come. */
  drawn: number
  came: number
}

/** From the answers to the content, in ms: what takes longer is marked. */
const LIMIT = 500
/** A page that took longer is opened so often in all, and its best time counts: the machine may have been busy. */
const TRIES = 3
/** Pages of a list whose longest frames are compared: one alone may have met with something else. */
const SOME = 3
/** The last page of a list that is looked at. */
const FAR = 100

const median = (values: number[]) => Math.round([...values].sort((a, b) => a - b)[Math.floor(values.length / 2)])

/** The calls that the page waited for, one after another, until its content was there. */
function inARow({ calls, drawn }: Watched) {
  const rows: Call[][] = []
  // a short list asks for its next page by itself
  const firsts = calls.filter((call, at) => calls.findIndex(({ name }) => name === call.name) === at)
  for (const call of firsts.filter(({ answered }) => answered <= drawn)) {
    const before = rows.filter(row => row.at(-1)!.answered <= call.asked).sort((a, b) => b.length - a.length)
    rows.push([...before[0] ?? [], call])
  }
  return rows.sort((a, b) => b.length - a.length)[0]?.map(({ name }) => name) ?? []
}

type Opened = Awaited<ReturnType<typeof openPage>>

/** Slows the processor down so many times. */
type Slow = (rate: number) => Promise<unknown>

/** Opens a page as from a link. */
async function openPage(page: Page, route: string) {
  await page.goto('about:blank')
  await page.goto(`/#${route}`)
  await page.waitForLoadState('networkidle')
  const seen = await page.evaluate<Watched>('watched.seen()')
  return { row: inARow(seen), time: Math.round(seen.drawn - seen.came) }
}

/** Scrolls to the end of a list so often, or until nothing more comes; the longest frame of each time. */
async function scrollOn(page: Page, times: number) {
  const frames: number[] = []
  for (let longest: number | null; frames.length < times && (longest = await page.evaluate<number | null>('watched.scrollOn()'));) frames.push(longest)
  return frames
}

/** What further pages of a list cost near its beginning and, if it is that long, far down. Nothing is measured on the way there. */
async function measureList(page: Page, slow: Slow) {
  const near = await scrollOn(page, SOME)
  if (near.length < SOME) return []
  await slow(1)
  const way = await scrollOn(page, FAR - 1 - 2 * SOME)
  await slow(4)
  const far = way.length === FAR - 1 - 2 * SOME ? await scrollOn(page, SOME) : []
  return [near, far].filter(({ length }) => length === SOME).map(median)
}

/** A row of the table; what is marked stands out. */
function line(route: string, { row, time }: Opened, [near, far]: number[]) {
  const cell = (value: number | undefined, marked: boolean) => (value === undefined ? '' : `${marked ? '! ' : ''}${value} ms`).padStart(10)
  const waits = row.length > 1 ? `  (${row.join(' → ')})` : ''
  return `${String(row.length).padStart(5)}${cell(time, time > LIMIT)}${cell(near, near > LIMIT)}${cell(far, far > 2 * near)}  ${route}${waits}`
}

/** Prints a table of pages, as they come to their content on a slow phone and network, and of what their lists cost; `page` is logged in. */
export async function measurePages(page: Page, slow: Slow, routes: string[]) {
  await page.addInitScript({ path: 'scripts/watchPage.js' })
  console.log(`
With the records of a large merchant, and 300 ms a call:
calls     those that wait for each other before the content stands
content   from the last answer until then; ! is over ${LIMIT} ms
page 2    the longest frame while it joins its list; ! where page ${FAR} takes twice as long

calls   content    page 2  page ${FAR}`)
  for (const route of routes) {
    let opened = await openPage(page, route)
    for (let tries = 1; opened.time > LIMIT && tries < TRIES; tries++) {
      const again = await openPage(page, route)
      if (again.time < opened.time) opened = again
    }
    console.log(line(route, opened, await measureList(page, slow)))
  }
}
