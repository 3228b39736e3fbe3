/*
 * Runs the merging saves against a small server in memory, whose record a test changes to play
 * somebody else. A form is filled and changed; saving it reads the record again, merges the two
 * and hands the result to a callback that stores it or lets it get lost. What counts is the answer
 * and what the server holds afterwards.
 */
import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import type { Answer } from './req/answer'
import { useTouched, useTouchedRows } from './touched'

const done: Answer<unknown> = { ok: true, code: 0, message: '', data: {} }
const lost: Answer<never> = { ok: false, code: -1, message: '网络连接失败', data: undefined as never, lost: 'connection' }

/** A record that is open here, and its server. */
function opened() {
  const server = { record: { name: '西湖店', phone: '1', tags: ['a'] } }
  const form = structuredClone(server.record)
  const { filled, renewed, saveTouched } = useTouched(async () => ({ ...done, data: structuredClone(server.record) }))
  filled(form)
  // `arrives` is separate from the answer, so a save can reach the server although its answer is
  // lost.
  const save = (answer = done, arrives = answer.ok) => saveTouched(form, async (whole) => {
    if (arrives) server.record = whole
    return answer
  })
  return { server, form, save, renewed }
}

it('saves what was touched over the record as it is by now', async () => {
  const { server, form, save } = opened()
  form.name = '湖滨店'
  form.tags.push('b')
  server.record.phone = '2'
  expect(await save()).toBe(done)
  expect(server.record).toEqual({ name: '湖滨店', phone: '2', tags: ['a', 'b'] })
  // The form still held phone "1" when it was saved, and that became its starting point. The "2"
  // on the server therefore counts as a change made elsewhere, and this save is held back.
  form.phone = '3'
  expect((await save()).ok).toBe(false)
})

it('holds back what was changed elsewhere too, once for each such change', async () => {
  const { server, form, save } = opened()
  form.name = '湖滨店'
  // Having been told of 城西店 does not cover 城东店, so each is held once. The save after the loop
  // meets 城东店 again, known by then, and replaces it.
  for (const name of ['城西店', '城东店']) {
    server.record.name = name
    expect(await save()).toMatchObject({ ok: false, message: expect.stringContaining('再点一次') as string })
    expect(server.record.name).toBe(name)
  }
  await save()
  expect(server.record.name).toBe('湖滨店')
})

it.each([['arrived', true], ['did not arrive', false]])('a save that %s without an answer is nobody else\'s', async (_, arrived) => {
  const { server, form, save } = opened()
  form.name = '湖滨店'
  await save(lost, arrived)
  form.name = '城西店'
  expect(await save()).toBe(done)
  expect(server.record.name).toBe('城西店')
})

it('what was put back after lost answers is what is saved', async () => {
  const { server, form, save } = opened()
  const { name } = form
  for (const [words, arrives] of [['湖滨店 ', true], ['城西店', false], [name, false]] as const) {
    form.name = words
    await save(lost, arrives)
    // The server drops the space, so it holds not quite what was sent, and must still be
    // recognised as holding this form's own words.
    server.record.name = server.record.name.trim()
  }
  expect(server.record.name).toBe('湖滨店')
  // The form is back at the name it began with. Compared with that start alone it would look
  // untouched, and 湖滨店 would stay.
  expect(await save()).toBe(done)
  expect(server.record.name).toBe(name)
})

it('a record that is read anew comes into the open form; what was changed on both sides is held back all the same', async () => {
  const { server, form, save, renewed } = opened()
  form.name = '湖滨店'
  server.record = { name: '城西店', phone: '2', tags: [] }
  Object.assign(form, renewed(form, server.record))
  expect(form).toEqual({ name: '湖滨店', phone: '2', tags: [] })
  // The renewed record is the starting point by now, so 城西店 no longer clashes by itself; the clash
  // remembered from `renewed` holds this save once.
  expect((await save()).ok).toBe(false)
  expect((await save()).ok).toBe(true)
  expect(server.record.name).toBe('湖滨店')
})

it('what is read anew comes into the rows that stand, also into a new one that has got its id', async () => {
  interface Row { id: number | '', name: string, phone?: string }
  interface Card { id: number, rows: Row[] }
  const lists = { cards: { id: ({ id }: Card) => id, lists: { rows: ({ id }: Row) => id } } }
  let record = { cards: [{ id: 1, rows: [{ id: 11, name: '早班' }] as Row[] }] }
  const form = reactive(structuredClone(record))
  const { filled, renewed, saveTouched } = useTouched(async () => ({ ...done, data: structuredClone(record) }), lists)
  filled(form)
  form.cards[0].rows.push({ id: '', name: '晚班' })
  // Taken out of the reactive form, so these are the same proxies that the comparisons in `look`
  // meet.
  const [card, [old, added]] = [form.cards[0], form.cards[0].rows]

  const look = () => {
    form.cards = renewed(form, record).cards
    expect(form.cards.at(-1)).toBe(card)
    expect(card.rows.map((row, at) => row === [old, added][at])).toEqual([true, true])
  }
  record = { cards: [{ id: 2, rows: [] }, { id: 1, rows: [{ id: 11, name: '早班', phone: '1' }] }] }
  look()
  expect(old.phone).toBe('1')
  await saveTouched(form, async (whole) => {
    record = structuredClone(whole)
    // The new row is stored and gets id 12, but the form never hears of it. The next reading has
    // to match it with the row whose id is still empty, not add a second one.
    record.cards[1].rows[1].id = 12
    return lost
  })
  look()
  expect(added.id).toBe(12)
  // what came is the form's own by now
  added.name = '夜班'
  expect(record.cards[1].rows[1].name).toBe('晚班')
})

it('saves nothing over a record that cannot be read', async () => {
  const send = vi.fn()
  expect(await useTouched<{ name: string }>(async () => lost).saveTouched({ name: '湖滨店' }, send)).toBe(lost)
  expect(send).not.toHaveBeenCalled()
})

it('carries the rows that were changed here over into the list as it is by now', async () => {
  let rows = [{ id: 1, name: '早班' }, { id: 2, name: '晚班' }]
  const { filled, saveTouched } = useTouchedRows(async () => ({ ...done, data: rows }), ({ id }) => id)
  filled(rows)
  rows = [...rows, { id: 3, name: '休息' }]
  await saveTouched([{ id: 1, name: '早班 A' }], async (whole) => {
    rows = whole
    return done
  })
  // Row 1 was changed here, row 2 removed here and row 3 added elsewhere: all three changes are
  // kept.
  expect(rows).toEqual([{ id: 1, name: '早班 A' }, { id: 3, name: '休息' }])
})
