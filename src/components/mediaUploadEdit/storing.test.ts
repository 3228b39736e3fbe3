/*
 * Runs `storeFiles` against the project's own server in the same process, with the phone's upload
 * and request functions turned into calls of its `fetch`. It checks that a pick is stored as a
 * whole or gives an empty list.
 */
import { expect, it, vi } from 'vitest'
import { createServer } from '../../../server/app'
import { runtime } from '../../../tests/runtime'
import { CLOUD, storeFiles } from './storing'

const { fetch, world } = createServer()

/** Files named "refused" are of a kind that no store takes. */
async function uploadFile({ url, filePath = '', name = '', formData = {} }: UniApp.UploadFileOption) {
  const body = new FormData()
  for (const [key, value] of Object.entries(formData)) body.set(key, String(value))
  body.set(name, new File(['x'], filePath, { type: filePath.includes('refused') ? 'text/html' : 'image/png' }))
  // The body is handed over as text, as `uni.uploadFile` does, whereas `request` below gives
  // parsed JSON.
  return { data: await (await fetch(new Request(url, { method: 'POST', body }))).text() }
}

const request = vi.fn(async ({ url, data }: UniApp.RequestOptions) => ({ data: await (await fetch(new Request(url, { method: 'POST', body: JSON.stringify(data) }))).json() }))
Object.assign(runtime, { uploadFile, request })

/**
 * `CLOUD` as the action leads to the cloud branch, which uses none of the other three fields.
 */
const target = { action: CLOUD, name: 'file', formData: {}, headers: {} }
const stored = expect.stringMatching(/^http:\/\/server\/uploads\/[\w-]+\.png$/)

it('the cloud store keeps all files of a pick and gives their addresses, or none is listed', async () => {
  const files = await storeFiles(target, [{ type: 0, url: 'one.PNG' }, { type: 0, url: 'two.png' }])
  expect(files).toEqual([{ type: 0, url: stored }, { type: 0, url: stored }])
  expect(world.uploads.size).toBe(2)
  expect((await fetch(new Request(files[1].url))).status).toBe(200)

  // Only one of these two films is accepted; as 1 is not 2, not even that one is listed.
  expect(await storeFiles(target, [{ type: 1, url: 'three.png' }, { type: 1, url: 'refused.png' }])).toEqual([])
  expect(runtime.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '上传失败' }))
  // Fails just the next request, to show that a broken connection also ends in an empty list and
  // not in an error.
  request.mockRejectedValueOnce({ errMsg: 'request:fail' })
  expect(await storeFiles(target, [{ type: 0, url: 'four.png' }])).toEqual([])
})
