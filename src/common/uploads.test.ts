/*
 * Checks that picked files are sent, sent again after a failure, and replaced by their addresses
 * in a form. Each test puts its own `uploadFile` on `runtime`, lets `sendAhead` run to its end,
 * then reads the result through `withAddresses`. The map of files and `refused` outlive a test, so
 * each file name is used in one test only.
 */
import { expect, it, vi } from 'vitest'
import { runtime } from '../../tests/runtime'
import { uploadStorePicture } from './req/action'
import { uploadReportFile } from './req/upload'
import { stored } from './storage'
import { refused, sendAhead, withAddresses } from './uploads'

it('a file travels as its form wants it, also when it has to be sent again', async () => {
  const uploadFile = vi.fn(({ success, fail }: UniApp.UploadFileOption) => {
    // A mock records a call before running it, so the length is 1 during the first call. The
    // second answer wraps the address in an object and the third gives it bare: `send` takes both.
    const data = uploadFile.mock.calls.length === 3 ? { code: 200, data: 'stored.png' } : { code: 0, data: { url: 'stored.png' } }
    if (uploadFile.mock.calls.length === 1) fail?.({ errMsg: 'uploadFile:fail' })
    else success?.({ statusCode: 200, data: JSON.stringify({ message: '', ...data }) })
  })
  Object.assign(runtime, { uploadFile })
  stored.set('access_id', 'token')
  stored.set('shop_id', 7)
  stored.set('url', 'http://server/index.php?store_id=1')

  await sendAhead('report.png', undefined, uploadReportFile)
  expect(await withAddresses({ file_path: ['report.png'] })).toEqual({ file_path: ['stored.png'] })
  await sendAhead('store.png', undefined, uploadStorePicture)
  expect(await withAddresses({ img: 'store.png' })).toEqual({ img: 'stored.png' })

  const report = { url: 'http://server/api/aliOss/upload', name: 'file', formData: { module: 'oa_log', type: 'file' } }
  const store = { url: 'http://server/index.php?store_id=1', name: 'image', formData: { access_id: 'token', shop_id: '7', module: 'app', action: 'mch', m: 'uploadImgs' } }
  // Fields not named here are ignored, but the number of calls counts: a fourth, sending store.png
  // again with its form, would fail.
  expect(uploadFile.mock.calls).toMatchObject([[report], [report], [store]])
})

it('a file that is too large for the web server says so, and the rest is sent', async () => {
  const uploadFile = ({ filePath, success }: UniApp.UploadFileOption) => success?.(filePath === 'large.mp4'
    ? { statusCode: 413, data: '<html>413 Request Entity Too Large</html>' }
    : { statusCode: 200, data: JSON.stringify({ code: 0, message: '', data: { url: 'stored.png' } }) })
  Object.assign(runtime, { uploadFile })
  // `sendAhead` resolves after a refusal too, so this waits for both files.
  await Promise.all(['large.mp4', 'small.png'].map(file => sendAhead(file)))
  expect([...refused]).toEqual([['large.mp4', '文件过大']])
  expect(await withAddresses(['small.png'])).toEqual(['stored.png'])
})
