/*
 * Checks that a login works on a device that stores nothing, and that no stale or partial login is
 * left there. `stored` answers from memory then, while `runtime` shows what the device itself
 * holds.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { runtime } from '../../tests/runtime'
import { dropLogin, writeLogin } from './login'
import { stored } from './storage'

afterEach(() => void vi.restoreAllMocks())

it.each([
  ['says nothing', () => undefined],
  ['says so', () => { throw new Error('QuotaExceededError') }],
])('a full device that %s goes on with the new login, and has the one before no more', (_, refuse) => {
  writeLogin({ access_id: 'old', mch_id: 1, special_competencies: [{ special_function: 'media' }] })
  vi.spyOn(runtime, 'setStorageSync').mockImplementation(refuse)
  writeLogin({ access_id: 'new', mch_id: 2 })
  expect([stored.get('access_id'), stored.get('mch_id'), stored.get('authority')]).toEqual(['new', 2, {}])
  // Read past `stored`: the old values must be removed, or they would return at the next start.
  expect(['access_id', 'mch_id', 'authority'].map(runtime.getStorageSync)).toEqual(['', '', ''])
  expect(runtime.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: expect.stringContaining('存储空间已满') }))

  // it may not even forget
  vi.restoreAllMocks()
  writeLogin({ access_id: 'newer', mch_id: 3 })
  expect(stored.keeps('access_id')).toBe(true)
  // The device still holds "newer", so the empty text has to come from memory.
  vi.spyOn(runtime, 'removeStorageSync').mockImplementation(() => {})
  dropLogin()
  expect(stored.get('access_id')).toBe('')
})

it('a device that fills up while somebody logs in keeps no half of it', () => {
  dropLogin()
  // Taken before the spy, which would otherwise call itself.
  const keep = runtime.setStorageSync
  let full = false
  vi.spyOn(runtime, 'setStorageSync').mockImplementation((key, value) => {
    // Once `mch_id` comes, this and every later write is lost; an `access_id` already written must
    // go too.
    full ||= key === 'mch_id'
    if (!full) keep(key, value)
  })
  writeLogin({ access_id: 'new', mch_id: 2 })
  expect(stored.get('access_id')).toBe('new')
  expect(runtime.getStorageSync('access_id')).toBe('')
  expect(runtime.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: expect.stringContaining('存储空间已满') }))
})
