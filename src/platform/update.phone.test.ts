/*
 * Plays the server's answer, the person's consent and the phone's downloader to see which way an
 * update takes: installer, resource package or store. A download hangs until `finish` reports its
 * status, which lets a test look at the time in between. The module keeps one flag for work under
 * way, so each test awaits what it began; otherwise the next would be ignored. The counts need
 * call records that are empty at the start of each test.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { runtime } from '../../tests/runtime'
import { testVersion, update } from './update'

type Listener = (task: { state: number, downloadedSize: number, totalSize: number }) => void
type Finished = (file: { filename: string }, status: number) => void

const waiting = { setTitle: vi.fn(), close: vi.fn() }
const addEventListener = vi.fn<(name: string, listener: Listener) => void>()
/**
 * `start` does nothing: the third argument is kept in the call record, and `finish` calls it
 * later.
 */
const createDownload = vi.fn((_url: string, _options: object, _finished: Finished) => ({ addEventListener, start: vi.fn() }))
const install = vi.fn()
const plus = {
  downloader: { createDownload },
  nativeUI: { showWaiting: vi.fn(() => waiting), toast: vi.fn() },
  runtime: { install, restart: vi.fn(), launchApplication: vi.fn() },
  io: { convertLocalFileSystemURL: (path: string) => `/real/${path}` },
}
vi.stubGlobal('plus', plus)

const showModal = vi.fn(async () => ({ confirm: true }))
Object.assign(runtime, { showModal })

const android = { address: 'https://server/app.apk', wgt_url: 'https://server/app.wgt' }
/**
 * Both flags are set, and `is_update` wins: the installer is fetched, not the package. `resources`
 * leaves only the second flag.
 */
const installer = { ok: true, data: { is_update: true, isWgtUpt: true, desc: '修复若干问题', android } }
const resources = { ok: true, data: { ...installer.data, is_update: false } }

const finish = (status: number) => createDownload.mock.calls[0][2]({ filename: 'update' }, status)
/**
 * The download begins only after the prompt's promise has resolved, so `finish` would find no call
 * before this.
 */
const settle = () => vi.waitFor(() => expect(createDownload).toHaveBeenCalled())

beforeEach(() => {
  runtime.getSystemInfoSync = () => ({ platform: 'android', statusBarHeight: 20 })
})

it('the home is shown three times: one prompt, one download with its progress, one installation', async () => {
  // Not awaited here, as it completes only after `finish`. The next call returns at once, because
  // the prompt is still open; the third does so during the download.
  const first = testVersion(installer)
  await testVersion(installer)
  await settle()
  await testVersion(installer)
  expect(showModal).toHaveBeenCalledTimes(1)
  expect(createDownload).toHaveBeenCalledTimes(1)
  expect(createDownload.mock.calls[0][0]).toBe(android.address)

  // A total of 0 is left out, as 0 / 0 would show NaN. With 29 of 100 the order of the sum
  // matters: 29 * 100 / 100 is 29, but 0.29 * 100 falls just below and would be floored to 28.
  addEventListener.mock.calls[0][1]({ state: 3, downloadedSize: 0, totalSize: 0 })
  addEventListener.mock.calls[0][1]({ state: 3, downloadedSize: 29, totalSize: 100 })
  expect(waiting.setTitle.mock.calls).toEqual([['  正在下载29%  ']])

  finish(200)
  await first
  expect(waiting.close).toHaveBeenCalled()
  expect(install.mock.calls.map(([file]) => file)).toEqual(['/real/update'])
})

it('a failed download is said, and the next show may ask again', async () => {
  const first = testVersion(installer)
  await settle()
  finish(404)
  await first
  expect(runtime.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '安装失败' }))
  expect(install).not.toHaveBeenCalled()
  // That the prompt appears a second time shows that the failure has cleared the flag; the refusal
  // then keeps the downloads at one.
  showModal.mockResolvedValueOnce({ confirm: false })
  await testVersion(installer)
  expect(showModal).toHaveBeenCalledTimes(2)
  expect(createDownload).toHaveBeenCalledTimes(1)
})

it('who has agreed already is not asked again', async () => {
  const agreed = update(installer.data)
  await settle()
  finish(200)
  await agreed
  expect(install.mock.calls.map(([file]) => file)).toEqual(['/real/update'])
  expect(showModal).not.toHaveBeenCalled()
})

it('code that anybody on the way could have changed is not fetched', async () => {
  // Neither https nor the app's own server: the fetch gives nothing before a download is created,
  // and ends in the same message as a failed one.
  await testVersion({ ...installer, data: { ...installer.data, android: { ...android, address: 'http://elsewhere/app.apk' } } })
  expect(runtime.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '安装失败' }))
  expect(createDownload).not.toHaveBeenCalled()
})

it('a resource package replaces the app and starts it again', async () => {
  // The promise of installWgt resolves only in a callback of `install`, so without this call
  // `replaced` would stay open for good.
  install.mockImplementationOnce((_file, _options, done) => done())
  const replaced = testVersion(resources)
  await settle()
  expect(createDownload.mock.calls[0][0]).toBe(android.wgt_url)
  finish(200)
  await replaced
  // The package goes in under the name the downloader gave; only the installer's path is converted
  // to `/real/`.
  expect(install).toHaveBeenCalledWith('update', { force: true }, expect.anything(), expect.anything())
  expect(plus.runtime.restart).toHaveBeenCalledTimes(1)
  expect(showModal).not.toHaveBeenCalled()
})

it('an iPhone is led to the store; no update and a refusal change nothing', async () => {
  await testVersion({ ok: true, data: 0 })
  await testVersion({ ...installer, ok: false })
  // Checked before the iPhone's turn, since that one is prompted too before the store opens.
  expect(showModal).not.toHaveBeenCalled()
  runtime.getSystemInfoSync = () => ({ platform: 'ios', statusBarHeight: 20 })
  await testVersion(installer)
  expect(plus.runtime.launchApplication).toHaveBeenCalledTimes(1)
  expect(createDownload).not.toHaveBeenCalled()
})
