/*
 * Plays servers to usePagedList and wholeList and checks which pages they ask for and which rows
 * stand afterwards. serverOf answers by itself from a stock of rows, while slowServer keeps its
 * requests open until a test answers them, so answers can overtake one another. With the slow one
 * a call is started with `void` or kept as a promise, since awaiting it before its answer would
 * hang the test.
 */
import { describe, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { bySaying, type ListPage, usePagedList } from './lists'
import { latest } from './loads'
import type { Answer } from './req/answer'
import { recordIn } from './touched'
import { wholeList } from './wholeList'

interface Row { id: number }
const rows = (from: number, to: number): Row[] => Array.from({ length: to - from + 1 }, (_, at) => ({ id: from + at }))

/** A server whose answers arrive when the test says so. */
function slowServer() {
  const refused = { code: 500, message: 'refused' }
  // Kept in the order of the calls, so the index is not the page: a page asked twice has two
  // entries.
  const asked: { page: number, answer: (page?: ListPage<Row>) => Promise<void> }[] = []
  const load = (page: number) => new Promise<ListPage<Row> | typeof refused>((resolve) => {
    // Leaving the page out answers with the refusal. Resolving alone would not do: the list goes
    // on in promise steps of its own, and setImmediate lets these finish before the test looks.
    asked.push({ page, answer: async (rows = refused as never) => {
      resolve(rows)
      await Promise.resolve()
      await new Promise(setImmediate)
    } })
  })
  return { asked, load }
}

/** A server that holds so many rows, in pages of its own size. */
function serverOf(total: number, size: number, past: 'empty' | 'the last page' | 'a total') {
  const all = rows(1, total)
  const last = Math.max(1, Math.ceil(total / size))
  const ask = vi.fn(async (page: number): Promise<ListPage<Row>> => {
    // Of 10 rows in pages of 3, 'the last page' turns page 5 into page 4 and starts at index 9
    // again. The others start at 12 there, and slice gives no rows.
    const start = (past === 'the last page' ? Math.min(page, last) - 1 : page - 1) * size
    return { rows: all.slice(start, start + size), count: past === 'a total' ? all.length : undefined }
  })
  return { all, ask }
}

const sizes = [0, 1, 3, 10, 101].flatMap(total => [3, 10, 20].map(size => [total, size]))

describe.each(['empty', 'the last page', 'a total'] as const)('after the last row the server answers with %s', (past) => {
  it.each(sizes)('all of %i rows come in pages of %i, and then no more is asked', async (total, size) => {
    const { all, ask } = serverOf(total, size, past)
    const list = usePagedList<Row>(ask, { id: ({ id }) => id })
    await list.reload()
    // The bound of 50 makes a list that does not end fail the test in place of looping on; 101
    // rows in pages of 3 need 34 pages, and at most one more to find the end.
    for (let page = 2; !list.state.ended && page < 50; page++) await list.more()
    expect(list.rows.value).toEqual(all)
    const pages = ask.mock.calls.length
    await list.more()
    expect(ask).toHaveBeenCalledTimes(pages)
  })

  it.each(sizes)('a list that a screen needs whole holds all of %i rows in pages of %i', async (total, size) => {
    const { all, ask } = serverOf(total, size, past)
    const answer = await wholeList(async page => ({ code: 0, ok: true, message: '', data: (await ask(page)).rows }), rows => rows, ({ id }) => id)
    expect(answer.data).toEqual(all)
  })

  it.each(sizes)('of %i rows in pages of %i none is lost by a deletion', async (total, size) => {
    const { all, ask } = serverOf(total, size, past)
    const list = usePagedList<Row>(ask, { id: ({ id }) => id })
    await list.reload()
    await list.more()
    // With 10 rows in pages of 3, rows 1 to 6 stand and 1 to 3 go. The server now has 7 to 9 on
    // page 2, so remove has to set `next` back from 3 to 2, or these would be skipped.
    const gone = list.rows.value.slice(0, size).map(({ id }) => id)
    all.splice(0, gone.length)
    list.remove(({ id }) => gone.includes(id))
    for (let page = 2; !list.state.ended && page < 50; page++) await (list.state.loading ? new Promise(setImmediate) : list.more())
    expect(list.rows.value).toEqual(all)
  })
})

it.each([[{ code: 500, ok: false, message: '没有更多' }, true], [{ code: -1, ok: false, message: '', lost: 'connection' as const }, false]])('a list that a screen needs whole, and whose second page is answered with %o', async (second, ok) => {
  const answer = await wholeList<Row[], Row>(async page => page === 1 ? { code: 0, ok: true, message: '', data: rows(1, 3) } : { ...second, data: undefined! }, rows => rows, ({ id }) => id)
  expect(answer).toMatchObject(ok ? { ok, data: rows(1, 3) } : { ok })
})

/**
 * It has `empty` but no `rows`: usePagedList's read turns this into an empty page after the first
 * one, and hands it on as a refusal on the first.
 */
const nothing = { code: -1, ok: false, message: '', data: undefined!, empty: true }

it('a list that a screen needs whole ends with nothing at all; where it begins with it, it can be looked at, and not be saved', async () => {
  const whole = (pages: Answer<Row[]>[]) => wholeList(async page => pages[page - 1], rows => rows, ({ id }) => id)
  const page = { code: 0, ok: true, message: '', data: rows(1, 3) }
  expect(await whole([page, nothing])).toMatchObject({ ok: true, data: rows(1, 3) })
  const none = await whole([{ ...page, data: [], empty: true }, nothing])
  expect(none).toMatchObject({ ok: true, data: [] })
  expect(recordIn(none, rows => rows)).toMatchObject({ ok: false })
})

describe('a list that grows', () => {
  it('ends with nothing at all, which changes no total, and does not begin with it', async () => {
    const list = usePagedList<Row>(async page => page === 1 ? { rows: rows(1, 2), count: 5 } : nothing)
    await list.reload()
    await list.more()
    // The empty page brings no count, so take keeps the 5, and the list ends with 2 rows although
    // the total is not reached.
    expect([list.rows.value, list.count.value, list.loadingType.value]).toEqual([rows(1, 2), 5, 2])
    const record = usePagedList<Row>(async () => nothing)
    await record.reload()
    expect(record.problem.value).not.toBe('')
  })

  it('asks one page at a time, a failed one again, and ends at the count', async () => {
    const { asked, load } = slowServer()
    const list = usePagedList<Row>(load)
    void list.reload()
    void list.more()
    expect(asked.length).toBe(1)
    await asked[0].answer({ rows: rows(1, 2), count: 3 })
    void list.more()
    await asked[1].answer(undefined)
    expect(list.state.failed).toBe(true)
    void list.more()
    expect(asked.map(({ page }) => page)).toEqual([1, 2, 2])
    await asked[2].answer({ rows: rows(3, 3), count: 3 })
    expect(list.rows.value.map(({ id }) => id)).toEqual([1, 2, 3])
    expect(list.loadingType.value).toBe(2)
  })

  it('drops the answer to a filter that was left', async () => {
    const { asked, load } = slowServer()
    const list = usePagedList<Row>(load)
    void list.reload()
    void list.reload()
    await asked[1].answer({ rows: rows(5, 5) })
    await asked[0].answer({ rows: rows(1, 9) })
    expect(list.rows.value).toEqual(rows(5, 5))
  })

  it('misses no row and doubles none after a delete', async () => {
    const { asked, load } = slowServer()
    const list = usePagedList<Row>(load, { id: ({ id }) => id })
    void list.reload()
    await asked[0].answer({ rows: rows(1, 2), count: 4 })
    // The one row left lies within the first page of 2, so `next` goes back to 1. That page brings
    // row 2 again, which its id keeps from standing twice.
    list.remove(({ id }) => id === 1)
    void list.more()
    expect(asked[1].page).toBe(1)
    await asked[1].answer({ rows: rows(2, 3), count: 3 })
    void list.more()
    await asked[2].answer({ rows: rows(4, 4), count: 3 })
    expect(list.rows.value.map(({ id }) => id)).toEqual([2, 3, 4])
  })

  it('goes on behind what is left after a cut, whatever was under way', async () => {
    const { asked, load } = slowServer()
    const list = usePagedList<Row>(load)
    void list.reload()
    await asked[0].answer({ rows: rows(1, 2) })
    void list.more()
    await asked[1].answer({ rows: rows(3, 4) })
    void list.more()
    list.cut(2)
    // The cut has set `next` back to 2 while page 3 was under way. Taking rows 5 and 6 would leave
    // a gap behind row 2, so loadPage drops them and asks page 2.
    await asked[2].answer({ rows: rows(5, 6) })
    await asked[3].answer({ rows: rows(3, 4) })
    expect(asked[3].page).toBe(2)
    expect(list.rows.value).toEqual(rows(1, 4))
  })

  it('reads one row anew where it stands or has moved to, and lets it go when it is gone', async () => {
    const { asked, load } = slowServer()
    const list = usePagedList<Row & { said?: number }>(load, { id: ({ id }) => id })
    void list.reload()
    await asked[0].answer({ rows: rows(1, 2) })
    void list.more()
    await asked[1].answer({ rows: rows(3, 4) })
    const changed = list.renew({ id: 4 })
    expect(asked[2].page).toBe(2)
    const beside = vi.fn()
    await asked[2].answer({ rows: [{ id: 3 }, { id: 4, said: 1 } as Row], beside })
    expect(beside).toHaveBeenCalled()
    expect(list.rows.value).toEqual([...rows(1, 3), { id: 4, said: 1 }])
    expect(await changed).toMatchObject({ ok: true, data: { id: 4, said: 1 } })
    void list.renew({ id: 4 })
    await asked[3].answer({ rows: rows(2, 3) })
    expect(asked[4].page).toBe(3)
    await asked[4].answer({ rows: [{ id: 4, said: 2 } as Row] })
    expect(list.rows.value).toEqual([...rows(1, 3), { id: 4, said: 2 }])
    // Row 2 stands on page 1, so pages 1 and 2 are the ones to try, as the Set drops doubles.
    // Neither holds it, so it is removed and the answer is ok without data.
    const gone = list.renew({ id: 2 })
    await asked[5].answer({ rows: rows(1, 1) })
    await asked[6].answer({ rows: rows(3, 4) })
    expect(list.rows.value.map(({ id }) => id)).toEqual([1, 3, 4])
    expect(await gone).toMatchObject({ ok: true, data: undefined })
  })
})

it('a row that has moved from far down to the front is not gone', async () => {
  const { all, ask } = serverOf(12, 3, 'empty')
  const list = usePagedList<Row>(ask, { id: ({ id }) => id })
  for (let page = 1; page <= 4; page++) await list.more()
  // Row 12 is looked for on pages 4, 5, 3 and then 1, where it now stands first. It is renewed at
  // its old place, so the order on the screen does not change.
  all.unshift(all.pop()!)
  expect(await list.renew({ id: 12 })).toMatchObject({ ok: true, data: { id: 12 } })
  expect(list.rows.value).toEqual(rows(1, 12))
})

it('a row that is read anew takes none away from the rows of another choice', async () => {
  const { asked, load } = slowServer()
  const list = usePagedList<Row>(load, { id: ({ id }) => id })
  void list.reload()
  await asked[0].answer({ rows: rows(1, 2) })
  void list.renew({ id: 1 })
  void list.reload({ keep: true })
  await asked[2].answer({ rows: rows(1, 1) })
  // The reload has raised `turns` since this row was asked for. Its absence here says nothing of
  // the newer rows, so readAnew stops after one page and removes nothing.
  await asked[1].answer({ rows: rows(2, 2) })
  expect([list.rows.value, asked.length]).toEqual([rows(1, 1), 3])
})

it('words count from the first page on, and no longer once they were wiped out', async () => {
  const { asked, load } = slowServer()
  const page = vi.fn((page: number, _words: string) => load(page))
  const words = ref('old')
  const list = usePagedList<Row>(page, { id: ({ id }) => id, words })
  void list.reload()
  await asked[0].answer({ rows: rows(1, 2) })
  words.value = 'new'
  void list.reload({ keep: true })
  // Refused, so `found` stays 'old' and page 2 goes on with the words of the rows that still
  // stand.
  await asked[1].answer()
  void list.more()
  await asked[2].answer({ rows: rows(3, 4) })
  words.value = ''
  void list.more()
  await asked[3].answer({ rows: rows(5, 6) })
  void list.reload()
  expect(page.mock.calls.map(([page, words]) => [page, words])).toEqual([[1, 'old'], [1, 'new'], [2, 'old'], [3, 'old'], [1, '']])
})

it('rows that left the server\'s list but still stand here make the next page skip nothing', async () => {
  const { asked, load } = slowServer()
  const list = usePagedList<Row>(load, { id: ({ id }) => id, gone: ({ id }) => id === 1 })
  void list.reload()
  await asked[0].answer({ rows: rows(1, 2) })
  // Row 1 still stands here but does not count for the server: one row is left, so the next page
  // to ask is 1, not 2.
  void list.more()
  await asked[1].answer({ rows: rows(2, 3) })
  expect(asked[1].page).toBe(1)
  expect(list.rows.value.map(({ id }) => id)).toEqual([1, 2, 3])
})

it('what stands beside the rows comes with them, and a refused reload leaves both', async () => {
  const { asked, load } = slowServer()
  const list = usePagedList<Row>(load)
  const total = vi.fn()
  void list.reload()
  void list.reload()
  await asked[0].answer({ rows: rows(1, 1), beside: () => total('old') })
  await asked[1].answer({ rows: rows(2, 2), beside: () => total('new') })
  const again = list.reload({ keep: true })
  await asked[2].answer(undefined)
  expect(await again).toBe(false)
  expect(list.rows.value).toEqual(rows(2, 2))
  expect(total.mock.calls).toEqual([['new']])
  expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: 'refused' }))
})

