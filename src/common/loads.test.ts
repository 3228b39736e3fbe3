/*
 * Checks what a page ends up showing when an answer is refused, unreadable or overtaken. The tests
 * give canned answers to the loading functions without mounting a page, then read the refs and
 * messages. Refusals are remembered at module level and outlive a test, so calls given to
 * `orInstead` carry names of their own.
 */
import { expect, it, vi } from 'vitest'
import { isRefusal, offered, orInstead, reason, useFilter, useLoad } from './loads'
import type { Answer } from './req/answer'

const answer = <Data>(data: Data, ok = true): Answer<Data> => ({ ok, code: ok ? 0 : 500, message: ok ? '' : 'refused', data })

it('a choice that did not load goes back to what is shown, and says why', async () => {
  const figures: Record<string, Answer<number>> = { west: answer(1), east: answer(0, false), south: answer(3) }
  const { choices, follow } = useFilter({ store: 'nothing yet' })
  const { data, load } = useLoad(async () => figures[choices.value.store])
  const choose = follow(load)
  choices.value = { store: 'west' }
  await choose()
  await choose({ store: 'east' })
  expect([choices.value.store, data.value]).toEqual(['west', 1])
  expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: 'refused' }))
  // Not awaited, so the next choice overtakes it: its call is no longer the newest, and its
  // refusal cannot put west back.
  void choose({ store: 'east' })
  await choose({ store: 'south' })
  expect([choices.value.store, data.value]).toEqual(['south', 3])
})

it('what cannot be read counts as not loaded, with a reason to show', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The answer is ok but holds no rows, so `rows.length` throws before `data` is set. `readable`
  // turns that into code -1, which is not final.
  const { problem, load } = useLoad(async () => answer(undefined as unknown as number[]), rows => void rows.length)
  expect(await load()).toBeFalsy()
  expect(problem.value).toBeTruthy()
  expect(isRefusal(problem.value)).toBe(false)
})

it('a choice stays while there is nothing else to show, and a refusal is told from what another try can mend', async () => {
  const { choices, follow } = useFilter({ store: 'west' })
  const { problem, load } = useLoad(async () => ({ ...answer(0, false), code: 500, message: '没有查看权限' }))
  // With no record yet `load` gives undefined, and `choose` puts the old choice back for false
  // alone.
  await follow(load)({ store: 'east' })
  expect(choices.value.store).toBe('east')
  expect(isRefusal(problem.value)).toBe(true)
  expect(isRefusal(reason({ code: 500, message: '服务器繁忙' }))).toBe(false)
})

it.each<[string, Partial<Answer<string>>[], string]>([
  ['is not known', [{ code: -1, lost: 'connection', unknown: true }], 'instead'],
  ['is refused twice in the same words', [{ message: 'refused' }, { message: 'refused' }], 'instead'],
  ['is refused once', [{ message: 'refused' }, { ok: true, data: 'there' }], 'there'],
  ['is refused in other words each time', [{ message: 'refused' }, { message: 'broken' }], 'broken'],
  ['gets no answer', [{ code: -1, lost: 'connection', message: 'lost' }], 'lost'],
  ['meets a busy server', [{ message: '服务器繁忙' }], '服务器繁忙'],
])('where a call %s', async (name, answers, shown) => {
  // Each ask takes the next entry, laid over a refusal with code 500; an empty list afterwards
  // means that all were asked for.
  const said = await orInstead(async () => ({ ...answer('', false), call: name, ...answers.shift() }), async () => answer('instead'))
  expect(said.ok ? said.data : said.message).toBe(shown)
  expect(answers).toEqual([])
})

it('nobody waits twice each time for a call that was refused twice', async () => {
  const ask = vi.fn(async () => ({ ...answer('', false), call: 'missing' }))
  // The first round asks twice; later ones find the words in `refusedTwice` after a single ask,
  // hence 2, 3, 4.
  for (const asked of [2, 3, 4]) {
    expect(await orInstead(ask, () => 'instead')).toBe('instead')
    expect(ask).toHaveBeenCalledTimes(asked)
  }
})

it('a menu whose choices did not come asks for them once more, and says why it stays closed', async () => {
  const answers = [answer(['west'], false), answer(['west'], false), answer(['west'])]
  const stores = useLoad(async () => answers.shift()!)
  await stores.load()
  expect(await offered(stores)).toBe(false)
  expect(uni.showToast).toHaveBeenLastCalledWith(expect.objectContaining({ title: 'refused' }))
  expect(await offered(stores)).toBe(true)
  expect(await offered(stores)).toBe(true)
})
