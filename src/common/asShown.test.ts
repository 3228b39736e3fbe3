/*
 * Checks that `asShown` sends only when a fresh read says the same as the page, and that it counts
 * as a possible save while that read is still pending.
 */
import { expect, it, vi } from 'vitest'
import { asShown, CHANGED, GONE } from './asShown'
import type { Answer } from './req/answer'
import { mayBeSaved } from './req/attempts'
import { doubts } from './req/saves'

interface Row { id: number, day: string | number, note?: string }

const done: Answer<unknown> = { ok: true, code: 0, message: '', data: {} }
const lost: Answer<never> = { ok: false, code: -1, message: '网络连接失败', data: undefined as never, lost: 'connection' }
const found = (data?: Row): Answer<Row | undefined> => ({ ok: true, code: 0, message: '', data })

it.each<[string, Answer<Row | undefined>, Answer<unknown>]>([
  ['is sent while the record is what stands there', found({ id: 1, day: 12 }), done],
  ['is sent though something has changed that nobody sees', found({ id: 1, day: '12', note: 'new' }), done],
  ['is not sent once it is something else', found({ id: 1, day: 13 }), CHANGED],
  ['is not sent once it is gone', found(), GONE],
  ['is not sent where that could not be read', lost, lost],
])('%s', async (_, now, answer) => {
  // `doubts` is shared by the cases and keeps its count, so the difference is what gets checked.
  const [send, before] = [vi.fn(async () => done), doubts.value]
  // Compared by identity: a failed read has to come back as the very answer it gave, not a copy.
  expect(await asShown({ id: 1, day: 12 }, ({ day }) => day, async () => now, send)).toBe(answer)
  expect(send).toHaveBeenCalledTimes(Number(answer === done))
  // the page looks again by itself
  expect(doubts.value - before).toBe(Number(answer !== done))
})

it('may be done for whoever leaves while the record is read', async () => {
  // Not awaited yet, so the next check runs before the read is through. The record turns out to be
  // gone, so nothing is sent in the end.
  const sending = asShown({ id: 1, day: 12 }, ({ day }) => day, async () => found(), async () => done)
  expect(mayBeSaved()).toBe(true)
  await sending
  expect(mayBeSaved()).toBe(false)
})