it('a list that is known to be empty stays so when another choice is refused', async () => {
  const { asked, load } = slowServer()
  const list = usePagedList<Row>(load)
  void list.reload()
  // An empty answer counts as known, so the refusal that follows is told in a toast and does not
  // replace the empty state by a problem.
  await asked[0].answer({ rows: [] })
  void list.reload({ keep: true })
  await asked[1].answer(undefined)
  expect([list.empty.value, list.problem.value]).toEqual([true, ''])
  expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: 'refused' }))
})

describe('rows without an id', () => {
  interface Entry { type: number | string, money: number }
  const entry = (money: number, type: Entry['type'] = 1): Entry => ({ type, money })

  it('stand once each, also where they say the same, and when the next page begins with those that moved down', async () => {
    // Page 2 opens with 5 and 8, the last two rows of page 1 with the type as text, so newIn skips
    // them and keeps 9 and 5. Page 3 opens with that 5, so just 1 is new. The doubled 5 on page 1
    // stays, as no rows stood before it.
    const pages: Entry[][] = [[entry(5), entry(5), entry(8)], [entry(5, '1'), entry(8, '1'), entry(9), entry(5)], [entry(5), entry(1)], []]
    const list = usePagedList<Entry>(async page => ({ rows: pages[page - 1] }))
    await list.reload()
    while (!list.state.ended) await list.more()
    expect(list.rows.value.map(({ money }) => money)).toEqual([5, 5, 8, 9, 5, 1])
    expect(new Set(list.rows.value.map(list.idOf)).size).toBe(6)
  })

  it('are told apart where the server gives an id that says nothing', async () => {
    // An id of 0 is falsy, so idOf goes by what the row says. Taken as an id, it would make the
    // second page look like a repeat of the first and end the list.
    const rows = [{ id: 0, money: 5 }, { id: 0, money: 8 }]
    const list = usePagedList<typeof rows[0]>(async page => ({ rows: rows.slice(page - 1, page) }), { id: ({ id }) => id })
    await list.reload()
    await list.more()
    expect(list.rows.value).toEqual(rows)
  })
})

it('a row without an id is the same one when its numbers come as text', () => {
  // Numbers become text, but text is left as it is: 1 equals '1', while a 5 would not equal
  // '5.00'.
  expect(bySaying({ type: 1, money: '5.00' })).toBe(bySaying({ type: '1', money: '5.00' }))
  expect(bySaying({ type: 1, money: '5.00' })).not.toBe(bySaying({ type: 1, money: '5.01' }))
})

it('only the newest of several calls answers', async () => {
  const answers: ((text: string) => void)[] = []
  const search = latest((_words: string) => new Promise<string>(resolve => answers.push(resolve)))
  const [first, second] = [search('a'), search('ab')]
  // The older search is answered last and still completes, with undefined, so whoever awaits it is
  // not left hanging.
  answers[1]('for ab')
  answers[0]('for a')
  expect(await Promise.all([first, second])).toEqual([undefined, 'for ab'])
})
