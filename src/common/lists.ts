import { computed, ref, shallowReactive, toRaw, type Ref } from 'vue'
import { backTo } from '@/platform/place'
import { busy, isUnnoticed, unnoticed } from './feedback'
import { needsLogin, tell } from './gate'
import { isWritten } from './layers'
import { afterLook, readable, reason, steady } from './loads'
import { onTry, useLookAgain } from './lookAgain'
import { isNightly, isShowing } from './onReturn'
import { onward, ownSteps } from './onward'
import type { Answer, Refused } from './req/answer'
import { outcomeShown } from './req/attempts'
import { afterSaves } from './req/saves'
import { today } from './today'

export interface ListPage<Row> {
  rows: Row[]
  /** How many rows there are in all, where the server says so. */
  count?: number
  /** Sets what the page shows beside the rows: totals, charts, counts. It is called when these rows count. */
  beside?: () => void
  /** The server would give other rows the next time, such as random ones: these are not read anew by themselves. */
  once?: boolean
}

/** All that a row says. A number may come as text the next time. */
export const bySaying = (row: object) => JSON.stringify(row, (_, value: unknown) => typeof value === 'number' ? String(value) : value)

/** What stands beside the rows, as an answer says it anew. What it leaves out stays as it was known. */
export const saidAnew = <Known extends object>(known: Known, said: Partial<Known>): Known =>
  ({ ...known, ...Object.fromEntries(Object.entries(said).filter(([, value]) => value !== undefined)) })

/** Only the first page covers the screen: what comes further down must not stop a reader who scrolls. */
export const covered = <Result>(page: number, ask: () => Promise<Result>, title = '') => page === 1 ? busy(title, ask) : ask()

/** Rows that nothing tells apart are numbered as they come. */
const numbers = new WeakMap<object, number>()
let numbered = 0

export function numberOf(row: object) {
  const one = toRaw(row)
  if (!numbers.has(one)) numbers.set(one, ++numbered)
  return numbers.get(one)!
}

interface ListOptions<Row> {
  /** Number of the first page. */
  first?: number
  /** What tells two rows apart, so that a row which moved to the next page is not shown twice. Without an id it goes by all that it says. */
  id?: (row: Row) => string | number | undefined
  /** A row that still stands here though the server lists it no longer: those after it have moved up. */
  gone?: (row: Row) => boolean
  /** What the list is searched for. It counts from the first page on: those that follow go on with what stands above them. */
  words?: Ref<string>
}

/**
 * A list that grows when its end is reached. `ask` fetches one page, or hands on the answer that did not work:
 * the same page is then asked again. How many rows a page holds is up to the server, whatever it was asked for: the list ends at
 * its total, or with a page that is empty or repeats the one before. Changing a filter means changing what `ask` reads, then `reload`.
 * `save`: the page is read for one, and goes on with it when the screen is left.
 */
