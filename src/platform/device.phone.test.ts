/*
 * Runs the takeover of the native toast against a stubbed `plus` and checks where each message
 * ends up.
 */
import { expect, it, vi } from 'vitest'
import { backgroundByToast } from './device'

it('a native message without text sends the app to the background, and only that one', () => {
  const toast = vi.fn()
  const plus = { nativeUI: { toast }, android: { invoke: vi.fn(), runtimeMainActivity: () => 'activity' } }
  vi.stubGlobal('plus', plus)
  backgroundByToast()
  plus.nativeUI.toast('安装成功')
  plus.nativeUI.toast('')
  // the wrapper hands on its missing options as a second argument
  expect(toast.mock.calls).toEqual([['安装成功', undefined]])
  expect(plus.android.invoke.mock.calls).toEqual([['activity', 'moveTaskToBack', false]])
})
