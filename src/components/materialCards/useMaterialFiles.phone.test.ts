/*
 * Checks which downloads carry the login and how one or several pictures are shared, with the
 * phone's functions replaced by mocks. Material is really encrypted here, so the code under test
 * has to decrypt addresses and captions itself.
 */
import { createCipheriv } from 'node:crypto'
import { beforeEach, expect, it, vi } from 'vitest'
import { runtime } from '../../../tests/runtime'
import { settings } from '@/common/settings'
import { stored } from '@/common/storage'
import { useMaterialFiles } from './useMaterialFiles'

/**
 * AES-256 in CBC mode takes a key of exactly 32 bytes and an iv of 16.
 */
const [key, iv] = ['k'.repeat(32), 'v'.repeat(16)]
function sealed(text: string) {
  const cipher = createCipheriv('aes-256-cbc', key, iv)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
}
const material = (explain: string, ...files: string[]) => ({
  mc_id: 1, type: 2, explain: sealed(explain), fileInfo: { path: files.map(sealed), data: [] }, key_iv: { key, iv }, star_status: 0, is_del: 0,
})

const downloadFile = vi.fn(async ({ url }: { url: string, header: Record<string, string> }) => ({ statusCode: url.includes('gone') ? 404 : 200, tempFilePath: url }))
const saveImageToPhotosAlbum = vi.fn(async ({ filePath }: { filePath: string }) => ({ path: `album/${filePath.split('/').pop()}` }))
const setClipboardData = vi.fn(({ success }: { success: () => void }) => success())
const sendWithSystem = vi.fn()
Object.assign(runtime, { downloadFile, saveImageToPhotosAlbum, setClipboardData })
vi.stubGlobal('plus', { share: { sendWithSystem } })

// Clears the recorded calls but keeps what the mocks do.
beforeEach(() => vi.clearAllMocks())

it('the login goes to the own server and to nobody else', async () => {
  stored.set('access_id', 'token')
  // The third address begins with the server's text but goes on with `.elsewhere`, so it belongs
  // to another host.
  const item = material('', `${settings.server}/1.png`, 'https://elsewhere/2.png', `${settings.server}.elsewhere/3.png`)
  useMaterialFiles().downFile(item.fileInfo, item)
  // `downFile` returns no promise; the three messages, one for each file, show that all are done.
  await vi.waitFor(() => expect(runtime.showToast).toHaveBeenCalledTimes(3))
  expect(downloadFile.mock.calls.map(([{ header }]) => header['access-id'])).toEqual(['token', undefined, undefined])
  expect(setClipboardData).not.toHaveBeenCalled()
})

it('one picture is shared as it is, several from the album, and none when one is missing', async () => {
  const { sharedata, shareFile } = useMaterialFiles()
  const share = (...files: string[]) => {
    const item = material('补水', ...files)
    return shareFile(item.fileInfo.path, item)
  }
  await share('https://server/1.png')
  expect(sharedata.value).toMatchObject({ type: 2, strShareTitle: '补水', strShareImageUrl: 'https://server/1.png' })
  expect(downloadFile).not.toHaveBeenCalled()
  // One of the two fails to load, so the one that was saved must not be sent alone.
  await share('https://server/1.png', 'https://server/gone.png')
  expect(sendWithSystem).not.toHaveBeenCalled()
  await share('https://server/1.png', 'https://server/2.png')
  expect(sendWithSystem).toHaveBeenCalledWith({ type: 'image', pictures: ['album/1.png', 'album/2.png'] }, expect.anything(), expect.anything())
  expect(setClipboardData).toHaveBeenCalledWith(expect.objectContaining({ data: '补水' }))
})