export function usePagedList<Row extends object>(
  ask: (page: number, words: string, save: boolean) => Promise<ListPage<Row> | Refused>,
  { first = 1, id, gone, words }: ListOptions<Row> = {},
) {
  /** Rows without an id: by what they said when they came, and how often that stood here already. */
  const named = new WeakMap<object, string>()
  let sayings = new Map<string, number>()
  const idOf = (row: Row) => id?.(row) || (named.get(toRaw(row)) ?? bySaying(row))
  const own = ownSteps()
  /** What the rows that stand were searched for. */
  let found = ''
  const wanted = () => words?.value ?? ''
  async function read(page: number, sought = found, save = false): Promise<ListPage<Row> | Refused> {
    const answer = await readable(() => own(() => ask(page, sought, save)))
    // on a further page nothing at all is the end, whatever else belongs to the first one
    return page > first && !('rows' in answer) && answer.empty ? { rows: [] } : answer
  }
  const rows = ref([]) as Ref<Row[]>
  const count = ref<number>()
  const state = shallowReactive({ loading: false, ended: false, failed: false, loaded: false })
  /** Why there is nothing to show. */
  const problem = ref('')
  let next = first
  let newest = 0
  let running: Promise<boolean | undefined>
  /** The server has told what there is: these rows, or none. Not so before the first answer, and once the list was cleared for another one. */
  let stands = false
  let once = false
  /** On which the rows came. */
  let day = today.value
  /** How often the list was asked for anew, from its first page. What was found about a single row before that says nothing of the rows since. */
  let turns = 0

  /** How many rows each page has brought, and which. */
  const brought: { size: number, said: string }[] = []

  /** The page that holds the row at a place. */
  function pageAt(place: number) {
    let end = 0
    const at = brought.findIndex(({ size }) => (end += size) > place)
    return first + (at < 0 ? brought.length : at)
  }

  /** Completes with whether the page came, or that of a newer call; with nothing when no older rows stand. */
  const load = (page: number, replace: boolean) => running = loadPage(page, replace)

  async function loadPage(page: number, replace: boolean): Promise<boolean | undefined> {
    const call = ++newest
    turns += Number(replace)
    const silent = isUnnoticed()
    const unasked = isShowing()
    const go = own(onward)
    const arrived = replace ? reads() : () => {}
    state.loading = true
    state.failed = false
    problem.value = ''
    const sought = replace ? wanted() : found
    const answer = await read(page, sought)
    if (call !== newest) return running
    state.loading = false
    state.loaded = true
    if (!('rows' in answer)) {
      // rows that stay have their own place to go on from
      state.failed = !replace || !stands
      if (!stands) problem.value = reason(answer)
      if (silent ? needsLogin(answer) && !isWritten() : replace && stands || needsLogin(answer)) go(() => tell(answer))
      return stands ? false : undefined
    }
    // rows went away meanwhile: these would not follow on what is left
    if (!replace && page !== next) return more()
    const held = rows.value
    take(answer, page, replace)
    found = sought
    if (unasked) keepApart(held)
    arrived()
    return true
  }

  /** The rows that are not there yet. Those without an id go on where the page before ends: it may have moved down. */
  function newIn(page: Row[], before: Row[]) {
    if (!before.length) sayings = new Map()
    const known = new Set(before.map(idOf))
    const bare = (row: Row) => !id?.(row)
    let moved = page.some(bare) ? Math.min(page.length, before.length) : 0
    while (moved && !page.slice(0, moved).every((row, at) => bySaying(row) === bySaying(before[before.length - moved + at]))) moved--
    const fresh = page.filter((row, at) => bare(row) ? at >= moved : !known.has(idOf(row)))
    for (const row of fresh.filter(bare)) {
      const said = bySaying(row)
      const times = sayings.get(said) ?? 0
      sayings.set(said, times + 1)
      named.set(row, `${said}${times || ''}`)
    }
    return fresh
  }

  /** With `held`, whoever has one of these rows open goes on with it. */
  function take(answer: ListPage<Row>, page: number, replace: boolean, held = new Map<string | number, Row>()) {
    const renewed = (row: Row) => Object.assign(held.get(idOf(row)) ?? row, row)
    const said = JSON.stringify(answer.rows.map(idOf))
    brought.length = page - first
    const repeats = brought[page - first - 1]?.said === said
    brought.push({ size: answer.rows.length, said })

    const fresh = repeats ? [] : newIn(answer.rows, replace ? [] : toRaw(rows.value))
    if (replace) rows.value = fresh.map(renewed)
    else rows.value.push(...fresh.map(renewed))
    next = page + 1
    stands = true
    count.value = answer.count ?? (replace ? undefined : count.value)
    // a total of 0 beside rows was not said
    state.ended = !answer.rows.length || repeats || !!answer.count && rows.value.length >= answer.count
    once = !!answer.once
    day = today.value
    answer.beside?.()
  }

  /** Rows that stand in another place now take no tap that was meant for those before. */
  function keepApart(before: Row[]) {
    if (rows.value.some((row, at) => before[at] && idOf(row) !== idOf(before[at]))) own(onward)(steady)
  }

  /** All that stands is read anew and stays in its place; who has scrolled on is not disturbed for what is only new. */
  const reads = useLookAgain(async (doubtful, last) => {
    if (state.loading) return undefined
    if (stands ? once || !doubtful && !!brought[1]?.size : !problem.value) return () => {}
    const [call, held] = [newest, rows.value]
    if (!stands) found = wanted()
    const pages: ListPage<Row>[] = []
    for (let page = first, more = true; more; page++) {
      const answer = await unnoticed(() => read(page))
      if (call !== newest || held !== rows.value) return undefined
      if (!('rows' in answer)) {
        const found = afterLook(answer, () => {
          clear()
          state.failed = true
          problem.value = reason(answer)
        })
        if (!found && last && day !== today.value && !isWritten()) tell(answer)
        return found
      }
      pages.push(answer)
      more = page + 1 < next && answer.rows.length > 0
    }
    return () => {
      const before = new Map(held.map(row => [idOf(row), row]))
      // what another choice brings says nothing of what was saved
      if (stands && pages[0].rows.some(row => !before.has(idOf(row)))) own(outcomeShown)
      pages.forEach((answer, at) => take(answer, first + at, !at, before))
      keepApart(held)
      problem.value = ''
    }
  })

  function clear() {
    rows.value = []
    count.value = undefined
    stands = false
    state.ended = false
    next = first
  }

  /** From the first page. With `keep` the rows stay until the new ones are there, or for good when these do not come. */
  async function reload({ keep = false } = {}) {
    if (keep && stands && !once && isNightly()) return true
    if (!keep) clear()
    return load(first, true)
  }

  /** The rows of another choice, from the first, or from what `start` finds above it: whoever made it may have scrolled far down. */
  async function begin(start = '') {
    const go = own(onward)
    const came = await reload({ keep: true })
    if (came) go(() => start ? backTo(start) : void uni.pageScrollTo({ scrollTop: 0, duration: 0 }))
    return came
  }

  async function more() {
    if (state.loading || state.ended) return true
    if (gone) next = Math.min(next, pageAt(rows.value.filter(row => !gone(row)).length))
    return load(next, next === first && !rows.value.length)
  }

  onTry(() => (problem.value || state.failed) && more())

  /**
   * Reads one row anew, with what stands beside the list, and leaves the others, and the reader's place among them, as they are. The
   * answer holds it as it is by now, or nothing where it is listed no longer.
   */
  const renew = async (row: Row, save = false) => afterSaves(() => readAnew(row, save))

  async function readAnew(row: Row, save: boolean): Promise<Answer<Row | undefined>> {
    const same = (one: Row) => idOf(one) === idOf(row)
    const page = pageAt(rows.value.findIndex(same))
    const [call, turn] = [newest, turns]
    let data: Row | undefined
    // rows that came or went above it have moved it, or it has come to the front
    for (const asked of new Set([page, page + 1, Math.max(first, page - 1), first])) {
      const answer = await read(asked, found, save)
      if (!('rows' in answer)) return { ...answer, ok: false, data }
      if (call === newest) answer.beside?.()
      data = answer.rows.find(same)
      if (data || turn !== turns) break
    }
    const place = rows.value.findIndex(same)
    if (turn === turns && place >= 0) {
      if (data) rows.value[place] = data
      else remove(same)
    }
    return { ok: true, code: 0, message: '', data }
  }

  /** Rows that are gone on the server too; the page that moved up is asked again. */
  function remove(gone: (row: Row) => boolean) {
    const left = rows.value.filter(row => !gone(row))
    if (count.value !== undefined) count.value -= rows.value.length - left.length
    rows.value = left
    stands &&= left.length > 0 || state.ended
    next = Math.min(next, pageAt(left.length))
    // nothing stands here that could be scrolled
    if (!left.length) void more()
  }

  /** Shows only the first rows, as before the list grew. */
  function cut(length: number) {
    if (rows.value.length <= length) return
    rows.value = rows.value.slice(0, length)
    next = pageAt(length)
    state.ended = false
  }

  /** For the list's footer: 0 more can come, 1 loading, 2 that was all, 3 the last try failed. */
  const loadingType = computed(() => state.loading ? 1 : state.ended ? 2 : state.failed ? 3 : 0)
  const empty = computed(() => state.loaded && !state.loading && !state.failed && rows.value.length === 0)

  return { rows, idOf, count, state, problem, loadingType, empty, reload, begin, more, renew, remove, cut }
}
