import type { Page } from '@playwright/test'

interface Watched {
  calls: { asked: number, answered: number }[]
  /** When the last new text stood on the screen, and the answer before it had come. */
  drawn: number
  came: number
}

/** Pages of a list whose longest frames are compared: one alone may have met with something else. */
const SOME = 3

const median = (values: number[]) => Math.round([...values].sort((a, b) => a - b)[Math.floor(values.length / 2)])

/** How many calls the page waited for one after another until its content was there. */
function inARow({ calls, drawn }: Watched) {
  const waited = calls.filter(({ answered }) => answered <= drawn)
  const depths: number[] = []
  for (const { asked } of waited) depths.push(1 + Math.max(0, ...depths.filter((_, at) => waited[at].answered <= asked)))
  return Math.max(0, ...depths)
}

/** Opens a page as from a link; scrolls on until its list has so many pages. */
async function measurePage(page: Page, route: string, pages: number) {
  await page.goto('about:blank')
  await page.goto(`/#${route}`)
  await page.waitForLoadState('networkidle')
  const seen = await page.evaluate<Watched>('watched.seen()')
  const blocked: number[] = []
  for (let longest: number | null; blocked.length < pages - 1 && (longest = await page.evaluate<number | null>('watched.scrollOn()'));) blocked.push(longest)
  const list = blocked.length > SOME ? `page 2 ${median(blocked.slice(0, SOME))} ms, page ${blocked.length + 1} ${median(blocked.slice(-SOME))} ms` : ''
  console.log(`${inARow(seen)} calls in a row, ${String(Math.round(seen.drawn - seen.came)).padStart(4)} ms from answer to content  ${route}  ${list}`)
}

/** Measures pages on a slow network; `page` is logged in. */
export async function measurePages(page: Page, routes: string[], pages: number) {
  await page.addInitScript({ path: 'scripts/watchPage.js' })
  for (const route of routes) await measurePage(page, route, pages)
}
